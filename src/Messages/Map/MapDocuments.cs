namespace Kelvarn.Map;

using Kelvarn.Documents;

/// <summary>A player's base as everybody sees it on the world map. Times are milliseconds since 1970.</summary>
[Document]
public sealed partial record BaseOnMap(
    [Key("name")] string Name,
    // Of the player.
    [Key("level")] int Level,
    // Of his command centre.
    [Key("hq_level")] int CommandCenterLevel,
    // None while he hasn't chosen one: the game then shows its own.
    [Key("commander_hero")] string? CommanderKey,
    // The id of his alliance.
    [Key("alliance_name")] string AllianceId,
    [Key("adjacency")] AllianceOnMap? Alliance,
    [Key("shield_expiration_timestamp")] long ShieldExpiration);

/// <summary>How the map writes an alliance.</summary>
[Document]
public sealed partial record AllianceOnMap(
    [Key("adjacency_alliance_name")] string Name, [Key("adjacency_alliance_tag")] string Tag);

/// <summary>What an area tells of itself, among its properties.</summary>
[Document]
public sealed partial record AreaFacts([Key("area_name")] string Name, [Key("area_type")] string Map);
