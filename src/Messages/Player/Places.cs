namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Where the player's bases stand, by the area; the first is his home.</summary>
[Document]
public sealed partial record Places(
    [Key("locations")] IReadOnlyDictionary<string, BaseSite> Locations,
    // Whether his base has lost its place, as the land has changed.
    [Key("evicted")] bool IsEvicted = false,
    [Key("eviction_data")] Eviction? Eviction = null);

[Document]
public sealed partial record BaseSite(
    // What players call the area.
    [Key("area_name")] string AreaName,
    // "home" for the first one.
    [Key("type")] string Type,
    // The map of the area.
    [Key("area_type")] string Map = "map_0",
    [Key("x")] int X = 0,
    [Key("y")] int Y = 0);

[Document]
public sealed partial record Tile([Key("x")] int X, [Key("y")] int Y);

/// <summary>How a base lost its place.</summary>
[Document]
public sealed partial record Eviction(
    [Key("old_area_id")] string OldAreaId,
    [Key("old_coord")] Tile? OldTile = null,
    // In milliseconds since 1970.
    [Key("eviction_ts")] long Timestamp = 0,
    [Key("type")] string Type = "");
