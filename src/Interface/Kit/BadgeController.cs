namespace Kelvarn.UI;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;

/// <summary>Gives the part that it stands on a badge, made when there is first something to tell.</summary>
public sealed class BadgeController : Component
{
    const int HighestShown = 98;

    Badge? badge;
    bool isAllowed = true;
    bool hasNews;

    public Badge.BadgePosition Position { get; init; } = Badge.BadgePosition.TopRight;

    public Vector2 Offset { get; init; }

    /// <summary>Large where what waits is large, too.</summary>
    public float Size { get; init; } = Badge.Usual;

    /// <summary>Where the badge hangs, if not on its own part.</summary>
    public Element? BadgeContainer { get; init; }

    public void SetCount(int number)
    {
        var shown = Make();
        hasNews = number > 0;
        shown.Active = isAllowed && hasNews;
        shown.Text = number > HighestShown ? "99+" : number.ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>Something waits that can't be counted.</summary>
    public void SetExclamationPoint()
    {
        var shown = Make();
        shown.Active = hasNews = true;
        shown.Text = "!";
    }

    /// <summary>Tutorials hide what would lead the player away.</summary>
    public void ToggleBadge(bool active)
    {
        isAllowed = active;
        badge?.Active = active && hasNews;
    }

    Badge Make()
    {
        if (badge is not null)
            return badge;
        badge = new Badge(Size);
        badge.Load(Position, Offset);
        badge.Object.SetParent(BadgeContainer?.Object ?? Object);
        return badge;
    }
}
