namespace Miravoll.Utility;

using Kelvarn.Engine;

/// <summary>The colours of words on buttons, and colours as text tags name them.</summary>
public static class UserInterfaceUtility
{
    public static Colour GetEnableTextColor() => new(50, 50, 50);

    public static Colour GetDisableTextColor() => new(96, 96, 96);

    /// <summary>"FF8000"; opacity is left out.</summary>
    public static string Color32ToHex(Colour colour) => $"{colour.R:X2}{colour.G:X2}{colour.B:X2}";
}
