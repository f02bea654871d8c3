namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The signs and colours by which the goods are known.</summary>
public static class Goods
{
    public static readonly Colour Oil = Colour.Hex("8F9BA8");
    public static readonly Colour Steel = Colour.Hex("9FB6C0");
    public static readonly Colour Silver = Colour.Hex("D9DDE0");

    public static Colour ColourOf(string item) => item switch
    {
        "oil" => Oil,
        "steel" => Steel,
        "silver" => Silver,
        "titanium" => Colour.Hex("8E9DB0"),
        "chromium" => Colour.Hex("D8E2E8"),
        "cobalt" => Colour.Hex("5B6BE0"),
        "uranium" => Colour.Hex("6FB83A"),
        "hydrogen" => Colour.Hex("4FC3D9"),
        _ => Palette.Amber,
    };

    /// <summary>Goods have a sign of their own name.</summary>
    public static string SignOf(string item) => item switch
    {
        "oil" or "steel" or "silver" or "gold" or "parts" => item,
        "valor" => "medal",
        "guild_currency" => "alliance",
        _ => "crate",
    };
}
