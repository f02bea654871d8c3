/*
 * Checks the life of components on the stage: the order in which they are created, activated,
 * started, updated, deactivated and destroyed, and what happens when they fail, join, get replaced
 * or end each other on the way. Probe writes each of these events into a list shared by the test,
 * and the order of that list is what is compared. Its Happened callback lets a test step in at the
 * very moment of an event, while the stage is still going through the parts.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class StageTests : GameFixture
{
    [Fact]
    public void A_part_is_created_with_all_it_contains_and_started_before_its_first_frame()
    {
        List<string> life = [];
        var outer = Stage.Instantiate(() => new Probe(life, "outer")
        {
            Children = [new Probe(life, "inner") { Name = "inner" }],
        });
        // Each stage is finished for the whole tree before the next begins: nothing is activated
        // until all is created, and below nothing is updated until all is started. A part can
        // therefore rely on its children being there when it is activated.
        Assert.Equal(["outer created", "inner created", "outer activated", "inner activated"], life);

        life.Clear();
        Frames(1);
        Assert.Equal(["outer started", "inner started", "outer updated", "inner updated"], life);

        life.Clear();
        outer.Object.FindChild("inner")!.Active = false;
        Frames(1);
        Assert.Equal(["inner deactivated", "outer updated"], life);

        life.Clear();
        outer.Object.Destroy();
        // Children go before their parent. The inner part was switched off earlier and so is not
        // deactivated a second time.
        Assert.Equal(["inner destroyed", "outer deactivated", "outer destroyed"], life);
        Assert.False(outer.IsAlive);
        Assert.Empty(Stage.Roots);
    }

    [Fact]
    public void An_inactive_part_starts_when_it_is_first_shown()
    {
        List<string> life = [];
        var probe = Stage.Instantiate(() => new Probe(life, "it") { Active = false });
        Frames(1);
        Assert.Equal(["it created"], life);

        probe.Active = true;
        Frames(1);
        Assert.Equal(["it created", "it activated", "it started", "it updated"], life);
    }

    [Fact]
    public void A_frame_between_two_fixed_steps_knows_where_it_is()
    {
        Frames(1, seconds: 0.05);
        Assert.Equal(0.5f, Stage.Time.StepFraction, 0.01f);
    }

    [Fact]
    public void A_failing_part_stops_nobody_else()
    {
        using var log = Log.Capture();
        List<string> life = [];
        // Placed first, so that its failure comes before the good one has had its turn. It has no
        // name of its own, and the log shows that of its type instead.
        Stage.Instantiate(() => new Probe(life, "bad") { Fails = true });
        Stage.Instantiate(() => new Probe(life, "good"));
        Frames(1);
        Assert.Contains("good updated", life);
        Assert.Contains(log.Lines, line => line.Message.Contains("[Probe] failed on \"Probe\""));
    }

    [Fact]
    public void A_component_with_parts_of_its_own_can_join_an_object_that_is_there()
    {
        List<string> life = [];
        var holder = new SceneObject("holder");
        Stage.Place(holder);
        // The probe gives up the object it was made with: Object becomes the holder, and the child
        // moves over to it.
        var joined = holder.Add(new Probe(life, "outer") { Children = [new Probe(life, "inner")] });
        Assert.Same(holder, joined.Object);
        Assert.Single(holder.Children);
        Assert.Contains("inner created", life);
    }

    [Fact]
    public void A_new_scene_replaces_the_old_one_and_spares_what_is_persistent()
    {
        List<string> life = [];
        var kept = new SceneObject("kept") { IsPersistent = true };
        Stage.Place(kept);
        Stage.Load(() => new Probe(life, "first"));
        Frames(1);
        Stage.Load(() => new Probe(life, "second"));
        Frames(1);
        Assert.Equal("second updated", life[^1]);
        Assert.Contains("first destroyed", life);
        // The kept object was placed before either scene and still stands first, with the second
        // scene behind it.
        Assert.Equal([kept, Stage.Scene!.Object], Stage.Roots);
    }

    /// <summary>Which one ends the others, and when: each must still have its whole life, once.</summary>
    [Theory]
    [InlineData("first activated", "first")]
    [InlineData("second activated", "first")]
    [InlineData("first created", "first")]
    [InlineData("third destroyed", "first second")]
    [InlineData("second destroyed", "top")]
    [InlineData("second deactivated", "second")]
    public void Parts_may_end_each_other_while_they_come_and_go(string when, string ended)
    {
        using var log = Log.Capture();
        List<string> life = [];
        Dictionary<string, SceneObject> parts = [];
        void Happened(string what)
        {
            // Filters for the one event of the row. The call comes from inside the stage's own
            // pass, so the part is destroyed while its neighbours are being created, activated or
            // taken down.
            if (what != when)
                return;
            foreach (var name in ended.Split(' '))
                parts[name].Destroy();
        }
        Probe Make(string name)
        {
            var probe = new Probe(life, name) { Name = name, Happened = Happened };
            // Registered before the tree is placed, because "first created" already needs to find
            // its part while Place is running.
            parts[name] = probe.Object;
            return probe;
        }
        var top = Make("top");
        top.AddChildren(Make("first"), Make("second"), Make("third"));
        Stage.Place(top.Object);
        Frames(1);
        top.Object.Destroy();

        foreach (var name in parts.Keys)
        {
            Assert.Single(life, $"{name} created");
            Assert.Single(life, $"{name} destroyed");
            // A part ended before it was activated must have neither entry, one that was activated
            // must have both. With "first created" the first part may thus go from created
            // straight to destroyed.
            Assert.Equal(life.Contains($"{name} activated"), life.Contains($"{name} deactivated"));
        }
        // No row ends the third part or the top before the final Destroy, so the third must come
        // to life whatever befalls its neighbours.
        Assert.Single(life, "third activated");
        Assert.Empty(log.Lines);
        Assert.Empty(Stage.Roots);
    }

    [Fact]
    public void A_part_that_hides_the_whole_while_it_appears_leaves_nothing_running_inside()
    {
        List<string> life = [];
        Probe? top = null;
        void Hide(string what)
        {
            // The top starts inactive, so nothing is activated inside Instantiate and the variable
            // is assigned by the time this runs. It then switches the top off in the midst of its
            // own activation, before the second child has had its turn.
            if (what == "first activated")
                top!.Active = false;
        }
        top = Stage.Instantiate(() => new Probe(life, "top")
        {
            Active = false,
            Children = [new Probe(life, "first") { Happened = Hide }, new Probe(life, "second")],
        });
        top.Active = true;
        Frames(1);
        Assert.False(top.Active);
        Assert.DoesNotContain(life, what => what.EndsWith("updated", StringComparison.Ordinal));
    }

    /// <summary>
    /// Throws before it writes, so a failing probe leaves no "updated" entry. Updates do not go
    /// through Note and never reach Happened.
    /// </summary>
    sealed class Probe(List<string> life, string name) : Component, IUpdated
    {
        public bool Fails { get; init; }

        public Action<string> Happened { get; init; } = _ => { };

        public void Update()
        {
            if (Fails)
                throw new InvalidDataException();
            life.Add($"{name} updated");
        }

        protected override void Created() => Note("created");

        protected override void Started() => Note("started");

        protected override void Activated() => Note("activated");

        protected override void Deactivated() => Note("deactivated");

        protected override void Destroyed() => Note("destroyed");

        void Note(string what)
        {
            // Written before the callback, so that whatever the callback sets off stands after its
            // cause in the list.
            life.Add($"{name} {what}");
            Happened($"{name} {what}");
        }
    }
}
