namespace Kelvarn.Engine;

/// <summary>
/// Routines that belong to a component: the first step is taken at once, waits are in game time, and they end with the component
/// or when its object is switched off.
/// </summary>
sealed class ComponentRoutines
{
    readonly List<Running> running = [];
    readonly GameTime time;

    public ComponentRoutines()
    {
        time = Stage.Current.Time;
        Stage.Current.OnEach(Phase.Routines, () => Pass(late: false));
        Stage.Current.OnEach(Phase.LateRoutines, () => Pass(late: true));
    }

    /// <param name="rests">It goes on when its object is switched on again.</param>
    public ComponentRoutine Start(Component owner, IEnumerator<Wait> steps, bool rests = false)
    {
        var routine = new ComponentRoutine(owner, steps, rests);
        if (routine.Step(time))
            running.Add(new Running(routine, time.FrameCount));
        return routine;
    }

    void Pass(bool late)
    {
        for (var i = 0; i < running.Count; i++)
        {
            var (routine, startedIn) = running[i];
            // One that began in this frame had its step already.
            if (routine.IsRunning && startedIn != time.FrameCount && routine.IsDue(time, late))
                routine.Step(time);
        }
        running.RemoveAll(static each => !each.Routine.IsRunning);
    }

    readonly record struct Running(ComponentRoutine Routine, long StartedIn);
}

/// <summary>A component's routine while it runs.</summary>
public sealed class ComponentRoutine
{
    readonly Component owner;
    readonly bool rests;
    IEnumerator<Wait>? steps;
    double due;

    internal ComponentRoutine(Component owner, IEnumerator<Wait> steps, bool rests) =>
        (this.owner, this.steps, this.rests) = (owner, steps, rests);

    public bool IsRunning => steps is not null && owner.IsAlive && (rests || owner.Object.IsActive);

    public void Stop() => steps = null;

    internal bool IsDue(GameTime time, bool late) =>
        late == (steps!.Current.Kind == WaitKind.LateInFrame) && time.Now >= due && owner.Object.IsActive;

    internal bool Step(GameTime time)
    {
        var current = steps!;
        try
        {
            if (!current.MoveNext())
                steps = null;
        }
        catch (Exception error)
        {
            Log.Error($"[{owner.GetType().Name}] a routine failed on \"{owner.Object}\"", error);
            steps = null;
        }
        if (steps is not null)
            due = current.Current.Kind == WaitKind.Seconds ? time.Now + current.Current.Time : 0;
        return steps is not null;
    }
}
