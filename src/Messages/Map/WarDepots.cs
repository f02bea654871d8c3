namespace Kelvarn.Map;

using System.Globalization;
using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>The war depots that concern the player, by area.</summary>
[Document]
public sealed partial record OwnWarDepots([Key("war_depots")] IReadOnlyDictionary<string, IReadOnlyList<string>>? Areas = null);

/// <summary>How a war depot stands. Moments are milliseconds since 1970.</summary>
[Document]
public sealed partial record WarDepot(
    // Its kind.
    [Key("type")] string Type,
    [Key("area_id")] string AreaId,
    [Key("tile_x")] int X,
    [Key("tile_y")] int Y,
    [Key("mined_time")] long Mined = 0,
    // When the enemy came last.
    [Key("reinforcement_time")] long LastWave = 0,
    [Key("looted_time")] long Looted = 0,
    // 0 while something is left in it.
    [Key("depleted_time")] long Depleted = 0,
    [Key("active")] bool IsActive = false,
    // When it is open; always without one.
    [Key("state")] TimedState? State = null,
    [Key("resources")] IReadOnlyDictionary<string, long>? Resources = null,
    // What is dug out of each resource, squad by squad.
    [Key("timelines")] IReadOnlyDictionary<string, IReadOnlyList<MiningSpan>>? Timelines = null,
    // By their ids and places, like 17_0_2.
    [Key("occupants")] IReadOnlyDictionary<string, DepotOccupant>? Occupants = null,
    // Who stands in which place, like occupant_0_2.
    [OtherKeys] IReadOnlyDictionary<string, long>? Places = null)
{
    public static string NameOfPlace(int lane, int slot) => string.Create(CultureInfo.InvariantCulture, $"occupant_{lane}_{slot}");

    public static string NameOfOccupant(long id, int lane, int slot) =>
        string.Create(CultureInfo.InvariantCulture, $"{id}_{lane}_{slot}");

    /// <summary>What requests call a place.</summary>
    public static string NameOfSlot(int lane, int slot) => string.Create(CultureInfo.InvariantCulture, $"{lane}_{slot}");

    /// <summary>What its group is called.</summary>
    public static string NameOf(string areaId, int x, int y) => string.Create(CultureInfo.InvariantCulture, $"{areaId}_WarDepot_{x}_{y}");
}

/// <summary>What a squad digs out of one resource, at an even pace.</summary>
[Document]
public sealed partial record MiningSpan(
    [Key("squad_id")] long SquadId,
    // For each millisecond.
    [Key("rate")] float Rate,
    [Key("initial")] long Begin,
    [Key("final")] long End,
    // All of it.
    [Key("allocated")] float Amount);

/// <summary>A squad in a war depot, described as the defenders of a base are.</summary>
[Document]
public sealed partial record DepotOccupant(
    [Key("squad_id")] long SquadId,
    [Key("retired_time")] long Retired,
    [Key("player_key")] long PlayerKey,
    [Key("player_guild_tag")] string AllianceTag,
    [Key("occupant_type")] string Type,
    [Key("rewards")] IReadOnlyList<Reward> Rewards,
    [Key("attacker_keys")] IReadOnlyList<long> Attackers,
    // What it has dug out, or will have.
    [Key("resources")] IReadOnlyDictionary<string, long> Resources,
    // When it digs, resource by resource.
    [Key("states")] IReadOnlyDictionary<string, TimedState> States,
    [Key("arena")] string Arena = "",
    [Key("battle_slot_capacity")] int SlotCapacity = 0,
    [Key("player_name")] string PlayerName = "",
    // The id of his alliance.
    [Key("player_guild")] string AllianceId = "",
    [Key("commander_key")] string CommanderKey = "",
    [Key("command_center_level")] int CommandCenterLevel = 0,
    [Key("player_lvl")] int PlayerLevel = 0,
    [Key("defense_bonuses")] IReadOnlyDictionary<string, float>? Bonuses = null,
    [Key("defense_buildings")] IReadOnlyDictionary<string, SquadUnit>? Buildings = null,
    [Key("defense_slots")] IReadOnlyDictionary<string, SquadUnit>? Defenders = null)
{
    public const string Computer = "pve";
    public const string Player = "player";

    public const string Mining = "Mining";
    public const string Reinforcing = "Reinforcing";
}

[Script("war_depot_get_data")]
public sealed partial record LookAtWarDepot([Key("area_id")] string AreaId, [Key("group_id")] string GroupId) : IScript<WarDepot>;

/// <summary>Sends a squad into a free place.</summary>
/// <param name="Heroes">The id of the hero in each place.</param>
/// <param name="Troops">Each troop with its level and tier: "Rifleman_3_1".</param>
[Script("war_depot_squad_assign")]
public sealed partial record SendToWarDepot(
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("x")] int X,
    [Key("y")] int Y,
    // The lane and the place in it: "0_2".
    [Key("slot_key")] string Slot,
    [Key("defense_buildings")] IReadOnlyDictionary<string, string> Buildings,
    [Key("defense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("defense_troops")] IReadOnlyDictionary<string, string> Troops) : IScript<string>;

/// <summary>Has another squad take the place of the player's own.</summary>
[Script("war_depot_squad_replace")]
public sealed partial record ReplaceInWarDepot(
    [Key("area_id")] string AreaId,
    [Key("x")] int X,
    [Key("y")] int Y,
    [Key("slot_key")] string Slot,
    [Key("defense_buildings")] IReadOnlyDictionary<string, string> Buildings,
    [Key("defense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("defense_troops")] IReadOnlyDictionary<string, string> Troops) : IScript<string>;

[Script("war_depot_squad_recall")]
public sealed partial record RecallFromWarDepot(
    [Key("area_id")] string AreaId, [Key("slot_key")] string Slot, [Key("x")] int X, [Key("y")] int Y) : IScript<string>;
