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
    [Key("shield_expiration_timestamp")] long ShieldExpiration,
    // Until then it shows its last level.
    [Key("hq_timestamp")] long CommandCenterSince = 0,
    [Key("last_damaged_timestamp")] long LastDamaged = 0,
    [Key("last_battle_stars")] int LastBattleStars = 0,
    [Key("active_attacks")] IReadOnlyDictionary<string, AttackOnMap>? Attacks = null,
    // By the kind of journey, the keys of those who come and go.
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyList<string>>? Convoys = null);

/// <summary>Somebody who attacks a base.</summary>
[Document]
public sealed partial record AttackOnMap(
    [Key("attacker_key")] long AttackerKey,
    [Key("attacker_location_x")] int X,
    [Key("attacker_location_y")] int Y,
    [Key("attack_initial_time")] long Begin,
    [Key("attack_final_time")] long End);

/// <summary>How the map writes an alliance.</summary>
[Document]
public sealed partial record AllianceOnMap(
    [Key("adjacency_alliance_name")] string Name,
    [Key("adjacency_alliance_tag")] string? Tag = null,
    // When its lookout is whole again.
    [Key("adjacency_lookout_repair_time")] long RepairTime = 0,
    [Key("adjacency_lookout_level")] int LookoutLevel = 0,
    // Until then the lookout shows its last level.
    [Key("adjacency_lookout_timestamp")] long LookoutSince = 0);

/// <summary>What an area tells of itself, among its properties.</summary>
[Document]
public sealed partial record AreaFacts([Key("area_name")] string Name, [Key("area_type")] string Map);
