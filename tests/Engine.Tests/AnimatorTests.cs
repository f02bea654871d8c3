/*
 * Checks that an animator moves the parts of an object, calls methods at set moments and passes
 * from state to state. Two clips serve both tests: Open runs once for a second, Turn loops every
 * 0.4 seconds. Make builds a Gate whose child "door" is what the tracks move and whose methods the
 * events call by name; what they say collects in Heard, in order.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class AnimatorTests : GameFixture
{
    static readonly MotionClip open = new("Open", 1)
    {
        Tracks = [new("door", TrackValue.Position, [0, 1], [Vector4.Zero, new(0, 2, 0, 0)])],
        Events = [new(0, nameof(Gate.Creak)), new(0.5f, nameof(Gate.Say), "half"), new(1, nameof(Gate.Say), "open")],
    };

    static readonly MotionClip turn = new("Turn", 0.4f)
    {
        Loops = true,
        Tracks = [new("door", TrackValue.Scale, [0, 0.4f], [Vector4.One, new(2, 2, 2, 0)])],
        Events = [new(0.2f, nameof(Gate.Say), "round")],
    };

    [Fact]
    public void A_clip_moves_its_parts_ends_exactly_and_calls_each_moment_once()
    {
        var gate = Make(new AnimatorState("Open", open) { Next = "Turn" }, new AnimatorState("Turn", turn));
        // Five frames of 0.1 seconds reach the middle of Open, where the door is halfway from 0 to
        // 2.
        Frames(5);
        Assert.Equal(1f, gate.Door.LocalPosition.Y, 3);
        Frames(5);
        Assert.Equal(2f, gate.Door.LocalPosition.Y);
        Assert.Equal(["creak", "half", "open"], gate.Heard);
        Assert.Equal("Turn", gate.Animator.Current);
        // 0.8 seconds are two rounds of Turn, so its moment at 0.2 comes twice.
        Frames(8);
        Assert.Equal(["creak", "half", "open", "round", "round"], gate.Heard);
    }

    [Fact]
    public void Triggers_and_flags_change_what_it_does()
    {
        var gate = Make(
            new AnimatorState("Turn", turn)
            {
                On = new Dictionary<string, string> { ["Alarm"] = "Open" },
                When = [("Calm", true, "Open")],
            },
            new AnimatorState("Open", open));
        Frames(1);
        gate.Animator.SetTrigger("Nothing");
        Assert.Equal("Turn", gate.Animator.Current);
        // A trigger acts within the call, with no frame in between.
        gate.Animator.SetTrigger("Alarm");
        Assert.Equal("Open", gate.Animator.Current);
        // Open lists no triggers or flags, so neither moves it, though this trigger is spelled
        // like a state.
        gate.Animator.SetTrigger("Turn");
        gate.Animator.SetFlag("Calm", true);
        Frames(1);
        Assert.Equal("Open", gate.Animator.Current);
    }

    Gate Make(params AnimatorState[] states)
    {
        var gate = Stage.Instantiate(() => new Gate());
        gate.Door.SetParent(gate.Object);
        gate.Animator = gate.Object.Add(new Animator(states));
        return gate;
    }

    sealed class Gate : Component
    {
        public Animator Animator { get; set; } = null!;

        public SceneObject Door { get; } = new("door");

        public List<string> Heard { get; } = [];

        public void Creak() => Heard.Add("creak");

        public void Say(string what) => Heard.Add(what);
    }
}
