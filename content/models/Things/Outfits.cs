/*
 * Composes still scenes from simple solids and from models borrowed from Site, Bench, Crafts and
 * Arms, and hands the pieces to Bench.Show, which gives back the sketch. A piece that is tilted on
 * its spot is turned first and moved afterwards, because a turn after a move swings it around the
 * origin. Track and Wheel use that swing on purpose, to lay links and rim pieces along a circle.
 * Link and Wheel are properties that build their solid anew each time they are read.
 */
namespace Kelvarn.Content.Models;

using static Palette;
using static Shapes;

/// <summary>What lies on the armory's bench for researches about those who drive, train and help.</summary>
static class Outfits
{
    /// <summary>A hand truck with crates.</summary>
    public static Sketch Loading() => Bench.Show(
        (Beam(new(0.42f, 0.1f, 0), new(0.42f, 2.2f, 0.35f), 0.09f, Signal).Both()
            + Beam(new(-0.42f, 2.15f, 0.34f), new(0.42f, 2.15f, 0.34f), 0.09f, Signal)
            + Box(1, 0.07f, 0.7f, Steel.Dark(0.3f), 0.02f).At(0, 0.08f, -0.35f)
            + Cylinder(0.26f, 0.12f, DarkSteel, 12, chamfer: 0.03f).Turn(z: 90).At(0.62f, 0.26f, 0.14f).Both()
            + Site.Crate(0.8f).At(0, 0.16f, -0.38f)
            + Site.Crate(0.66f).Turn(y: 8).At(0, 0.82f, -0.3f)).At(-0.2f, 0, 0.2f),
        Site.Crate(0.75f).Turn(y: 24).At(1.15f, 0, -0.2f));

    /// <summary>A steering wheel with a driver's cap over it.</summary>
    public static Sketch Drivers() => Bench.Show(
        Wheel.Turn(x: -62).At(0, 0.95f, 0.2f),
        Cylinder(0.12f, 1.1f, DarkSteel, 10).Turn(x: 30).At(0, 0.05f, 0.75f),
        (Cylinder(0.46f, 0.26f, Side, 14, top: 0.6f)
            + Cylinder(0.6f, 0.06f, Side, 14).At(0, 0.26f, 0)
            + Plan(0.05f, DarkSteel, 0, 1, new(0.44f, 0), new(0.3f, -0.4f), new(-0.3f, -0.4f), new(-0.44f, 0)).At(0, 0.02f, -0.25f)
            + Cylinder(0.1f, 0.04f, Signal, 8).Turn(x: -80).At(0, 0.14f, -0.48f)).Turn(y: 20).At(1.15f, 0, -0.5f));

    /// <summary>A piece of track around its wheels.</summary>
    public static Sketch Track()
    {
        var links = Solid.Nothing;
        // The straight runs: links 0.36 long in steps of 0.4, from -1.2 to 1.2. The lower run lies
        // at 0 and the upper at 1.02, so with links 0.12 thick the loop is 1.14 high and its
        // middle is at 0.57.
        for (var i = 0; i < 7; i++)
            links += Link.At(-1.2f + i * 0.4f, 0, 0) + Link.At(-1.2f + i * 0.4f, 1.02f, 0);
        // The bends: a link is hung 0.57 below the origin, swung around it and then moved to the
        // end of the track. At 45 times 2 it stands upright at x 1.89. Steps 0 and 4 are left out,
        // since they would lie over the last links of the straight runs. The negative angle makes
        // the other end.
        for (var i = 1; i < 4; i++)
            links += Link.At(0, -0.57f, 0).Turn(z: i * 45).At(1.32f, 0.57f, 0) + Link.At(0, -0.57f, 0).Turn(z: -i * 45).At(-1.32f, 0.57f, 0);
        // Turned to face the viewer, the wheel reaches from z 0 to -0.5, with the hub in front of
        // that.
        var wheel = Cylinder(0.42f, 0.5f, Olive, 14, chamfer: 0.05f).Turn(x: -90) + Cylinder(0.16f, 0.06f, Side, 10).Turn(x: -90).At(0, 0, -0.5f);
        // Moving the links by -0.25 centres them on the wheels' depth. Wheels of radius 0.42 at
        // height 0.57 reach from 0.15 to 0.99, which leaves 0.03 to the links below and above.
        return Bench.Show(links.At(0, 0, -0.25f), wheel.Row(3, x: 1.1f).At(0, 0.57f, 0));
    }

