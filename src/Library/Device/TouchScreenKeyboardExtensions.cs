namespace XKCore;

using Kelvarn.UI;

/// <summary>The keyboard on the display of a phone.</summary>
public static class TouchScreenKeyboardExtensions
{
    /// <summary>How much of the display it covers, from below, in points of the window.</summary>
    public static float height => KelvKeyboard.GetArea().Height;
}
