namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// An arrow over the edge of a list that is scrolled sideways: to the right as long as more follows there, then back to the left. A
/// list that can be seen whole has none.
/// </summary>
public sealed class ScrollForMoreArrowController : Element, IUpdated
{
    /// <summary>How far the list is scrolled when hardly anything follows.</summary>
    const float THRESHOLD = 0.9f;

    const float Whole = 0.995f;

    readonly Holder scrollForMoreLeftArrow;
    readonly Holder scrollForMoreRightArrow;
    readonly ScrollView scrollRect;

    public ScrollForMoreArrowController(ScrollView list, float arrowSize = 44)
    {
        scrollRect = list;
        scrollForMoreLeftArrow = MakeArrow("Back", "left", Place.Left, arrowSize);
        scrollForMoreRightArrow = MakeArrow("More", "right", Place.Right, arrowSize);
        AddChildren(scrollRect, scrollForMoreLeftArrow, scrollForMoreRightArrow);
    }

    public void Update() => CheckArrowState();

    public void CheckArrowState()
    {
        var isLonger = scrollRect.Visible.X < Whole;
        scrollForMoreRightArrow.Active = isLonger && scrollRect.Share.X < THRESHOLD;
        scrollForMoreLeftArrow.Active = isLonger && !scrollForMoreRightArrow.Active;
    }

    /// <summary>With a dark edge, as it lies on pictures.</summary>
    static Holder MakeArrow(string name, string icon, Place place, float size) => new()
    {
        Name = name,
        Place = place,
        Size = new(size),
        Active = false,
        Children =
        [
            new Sign(icon, size * 1.25f) { Place = Place.Center, Colour = Palette.Edge },
            new Sign(icon, size) { Place = Place.Center, Colour = Palette.Amber },
        ],
    };
}
