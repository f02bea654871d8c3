namespace Kelvarn.Server;

using Kelvarn.Engine;

/// <summary>Waits for the first of several timers to end. Whoever is told then looks at all of them anew.</summary>
/// <param name="owner">It waits as long as this one lives.</param>
public class Ticker(ITickerHandler handler, Component owner)
{
    ComponentRoutine? waiting;

    /// <summary>Replaces the timers. Those that have ended or never run are left out.</summary>
    public void UpdateTicker(IEnumerable<Tickable> tickables)
    {
        waiting?.Stop();
        var first = tickables
            .Where(tickable => tickable.Timer.ValidTimer() && !tickable.Timer.IsExpired())
            .MinBy(tickable => tickable.Timer.FinalTime);
        waiting = first is null ? null : owner.StartRoutine(WaitFor(first));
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
