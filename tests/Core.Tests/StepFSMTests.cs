/*
 * Drives StepFSM with steps that complete at once, wait for an answer or throw, and compares what
 * its events report. Listening subscribes to the four events and writes each as a line into heard,
 * while the captured log shows the calls that were refused. A step reports its end through
 * Complete; the machine then raises an event and starts the next step, or stops after a failure.
 */
namespace Kelvarn.Tests;

public sealed class StepFSMTests : IDisposable
{
    readonly List<string> heard = [];
    readonly Log.Captured log = Log.Capture();

    public void Dispose() => log.Dispose();

    [Fact]
    public void Steps_run_one_after_another_and_say_so()
    {
        var machine = Listening(new StepFSM());
        machine.AddSharedValue("server", "local");
        machine.AddStep(new Immediate("first"), () => heard.Add("action 0"));
        // An Immediate completes inside its own Start, so the second step runs entirely within the
        // completion of the first. The actions therefore come last and in reverse order, and the
        // machine has already stopped when the first of them runs.
        machine.AddStep(new Immediate("second"), () => heard.Add($"action 1, running {machine.IsRunning}"));

        machine.Start();

        Assert.Equal(
            [
                "started 0/1 first", "progressed 0/1 5", "completed 0/1",
                "started 1/1 second", "progressed 1/1 5", "completed 1/1", "action 1, running False", "action 0",
            ],
            heard);
    }

    [Fact]
    public void A_failed_machine_can_be_started_again_from_the_first_step()
    {
        var machine = Listening(new StepFSM());
        var (first, second) = (new Waiting(), new Waiting());
        machine.AddStep(first);
        machine.AddStep(second);

        machine.Start();
        first.Answer(true);
        second.Answer(false);
        Assert.False(machine.IsRunning);
        // The same two steps are used again, and the machine begins at step 0 rather than at the
        // one that failed.
        machine.Start();

        Assert.Equal(["started 0/1 ", "completed 0/1", "started 1/1 ", "failed 1/1", "started 0/1 "], heard);
    }

    [Fact]
    public void A_step_that_breaks_has_failed()
    {
        var machine = Listening(new StepFSM());
        machine.AddStep(new Broken());

        machine.Start();

        // The exception does not leave machine.Start: it is logged as an error and the step counts
        // as failed.
        Assert.Equal(["started 0/0 ", "failed 0/0"], heard);
        Assert.Contains(log.Lines, line => line.Level == LogLevel.Error && line.Message.Contains("no disk"));
    }

    [Fact]
    public void Late_and_cancelled_steps_are_not_heard()
    {
        var machine = Listening(new StepFSM());
        var (first, second) = (new Waiting(), new Waiting());
        machine.AddStep(first);
        machine.AddStep(second);

        machine.Start();
        first.Answer(true);
        // By now step 1 is the current one, so this second answer from step 0 is logged as an
        // error and does not move the machine on.
        first.Answer(true);
        Assert.Contains((LogLevel.Error, "[StepFSM] CompletedStep: 0 with unexpected currentStepIndex: 1"), log.Lines);

        machine.Cancel();
        // The step still answers after the cancellation, but no further event may follow.
        second.Answer(true);
        Assert.Equal(["started 0/1 ", "completed 0/1", "started 1/1 "], heard);
    }

    [Fact]
    public void Cancelling_between_two_steps_keeps_the_next_from_starting()
    {
        var machine = Listening(new StepFSM());
        machine.AddStep(new Immediate("first"));
        machine.AddStep(new Immediate("second"));
        // Cancels from within the event, so the machine has to look again whether it is still
        // running before it starts the second step.
        machine.StepCompleted.Subscribe(this, _ => machine.Cancel());

        machine.Start();

        Assert.DoesNotContain("started 1/1 second", heard);
    }

    [Fact]
    public void A_running_machine_takes_no_changes()
    {
        // Both types refuse in the same situations, Cancel before the start and AddStep after it.
        // They log the refusal instead of throwing, each in its own wording.
        foreach (var machine in new[] { new StepFSM(), new XKCore.StepFSM() })
        {
            machine.Cancel();
            machine.AddStep(new Waiting());
            machine.Start();
            machine.AddStep(new Waiting());
        }

        Assert.Equal(
            [
                "[StepFSM.Cancel] Function cannot execute while StepFSM is not running",
                "[StepFSM.AddStep] Function cannot execute while StepFSM is running",
                "[StepFSM] Function cannot execute while StepFSM is not running",
                "[StepFSM] Function cannot execute while StepFSM is running",
            ],
            log.Lines.Select(line => line.Message));
    }

    StepFSM Listening(StepFSM machine)
    {
        // Step and Last are indexes from zero, so two steps are reported as 0/1 and 1/1.
        machine.StepStarted.Subscribe(this, e => heard.Add($"started {e.Step}/{e.Last} {e.Info}"));
        // Multiplying by ten turns 0.5 into 5, which prints the same whatever decimal separator
        // the culture uses.
        machine.StepProgressed.Subscribe(this, e => heard.Add($"progressed {e.Step}/{e.Last} {e.Progress * 10}"));
        machine.StepCompleted.Subscribe(this, e => heard.Add($"completed {e.Step}/{e.Last}"));
        machine.StepFailed.Subscribe(this, e => heard.Add($"failed {e.Step}/{e.Last}"));
        return machine;
    }

    sealed class Immediate(string info) : StepItem
    {
        public override string Info => info;

        protected override void Start()
        {
            Progress(0.5f);
            Complete();
        }
    }

    /// <summary>
    /// Stays open after its start until the test calls Answer, which sets success before Complete
    /// so that the machine sees the outcome.
    /// </summary>
    sealed class Waiting : StepItem
    {
        public void Answer(bool isGood)
        {
            success = isGood;
            Complete();
        }
    }

    sealed class Broken : StepItem
    {
        protected override void Start() => throw new IOException("no disk");
    }
}
