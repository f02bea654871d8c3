/*
 * Assembles an oil site with one to three tanks, an optional column and a working pump. Build
 * fills a root group called "body" and calls PumpJack, which both adds its groups to that body and
 * returns the movement that drives them. The movement finds its groups by paths such as
 * "body/rod", so group names and paths must agree. Tanks, house and column come from small helpers
 * that build around the origin and are moved into place by Build.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Pumps oil and refines it. More tanks and a taller column tell of its level.</summary>
static class Refinery
{
    public static Sketch Build(int level)
    {
        var body = new Group("body");
        // One tank below level 6, two from 6 to 13, three from 14. The tests further down use this
        // count, so the limits are set here alone.
        var tanks = level switch { < 6 => 1, < 14 => 2, _ => 3 };
        // The main tank grows a little with every level, by 0.03: level 10 gives 3.7. The other
        // tanks have fixed sizes.
        body.Add(
            Site.Pad(12, 12),
            StorageTank(1.75f, 3.4f + level * 0.03f).At(1.2f, 0.2f, 3.3f),
            ControlHouse().At(3.4f, 0.2f, -3.2f),
            // From the well to the tanks, along the ground.
            Pipe(0.13f, Rust, 8, new(-2.9f, 0.2f, -1.2f), new(-2.9f, 0.55f, -1.2f), new(-0.6f, 0.55f, -1.2f), new(-0.6f, 0.55f, 2.4f), new(0.2f, 0.55f, 2.8f)),
            Box(0.5f, 0.4f, 0.5f, Rust.Dark(0.2f)).At(-0.6f, 0.2f, -1.2f));
        // The pipe's ends lie inside both shells, about 1.0 from each axis, at a height of 3.2
        // that the shells reach. Moving a tank means moving the pipe.
        if (tanks > 1)
            body.Add(StorageTank(1.45f, 4.2f).At(4.2f, 0.2f, 1.2f), Pipe(0.1f, Steel.Dark(0.2f), 8, new(2.2f, 3.2f, 3), new(3.4f, 3.2f, 1.8f)));
        if (tanks > 2)
            body.Add(StorageTank(1.2f, 3.2f).At(4.6f, 0.2f, 4.5f));
        // The pipe leaves at 4.2, under the top of the column at 6.2 and at 8.2 alike, so it needs
        // no second shape for level 20.
        if (level >= 9)
            body.Add(Column(level >= 20 ? 8.2f : 6.2f).At(-3.6f, 0.2f, 3.9f), Pipe(0.1f, Steel, 8, new(-3.0f, 4.2f, 3.9f), new(-1.6f, 4.2f, 3.7f), new(-1.6f, 2.4f, 3.5f), new(0, 2.4f, 3.4f)));
        // This changes body as well as returning the movement, so it has to run before the sketch
        // is made.
        var pump = PumpJack(body, new Vector3(-3.2f, 0.2f, -2.4f));
        if (level >= 17)
            body.Add(Site.LampPost().At(5.4f, 0.2f, -5.4f));
        body.Add(Box(1.5f, 0.5f, 0.06f, Side, 0.01f).At(3.4f, 1.25f, -4.72f));
        return new Sketch(body, pump);
    }

    /// <summary>
    /// Adds the still stand first, then three groups whose origins serve as their pivots or resting
    /// places. All of them are offset by place, so the pump can be moved through that one argument.
    /// </summary>
    static Movement PumpJack(Group body, Vector3 place)
    {
        var frame = Signal;
        body.Add((
            Box(1.0f, 0.14f, 4.6f, DarkConcrete)
            + Beam(new(0.42f, 0.1f, 0.75f), new(0.1f, 2.5f, 0), 0.13f, frame).Both()
            + Beam(new(0.42f, 0.1f, -0.75f), new(0.1f, 2.5f, 0), 0.13f, frame).Both()
            + Box(0.78f, 0.1f, 0.1f, frame, 0).At(0, 0.95f, 0.5f) + Box(0.78f, 0.1f, 0.1f, frame, 0).At(0, 0.95f, -0.5f)
            + Box(0.6f, 0.7f, 0.8f, Rust).At(0, 0.14f, 1.75f)
            + Cylinder(0.16f, 0.65f, Steel.Dark(0.3f), 10).At(0, 0.1f, -2.0f)
            + Cylinder(0.24f, 0.12f, Rust, 10).At(0, 0.55f, -2.0f)).At(place));
        // The pivot is at 2.55, just over the legs, which meet the beam at 2.5. Solids in the
        // group are placed relative to it, with the head at the -z end above the rod.
        var beam = body.Add(new Group("beam", place + new Vector3(0, 2.55f, 0)));
        beam.Add(
            Box(0.26f, 0.3f, 4.0f, frame, 0.04f).At(0, 0, -0.05f),
            Cylinder(0.12f, 0.6f, DarkSteel, 8).Turn(z: -90).At(-0.3f, 0, 0),
            Profile(0.34f, frame, 0.04f, new(-1.85f, -0.55f), new(-2.2f, -0.45f), new(-2.4f, 0.15f), new(-2.2f, 0.7f), new(-1.85f, 0.75f)));
        // The origin is the axle, level with z = 1.75, where the gearbox of the stand is. Both
        // weights hang below it at angle 0.
        var crank = body.Add(new Group("crank", place + new Vector3(0, 1.0f, 1.75f)));
        crank.Add(
            Profile(0.16f, Rust, 0.03f, new(-0.2f, 0.15f), new(0.2f, 0.15f), new(0.42f, -0.75f), new(-0.42f, -0.75f)).At(0.42f, 0, 0).Both(),
            Cylinder(0.09f, 1.0f, DarkSteel, 8).Turn(z: -90).At(-0.5f, 0, 0));
        var rod = body.Add(new Group("rod", place + new Vector3(0, 2.0f, -2.05f)));
        rod.Add(Beam(new(0, -1.5f, 0), new(0, 0.75f, 0), 0.05f, DarkSteel));
        // Move keys are positions within the body, so the lift is added to the resting place; bare
        // offsets would send the rod to the body's origin.
        var rest = rod.Place;
        // Beam and rod must agree: about 2 from the pivot, 11 degrees is a lift of 2 * sin(11°) =
        // 0.38, reached by both at second 2. The rod has keys at each quarter turn of the crank,
        // where the beam is level or at an end. Start and end poses match, so the cycle can repeat
        // without a jump.
        return new Movement("work", 4)
            .Turn("body/beam", (0, -11, 0, 0), (0.5f, -8, 0, 0), (1, 0, 0, 0), (1.5f, 8, 0, 0), (2, 11, 0, 0), (2.5f, 8, 0, 0), (3, 0, 0, 0), (3.5f, -8, 0, 0), (4, -11, 0, 0))
            .Turn("body/crank", (0, 0, 0, 0), (1, 90, 0, 0), (2, 180, 0, 0), (3, 270, 0, 0), (4, 360, 0, 0))
            .Move("body/rod", (0, rest.X, rest.Y - 0.38f, rest.Z), (1, rest.X, rest.Y, rest.Z), (2, rest.X, rest.Y + 0.38f, rest.Z), (3, rest.X, rest.Y, rest.Z), (4, rest.X, rest.Y - 0.38f, rest.Z));
    }

    /// <summary>
    /// Everything above the foot is derived from radius and height. The shell ends at height +
    /// 0.15, and the ring from height + 0.1 to height + 0.2 covers the seam under the dome. Rings
    /// are slightly wider than the shell so that they show.
    /// </summary>
    static Solid StorageTank(float radius, float height)
    {
        var shell = Steel.Light(0.12f);
        return Cylinder(radius + 0.12f, 0.2f, DarkConcrete, 18)
            + Cylinder(radius, height, shell, 18).At(0, 0.15f, 0)
            + Cylinder(radius + 0.04f, 0.24f, Rust, 18).At(0, height * 0.3f, 0)
            + Cylinder(radius + 0.05f, 0.1f, Steel.Dark(0.15f), 18).At(0, height + 0.1f, 0)
            + Dome(radius, radius * 0.34f, shell.Light(0.2f), 18, 3).At(0, height + 0.2f, 0)
            + Cylinder(0.2f, 0.2f, Steel.Dark(0.3f), 8).At(0, height + 0.15f + radius * 0.34f, 0)
            + Site.Ladder(height + 0.2f).Turn(y: 180).At(0.3f, 0.1f, -radius - 0.06f);
    }

    /// <summary>
    /// Window and door are set at z = -1.3, half the depth of 2.6, so they sit in the front wall.
    /// The roof slab fills 1.9 to 2.1, and the box stands on it at 2.1.
    /// </summary>
    static Solid ControlHouse() =>
        Box(3.2f, 1.9f, 2.6f, Concrete.Light(0.25f), 0.05f, 0.97f)
        + Box(3.6f, 0.2f, 3.0f, Roof, 0.06f).At(0, 1.9f, 0)
        + Box(0.7f, 0.35f, 0.7f, Steel).At(0.8f, 2.1f, 0.4f)
        + Site.Window(0.7f, 0.55f).At(-0.95f, 0.95f, -1.3f)
        + Box(0.8f, 1.35f, 0.1f, Roof.Dark(0.2f)).At(1.0f, 0, -1.3f);

    /// <summary>
    /// Range(1, 3) gives i = 1, 2, 3, and the sum starts from Solid.Nothing. At a height of 6.2 the
    /// platforms stand at about 1.82, 3.65 and 5.47; dividing by 3.4 rather than 3 keeps the last
    /// one below the top.
    /// </summary>
    static Solid Column(float height) =>
        Cylinder(0.75f, 0.5f, DarkConcrete, 12)
        + Cylinder(0.55f, height, Steel.Light(0.1f), 14).At(0, 0.3f, 0)
        + Dome(0.55f, 0.4f, Steel.Light(0.25f), 14, 3).At(0, height + 0.3f, 0)
        + Enumerable.Range(1, 3).Aggregate(Solid.Nothing, (all, i) => all
            + Cylinder(0.95f, 0.08f, Rust, 12).At(0, height * i / 3.4f, 0)
            + Site.Railing(0.95f).At(0, height * i / 3.4f, 0))
        + Site.Ladder(height).Turn(y: 180).At(0, 0.3f, -0.62f);
}