    /// <summary>A shell cut open, and the hard core that was in it.</summary>
    public static Sketch Core()
    {
        var brass = Signal.Light(0.12f);
        // Rod and cone meet at 1.05 with the same radius, and the tip is at 1.47. The band is
        // slightly wider than the rod, so it stands out by 0.02.
        var core = Cylinder(0.13f, 1.05f, DarkSteel.Light(0.12f), 10) + Cone(0.13f, 0.42f, DarkSteel.Light(0.2f), 10).At(0, 1.05f, 0)
            + Cylinder(0.15f, 0.1f, Side, 10).At(0, 0.2f, 0);
        // The case is solid, and the dark disc on top of it passes for its opening. The core
        // starts inside at 0.75 and, scaled by 1.25, ends near 2.59; its band stays hidden below
        // the rim at 1.25. The second core lies beside it, lifted by 0.2 because its band, scaled
        // by 1.35, has about that radius.
        return Bench.Show(
            Cylinder(0.45f, 1.25f, brass, 14, chamfer: 0.04f).At(-0.5f, 0, 0.3f),
            Cylinder(0.38f, 0.02f, DarkSteel, 14).At(-0.5f, 1.25f, 0.3f),
            core.Scale(1.25f).At(-0.5f, 0.75f, 0.3f),
            core.Scale(1.35f).Turn(z: 82, y: 24).At(1.35f, 0.2f, -0.5f));
    }

    /// <summary>An anvil with a hammer on it.</summary>
    public static Sketch Anvil() => Bench.Show(
        Cylinder(0.72f, 0.6f, Wood, 12, chamfer: 0.03f),
        Cylinder(0.74f, 0.08f, DarkSteel, 12).At(0, 0.4f, 0),
        Box(0.8f, 0.2f, 0.5f, Steel.Dark(0.4f), 0.04f, 0.8f).At(0, 0.6f, 0),
        Box(0.45f, 0.22f, 0.34f, Steel.Dark(0.4f), 0.02f).At(0, 0.78f, 0),
        Box(1.3f, 0.26f, 0.52f, Steel.Dark(0.3f), 0.04f).At(0.05f, 0.98f, 0),
        Cone(0.2f, 0.6f, Steel.Dark(0.3f), 10).Turn(z: 90).At(-0.6f, 1.12f, 0),
        (Cylinder(0.06f, 1.3f, Wood.Light(0.1f), 8) + Box(0.6f, 0.3f, 0.3f, Side, 0.04f).At(0, 1.2f, 0)).Turn(z: -72, y: 15).At(-0.75f, 1.38f, -0.05f));

    /// <summary>An open toolbox.</summary>
    public static Sketch Toolbox() => Bench.Show(
        Box(1.9f, 0.66f, 0.86f, Rust, 0.05f),
        Box(1.78f, 0.02f, 0.74f, DarkSteel, 0).At(0, 0.66f, 0),
        Box(0.3f, 0.16f, 0.04f, Signal, 0.01f).Row(2, x: 1).At(0, 0.42f, -0.45f),
        Pipe(0.06f, Steel, 8, new(-0.95f, 0.5f, 0), new(-0.95f, 1.3f, 0), new(0.95f, 1.3f, 0), new(0.95f, 0.5f, 0)),
        Bench.Spanner(0.8f).Turn(z: 16).At(-0.45f, 0.45f, 0.05f),
        Bench.Spanner(0.7f).Turn(z: -10).At(0.05f, 0.45f, 0.15f),
        (Cylinder(0.05f, 0.6f, Steel, 8) + Cylinder(0.1f, 0.42f, Side, 8).At(0, 0.55f, 0)).Turn(z: -20).At(0.45f, 0.45f, -0.1f));

