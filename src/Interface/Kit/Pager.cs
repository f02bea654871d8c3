namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Pages side by side, of which one fills its place. A swipe leads to the next one.</summary>
public sealed class Pager : Element, IPointerDragged
{
    const float TurnTime = 0.25f;

    /// <summary>The share of its width that a swipe needs to turn the page.</summary>
    const float Enough = 0.15f;

    readonly Holder line;
    readonly List<Element> pages = [];
    float shown;
    (float Place, float Shown)? grabbed;

    public Pager()
    {
        Object.Add(new Mask());
        AddChildren(
            // Where a page has nothing to touch, it is swiped all the same.
            new Image { Inset = 0, Colour = Colour.Clear },
            line = new Holder { Place = Place.Fill });
    }

    /// <summary>Comes whenever another page is shown.</summary>
    public Action<int>? Turned { get; init; }

    public int Page { get; private set; }

    public int Count => pages.Count;

    /// <summary>Takes the place of all that were there, and begins with this page.</summary>
    public void Load(IReadOnlyList<Element> all, int page)
    {
        Tweens.Cancel(this);
        pages.ForEach(old => old.Object.Destroy());
        pages.Clear();
        pages.AddRange(all);
        pages.ForEach(each => each.Place = Place.Fill);
        line.AddChildren(all);
        Page = Math.Clamp(page, 0, Math.Max(Count - 1, 0));
        Show(Page);
    }

    public void TurnTo(int page)
    {
        page = Math.Clamp(page, 0, Math.Max(Count - 1, 0));
        Tweens.Cancel(this);
        Tweens.Value(this, shown, page, TurnTime, Show);
        if (page == Page)
            return;
        Page = page;
        Turned?.Invoke(page);
    }

    public bool TakesDrag(Vector2 way) => Count > 1 && MathF.Abs(way.X) > MathF.Abs(way.Y);

    public void DragStarted(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || Pointers.Current.Locate(pointer.Place, Box) is not { } place)
            return;
        Tweens.Cancel(this);
        grabbed = (place.X, shown);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (grabbed is { } from && Pointers.Current.Locate(pointer.Place, Box) is { } place)
            Show(Math.Clamp(from.Shown - (place.X - from.Place) / Box.ActualSize.X, -0.2f, Count - 0.8f));
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (grabbed is not { } from)
            return;
        grabbed = null;
        var way = shown - from.Shown;
        TurnTo(Page + (MathF.Abs(way) > Enough ? MathF.Sign(way) : 0));
    }

    protected override void SizeChanged() => Show(shown);

    /// <param name="page">Between two numbers, two pages can be seen.</param>
    void Show(float page)
    {
        shown = page;
        for (var i = 0; i < pages.Count; i++)
        {
            pages[i].Position = new((i - page) * Box.ActualSize.X, 0);
            pages[i].Active = MathF.Abs(i - page) < 1;
        }
    }
}

/// <summary>A dot for each of several pages. The one that is shown is amber, and a tap leads to another.</summary>
public sealed class PageDots : HorizontalLayout
{
    static readonly Plate dot = new() { Top = Colour.White, Bottom = Colour.White, Radius = 6 };

    public const float DotWidth = 26;

    readonly List<(Button Button, Image Mark)> dots = [];

    public PageDots()
    {
        (Height, Align) = (28, Anchor.Center);
    }

    public Action<int>? Chosen { get; init; }

    public void Show(int page, int count)
    {
        for (var i = dots.Count; i < count; i++)
        {
            var (index, mark) = (i, new Image(dot) { Size = new(12), TakesPointer = false });
            var button = new Button { Name = $"Page_{i + 1}", Size = new(DotWidth, 28), Clicked = () => Chosen?.Invoke(index) };
            button.Object.Add(new Image { Colour = Colour.Clear });
            button.AddChildren(mark);
            dots.Add((button, mark));
            AddChildren(button);
        }
        for (var i = 0; i < dots.Count; i++)
        {
            dots[i].Mark.Colour = i == page ? Palette.Amber : Palette.Quiet.Fade(0.7f);
            dots[i].Button.Active = i < count && count > 1;
        }
    }
}
