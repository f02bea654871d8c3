/*
 * Takes the body of an unarmed soldier without armour and gives it exercises in place of the
 * soldier's movements. Apart from Idle, each clip plays once, names no successor and calls a
 * method at its last moment, so the receiver of that call has to start the next one.
 */
namespace Kelvarn.Content.Models;

using static Palette;

/// <summary>
/// Somebody who still has to get fit. What he does next is decided by whoever watches him: his movements tell when they end.
/// </summary>
static class Recruit
{
    public static Sketch Build()
    {
        // Three clips share these angles, so PushUpStart ends in the pose in which PushUp begins
        // and ends and from which PushUpEnd rises.
        const float lying = 78, arms = -85;
        var body = Soldier.Build(new(Olive.Light(0.15f)) { IsArmoured = false, Headgear = Wood.Dark(0.4f) }).Body;
        // Keys of Move are places, not offsets: 0.86 is the height at which Soldier puts the hips,
        // and a 0 would sink him into the ground.
        return new Sketch(
            body,
            new Movement("PushUpStart", 0.9f, loops: false)
                .Move("body", (0, 0, 0.86f, 0), (0.9f, 0, 0.44f, -0.3f)).Turn("body", (0, 0, 0, 0), (0.9f, lying, 0, 0))
                .Turn("body/torso/arms", (0, 0, 0, 0), (0.9f, arms, 0, 0)).Call(0.9f, "PushUpTracker"),
            new Movement("PushUp", 1.1f, loops: false)
                .Move("body", (0, 0, 0.44f, -0.3f), (0.5f, 0, 0.24f, -0.3f), (1.1f, 0, 0.44f, -0.3f))
                .Turn("body", (0, lying, 0, 0), (0.5f, 87, 0, 0), (1.1f, lying, 0, 0))
                .Turn("body/torso/arms", (0, arms, 0, 0), (0.5f, -60, 0, 0), (1.1f, arms, 0, 0)).Call(1.1f, "PushUpTracker"),
            new Movement("PushUpEnd", 0.9f, loops: false)
                .Move("body", (0, 0, 0.44f, -0.3f), (0.9f, 0, 0.86f, 0)).Turn("body", (0, lying, 0, 0), (0.9f, 0, 0, 0))
                .Turn("body/torso/arms", (0, arms, 0, 0), (0.9f, 0, 0, 0)).Call(0.9f, "Rest"),
            new Movement("StarJump", 0.9f, loops: false)
                .Move(
                    "body",
                    (0, 0, 0.86f, 0), (0.15f, 0, 0.76f, 0), (0.42f, 0, 1.22f, 0), (0.72f, 0, 0.8f, 0), (0.9f, 0, 0.86f, 0))
                .Turn("body/left", (0, 0, 0, 0), (0.42f, 0, 0, -24), (0.8f, 0, 0, 0))
                .Turn("body/right", (0, 0, 0, 0), (0.42f, 0, 0, 24), (0.8f, 0, 0, 0))
                .Turn("body/torso/arms", (0, 0, 0, 0), (0.42f, -165, 0, 0), (0.9f, 0, 0, 0)).Call(0.9f, "StarJumpTracker"),
            new Movement("Idle", 2)
                .Turn("body/torso", (0, 0, 0, 0), (0.5f, 8, 0, 0), (1, 0, 0, 0), (1.5f, 8, 0, 0), (2, 0, 0, 0)));
    }
}
