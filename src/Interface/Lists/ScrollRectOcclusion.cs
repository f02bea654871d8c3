namespace Miravoll;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;

/// <summary>Switches off the items of a scroll view that can't be seen.</summary>
public sealed class ScrollRectOcclusion : ScrollItems
{
    const int MostTries = 50_000;

    Vector2 disableMargin;

    /// <summary>The content has been filled anew.</summary>
    public void Reset()
    {
        foreach (var item in Items)
            item.Owner.Active = true;
        Restart();
    }

    public override void OnScroll(Vector2 position)
    {
        if (View is not { } view || Items.Count == 0)
            return;
        DisableGridComponents(view);
        foreach (var item in Items)
        {
            var place = Vector2.Abs(PlaceOf(item, view));
            item.Owner.Active = (!view.IsVertical || place.Y <= disableMargin.Y)
                && (!view.IsHorizontal || place.X <= disableMargin.X);
        }
    }

    protected override IEnumerator<Wait> WaitForList()
    {
        yield return Wait.For(SecondsToFill);
        Items.Clear();
        for (var tries = 0; View!.Content.Object.Children.Count == 0; tries++)
        {
            if (tries > MostTries)
            {
                Log.Warning("ScrollRectOcclusion timed out.");
                yield break;
            }
            yield return Wait.For(SecondsToFill);
        }
        Listen(View);
    }

    protected override void Measure(ScrollView view) => disableMargin = view.Box.ActualSize / 2 + Items[0].ActualSize;
}
