namespace Kelvarn.Service.Battles;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Decides the battles that their players have left, most by closing the game, when they would have been over. Until then they hold their
/// heroes and troops. Then the squad goes home, and its player reads how it went.
/// </summary>
sealed class LeftBattles(BattleRequests battles, Online online, Roster players, Rules rules) : IHappening, IFollower
{
    /// <summary>
    /// Lessons interrupt battles, and so do machines that sleep, and questions that nobody answers. Nobody comes back to one that began
    /// so long ago, least of all when the game has begun anew since.
    /// </summary>
    static readonly long longest = (long)TimeSpan.FromDays(1).TotalMilliseconds, longestElsewhere = (long)TimeSpan.FromHours(1).TotalMilliseconds;

    /// <summary>The players who have a battle to end.</summary>
    IReadOnlyList<long>? fighting;

    public long Due => Open.Select(battle => battle.End).DefaultIfEmpty(long.MaxValue).Min();

    IEnumerable<(Player Player, string Id, long End)> Open =>
        (fighting ??= [.. players.Played.Where(key => players.Get(key).Get<OpenBattles>().Battles.Count > 0)])
        .Select(players.Get)
        .SelectMany(player => player.Get<OpenBattles>().Battles.Select(battle => (player, battle.Key, FindEnd(player, battle.Key, battle.Value))));

    public void Happen(long now)
    {
        var (player, id, end) = Open.MinBy(battle => battle.End);
        battles.GiveUp(new Turn(player, rules.Tables, end), id);
    }

    void IFollower.Follow(Player player) => fighting = null;

    long FindEnd(Player player, string id, OpenBattle battle)
    {
        if (battles.MayGoOn(id))
            return battle.StartTime + (battles.IsHeldBy(player, id) ? longest : longestElsewhere);
        var end = rules.Tables.FindEnd(battle);
        // If it was the service that failed him, he is fighting on.
        var respite = online.Find(player.Key) is null ? 0 : end - battle.StartTime;
        return Math.Max(end, player.LastActive + respite);
    }
}
