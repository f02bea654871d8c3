namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>What a mail tells of a squad that left a war depot. Times are milliseconds, moments since 1970.</summary>
[Document]
public sealed partial record MiningReport(
    [Key("x")] int X,
    [Key("y")] int Y,
    // The kind of depot.
    [Key("war_depot_key")] string TuningId,
    [Key("war_depot_slot_key")] string Slot,
    [Key("battle_start_time")] long Begin,
    [Key("mined_time")] long Mined,
    [Key("player_level")] int PlayerLevel,
    [Key("resources_gathered")] IReadOnlyList<Reward> Gathered,
    [Key("player_squad")] IReadOnlyDictionary<string, SquadUnit> Squad);
