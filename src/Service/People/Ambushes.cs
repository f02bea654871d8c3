namespace Kelvarn.Service.People;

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
/// people who are about as strong as he is, or stronger and send a squad that isn't their best. The first are hardly above him.
/// However long he stays away, he finds one attack when he is back.
/// </summary>
sealed class Ambushes(Store store, Online online, Roster players, Land land, Raids raids, Rules rules) : IHappening
{
    /// <summary>So far they come, and so many levels may they be below and, when he is experienced, above him.</summary>
    const int FirstLevel = 4, Reach = 60, Below = 2, Above = 10;

    /// <summary>In one of so many hours somebody feels like it.</summary>
    const int Seldom = 18;

    static readonly long hour = (long)TimeSpan.FromHours(1).TotalMilliseconds;

    /// <summary>Whoever is away for less is left alone: a night's sleep.</summary>
    static readonly long respite = 8 * hour;

    /// <summary>What was longer ago nobody looks back on.</summary>
    static readonly long memory = 30 * 24 * hour;

    long? due;

    // The service ends with the game, so most of the time in which a player is away is looked back on at the next start.
    public long Due => due ??= FindNext(Notes.GetNumber("last") ?? 0);

    Properties Notes => new(store, "ambushes");

    public void Happen(long now)
    {
        // Shields count as they were then, and so does who was at home.
        var moment = Due;
        var last = Math.Max(moment, now - memory);
        Notes.SetNumber("last", last);
        due = FindNext(last);
        // Whoever came home until then has to be there first.
        if (moment < last)
            return;
        var random = new QVRandom((int)(moment % int.MaxValue));
        foreach (var player in players.Played.Select(players.Get).Where(player => IsAway(player, moment)))
        {
            if (FindAttacker(player, moment, random) is { } attacker)
            {
                raids.Ambush(new Turn(attacker, rules.Tables, moment), player);
                attacker.SetActive(Math.Max(attacker.LastActive, moment));
            }
        }
    }

    /// <summary>A moment of the next hour in which somebody feels like it.</summary>
    static long FindNext(long last)
    {
        var random = new QVRandom((int)(last % int.MaxValue));
        do
            last += hour;
        while (random.Range(0, Seldom) > 0);
        return last - random.Range(0, (int)hour);
    }

    /// <summary>For long enough, and nobody has attacked him meanwhile.</summary>
    bool IsAway(Player player, long now) =>
        online.Find(player.Key) is null && now >= player.LastActive + respite && LastAttack(player) <= player.LastActive;

    static long LastAttack(Player player) => player.Get<BattleLog>().Battles.Where(battle => battle.Entry == FoughtBattle.Defence)
        .Select(battle => battle.Time ?? 0).FirstOrDefault();

    bool IsFair(Player player, long now) => player.Get<Progress>().Level >= FirstLevel
        && player.Get<ActiveAttack>().Attack is null
        && !player.IsShielded(now)
        && now - LastAttack(player) > 24 * hour;

    static int AboveFor(int level) => Math.Clamp(3 * (level - FirstLevel - 1), 1, Above);

    /// <summary>Who may attack the player now, whether he is there or not.</summary>
    public Player? FindAttacker(Player player, long now, QVRandom random)
    {
        if (!IsFair(player, now) || land.Find(AreaEntityType.PLAYER, player.Key) is not { } home)
            return null;
        var level = player.Get<Progress>().Level;
        var near = land.All(AreaEntityType.PLAYER)
            .Where(other => other.Area == home.Area && Math.Max(Math.Abs(other.Place.X - home.Place.X), Math.Abs(other.Place.Y - home.Place.Y)) <= Reach
                && other.Key != player.Key && !players.IsPlayed(other.Key))
            .Select(other => players.Get(other.Key))
            .Where(other => other.Get<Progress>().Level - level is var more && more >= -Below && more <= AboveFor(level)
                && raids.FindObstacle(new Turn(other, rules.Tables, now), player.Key) is null)
            .ToList();
        return near.Count == 0 ? null : near[random.Range(0, near.Count)];
    }
}
