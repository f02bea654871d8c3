/*
 * Keeps each player's place in a streak of daily rewards and mails him a reward when he claims it.
 * StateOf works out from the saved state, the tables and the clock where he stands now, and the
 * rest builds on it, so a missed day counts when somebody next asks and needs no timer. Claim
 * posts the reward, then saves the next place and the time it opens.
 */
namespace Kelvarn.Service.Rewards;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Sends players a reward for each day on which they come back. Whoever misses a day begins his week anew.
/// </summary>
sealed class DailyReward(Post post, Roster players, Rules rules, TimeProvider time) : IScripts, IBeginning, IConsequence
{
    const string MailKey = "daily_login_mail_rewards";

    /// <summary>Clients find the reward among the mails by it.</summary>
    const string Tag = "lib_login_daily";

    const long Day = 24 * 60 * 60 * 1000;

    public void Begin(Turn turn)
    {
        var state = StateOf(turn);
        turn.Player.Set(new DailyLogins(state, turn.Now));
    }

    /// <summary>He may just have become good enough for it.</summary>
    public void Draw(Player player)
    {
        // Only a player without a state gets one here, so a streak that has begun isn't touched.
        if (player.Get<DailyLogins>().State is null && players.IsPlayed(player.Key)
            && StateOf(new Turn(player, rules.Tables, time.Now)) is { } state)
            player.Set(new DailyLogins(state, time.Now));
    }

    public Answer<string> Initialize(Turn turn, BeginDailyLogins order)
    {
        Begin(turn);
        return "ok";
    }

    public Answer<string> Claim(Turn turn, ClaimDailyLogin order)
    {
        var (player, tables, now) = turn;
        if (StateOf(turn) is not { } state || tables.DailyLogins.Find(state.ActiveStreakId) is not { } streak)
            return new Refused("nothing_to_claim");
        // The moment itself is still too early: with NextAvailable at 1000, a claim at 1000 is
        // refused and one at 1001 goes through.
        if (now <= state.NextAvailable)
            return new Refused("already_claimed");
        var (id, index) = (state.ActiveStreakId, state.ActiveStreakIndex);
        var reward = streak.Rewards[index];
        post.Tell(
            player.Key,
            MailKey,
            new DailyLoginMail(id, index, state.LoginStreakCount > 0),
            "feature_reward",
            [id, index.ToString(CultureInfo.InvariantCulture), Tag],
            [Claims.Fill(tables, reward.RecipeId, reward.StreakMultiplier)]);
        // Of seven rewards, index 6 is the last. The place then returns to 0, in the next streak
        // if the tables have it, otherwise in the same one again.
        var isLast = index + 1 >= streak.Rewards.Count;
        player.Set(player.Get<DailyLogins>() with
        {
            State = new DailyLoginState(
                isLast && tables.DailyLogins.ContainsKey(streak.NextStreakId) ? streak.NextStreakId : id,
                isLast ? 0 : index + 1,
                id,
                index,
                state.LoginStreakCount + 1,
                NextTime(streak.RewardTime, now)),
        });
        return "ok";
    }

    /// <summary>Where he stands today; nothing when the rules know no streak.</summary>
    static DailyLoginState? StateOf(Turn turn)
    {
        var (player, tables, now) = turn;
        var first = tables.GameConfig.Get(GameConfigKey.daily_login_reward_initial_streak, absent: "");
        var state = player.Get<DailyLogins>().State;
        if (state is null && player.Get<Progress>().Level < tables.GameConfig.Get(GameConfigKey.daily_rewards_trigger_player_level, absent: 0))
            return null;
        // This also catches a saved streak that the tables don't have. NextAvailable is 0 in the
        // new state, so its first reward can be claimed at once.
        if (state is null || !tables.DailyLogins.TryGetValue(state.ActiveStreakId, out var streak))
            return tables.DailyLogins.ContainsKey(first) ? new DailyLoginState(first, 0, "", -1, 0, 0) : null;
        // A reward stays open for one day; after that the same streak starts over. The index check
        // keeps Claim from reading past the end of a shorter list.
        return now > state.NextAvailable + Day || state.ActiveStreakIndex >= streak.Rewards.Count
            ? state with { ActiveStreakIndex = 0, LoginStreakCount = 0 }
            : state;
    }

    /// <summary>The next moment at which it is this time of day.</summary>
    static long NextTime(string timeOfDay, long now)
    {
        var time = TimeSpan.TryParse(timeOfDay, CultureInfo.InvariantCulture, out var parsed) ? (long)parsed.TotalMilliseconds : 0;
        // Midnight here is UTC. With now at 100,000,000 and "05:00", midnight is 86,400,000 and
        // the result 104,400,000. At exactly that moment it would be a day later; a time that
        // can't be parsed counts as midnight.
        var today = now - now % Day + time;
        return today > now ? today : today + Day;
    }
}
