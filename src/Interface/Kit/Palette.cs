namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Every colour of the interface.</summary>
public static class Palette
{
    public static readonly Colour Text = Colour.Hex("ECE7D8");
    public static readonly Colour Quiet = Colour.Hex("B9B4A4");
    public static readonly Colour Ink = Colour.Hex("2A1C08");

    public static readonly Colour Amber = Colour.Hex("F3B63F");
    public static readonly Colour DarkAmber = Colour.Hex("D98A1C");
    public static readonly Colour Green = Colour.Hex("8CC63F");
    public static readonly Colour DarkGreen = Colour.Hex("5F9A2F");
    public static readonly Colour Red = Colour.Hex("E0523C");
    public static readonly Colour DarkRed = Colour.Hex("B23A28");
    public static readonly Colour Blue = Colour.Hex("5AA8EA");
    public static readonly Colour DarkBlue = Colour.Hex("2F6FC8");
    public static readonly Colour Grey = Colour.Hex("7E8D93");
    public static readonly Colour DarkGrey = Colour.Hex("5A676E");

    public static readonly Colour Steel = Colour.Hex("39434A");
    public static readonly Colour DarkSteel = Colour.Hex("272F34");
    public static readonly Colour LightSteel = Colour.Hex("49555D");

    /// <summary>As far from <see cref="DarkSteel"/> in each colour, so that what runs from one to the other shows no coloured bands.</summary>
    public static readonly Colour Night = Colour.Hex("192126");
    public static readonly Colour Edge = Colour.Hex("0F1215");
    public static readonly Colour Rim = Colour.Hex("5B6C75");

    /// <summary>Behind a row of tabs.</summary>
    public static readonly Colour Bar = Colour.Hex("252C31");

    /// <summary>Large names over a picture.</summary>
    public static readonly Colour Cream = Colour.Hex("FFF3D0");

    /// <summary>Where light falls on gold.</summary>
    public static readonly Colour Gleam = Colour.Hex("FFE9A8");

    /// <summary>Laid over what is held down.</summary>
    public static readonly Colour Pressed = Colour.Hex("C4C4C4");

    /// <summary>Black at so many hundredths: inset rows, dimmers, the ground of texts over the world.</summary>
    public static Colour Shade(int percent) => Colour.Black.Fade(percent / 100f);
}

/// <summary>What a colour says: amber is the one thing to do next, grey the second choice, green go, red danger.</summary>
public enum Tone
{
    Amber,
    Grey,
    Green,
    Red,
    Blue,
}

public static class Tones
{
    public static Colour Light(this Tone tone) => tone switch
    {
        Tone.Amber => Palette.Amber,
        Tone.Green => Palette.Green,
        Tone.Red => Palette.Red,
        Tone.Blue => Palette.Blue,
        _ => Palette.Grey,
    };

    public static Colour Dark(this Tone tone) => tone switch
    {
        Tone.Amber => Palette.DarkAmber,
        Tone.Green => Palette.DarkGreen,
        Tone.Red => Palette.DarkRed,
        Tone.Blue => Palette.DarkBlue,
        _ => Palette.DarkGrey,
    };

    /// <summary>Letters that can be read on it.</summary>
    public static Colour Ink(this Tone tone) => tone is Tone.Amber or Tone.Green ? Palette.Ink : Palette.Text;
}
