namespace Kelvarn.Definitions;

/// <summary>Something at home that some players do faster than others, or with a better yield, as their profiles count it.</summary>
/// <param name="Name">As profiles call it.</param>
/// <param name="Bonuses">The kinds of bonuses that make him better; of several the best counts.</param>
public sealed record HomeSkill(string Name, params IReadOnlyList<string> Bonuses)
{
    public static IReadOnlyList<HomeSkill> All { get; } =
    [
        new("construction_speed", "building_speed"),
        new("research_speed", "research_speed"),
        new("training_speed", "militia_training_speed", "raider_training_speed", "legion_training_speed"),
        new("oil_production", "oil_production"),
        new("steel_production", "steel_production"),
        new("silver_production", "silver_production"),
        new("convoy_gather_speed", "convoy_gathering"),
        new("scout_speed", "scout_speed"),
        new("repair_speed", "hero_repair"),
    ];
}
