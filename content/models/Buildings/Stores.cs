namespace Kelvarn.Content.Models;

using static Palette;
using static Shapes;

/// <summary>Where oil and steel are kept: from afar one sees which of them.</summary>
static class Stores
{
    /// <summary>White tanks with rust red bands behind a low wall; more of them, and taller ones, tell of its level.</summary>
    public static Sketch OilDepot(int level)
    {
        var (body, shell) = (new Part("body"), Concrete.Light(0.55f));
        var high = 2.6f + level * 0.07f;
        body.Add(
            Site.Pad(12, 12),
            Wall(10.8f, 5.6f).At(0, Site.Floor, 2.5f),
            Tank(2.1f, high).At(-2.8f, Site.Floor, 2.7f),
            Tank(2.1f, high * (level < 5 ? 0.7f : 1)).At(2.3f, Site.Floor, 2.7f),
            // From the tanks to the pump, and to where trucks are filled.
            Pipe(0.13f, Rust, 6, new(-2.8f, 0.6f, 0.8f), new(-2.8f, 0.6f, -1.2f), new(2.9f, 0.6f, -1.2f), new(2.9f, 0.6f, -2.2f)),
            Pipe(0.13f, Rust, 6, new(2.3f, 0.6f, 0.8f), new(2.3f, 0.6f, -1.2f)),
            House.Storeys(2.4f, 2.0f, 1, House.Wall, 1.7f, 1, 1, 1).At(3.2f, Site.Floor, -3.2f),
            House.FlatRoof(2.7f, 2.3f).At(3.2f, Site.Floor + 1.7f, -3.2f),
            Box(2.0f, 0.3f, 0.08f, Side, 0.01f).At(3.2f, Site.Floor + 1.3f, -4.25f),
            (Site.Barrel(Rust).Row(3, x: 0.68f) + Site.Barrel(Rust.Light(0.1f)).Row(2, x: 0.68f).At(0, 0.88f, 0)).At(-3.6f, Site.Floor, -3.6f));
        if (level >= 8)
            body.Add(Site.LyingTank(0.75f, 3.2f, shell).Turn(y: 90).At(-3.2f, Site.Floor, -2.1f));
        if (level >= 13)
            body.Add(Tank(1.1f, high + 1.4f).At(-0.25f, Site.Floor, 4.2f));
        if (level >= 20)
            body.Add(Tank(1.0f, high + 0.4f).At(4.6f, Site.Floor, 0.6f), Tank(1.0f, high + 0.4f).At(-4.9f, Site.Floor, 0.6f));
        return new Sketch(body);

        Solid Tank(float radius, float height) =>
            Site.StandingTank(radius, height, shell)
            + Cylinder(radius + 0.04f, height * 0.2f, Rust, 18).At(0, height * 0.55f, 0)
            + Site.Ladder(height).Turn(y: 180).At(0.5f, 0.1f, -radius - 0.06f);
    }

    /// <summary>Girders in stacks under a yellow crane; higher stacks, a second crane and a hall tell of its level.</summary>
    public static Sketch SteelYard(int level)
    {
        var body = new Part("body");
        var layers = Math.Min(2 + level / 4, 7);
        body.Add(
            Site.Pad(12, 12),
            Stack(layers).At(-3.0f, Site.Floor, -0.4f),
            Stack(Math.Max(layers - 1, 1)).At(0, Site.Floor, -0.4f),
            Crane().At(0, Site.Floor, level < 15 ? 0.4f : 1.6f),
            // What hangs from it is on its way to the next stack.
            Girder(3.6f).Row(2, x: 0.4f).At(1.2f, Site.Floor + 3.2f, level < 15 ? 0.4f : 1.6f),
            House.Storeys(2.6f, 2.0f, 1, House.Wall, 1.7f, 1, 1, 1).At(3.9f, Site.Floor, 4.4f),
            House.FlatRoof(2.9f, 2.3f).At(3.9f, Site.Floor + 1.7f, 4.4f),
            Box(2.2f, 0.3f, 0.08f, Side, 0.01f).At(3.9f, Site.Floor + 1.3f, 3.36f),
            Coil().Row(3, x: 1.7f).At(-2.9f, Site.Floor, 4.6f));
        if (level >= 5)
            body.Add(Stack(Math.Max(layers - 2, 1)).At(3.0f, Site.Floor, -0.4f));
        if (level >= 10)
            body.Add(Coil().Row(2, x: 1.7f).At(-2.9f, Site.Floor + 1.3f, 4.6f));
        if (level >= 15)
            body.Add(Crane().At(0, Site.Floor, -2.2f));
        return new Sketch(body);

        // Two tones, so that each girder is seen.
        static Solid Stack(int layers) => Enumerable.Range(0, layers).Aggregate(Solid.Nothing, (all, layer) =>
            all + Girder(5.4f, layer % 2 * 0.12f).Row(4, x: 0.52f).At(0, layer * 0.42f + 0.12f, 0))
            + Box(2.3f, 0.12f, 0.25f, Wood, 0).Row(2, z: 3.6f);

        static Solid Coil() => Cylinder(0.7f, 1.1f, blue, 14, chamfer: 0.06f).Turn(x: 90).At(0, 0.72f, -0.55f)
            + Cylinder(0.28f, 1.14f, DarkSteel, 10).Turn(x: 90).At(0, 0.72f, -0.57f);

        static Solid Crane() =>
            (Beam(new(5.0f, 0, 1.0f), new(5.0f, 4.4f, 0.2f), 0.24f, Signal) + Beam(new(5.0f, 0, -1.0f), new(5.0f, 4.4f, -0.2f), 0.24f, Signal)
                + Box(0.36f, 0.22f, 2.6f, DarkSteel.Light(0.15f)).At(5.0f, 0, 0) + Beam(new(5.0f, 1.8f, 0.7f), new(5.0f, 1.8f, -0.7f), 0.16f, Signal)).Both()
            + Box(11.0f, 0.55f, 0.6f, Signal, 0.05f).At(0, 4.3f, 0)
            + Box(1.3f, 0.5f, 1.0f, Rust, 0.05f).At(1.2f, 4.85f, 0)
            + Beam(new(1.2f, 3.5f, 0), new(1.2f, 4.4f, 0), 0.06f, DarkSteel);
    }

    static readonly Engine.Colour blue = Engine.Colour.Mix(Steel, Own.Dark(0.35f), 0.35f);

    /// <summary>Along z, with its web between two flanges.</summary>
    static Solid Girder(float length, float light = 0) =>
        Box(0.4f, 0.1f, length, blue.Light(light), 0).Row(2, y: 0.28f).At(0, 0.14f, 0) + Box(0.12f, 0.2f, length, blue.Dark(0.3f), 0).At(0, 0.09f, 0);

    static Solid Wall(float width, float depth) =>
        Box(width, 0.45f, 0.16f, DarkConcrete.Light(0.15f), 0.02f).Row(2, z: depth)
            + Box(0.16f, 0.45f, depth, DarkConcrete.Light(0.15f), 0.02f).Row(2, x: width);
}
