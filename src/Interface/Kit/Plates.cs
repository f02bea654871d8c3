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
        Radius = 12,
        Edge = Palette.Night,
    };

    public static readonly Plate Field = new() { Top = Palette.Shade(45), Bottom = Palette.Shade(35), Edge = Palette.Edge };

    /// <summary>Behind the picture of a thing that stands on no ground of its own.</summary>
    public static readonly Plate Stage = new() { Top = Colour.Hex("6B7B80"), Bottom = Colour.Hex("3A4549"), Edge = Palette.Edge };

    public static readonly Plate Navigation = new() { Top = Colour.Hex("343D45"), Bottom = Colour.Hex("1D2225") };

    public static Plate Button(Tone tone) => buttons[(int)tone];
}
