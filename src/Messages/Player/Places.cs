namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Where the player's bases stand, by the area; the first is his home.</summary>
[Document]
public sealed partial record Places([Key("locations")] IReadOnlyDictionary<string, Place> Locations);

[Document]
public sealed partial record Place(
    // What players call the area.
    [Key("area_name")] string AreaName,
    // "home" for the first one.
    [Key("type")] string Type,
    // The map of the area.
    [Key("area_type")] string Map,
    [Key("x")] int X,
    [Key("y")] int Y);

[Document]
public sealed partial record Tile([Key("x")] int X, [Key("y")] int Y);
