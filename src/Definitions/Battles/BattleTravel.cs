namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>How long squads are on their way to a battle and back, and what that does to them.</summary>
public static class BattleTravel
{
    /// <param name="loot">All goods together that the squad carries.</param>
    /// <param name="fogged">How many regions it crosses that nobody has scouted.</param>
    /// <param name="heroShare">The share of the time that a player with so many heroes waits.</param>
    public static long GetSeconds(GameConfigDefinition config, Coord home, Coord target, long loot, int fogged, float heroShare)
    {
        var time = GetDistance(home, target) * config.Get<float>(GameConfigKey.battle_travel_time_scaling_distance)
            + config.Get<float>(GameConfigKey.battle_travel_time_scaling_loot) * loot
            + config.Get<float>(GameConfigKey.battle_travel_time_scaling_undiscovered_region) * fogged;
        return (long)MathF.Ceiling(time * heroShare);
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
