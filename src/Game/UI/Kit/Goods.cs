namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The colours by which the goods are known.</summary>
public static class Goods
{
    public static readonly Colour Oil = Colour.Hex("8F9BA8");
    public static readonly Colour Steel = Colour.Hex("9FB6C0");
    public static readonly Colour Silver = Colour.Hex("D9DDE0");
}
