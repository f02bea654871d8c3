namespace Kelvarn;

/// <summary>
/// One step of a <see cref="StepFSM"/>: it does its work in <see cref="Start()"/> and calls <see cref="Complete"/> once, there or
/// later. The machine runs the same object again after a restart, so a late answer to an earlier run must be dropped.
/// </summary>
public abstract class StepItem
{
    Action<int, bool>? completeAction;
    Action<float>? progressAction;

    /// <summary>Its place in the machine; -1 until it was first started.</summary>
    protected int index = -1;

    /// <summary>Set to false before <see cref="Complete"/> to report a failure.</summary>
    protected bool success;

    /// <summary>What all steps of the machine can read and write.</summary>
    protected Dictionary<string, string> values = [];

    /// <summary>The key of the text shown while it runs.</summary>
    public virtual string Info => "";

    public virtual void Cancel() { }

    protected virtual void Start() { }

    protected void Progress(float percent) => progressAction?.Invoke(percent);

    protected void Complete() => completeAction?.Invoke(index, success);

    internal void Start(
        int stepIndex, Dictionary<string, string> sharedValues, Action<int, bool> onComplete, Action<float> onProgress)
    {
        (index, values, completeAction, progressAction, success) = (stepIndex, sharedValues, onComplete, onProgress, true);
        Start();
    }
}
