namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;
using static Shapes;

/// <summary>What the store's packs are about: one large thing in a yard, beside whoever sells it.</summary>
static class PackScenes
{
    /// <summary>Metres from the middle of the yard to that of the thing.</summary>
    const float Aside = 5.3f;

    static readonly Prop[] yard =
    [
        Of("warehouse_12", 4, 34, 1.9f), Of("containers", -14, 22, 1.6f, 8), Of("containers", 14, 23, 1.7f, -12), Of("containers", 0, 26, 1.5f, 90),
        Of("lamp", -20, 14, 1.4f), Of("lamp", 20, 14, 1.4f),
    ];

    /// <summary>Those of a pack whose words begin on the right have their thing there, too.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        Show("supplies", -Aside, Sand.Light(0.12f),
            Ours("truck_open", -1.4f, 0.6f, 1.75f, 106), Of("crate_supply", 5, 0, 1.5f, 16)),
        Show("troops", -Aside, Colour.Mix(Sand, Grass, 0.35f).Light(0.1f), Ours("tank_heavy", -0.8f, 0.6f, 1.7f, 106)),
        Show("builders", Aside, Sand.Light(0.18f), new(Crane, 1, 0.6f, 0.97f), Of("worker", -0.4f, -0.4f, 1.2f, 150)),
        Show("shelter", Aside, Colour.Mix(Sand, Roof, 0.3f).Light(0.1f),
            Of("bunker_12", 0, 4, 2.3f), Of("star_shield", 0.2f, -0.4f, 1.7f, -14) with { Y = 1.6f }),
        Show("crew", Aside, Colour.Mix(Sand, Rust, 0.2f).Light(0.14f), Ours("jeep", 0.8f, 0.6f, 2.5f, 250), Of("recruit", -5.6f, 0, 1.9f, 170)),
        Show("ambulance", -Aside, Colour.Mix(Grass, Ally, 0.3f), Ours("helicopter", -0.8f, 0.6f, 1.35f, 112), Ours("soldier_medic", 5.4f, 0, 1.9f, 200)),
        Show("resupply", Aside, Sand.Light(0.05f),
            Ours("truck_tanker", 1.2f, 0.6f, 1.7f, 254), Of("oil_barrels", -5.4f, 0, 2.2f, 10)),
    ];

    static (string, Func<byte[]>) Show(string name, float aside, Colour ground, params Prop[] things) => ($"Pictures/banner_pack_{name}", new Scene(
        [.. yard, .. things.Select(thing => thing with { X = thing.X + aside })])
    {
        Width = 960, Height = 640, Eye = new(0, 6, -30), Target = new(0, 2.5f, 6), Zoom = 3.1f, Ground = ground,
    }.Draw);

    /// <summary>It lowers girders onto a wall that is half done.</summary>
    static Sketch Crane()
    {
        const float top = 5.2f;
        var (yellow, brick) = (Signal.Light(0.05f), Rust.Light(0.2f));
        var chords = Box(10.6f, 0.2f, 0.2f, yellow, 0).At(-1.4f, top + 0.3f, -0.45f) + Box(10.6f, 0.2f, 0.2f, yellow, 0).At(-1.4f, top + 0.3f, 0.45f)
            + Box(10, 0.2f, 0.2f, yellow, 0).At(-1.4f, top + 1.1f, 0);
        for (var x = -6.4f; x < 3.4f; x += 0.9f)
            chords += Beam(new(x, top + 0.4f, -0.45f), new(x + 0.45f, top + 1.2f, 0), 0.12f, yellow) + Beam(new(x + 0.45f, top + 1.2f, 0), new(x + 0.9f, top + 0.4f, -0.45f), 0.12f, yellow);
        return new Sketch(new Part("body").Add(
            Box(2.6f, 0.5f, 2.6f, DarkConcrete, 0.06f).At(2, 0, 0), Site.Mast(top, 0.8f).Paint((_, _) => yellow).At(2, 0.4f, 0),
            chords, Box(1.2f, 1.3f, 1.2f, Own, 0.08f).At(2, top - 0.4f, -0.5f), Box(0.9f, 0.6f, 0.1f, Glass, 0).At(2, top + 0.1f, -1.12f),
            Box(1.3f, 1.4f, 1.1f, DarkConcrete.Dark(0.2f), 0.05f).At(3.4f, top - 0.9f, 0),
            Beam(new(-4.2f, top + 0.3f, 0), new(-4.2f, 3.5f, 0), 0.09f, DarkSteel), Box(3.2f, 0.3f, 0.4f, Steel.Light(0.1f), 0.03f).Row(2, z: 0.5f).At(-4.2f, 2.7f, 0),
            Box(3.2f, 0.3f, 0.4f, Steel, 0.03f).At(-4.2f, 2.4f, 0), Beam(new(-5.2f, 2.9f, 0), new(-4.2f, 3.6f, 0), 0.07f, DarkSteel),
            Beam(new(-3.2f, 2.9f, 0), new(-4.2f, 3.6f, 0), 0.07f, DarkSteel),
            Box(1.1f, 0.5f, 0.9f, brick, 0.04f).Row(5, x: 1.14f).At(-3.2f, 0, 1), Box(1.1f, 0.5f, 0.9f, brick.Light(0.08f), 0.04f).Row(4, x: 1.14f).At(-3.7f, 0.52f, 1),
            Box(1.1f, 0.5f, 0.9f, brick, 0.04f).Row(2, x: 1.14f).At(-4.8f, 1.04f, 1)));
    }
}
