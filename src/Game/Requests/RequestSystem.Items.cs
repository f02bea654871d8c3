namespace Kelvarn.Systems;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Player;

/// <summary>What players do with the items that they hold, and buy.</summary>
public sealed partial class RequestSystem
{
    /// <summary>What is left to take when so much of each of somebody's goods is safe. His own items are lowered.</summary>
    public static List<InventoryItem> CalculateUnprotectedResources(int protectedAmount, List<InventoryItem> enemyResources)
    {
        foreach (var item in enemyResources)
            item.Count = Math.Max(item.Count - protectedAmount, 0);
        return [.. enemyResources];
    }

    public void BuyInventoryItem(
        string itemName, int quantity, Action? onSuccess = null, Action<string>? errorCallback = null)
    {
        var type = DefinitionSystem.Instance.GetInventoryItemDefinition(itemName)?.ItemType ?? "";
        SendRequest(
            new BuyItem(itemName, quantity),
            _ =>
            {
                // Statistics count purchases, not pieces.
                AnalyticsSystem.Existing?.InventoryItemBought(itemName, type, 1);
                onSuccess?.Invoke();
            },
            errorCallback);
    }

    /// <param name="tryBuy">Whether to pay for the items that the player lacks.</param>
    public void UseInventoryItem(
        string itemName,
        string itemType,
        int quantity,
        bool tryBuy,
        Action? callback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(
            new UseItem(itemName, tryBuy, quantity),
            _ =>
            {
                callback?.Invoke();
                AnalyticsSystem.Existing?.InventoryItemApplied(itemName, itemType, quantity, tryBuy);
            },
            errorCallback);

    public void DeleteInventoryItem(string itemName) => SendRequest(new DeleteItem(itemName));

    public void ActivateShield(string itemKey, Action? callback = null, Action<string>? errorCallback = null) =>
        SendRequest(new ActivateShield(itemKey), _ => callback?.Invoke(), errorCallback);

    public void ExchangeRecipe(string recipeKey, Action? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new ExchangeRecipe(recipeKey), _ => successCallback?.Invoke(), errorCallback);

    /// <summary>Pays gold for goods. No two of them may have the same name apart from capitals.</summary>
    public void BuySoftCurrencies(List<InventoryItem> currencies, Action successCallback, Action failCallBack) =>
        SendRequest(
            new BuyGoods(InventoryItem.EncodeToMessagePackObjectDictionary(currencies)),
            _ => successCallback(),
            _ => failCallBack());
}
