/*
 * Declares the sample documents for DocumentTests, a garage and its tanks, with the key of each
 * member on its parameter.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;

/// <summary>
/// Tank defaults to Angry and not to the zero value Calm, so a missing mood tells a declared
/// default from a zeroed one.
/// </summary>
public enum Mood
{
    Calm,
    Angry,
}

[Document]
public sealed partial record Tank(
    [Key("name")] string Name,
    [Key("level")] int Level = 1,
    [Key("mood")] Mood Mood = Mood.Angry,
    [Key("speed")] float Speed = 1.5f,
    [Key("skin")] string? Skin = null);

[Document]
public sealed partial record Garage(
    [Key("owner")] long Owner,
    [Key("is_open")] bool IsOpen,
    [Key("heat")] float Heat,
    [Key("map")] byte[] Map,
    [Key("tanks")] IReadOnlyList<Tank> Tanks,
    [Key("best")] Tank Best,
    [Key("fuel")] IReadOnlyDictionary<string, double> Fuel,
    [Key("sold_at")] long? SoldAt = null,
    [Key("note")] MsgPackValue Note = default,
    [OtherKeys] IReadOnlyDictionary<string, Tank>? Visitors = null);
