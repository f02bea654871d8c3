/*
 * Builds two guns as a body that carries a "Turret" part, which in turn carries a "Gun" part with
 * the muzzle. Both methods shape the gun level along +z, raise it by one turn and set the muzzle
 * by hand to match. Moves.OnGround then makes the sketch, with the same recoil for both. Other
 * code adds things to "Turret" by name, so the names matter.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Guns that shoot over others.</summary>
static class Artillery
{
    /// <summary>A long gun on tracks.</summary>
    public static Sketch Howitzer()
    {
        var body = new Part("body");
        var colour = Sand.Dark(0.1f);
        body.Add(
            Profile(2.2f, colour, 0.06f, new(2.7f, 0.85f), new(1.9f, 1.3f), new(-2.8f, 1.3f), new(-2.8f, 0.5f), new(2.2f, 0.5f)),
            Wheels.Track(5.4f, 0.95f, colour, 7, skirts: false).At(1.32f, 0, 0).Both(),
            Box(1.6f, 0.35f, 0.2f, DarkSteel.Light(0.1f), 0.03f).At(0, 0.5f, -2.95f),
            Box(0.22f, 0.16f, 0.12f, Signal.Light(0.3f)).At(0.8f, 1.0f, 2.5f).Both());
        // Set at 1.3, the top of the hull, so heights within the turret count from there.
        var turret = body.Add(new Part("Turret", new Vector3(0, 1.3f, -1.0f)));
        turret.Add(
            Profile(2.3f, colour.Light(0.06f), 0.08f, new(1.5f, 0.05f), new(1.1f, 1.15f), new(-1.5f, 1.2f), new(-1.6f, 0.05f)),
            Box(1.3f, 0.06f, 0.8f, Side).At(0, 1.18f, -0.8f), Box(0.05f, 0.5f, 1.2f, Side, 0.01f).At(1.16f, 0.4f, -0.5f).Both(),
            Cylinder(0.3f, 0.12f, colour.Dark(0.2f), 10).At(-0.55f, 1.16f, 0.3f),
            Beam(new(0.9f, 1.1f, -1.3f), new(0.95f, 2.7f, -1.45f), 0.035f, DarkSteel));
        // One turn raises breech, barrel and muzzle block together round the gun's origin.
        // AddMuzzle is outside that turn, so its place is worked out: 4.57 along the barrel at 16
        // degrees gives 1.26 up and 4.39 forward.
        turret.Add(new Part("Gun", new Vector3(0, 0.6f, 1.2f))).Add((
            Box(0.7f, 0.6f, 0.5f, colour.Dark(0.12f), 0.06f).At(0, -0.3f, 0)
            + Cylinder(0.13f, 3.9f, colour.Dark(0.06f), 10, top: 0.1f).Turn(x: 90).At(0, 0, 0.3f)
            + Cylinder(0.18f, 0.9f, colour.Dark(0.2f), 10).Turn(x: 90).At(0, 0, 0.4f)
            + Box(0.42f, 0.3f, 0.45f, DarkSteel, 0.05f).At(0, -0.15f, 4.1f)).Turn(x: -16))
            .AddMuzzle(new(0, 1.26f, 4.39f), -16);
        return Moves.OnGround(body, recoil: 0.8f);
    }

    /// <summary>A gun on two wheels with a shield.</summary>
    public static Sketch FieldGun()
    {
        var body = new Part("body");
        // Once turned, the tyre reaches 0.18 along x and the hub 0.2, so the hub stands out on the
        // outer side.
        var wheel = Cylinder(0.55f, 0.18f, DarkSteel, 14, chamfer: 0.03f).Turn(z: -90)
            + Cylinder(0.3f, 0.2f, Olive, 8).Turn(z: -90);
        // Wheels are raised by their radius of 0.55 to touch the ground. The shield's halves start
        // 0.23 from the middle, which leaves a slot of 0.46 for a breech 0.36 wide.
        body.Add(
            wheel.At(0.85f, 0.55f, 0).Both(), Cylinder(0.07f, 1.9f, DarkSteel, 6).Turn(z: -90).At(-0.95f, 0.55f, 0),
            Beam(new(0.2f, 0.5f, -0.1f), new(0.95f, 0.1f, -2.6f), 0.16f, Olive.Dark(0.1f)).Both(),
            Box(0.4f, 0.12f, 0.3f, DarkSteel).At(0.95f, 0, -2.65f).Both(),
            Box(0.78f, 1.0f, 0.07f, Olive, 0.02f).Turn(x: -10).At(0.62f, 0.6f, 0.35f).Both(),
            Box(0.5f, 0.4f, 0.09f, Side, 0.01f).Turn(x: -10).At(0.62f, 1.0f, 0.29f).Both());
        // Holds just the gun; the shield belongs to the body and stays put when the turret turns.
        var turret = body.Add(new Part("Turret", new Vector3(0, 1.0f, 0)));
        // The muzzle follows the barrel's 12 degrees: about 2.92 along it is 0.61 up and 2.86
        // forward, just past the end at 2.9.
        turret.Add(new Part("Gun")).Add((
            Box(0.36f, 0.34f, 0.9f, Olive.Dark(0.15f), 0.05f).At(0, -0.17f, -0.4f)
            + Cylinder(0.1f, 2.7f, Olive, 10, top: 0.08f).Turn(x: 90)
            + Cylinder(0.13f, 0.3f, DarkSteel, 10).Turn(x: 90).At(0, 0, 2.6f)).Turn(x: -12))
            .AddMuzzle(new(0, 0.61f, 2.86f), -12);
        return Moves.OnGround(body, recoil: 0.8f);
    }
}
