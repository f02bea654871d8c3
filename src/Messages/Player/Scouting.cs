namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>
/// Which regions of each area the player has uncovered: sections of 16 by 16 regions, eight in a row, a bit for each region. A
/// section of the single byte 255 is open as a whole, one of any other single byte has nothing to say.
/// </summary>
[Document]
public sealed partial record UncoveredLand([Key("uncovered_regions")] IReadOnlyDictionary<string, IReadOnlyList<byte[]>>? Areas);

/// <summary>The scouts that the player has in the air.</summary>
[Document]
public sealed partial record Scouts([Key("fog_scouts")] IReadOnlyDictionary<string, Scout> All);

[Document]
public sealed partial record Scout([Key("state")] TimedState State, [Key("target_quad")] Tile? Region = null)
{
    public const string Scouting = "Scouting";
}

/// <summary>Sends a scout to a region of the fog.</summary>
[Script("fog_scout_send")]
public sealed partial record SendScout(
    [Key("region_x")] int X, [Key("region_y")] int Y, [Key("area_id")] string AreaId) : IScript<string>;

/// <summary>Hears what a scout has seen, who then is free again.</summary>
[Script("fog_scout_report")]
public sealed partial record ReportScout([Key("scout_id")] string ScoutId) : IScript<string>;

[Script("fog_scout_speedup")]
public sealed partial record SpeedUpScout(
    [Key("scout_id")] string ScoutId,
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>The places that the player marked, by area and tile, like 12_34.</summary>
[Document]
public sealed partial record Bookmarks([Key("bookmarks")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, Bookmark>>? Areas);

[Document]
public sealed partial record Bookmark(
    [Key("name")] string Name,
    // "Favorite", "Friend" or "Enemy".
    [Key("type")] string Type,
    [Key("timestamp")] long Timestamp,
    // What stood there: "player", "resource", ...
    [Key("tile_type")] string TileType = "",
    [Key("tile_meta")] MsgPackValue? TileMeta = null);

[Script("bookmark_tile")]
public sealed partial record BookmarkTile(
    [Key("x")] int X, [Key("y")] int Y, [Key("name")] string Name, [Key("area_name")] string AreaId, [Key("type")] string Type)
    : IScript<string>;

[Script("delete_bookmark")]
public sealed partial record DeleteBookmark([Key("x")] int X, [Key("y")] int Y, [Key("area_name")] string AreaId) : IScript<string>;
