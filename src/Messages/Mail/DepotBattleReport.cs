namespace Kelvarn.Mail;

using Kelvarn.Documents;

/// <summary>How a battle for a place in a war depot went, and who held its lane before and after.</summary>
[Document]
public sealed partial record DepotBattleReport(
    [SameMap] BattleReport Battle,
    // The lane and the place in it: "0_2".
    [Key("war_depot_slot_key")] string Slot,
    // "pve" for the computer's people.
    [Key("enemy_type")] string EnemyType,
    [Key("war_depot_report")] DepotLaneReport? Lane = null);

/// <summary>A lane by its places, as the reader sees it.</summary>
[Document]
public sealed partial record DepotLaneReport(
    [Key("war_depot_key")] string TuningId,
    [Key("initial_lane_data")] IReadOnlyDictionary<string, DepotLaneOccupant> Before,
    // One of the sides below.
    [Key("initial_lane_report")] IReadOnlyDictionary<string, string> SidesBefore,
    [Key("final_lane_data")] IReadOnlyDictionary<string, DepotLaneOccupant> After,
    [Key("final_lane_report")] IReadOnlyDictionary<string, string> SidesAfter,
    // When it began, in milliseconds since 1970.
    [Key("start_time")] long Begin = 0,
    // For which the one who dug there had come.
    [Key("dominant_guild")] string Alliance = "")
{
    public const string Own = "player";
    public const string Ally = "ally";
    public const string Enemy = "enemy";
    public const string Nobody = "none";
}

[Document]
public sealed partial record DepotLaneOccupant(
    [Key("player_guild_tag")] string AllianceTag,
    [Key("player_key")] long PlayerKey,
    [Key("player_name")] string PlayerName,
    [Key("strongest_hero")] string Hero,
    [Key("occupant_type")] string Type);
