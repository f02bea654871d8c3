namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The shapes from which screens are built.</summary>
public static class Plates
{
    static readonly Plate[] buttons =
        [.. Enum.GetValues<Tone>().Select(tone => new Plate { Top = tone.Light(), Bottom = tone.Dark(), Cut = 10 })];

    /// <summary>What stands over the world or over another screen.</summary>
    public static readonly Plate Panel = new()
    {
        Top = Palette.Steel,
        Bottom = Palette.DarkSteel,
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Palette.Rim,
        Shadow = 12,
    };

    /// <summary>The upper part of a panel, inside its edge.</summary>
    public static readonly Plate PanelHeader = new()
    {
        Top = Palette.LightSteel,
        Bottom = Colour.Hex("333D43"),
        Rim = Palette.Rim,
        Cut = 11,
        CutsBelow = false,
    };

    /// <summary>The upper bar of a full screen.</summary>
    public static readonly Plate ScreenHeader = new()
    {
        Top = Palette.LightSteel,
        Bottom = Colour.Hex("333D43"),
        Base = Palette.Edge,
    };

    public static readonly Plate Screen = new() { Top = Palette.DarkSteel, Bottom = Palette.Night };

    /// <summary>A thing that can be picked: a card, a square button.</summary>
    public static readonly Plate Card = new()
    {
        Top = Palette.Steel,
        Bottom = Palette.DarkSteel,
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Palette.Rim,
    };

    /// <summary>A card on which something waits to be taken.</summary>
    public static readonly Plate Ready = new()
    {
        Top = Colour.Hex("5E8F35"),
        Bottom = Colour.Hex("365822"),
        Cut = 12,
        Edge = Palette.Edge,
        Rim = Palette.Green,
    };

    /// <summary>The edge of a card once more, over the picture on it.</summary>
    public static readonly Plate Frame = new() { Top = Colour.Clear, Bottom = Colour.Clear, Cut = 12, Edge = Palette.Edge };

    /// <summary>The frame around a chosen card.</summary>
    public static readonly Plate Chosen = new()
    {
        Top = Colour.Clear,
        Bottom = Colour.Clear,
        Cut = 12,
        Edge = Palette.Amber,
        EdgeWidth = 3,
    };

    public static readonly Plate Row = new() { Top = Palette.Shade(20), Bottom = Palette.Shade(20) };

    /// <summary>Behind small texts over the world.</summary>
    public static readonly Plate Chip = new() { Top = Palette.Shade(75), Bottom = Palette.Shade(75), Radius = 3 };

    public static readonly Plate Badge = new()
    {
        Top = Colour.Hex("DD4430"),
        Bottom = Colour.Hex("DD4430"),
        Radius = 20,
        Edge = Palette.Night,
    };

    public static readonly Plate Field = new() { Top = Palette.Shade(45), Bottom = Palette.Shade(35), Edge = Palette.Edge };

    /// <summary>Behind the picture of a thing that stands on no ground of its own.</summary>
    public static readonly Plate Stage = new() { Top = Colour.Hex("6B7B80"), Bottom = Colour.Hex("3A4549"), Edge = Palette.Edge };

    /// <summary>A few facts within a screen, a little lower than its ground.</summary>
    public static readonly Plate Tray = new() { Top = Palette.Shade(34), Bottom = Palette.Shade(22), Cut = 10 };

    /// <summary>Darkens the foot of a picture, so that words can be read there.</summary>
    public static readonly Plate Gloom = new() { Top = Colour.Clear, Bottom = Palette.Shade(85) };

    /// <summary>Lets a picture end in the ground of a screen: in its upper part, and in its lower.</summary>
    public static readonly Plate FadeToSteel = new() { Top = Colour.Clear, Bottom = Palette.DarkSteel };
    public static readonly Plate FadeToNight = new() { Top = Palette.Night.Fade(0), Bottom = Palette.Night };

    /// <summary>The player's side of a battle, and the other.</summary>
    public static readonly Plate Own = new() { Top = Palette.Blue, Bottom = Palette.DarkBlue };
    public static readonly Plate Enemy = new() { Top = Palette.Red, Bottom = Palette.DarkRed };

    public static readonly Plate Tab = new() { Top = Colour.Hex("2D363C"), Bottom = Palette.Bar };
    public static readonly Plate ChosenTab = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber };

    public static readonly Plate Navigation = new() { Top = Colour.Hex("343D45"), Bottom = Colour.Hex("1D2225") };

    public static Plate Button(Tone tone) => buttons[(int)tone];
}
