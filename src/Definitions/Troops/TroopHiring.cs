namespace Kelvarn.Definitions;

/// <summary>
/// What troops cost players, and how long they take. Single precision and the order of the steps are part of the rules.
/// </summary>
public static class TroopHiring
{
    /// <summary>The highest tier that a player with these bonuses can have trained.</summary>
    public static int GetHighestTier(this TroopDefinition troop, Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(troop.InitialTier, "Tier", BonusesOf(troop, tables, bonuses));

    /// <summary>What one costs that a building trains; nothing when the tables know no such tier.</summary>
    public static List<InventoryItem> GetTrainingCost(
        this TroopDefinition troop, Tables tables, int level, int tier, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            Scale(
                tables,
                troop.CostRecipe,
                level,
                troop.TrainingLevelScalingFactor,
                troop.GetTier(tables, tier)?.ContractCostMultiplier),
            "Training_Cost",
            BonusesOf(troop, tables, bonuses));

    /// <summary>How long a building trains one.</summary>
    /// <param name="bonuses">Those of the player; none for the time that it takes everybody.</param>
    public static int GetTrainingSeconds(
        this TroopDefinition troop, Tables tables, int level, int tier, IReadOnlyDictionary<string, float>? bonuses = null)
    {
        var seconds = (troop.GetTier(tables, tier)?.ContractTimeMultiplier ?? 0)
            * (troop.TrainingTimeLevelStart + troop.TrainingTimeLevelStep * (level - 1));
        return (int)MathF.Round(bonuses is null
            ? seconds
            : ResearchBonusDefinition.ApplyBuff(seconds, "Training_Speed", BonusesOf(troop, tables, bonuses)));
    }

    /// <summary>What one costs that is offered for special operations. No bonus changes that.</summary>
    public static List<InventoryItem> GetSpecialOpsCost(this TroopDefinition troop, Tables tables, int level, int tier) => Scale(
        tables,
        troop.SpecialOpsCostRecipe,
        level,
        troop.OpsLevelScalingFactor,
        troop.GetTier(tables, tier)?.OpsContractCostMultiplier);

    public static TroopTierDefinition? GetTier(this TroopDefinition troop, Tables tables, int tier) =>
        tables.TroopTiers.Find($"{troop.TroopTier}_{tier}");

    static List<InventoryItem> Scale(Tables tables, string recipe, int level, float step, float? tier) =>
    [
        .. (tier is null ? [] : tables.Recipes.Get(recipe)?.Input ?? []).Select(part =>
            new InventoryItem(part.Id, (long)MathF.Round((step * (part.Count * (level - 1)) + part.Count) * tier!.Value), -1)),
    ];

    static Dictionary<string, List<ResearchBonus>> BonusesOf(
        TroopDefinition troop, Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.GetBonuses(tables, "Troop", bonuses, troop.Properties);
}
