namespace Kelvarn.Heroes;

using Kelvarn.Documents;

/// <summary>Takes a repaired hero back from the building that repaired him.</summary>
[Script("heroes_repair_complete")]
public sealed partial record CompleteHeroRepair(
    [Key("hero_id")] string HeroId, [Key("building_id")] string BuildingId) : IScript<string>;
