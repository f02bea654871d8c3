namespace Kelvarn.Service.People;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// Now and then has other people attack somebody who plays, while he is away: never a beginner, never twice in a day, and only
/// people who are about as strong as he is.
/// </summary>
sealed class Ambushes(Store store, Online online, Roster players, Land land, Raids raids, Rules rules, TimeProvider time) : IHappening
{
    const int FirstLevel = 6, Reach = 40, LevelGap = 2;

    static readonly long hour = (long)TimeSpan.FromHours(1).TotalMilliseconds;

    readonly QVRandom random = new(41);
    long? due;

    public long Due => due ??= time.Now + hour;

    public void Happen(long now)
    {
        due = now + hour;
        foreach (var key in store.Read($"SELECT DISTINCT player FROM accounts", row => row.GetInt64(0)))
        {
            if (players.Get(key) is { } player && IsFair(player, now) && random.Range(0, 6) == 0 && FindAttacker(player, now) is { } attacker)
                raids.Ambush(new Turn(attacker, rules.Tables, now), player);
        }
    }

    bool IsFair(Player player, long now) => online.Find(player.Key) is null
        && now - player.LastActive > 4 * hour
        && player.Get<Progress>().Level >= FirstLevel
        && !player.IsShielded(now)
        && now - player.Get<BattleLog>().Battles.Where(battle => battle.Entry == FoughtBattle.Defence)
            .Select(battle => battle.Time ?? 0).FirstOrDefault() > 24 * hour;

    Player? FindAttacker(Player player, long now)
    {
        if (land.Find(AreaEntityType.PLAYER, player.Key) is not { } home)
            return null;
        var level = player.Get<Progress>().Level;
        var near = land.All(AreaEntityType.PLAYER)
            .Where(other => Math.Max(Math.Abs(other.Place.X - home.Place.X), Math.Abs(other.Place.Y - home.Place.Y)) <= Reach
                && other.Key != player.Key && !players.IsPlayed(other.Key))
            .Select(other => players.Get(other.Key))
            .Where(other => Math.Abs(other.Get<Progress>().Level - level) <= LevelGap
                && raids.FindObstacle(new Turn(other, rules.Tables, now), player.Key) is null)
            .ToList();
        return near.Count == 0 ? null : near[random.Range(0, near.Count)];
    }
}
