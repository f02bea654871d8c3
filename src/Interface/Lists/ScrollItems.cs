namespace Miravoll;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// Works on the items of the scroll view that it stands on. Their layout puts them in place once; from then on they stay where
/// they are put, whatever else is hidden or moved.
/// </summary>
public abstract class ScrollItems : Component
{
    /// <summary>Until then the owner has filled the view.</summary>
    protected const float SecondsToFill = 0.1f;

    ComponentRoutine? waiting;
    bool hasDisabledGridComponents;

    protected ScrollView? View { get; private set; }

    protected List<Box> Items { get; } = [];

    protected override void Started()
    {
        View = Object.Find<ScrollView>();
        if (View is null)
            Log.Error($"{GetType().Name} => No ScrollRect component found");
    }

    /// <summary>Follows the view, from the moment when the items are there.</summary>
    public abstract void OnScroll(Vector2 position);

    /// <summary>Sees to it that there are items.</summary>
    protected abstract IEnumerator<Wait> WaitForList();

    /// <summary>The items have their places for the first time.</summary>
    protected abstract void Measure(ScrollView view);

    /// <summary>Leaves the items to their layout again, and begins anew once that is done.</summary>
    protected void Restart()
    {
        waiting?.Stop();
        if (View is null)
            return;
        View.Scrolled -= OnScroll;
        if (hasDisabledGridComponents)
        {
            hasDisabledGridComponents = false;
            View.Content.Enabled = true;
            View.Content.Box.Size = Vector2.Zero;
        }
        waiting = StartRoutine(WaitForList());
    }

    protected void Listen(ScrollView view)
    {
        foreach (var item in view.Content.Object.Children)
            Items.Add(item.Box!);
        OnScroll(view.Share);
        view.Scrolled += OnScroll;
    }

    protected void DisableGridComponents(ScrollView view)
    {
        if (hasDisabledGridComponents)
            return;
        hasDisabledGridComponents = true;
        view.Box.Rebuild();
        var size = view.Content.Box.ActualSize;
        view.Content.Enabled = false;
        if (view.IsVertical)
            view.Content.Height = size.Y;
        if (view.IsHorizontal)
            view.Content.Width = size.X;
        Measure(view);
    }

    /// <summary>How far the middle of an item is from the middle of the view.</summary>
    protected static Vector2 PlaceOf(Box item, ScrollView view)
    {
        var place = view.Content.Object.LocalPosition + item.Owner.LocalPosition;
        return new Vector2(place.X, place.Y) - view.Box.Area.Center;
    }
}
