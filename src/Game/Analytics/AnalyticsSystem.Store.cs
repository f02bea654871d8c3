/*
 * Reports purchases made with game currency and with money. Each report fills the shared attribute
 * map, adds prices through AddCosts or directly, and then passes the map to Telemetry. Successful
 * money purchases also go to the attribution service, from the same map.
 */
namespace Kelvarn.Analytics;

using System.Globalization;
using Kelvarn.Store;
using Quorvel.App;

/// <summary>Something that is sold for money.</summary>
/// <param name="Id">What the shop of the platform calls it.</param>
/// <param name="LocalizedPrice">In the money of the player's country.</param>
public sealed record MoneyProduct(string Id, double LocalizedPrice = 0, string CurrencyCode = "");

/// <summary>What players buy.</summary>
public sealed partial class AnalyticsSystem
{
    public void SpeedUpBought(IReadOnlyDictionary<string, long> items, StoreCost cost)
    {
        Fill();
        AddRewards(items);
        AddCosts(cost.Type, cost.SkuAmount);
        Telemetry.SpeedupBought(attributes);
    }

    public void StorePurchase(
        string departmentId, string subdepartmentId, IEnumerable<StoreItem> items, string currencyType, int currencyAmount)
    {
        Fill((DepartmentName, GetStorefrontActionKey(departmentId)), (SubDepartmentName, GetStorefrontActionKey(subdepartmentId)));
        AddCosts(currencyType, currencyAmount);
        // Must follow Fill, since the purchase takes the name of its first item only while the map
        // has no RewardName yet.
        CreateRewardsStorePurchase(items.Select(item => KeyValuePair.Create(item.Id, item.Amount)), attributes);
        Telemetry.StorePurchase(attributes);
    }

    /// <param name="bought">The name of what the player got.</param>
    public void InAppPurchaseSucceeded(MoneyProduct product, string bought)
    {
        const string iap = "IAP";
        Fill(
            ("Purchase_Date", NowAsText), ("IAP_Item", bought), ("Purchase_Value", product.LocalizedPrice),
            ("ISO_Currency_Code", product.CurrencyCode));
        // The map has to be complete by now, as it goes along with the revenue. When no
        // attribution system exists this call is skipped, and the purchase is still reported
        // below.
        AttributionSystem.Existing?.RecordRevenueEvent(
            iap, product.LocalizedPrice, product.CurrencyCode, attributes, AttributionSystem.ParameterType.Callback);
        Telemetry.IAPMade(attributes);
    }

    public void InAppPurchaseFailed(MoneyProduct product)
    {
        // Here the item is the product's id, whereas a successful purchase tells the name of what
        // the player got.
        Fill(("Purchase_Fail_Date", NowAsText), ("IAP_Item", product.Id), ("Purchase_Value", product.LocalizedPrice));
        Telemetry.IAPFail(attributes);
    }

    /// <summary>
    /// Service time in UTC; 0 milliseconds would read "01/01/1970 12:00 AM". The invariant culture
    /// keeps separators and AM/PM the same in every device language.
    /// </summary>
    static string NowAsText => DateTimeOffset.FromUnixTimeMilliseconds(Manager.ServerNowUtc)
        .ToString("MM/dd/yyyy h:mm tt", CultureInfo.InvariantCulture);

    void AddCosts(string currency, int amount)
    {
        MapSoftCurrencies(currency, amount, out var gold, out var blue, out var purple);
        // All three prices are written, with 0 for the currencies not used. A price in another
        // currency, such as steel, shows as three zeros.
        Add((GoldCost, gold), ("Purple_Cost", purple), ("Blue_Cost", blue));
    }
}
