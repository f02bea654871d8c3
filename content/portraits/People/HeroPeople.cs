namespace Kelvarn.Content.Portraits;

using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>Who the heroes are: one strong idea for each, seen from afar by its outline and one colour.</summary>
static partial class HeroPeople
{
    static readonly Colour
        gold = Colour.Hex("D9A441"), olive = Colour.Hex("59663A"), militia = Colour.Hex("476B2C"), sand = Colour.Hex("A98A5C"),
        rust = Colour.Hex("96502C"), navy = Colour.Hex("24406E"), legion = Colour.Hex("2F62A8"), leather = Colour.Hex("5A3B26"),
        black = Colour.Hex("1D1A1A");

    static readonly Build
        slender = new() { Width = 0.95f, Jaw = 0.89f, Chin = 0.87f, NoseLength = 0.85f, NoseWidth = 0.9f, Neck = 0.82f },
        sturdy = new()
        {
            Width = 1.06f, Jaw = 1.16f, Chin = 1.15f, NoseLength = 1.08f, NoseWidth = 1.28f, Neck = 1.38f, Brow = 1.1f,
        };

    static readonly Dictionary<string,
        Person> all = NewMilitia.Concat(DuneRaiders).Concat(ArdentLegion).Concat(IronOrder).ToDictionary();

    /// <summary>Some are known; a name that nobody has described yet makes a face of its own.</summary>
    public static Person Find(string name, string faction) => all.GetValueOrDefault(name) ?? new Strangers(name, faction).Meet();

    static Solid Feather(Colour colour, float lean) => Shapes.Plan(
        0.62f, colour, 0.01f, 0.25f, new(0.075f, 0.01f), new(0.075f, -0.01f), new(-0.075f, -0.01f),
            new(-0.075f, 0.01f)).Turn(x: 14, z: lean);
}
