/*
 * Puts a bench, a spot for sparks and a worker side by side in a nameless world, and gives him
 * movements of his own. The worker is the body from Soldier.Build; the movements made there are
 * left behind. Work runs from ActionStart to Grind, which has no successor here, so ActionReset
 * must be started from outside to lead back to Idle. Knock, LookRound and Stretch return to Idle
 * by themselves.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// A worker with a grinder at his bench. He bends to his work, rises from it and whiles away the time as whoever watches him says.
/// </summary>
static class Grinder
{
    /// <summary>How far he leans over his bench, in degrees.</summary>
    const float Bent = 24;

    /// <summary>
    /// These have to match the names of the parts in Soldier.Build, or ModelWriter throws when it
    /// meets the clip.
    /// </summary>
    const string Torso = "body/torso", Arms = "body/torso/arms";

    /// <summary>
    /// Lies along z around its grip, as Outfit.Weapon asks, because Soldier puts it into the hands
    /// without turning it.
    /// </summary>
    static readonly Solid tool =
        Cylinder(0.055f, 0.34f, Signal.Dark(0.05f), 7).Turn(x: 90).At(0, 0.04f, -0.1f)
        + Cylinder(0.12f, 0.03f, Steel, 10).At(0, 0, 0.28f) + Box(0.05f, 0.05f, 0.16f, DarkSteel, 0).At(0, 0.03f, 0.2f);

    /// <summary>It hides his face.</summary>
    static readonly Solid mask =
        Cylinder(0.19f, 0.12f, DarkSteel, 8, chamfer: 0.03f).At(0, 0.8f, -0.01f)
        + Box(0.28f, 0.26f, 0.07f, DarkSteel, 0.03f).At(0, 0.6f, 0.16f) + Box(0.18f, 0.07f, 0.02f, Signal, 0).At(0, 0.72f, 0.2f);

    public static Sketch Build()
    {
        // The empty name makes ModelWriter leave this part out and start the paths at its
        // children.
        var world = new Part("");
        world.Add(new Part("bench", new Vector3(0.1f, 0, 1.05f))).Add(Bench());
        // Without a solid this becomes a bare node: a place and a tilt just above the girder.
        world.Add(new Part("sparks", new Vector3(0.1f, 0.98f, 0.86f)) { Tilted = 50 });
        world.Add(Soldier.Build(new(Rust.Dark(0.12f)) { IsArmoured = false, Weapon = tool, Hat = mask }).Body);
        // A key is a time followed by degrees about x, y and z: (0.5f, Bent, 0, 0) leans him 24
        // degrees forward after half a second. Clips that follow each other must agree at the
        // seam: ActionStart ends with a lean of 24 and arms at 8, where Grind and ActionReset
        // begin.
        return new Sketch(
            world,
            new Movement("Idle", 3).Turn(Torso, (0, 0, -4, 0), (1.5f, 3, 5, 0), (3, 0, -4, 0)).Turn(Arms, (0, 0, 0, 0)),
            new Movement("ActionStart", 0.5f, loops: false, next: "Grind")
                .Turn(Torso, (0, 0, 0, 0), (0.5f, Bent, 0, 0)).Turn(Arms, (0, 0, 0, 0), (0.5f, 8, 0, 0)),
            new Movement("Grind", 0.8f)
                .Turn(Torso, (0, Bent, -3, 0), (0.4f, Bent + 1, 4, 0), (0.8f, Bent, -3, 0)).Turn(Arms, (0, 8, 0, 0)),
            new Movement("ActionReset", 0.6f, loops: false, next: "Idle")
                .Turn(Torso, (0, Bent, 0, 0), (0.6f, 0, 0, 0)).Turn(Arms, (0, 8, 0, 0), (0.6f, 0, 0, 0)),
            // Does it hold? He knocks on it twice.
            new Movement("Knock", 1.9f, loops: false, next: "Idle")
                .Turn(Torso, (0, 0, 0, 0), (0.4f, 16, 0, 0), (1.5f, 16, 0, 0), (1.9f, 0, 0, 0))
                .Turn(Arms, (0, 0, 0, 0), (0.4f, -40, 0, 0), (0.55f, 12, 0, 0), (0.9f, -40, 0, 0), (1.05f, 12, 0, 0), (1.9f, 0, 0, 0))
                .Call(0.55f, "PlayAudio"),
            new Movement("LookRound", 3, loops: false, next: "Idle")
                .Turn(Torso, (0, 0, 0, 0), (0.7f, 0, 48, 0), (1.4f, 0, 48, 0), (2.2f, 0, -36, 0), (3, 0, 0, 0)),
            new Movement("Stretch", 2.2f, loops: false, next: "Idle")
                .Turn(Torso, (0, 0, 0, 0), (0.8f, -16, 0, 0), (1.5f, -16, 0, 0), (2.2f, 0, 0, 0))
                .Turn(Arms, (0, 0, 0, 0), (0.8f, -75, 0, 0), (1.5f, -75, 0, 0), (2.2f, 0, 0, 0)));
    }

    /// <summary>A girder on trestles, and what he has cut off it.</summary>
    static Solid Bench()
    {
        // The legs stand 0.6 apart and lean together towards the top. The crossbar ends at 0.76 +
        // 0.08 = 0.84, the height at which the girder lies.
        var trestle = Beam(new(0, 0, -0.3f), new(0, 0.8f, -0.06f), 0.07f, Wood) + Beam(new(0, 0, 0.3f), new(0, 0.8f, 0.06f), 0.07f, Wood)
            + Box(0.12f, 0.08f, 0.6f, Wood.Light(0.1f), 0).At(0, 0.76f, 0);
        return trestle.Row(2, x: 1.7f)
            + Box(2.6f, 0.05f, 0.34f, Rust.Light(0.05f), 0).Row(2, y: 0.19f).At(0, 0.84f, 0)
            + Box(2.6f, 0.18f, 0.08f, Rust.Dark(0.1f), 0).At(0, 0.86f, 0)
            + Box(0.5f, 0.08f, 0.12f, Steel, 0).Turn(y: 25).At(0.9f, 0, 0.7f) + Box(0.4f, 0.08f, 0.12f, Rust, 0).Turn(y: -40).At(0.3f, 0, 0.8f);
    }
}
