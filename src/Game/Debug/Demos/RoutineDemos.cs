/*
 * Puts load on the routine scheduler and times frames. The first panel starts endless routines in
 * batches and keeps its own tallies, shown beside the scheduler's maxRoutineCount and set back to
 * 0 when everything is stopped. The second restarts a stopwatch in Update and stops it in
 * LateUpdate, while a routine passes the latest result at a slower pace to a row, to the Log event
 * and, if switched on, to the game's log.
 */
namespace Kelvarn.Debug;

using System.Diagnostics;
using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.UI;
using Sonnvik;

/// <summary>Starts routines by the hundred and counts them.</summary>
sealed class SonnRoutineSimple : DemoPart
{
    const int AtOnce = 100;

    readonly Row update = new() { Text = "Every frame" }, lateUpdate = new() { Text = "Late in the frame" }, combined = new() { Text = "Together" };
    /// <summary>
    /// Counted here and not asked of the scheduler: two taps on "Update" make 200. The routines
    /// don't end by themselves, so the tallies fall only in OnStopRoutines.
    /// </summary>
    int updateActive, lateUpdateActive;

    public SonnRoutineSimple() : base("ROUTINES")
    {
        AddChildren(
            update,
            lateUpdate,
            combined,
            Line(
                Button("Update", () => OnStartUpdateRoutines(AtOnce)),
                Button("Late update", () => OnStartLateUpdateRoutines(AtOnce)),
                Button("Stop all", OnStopRoutines)));
        Show();
    }

    public void OnStartUpdateRoutines(int count)
    {
        Start(count, Wait.Frame);
        updateActive += count;
        Show();
    }

    public void OnStartLateUpdateRoutines(int count)
    {
        Start(count, Wait.Late);
        lateUpdateActive += count;
        Show();
    }

    /// <summary>Also those of everybody else.</summary>
    public void OnStopRoutines()
    {
        SonnRoutine.StopRoutines();
        (updateActive, lateUpdateActive) = (0, 0);
        Show();
    }

    void Start(int count, Wait wait)
    {
        for (; count > 0; count--)
            SonnRoutine.StartRoutine(Object, Repeat(wait));
    }

    /// <summary>
    /// Yields the same wait for ever, which decides at what point of the frame the routine goes on.
    /// </summary>
    static IEnumerator<Wait> Repeat(Wait wait)
    {
        while (true)
            yield return wait;
    }

    void Show() => (update.Value, lateUpdate.Value, combined.Value) =
        ($"{updateActive}", $"{lateUpdateActive}", $"{updateActive + lateUpdateActive} / {SonnRoutine.maxRoutineCount}");
}

/// <summary>Measures how long the rest of a frame takes after its first step.</summary>
sealed class SonnRoutineTimer : DemoPart, IUpdated, ILateUpdated
{
    const float StartTime = 2, RefreshTime = 1;

    readonly Row shown = new() { Text = "Previous time" };
    readonly Stopwatch watch = new();
    TimeSpan previous;
    /// <summary>
    /// Tells "nothing measured yet" from a measured time of zero, which previous alone could not.
    /// </summary>
    bool hasMeasured;

    public SonnRoutineTimer() : base("TIME OF A FRAME") => AddChildren(
        shown, Line(Button("To the log", () => LogToConsole = !LogToConsole)));

    /// <summary>Carries milliseconds.</summary>
    public Event<float> Log { get; } = new();

    public bool LogToConsole { get; set; }

    public void Update()
    {
        // Until StartTime the watch stays still, LateUpdate returns early and hasMeasured remains
        // false, so the first frames of a run are left out.
        if (Stage.Current.Time.Now >= StartTime)
            watch.Restart();
    }

    public void LateUpdate()
    {
        if (!watch.IsRunning)
            return;
        watch.Stop();
        (previous, hasMeasured) = (watch.Elapsed, true);
    }

    protected override void Started() => StartRoutine(Refresh());

    IEnumerator<Wait> Refresh()
    {
        while (true)
        {
            // Only the newest measurement is read after each wait; those of the frames in between
            // are overwritten, not averaged.
            yield return Wait.For(RefreshTime);
            if (!hasMeasured)
                continue;
            var taken = string.Create(CultureInfo.InvariantCulture, $"{previous.TotalMilliseconds:0.00}ms");
            shown.Value = taken;
            // The full name is needed, because plain Log means this class's event here.
            if (LogToConsole)
                Kelvarn.Log.Info($"Previous time : {taken}");
            Log.Raise((float)previous.TotalMilliseconds);
        }
    }
}
