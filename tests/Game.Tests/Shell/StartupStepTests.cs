/*
 * Plays a startup step through a StepFSM and checks when its outcome reaches the machine and when
 * a popup tells the player. The constructor starts a shared machine whose step adds each new run
 * to runs, so a test stands in for the work by calling Report, End or Fail on a run by index. The
 * machine's answers gather in ends, true for completed and false for failed. Popups are counted on
 * the stage after a few frames.
 */
namespace Kelvarn.Tests;

using Kelvarn.Shell;
using Kelvarn.UI;
using Quorvel;

public sealed class StartupStepTests : InterfaceFixture
{
    readonly List<bool> ends = [];
    readonly List<StartupStep.Run> runs = [];
    readonly StepFSM machine = new();

    public StartupStepTests()
    {
        Stage.Instantiate(() => new PopupSystem());
        machine.AddStep(new StartupStep("", "", ("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY"), runs.Add));
        machine.StepCompleted.Subscribe(this, _ => ends.Add(true));
        machine.StepFailed.Subscribe(this, _ => ends.Add(false));
        machine.Start();
    }

    [Fact]
    public void What_went_wrong_is_told_once_however_often_it_is_reported()
    {
        runs[0].End(Error.NET_CONN_FAILED);
        runs[0].End(Error.NET_CONN_FAILED);
        Frames(2);
        Assert.Single(Stage.Roots.SelectMany(root => root.FindAll<Popup>()));
        // The error alone does not end the step: the machine hears of the failure only through
        // Fail.
        Assert.Empty(ends);
        runs[0].Fail();
        Assert.Equal([false], ends);
    }

    [Fact]
    public void One_part_that_failed_makes_the_whole_fail_after_all_were_tried()
    {
        // The first of three parts fails, yet no popup may show after part 2. It comes with part
        // 3, although that one reports NONE.
        runs[0].Report(1, 3, Error.INVALID_DATA);
        runs[0].Report(2, 3, Error.NONE);
        Frames(2);
        Assert.Empty(Stage.Roots.SelectMany(root => root.FindAll<Popup>()));
        runs[0].Report(3, 3, Error.NONE);
        Frames(2);
        Assert.Single(Stage.Roots.SelectMany(root => root.FindAll<Popup>()));
    }

    [Fact]
    public void A_step_that_breaks_tells_so_and_begins_anew_when_the_player_has_read_it()
    {
        var attempts = 0;
        StepFSM broken = new();
        broken.AddStep(new StartupStep("", "", ("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY"), _ =>
        {
            attempts++;
            throw new InvalidOperationException();
        }));
        // Restarting from the failure handler ties the second attempt to the moment the failure is
        // told, which is inside Ok and not during the twenty frames before.
        broken.StepFailed.Subscribe(this, _ => broken.Start());
        using var log = Log.Capture();
        broken.Start();
        Frames(20);
        Assert.Equal(1, attempts);
        Stage.Roots.SelectMany(root => root.FindAll<GenericPopupController>()).Single().Ok();
        Assert.Equal(2, attempts);
    }

    [Fact]
    public void What_an_earlier_run_reports_late_goes_unheard()
    {
        // Cancel and Start make a second run, so runs[0] is now stale and runs[1] is the one that
        // counts.
        machine.Cancel();
        machine.Start();
        runs[0].End(Error.NONE);
        Assert.Empty(ends);
        runs[1].End(Error.NONE);
        Assert.Equal([true], ends);
    }

    [Theory]
    [InlineData(Error.NONE, 1)]
    [InlineData(Error.NET_CONN_FAILED, 0)]
    public void What_was_begun_ahead_is_told_in_its_turn(Error end, int completed)
    {
        var works = new List<StartupStep.Run>();
        var ahead = new StartupStep("", "", ("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY"), works.Add);
        StepFSM later = new();
        later.AddStep(ahead);
        later.StepCompleted.Subscribe(this, _ => ends.Add(true));
        ahead.Begin();
        works[0].End(end);
        Frames(2);
        Assert.Empty(ends);
        Assert.Empty(Stage.Roots.SelectMany(root => root.FindAll<Popup>()));
        later.Start();
        Frames(2);
        // The machine must take up the run begun ahead; a second entry would mean that the work
        // was done twice.
        Assert.Single(works);
        Assert.Equal(completed, ends.Count);
        // Success expects 1 - 1 = 0 popups, the error 1 - 0 = 1.
        Assert.Equal(1 - completed, Stage.Roots.SelectMany(root => root.FindAll<Popup>()).Count());
    }
}
