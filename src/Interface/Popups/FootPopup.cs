namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A popup at the foot of the window, above the bar there. What it is about stays to be seen over it.
/// </summary>
public abstract class FootPopup<T> : Popup<T>
{
    /// <summary>Units of the window that stay lit below and above it.</summary>
    public const int CutDown = 100, CutUp = 230;

    /// <param name="above">What stays free over it, however much it has to tell.</param>
    protected FootPopup(float above = CutUp)
    {
        (Frame.Align, Frame.Padding) = (Anchor.Bottom, new Edges(12, above, 12, NavigationBar.Full + 12));
        AddChildren(Panel = new Panel { Close = Complete, Padding = 12, Spacing = 12 });
    }

    public override bool ShowsWorld => true;

    protected Panel Panel { get; }
}
