namespace Kelvarn.Map;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>A tile that an alliance claims. Moments are milliseconds since 1970.</summary>
[Document]
public sealed partial record ControlTileOnMap(
    [Key("node_type")] string Kind,
    [Key("tuning_id")] string TuningId,
    [Key("owner")] long Owner,
    [Key("owner_count")] int OwnerCount,
    [Key("claim_count")] int ClaimCount,
    [Key("conquer_timestamp")] long Conquered,
    [Key("owner_name")] string OwnerName,
    [Key("attack_final_time")] long AttackEnd,
    // By the buildings that they hold.
    [Key("tanks")] IReadOnlyDictionary<string, ControlTileTank> Tanks,
    [Key("units")] IReadOnlyDictionary<string, ControlTileUnit> Units);

[Document]
public sealed partial record ControlTileTank([Key("id")] string TankId, [Key("instanceId")] string InstanceId);

[Document]
public sealed partial record ControlTileUnit([Key("platoon_id")] string PlatoonId, [Key("enabled")] bool IsEnabled);

/// <summary>The lookouts of a player.</summary>
[Document]
public sealed partial record HeldLookouts(
    // When he last found something there, by their keys on the map.
    [Key("control_tiles")] IReadOnlyDictionary<string, long> Emptied,
    // The one to which his people are on their way; 0 for none.
    [Key("control_tile_attacked")] long Goal = 0)
{
    /// <summary>So many a player can hold at a time.</summary>
    public const int Most = 3;

    /// <summary>The milliseconds after which there is something again.</summary>
    public const long Day = 86_400_000;
}

/// <summary>A factory that an alliance holds.</summary>
[Document]
public sealed partial record WarFactoryOnMap(
    [Key("node_type")] string Kind,
    [Key("tuning_id")] string TuningId,
    [Key("controlling_guild")] string ControllingGuild,
    [Key("conquer_ts")] long Conquered,
    [Key("next_reward_ts")] long NextReward,
    // By the keys of their players.
    [Key("squads")] IReadOnlyDictionary<string, StationedSquad> Squads);

[Document]
public sealed partial record StationedSquad(
    [Key("arrival_timestamp")] long Arrival, [Key("attack_state")] TimedState? AttackState = null);

/// <summary>Who defends a war factory for one player.</summary>
[Document]
public sealed partial record StationedSquadProfile(
    [Key("defender_name")] string Name,
    [Key("commander_key")] string CommanderKey,
    [Key("defender_level")] int Level,
    [Key("arrival_timestamp")] long Arrival,
    [Key("is_default")] bool IsDefault,
    [Key("arena")] string Arena,
    [Key("defender_key")] long DefenderKey,
    [Key("tuning_id")] string TuningId,
    [Key("defense_buildings")] IReadOnlyDictionary<string, StationedBuilding> Buildings,
    [Key("defense_slots")] IReadOnlyDictionary<string, StationedHero> Heroes);

[Document]
public sealed partial record StationedBuilding([Key("lvl")] int Level, [Key("type")] string Type);

[Document]
public sealed partial record StationedHero(
    [Key("type")] string Type, [Key("lvl")] int Level = 1, [Key("tier")] int Tier = 1, [Key("collection")] StationedCollection? Collection = null,
    // What is left of it, 0 to 1.
    [Key("hp")] float Health = 1);

[Document]
public sealed partial record StationedCollection([Key("level")] int Level);

/// <summary>What a client wants to know of a squad at a war factory.</summary>
[Script("battle_pvp_war_factory")]
public sealed partial record WarFactoryQuestion([Key("playerKey")] long PlayerKey, [Key("war_factory_key")] long WarFactoryKey)
    : IScript<WarFactoryAnswer>;

/// <summary>Nothing when nobody is there for that player.</summary>
[Document]
public sealed partial record WarFactoryAnswer([Key("profile")] StationedSquadProfile? Profile = null);

[Script("war_factory_conquer")]
public sealed partial record ConquerWarFactory(
    [Key("entity_key")] long EntityKey,
    [Key("platoons_ids")] IReadOnlyList<long> Platoons,
    [Key("heroes_ids")] IReadOnlyList<long> Heroes) : IScript<string>;

[Script("war_factory_reinforce")]
public sealed partial record ReinforceWarFactory(
    [Key("entity_key")] long EntityKey,
    [Key("platoons_ids")] IReadOnlyList<string> Platoons,
    [Key("heroes_ids")] IReadOnlyList<string> Heroes) : IScript<string>;

[Script("war_factory_remove_squad")]
public sealed partial record LeaveWarFactory([Key("entity_key")] long EntityKey) : IScript<string>;

[Script("control_tile_start_attack")]
public sealed partial record AttackControlTile([Key("control_tile_key")] long Key) : IScript<string>;

[Script("control_tile_defeat_battle")]
public sealed partial record LoseControlTileBattle([Key("control_tile_key")] long Key) : IScript<string>;

[Script("claim_control_tile")]
public sealed partial record ClaimControlTile([Key("control_tile_key")] long Key) : IScript<string>;

[Script("control_tile_collect_crate")]
public sealed partial record CollectControlTileCrate([Key("control_tile_key")] long Key) : IScript<Crate>;
