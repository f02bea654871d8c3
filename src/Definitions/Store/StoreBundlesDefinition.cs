namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>What lies on a shelf of the store: mostly one thing, with its price.</summary>
public sealed class StoreBundlesDefinition(Row row)
{
    public string Id { get; } = row.Key;
    public string Sale { get; } = row.Text("sale");

    /// <summary>By how many hundredths a sale lowers the price; above 0 where it does.</summary>
    public int SaleAmountDisplay { get; } = row.Int("sale_amount_display");

    public StoreCost Cost { get; } = StoreCost.ParseStoreCost(row["cost"]);
    public IReadOnlyList<StoreItem> Items { get; } = [.. row["items"].Items.Select(item => new StoreItem(item))];
    public IReadOnlyList<string> FlashSales { get; } = row.Links("flash_sales", "flash_sales");

    /// <summary>How many times as much a sale gives; above 1 where it does.</summary>
    public int BonusAmountDisplay { get; } = row.Int("bonus_amount_display");

    public string LocalizationKey { get; } = row.Text("localization_key");
    public string DescriptionLocalizationKey { get; } = row.Text("description_localization_key");
}

/// <summary>A time in which some things cost less or bring more. Times are milliseconds since 1970.</summary>
public sealed class FlashSaleDefinition(Row row)
{
    public string SaleKey { get; } = row.Key;
    public IReadOnlyList<string> Departments { get; } = [.. row["departments"].ItemsOrNone.Select(item => item.Value.ToString())];
    public string DescriptionLocalizationKey { get; } = row.Text("description_text");
    public string SaleNameLocalizationKey { get; } = row.Text("sale_name");
    public string SaleIcon { get; } = row.Art("sale_icon", AssetKinds.SaleBanners);
    public long StartTime { get; } = StoreTime.Read(row.Text("start_time"));
    public long EndTime { get; } = StoreTime.Read(row.Text("end_time"));

    public bool IsFlashSaleActive(long now) => StartTime < now && now < EndTime;
}

/// <summary>What it costs to have new goods in a department at once.</summary>
public sealed class StoreRefreshesDefinition(Row row)
{
    public string RefreshKey { get; } = row.Key;

    /// <summary>The key of the recipe that is the price.</summary>
    public string CostKey { get; } = row.Link("Cost_Refresh", "recipes");
}
