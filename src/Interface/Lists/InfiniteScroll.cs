namespace Miravoll;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// Makes a few views an endless list: one that has left the scroll view at one end comes back at the other, and its owner fills it
/// with the entry that is due there.
/// </summary>
public sealed class InfiniteScroll : ScrollItems
{
    /// <summary>Shares of the whole way for each step of a slow scroll.</summary>
    const float Step = 0.02f;

    const float SecondsForStep = 1 / 30f;

    /// <summary>How much further than at the lower end a view goes at the upper one.</summary>
    const float Threshold = 100;

    readonly List<int> central = [];
    Action<int, int>? updateCallBack;
    Action<IReadOnlyList<int>>? visibleItemsChanged;
    ComponentRoutine? scrolling;
    int itemsIndexsMax;
    int showIndexMax;
    int bottomIndex;
    int topView;
    float recordOffsetY;
    float disableMarginY;

    /// <summary>There is a view to scroll: its owner can call <see cref="Reset"/>.</summary>
    public Event<InfiniteScroll> OnRegister { get; } = new();

    /// <summary>The entry in the uppermost view.</summary>
    public int TopIndex { get; private set; }

    /// <param name="callBack">Fills the view of this number with the entry of that.</param>
    /// <param name="totalItems">How many entries there are.</param>
    /// <param name="showTotal">How many views. They show the first entries already.</param>
    /// <param name="changedCallback">Is told which views are near the middle.</param>
    public void Reset(
        Action<int, int> callBack, int totalItems, int showTotal, Action<IReadOnlyList<int>>? changedCallback = null)
    {
        (updateCallBack, visibleItemsChanged) = (callBack, changedCallback);
        (showIndexMax, itemsIndexsMax) = (showTotal - 1, totalItems - 1);
        (TopIndex, bottomIndex, topView) = (0, showTotal - 1, 0);
        scrolling?.Stop();
        Restart();
    }

    /// <summary>Forgets the views.</summary>
    public void Close() => Items.Clear();

    /// <summary>Scrolls until an entry lies in the upper part of what can be seen. The last one is left where it is.</summary>
    public void TrySetIndexTop(int index, bool immediately, Action? callback = null)
    {
        if (index >= itemsIndexsMax)
        {
            callback?.Invoke();
            return;
        }
        var last = itemsIndexsMax - showIndexMax / 2;
        var top = Math.Min(Math.Max(index - showIndexMax / 4, 0), last);
        ScrollTo(last > 0 ? 1 - (float)top / last : 1, immediately, callback);
    }

    /// <param name="normalizedPosition">1 is the upper end, 0 the lower.</param>
    public void ScrollTo(float normalizedPosition, bool immediately, Action? callback = null)
    {
        scrolling?.Stop();
        scrolling = StartRoutine(Scroll(normalizedPosition, immediately ? 1 : Step, callback));
    }

    public override void OnScroll(Vector2 position)
    {
        if (View is not { } view || Items.Count == 0)
            return;
        DisableGridComponents(view);
        while (bottomIndex < itemsIndexsMax && PlaceOf(Items[topView], view).Y > disableMarginY + Threshold)
        {
            (TopIndex, bottomIndex) = (TopIndex + 1, bottomIndex + 1);
            Wrap(topView, -1, bottomIndex);
            topView = (topView + 1) % Items.Count;
        }
        for (var last = LastView; TopIndex > 0 && PlaceOf(Items[last], view).Y < -disableMarginY; last = LastView)
        {
            (TopIndex, bottomIndex) = (TopIndex - 1, bottomIndex - 1);
            Wrap(last, 1, TopIndex);
            topView = last;
        }
        TellCentral(view);
    }

    protected override void Started()
    {
        base.Started();
        if (View is not null)
            OnRegister.Raise(this);
    }

    protected override IEnumerator<Wait> WaitForList()
    {
        yield return Wait.For(SecondsToFill);
        if (View is not { } view || view.Content.Object.Children.Count < Math.Max(showIndexMax, 1))
            yield break;
        Items.Clear();
        Listen(view);
    }

    protected override void Measure(ScrollView view)
    {
        recordOffsetY = float.MaxValue;
        for (var i = 1; i < Math.Min(Items.Count, 3); i++)
            recordOffsetY = Math.Min(recordOffsetY, MathF.Abs(Items[i - 1].Position.Y - Items[i].Position.Y));
        if (Items.Count == 1)
            recordOffsetY = Items[0].Height + view.Content.Spacing;
        disableMarginY = recordOffsetY * Items.Count * 0.5f;
        var each = Items[0].Height;
        view.Content.Height = view.Content.Padding.Size.Y + view.Content.Spacing * itemsIndexsMax + each * (itemsIndexsMax + 1);
    }

    int LastView => (topView + Items.Count - 1) % Items.Count;

    void Wrap(int item, int way, int index)
    {
        Items[item].Position += new Vector2(0, way * recordOffsetY * Items.Count);
        updateCallBack?.Invoke(item, index);
    }

    void TellCentral(ScrollView view)
    {
        if (visibleItemsChanged is null)
            return;
        central.Clear();
        for (var i = 0; i < Items.Count; i++)
        {
            if (MathF.Abs(PlaceOf(Items[i], view).Y) < disableMarginY * 0.5f)
                central.Add(i);
        }
        visibleItemsChanged(central);
    }

    IEnumerator<Wait> Scroll(float to, float step, Action? callback)
    {
        if (View is not { } view)
            yield break;
        for (var at = 1 - view.Share.Y; MathF.Abs(to - at) > step; at = 1 - view.Share.Y)
        {
            Show(view, at + step * MathF.Sign(to - at));
            yield return Wait.For(SecondsForStep);
        }
        Show(view, to);
        yield return Wait.Frame;
        callback?.Invoke();
    }

    void Show(ScrollView view, float position)
    {
        view.Share = new(0, 1 - position);
        OnScroll(view.Share);
    }
}
