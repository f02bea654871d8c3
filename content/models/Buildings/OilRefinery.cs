/*
 * Assembles an oil site whose tanks, column and lamp depend on level, around a pump that runs at
 * any level. Build puts the still solids into the body part and creates an empty four-second
 * movement, which AddPumpJack fills while it adds the beam, crank and rod as parts of their own.
 * The movement finds those parts by path, such as "body/beam", so a renamed part needs its path
 * changed as well. The sketch is made last, from the finished body and movement.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Pumps oil and refines it. More tanks and a taller column tell of its level.</summary>
static class OilRefinery
{
    static readonly Engine.Colour shell = Steel.Light(0.12f);

    public static Sketch Build(int level)
    {
        var body = new Part("body");
        var idle = new Movement("Idle", 4);
        // Integer division makes the main tank grow in jumps of 0.2 at every fifth level: 3.3 at
        // level 4, 3.5 at level 5.
        body.Add(
            Site.Pad(12, 12),
            Site.StandingTank(1.75f, 3.3f + level / 5 * 0.2f, shell).At(1.2f, Site.Floor, 3.3f),
            ControlHouse().At(3.4f, Site.Floor, -3.2f),
            // From the well to the tanks, along the ground.
            Pipe(
                0.13f, Rust, 6, new(-2.9f, 0.2f, -1.2f), new(-2.9f, 0.55f, -1.2f), new(-0.6f, 0.55f, -1.2f),
                new(-0.6f, 0.55f, 2.4f), new(0.2f, 0.55f, 2.8f)),
            Box(0.5f, 0.4f, 0.5f, Rust.Dark(0.2f)).At(-0.6f, Site.Floor, -1.2f));
        // Both ends of the linking pipe lie inside the two tank shells, about 1.0 from each axis,
        // so moving or narrowing a tank can expose an open end.
        if (level >= 6)
            body.Add(
                Site.StandingTank(1.45f, 4.2f, shell).At(4.2f, Site.Floor, 1.2f),
                Pipe(0.1f, Steel.Dark(0.2f), 6, new(2.2f, 3.2f, 3), new(3.4f, 3.2f, 1.8f)));
        if (level >= 14)
            body.Add(Site.StandingTank(1.2f, 3.2f, shell).At(4.6f, Site.Floor, 4.5f));
        if (level >= 9)
        {
            // One value sets both the column and the smoke point. The pipe leaves at a fixed 4.2,
            // which is below the top at either height.
            var height = level >= 20 ? 8.2f : 6.2f;
            // This part gets no solids; it marks a named point over the column's dome and has to
            // rise with it.
            body.Add(new Part("smoke1", new Vector3(-3.6f, height + 1, 3.9f)));
            body.Add(
                Column(height).At(-3.6f, Site.Floor, 3.9f),
                Pipe(0.1f, Steel, 6, new(-3.0f, 4.2f, 3.9f), new(-1.6f, 4.2f, 3.7f), new(-1.6f, 2.4f, 3.5f), new(0, 2.4f, 3.4f)));
        }
        if (level >= 17)
            body.Add(Site.LampPost().At(5.4f, Site.Floor, -5.4f));
        AddPumpJack(body, new Vector3(-3.2f, Site.Floor, -2.4f), idle);
        return new Sketch(body, idle);
    }

    /// <summary>The beam rocks while the crank goes round once in four seconds.</summary>
    static void AddPumpJack(Part body, Vector3 place, Movement idle)
    {
        var frame = Signal;
        // The still pieces are summed around the origin and moved once, so place shifts the whole
        // stand.
        body.Add((
            Box(1.0f, 0.14f, 4.6f, DarkConcrete)
            + Beam(new(0.42f, 0.1f, 0.75f), new(0.1f, 2.5f, 0), 0.13f, frame).Both()
            + Beam(new(0.42f, 0.1f, -0.75f), new(0.1f, 2.5f, 0), 0.13f, frame).Both()
            + Box(0.78f, 0.1f, 0.1f, frame, 0).Row(2, z: 1).At(0, 0.95f, 0)
            + Box(0.6f, 0.7f, 0.8f, Rust).At(0, 0.14f, 1.75f)
            + Cylinder(0.16f, 0.65f, Steel.Dark(0.3f), 10).At(0, 0.1f, -2.0f)
            + Cylinder(0.24f, 0.12f, Rust, 10).At(0, 0.55f, -2.0f)).At(place));
        // The part's origin is the pivot the beam rocks about, just over the legs, which end at
        // 2.5. The profile at its -z end is the head over the rod.
        body.Add(new Part("beam", place + new Vector3(0, 2.55f, 0))).Add(
            Box(0.26f, 0.3f, 4.0f, frame, 0.04f).At(0, 0, -0.05f),
            Cylinder(0.12f, 0.6f, DarkSteel, 8).Turn(z: -90).At(-0.3f, 0, 0),
            Profile(
                0.34f, frame, 0.04f,
                new(-1.85f, -0.55f), new(-2.2f, -0.45f), new(-2.4f, 0.15f), new(-2.2f, 0.7f), new(-1.85f, 0.75f)));
        body.Add(new Part("crank", place + new Vector3(0, 1.0f, 1.75f))).Add(
            Profile(0.16f, Rust, 0.03f, new(-0.2f, 0.15f), new(0.2f, 0.15f), new(0.42f, -0.75f), new(-0.42f, -0.75f))
                .At(0.42f, 0, 0).Both(),
            Cylinder(0.09f, 1.0f, DarkSteel, 8).Turn(z: -90).At(-0.5f, 0, 0));
        var rod = body.Add(new Part("rod", place + new Vector3(0, 2.0f, -2.05f)));
        rod.Add(Beam(new(0, -1.5f, 0), new(0, 0.75f, 0), 0.05f, DarkSteel));
        // Move keys hold positions within the body, not offsets, so the rod's resting place is
        // added to each key.
        var (x, y, z) = (rod.Place.X, rod.Place.Y, rod.Place.Z);
        // The rod follows the beam's head. With the rod about 2 from the pivot, 11 degrees lifts
        // it by 2 * sin(11°) = 0.38 and 8 degrees by about 0.27. The first and last keys show the
        // same pose, so the cycle closes without a jump. Change beam and rod keys together.
        idle.Turn(
            "body/beam", (0, -11, 0, 0), (0.5f, -8, 0, 0), (1, 0, 0, 0), (1.5f, 8, 0, 0), (2, 11, 0, 0), (2.5f, 8, 0, 0),
            (3, 0, 0, 0), (3.5f, -8, 0, 0), (4, -11, 0, 0))
            .Turn("body/crank", (0, 0, 0, 0), (1, 90, 0, 0), (2, 180, 0, 0), (3, 270, 0, 0), (4, 360, 0, 0))
            .Move(
                "body/rod", (0, x, y - 0.38f, z), (0.5f, x, y - 0.27f, z), (1, x, y, z), (1.5f, x, y + 0.27f, z),
                (2, x, y + 0.38f, z), (2.5f, x, y + 0.27f, z), (3, x, y, z), (3.5f, x, y - 0.27f, z), (4, x, y - 0.38f, z));
    }

    /// <summary>
    /// Two front bays with the door in bay 1, centred near x = 0.65. The roof sits at the storey
    /// height of 1.9, and the air unit at 2.16, on top of the 0.26 deck.
    /// </summary>
    static Solid ControlHouse() =>
        House.Storeys(3.2f, 2.6f, 1, House.Wall, 1.9f, 2, 1, 1)
        + House.Door(0.7f, 1.35f, Roof).At(0.75f, 0, -1.3f)
        + House.FlatRoof(3.6f, 3.0f).At(0, 1.9f, 0)
        + House.AirUnit().At(0.8f, 2.16f, 0.4f)
        + Box(1.5f, 0.4f, 0.08f, Side, 0.01f).At(-0.7f, 2.2f, -1.46f);

    /// <summary>
    /// Row centres the three platforms on 0.59 of the height. At 6.2 they stand at about 1.83, 3.66
    /// and 5.48, so they spread out with a taller column while the top one stays below the dome.
    /// </summary>
    static Solid Column(float height) =>
        Cylinder(0.75f, 0.5f, DarkConcrete, 12)
        + Cylinder(0.55f, height, Steel.Light(0.1f), 14).At(0, 0.3f, 0)
        + Dome(0.55f, 0.4f, Steel.Light(0.25f), 14, 3).At(0, height + 0.3f, 0)
        + (Cylinder(0.95f, 0.08f, Rust, 12) + Site.Railing(0.95f)).Row(3, y: height / 3.4f).At(0, height * 0.59f, 0)
        + Site.Ladder(height).Turn(y: 180).At(0, 0.3f, -0.62f);
}
