namespace Kelvarn.Map;

using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Player;

/// <summary>What a mail tells of a squad that has dug in a war depot. Times are milliseconds, moments since 1970.</summary>
[Document]
public sealed partial record MiningReport(
    // Who drove it out; without an enemy when it stayed to the end.
    [SameMap] DepotBattleReport Battle,
    // The kind of depot.
    [Key("war_depot_key")] string TuningId,
    [Key("battle_start_time")] long Begin,
    [Key("mined_time")] long Mined,
    // How much faster it dug than alone, as a share.
    [Key("mined_bonus")] float Bonus,
    // The attacks that it beat off.
    [Key("defenses_count")] int Defences,
    // What it could dig out alone, by the names of the goods.
    [Key("capacities")] IReadOnlyDictionary<string, long> Capacities,
    [Key("resources_gathered")] IReadOnlyList<Reward> Gathered);
