/*
 * Arranges one Scene for each event and offers it as a picture name with a delegate that draws it.
 * Each scene picks its props, an Air, a ground colour and a Disc, and some add glows and
 * searchlights; whatever it leaves out keeps the default from Scene. Behind puts the sun or moon
 * at the same spot in all of them, on the right, so the arrangements lean to negative x. Reading
 * Assets sets up the scenes and looks up their recipes, while models and pixels are made when a
 * delegate runs.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;

/// <summary>What each event is about, at its own hour. Whoever calls it out stands before the sun or the moon.</summary>
static class EventScenes
{
    /// <summary>
    /// Disc colours, used both for the disc itself and for the halo that PaintDisc lays around it.
    /// </summary>
    static readonly Colour moon = Colour.Hex("C9D4F0"), sun = Colour.Hex("FFE9B0"), evening = Colour.Hex("FFC27A");

    /// <summary>
    /// Ground colours before distance works on them: Land varies their tone and mixes in up to half
    /// of Air.Low towards the horizon, so a change of the Air shifts the far ground too. The meadow
    /// is the same mix as the default of Scene.Ground.
    /// </summary>
    static readonly Colour meadow = Colour.Mix(Grass, Ally, 0.35f), snow = Colour.Hex("D3DBE2"), dunes = Colour.Hex("CDB07C");

    /// <summary>
    /// Draw is bound to a finished Scene, so each delegate carries all it needs and can be called
    /// in any order.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        All.Select(each => ($"Pictures/event_{each.Key}", (Func<byte[]>)each.Scene.Draw));

    /// <summary>
    /// All three numbers are shares of the width, the Y as well. At 960 by 495 the middle lies at
    /// about (734, 240) with a radius of about 252, so the disc fills nearly the whole height and
    /// runs a little over the right edge. Another shape of picture would need other numbers. The
    /// moon differs by the darker spots that PaintDisc adds.
    /// </summary>
    static Disc Behind(Colour colour, bool isMoon = false) => new(0.765f, 0.25f, 0.262f, colour, isMoon);

    /// <summary>
    /// Positions are X, Z, size and turn. X grows to the right and Z away from the viewer, whose
    /// eye is at Z -30, so a thing at Z -7 stands in front and one at 60 far back. Heights are set
    /// by hand: the trucks on the bridge have Y 2.35 because the planks lie from 2 to 2.3. Nothing
    /// ties such pairs together, so a changed bridge needs changed trucks. The scene "letters"
    /// names no Air and gets Noon.
    /// </summary>
    static IEnumerable<(string Key, Scene Scene)> All =>
    [
        ("bread", new([
            Of("warehouse_12", -5, 12, 1.1f), Ours("truck_open", -9.5f, -3, 1.5f, 118), Of("worker", -3.4f, -6, 1.7f, 160),
            Of("worker", -1.2f, -5, 1.7f, 230),
            Of("oil_barrels", -13.4f, -7, 1.6f), Of("crates", 0.5f, -1, 1.2f), Of("tree_1", -17, 9, 1.6f), Of("pine_1", 6, 14, 1.7f),
        ]) { Air = Air.Dawn, Ground = meadow, Disc = Behind(sun) }),
        ("roofs", new([
            Of("command_center_8", -7, 9, 0.9f), Of("scaffolding", 0.5f, 8, 0.85f), Of("worker", -3, -5, 1.7f, 200), Of("worker", -6, -6, 1.7f, 150),
            Of("crates", -11, -4, 1.4f), Of("truck_open", -13, 2, 1.2f, 60), Of("tree_2", -18, 13, 1.6f),
        ]) { Air = Air.Storm, Ground = meadow.Dark(0.12f), Disc = Behind(Colour.Hex("D9DED2")) }),
        ("boots", new([
            Of("barracks_9", -8, 14, 0.9f), Ours("soldier", -13, -5, 2.1f, 160), Ours("soldier", -10.2f, -4, 2.1f, 164),
            Ours("soldier_rocket", -7.4f, -3, 2.1f, 168),
            Ours("soldier", -4.6f, -2, 2.1f, 172), Ours("soldier_radio", -1.8f, -1, 2.1f, 176), Of("flag", -15, 4, 2.2f),
            Of("pine_snow_1", -18, 12, 1.7f), Of("pine_snow_2", 2, 15, 1.8f),
        ]) { Air = Air.Snow, Ground = snow, Disc = Behind(Colour.Hex("FFFDF2")) }),
        ("doors", new([
            Hostile("watch_tower_5", -15, 2, 1, 20), Hostile("tent", -10.5f, 0, 1.5f, 30), Hostile("wall_3", -6.5f, -3, 1.2f),
            Hostile("flag", -4.8f, 3, 1.8f), Hostile("tent", 1.5f, 2, 1.4f, -20),
            new(Blaze.Smoke, -1.8f, 2, 1.3f), new(Blaze.Blast, -2.2f, -1, 1.3f), Ours("helicopter", -7.5f, 0, 1.1f, 118) with { Y = 8.2f },
        ])
        {
            // Air.Night has no stars of its own, so the copy switches them on. The glow repeats
            // the X and Z of the blast above, and the first searchlight those of the watch tower;
            // move them together. A negative lean tips the beam to the left.
            Air = Air.Night with { HasStars = true }, Ground = Colour.Hex("55627A"), Disc = Behind(moon, isMoon: true),
            Glows = [new(new(-2.2f, 1.5f, -1), 7, Colour.Hex("FF9A40B0"))], Searchlights = [(new(-15, 5, 2), -0.3f), (new(-4, 1, 4), 0.2f)],
        }),
        ("letters", new([
            Of("map_base_6", -6, 12, 1.7f), Of("chute_blue", -13, 4, 1.1f) with { Y = 5 }, Of("chute_gold", -3, 8, 0.8f) with { Y = 8 },
            Of("crate_supply", -9, -5, 1.7f, 20),
            Ours("jeep", -3, -4, 1.5f, 130), Of("tree_1", -17, 8, 1.6f), Of("bush_1", 1.5f, -2, 1.4f), Of("tree_3", 4, 16, 1.6f),
        ]) { Ground = meadow, Disc = Behind(sun) }),
        ("season", new([
            Ours("truck", -4, -3, 1.6f, 112), Ours("jeep", -12, -1, 1.5f, 112), Ours("tank", 2, 8, 1.5f, 112), Of("cactus", -15.5f, -5, 1.5f),
            Of("palm", -9, 9, 1.6f), Of("rock_sand", -17, 10, 1.8f),
            Of("cactus", 5, 18, 1.7f), Of("mountain_sand", -18, 60, 0.7f),
        ]) { Air = Air.Dusk, Ground = dunes, Disc = Behind(evening) }),
        ("hunt", new([
            Hostile("map_camp_duneraiders", -8, 8, 1.9f), Ours("tank", -12, -5, 1.3f, 30), Ours("tank_light", -5, -6, 1.3f, 20), Ours("soldier", -8.6f, -7, 1.7f, 20),
            new(Blaze.Smoke, -3, 9, 1.2f), new(Blaze.Flames, -3.5f, 6, 1.3f), Of("pine_1", -18, 12, 1.8f), Of("pine_2", 3, 14, 1.9f), Of("pine_1", 6, 20, 2),
        ]) { Air = Air.Dusk, Ground = Colour.Hex("56703C"), Disc = Behind(evening), Glows = [new(new(-3.5f, 2, 6), 6, Colour.Hex("FF9A40A0"))] }),
        ("ledger", new([
            Of("warehouse_12", -8, 17, 1.1f, 10), Of("containers", -14, 3, 1.3f, 12), Of("steel_stack", -7.5f, -3, 1.8f, 20),
            Of("oil_pallet", -2.6f, -3, 1.9f, -10), Of("gold_bars", -11, -7, 1.8f, 20),
            Of("officer", -4.8f, -6, 1.9f, 190), Of("lamp", 0.5f, 2, 1.4f),
        ]) { Air = Air.Storm with { Low = Colour.Hex("D8A890"), High = Colour.Hex("4A2E36") }, Ground = Colour.Hex("8C7A66"),
            Disc = Behind(Colour.Hex("E8A088")) }),
        ("ice", new([
            Of("map_depot_cobalt", -7, 6, 1.9f), Ours("tank", -13.5f, -4, 1.3f, 60), Of("cobalt_bars", -5.5f, -6, 1.8f, 16),
            Of("soldier", -9, -6, 1.8f, 160), Of("pine_snow_1", -18, 9, 1.8f),
            Of("pine_snow_2", 2.5f, 13, 1.9f), Of("rock_snow", 0, -2, 1.5f), Of("mountain_snow", -24, 70, 0.9f),
        ])
        {
            Air = Air.Night with { HasStars = true, Low = Colour.Hex("5FA8C0") }, Ground = snow, Disc = Behind(moon, isMoon: true),
            Glows = [new(new(-6, 1, 3), 8, Colour.Hex("4AA8FF70"))],
        }),
        ("bridge", new([
            new(Bridge, -5, 2), Ours("truck_open", -9.5f, 2, 1.2f, 90) with { Y = 2.35f }, Ours("truck", -1.5f, 2, 1.2f, 90) with { Y = 2.35f },
            Hostile("map_depot_supply", -12, 24, 1.6f),
            Of("tree_2", -17, 14, 1.6f), Of("pine_1", -1, 16, 1.7f), Of("rock_1", -15.5f, -7, 1.4f), Of("bush_2", -2, -8, 1.3f),
        ]) { Air = Air.Dawn, Ground = meadow, Disc = Behind(sun) }),
    ];

    /// <summary>Planks on piles over a river that comes towards the viewer's left.</summary>
    static Sketch Bridge() => new(new Part("bridge").Add(
        Shapes.Box(60, 0.05f, 13, Colour.Mix(Own, Ally, 0.3f), 0).At(0, 0.02f, 0),
        Shapes.Box(1.1f, 0.3f, 5, Wood.Light(0.1f), 0.04f).Row(50, x: 1.2f).At(0, 2, 0),
        Shapes.Box(0.4f, 2.2f, 0.4f, Wood.Dark(0.3f), 0.04f).Row(15, x: 4).At(0, 0, -2.2f),
        Shapes.Box(0.4f, 2.2f, 0.4f, Wood.Dark(0.3f), 0.04f).Row(15, x: 4).At(0, 0, 2.2f),
        Shapes.Box(60, 0.16f, 0.16f, Wood.Light(0.2f), 0.02f).At(0, 3.1f, 2.3f),
        Shapes.Box(0.16f, 1, 0.16f, Wood, 0.02f).Row(30, x: 2).At(0, 2.2f, 2.3f)));
}
