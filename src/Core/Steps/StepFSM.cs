/*
 * Start runs the first step, and each step reports back through OnCompleteStep, which either ends
 * the run with StepFailed or lets Advance start the next. A step may report from inside its own
 * Start, so these calls can nest. IsRunning guards it all: steps and shared values change only
 * while it is false, and reports that arrive then are dropped.
 */
namespace Kelvarn;

using System.Runtime.CompilerServices;

/// <summary>
/// Runs steps one after another and tells how far it is. After a failure it can start again, from the first step.
/// </summary>
public class StepFSM
{
    readonly List<(StepItem Step, Action? Completed)> steps = [];
    /// <summary>
    /// Each step gets this same dictionary, and it is not cleared between runs, so what a step
    /// writes is still there after a restart.
    /// </summary>
    readonly Dictionary<string, string> sharedValues = [];
    int currentStepIndex;
    /// <summary>
    /// Index of the last step, not their number: 2 for three steps. It is set anew by each Start.
    /// </summary>
    int maxStepIndex;

    public Event<(int Step, int Last, string Info)> StepStarted { get; } = new();

    public Event<(int Step, int Last, float Progress)> StepProgressed { get; } = new();

    public Event<(int Step, int Last)> StepCompleted { get; } = new();

    public Event<(int Step, int Last)> StepFailed { get; } = new();

    public bool IsRunning { get; private set; }

    /// <param name="completed">Called when the step has succeeded and the next one was started.</param>
    public void AddStep(StepItem step, Action? completed = null)
    {
        if (MayChange())
            steps.Add((step, completed));
    }

    public void AddSharedValue(string key, string value)
    {
        // A key that is there already makes Add throw.
        if (MayChange())
            sharedValues.Add(key, value);
    }

    public void Start()
    {
        if (!MayChange())
            return;
        if (steps.Count == 0)
        {
            Write(LogLevel.Warning, "Function cannot execute while StepFSM has no steps", nameof(Start));
            return;
        }
        IsRunning = true;
        currentStepIndex = 0;
        maxStepIndex = steps.Count - 1;
        StartStep();
    }

    public void Cancel()
    {
        if (!IsRunning)
        {
            Write(LogLevel.Warning, "Function cannot execute while StepFSM is not running", nameof(Cancel));
            return;
        }
        steps[currentStepIndex].Step.Cancel();
        // No event is raised for a cancelled run, and a later report from its step stops at the
        // IsRunning check in OnCompleteStep.
        IsRunning = false;
    }

    /// <param name="refused">The operation that can't be done now.</param>
    protected virtual void Write(LogLevel level, string message, string? refused = null) =>
        Log.Write(level, refused is null ? $"[StepFSM] {message}" : $"[StepFSM.{refused}] {message}");

    /// <summary>
    /// The compiler fills in the calling method's name, so the warning tells which operation was
    /// refused.
    /// </summary>
    bool MayChange([CallerMemberName] string operation = "")
    {
        if (IsRunning)
            Write(LogLevel.Warning, "Function cannot execute while StepFSM is running", operation);
        return !IsRunning;
    }

    void StartStep()
    {
        // Kept locally because a step that completes inside Start moves currentStepIndex on before
        // the catch block could run. If step 0 completes and then throws, its failure is reported
        // for 0 while 1 is current, and is rejected.
        var index = currentStepIndex;
        var step = steps[index].Step;
        StepStarted.Raise((index, maxStepIndex, step.Info));
        try
        {
            step.Start(index, sharedValues, OnCompleteStep, OnProgressStep);
        }
        catch (Exception error)
        {
            Write(LogLevel.Error, $"{step.GetType().Name} failed: {error}");
            OnCompleteStep(index, false);
        }
    }

    void OnProgressStep(float progress) => StepProgressed.Raise((currentStepIndex, maxStepIndex, progress));

    void OnCompleteStep(int completedStep, bool success)
    {
        Write(LogLevel.Info, $"CompletedStep: {completedStep} with currentStepIndex: {currentStepIndex}");
        if (completedStep != currentStepIndex)
        {
            Write(LogLevel.Error, $"CompletedStep: {completedStep} with unexpected currentStepIndex: {currentStepIndex}");
            return;
        }
        // After the last step the index stays where it is, so a second report from that step
        // passes the check above and is stopped here.
        if (!IsRunning)
            return;
        if (!success)
        {
            // Whoever hears of the failure may start again at once.
            IsRunning = false;
            StepFailed.Raise((completedStep, maxStepIndex));
            return;
        }
        Advance(completedStep);
        // Steps that complete at once nest, so their callbacks run in reverse: with two of them,
        // the second one's callback comes before the first one's.
        steps[completedStep].Completed?.Invoke();
    }

    void Advance(int completedStep)
    {
        var isLast = completedStep == maxStepIndex;
        // Set before the event, so that a listener to the last step's completion finds the machine
        // stopped and can call Start.
        IsRunning = !isLast;
        StepCompleted.Raise((completedStep, maxStepIndex));
        // A listener may have cancelled the rest, or started everything again after the last step.
        if (isLast || !IsRunning)
            return;
        currentStepIndex = completedStep + 1;
        StartStep();
    }
}
