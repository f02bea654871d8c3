namespace Kelvarn.Content.Rules;

using System.Numerics;

/// <summary>A part of the island with ground, weather and enemies of its own.</summary>
/// <param name="Middle">In the same measure as everything in <see cref="Island"/>.</param>
/// <param name="Ground">What mostly covers it.</param>
/// <param name="Growth">What grows there, and how thick: the share of its tiles.</param>
/// <param name="Levels">The players for whom it is right.</param>
sealed record Zone(
    int Number, string Name, Vector2 Middle, string Ground, string Climate, (string Prop, float Share) Growth, (int Least, int Most) Levels)
{
    public string Group => $"zone_group_{Number}";

    /// <summary>What nobody may do who lives there.</summary>
    public string[] Forbids { get; init; } = [];

    /// <summary>
    /// Nobody moves further than to the zone after the next, and who has left the land of the beginners for good doesn't come back to it.
    /// </summary>
    public IEnumerable<Zone> OutOfReach => All.Where(other => other.Number > Number + 2 || (other.Number == 1 && Number > 3));

    public static IReadOnlyList<Zone> All { get; } =
    [
        new(1, "GREENFIELD", new(-14, -50), "meadow", "grasslands", ("grove", 0.42f), (1, 10)),
        new(2, "DARKWOOD", new(-24, -4), "woodland", "grasslands", ("pines", 0.52f), (6, 16)),
        new(3, "RED_DUNES", new(26, -38), "dunes", "desert", ("cactus", 0.12f), (12, 22)),
        new(4, "COPPER_HILLS", new(19, 9), "copper", "desert", ("bushes", 0.16f), (18, 28)),
        new(5, "GOLDEN_PLAIN", new(-15, 38), "steppe", "grasslands", ("bushes", 0.14f), (24, 34)) { Forbids = ["PVP"] },
        new(6, "FROST_CROWN", new(8, 76), "snow", "arctic", ("snowy_pines", 0.3f), (30, 60)),
    ];
}
