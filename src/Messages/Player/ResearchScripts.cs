namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Begins to research the next level of a slot.</summary>
[Script("research_upgrade_skill")]
public sealed partial record StartResearch(
    [Key("tree_key")] string TreeKey,
    [Key("skill_position")] string Slot,
    // Where it happens.
    [Key("building_id")] string BuildingId) : IScript<string>;

/// <summary>Shortens the research of a building with items from the inventory.</summary>
[Script("research_speedup")]
public sealed partial record SpeedUpResearch(
    // How many of each item.
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    // Whether to pay for the items that the player lacks.
    [Key("buy")] bool Buy,
    [Key("building_id")] string BuildingId) : IScript<string>;
