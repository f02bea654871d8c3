namespace Kelvarn.Analytics;

using Kelvarn.Store;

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
        CreateRewardsStorePurchase(items.Select(item => KeyValuePair.Create(item.Id, item.Amount)), attributes);
        Telemetry.StorePurchase(attributes);
    }

    void AddCosts(string currency, int amount)
    {
        MapSoftCurrencies(currency, amount, out var gold, out var blue, out var purple);
        Add((GoldCost, gold), ("Purple_Cost", purple), ("Blue_Cost", blue));
    }
}
