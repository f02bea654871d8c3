/*
 * Builds flying models as trees of parts and hands them to Moves.InTheAir with a period and a
 * function that describes their motion. Helicopter and Drone hang rotors under the body as parts
 * of their own, since a part turns round its own origin and plain solids in the body can't move
 * alone. The motion finds parts by paths such as "body/rotor", so a renamed part needs its path
 * changed too. Bomber has no moving parts and rocks as a whole. The nose points to +z, and Both
 * mirrors what is given for one side.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What flies. Rotors turn from the start.</summary>
static class Aircraft
{
    public static Sketch Helicopter()
    {
        var body = new Part("body");
        var colour = Olive.Dark(0.08f);
        // The glass is 1.0 wide and scaled by 1.34, which makes it 0.04 wider than the hull so
        // that it shows on both sides. Without that it would lie inside.
        body.Add(
            Profile(
                1.3f, colour, 0.12f,
                new(2.6f, 1.1f), new(1.9f, 1.75f), new(0.9f, 2.3f), new(-1.4f, 2.3f),
                new(-2.2f, 1.7f), new(-1.6f, 0.75f), new(2.1f, 0.7f)),
            Profile(
                1.0f, Glass.Dark(0.15f), 0.05f, new(2.45f, 1.2f), new(1.85f, 1.78f), new(0.95f, 2.28f), new(0.9f, 1.4f))
                .Scale(1.34f, 1, 1).At(0, 0.04f, 0.03f),
            Cylinder(0.42f, 3.9f, colour, 8, top: 0.18f).Turn(x: -90).At(0, 1.95f, -1.6f),
            Profile(0.14f, Side, 0.03f, new(-5.0f, 1.9f), new(-5.3f, 3.0f), new(-5.8f, 3.0f), new(-5.6f, 1.8f)),
            Box(1.6f, 0.08f, 0.5f, colour.Dark(0.1f), 0.02f).At(0, 1.95f, -4.9f),
            Box(1.0f, 0.5f, 1.7f, colour.Dark(0.15f), 0.1f).At(0, 2.2f, -0.5f),
            Box(3.4f, 0.12f, 0.6f, colour.Dark(0.1f), 0.03f).At(0, 1.35f, 0),
            Cylinder(0.2f, 1.3f, DarkSteel, 8, chamfer: 0.04f).Turn(x: 90).At(1.3f, 1.15f, -0.6f).Both(),
            Box(0.05f, 0.4f, 0.9f, Side, 0.01f).At(0.66f, 1.4f, -0.8f).Both(),
            Beam(new(0.75f, 0.12f, -1.4f), new(0.75f, 0.12f, 1.6f), 0.1f, DarkSteel).Both(),
            Beam(new(0.75f, 0.12f, -0.8f), new(0.5f, 0.85f, -0.8f), 0.07f, DarkSteel).Both(),
            Beam(new(0.75f, 0.12f, 1.0f), new(0.5f, 0.85f, 1.0f), 0.07f, DarkSteel).Both());
        // Adding a part returns that part, so the barrel and muzzle go into the gun, within the
        // turret. The recoil's path below follows the same nesting. The muzzle lies 0.02 beyond
        // the end of the barrel.
        body.Add(new Part("Turret", new Vector3(0, 0.75f, 1.9f))).Add(new Part("Gun")).Add(
            Cylinder(0.05f, 0.9f, DarkSteel, 6).Turn(x: 90),
            Ball(0.18f, DarkSteel, 8, 4).At(0, -0.18f, 0)).AddMuzzle(new(0, 0, 0.92f));
        // Blades start at the hub: a length of 4.2 is centred at 2.1, then repeated four times
        // round the axis.
        body.Add(new Part("rotor", new Vector3(0, 2.7f, -0.4f))).Add(
            Cylinder(0.12f, 0.4f, DarkSteel, 8), Box(0.26f, 0.04f, 4.2f, DarkSteel, 0).At(0, 0.32f, 2.1f).Around(4));
        // The second blade is the first one turned over to hang below the hub, so the pair
        // balances round the origin.
        body.Add(new Part("tail", new Vector3(0.2f, 2.5f, -5.45f))).Add(
            Box(0.04f, 0.7f, 0.14f, DarkSteel, 0),
            Box(0.04f, 0.7f, 0.14f, DarkSteel, 0).Turn(x: 180));
        // The tail turns in quarters, and 360 is the same pose as 0, so the end of the period
        // meets its start. Both rotors share the period of 0.5.
        return Moves.InTheAir(
            body,
            0.5f,
            move => move.Spin("body/rotor", 0.5f).Turn(
                "body/tail", (0, 0, 0, 0), (0.125f, 90, 0, 0), (0.25f, 180, 0, 0), (0.375f, 270, 0, 0), (0.5f, 360, 0, 0)),
            new Recoil("body/Turret/Gun", Vector3.Zero, 0.12f, 0.3f));
    }

    public static Sketch Drone()
    {
        var body = new Part("body");
        body.Add(
            Plan(
                0.34f, Steel.Dark(0.3f), 0.08f, 0.8f, new(0.3f, 0.75f), new(0.5f, 0), new(0.3f, -0.7f), new(-0.3f, -0.7f),
                new(-0.5f, 0), new(-0.3f, 0.75f)).At(0, 0.5f, 0),
            Box(0.5f, 0.05f, 0.5f, Side, 0.01f).At(0, 0.82f, -0.1f),
            Ball(0.15f, DarkSteel, 8, 5).At(0, 0.3f, 0.5f), Box(0.12f, 0.08f, 0.04f, Glass, 0).At(0, 0.4f, 0.64f),
            Beam(new(0.2f, 0.65f, 0.2f), new(1.05f, 0.72f, 1.05f), 0.09f, DarkSteel.Light(0.12f)).Around(4),
            Cylinder(0.09f, 0.2f, DarkSteel, 8).At(1.05f, 0.65f, 1.05f).Around(4),
            Beam(new(0.35f, 0.5f, -0.5f), new(0.5f, 0, -0.5f), 0.05f, DarkSteel).Both(),
            Beam(new(0.35f, 0.5f, 0.4f), new(0.5f, 0, 0.4f), 0.05f, DarkSteel).Both());
        body.Add(new Part("Turret", new Vector3(0, 0.38f, 0.3f))).Add(new Part("Gun")).Add(
            Cylinder(0.035f, 0.6f, DarkSteel, 6).Turn(x: 90)).AddMuzzle(new(0, 0, 0.62f));
        // Four parts and not one repeated solid, because each has to spin round its own hub.
        for (var i = 0; i < 4; i++)
        {
            // Quarter turns take the first corner round the body, to the places where Around puts
            // the arms and motors: the second rotor lands at x 1.05, z -1.05. The height of 0.86
            // is just above the motors, which end at 0.85.
            var place = Vector3.Transform(
                new Vector3(1.05f, 0.86f, 1.05f),
                Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2 * i));
            // Numbered from 1. The motion below asks for rotor1 to rotor4, so count and names have
            // to agree.
            body.Add(new Part($"rotor{i + 1}", place)).Add(
                Box(0.1f, 0.02f, 1.3f, DarkSteel, 0),
                Box(0.1f, 0.02f, 1.3f, DarkSteel, 0).Turn(y: 90));
        }
        // Aggregate passes the motion on from one Spin to the next, so that one motion holds the
        // four rotors.
        return Moves.InTheAir(
            body, 0.4f, move => Enumerable.Range(1, 4).Aggregate(move, (all, rotor) => all.Spin($"body/rotor{rotor}", 0.4f)));
    }

    public static Sketch Bomber()
    {
        var colour = Roof.Light(0.1f);
        // One wing, whose root at 0.5 lies inside the fuselage with its radius of 0.62, so no gap
        // shows once it is mirrored.
        var wing = Plan(
            0.14f, colour.Dark(0.05f), 0.03f, 0.96f, new(0.5f, 1.4f), new(5.8f, -1.9f), new(5.8f, -2.7f), new(0.5f, -1.4f));
        var body = new Part("body").Add(
            Cylinder(0.62f, 6.4f, colour, 12, chamfer: 0.1f).Turn(x: 90).At(0, 1.4f, -3.4f),
            Cylinder(0.62f, 1.7f, colour, 12, top: 0.12f).Turn(x: 90).At(0, 1.4f, 3.0f),
            Profile(0.7f, Glass.Dark(0.2f), 0.06f, new(3.6f, 1.7f), new(2.9f, 2.15f), new(2.1f, 2.1f), new(2.1f, 1.7f)),
            wing.At(0, 1.4f, 0).Both(), Box(0.9f, 0.05f, 0.9f, Side, 0.01f).At(3.6f, 1.52f, -1.2f).Both(),
            Plan(
                0.1f, colour.Dark(0.05f), 0.02f, 0.96f, new(0.2f, 0.6f), new(2.1f, -0.4f), new(2.1f, -0.9f), new(0.2f, -0.6f))
                .At(0, 1.6f, -3.1f).Both(),
            Profile(0.14f, Side, 0.03f, new(-2.3f, 1.9f), new(-3.3f, 3.4f), new(-3.9f, 3.4f), new(-3.6f, 1.9f)),
            (Cylinder(0.34f, 1.9f, colour.Dark(0.2f), 10, chamfer: 0.05f)
            + Cylinder(0.26f, 0.02f, DarkSteel, 10).At(0, 1.9f, 0)).Turn(x: 90).At(2.1f, 1.12f, -1.1f).Both(),
            Cylinder(0.28f, 0.2f, DarkSteel, 8).Turn(z: -90).At(-0.1f, 0.28f, 2.3f),
            Cylinder(0.28f, 0.2f, DarkSteel, 8).Turn(z: -90).At(1.0f, 0.28f, -0.8f).Both(),
            Beam(new(0, 0.3f, 2.3f), new(0, 1, 2.3f), 0.1f, Steel),
            Beam(new(1.1f, 0.3f, -0.8f), new(1.1f, 1.3f, -0.8f), 0.1f, Steel).Both());
        // Bombs fall from its belly.
        body.AddMuzzle(new(0, 0.7f, 0.4f), 90);
        // Rolls from -1.5 to 1.5 degrees and back. First and last key are equal, so the motion
        // closes without a jump.
        return Moves.InTheAir(body, 1.2f, move => move.Turn("body", (0, 0, 0, -1.5f), (0.6f, 0, 0, 1.5f), (1.2f, 0, 0, -1.5f)));
    }
}
