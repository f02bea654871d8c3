namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Lingrel;

/// <summary>What records know only together with the tables, for code of the client.</summary>
public static class DefinitionExtensions
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    static IReadOnlyDictionary<string, float> Bonuses => PlayerSystem.Instance.PlayerBonuses.Bonuses;

    public static InventoryItemDefinition? GetDefinition(this InventoryItem item) => Tables.InventoryItems.Get(item.ItemName);

    public static InventoryItemDefinition? AsInventoryItemDefinition(this RecipeComponent component) =>
        Tables.InventoryItems.Get(component.Id);

    public static long GetInputHardCurrencyCost(this RecipeDefinition recipe) => recipe.GetInputHardCurrencyCost(Tables);

    public static ResearchDefinition? GetPreviousLevelDefinition(this ResearchDefinition definition) =>
        definition.GetPreviousLevelDefinition(Tables);

    /// <summary>What an ability can do, in the player's language.</summary>
    public static string GetEffectsLocalizationKeysString(this SpecialAbilityDefinition ability) =>
        string.Join(", ", ability.EffectLocalizationKeys.Select(Localization.Get));

    /// <summary>What a building of this level produces for the player; false when it produces nothing.</summary>
    public static bool TryGetGenerationInfo(this TuningBuildingLevel level, out GenerationInfo generation) =>
        level.TryGetGenerationInfo(Tables, Bonuses, out generation);

    /// <summary>How long the upgrade to this level takes the player.</summary>
    public static long GetUpgradeMilliSeconds(this TuningBuildingLevel level) => level.GetUpgradeMilliSeconds(Tables, Bonuses);

    /// <summary>What the upgrade to this level costs the player.</summary>
    public static List<InventoryItem> GetCostUpgrade(this TuningBuildingLevel level) => level.GetCostUpgrade(Tables, Bonuses);
}
