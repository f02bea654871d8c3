namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>How long squads are on their way to a battle and back, and what that does to them.</summary>
public static class BattleTravel
{
    /// <summary>The regions of the fog that one crosses on the straight way from one to another.</summary>
    public static HashSet<Coord> GetRegionsBetween(Coord first, Coord last)
    {
        var (dx, dy) = ((float)(last.X - first.X), (float)(last.Y - first.Y));
        var steps = MathF.Ceiling(MathF.Sqrt(dx * dx + dy * dy));
        var crossed = new HashSet<Coord> { first };
        for (var step = 0; step <= steps && steps > 0; step++)
            crossed.Add(new Coord((int)MathF.Floor(dx / steps * step + first.X), (int)MathF.Floor(dy / steps * step + first.Y)));
        return crossed;
    }

    /// <param name="loot">All goods together that the squad carries.</param>
    /// <param name="fogged">How many regions it crosses that nobody has scouted.</param>
    /// <param name="heroes">Whoever has few doesn't wait long.</param>
    public static long GetSeconds(GameConfigDefinition config, Coord home, Coord target, long loot, int fogged, int heroes)
    {
        var share = HeroRepairRules.GetRosterShare(
            heroes,
            config.Get<float>(GameConfigKey.hero_limit_for_travel_time_bonus),
            config.Get<float>(GameConfigKey.curve_scalar_for_travel_time_bonus));
        var time = GetDistance(home, target) * config.Get<float>(GameConfigKey.battle_travel_time_scaling_distance)
            + config.Get<float>(GameConfigKey.battle_travel_time_scaling_loot) * loot
            + config.Get<float>(GameConfigKey.battle_travel_time_scaling_undiscovered_region) * fogged;
        return (long)MathF.Ceiling(time * share);
    }

    /// <summary>How worn out heroes are after the way.</summary>
    public static int GetGasPoints(GameConfigDefinition config, Coord home, Coord target) =>
        (int)MathF.Round(config.Get<float>(GameConfigKey.damage_per_distance) * GetDistance(home, target));

    static float GetDistance(Coord from, Coord to)
    {
        var (dx, dy) = ((float)(to.X - from.X), (float)(to.Y - from.Y));
        return MathF.Sqrt(dx * dx + dy * dy);
    }
}
