/*
 * Gives each kind of ground, found by its AssetBundle name, the colours that LandForm blends: Main
 * and Second by noise, Rock by steepness.
 */
namespace Kelvarn.Map;

using Kelvarn.Engine;

/// <summary>The colours of each kind of ground: two that take turns, and that of its rocks.</summary>
sealed record GroundLook(Colour Main, Colour Second, Colour Rock)
{
    /// <summary>
    /// Must stay above the table: static fields are initialised in the order they are written, and
    /// the entries would otherwise take its default value.
    /// </summary>
    static readonly Colour stone = Colour.Hex("8B8880");

    static readonly Dictionary<string, GroundLook> all = new()
    {
        ["meadow"] = new(Colour.Hex("5C7438"), Colour.Hex("76823F"), stone),
        ["steppe"] = new(Colour.Hex("B09A45"), Colour.Hex("C0A64A"), stone),
        ["woodland"] = new(Colour.Hex("5C7038"), Colour.Hex("68793C"), Colour.Hex("7C7A72")),
        ["dunes"] = new(Colour.Hex("C7A66C"), Colour.Hex("D3B67E"), Colour.Hex("A97B52")),
        ["copper"] = new(Colour.Hex("A86F46"), Colour.Hex("B5805A"), Colour.Hex("95644A")),
        ["snow"] = new(Colour.Hex("D3DADC"), Colour.Hex("C2CDD2"), Colour.Hex("8C9296")),
        ["beach"] = new(Colour.Hex("CDB886"), Colour.Hex("D8C697"), stone),
        ["crops"] = new(Colour.Hex("7D6A40"), Colour.Hex("86734A"), stone),
        ["rock"] = new(Colour.Hex("7F7D75"), Colour.Hex("8E8B82"), stone),
        ["road"] = new(Colour.Hex("8C8250"), Colour.Hex("938856"), stone),
        ["river"] = new(Colour.Hex("B5A679"), Colour.Hex("AFA074"), stone),
        ["sea"] = new(Colour.Hex("9C9A78"), Colour.Hex("98967A"), stone),
        ["bridge"] = new(Colour.Hex("B5A679"), Colour.Hex("AFA074"), stone),
    };

    /// <summary>
    /// A name that is not in the table throws KeyNotFoundException, and LandForm asks for every
    /// palette entry of its map when constructed. A new kind of ground therefore needs its colours
    /// here first.
    /// </summary>
    public static GroundLook Of(MapPaletteEntry ground) => all[ground.AssetBundle];
}
