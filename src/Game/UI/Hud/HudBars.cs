namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A bar that stands along the upper edge of the window.</summary>
public abstract class TopHud : Element;

/// <summary>A bar that stands along the lower edge of the window.</summary>
public abstract class BottomHud : Element
{
    /// <summary>Shows or hides the counts of what waits.</summary>
    public virtual void ToggleBadges(bool active) { }
}
