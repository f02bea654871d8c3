/*
 * Serves what the player can own, buy or be given: inventory items, bundles, login rewards,
 * recipes and hero parts. Each call goes straight to one table in Tables, and a lookup by key can
 * return null. Grouping and filtering of items is left to the InventoryItems table, while the
 * sorted categories are put together here on each call.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

public sealed partial class DefinitionSystem
{
    public InventoryItemDefinition? GetInventoryItemDefinition(string key) => Tables.InventoryItems.Get(key);

    public IReadOnlyDictionary<string, InventoryItemDefinition> GetAllInventoryItemDefinitions() => Tables.InventoryItems;

    /// <summary>
    /// Matches on the value type, whereas GetInventoryItemsByItemType matches on the item type;
    /// both take a plain string, so the compiler won't notice a mix-up.
    /// </summary>
    public List<InventoryItemDefinition> GetInventoryItemsByValueType(string type) =>
        Tables.InventoryItems.GetInventoryItemsByValueType(type);

    public List<InventoryItemDefinition> GetInventoryItemsByItemType(string type) =>
        Tables.InventoryItems.GetInventoryItemsByItemType(type);

    public List<InventoryItemDefinition> GetPacksByValueType(string type) => Tables.InventoryItems.GetPacksByValueType(type);

    /// <summary>
    /// Every key leads to a list of items, not to a single one as in
    /// GetAllInventoryItemDefinitions.
    /// </summary>
    public Dictionary<string, List<InventoryItemDefinition>> GetClasifiedInventoryItemDefinition() =>
        Tables.InventoryItems.GetClasifiedInventoryItemDefinition();

    public InventoryCategoryDefinition? GetInventoryCategoryDefinition(string key) => Tables.InventoryCategories.Get(key);

    public IReadOnlyDictionary<string, InventoryCategoryDefinition> GetAllInventoryCategoryDefinitions() =>
        Tables.InventoryCategories;

    /// <summary>
    /// A new list on each call, so the caller may reorder it without touching the table. Categories
    /// go by rising Order, and those with equal Order stay as the table has them.
    /// </summary>
    public List<InventoryCategoryDefinition> GetSortedCategoryDefinitions() =>
        [.. Tables.InventoryCategories.Values.OrderBy(category => category.Order)];

    public InventoryTypeDefinition? GetInventoryTypeDefinition(string key) => Tables.InventoryTypes.Get(key);

    public IReadOnlyDictionary<string, InventoryTypeDefinition> GetAllInventoryTypeDefinitions() => Tables.InventoryTypes;

    /// <summary>
    /// Returns the products as a MsgPackMap instead of typed definitions, so the caller has to read
    /// the fields out of it.
    /// </summary>
    public MsgPackMap GetBankDefinitions() => Tables.Bank.Products;

    public BundleDropRateDefinition? GetBundleDropRateDefinition(string key) => Tables.BundleDropRates.Get(key);

    public IReadOnlyDictionary<string, BundleDropRateDefinition> GetAllBundleDropRateDefinitions() => Tables.BundleDropRates;

    public RewardBundleDefinition? GetRewardBundleDefinition(string key) => Tables.RewardBundles.Get(key);

    public IReadOnlyDictionary<string, RewardBundleDefinition> GetRewardBundleDefinitions() => Tables.RewardBundles;

    public DailyLoginDefinition? GetDailyLoginDefinition(string key) => Tables.DailyLogins.Get(key);

    public IReadOnlyDictionary<string, DailyLoginDefinition> GetAllDailyLoginDefinitions() => Tables.DailyLogins;

    public LoginBonusDefinition? GetLoginBonusDefinition(string key) => Tables.LoginBonuses.Get(key);

    public IReadOnlyDictionary<string, LoginBonusDefinition> GetLoginBonusDefinitions() => Tables.LoginBonuses;

    public RecipeDefinition? GetRecipeDefinition(string recipeId) => Tables.Recipes.Get(recipeId);

    public IReadOnlyDictionary<string, HeroPartDefinition> GetAllHeroPartsDefinitions() => Tables.HeroParts;

    /// <summary>
    /// The same parts as in GetAllHeroPartsDefinitions, without their keys and reachable by
    /// position.
    /// </summary>
    public IReadOnlyList<HeroPartDefinition> GetHeroPartsDefinitionList() => Tables.HeroParts.Values;

    public HeroPartDefinition? GetHeroPartsDefinition(string key) => Tables.HeroParts.Get(key);

    /// <summary>
    /// Uses the same table and key as GetHeroPartsDefinition and adds its own name to the lookup,
    /// which nameof keeps right when the method is renamed.
    /// </summary>
    public HeroPartDefinition? GetHeroPartDefaultDefinition(string key) =>
        Tables.HeroParts.Get(key, nameof(GetHeroPartDefaultDefinition));

    public HeroCollectionsDefinition? GetHeroCollectionsDefinition(string key) => Tables.HeroCollections.Get(key);
}
