/*
 * Adds the item, recipe and reward tables to Tables, each with the function that turns a row into
 * its definition. GetContents joins two of them: a crate's key leads through its Contents to a
 * recipe, and a key that is no crate's is tried as that of a recipe.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public InventoryItemTable InventoryItems { get; } = new();

    public Table<InventoryCategoryDefinition> InventoryCategories { get; } =
        new("inventory_categories", "GetInventoryCategoryDefinition", row => new(row));

    public Table<InventoryTypeDefinition> InventoryTypes { get; } =
        new("inventory_types", "GetInventoryTypeDefinition", row => new(row));

    /// <summary>
    /// Costs of items and contents of crates are both keys into this table, so ItemAmounts.GetPrice
    /// and GetContents look here.
    /// </summary>
    public Table<RecipeDefinition> Recipes { get; } = new("recipes", "GetRecipeDefinition", row => new(row));

    public Table<RewardBundleDefinition> RewardBundles { get; } =
        new("rewardBundles", "GetRewardBundleDefinition", row => new(row));

    public Table<DailyLoginDefinition> DailyLogins { get; } =
        new("daily_login_rewards", "GetDailyLoginDefinition", row => new(row));

    public Table<LoginBonusDefinition> LoginBonuses { get; } = new("loginBonus", "GetLoginBonusDefinition", row => new(row));

    /// <summary>What is in a reward, given by the key of its crate or of a recipe whose output it is.</summary>
    public IReadOnlyList<RecipeComponent> GetContents(string reward) =>
        Recipes.Find(RewardBundles.Find(reward)?.Contents ?? reward)?.Output ?? [];
}
