/*
 * Builds still models of weapons, armour and training gear. Each sketch puts its solids together
 * and hands them to Bench.Show, which merges them into one body without movements. Cartridge, Gun,
 * Shell and Helmet are shared pieces, built anew at each use; turning or moving one gives a new
 * solid, so a piece can appear several times in a scene. Things stand on y = 0 and show their
 * front to -z.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What lies on the armory's bench for researches about fighting: one thing, large and alone.</summary>
static class Arms
{
    static readonly Colour brass = Signal.Light(0.12f);
    static readonly Colour iron = Steel.Dark(0.25f);

    /// <summary>
    /// Stands upright on its base, 0.76 high: the cone starts where the 0.5 of the case ends.
    /// </summary>
    public static Solid Cartridge => Cylinder(0.11f, 0.5f, brass, 8) + Cone(0.1f, 0.26f, Rust, 8).At(0, 0.5f, 0);

    /// <summary>
    /// The two turns are separate on purpose. The gun points along z, so y: 72 first swings it
    /// towards +x, and z: 14 then lifts the muzzle. In a single call z would go first and merely
    /// roll the gun about its barrel.
    /// </summary>
    public static Sketch Rifles() => Bench.Show(
        Gun.Turn(y: 72).Turn(z: 14).At(-0.1f, 1.1f, 0),
        Site.Crate(0.8f).Turn(y: -6).At(-1.1f, 0, 0.5f),
        Cartridge.Row(4, x: 0.32f).At(0.75f, 0, 0));

    /// <summary>
    /// Pouches and their darker flaps use the same count and step, so change both rows together.
    /// Both() mirrors just the shoulder strap it is called on.
    /// </summary>
    public static Sketch Vest() => Bench.Show(
        Plan(1.5f, Olive, 0.1f, 0.86f, new(0.85f, 0.4f), new(1, 0), new(0.85f, -0.4f), new(-0.85f, -0.4f), new(-1, 0), new(-0.85f, 0.4f)),
        Box(1.3f, 0.95f, 0.2f, Side, 0.06f, 0.94f).At(0, 0.45f, -0.42f),
        Box(0.42f, 0.4f, 0.2f, Sand.Dark(0.15f), 0.04f).Row(3, x: 0.5f).At(0, 0.04f, -0.5f),
        Box(0.44f, 0.12f, 0.22f, Sand.Dark(0.3f), 0.02f).Row(3, x: 0.5f).At(0, 0.34f, -0.5f),
        Box(0.3f, 0.2f, 0.95f, Olive.Dark(0.15f), 0.05f).At(0.5f, 1.45f, 0).Both(),
        Helmet(0.5f).At(0, 1.6f, 0));

    /// <summary>
    /// The last shell is laid down by z: 90 and then swung by y: 20. Its height of 0.25 is the
    /// radius of its base, 0.33 * 0.75, so that it rests on the bench instead of sinking in.
    /// </summary>
    public static Sketch Shells() => Bench.Show(
        Shell(1.15f),
        Shell(0.9f).At(0.85f, 0, 0.3f),
        Shell(0.9f).At(-0.85f, 0, 0.3f),
        Shell(0.75f).Turn(z: 90, y: 20).At(1, 0.25f, -0.9f));

    public static Sketch ArmourPlates()
    {
        return Bench.Show(
            Plate(iron).At(0.3f, 0, 0.9f), Plate(Side).At(0, 0, 0.35f), Plate(iron.Light(0.2f)).At(-0.3f, 0, -0.2f));

        // Two rows in succession multiply: two bolts along x, then that pair twice along y, makes
        // four at 0.8 and 0.65 from the middle. They are moved to half the plate's height and onto
        // its front at z -0.11. The lean of 10 degrees comes last, so the bolts tilt with the
        // plate and its top falls back by about 0.3.
        static Solid Plate(Colour colour) => (Box(2, 1.7f, 0.22f, colour, 0.08f)
            + Cylinder(0.1f, 0.06f, DarkSteel, 6).Turn(x: -90).Row(2, x: 1.6f).Row(2, y: 1.3f).At(0, 0.85f, -0.11f)).Turn(x: 10);
    }

    /// <summary>A target between two poles, behind sandbags.</summary>
    public static Sketch Range() => Bench.Show(
        (Cylinder(0.9f, 0.1f, Concrete.Light(0.6f), 18)
            + Cylinder(0.64f, 0.12f, Rust.Light(0.05f), 18)
            + Cylinder(0.4f, 0.14f, Concrete.Light(0.6f), 18)
            + Cylinder(0.17f, 0.16f, Rust.Light(0.05f), 12)).Turn(x: -90).At(0.3f, 1.7f, 0.8f),
        Beam(new(-0.4f, 0, 1.2f), new(0.1f, 2.4f, 0.9f), 0.12f, Wood),
        Beam(new(1, 0, 1.2f), new(0.5f, 2.4f, 0.9f), 0.12f, Wood),
        Site.Sandbags(3).At(-0.2f, 0, -0.4f));

    /// <summary>A machine gun on three legs, with its belt and box.</summary>
    public static Sketch MachineGun()
    {
        // Turned by x: 90, a cylinder runs from its place towards +z: the barrel from 0.8 to 2.7.
        // The four rings are turned before they are set in a row, and their step of 0.3 follows
        // the barrel.
        var gun = Box(0.42f, 0.5f, 1.7f, Steel.Dark(0.1f), 0.05f)
            + Cylinder(0.15f, 1.9f, Steel, 10).Turn(x: 90).At(0, 0.27f, 0.8f)
            + Cylinder(0.2f, 0.3f, DarkSteel, 10).Turn(x: 90).At(0, 0.27f, 2.5f)
            + Cylinder(0.2f, 0.12f, iron.Dark(0.2f), 10).Turn(x: 90).Row(4, z: 0.3f).At(0, 0.27f, 1.3f)
            + Box(0.7f, 0.1f, 0.1f, Wood, 0.03f).At(0, 0.3f, -1)
            + Box(0.46f, 0.1f, 0.7f, Side, 0.02f).At(0, 0.48f, 0.1f);
        // The drop grows with the square of i, which makes the belt sag. The ninth cartridge ends
        // up at x -1.36 and y 0.6, just inside the ammunition box, whose top is at 0.62; move the
        // box and these factors must follow.
        var belt = Enumerable.Range(0, 9).Aggregate(Solid.Nothing, (all, i) =>
            all + Cartridge.Scale(0.68f).Turn(x: 90).At(-0.32f - i * 0.13f, 1.5f - i * i * 0.014f, 0.05f));
        // Gun, belt, box and legs are joined before the turn, so they keep their places to each
        // other.
        return Bench.Show(
            (gun.At(0, 1.3f, 0)
                + belt
                + Box(0.7f, 0.62f, 0.75f, Olive, 0.05f).At(-1.62f, 0, 0.2f)
                + Box(0.74f, 0.12f, 0.2f, Side, 0.01f).At(-1.62f, 0.3f, -0.1f)
                + Beam(new(0, 1.35f, 0.3f), new(0, 0, 1.5f), 0.13f, DarkSteel)
                + Beam(new(0, 1.35f, 0.1f), new(0.85f, 0, -0.9f), 0.13f, DarkSteel)
                + Beam(new(0, 1.35f, 0.1f), new(-0.85f, 0, -0.9f), 0.13f, DarkSteel)).Turn(y: 118));
    }

    /// <summary>A helmet on a drill book, with the medal that is to be won.</summary>
    public static Sketch Drill() => Bench.Show(
        Bench.Book(Olive, 8), Bench.Book(Side, -6).At(0.05f, 0.3f, 0), Helmet(0.72f).At(-0.05f, 0.62f, 0.05f), Bench.Medal.At(1.15f, 0.42f, -0.45f));

    /// <summary>An engine block with a spanner against it.</summary>
    public static Sketch Engine() => Bench.Show(
        Box(1.5f, 0.8f, 1, Steel.Dark(0.35f), 0.06f),
        Box(0.34f, 0.4f, 0.34f, Rust, 0.04f).Row(3, x: 0.46f).Row(2, z: 0.5f).At(0, 0.78f, 0),
        Pipe(0.09f, Signal, 8, new(-0.7f, 1.3f, 0), new(0.7f, 1.3f, 0), new(0.95f, 1, 0), new(0.95f, 0.3f, 0)),
        (Cylinder(0.5f, 0.14f, DarkSteel.Light(0.15f), 14) + Cylinder(0.18f, 0.18f, Side, 10)).Turn(x: -90).At(0.25f, 0.5f, -0.52f),
        Bench.Spanner(1.5f).Turn(z: 28, x: 14).At(-1.0f, 0.05f, -0.65f));

    /// <summary>A sword and a helmet before a shield with the owner's star.</summary>
    public static Sketch Academy() => Bench.Show(
        Site.Emblem(1.05f).Turn(x: -78).At(0, 1.02f, 0.4f),
        Cylinder(1.12f, 0.12f, Steel, 18).Turn(x: -78).At(0, 1.0f, 0.52f),
        Bench.Book(Own.Dark(0.2f), 12).At(-0.55f, 0, -0.55f),
        Helmet(0.5f).At(-0.55f, 0.32f, -0.55f),
        (Cylinder(0.07f, 1.7f, Steel.Light(0.25f), 4, top: 0.03f).At(0, 0.5f, 0)
            + Box(0.6f, 0.1f, 0.16f, Signal, 0.02f).At(0, 0.44f, 0)
            + Cylinder(0.07f, 0.42f, Wood, 8)).Turn(z: -24).At(0.75f, 0, -0.5f));

    /// <summary>
    /// Lies along z with the muzzle at about 2.27 and the stock behind the origin, so turns pivot
    /// near the rear of the receiver.
    /// </summary>
    static Solid Gun =>
        Box(0.16f, 0.26f, 1.3f, DarkSteel.Light(0.16f), 0.03f)
        + Box(0.18f, 0.12f, 0.9f, Olive, 0.03f).At(0, -0.02f, 0.9f)
        + Cylinder(0.05f, 1.5f, iron, 8).Turn(x: 90).At(0, 0.17f, 0.6f)
        + Cylinder(0.08f, 0.22f, DarkSteel, 8).Turn(x: 90).At(0, 0.17f, 2.05f)
        + Box(0.15f, 0.34f, 0.75f, Wood.Light(0.05f), 0.05f, 0.9f).Turn(x: -8).At(0, -0.12f, -0.95f)
        + Box(0.12f, 0.52f, 0.2f, DarkSteel, 0.03f).Turn(x: 14).At(0, -0.48f, 0.3f)
        + Box(0.12f, 0.4f, 0.15f, DarkSteel, 0.03f).Turn(x: -18).At(0, -0.36f, -0.4f)
        + Cylinder(0.08f, 0.7f, DarkSteel, 8).Turn(x: 90).At(0, 0.42f, -0.3f)
        + Cylinder(0.1f, 0.1f, Glass, 8).Turn(x: 90).At(0, 0.42f, 0.38f);

    /// <summary>
    /// Each piece starts about where the one below ends, and the tip's radius of 0.2 matches the
    /// narrowed top under it. Scaling comes last and works from the origin at the base, so shells
    /// of any size stay on the bench; at size 1 it is 2.22 high.
    /// </summary>
    static Solid Shell(float size) => (
        Cylinder(0.3f, 1.28f, brass, 12, chamfer: 0.04f).At(0, 0.02f, 0)
        + Cylinder(0.33f, 0.12f, brass.Dark(0.25f), 12)
        + Cylinder(0.29f, 0.12f, Side, 12).At(0, 1.3f, 0)
        + Cylinder(0.28f, 0.45f, iron, 12, top: 0.2f).At(0, 1.42f, 0)
        + Cone(0.2f, 0.35f, iron, 12).At(0, 1.87f, 0)).Scale(size);

    /// <summary>
    /// The origin is at the rim. The brim widens with the radius but stays 0.08 thick.
    /// </summary>
    static Solid Helmet(float radius) =>
        Dome(radius, radius, Olive.Dark(0.05f), 12, 4) + Cylinder(radius * 1.12f, 0.08f, Olive.Dark(0.25f), 12);
}
