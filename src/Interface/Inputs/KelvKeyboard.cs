namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The keyboard on the display of a phone. A desktop has none, so it is never up and covers nothing.</summary>
public static class KelvKeyboard
{
    public static bool IsActive() => false;

    /// <summary>What it covers, in points of the window.</summary>
    public static Area GetArea() => default;
}
