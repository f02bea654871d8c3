namespace Kelvarn.Server;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Waits for the first of several timers to end. Whoever is told then looks at all of them anew.</summary>
public sealed class Ticker(ITickerHandler handler)
{
    ComponentRoutine? waiting;

    /// <summary>Replaces the timers. Those that have ended or never run are left out.</summary>
    public void UpdateTicker(IEnumerable<Tickable> tickables)
    {
        ClientRoutineSystem.Instance.RemoveClientRoutine(waiting);
        var first = tickables
            .Where(tickable => tickable.Timer.ValidTimer() && !tickable.Timer.IsExpired())
            .MinBy(tickable => tickable.Timer.FinalTime);
        waiting = first is null ? null : ClientRoutineSystem.Instance.AddClientRoutine(WaitFor(first));
    }

    // The service's clock may be set meanwhile, and the machine may sleep: so it is looked at again and again.
    IEnumerator<Wait> WaitFor(Tickable tickable)
    {
        do
            yield return Wait.Frame;
        while (!tickable.Timer.IsExpired());
        handler.OnCompleteTickable(tickable);
    }
}
