namespace Kelvarn.Convoys;

using System.Globalization;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;

/// <summary>What the player has on its way, by area and id.</summary>
[Document]
public sealed partial record Journeys(
    [Key("player_convoys")] IReadOnlyDictionary<string, IReadOnlyDictionary<string, Journey>> Areas,
    // How many he has ever sent: their ids are numbers that never come again.
    [Key("convoys_sent")] int Sent = 0);

/// <summary>What others may know of a player's journeys, by area and id.</summary>
[Document]
public sealed partial record SeenJourneys([OtherKeys] IReadOnlyDictionary<string, JourneysInArea>? Areas);

[Document]
public sealed partial record JourneysInArea([OtherKeys] IReadOnlyDictionary<string, Journey>? All);

/// <summary>Somebody or something on its way over the map, phase by phase.</summary>
[Document]
public sealed partial record Journey(
    // One of those below.
    [Key("type")] string Type,
    // The player at either end.
    [Key("source_key")] long SourceKey,
    [Key("target_key")] long TargetKey,
    [Key("source_x")] int SourceX,
    [Key("source_y")] int SourceY,
    [Key("target_x")] int TargetX,
    [Key("target_y")] int TargetY,
    [Key("states")] IReadOnlyList<TimedState> States,
    // A document by the type.
    [Key("data")] MsgPackValue? Cargo = null,
    // Grows with every change that others can see.
    [Key("version")] int Version = 0,
    // How many of its phases are over and done with.
    [Key("passed")] int Passed = 0)
{
    public const string Gathering = "resource_gather";
    public const string BattleReturn = "battle_return";
    public const string BailedOut = "bailed_out";
    public const string Attack = "battle_attack";
    public const string WarDepotReturn = "war_depot_return";

    // The names of its phases.
    public const string ToTile = "travel_to_tile";
    public const string AtTile = "gathering";
    public const string ToHome = "travel_to_home";

    /// <summary>It has arrived, and waits for whoever takes what it brings.</summary>
    public bool IsOver(long now) => States.Count == 0 || States[^1].IsOver(now);

    /// <summary>All that comes of its arrival has come, so it may end.</summary>
    public bool HasArrived => Passed >= States.Count;

    /// <summary>What things on the map call it.</summary>
    public string NameOnMap(long player, string id) => string.Create(CultureInfo.InvariantCulture, $"{player}_{id}_{Version}");

    public T GetCargo<T>() where T : IDocument<T> => (Cargo ?? default).Document<T>();

    public Journey Carrying(IDocument cargo) => this with { Cargo = new MsgPackValue(Document.ReadValue(Document.ToBytes(cargo))) };
}

/// <summary>What a squad brings home from a battle.</summary>
[Document]
public sealed partial record BattleCargo(
    [Key("battle_id")] string BattleId,
    [Key("battle_type")] string BattleType,
    [Key("enemy_name")] string EnemyName = "",
    [Key("enemy_guild")] string EnemyAlliance = "",
    [Key("enemy_commander_key")] string EnemyCommander = "",
    [Key("enemy_level")] int EnemyLevel = 0,
    // By their places in the battle.
    [Key("offense_heroes")] IReadOnlyDictionary<string, SquadUnit>? Heroes = null,
    [Key("offense_platoons")] IReadOnlyDictionary<string, SquadUnit>? Platoons = null,
    [Key("battle_reward")] Crate? Reward = null,
    [Key("loot_items")] IReadOnlyList<Reward>? Loot = null);

/// <summary>A hero or a platoon on the way, or in its place in a base.</summary>
[Document]
public sealed partial record SquadUnit(
    // The key of its definition.
    [Key("type")] string Type,
    [Key("lvl")] int Level = 1,
    [Key("count")] int Count = 0,
    [Key("tier")] int Tier = 1,
    // From 0 to 1.
    [Key("hp")] float Health = 1,
    [Key("collection")] HeroCollection? Collection = null);

/// <summary>What a truck gathers.</summary>
[Document]
public sealed partial record TruckCargo(
    [Key("capacity")] int Capacity,
    // The field's row in the table of fields.
    [Key("target_tile_tuning")] string Field,
    // For each millisecond.
    [Key("rate")] float Rate,
    // The field on the map, and what the truck takes of it.
    [Key("target_tile")] long FieldKey = 0,
    [Key("load")] int Load = 0);

/// <summary>What a squad brings home from a war depot.</summary>
[Document]
public sealed partial record WarDepotCargo(
    // Whether the player was told how it went.
    [Key("sent_mail")] bool HasSentMail = true,
    [Key("offense_heroes")] IReadOnlyDictionary<string, SquadUnit>? Heroes = null,
    [Key("offense_troops")] IReadOnlyDictionary<string, SquadUnit>? Troops = null,
    [Key("loot_items")] IReadOnlyList<Reward>? Loot = null,
    [Key("gathered_resources")] IReadOnlyList<Reward>? Gathered = null,
    [Key("war_depot_tuning_id")] string TuningId = "",
    [Key("war_depot_slot_key")] string Slot = "",
    [Key("war_depot_group_id")] string DepotId = "",
    // Nothing for a squad that only waited for its turn.
    [Key("report")] MiningReport? Report = null,
    [Key("beaten")] bool IsBeaten = false);
