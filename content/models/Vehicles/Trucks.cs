/*
 * Builds the wheeled vehicles: four trucks that share a chassis and cab, a jeep and a carrier.
 * Each starts with an empty "Walk" movement, has AddAxles fill it with the turning of the wheels,
 * and passes it to Moves.OnGround, which sets it among the other movements. Weapons are nested
 * parts, "Turret" in the body and "Gun" in the turret, so that each turns around its own origin.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What walks on wheels.</summary>
static class Trucks
{
    /// <summary>
    /// The bed's top is at 1.05 + 0.16 = 1.21; what stands on it is placed at 1.2 and sinks in a
    /// little, so that no gap shows.
    /// </summary>
    public static Sketch Cargo() => Truck(
        Sand.Dark(0.05f),
        Box(2.3f, 0.16f, 3.7f, Wood.Dark(0.2f)).At(0, 1.05f, -1.2f)
        + Box(0.08f, 0.5f, 3.6f, Olive.Dark(0.1f), 0.02f).At(1.12f, 1.2f, -1.2f).Both()
        + House.RoundRoof(2.26f, 3.55f, 0.72f, Side).At(0, 1.7f, -1.2f)
        + Box(2.2f, 0.55f, 0.06f, Olive.Dark(0.1f), 0.02f).Row(2, z: 3.6f).At(0, 1.2f, -1.2f)
        + Site.Crate(0.9f).At(0.3f, 1.2f, -2.2f));

    /// <summary>
    /// Rows spread evenly around their place: three crates 1.1 apart around z = -1.2 stand at -2.3,
    /// -1.2 and -0.1, well inside the bed.
    /// </summary>
    public static Sketch Open() => Truck(
        Olive,
        Box(2.3f, 0.16f, 3.7f, Wood.Dark(0.2f)).At(0, 1.05f, -1.2f)
        + Box(0.08f, 0.5f, 3.6f, Side, 0.02f).At(1.12f, 1.2f, -1.2f).Both()
        + Site.Crate(0.95f).Row(3, z: 1.1f).At(0.5f, 1.2f, -1.2f) + Site.Barrel(Rust).Row(4, z: 0.75f).At(-0.6f, 1.2f, -1.2f)
        + Site.Crate(0.7f).Turn(y: 20).At(0.5f, 1.98f, -1.0f));

    /// <summary>
    /// The tank is laid down first and flattened afterwards. The other way round, the 0.9 would
    /// shorten it instead of lowering it.
    /// </summary>
    public static Sketch Tanker() => Truck(
        Concrete,
        Cylinder(0.92f, 3.7f, Steel.Light(0.15f), 14, chamfer: 0.2f).Turn(x: 90).Scale(1.1f, 0.9f, 1).At(0, 1.9f, -3.05f)
        + Cylinder(0.95f, 0.3f, Side, 14).Turn(x: 90).Scale(1.1f, 0.9f, 1).At(0, 1.9f, -1.4f)
        + Cylinder(0.22f, 0.16f, DarkSteel, 8).Row(3, z: 1).At(0, 2.68f, -1.2f)
        + Box(2.1f, 0.14f, 3.6f, DarkSteel, 0.02f).At(0, 1.0f, -1.2f));

    /// <summary>Rockets in a box that turns and rises: the parts "Turret" and "Gun".</summary>
    public static Sketch RocketLauncher()
    {
        // The turret is added to the finished sketch through its Body, since Truck takes only a
        // plain solid as load, and that could not turn.
        var sketch = Truck(Olive, Box(2.1f, 0.16f, 3.6f, Olive.Dark(0.2f)).At(0, 1.02f, -1.2f));
        var turret = sketch.Body.Add(new Part("Turret", new Vector3(0, 1.2f, -1.7f)));
        turret.Add(Cylinder(0.8f, 0.2f, DarkSteel, 14), Box(1.6f, 0.4f, 0.3f, Olive.Dark(0.1f)).At(0, 0.2f, -0.4f));
        // The tilt of 14 degrees is in the solid, while the part itself stays level. That is why
        // both muzzles must repeat the -14. They sit at 0.46 to either side, midway between the
        // tubes at 0.23 and 0.69; change the tilt and their places change too.
        turret.Add(new Part("Gun", new Vector3(0, 0.5f, -0.4f))).Add((
            Box(2.0f, 1.0f, 2.9f, Olive.Dark(0.08f), 0.05f)
            + Box(2.06f, 0.3f, 0.7f, Side, 0.02f).At(0, 0.35f, -0.6f)
            + Cylinder(0.17f, 0.06f, DarkSteel, 8).Turn(x: 90).Row(4, x: 0.46f).Row(2, y: 0.46f).At(0, 0.5f, 1.42f)
            + Cone(0.13f, 0.22f, Rust, 6).Turn(x: 90).Row(4, x: 0.46f).Row(2, y: 0.46f).At(0, 0.5f, 1.45f))
            .Turn(x: -14).At(0, 0, 0.9f))
            .AddMuzzle(new(0.46f, 0.95f, 2.4f), -14).AddMuzzle(new(-0.46f, 0.95f, 2.4f), -14);
        return sketch;
    }

    public static Sketch Jeep()
    {
        var body = new Part("body");
        // Lasts one second because AddAxles sets its last key at 1.
        var walk = new Movement("Walk", 1);
        body.Add(
            Profile(
                1.7f, Olive, 0.06f,
                new(1.95f, 0.45f), new(1.95f, 0.95f), new(0.75f, 1.08f), new(-1.9f, 1.02f), new(-1.9f, 0.45f)),
            Box(1.72f, 0.1f, 0.5f, Olive.Dark(0.2f), 0.03f).Row(2, z: 2.5f).At(0, 0.86f, 0.0f),
            Box(1.4f, 0.05f, 1.9f, DarkSteel, 0).At(0, 1.03f, -0.65f),
            Box(0.5f, 0.5f, 0.45f, Sand.Dark(0.3f), 0.05f).At(0.38f, 1.02f, -0.2f).Both(),
            Box(1.5f, 0.55f, 0.06f, Glass, 0.02f).Turn(x: -18).At(0, 1.05f, 0.72f),
            Beam(new(0.78f, 1.0f, -0.75f), new(0.78f, 1.75f, -0.75f), 0.07f, DarkSteel).Both(),
            Beam(new(-0.78f, 1.75f, -0.75f), new(0.78f, 1.75f, -0.75f), 0.07f, DarkSteel),
            Box(1.1f, 0.05f, 0.7f, Side, 0.02f).At(0, 1.05f, 1.3f),
            Cylinder(0.3f, 0.2f, DarkSteel, 10, chamfer: 0.04f).Turn(x: 90).At(0, 0.9f, -2.1f),
            Box(0.2f, 0.16f, 0.05f, Signal.Light(0.4f), 0).At(0.6f, 0.7f, 1.95f).Both());
        // Stands on the roll bar, whose upper beam runs at a height of 1.75.
        AddMachineGun(body, new Vector3(0, 1.7f, -0.8f));
        body.AddAxles(0.42f, 1.9f, walk, 1.25f, -1.25f);
        return Moves.OnGround(body, walk: walk);
    }

    /// <summary>Eight wheels, room for a squad, a light gun.</summary>
    public static Sketch Carrier()
    {
        var (body, walk) = (new Part("body"), new Movement("Walk", 1));
        var colour = Sand.Dark(0.12f);
        body.Add(
            Profile(
                2.1f, colour, 0.07f,
                new(2.9f, 0.95f), new(1.9f, 1.65f), new(-2.7f, 1.75f), new(-2.8f, 0.95f), new(-2.4f, 0.55f), new(2.3f, 0.55f)),
            Box(2.5f, 0.12f, 5.2f, colour.Dark(0.12f), 0.04f).At(0, 1.08f, 0),
            Box(0.05f, 0.35f, 1.6f, Side, 0.01f).At(1.06f, 1.25f, -1.1f).Both(),
            Box(1.0f, 0.05f, 0.9f, Side, 0.01f).At(0, 1.74f, -1.8f),
            Box(0.5f, 0.2f, 0.06f, Glass, 0).Turn(x: -55).At(0.5f, 1.4f, 2.25f).Both(),
            Box(0.2f, 0.14f, 0.1f, Signal.Light(0.4f), 0).At(0.8f, 1.0f, 2.8f).Both(),
            Beam(new(0.85f, 1.7f, -2.3f), new(0.9f, 3.1f, -2.4f), 0.035f, DarkSteel));
        var turret = body.Add(new Part("Turret", new Vector3(0, 1.7f, 0.3f)));
        turret.Add(
            Plan(
                0.45f, colour.Light(0.06f), 0.05f, 0.78f, new(0.4f, 0.7f), new(0.7f, 0.2f), new(0.6f, -0.6f), new(-0.6f, -0.6f),
                new(-0.7f, 0.2f), new(-0.4f, 0.7f)),
            Cylinder(0.2f, 0.08f, DarkSteel, 8).At(0.2f, 0.44f, -0.2f));
        // Hinged at z = 0.55, behind the turret's front edge at 0.7, so the root of the barrel
        // stays hidden. The muzzle lies 0.02 before the barrel's end at 1.4.
        turret.Add(new Part("Gun", new Vector3(0, 0.25f, 0.55f))).Add(
            Cylinder(0.05f, 1.4f, DarkSteel, 8).Turn(x: 90),
            Cylinder(0.08f, 0.4f, colour.Dark(0.2f), 8).Turn(x: 90)).AddMuzzle(new(0, 0, 1.42f));
        // Four places make eight wheels. Neighbours are at least 1.25 apart, more than the 0.96
        // that a wheel measures across.
        body.AddAxles(0.48f, 2.45f, walk, 1.95f, 0.7f, -0.7f, -1.95f);
        return Moves.OnGround(body, walk: walk);
    }

    /// <summary>
    /// The load is given in the truck's own measures. It must stay behind the cab, which begins at
    /// z = 0.9, and above the wheels, which reach up to 2 * 0.5 = 1.
    /// </summary>
    static Sketch Truck(Colour colour, Solid load)
    {
        var (body, walk) = (new Part("body"), new Movement("Walk", 1));
        body.Add(
            Box(0.9f, 0.25f, 6.2f, DarkSteel, 0.03f).At(0, 0.75f, -0.1f),
            Profile(
                2.2f, colour, 0.08f,
                new(3.05f, 0.7f), new(3.05f, 1.45f), new(2.5f, 1.6f), new(2.15f, 2.35f), new(1.0f, 2.4f), new(0.9f, 0.7f)),
            Box(1.8f, 0.6f, 0.05f, Glass, 0).Turn(x: -25).At(0, 1.68f, 2.5f),
            Box(0.06f, 0.5f, 0.8f, Glass, 0).At(1.08f, 1.65f, 1.6f).Both(),
            Box(1.5f, 0.4f, 0.06f, DarkSteel, 0).At(0, 0.95f, 3.05f),
            Box(0.25f, 0.2f, 0.08f, Signal.Light(0.4f), 0).At(0.85f, 1.0f, 3.05f).Both(),
            Box(2.3f, 0.2f, 0.25f, DarkSteel.Light(0.1f), 0.03f).At(0, 0.6f, 3.12f),
            Box(0.4f, 0.35f, 0.9f, DarkSteel.Light(0.15f), 0.05f).At(0.95f, 0.6f, 0.2f).Both(),
            load);
        body.AddAxles(0.5f, 2.35f, walk, 2.05f, -1.1f, -2.25f);
        return Moves.OnGround(body, walk: walk);
    }

    /// <summary>
    /// Adds the parts "Turret" and "Gun" to any body; the place is measured from that body's origin
    /// and is the foot of the post. The gun's hinge sits 0.32 above it, at the top of the 0.3 post.
    /// </summary>
    public static void AddMachineGun(Part body, Vector3 place)
    {
        var turret = body.Add(new Part("Turret", place));
        turret.Add(Cylinder(0.05f, 0.3f, DarkSteel, 6));
        turret.Add(new Part("Gun", new Vector3(0, 0.32f, 0))).Add(
            Box(0.12f, 0.16f, 0.6f, DarkSteel, 0.02f).At(0, -0.08f, -0.1f),
            Cylinder(0.03f, 0.75f, DarkSteel, 6).Turn(x: 90).At(0, 0, 0.2f),
            Box(0.5f, 0.32f, 0.04f, Olive.Dark(0.15f), 0.01f).At(0, -0.1f, 0.2f)).AddMuzzle(new(0, 0, 0.97f));
    }
}
