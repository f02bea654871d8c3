namespace Kelvarn.Content.Portraits;

using Kelvarn.Engine;

/// <summary>Who the heroes are: one strong idea for each, seen from afar by its outline and one colour.</summary>
static partial class HeroPeople
{
    static readonly Colour
        gold = Colour.Hex("D9A441"), olive = Colour.Hex("59663A"), militia = Colour.Hex("476B2C"), sand = Colour.Hex("A98A5C"),
        rust = Colour.Hex("96502C"), navy = Colour.Hex("24406E"), legion = Colour.Hex("2F62A8"), leather = Colour.Hex("5A3B26"),
        black = Colour.Hex("1D1A1A");

    static readonly Dictionary<string,
        Person> all = NewMilitia.Concat(DuneRaiders).Concat(ArdentLegion).Concat(IronOrder).ToDictionary();

    /// <summary>Some are known; a name that nobody has described yet makes a face of its own.</summary>
    public static Person Find(string name, string faction) => all.GetValueOrDefault(name) ?? new Strangers(name, faction).Meet();
}
