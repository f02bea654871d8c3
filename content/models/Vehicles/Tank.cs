/*
 * Builds three tanks from one recipe that differs in colour, size, barrel and extra plates. Build
 * makes the hull and tracks, has AddTurret hang the turret and gun on it, and lets Moves.OnGround
 * add the movements. The parts are nested, gun in turret in body, so turning one carries along
 * what hangs on it, and a shake of the body moves all.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Tanks in three weights: a hull on tracks, a turret that turns, a barrel that rises and recoils.</summary>
static class Tank
{
    public static Sketch Light() => Build(Sand.Dark(0.05f), 0.86f, 2.1f, 0.075f, plates: false);

    public static Sketch Medium() => Build(Olive, 1, 2.5f, 0.1f, plates: false);

    public static Sketch Heavy() => Build(Colour.Mix(Olive, Roof, 0.55f), 1.12f, 2.9f, 0.135f, plates: true);

    /// <summary>
    /// The size stretches hull, tracks and turret, but barrel and bore are final measures: a larger
    /// tank does not get a longer gun by itself.
    /// </summary>
    static Sketch Build(Colour colour, float size, float barrel, float bore, bool plates)
    {
        var body = new Part("body");
        body.Add(
            Profile(
                2.1f, colour, 0.06f,
                new(2.55f, 0.95f), new(1.55f, 1.3f), new(-2.4f, 1.3f),
                new(-2.65f, 0.85f), new(-2.2f, 0.45f), new(2.1f, 0.45f)).Scale(size),
            Wheels.Track(5.0f * size, 0.95f * size, colour, 6).At(1.28f * size, 0, 0).Both(),
            // Engine deck, exhausts, lights and the tools that every crew straps on.
            (Box(1.5f, 0.07f, 1.1f, colour.Dark(0.18f)).At(0, 1.3f, -1.7f)
            + Box(1.3f, 0.05f, 0.1f, DarkSteel, 0).Row(4, z: 0.24f).At(0, 1.36f, -1.7f)
            + Box(0.3f, 0.2f, 0.3f, Rust.Dark(0.35f)).At(0.62f, 0.98f, -2.68f).Both()
            + Box(0.1f, 0.08f, 1.3f, Wood).At(1.45f, 1.03f, -0.4f)
            + Box(0.22f, 0.16f, 0.12f, Signal.Light(0.3f)).At(0.72f, 1.08f, 2.2f).Both()).Scale(size));
        // These plates are not scaled; they are placed for the heavy tank's size of 1.12. There
        // the skirts end at 1.28 * 1.12 + 0.36 = 1.79, and the side plates begin at 1.8. A larger
        // hull would swallow them.
        if (plates)
            body.Add(
                Box(0.5f, 0.12f, 0.42f, colour.Light(0.08f), 0.03f).Row(4, x: 0.53f).Turn(x: 19).At(0, 1.32f, 2.2f),
                Box(0.1f, 0.5f, 1.0f, colour.Light(0.05f), 0.03f).Row(4, z: 1.1f).At(1.85f, 0.55f, 0).Both());
        AddTurret(body, colour, size, barrel, bore, plates);
        // No walk is passed, so driving only makes the hull tremble and the tracks stand still.
        return Moves.OnGround(body, recoil: 0.5f);
    }

    static void AddTurret(Part body, Colour colour, float size, float length, float bore, bool plates)
    {
        // Scaling a solid does not move the part that holds it, so the place is multiplied as
        // well. At 1.3 * size it meets the top of the hull.
        var turret = body.Add(new Part("Turret", new Vector3(0, 1.3f, -0.15f) * size));
        turret.Add((
            Cylinder(0.86f, 0.1f, DarkSteel, 14)
            + Plan(
                0.58f, colour.Light(0.05f), 0.07f, 0.8f,
                new(0.55f, 1.3f), new(1.12f, 0.55f), new(1.08f, -0.85f), new(0.7f, -1.25f),
                new(-0.7f, -1.25f), new(-1.08f, -0.85f), new(-1.12f, 0.55f), new(-0.55f, 1.3f)).At(0, 0.08f, 0)
            + Box(1.35f, 0.34f, 0.5f, colour.Dark(0.12f)).At(0, 0.16f, -1.38f)
            + Cylinder(0.3f, 0.16f, colour.Dark(0.15f), 12, chamfer: 0.04f).At(0.38f, 0.64f, -0.1f)
            + Cylinder(0.23f, 0.08f, DarkSteel, 10, chamfer: 0.03f).At(0.38f, 0.78f, -0.1f)
            + Box(0.26f, 0.2f, 0.3f, Steel.Dark(0.35f)).At(-0.42f, 0.64f, 0.35f)
            + Box(0.2f, 0.1f, 0.02f, Glass, 0).At(-0.42f, 0.7f, 0.51f)
            + Beam(new(-0.72f, 0.6f, -0.85f), new(-0.78f, 2.2f, -1.05f), 0.035f, DarkSteel)
            + Box(0.95f, 0.06f, 0.5f, Side).At(0, 0.65f, -0.72f)
            + Box(0.05f, 0.26f, 0.8f, Side, 0.01f).Turn(z: 19).At(1.09f, 0.2f, -0.2f).Both()).Scale(size));
        if (plates)
        {
            turret.Add(
                Box(0.14f, 0.42f, 0.55f, colour.Light(0.1f), 0.03f).Turn(y: 37).At(1.05f, 0.2f, 0.98f).Both(),
                Beam(new(0.38f, 0.95f, 0), new(0.38f, 1.05f, 0.85f), 0.07f, DarkSteel));
        }
        // The origin is the hinge on which the gun rises. The barrel starts 0.2 before it, the
        // muzzle brake ends at length + 0.34, and shots begin 0.02 further on: at 2.46 for the
        // light tank. A new barrel length moves all of this along.
        turret.Add(new Part("Gun", new Vector3(0, 0.36f, 1.0f) * size)).Add(
            Box(0.66f, 0.4f, 0.4f, colour.Dark(0.1f), 0.06f).At(0, -0.2f, 0.1f),
            Cylinder(bore, length, colour.Dark(0.05f), 10, top: bore * 0.82f).Turn(x: 90).At(0, 0, 0.2f),
            Cylinder(bore * 1.35f, 0.45f, colour.Dark(0.2f), 10, chamfer: 0.02f).Turn(x: 90).At(0, 0, 0.2f + length * 0.45f),
            Cylinder(bore * 1.4f, 0.34f, DarkSteel, 10, chamfer: 0.02f).Turn(x: 90).At(0, 0, length))
            .AddMuzzle(new(0, 0, length + 0.36f));
    }
}
