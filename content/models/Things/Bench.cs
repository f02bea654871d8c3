/*
 * Turns loose solids into still sketches for the armory's bench and holds the props that several
 * of them share. Show is the way there: it merges all it is given into a single body. The bench
 * top is y = 0, so props are built upwards from there, and Workshop lays its planks just below it.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>The armory's workbench, and what often lies on it.</summary>
static class Bench
{
    /// <summary>
    /// The tilt of -62 turns disc and emblem towards -z; the ribbon is added after it and keeps its
    /// own lean.
    /// </summary>
    public static Solid Medal => (
        Cylinder(0.45f, 0.12f, Signal.Light(0.12f), 16) + Site.Emblem(0.34f).At(0, 0.12f, 0)).Turn(x: -62)
        + Box(0.34f, 0.5f, 0.05f, Side, 0).Turn(x: 28).At(0, 0.3f, 0.22f);

    /// <summary>A blue plan with a white border and some lines.</summary>
    public static Solid Sheet =>
        Box(2.3f, 0.02f, 1.7f, Colour.Hex("2C5C8C"), 0)
        + Box(2.1f, 0.01f, 0.03f, Glass, 0).Row(2, z: 1.5f).At(0, 0.02f, 0)
        + Box(0.03f, 0.01f, 1.5f, Glass, 0).Row(2, x: 2.1f).At(0, 0.02f, 0)
        + Box(0.9f, 0.01f, 0.03f, Glass, 0).Row(3, z: 0.3f).At(-0.45f, 0.02f, 0);

    public static Sketch Show(params ReadOnlySpan<Solid> parts) => new(new Part("body").Add(parts));

    /// <summary>
    /// The pages peep out of the cover by 0.03 at +x and 0.01 at the back. A book is 0.28 high, so
    /// stacks rise in steps of 0.3.
    /// </summary>
    public static Solid Book(Colour colour, float turn) => (
        Box(1.5f, 0.28f, 1.1f, colour, 0.03f) + Box(1.42f, 0.2f, 1.06f, Concrete.Light(0.6f), 0).At(0.07f, 0.04f, 0.03f)).Turn(y: turn);

    /// <summary>
    /// Only the handle grows with the length. The dark hexagon stands 0.03 proud of the head, so it
    /// is seen as the opening.
    /// </summary>
    public static Solid Spanner(float length) =>
        Box(0.16f, length, 0.09f, Steel.Dark(0.2f), 0.02f)
        + Cylinder(0.23f, 0.1f, Steel.Dark(0.2f), 8).Turn(x: -90).At(0, length + 0.1f, 0.05f)
        + Cylinder(0.11f, 0.12f, DarkSteel, 6).Turn(x: -90).At(0, length + 0.1f, 0.04f);

    /// <summary>The empty bench before its wall, with tools on hooks and pots on a shelf.</summary>
    public static Sketch Workshop()
    {
        var planks = Solid.Nothing;
        for (var i = -6; i < 5; i++)
            planks += Box(18, 0.24f, 0.94f, Wood.Tone(Noise.At(i, 3) * 0.1f), 0.04f).At(0, -0.24f, -2.1f + i * 0.97f);
        var wall = Solid.Nothing;
        for (var i = -6; i < 7; i++)
            wall += Box(1.55f, 12, 0.2f, Colour.Hex("4B5A62").Tone(Noise.At(i, 8) * 0.07f), 0.04f).At(i * 1.57f, -3, 3.6f);
        // Each spanner is 0.14 shorter and hangs 0.07 higher, which keeps the middles of the
        // handles level at 2.5.
        var tools = Solid.Nothing;
        for (var i = 0; i < 4; i++)
            tools += Spanner(1.1f - i * 0.14f).At(1.5f + i * 0.5f, 1.95f + i * 0.07f, 3.36f);
        // 1.22 is the top of the shelf: 1.1 + 0.12.
        var pots = Solid.Nothing;
        foreach (var (i, colour) in new[] { Rust, Ally, Signal }.Index())
            pots += Cylinder(0.2f, 0.5f, colour, 10, chamfer: 0.03f).At(1.75f + i * 0.55f, 1.22f, 3.15f);
        var cup = Cylinder(0.32f, 0.7f, Own.Dark(0.1f), 10, chamfer: 0.04f) + Cylinder(0.25f, 0.02f, DarkSteel, 10).At(0, 0.7f, 0);
        return Show(
            planks,
            wall,
            tools,
            Box(2.4f, 0.12f, 0.7f, Wood, 0.03f).At(2.4f, 1.1f, 3.2f),
            pots,
            cup.At(-3.4f, 0, 0.9f));
    }
}
