namespace Kelvarn.Server;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>
/// Buys what the store sells, one thing at a time, and shows the player what he got or why not. The service decides; what it
/// agreed to is his by the time that this says so. Nothing is asked twice.
/// </summary>
public sealed class BankSystem : SystemComponent<BankSystem>
{
    PurchaseRequest? activeRequest;

    /// <summary>The player has bought something.</summary>
    public Event<Purchase> OnPurchaseEvent { get; } = new();

    public bool IsRequestActive => activeRequest is not null;

    /// <param name="department">Where it lies; empty for a pack.</param>
    /// <param name="onComplete">Hears once whether he has it.</param>
    public void Buy(
        StoreCost cost, string name, string department, string subdepartment, Action<bool>? onComplete = null, int amount = 1)
    {
        if (!Manager.IsOnline)
            Fail(Error.NET_NO_CONN.Name(), onComplete);
        else if (IsRequestActive)
            Fail(Error.INVALID_STATE.Name(), onComplete);
        else
            Send(new PurchaseRequest(cost, name, department, subdepartment, amount, onComplete));
    }

    void Send(PurchaseRequest request)
    {
        activeRequest = request;
        StateSystem.Existing?.EnableInputBlockerScreen();
        if (request.Department.Length > 0)
            RequestSystem.Instance.PurchaseBundle(
                request.RequestItemId, request.Department, request.Subdepartment, request.Amount, OnPurchaseSucceeded, OnPurchaseFailed);
        else
            RequestSystem.Instance.PurchasePack(request.RequestItemId, OnPurchaseSucceeded, OnPurchaseFailed);
    }

    void OnPurchaseSucceeded(StoreResponse response)
    {
        var request = Release();
        List<StoreItem> items =
        [
            .. response.Products.SelectMany(product => product.BoughtProduct)
                .Select(item => new StoreItem(item.Type, item.Id, item.Amount, 0)),
        ];
        request.CompleteCallback?.Invoke(true);
        AnalyticsSystem.Existing?.StorePurchase(
            request.Department, request.Subdepartment, items, request.Cost.Type, request.Cost.SkuAmount);
        TrackPurchasedItems(request.Cost, items);
        OnPurchase(items, request.FindTitle());
    }

    void OnPurchaseFailed(string message)
    {
        Log.Error($"[BankSystem] Purchase failed: {message}");
        Fail(message, Release().CompleteCallback);
    }

    /// <summary>Whoever hears of the end can buy again.</summary>
    PurchaseRequest Release()
    {
        var request = activeRequest!;
        activeRequest = null;
        StateSystem.Existing?.DisableInputBlockerScreen();
        return request;
    }

    static void Fail(string error, Action<bool>? onComplete)
    {
        // A lost connection tells about itself.
        if (PopupSystem.Instance.IsShowingPopup(PopupType.System))
        {
            onComplete?.Invoke(false);
            return;
        }
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("STORE_HEADER_TEXT"),
            Refusal.Explain(error) ?? Phrase.Key("PURCHASE_ERROR_DETAILS", error),
            false,
            Phrase.Key("GENERIC_OK_CAPS"),
            () => onComplete?.Invoke(false));
    }

    static void TrackPurchasedItems(StoreCost cost, IReadOnlyList<StoreItem> items)
    {
        var bought = items.Where(item => item.Type == StoreItem.IAPStoreItemType.Item)
            .GroupBy(item => item.Id)
            .ToDictionary(group => group.Key, group => group.Sum(item => item.Amount));
        var kinds = bought.Keys.Select(key => DefinitionSystem.Instance.Tables.InventoryItems.Find(key)).ToList();
        if (kinds.Exists(item => item?.IsSpeedUp() == true))
            AnalyticsSystem.Existing?.SpeedUpBought(bought, cost);
        else if (kinds.Exists(item => item?.IsShield() == true))
            AnalyticsSystem.Existing?.ShieldPurchase(bought, cost.IsGold() ? cost.SkuAmount : 0);
    }

    void OnPurchase(IReadOnlyList<StoreItem> items, string title)
    {
        if (items is [var single])
            ShowReceipt(single);
        else if (items.Count > 1)
            ShowRewards(items, title);
        OnPurchaseEvent.Raise(new Purchase(items, title));
    }

    static void ShowReceipt(StoreItem item)
    {
        var isShield = DefinitionSystem.Instance.Tables.InventoryItems.Find(item.Id)?.IsShield() == true;
        PopupSystem.Instance.ShowCustomPopup(isShield ? new ShieldReceiptController() : new StoreReceiptController(), item);
    }

    static void ShowRewards(IReadOnlyList<StoreItem> items, string title)
    {
        var rewards = new CrateRewards();
        rewards.RewardItems.AddRange(items.Select(item => CrateRewardItem.Decode(item.ParseAsRecipeComponent(), 1)));
        PopupSystem.Instance.ShowCustomPopup(
            new PurchaseCelebration(), () => new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Store, Title: title).Open());
    }

    sealed record PurchaseRequest(
        StoreCost Cost, string RequestItemId, string Department, string Subdepartment, int Amount, Action<bool>? CompleteCallback)
    {
        /// <summary>The key of what the product is called.</summary>
        public string FindTitle()
        {
            var tables = DefinitionSystem.Instance.Tables;
            return Department.Length > 0
                ? tables.StoreBundles.Find(RequestItemId)?.LocalizationKey ?? ""
                : tables.StorePacks.Find(RequestItemId)?.NameLocalizationKey ?? "";
        }
    }
}

/// <param name="Title">The key of what the product is called.</param>
public sealed record Purchase(IReadOnlyList<StoreItem> Items, string Title);
