namespace Kelvarn.Heroes;

using Kelvarn.Documents;

/// <summary>Begins to repair a hero in a building that has nobody else in it.</summary>
[Script("heroes_repair_hero")]
public sealed partial record RepairHero(
    [Key("hero_id")] string HeroId, [Key("building_id")] string BuildingId) : IScript<string>;

/// <summary>Gives a hero another place among those that wait for repair.</summary>
[Script("repairs_hero_reorder")]
public sealed partial record MoveRepair(
    [Key("instance_id")] string HeroId, [Key("index")] int Index) : IScript<string>;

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
