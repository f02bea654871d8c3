/*
 * Holds the places of two fixed squares in the base and builds what stands on them. HomeLayout
 * asks Cover before it calls ground free, so the middles and Half have to agree with what Landing
 * and Obstacles build, each around its own origin. Landing gets its helicopter through the
 * function passed in, and adds the windsock made here.
 */
namespace Kelvarn.Content.Models;

using static Palette;
using static Shapes;

/// <summary>What lies in the northern corners of a base, where nobody builds: a landing field, and a course for recruits.</summary>
static class Grounds
{
    public static readonly (float X, float Z) LandingField = (29.9f, 78.6f), Course = (-23.2f, 78.6f);

    /// <summary>Metres from their middles to the edge.</summary>
    const float Half = 6.4f;

    /// <summary>
    /// Measures to a square, not a circle, and room widens it on each side. With a room of 6 the
    /// limit is 12.4: x 18 is 11.9 from the landing field's middle and covered, x 15.18 is 14.72
    /// away and free.
    /// </summary>
    public static bool Cover(float x, float z, float room) => new[] { LandingField, Course }.Any(middle =>
        MathF.Max(MathF.Abs(x - middle.X), MathF.Abs(z - middle.Z)) < Half + room);

    /// <summary>A helicopter that is being got ready.</summary>
    public static Solid Landing(Func<string, Solid> make) =>
        Site.Plates(11.5f, 11.5f, 2.3f, DarkConcrete.Light(0.04f), 0.04f).At(0, 0.05f, 0)
        + Camp.Landing(3.9f).At(0, 0.06f, 0)
        + make("helicopter").Turn(y: 140).At(0, 0.1f, 0)
        + (Cylinder(0.14f, 0.2f, Signal, 6) + Cylinder(0.09f, 0.08f, Signal.Light(0.6f), 6).At(0, 0.2f, 0).Shining())
            .At(4.5f, 0.05f, 0).Around(8)
        + Site.LyingTank(0.5f, 2.2f, Steel.Light(0.15f)).Turn(y: 90).At(-4.2f, 0.05f, -4.6f)
        + Site.Barrel(Rust).Row(3, x: 0.75f).At(3.6f, 0.05f, -5)
        + Site.Crate(0.8f).At(4.9f, 0.05f, 4.6f)
        + Windsock().At(-5, 0, 4.8f);

    /// <summary>Over hurdles and a wall, through tyres and a pipe, and along a beam.</summary>
    public static Solid Obstacles(Land land)
    {
        var sand = Engine.Colour.Mix(land.Yard, Wood, 0.12f);
        var hurdle = Beam(new(-1.1f, 0, 0), new(-1.1f, 0.85f, 0), 0.12f, Wood) + Beam(new(1.1f, 0, 0), new(1.1f, 0.85f, 0), 0.12f, Wood)
            + Box(2.5f, 0.12f, 0.12f, Signal, 0.02f).At(0, 0.75f, 0);
        // Planks 0.32 high follow every 0.35, which leaves gaps of 0.03.
        var wall = Box(3, 0.32f, 0.14f, Wood.Light(0.1f), 0.02f).Row(6, y: 0.35f).At(0, 0.9f, 0)
            + Beam(new(1.2f, 0, 1), new(1.2f, 1.9f, 0.1f), 0.12f, Wood.Dark(0.2f)).Both();
        // The hole isn't cut: a thin disc in darkened sand lies on top.
        var tyre = Cylinder(0.52f, 0.2f, DarkSteel, 9, chamfer: 0.05f) + Cylinder(0.28f, 0.01f, sand.Dark(0.3f), 7).At(0, 0.2f, 0);
        var beam = Beam(new(-2.2f, 0.6f, 0), new(2.2f, 0.6f, 0), 0.2f, Wood) + Beam(new(1.9f, 0, 0), new(1.9f, 0.6f, 0), 0.16f, Wood).Both();
        // The second row of tyres is shifted by 0.55, about half their distance, for left and
        // right feet by turns. The pipe's dark core is 0.1 longer than its shell and sticks out
        // 0.05 at both ends, so that the pipe looks open.
        return Site.Plates(11.5f, 11.5f, 2.9f, sand, 0).At(0, 0.03f, 0)
            + Box(11.8f, 0.2f, 0.2f, Wood.Dark(0.1f), 0.03f).At(0, 0, 5.8f).Around(4)
            + hurdle.Row(3, z: 2.2f).At(-3.8f, 0, -1.6f)
            + wall.At(-3.4f, 0, 4)
            + (tyre.Row(4, z: 1.15f).At(0.6f, 0, 0) + tyre.Row(4, z: 1.15f).At(-0.6f, 0, 0.55f)).At(0.4f, 0.03f, 2)
            + (Cylinder(0.62f, 3.6f, Concrete, 9) + Cylinder(0.5f, 3.7f, DarkSteel, 9).At(0, -0.05f, 0)).Turn(x: 90).At(3.9f, 0.66f, 1)
            + beam.At(2.2f, 0, -3.6f);
    }

    static Solid Windsock()
    {
        var sock = Solid.Nothing;
        // Each ring ends at the radius with which the next begins, 0.29 after the first, so the
        // sock tapers without steps.
        for (var i = 0; i < 4; i++)
            sock += Cylinder(0.34f - i * 0.05f, 0.5f, i % 2 == 0 ? Enemy : Concrete.Light(0.6f), 7, top: 0.29f - i * 0.05f)
                .Turn(x: 90).At(0, 0, i * 0.5f);
        return Cylinder(0.07f, 4.2f, Steel.Light(0.2f), 6) + sock.Turn(x: 12, y: 65).At(0, 4, 0);
    }
}
