/*
 * Checks SonnRoutine, a static table of routines, and the routines and clocks that a component
 * starts for itself. The tests hand Steps to one of them, run frames and compare the entries it
 * left in the list with the frames in which its steps were due. The table is shared by the whole
 * process, so the first test relies on finding it without a size set or routines left over.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Sonnvik;

public sealed class RoutineTests : GameFixture
{
    readonly List<string> steps = [];

    /// <summary>
    /// An iterator runs nothing before its first MoveNext, so an entry tells when the routine was
    /// stepped, not when Steps was called. With n waits there are up to n + 1 entries: "a0@1" is
    /// the start in frame 1, "a1@2" what follows the first wait.
    /// </summary>
    IEnumerator<Wait> Steps(string name, params Wait[] waits)
    {
        steps.Add($"{name}0@{Stage.Time.FrameCount}");
        for (var i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            steps.Add($"{name}{i + 1}@{Stage.Time.FrameCount}");
        }
    }

    [Fact]
    public void A_table_keeps_its_size_until_it_is_made_anew()
    {
        using var log = Log.Capture();
        Assert.Equal((false, 10000), (SonnRoutine.isInit, SonnRoutine.maxRoutineCount));
        SonnRoutine.Init(2);
        SonnRoutine.Init(50);
        // The first Init has fixed the size at 2, so the third start finds no slot and is logged.
        for (var i = 0; i < 3; i++)
            SonnRoutine.StartRoutine(Steps("a", Wait.Frame));
        Assert.EndsWith("exceeded max value : 2", Assert.Single(log.Lines).Message);
        SonnRoutine.Reset();
        Frames(1);
        Assert.Equal((false, 0), (SonnRoutine.isInit, steps.Count));
        SonnRoutine.StartRoutine(Steps("b", Wait.Frame));
        Frames(1);
        Assert.Equal((10000, 1), (SonnRoutine.maxRoutineCount, steps.Count));
    }

    [Fact]
    public void A_change_of_the_kind_of_waiting_is_noticed_one_visit_later()
    {
        SonnRoutine.StartRoutine(Steps("a", Wait.Frame, Wait.For(0.25f), Wait.For(0.1f), Wait.Late, Wait.Frame));
        Frames(10);
        // Noticed in frame 3, counted from 4: 0.25 s are over in frame 6. The next timed wait follows without a gap.
        Assert.Equal(["a0@1", "a1@2", "a2@6", "a3@7", "a4@8", "a5@10"], steps);
    }

    [Fact]
    public void Slots_are_stepped_in_order_and_an_old_id_never_touches_a_new_routine()
    {
        var first = SonnRoutine.StartRoutine(Steps("a", Wait.Frame, Wait.Frame));
        SonnRoutine.StartRoutine(Steps("b", Wait.Frame, Wait.Frame));
        SonnRoutine.StopRoutine(first);
        // "c" takes the freed slot ahead of "b" and is stepped first, though it started last. Both
        // ids now share an index, so the second stop has to tell them apart by something else.
        var second = SonnRoutine.StartRoutine(Steps("c", Wait.Frame, Wait.Frame));
        SonnRoutine.StopRoutine(first);

        Assert.Equal(first.index, second.index);
        Assert.True(SonnRoutine.IsRoutineActive(second));
        Frames(1);
        Assert.Equal(["c0@1", "b0@1"], steps);
        Frames(3);
        Assert.Equal(0, SonnRoutine.activeRoutineCount);
    }

    [Fact]
    public void A_routine_ends_with_its_owner_even_while_paused_and_a_failing_one_alone()
    {
        using var log = Log.Capture();
        var owner = new SceneObject("owner");
        Stage.Place(owner);
        var owned = SonnRoutine.StartRoutine(owner, Steps("a", Wait.Frame));
        SonnRoutine.PauseRoutine(owned);
        SonnRoutine.StartRoutine(Failing());
        SonnRoutine.StartRoutine(Steps("b"));
        owner.Destroy();
        Frames(1);
        Assert.False(SonnRoutine.IsRoutineActive(owned));
        Assert.Equal(["b0@1"], steps);
        Assert.Single(log.Lines);

        // As an iterator it throws while being stepped in the frame, not in the call that hands it
        // over.
        static IEnumerator<Wait> Failing()
        {
            yield return Throw();
            static Wait Throw() => throw new InvalidDataException();
        }
    }

    [Fact]
    public void A_last_step_that_starts_another_routine_in_its_slot_leaves_that_running()
    {
        SRId self = default, next = default;
        self = SonnRoutine.StartRoutine(Replacing());
        Frames(1);
        Assert.Equal(self.index, next.index);
        Assert.True(SonnRoutine.IsRoutineActive(next));

        // Runs in the first frame, when self is already assigned. It frees its own slot, fills it
        // with the next routine and only then ends, so clearing the slot by index at its end would
        // kill the newcomer.
        IEnumerator<Wait> Replacing()
        {
            SonnRoutine.StopRoutine(self);
            next = SonnRoutine.StartRoutine(Steps("b", Wait.For(5)));
            yield break;
        }
    }

    [Fact]
    public void A_components_routine_steps_at_once_waits_in_game_time_and_ends_with_its_object()
    {
        var owner = Stage.Instantiate(() => new Owner());
        var routine = owner.StartRoutine(Steps("a", Wait.For(0.14f), Wait.Frame));
        Assert.Equal(["a0@0"], steps);
        // Three frames of 0.1 s at half speed make 0.15 s, the first sum beyond 0.14.
        Stage.Time.Scale = 0.5f;
        Frames(3);
        Assert.Equal(["a0@0", "a1@3"], steps);
        owner.Active = false;
        Frames(2);
        Assert.False(routine.IsRunning);
        Assert.Equal(2, steps.Count);
    }

    [Fact]
    public void What_is_done_every_so_often_rests_while_its_object_is_switched_off_and_then_goes_on()
    {
        var (owner, times) = (Stage.Instantiate(() => new Owner { Active = false }), 0);
        var clock = owner.Every(0.1f, () => times++);
        Frames(5);
        Assert.Equal(0, times);
        owner.Active = true;
        Frames(5);
        Assert.InRange(times, 2, 5);
        owner.Object.Destroy();
        Assert.False(clock.IsRunning);
    }

    sealed class Owner : Component;
}
