namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;

/// <summary>What sets the landscapes apart in which a base can lie.</summary>
/// <param name="Name">As the map calls the terrain.</param>
/// <param name="Meadow">The ground far from people.</param>
/// <param name="Yard">The ground that is walked on every day.</param>
/// <param name="Leaves">Small plants.</param>
/// <param name="Rock">Slopes too steep for anything else.</param>
/// <param name="Forest">What grows outside besides the usual trees, the most frequent first.</param>
/// <param name="Garden">What grows between the buildings.</param>
/// <param name="Stones">What lies around.</param>
sealed record Land(
    string Name, Colour Meadow, Colour Yard, Colour Leaves, Colour Rock, Colour Water, string[] Forest, string[] Garden,
    string[] Stones)
{
    public bool IsGreen => Meadow == Meadows;

    static readonly Colour Meadows = Colour.Mix(Grass, Ally, 0.2f);

    public static readonly IReadOnlyList<Land> All =
    [
        new(
            "Grasslands", Meadows, Sand.Light(0.04f), Meadows.Light(0.02f), DarkConcrete, Colour.Mix(Own, Leaf, 0.45f),
            ["pine_1", "pine_2", "tree_2"], ["tree_1", "tree_3", "tree_2"], ["rock_1", "rock_2", "stump"]),
        new(
            "Desert", Sand.Light(0.12f), Sand.Light(0.02f), Colour.Mix(Grass, Sand, 0.45f), Colour.Mix(Rust, Sand, 0.55f),
            Colour.Mix(Own, Ally, 0.3f).Light(0.1f),
            ["cactus", "rock_sand", "palm", "cactus"], ["palm", "cactus", "palm"], ["rock_sand", "rock_sand", "rock_2"]),
        new(
            "Arctic", Concrete.Light(0.72f), Colour.Mix(Concrete.Light(0.45f), DarkConcrete, 0.25f),
            Colour.Mix(Leaf, Concrete, 0.35f), DarkConcrete.Dark(0.08f),
            Colour.Mix(Own, Concrete, 0.45f),
            ["pine_snow_1", "pine_snow_2", "tree_bare", "pine_snow_1"], ["pine_snow_1", "tree_bare"],
            ["rock_snow", "rock_snow", "stump"]),
    ];
}
