namespace Kelvarn.Player;

using Kelvarn.Documents;
using Kelvarn.Map;

/// <summary>The battles that the player began and didn't end, by their ids.</summary>
[Document]
public sealed partial record OpenBattles([Key("battles")] IReadOnlyDictionary<string, OpenBattle> Battles);

[Document]
public sealed partial record OpenBattle(
    [Key("type")] string Type,
    // In milliseconds since 1970.
    [Key("start_time")] long StartTime,
    // The hero in each place.
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    // The troop in each place, with its level and tier.
    [Key("offense_platoons")] IReadOnlyDictionary<string, string> Platoons,
    // The mission or the kind of camp that is attacked, and its key on the map.
    [Key("tuning_id")] string Target = "",
    [Key("entity_key")] long TargetKey = 0,
    [Key("x")] int X = 0,
    [Key("y")] int Y = 0,
    [Key("attacker_power")] int AttackerPower = 0,
    [Key("defender_power")] int DefenderPower = 0,
    // Of a war depot, with the squad there that is attacked.
    [Key("group_id")] string Depot = "",
    [Key("squad_id")] int Squad = 0,
    // As it was when the battle began: it may go home meanwhile.
    [Key("squad")] DepotSquad? Defender = null,
    // Of a camp, how it stood when the battle began: it may fall to somebody else meanwhile, and its ruins be cleared away.
    [Key("camp")] CampOnMap? Standing = null,
    // The army is not the player's own: it costs him nothing.
    [Key("lent")] bool IsLent = false)
{
    public const string Base = "pvp_generic";
    public const string Camp = "pve_generic";
    public const string Campaign = "pve_campaign";
    public const string WarDepot = "war_depot";
}

/// <summary>An attack on the player's base.</summary>
[Document]
public sealed partial record ActiveAttack([Key("active_attack")] Attack? Attack = null);

[Document]
public sealed partial record Attack(
    [Key("attacker_key")] long? AttackerKey = null,
    [Key("attack_state")] TimedState? State = null,
    [Key("scouted_currencies")] IReadOnlyDictionary<string, long>? Scouted = null)
{
    /// <summary>The name of its state while it is fought.</summary>
    public const string Running = "Attacking";
}

/// <summary>When the player's base was last plundered, in milliseconds since 1970.</summary>
[Document]
public sealed partial record Damage([Key("last_damaged_timestamp")] long Since = 0);

/// <summary>The last battle that ended, and what it brought. Whoever didn't hear the answer may ask again.</summary>
[Document]
public sealed partial record LastBattle(
    [Key("last_battle")] string Id = "", [Key("last_battle_result")] string Result = "", [Key("last_battle_reply")] EndedBattle? Reply = null);

/// <summary>The battles that the player fought, the newest first.</summary>
[Document]
public sealed partial record BattleLog([Key("battle_log")] IReadOnlyList<FoughtBattle> Battles);

[Document]
public sealed partial record FoughtBattle(
    [Key("battle_type")] string? Type = null,
    [Key("battle_result")] string Result = "",
    // "defense" when the player was attacked.
    [Key("entry_type")] string Entry = "",
    // The levels of the heroes that fought, by their keys.
    [Key("heroes")] IReadOnlyDictionary<string, int>? Heroes = null,
    [Key("platoons_keys")] IReadOnlyList<string>? Platoons = null,
    [Key("timestamp")] long? Time = null,
    [Key("x")] int X = 0,
    [Key("y")] int Y = 0,
    [Key("attacker_power")] int AttackerPower = 0,
    [Key("defender_power")] int DefenderPower = 0,
    [Key("tuning_id")] string Target = "",
    [Key("enemy_guild")] string EnemyAlliance = "",
    [Key("enemy_guild_tag")] string EnemyAllianceTag = "",
    [Key("enemy_key")] long EnemyKey = 0,
    [Key("enemy_name")] string EnemyName = "",
    [Key("enemy_commander_key")] string EnemyCommander = "",
    [Key("enemy_level")] int EnemyLevel = 0,
    [Key("loot")] IReadOnlyDictionary<string, int>? Loot = null)
{
    public const string Defence = "defense";
    public const string Attack = "attack";
}
