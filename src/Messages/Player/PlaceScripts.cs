namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Asks in which area the player's base belongs.</summary>
[Script("area_assignment")]
public sealed partial record AssignArea : IScript<AssignedArea>;

/// <summary>An area, and the tile in it when that is known.</summary>
[Document]
public sealed partial record AssignedArea(
    [Key("area_id")] string AreaId,
    // Its map.
    [Key("area_type")] string Map,
    [Key("x")] int? X = null,
    [Key("y")] int? Y = null);

/// <summary>Asks for this tile in the area that is entered.</summary>
[Document]
public sealed partial record EnterArea([Key("x")] int? X = null, [Key("y")] int? Y = null);

/// <summary>Where the player's base now stands.</summary>
[Document]
public sealed partial record EnteredArea([Key("location")] Tile? Location, [Key("area_type")] string Map);

[Script("join_map")]
public sealed partial record JoinMap : IScript<string>;

/// <summary>Moves the base to some free tile.</summary>
[Script("random_relocate")]
public sealed partial record RandomRelocate : IScript<string>;

[Script("targeted_relocate")]
public sealed partial record TargetedRelocate([Key("target")] Tile Target) : IScript<string>;

/// <summary>Moves the player to another area.</summary>
[Script("area_switch_request")]
public sealed partial record MigrateServer([Key("target_area_id")] string AreaId) : IScript<string>;

/// <summary>The player knows that his base lost its place.</summary>
[Script("clear_player_eviction_data")]
public sealed partial record ClearPlayerEvictionData : IScript<string>;
