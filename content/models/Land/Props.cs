/*
 * Builds the small scenery of a base, mostly by handing solids to Thing, which puts them into one
 * unmoving part named "body". Flag is the exception, since it needs a movement and so builds its
 * sketch itself. Pieces are stacked by plain numbers, so a changed height has to be followed by
 * hand in whatever rests on it.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Small things that make a base look lived in.</summary>
static class Props
{
    public static Sketch Crates() => Thing(
        Site.Crate(1.1f).Turn(y: 8),
        Site.Crate(0.9f).Turn(y: -20).At(1.2f, 0, 0.3f),
        Site.Crate(0.8f).Turn(y: 30).At(0.1f, 0.88f, 0.05f),
        Site.Crate(0.7f).Turn(y: 5).At(0.5f, 0, -1.1f));

    public static Sketch Barrels() => Thing(
        Site.Barrel(Rust), Site.Barrel(Olive).At(0.68f, 0, 0.1f), Site.Barrel(Own.Dark(0.2f)).At(0.3f, 0, 0.66f),
        Site.Barrel(Rust.Dark(0.15f)).Turn(x: 90).At(-0.75f, 0.32f, 0.2f));

    public static Sketch Containers() => Thing(
        Site.Container(Rust).At(-1.05f, 0, 0), Site.Container(Own.Dark(0.25f)).At(1.05f, 0, 0.3f),
        Site.Container(Olive).Turn(y: 7).At(-0.9f, 1.9f, -0.1f));

    public static Sketch Lamp() => Thing(Site.LampPost());

    public static Sketch Sandbags() => Thing(
        Site.Sandbags(5), Site.Sandbags(2).Turn(y: 60).At(1.95f, 0, 0.6f), Site.Sandbags(2).Turn(y: -60).At(-1.95f, 0, 0.6f));

    public static Sketch Flag()
    {
        var body = new Part("body").Add(Cylinder(0.3f, 0.25f, DarkConcrete, 8, chamfer: 0.05f));
        // Made before the flag, because AddFlag takes it along with the body; the very same object
        // must then go into the sketch.
        var idle = new Movement("Idle", 4);
        Site.AddFlag(body, new Vector3(0, 0.2f, 0), idle);
        return new Sketch(body, idle);
    }

    /// <summary>
    /// The upper profile starts at 0.28, inside the base of 0.3, so no seam shows.
    /// </summary>
    public static Sketch Barrier() => Thing(
        Box(2.4f, 0.3f, 0.6f, Concrete, 0.05f),
        Profile(2.4f, Concrete.Light(0.1f), 0.04f, new(-0.2f, 0.28f), new(0.2f, 0.28f), new(0.1f, 0.95f), new(-0.1f, 0.95f)),
        Box(0.5f, 0.16f, 0.42f, Signal, 0).Row(2, x: 1.2f).At(0, 0.5f, 0));

    /// <summary>Steel beams welded crosswise, to stop tanks.</summary>
    public static Sketch Hedgehog() => Thing(
        Beam(new(-0.6f, 0, -0.5f), new(0.6f, 1.15f, 0.5f), 0.16f, Steel.Dark(0.35f)),
        Beam(new(0.6f, 0, -0.5f), new(-0.6f, 1.15f, 0.5f), 0.16f, Rust.Dark(0.2f)),
        Beam(new(0, 0, 0.7f), new(0, 1.15f, -0.7f), 0.16f, Steel.Dark(0.4f)));

    public static Sketch Tent() => Thing(
        House.GableRoof(3.0f, 3.8f, 1.5f, Olive).At(0, 0.5f, 0), Box(2.8f, 0.52f, 3.7f, Olive.Dark(0.12f), 0.02f),
        Profile(0.06f, DarkSteel, 0, new(-0.5f, 0), new(0.5f, 0), new(0, 1.7f)).Turn(y: 90).At(0, 0.02f, -1.88f),
        Beam(new(0, 2, 0), new(0, 2, 0.01f), 0.01f, Wood));

    /// <summary>
    /// The tank runs from 3.6 to 3.6 + 1.9 = 5.5, where the roof begins. The coloured band has a
    /// radius of 1.34 against 1.3, or it would vanish in the wall.
    /// </summary>
    public static Sketch WaterTower() => Thing(
        Beam(new(1.0f, 0, 1.0f), new(0.8f, 3.6f, 0.8f), 0.14f, Steel.Dark(0.3f)).Around(4),
        Beam(new(0.95f, 1.2f, 0.95f), new(-0.85f, 2.8f, 0.85f), 0.07f, Steel.Dark(0.3f)).Around(4),
        Cylinder(1.5f, 0.15f, Rust, 14).At(0, 3.5f, 0), Cylinder(1.3f, 1.9f, Steel.Light(0.1f), 14).At(0, 3.6f, 0),
        Cylinder(1.34f, 0.4f, Side, 14).At(0, 4.3f, 0),
        Cone(1.45f, 0.7f, Roof, 14).At(0, 5.5f, 0),
        Site.Ladder(3.6f).Turn(y: 180).At(0, 0, -1.2f));

    /// <summary>
    /// A heap without a random source: each value comes from the index i, and the second number
    /// given to Noise.At differs for size, tilt and place, so that these do not follow one another.
    /// </summary>
    public static Sketch Rubble() => Thing([.. Enumerable.Range(0, 22).Select(i =>
    {
        // Abs keeps the noise from shrinking a piece below 0.45; a noise of -0.5 gives 0.45 + 0.55
        // = 1.0.
        var size = 0.45f + MathF.Abs(Noise.At(i, 9)) * 1.1f;
        var colour = (i % 4) switch { 0 => Concrete, 1 => DarkConcrete, 2 => Roof.Dark(0.2f), _ => Concrete.Dark(0.35f) };
        // Turned first and moved afterwards, so a piece tilts on the spot rather than swinging
        // round the middle of the heap. The remainder of i by 3 spreads the pieces over heights of
        // 0.2, 0.4 and 0.6.
        return Box(size, size * 0.6f, size * 0.8f, colour, 0.08f, 0.85f)
            .Turn(Noise.At(i, 1) * 25, i * 67, Noise.At(i, 2) * 25)
            .At(Noise.At(i, 3) * 3.2f, 0.2f + i % 3 * 0.2f, Noise.At(i, 4) * 2.6f);
    }), Beam(
        new(-2, 0.1f, 1), new(0.5f, 2.2f, 0.3f), 0.14f, Rust.Dark(0.3f)), Beam(
            new(1.5f, 0.1f, -1), new(2.3f, 1.7f, -0.2f), 0.12f, DarkSteel)]);

    /// <summary>
    /// Takes loose solids or, as for Rubble, a list built in place.
    /// </summary>
    static Sketch Thing(params ReadOnlySpan<Solid> parts) => new(new Part("body").Add(parts));
}