    /// <summary>A whistle on its cord, beside a stop watch.</summary>
    public static Sketch Whistle() => Bench.Show(
        Crafts.StopWatch().Body.Solid.Scale(0.72f).At(0.5f, 0, 0.35f),
        (Cylinder(0.4f, 0.42f, Signal, 16, chamfer: 0.05f).Turn(x: -90)
            + Box(0.85f, 0.3f, 0.4f, Signal, 0.04f).At(-0.5f, 0.08f, -0.21f)
            + Box(0.12f, 0.04f, 0.3f, DarkSteel, 0).At(-0.25f, 0.37f, -0.21f)
            + Pipe(0.035f, Side, 6, new(0.38f, 0.1f, -0.2f), new(0.75f, 0.2f, -0.35f), new(1.15f, -0.34f, -0.5f), new(0.5f, -0.36f, -0.75f)))
            .At(-0.65f, 0.4f, -0.45f));

    /// <summary>A crate of things that others have used.</summary>
    public static Sketch UsedGear() => Bench.Show(
        Site.Crate(1.5f),
        Box(1.3f, 0.02f, 1.3f, DarkSteel, 0).At(0, 1.2f, 0),
        (Dome(0.42f, 0.42f, Olive, 12, 4) + Cylinder(0.47f, 0.07f, Olive.Dark(0.25f), 12)).Turn(z: 12).At(-0.3f, 1.18f, -0.15f),
        (Dome(0.4f, 0.4f, Side, 12, 4) + Cylinder(0.45f, 0.07f, DarkSteel, 12)).Turn(z: -16, x: 8).At(0.36f, 1.2f, 0.2f),
        (Cylinder(0.05f, 1.5f, DarkSteel.Light(0.15f), 8) + Box(0.14f, 0.6f, 0.2f, Wood, 0.03f).At(0, -0.5f, 0)).Turn(z: -14).At(0.45f, 1.3f, -0.35f));

    /// <summary>An open box of large rounds.</summary>
    public static Sketch Rounds() => Bench.Show(
        Box(1.9f, 0.62f, 0.95f, Olive, 0.05f),
        Box(1.94f, 0.14f, 0.3f, Side, 0.01f).At(0, 0.26f, -0.35f),
        Box(1.76f, 0.02f, 0.82f, DarkSteel, 0).At(0, 0.62f, 0),
        Arms.Cartridge.Scale(1.35f).Row(5, x: 0.34f).Row(2, z: 0.36f).At(0, 0.3f, 0),
        Box(1.9f, 0.1f, 0.95f, Olive.Dark(0.1f), 0.03f).Turn(x: -72).At(0, 0.75f, 0.6f),
        Arms.Cartridge.Scale(1.5f).Turn(z: 84, y: 30).At(1.45f, 0.16f, -0.75f));

    /// <summary>
    /// The rib starts at 0.11, a little inside the link's top at 0.12, so that no gap shows between
    /// them.
    /// </summary>
    static Solid Link => Box(0.36f, 0.12f, 0.75f, DarkSteel.Light(0.12f), 0.03f) + Box(0.1f, 0.06f, 0.6f, DarkSteel, 0).At(0, 0.11f, 0);

    /// <summary>
    /// Lies flat around the origin, and Drivers tilts it. Its height is along y, so a user has to
    /// turn it before moving it.
    /// </summary>
    static Solid Wheel
    {
        get
        {
            var rim = Solid.Nothing;
            // Sixteen straight pieces, 22.5 degrees apart, stand for a round rim. At radius 0.95
            // each has about 0.37 of the circle to cover, so a length of 0.4 makes them overlap.
            // Fewer pieces would need to be longer.
            for (var i = 0; i < 16; i++)
                rim += Box(0.4f, 0.14f, 0.14f, DarkSteel.Light(0.08f), 0.03f).At(0, 0, 0.95f).Turn(y: i * 22.5f);
            // A spoke reaches from 0.03 to 0.93, so it starts within the hub and ends inside the
            // rim, whose inner edge is at 0.88. Around sets three of them 120 degrees apart.
            return rim + Box(0.12f, 0.06f, 0.9f, Steel, 0.02f).At(0, 0.03f, 0.48f).Around(3) + Cylinder(0.24f, 0.14f, Side, 12);
        }
    }
}
