namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// An arrow over the edge of a list that is scrolled sideways: to the right as long as more follows there, then back to the left.
/// </summary>
public sealed class ScrollForMoreArrowController : Element
{
    /// <summary>How far the list is scrolled when hardly anything follows.</summary>
    const float THRESHOLD = 0.9f;

    readonly Sign scrollForMoreLeftArrow = new("left", 44) { Name = "Back", Place = Place.Left, Colour = Palette.Amber, Active = false };
    readonly Sign scrollForMoreRightArrow = new("right", 44) { Name = "More", Place = Place.Right, Colour = Palette.Amber };
    readonly ScrollView scrollRect;

    public ScrollForMoreArrowController(ScrollView list)
    {
        scrollRect = list;
        scrollRect.Scrolled += _ => CheckArrowState();
        AddChildren(scrollRect, scrollForMoreLeftArrow, scrollForMoreRightArrow);
    }

    public void CheckArrowState()
    {
        scrollForMoreRightArrow.Active = scrollRect.Share.X < THRESHOLD;
        scrollForMoreLeftArrow.Active = !scrollForMoreRightArrow.Active;
    }
}
