namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>What things cost in the store and what one gets for it. Whoever shows, checks or takes a price finds it here.</summary>
public static class StorePrices
{
    public static bool IsOnSale(this StoreBundlesDefinition bundle, Tables tables, long now) =>
        bundle.FlashSales.Any(sale => tables.FlashSales.Get(sale)?.IsFlashSaleActive(now) == true);

    public static bool IsPriceReduced(this StoreBundlesDefinition bundle, Tables tables, long now) =>
        bundle.SaleAmountDisplay > 0 && bundle.Cost.SaleSkuAmount > 0 && bundle.IsOnSale(tables, now);

    public static bool AreBonusItemsAdded(this StoreBundlesDefinition bundle, Tables tables, long now) =>
        bundle.BonusAmountDisplay > 1 && bundle.IsOnSale(tables, now);

    /// <summary>The price of one; nothing when it isn't for sale.</summary>
    public static InventoryItem? GetPrice(this StoreBundlesDefinition bundle, Tables tables, long now) =>
        Make(bundle.Cost, bundle.IsPriceReduced(tables, now) ? bundle.Cost.SaleSkuAmount : bundle.Cost.SkuAmount);

    /// <inheritdoc cref="GetPrice(StoreBundlesDefinition, Tables, long)"/>
    public static InventoryItem? GetPrice(this StorePacksDefinition pack) => Make(pack.Cost, pack.Cost.SkuAmount);

    /// <summary>What is in one.</summary>
    public static IEnumerable<RecipeComponent> GetContents(this StoreBundlesDefinition bundle, Tables tables, long now)
    {
        var isMore = bundle.AreBonusItemsAdded(tables, now);
        return bundle.Items.Select(item => item.ParseAsRecipeComponent(isMore && item.SaleAmount > 0));
    }

    /// <summary>What it costs to have new goods in a shop now; nothing when that can't be had.</summary>
    /// <param name="level">How often that was paid since they came by themselves.</param>
    public static InventoryItem? GetRefreshPrice(this Tables tables, StoreDepartment department, StoreSubDepartment shop, int level)
    {
        var refresh = tables.StoreRefreshes.Find($"{shop.RefreshType}_{level}");
        // The rare goods can be changed as often as somebody pays for it.
        if (department.DepartmentTemplate == StoreDepartment.LTODepartment)
            refresh ??= tables.StoreRefreshes.Find($"{shop.RefreshType}_1");
        return tables.Recipes.Find(refresh?.CostKey ?? "")?.Input is [var cost, ..] ? cost.AsInventoryItem() : null;
    }

    static InventoryItem? Make(StoreCost cost, int amount) =>
        amount > 0 && cost.Type != StoreCost.IAP ? new InventoryItem(cost.Type, amount, 0) : null;
}
