/*
 * Pays out what players earn in events. Happen mails the rank rewards once a round has ended and
 * marks the standing as paid; when the standing expires, it mails the milestones left unclaimed
 * and deletes it. Until then Claim lets the player take a milestone himself. Due names the next
 * moment with such work and is cached until Follow or Happen clears it. For the mails, points from
 * Scores and ranks from EventRankings are read as of the round's last millisecond, since a later
 * moment could belong to the next round.
 */
namespace Kelvarn.Service.Events;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rankings;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;

/// <summary>
/// What events bring: for each milestone when the player takes it, and for his rank by mail when the round is over. Milestones that
/// he forgot come by mail, too, before they count no more.
/// </summary>
sealed class EventRewards(
    Rules rules, Roster players, AllianceBook alliances, Scores scores, EventRankings rankings, Claims claims, Post post)
    : IScripts, IHappening, IFollower
{
    /// <summary>So many of each ranking are named in the mail, besides the player.</summary>
    const int Named = 3;

    long? due;

    /// <summary>
    /// Finding the minimum takes a walk over the standings of all played players, hence the cache.
    /// Without the default, Min would throw when there are no standings.
    /// </summary>
    public long Due => due ??= players.Played.Select(players.Get).SelectMany(StandingsOf).Select(DueOf).DefaultIfEmpty(long.MaxValue).Min();

    public Answer<Crate> Claim(Turn turn, ClaimMilestoneReward order)
    {
        var (player, tables, now) = turn;
        if (tables.EventMilestones.Find(order.MilestoneKey) is not { Milestone: > 0 } milestone
            || tables.Events.Find(milestone.EventId) is not { } contest)
            return new Refused("unknown_milestone");
        // A standing from another round counts as none. Timestamps got its length when the
        // standing was made, so a milestone added to the tables since then is refused here instead
        // of running past the end of the list.
        if (Scores.FindCurrent(player, contest, now) is not { } standing || now >= standing.ExpirationTimestamp
            || milestone.Milestone > standing.Timestamps.Count || scores.GetPoints(player, contest, now) < milestone.RequiredPoints)
            return new Refused("nothing_to_claim");
        if (standing.IsClaimed(milestone.Milestone))
            return new Refused("already_claimed");
        // Milestones count from 1 and the list from 0, so milestone 3 puts its time at index 2.
        player.Set(standing with { Timestamps = [.. standing.Timestamps.Select((time, i) => i == milestone.Milestone - 1 ? now : time)] });
        return claims.Give(turn, milestone.ActivityReward, GetTimes(player));
    }

    public void Follow(Player player) => due = null;

    public void Happen(long now)
    {
        due = null;
        var over = players.Played.Select(players.Get)
            .SelectMany(player => StandingsOf(player).Select(standing => (Player: player, Standing: standing)))
            .Where(each => DueOf(each.Standing) <= now)
            .ToList();
        // All are ranked before the first of them is forgotten.
        foreach (var (player, standing) in over.Where(each => !each.Standing.IsPaid))
            Reward(player, rules.Tables.Events.Find(standing.TuningId)!, standing);
        // A standing that has both ended and expired since the last call passes through both loops
        // and can bring both mails. Forgetting comes last, as the points for the mail are read
        // from the player's standing.
        foreach (var (player, standing) in over.Where(each => each.Standing.ExpirationTimestamp <= now))
        {
            SendForgotten(player, rules.Tables.Events.Find(standing.TuningId)!, standing);
            player.ForgetEvent(standing.TuningId);
        }
    }

    /// <summary>
    /// Each standing falls due twice: unpaid at the end of its round, and paid at its expiration.
    /// </summary>
    static long DueOf(EventData standing) => standing.IsPaid ? standing.ExpirationTimestamp : standing.EndTimestamp;

    /// <summary>
    /// Standings of events that the tables don't have are left out, so Happen can look up each
    /// TuningId without a check for null.
    /// </summary>
    IEnumerable<EventData> StandingsOf(Player player) =>
        rules.Tables.Events.Keys.Select(player.FindEvent).OfType<EventData>();

    void Reward(Player player, EventDefinition contest, EventData standing)
    {
        // Marked before the checks below, so that whoever gets nothing is settled, too. Otherwise
        // his standing would stay due at a moment already past.
        player.Set(standing with { IsPaid = true });
        // The last moment that belonged to it.
        var end = standing.EndTimestamp - 1;
        var area = player.Get<Places>().Locations.Keys.FirstOrDefault() ?? "";
        var alliance = alliances.Of(player);
        var isOut = standing.Points == 0 || (!contest.IsSolo && alliance is null)
            || (contest.RankRequireMilestones && GetReached(player, contest, end).Count == 0);
        if (isOut)
            return;
        var key = player.Key.ToString(CultureInfo.InvariantCulture);
        var (crates, places) = (new List<Crate>(), new Dictionary<string, RankMailPlaces>());
        if (contest.Type != EventDefinition.GUILD_EVENT_TYPE)
            Add(EventRankings.Players, contest.LeaderboardSoloTierType, rankings.ReadPlayers(contest, area, end), key);
        if (alliance is not null && !contest.IsSolo)
        {
            Add(
                EventRankings.Alliances, contest.LeaderboardAlliesTierType,
                rankings.ReadAlliances(contest, alliance.Facts.AreaId, end), alliance.Id);
            Add(EventRankings.Allies, contest.LeaderboardGuildTierType, rankings.ReadAllies(contest, alliance, end), key);
        }
        if (crates.Count > 0)
            post.Tell(
                player.Key, contest.LeaderboardMailRewardKey, new RankMail(places, alliance?.Id ?? ""), "system_reward", [contest.EventId], crates);

        void Add(string kind, string tiers, IReadOnlyList<Ranked> ranked, string own)
        {
            if (ranked.Index().FirstOrDefault(each => each.Item.Key == own) is not { Item.Key: not null } found)
                return;
            var rank = found.Index + 1;
            // Whoever is eighth sees places 1, 2, 3 and 8; whoever is second sees just 1 to 3.
            // Places are noted even if the rank has no tier, but without a crate no mail goes out.
            places[$"{contest.EventId}_{kind}"] = new(ranked.Index()
                .Where(each => each.Index < Named || each.Item.Key == own)
                .ToDictionary(each => each.Item.Key, each => new RankMailPlace(each.Index + 1, each.Item.Score)));
            if (rules.Tables.LeaderboardsTiers.Find(tiers)?.Find(rank) is { } tier)
                crates.Add(Claims.Fill(rules.Tables, tier.Reward, GetTimes(player)));
        }
    }

    void SendForgotten(Player player, EventDefinition contest, EventData standing)
    {
        var reached = GetReached(player, contest, standing.EndTimestamp - 1);
        var forgotten = reached.Where(milestone => !standing.IsClaimed(milestone.Milestone)).ToList();
        if (forgotten.Count == 0)
            return;
        // The mail names the last milestone reached, even if that one was claimed, and carries one
        // crate for each that wasn't.
        post.Tell(
            player.Key,
            MailDefinition.EventMilestoneRewardMailTuningKey,
            new MilestoneMail(contest.EventId, reached[^1].Milestone, scores.GetPoints(player, contest, standing.EndTimestamp - 1)),
            "system_reward",
            [contest.EventId],
            [.. forgotten.Select(milestone => Claims.Fill(rules.Tables, milestone.ActivityReward, GetTimes(player)))]);
    }

    /// <summary>What helps a beginner would be nothing to whoever has been there for months.</summary>
    int GetTimes(Player player) => rules.Tables.ExperienceLevels.GetRewardScaling(player.Get<Progress>().Level);

    List<EventMilestoneDefinition> GetReached(Player player, EventDefinition contest, long now) =>
        [.. rules.Tables.EventMilestones.Of(contest.EventId).Where(milestone => milestone.RequiredPoints <= scores.GetPoints(player, contest, now))];
}
