namespace Kelvarn.Heroes;

using Kelvarn.Documents;

/// <summary>Takes a repaired hero back from the building that repaired him.</summary>
[Script("heroes_repair_complete")]
public sealed partial record CompleteHeroRepair(
    [Key("hero_id")] string HeroId, [Key("building_id")] string BuildingId) : IScript<string>;

/// <summary>Shortens the repair of a hero with items from the inventory.</summary>
[Script("heroes_repair_speedup")]
public sealed partial record SpeedUpHeroRepair(
    [Key("hero_id")] string HeroId,
    // How many of each item.
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    [Key("building_id")] string BuildingId,
    // Whether to pay for the items that the player lacks.
    [Key("buy")] bool Buy) : IScript<string>;

/// <summary>Shortens the repair of those who defend the base.</summary>
[Script("speedup_gate_repair")]
public sealed partial record SpeedUpGateRepair(
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps, [Key("buy")] bool Buy) : IScript<string>;
