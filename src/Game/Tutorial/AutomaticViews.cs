namespace Kelvarn.Tutorial;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Something that comes up by itself.</summary>
/// <param name="Priority">The lowest comes first.</param>
public sealed record AutomaticView(string Id, int Priority, Action Show);

/// <summary>What waits to be shown. Nothing waits twice.</summary>
public sealed class AutomaticViews
{
    /// <summary>Seconds after which something is tried again that has failed.</summary>
    const double RestTime = 300;

    readonly List<AutomaticView> viewsToShow = [];

    /// <summary>When each may come again, by the clock that never stops.</summary>
    readonly Dictionary<string, double> pendingViews = [];

    static double Now => Stage.Current.Time.RealNow;

    /// <summary>Takes a name, unless somebody has it.</summary>
    public bool TryTake(string id)
    {
        if (Now < pendingViews.GetValueOrDefault(id))
            return false;
        pendingViews[id] = double.PositiveInfinity;
        return true;
    }

    /// <summary>The same may come again.</summary>
    public void Release(string id) => pendingViews.Remove(id);

    /// <summary>It has failed, and may come again in some minutes.</summary>
    public void Rest(string id) => pendingViews[id] = Now + RestTime;

    /// <summary>Has it shown when it is its turn. Its name is free again from then on.</summary>
    public void Add(string id, int priority, Action show) => viewsToShow.Add(new AutomaticView(id, priority, () =>
    {
        Release(id);
        show();
    }));

    /// <returns>Whether there was anything.</returns>
    public bool ShowNext()
    {
        if (viewsToShow.MinBy(view => view.Priority) is not { } next)
            return false;
        viewsToShow.Remove(next);
        Unasked.Open(next.Show);
        return true;
    }

    public void Clear()
    {
        viewsToShow.Clear();
        pendingViews.Clear();
    }
}
