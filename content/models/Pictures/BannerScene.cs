namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;

/// <summary>A piece of the world under an open sky, for banners that lead there.</summary>
static class BannerScene
{
    const int Width = 960, Height = 640;

    /// <param name="Turned">Degrees to the left.</param>
    internal readonly record struct Thing(string Model, float X, float Z, float Size = 1, float Turned = 0, bool IsEnemy = false);

    static readonly Thing[] home =
    [
        new("command_center_10", 0, 6), new("scaffolding", 15.5f, 9, 1.1f), new("truck", -13, -3, 1.1f, 60), new("worker", 8, -3.5f, 1.3f, 200),
        new("worker", 10, -2.6f, 1.3f, 140), new("crates", 13, -2), new("lamp", -9, -1), new("tree_1", -16, 12, 1.5f), new("pine_1", -13.5f, 16, 1.5f),
        new("tree_2", 19, 16, 1.6f), new("tree_3", 23, 4, 1.4f), new("bush_1", -19, 2, 1.4f), new("pine_2", -22, 9, 1.5f),
    ];

    static readonly Thing[] zone =
    [
        new("map_base_14", 0, 8, 1.5f), new("map_camp_duneraiders", 12.5f, 3, 1, 0, IsEnemy: true), new("map_oil_field", 6, -4.5f, 0.9f),
        new("map_truck_oil", -3, -3.5f, 1.1f, 110),
        new("tree_1", -9, 0, 1.1f), new("tree_2", -11, 3, 1.2f), new("pine_1", -12.5f, 10, 1.3f), new("pine_2", -9.5f, 14, 1.3f),
        new("tree_3", 13, 12, 1.2f), new("pine_1", 10.5f, 16, 1.3f), new("tree_1", 16, 9, 1.2f), new("bush_2", -6, -4, 1.1f),
    ];

    /// <summary>The same land without anybody in it, for those who stand before it.</summary>
    static readonly Thing[] wild =
    [
        new("tree_1", -16, 16, 1.6f), new("pine_1", -10, 24, 1.7f), new("tree_2", -4, 30, 1.6f), new("bush_1", -9, 10, 1.3f),
        new("pine_2", 4, 27, 1.7f), new("tree_3", 10, 22, 1.6f), new("pine_1", 16, 26, 1.8f), new("tree_1", 19, 16, 1.5f),
        new("bush_2", 9, 10, 1.3f), new("pine_2", -20, 26, 1.8f), new("tree_2", 24, 28, 1.7f), new("bush_1", 3, 15, 1.2f),
    ];

    /// <summary>What each kind of land has in place of the trees of a meadow, and its ground.</summary>
    static readonly (string Name, Colour Ground, string[] Growth)[] lands =
    [
        ("meadow", Colour.Mix(Grass, Ally, 0.35f), []),
        ("woodland", Colour.Hex("56703C"), ["pine_1", "pine_2"]),
        ("dunes", Colour.Hex("CDB07C"), ["cactus", "palm", "rock_sand"]),
        ("copper", Colour.Hex("A5704F"), ["rock_sand", "cactus", "tree_bare"]),
        ("steppe", Colour.Hex("AF9C50"), ["bush_1", "tree_3", "bush_2"]),
        ("snow", Colour.Hex("D3DBE2"), ["pine_snow_1", "pine_snow_2", "rock_snow"]),
    ];

    /// <summary>A yard full of goods, with room for words and for whoever sells them.</summary>
    static readonly Thing[] depot =
    [
        new("warehouse_12", 4, 26, 1.8f), new("containers", -13, 13, 1.6f, 8), new("containers", 12, 14, 1.7f, -12), new("containers", -1.5f, 17, 1.5f, 90),
        new("rocket_launcher", -6.5f, 0, 1.5f, 118), new("crate_supply", 2.2f, 2.4f, 1.1f, 16), new("oil_pallet", 5.6f, 5.5f, 1.5f, 30),
        new("steel_stack", -12.5f, 5.5f, 1.7f, 24), new("crates", 9, 3, 1.3f, -20), new("worker", 1.6f, 7.5f, 1.3f, 160), new("lamp", -18, 9, 1.3f),
    ];

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        ("Pictures/banner_home", Show(home, new(5, 9.5f, -38), new(1.5f, 3.2f, 6), 3.7f)),
        .. lands.Select(land => ($"Pictures/banner_{land.Name}", Show(Plant(zone, land.Growth), new(2, 15, -34), new(1.2f, 1.6f, 6), 3.9f, land.Ground))),
        .. lands.Select(land => ($"Pictures/banner_{land.Name}_wild", Show(Plant(wild, land.Growth), new(2, 13, -30), new(1, 4.5f, 6), 3.1f, land.Ground))),
        ("Pictures/banner_depot", Show(depot, new(3, 8, -30), new(-0.5f, 3.6f, 6), 3.1f, Sand.Light(0.12f))),
    ];

    /// <summary>What is looked at from above, and in the light of day.</summary>
    internal static Func<byte[]> Show(IEnumerable<Thing> things, Vector3 eye, Vector3 target, float zoom, Colour? ground = null) =>
        new Scene([.. things.Select(thing => Prop.Of(thing.Model, thing.X, thing.Z, thing.Size, thing.Turned) with { Side = thing.IsEnemy ? Enemy : Own })])
        {
            Width = Width, Height = Height, Eye = eye, Target = target, Zoom = zoom, Ground = ground ?? Colour.Mix(Grass, Ally, 0.35f),
        }.Draw;

    static Thing[] Plant(Thing[] things, string[] growth) => growth.Length == 0
        ? things
        : [.. things.Select((thing, place) => IsPlant(thing) ? thing with { Model = growth[place % growth.Length] } : thing)];

    static bool IsPlant(Thing thing) => thing.Model.Split('_')[0] is "tree" or "pine" or "bush";
}
