namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Lingrel;

/// <summary>What records know only together with the tables, for code of the client.</summary>
public static class DefinitionExtensions
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    public static InventoryItemDefinition? GetDefinition(this InventoryItem item) => Tables.InventoryItems.Get(item.ItemName);

    public static InventoryItemDefinition? AsInventoryItemDefinition(this RecipeComponent component) =>
        Tables.InventoryItems.Get(component.Id);

    public static long GetInputHardCurrencyCost(this RecipeDefinition recipe) => recipe.GetInputHardCurrencyCost(Tables);

    public static ResearchDefinition? GetPreviousLevelDefinition(this ResearchDefinition definition) =>
        definition.GetPreviousLevelDefinition(Tables);

    /// <summary>What an ability can do, in the player's language.</summary>
    public static string GetEffectsLocalizationKeysString(this SpecialAbilityDefinition ability) =>
        string.Join(", ", ability.EffectLocalizationKeys.Select(Localization.Get));
}
