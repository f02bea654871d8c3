/*
 * Builds still models of machine parts from simple solids. Each method adds its pieces up into one
 * solid, measured upright from the ground, and hands it to Of, which wraps it as the single part
 * of a sketch. Where a model is shown tilted, the turn is applied to the finished sum, so the
 * numbers inside the brackets stay along the straight axes.
 */
namespace Kelvarn.Content.Models;

using static Palette;
using static Shapes;

/// <summary>What heroes build into their machines.</summary>
static class MachineParts
{
    /// <summary>
    /// The dark disc on the end at 2.9 passes for the bore; nothing is hollowed out. The tilt about
    /// x must come before the turn about y, which then chooses the direction it leans in.
    /// </summary>
    public static Sketch Barrel() => Of((
        Cylinder(0.26f, 2.5f, Steel.Dark(0.25f), 12, top: 0.21f)
        + Cylinder(0.40f, 0.4f, Signal, 12, chamfer: 0.05f)
        + Cylinder(0.36f, 0.55f, Steel.Dark(0.05f), 12, chamfer: 0.06f).At(0, 1.2f, 0)
        + Cylinder(0.34f, 0.5f, DarkSteel, 12, chamfer: 0.06f).At(0, 2.4f, 0)
        + Cylinder(0.18f, 0.02f, DarkSteel.Dark(0.8f), 12).At(0, 2.9f, 0)).Turn(x: 58).Turn(y: 125));

    public static Sketch Plating()
    {
        // Set at 0.32 into a plate 0.34 thick, so 0.08 of each head shows. Both mirrors the two
        // placed below into four.
        var screw = Cylinder(0.11f, 0.1f, Steel, 8);
        return Of((
            Plan(
                0.34f, Olive.Light(0.08f), 0.09f, 0.92f,
                new(-0.95f, 1.05f), new(0.95f, 1.05f), new(1.15f, 0.3f), new(0.75f, -1.15f), new(-0.75f, -1.15f), new(-1.15f, 0.3f))
            + Box(1.0f, 0.10f, 0.22f, Signal, 0.03f).At(0, 0.34f, 0.45f)
            + screw.At(0.72f, 0.32f, 0.72f).Both()
            + screw.At(0.52f, 0.32f, -0.82f).Both()).Turn(x: -58, y: 18));
    }

    public static Sketch Engine()
    {
        // Turned about its foot before being moved, so the two banks lean apart by 48 degrees.
        // Rows of 0.4 leave 0.04 between blocks 0.36 deep.
        var cylinders = Box(0.42f, 0.55f, 0.36f, Steel.Light(0.05f), 0.05f);
        return Of(
            Box(1.5f, 0.9f, 1.1f, Steel.Dark(0.3f), 0.08f)
            + cylinders.Turn(z: -24).At(0.42f, 0.85f, 0).Row(3, z: 0.4f)
            + cylinders.Turn(z: 24).At(-0.42f, 0.85f, 0).Row(3, z: 0.4f)
            + Cylinder(0.40f, 0.2f, Signal, 12, chamfer: 0.04f).Turn(x: -90).At(0, 0.5f, -0.55f)
            + Pipe(0.10f, Rust, 8, new(-0.85f, 1.0f, 0.4f), new(-1.05f, 0.6f, 0.2f), new(-1.0f, 0.3f, -0.6f))
            + Cylinder(0.24f, 0.3f, Rust, 10).At(0, 1.15f, 0.1f));
    }

    /// <summary>
    /// The front is layered towards the viewer: housing to -0.65, frame to -0.73, glass to -0.77
    /// and the glint on it to -0.785. Moving one layer means moving those before it.
    /// </summary>
    public static Sketch Sight() => Of(
        Box(0.9f, 0.7f, 1.3f, Steel.Dark(0.35f), 0.08f)
        + Box(0.7f, 0.5f, 0.1f, DarkSteel, 0.02f).At(0, 0.1f, -0.68f)
        + Box(0.56f, 0.36f, 0.04f, Glass, 0).At(0, 0.17f, -0.75f)
        + Box(0.16f, 0.30f, 0.02f, Concrete.Light(1), 0).Turn(z: -20).At(0.1f, 0.2f, -0.775f)
        + Cylinder(0.5f, 0.3f, DarkSteel, 12).At(0, -0.3f, 0)
        + Box(1.0f, 0.08f, 0.5f, Signal, 0.02f).At(0, 0.7f, -0.45f)
        + Cylinder(0.05f, 1.1f, DarkSteel, 6).At(0.34f, 0.7f, 0.5f));

    /// <summary>A rack of rounds, ready to be pushed in.</summary>
    public static Sketch Loader()
    {
        // Case and tip share the radius 0.17 where they meet at 0.85. Rounds stand 0.4 apart,
        // which leaves 0.06 between them, and start 0.08 below the top of the rack so that no foot
        // floats.
        var round = Cylinder(0.17f, 0.85f, Signal, 10)
            + Cylinder(0.17f, 0.42f, Steel.Dark(0.1f), 10, top: 0.03f).At(0, 0.85f, 0);
        return Of(
            Box(1.75f, 0.5f, 0.95f, Steel.Dark(0.35f), 0.07f)
            + Box(1.85f, 0.12f, 1.05f, Rust, 0.03f).At(0, 0.16f, 0)
            + round.Row(4, x: 0.4f).At(0, 0.42f, 0.2f)
            + round.Row(4, x: 0.4f).At(0, 0.42f, -0.22f)
            + Pipe(0.07f, DarkSteel, 8, new(0.9f, 0.25f, 0), new(1.2f, 0.45f, 0), new(1.2f, 1.0f, 0)));
    }

    /// <summary>The head of a heavy shell.</summary>
    public static Sketch Charge() => Of((
        Cylinder(0.46f, 0.9f, Olive.Dark(0.1f), 14, chamfer: 0.05f)
        + Cylinder(0.49f, 0.16f, Signal, 14).At(0, 0.2f, 0)
        + Cylinder(0.46f, 0.75f, Rust, 14, top: 0.2f).At(0, 0.9f, 0)
        + Cylinder(0.17f, 0.22f, Steel, 10, top: 0.08f).At(0, 1.65f, 0)
        + Box(0.06f, 0.5f, 0.34f, DarkSteel, 0).At(0, -0.35f, 0.4f).Around(4)
        + Cylinder(0.3f, 0.4f, DarkSteel, 12).At(0, -0.38f, 0)).Turn(z: -28).At(0, 0.5f, 0));

    static Sketch Of(Solid solid) => new(new Part("body").Add(solid));
}
