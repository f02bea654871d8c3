/*
 * Builds shells, missiles and the supplies that come by air. The first two are a single part,
 * while the supply models keep what may come and go in a part of its own below "body", so that it
 * can be handled by name. Cylinders and cones stand upright when made and are turned by 90 degrees
 * about x to point along z.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What flies and falls in a battle. Missiles lie along z.</summary>
static class Ordnance
{
    public static Sketch Shell() => new(new Part("body").Add(
        Cylinder(0.09f, 0.3f, Signal.Dark(0.25f), 8).Turn(x: 90),
        Cone(0.09f, 0.2f, Steel.Dark(0.3f), 8).Turn(x: 90).At(0, 0, 0.3f)));

    /// <summary>
    /// The tube runs from -0.65 to 0.65, so the missile turns about its middle. Boxes grow upwards
    /// from their place, hence fins at 0.1 and -0.4 that leave the same gap of 0.1 above and below.
    /// </summary>
    public static Sketch Missile() => new(new Part("body").Add(
        Cylinder(0.13f, 1.3f, Concrete.Light(0.5f), 8).Turn(x: 90).At(0, 0, -0.65f),
        Cone(0.13f, 0.35f, Rust, 8).Turn(x: 90).At(0, 0, 0.65f),
        Cylinder(0.135f, 0.2f, Side, 8).Turn(x: 90).At(0, 0, 0.1f),
        Box(0.03f, 0.3f, 0.35f, DarkSteel, 0).At(0, 0.1f, -0.5f),
        Box(0.03f, 0.3f, 0.35f, DarkSteel, 0).At(0, -0.4f, -0.5f),
        Box(0.3f, 0.03f, 0.35f, DarkSteel, 0).At(0.25f, 0, -0.5f).Both()));

    /// <summary>A crate under a parachute that can be taken away once it has landed.</summary>
    public static Sketch SupplyDrop()
    {
        var body = new Part("body").Add(Site.Crate(1.3f), Box(1.4f, 0.2f, 1.4f, Side, 0.02f).At(0, 0.42f, 0));
        // Splits the circle into twelve sectors and colours every other one. Atan2 gives -pi to
        // pi, shifted here to 0 to 12: an angle of 0 falls in sector 6, which is even and takes
        // Side.
        var canopy = Dome(2.1f, 1.2f, Concrete.Light(0.3f), 12, 4).Paint((place, own) =>
            (int)MathF.Floor((MathF.Atan2(place.Z, place.X) + MathF.PI) / MathF.Tau * 12) % 2 == 0 ? Side : own);
        body.Add(new Part("parachute", new Vector3(0, 1.05f, 0))).Add(
            canopy.At(0, 3.0f, 0), Beam(new(0.6f, 0, 0.6f), new(1.45f, 3.0f, 1.45f), 0.03f, DarkSteel).Around(4));
        // The last key repeats the first, so the sway can start over without a jump.
        return new Sketch(body, new Movement("Idle", 3).Turn("body", (0, 3, 0, 4), (1.5f, -3, 20, -4), (3, 3, 0, 4)));
    }

    /// <summary>Where the day's supplies are put down: a disc that can be seen from the air, with lamps around.</summary>
    public static Sketch SupplyPlatform()
    {
        var body = new Part("body").Add(
            Cylinder(2.7f, 0.16f, DarkConcrete, 20, chamfer: 0.05f),
            Cylinder(2.4f, 0.02f, Signal, 20).At(0, 0.16f, 0),
            Cylinder(2.15f, 0.03f, DarkConcrete.Light(0.08f), 20).At(0, 0.16f, 0),
            Box(0.34f, 0.02f, 1.5f, Concrete.Light(0.6f), 0).Row(2, x: 1.5f).At(0, 0.19f, 0).Turn(y: 45),
            Box(0.34f, 0.02f, 1.5f, Concrete.Light(0.6f), 0).Row(2, x: 1.5f).At(0, 0.19f, 0).Turn(y: 135),
            (Cylinder(0.09f, 0.2f, DarkSteel, 6) + Ball(0.1f, Side, 6, 4).At(0, 0.18f, 0)).At(2.55f, 0.16f, 0).Around(8));
        // Starts at 0.19, the top of the inner disc: 0.16 + 0.03.
        body.Add(new Part("drop", new Vector3(0, 0.19f, 0))).Add(
            Site.Crate(1.5f).Turn(y: 18), Box(1.58f, 0.2f, 1.58f, Side, 0.02f).Turn(y: 18).At(0, 0.5f, 0),
            Site.Crate(0.8f).Turn(y: -20).At(1.25f, 0, -0.5f));
        return new Sketch(body);
    }
}
