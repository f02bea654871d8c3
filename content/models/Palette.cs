/*
 * Holds the base colours as hex codes, mixes further ones from them, and offers Light and Dark for
 * shades of any colour. Static fields are set from top to bottom, so a mixed colour has to stay
 * below those it is mixed from.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;

/// <summary>The colours of the world. Everything is painted with these or a mix of two.</summary>
static class Palette
{
    public static readonly Colour Sand = Colour.Hex("8E7A58");
    public static readonly Colour Grass = Colour.Hex("68743E");
    public static readonly Colour Road = Colour.Hex("5C5B57");
    public static readonly Colour Concrete = Colour.Hex("B9B3A3");
    public static readonly Colour DarkConcrete = Colour.Hex("8F8A7C");
    public static readonly Colour Roof = Colour.Hex("4E5A5E");

    public static readonly Colour Olive = Colour.Hex("6B7346");
    public static readonly Colour DarkSteel = Colour.Hex("2B2D2A");
    public static readonly Colour Steel = Colour.Hex("A9ADB0");
    public static readonly Colour Rust = Colour.Hex("A65A33");
    public static readonly Colour Signal = Colour.Hex("D9A441");

    /// <summary>
    /// Glass is mixed from this, so a change here tints windows too.
    /// </summary>
    public static readonly Colour Own = Colour.Hex("2F6FC8");
    public static readonly Colour Enemy = Colour.Hex("C8452F");
    public static readonly Colour Ally = Colour.Hex("5F9A2F");
    public static readonly Colour Neutral = Colour.Hex("B9B4A4");

    /// <summary>Not a colour: a surface without opacity is shown in that of its owner.</summary>
    public static readonly Colour Side = new(255, 255, 255, 0);

    /// <summary>
    /// ModelWriter knows a window by exactly this colour; a lighter or darker shade of it gets no
    /// light by itself.
    /// </summary>
    public static readonly Colour Glass = Colour.Mix(Own, Colour.White, 0.6f);
    public static readonly Colour Wood = Colour.Mix(Rust, Sand, 0.6f);
    public static readonly Colour Leaf = Colour.Mix(Grass, DarkSteel, 0.25f);
    public static readonly Colour Skin = Colour.Mix(Rust, Concrete, 0.55f);

    /// <summary>
    /// White takes over the opacity of the colour, so a see-through one, and Side above all, keeps
    /// its own. A share of 0 changes nothing and 1 gives white.
    /// </summary>
    public static Colour Light(this Colour colour, float share) => Colour.Mix(colour, Colour.White with { A = colour.A }, share);

    public static Colour Dark(this Colour colour, float share) => Colour.Mix(colour, Colour.Black with { A = colour.A }, share);
}
