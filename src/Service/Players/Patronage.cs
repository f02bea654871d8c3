namespace Kelvarn.Service.Players;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>What players gather as VIPs: points for the level, and the time in which it counts.</summary>
static class Patronage
{
    const string Points = "vip";

    /// <summary>Each level that they lead to brings some time as a VIP.</summary>
    public static void AddVIPPoints(this Turn turn, long points)
    {
        var (player, tables, _) = turn;
        var before = player.Inventory.Count(Points);
        player.Inventory.Add(Points, points);
        player.Set(player.Get<VIPStatus>() with { PreviousPoints = before });
        var (was, level) = (LevelAt(before), LevelAt(before + points));
        var gift = tables.VIPLevels.Values.Where(each => each.Level > was && each.Level <= level).Sum(each => each.VIPTime);
        if (gift > 0)
            turn.AddVIPTime(gift);

        int LevelAt(long total) => tables.VIPLevels.GetVIPLevelByPoints(total)?.Level ?? 0;
    }

    /// <summary>More time follows what is left.</summary>
    public static void AddVIPTime(this Turn turn, long seconds)
    {
        var status = turn.Player.Get<VIPStatus>();
        if (status.Expiration <= turn.Now)
            turn.Player.Set(new VIPTerm(turn.Now, status.Expiration));
        turn.Player.Set(status with { Expiration = Math.Max(status.Expiration, turn.Now) + seconds * 1000 });
    }
}
