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
using Miravoll.Utility;
using Quorvel;
using Quorvel.App;

/// <summary>
/// Buys what the store sells, one thing at a time, and shows the player what he got or why not. The service decides; what it
/// agreed to is his by the time that this says so. Nothing is asked twice: when an answer got lost, the service's book of what he
/// has bought tells how it went.
/// </summary>
public sealed class BankSystem : SystemComponent<BankSystem>
{
    /// <summary>Seconds between questions for what became of a purchase.</summary>
    const float Patience = 0.25f;

    /// <summary>After these the service may have sold it all the same.</summary>
    static readonly string[] lostAnswers = [Error.REQ_TIMEOUT.Name(), Error.NET_CONN_DISCONNECT.Name()];

    PurchaseRequest? activeRequest;

    /// <summary>The player has bought something.</summary>
    public Event<Purchase> OnPurchaseEvent { get; } = new();

    public bool IsRequestActive => activeRequest is not null;

    /// <param name="cost">What the player was told that one costs. He pays that or nothing.</param>
    /// <param name="department">Where it lies; empty for a pack.</param>
    /// <param name="onComplete">Hears once whether he has it.</param>
    /// <param name="quantity">How much he was told is in one.</param>
    public void Buy(
        StoreCost cost,
        string name,
        string department,
        string subdepartment,
        Action<bool>? onComplete = null,
        int amount = 1,
        long? quantity = null)
    {
        if (!Manager.IsOnline)
            Fail(Explain(Error.NET_NO_CONN.Name()), onComplete);
        else if (IsRequestActive)
            Fail(Explain(Error.INVALID_STATE.Name()), onComplete);
        else
            Send(new PurchaseRequest(cost, name, department, subdepartment, amount, onComplete) { Quantity = quantity });
    }

    void Send(PurchaseRequest request)
    {
        activeRequest = request;
        StateSystem.Existing?.EnableInputBlockerScreen();
        if (request.Department.Length > 0)
            RequestSystem.Instance.PurchaseBundle(
                request.RequestItemId,
                request.Department,
                request.Subdepartment,
                request.Amount,
                OnPurchaseSucceeded,
                OnPurchaseFailed,
                request.Cost.SkuAmount,
                request.Quantity);
        else
            RequestSystem.Instance.PurchasePack(request.RequestItemId, OnPurchaseSucceeded, OnPurchaseFailed);
    }

    void OnPurchaseSucceeded(StoreResponse response)
    {
        StateSystem.Existing?.DisableInputBlockerScreen();
        Succeed(
        [
            .. response.Products.SelectMany(product => product.BoughtProduct)
                .Select(item => new StoreItem(item.Type, item.Id, item.Amount, 0)),
        ]);
    }

    void OnPurchaseFailed(string message)
    {
        Log.Error($"[BankSystem] Purchase failed: {message}");
        StateSystem.Existing?.DisableInputBlockerScreen();
        if (lostAnswers.Contains(message))
            StartRoutine(FindOut());
        else if (message == "price_changed" && activeRequest!.FindPrice() is { } price)
            Settle(Phrase.Key(
                "STORE_PRICE_CHANGED",
                StringUtility.FancyFormat(price.Count),
                Phrase.Key(RewardItemUI.GetDisplayInfo(price.ItemName, RecipeComponent.Key_type_item))));
        else
            Settle(Explain(message));
    }

    /// <summary>Asks the service what the player has, as soon as it can be asked.</summary>
    IEnumerator<Wait> FindOut()
    {
        var (isAsking, isKnown) = (false, false);
        while (!isKnown)
        {
            if (!isAsking && Manager.IsOnline && !PopupSystem.Instance.IsShowingPopup(PopupType.System))
            {
                isAsking = true;
                Manager.LocalPlayer!.Sync(error => (isAsking, isKnown) = (false, error == Error.NONE));
            }
            yield return Wait.For(Patience);
        }
        Settle(Phrase.Key("PURCHASE_LOST"));
    }

    /// <param name="refusal">For when the player hasn't got it.</param>
    void Settle(Phrase refusal)
    {
        if (activeRequest!.CountBought() > activeRequest.BoughtBefore)
            Succeed(activeRequest.ListContents());
        else
        {
            var request = Release();
            if (request.PaidProduct is { } product)
                AnalyticsSystem.Existing?.InAppPurchaseFailed(product);
            Fail(refusal, request.CompleteCallback);
        }
    }

    void Succeed(IReadOnlyList<StoreItem> items)
    {
        var request = Release();
        request.CompleteCallback?.Invoke(true);
        var paid = request.Cost with { SkuAmount = (int)Math.Min((long)request.Cost.SkuAmount * request.Amount, int.MaxValue) };
        AnalyticsSystem.Existing?.StorePurchase(request.Department, request.Subdepartment, items, paid.Type, paid.SkuAmount);
        if (request.PaidProduct is { } product)
            AnalyticsSystem.Existing?.InAppPurchaseSucceeded(product, request.RequestItemId);
        TrackPurchasedItems(paid, items);
        OnPurchase(items, request.Title, request.Crate);
    }

    /// <summary>Whoever hears of the end can buy again.</summary>
    PurchaseRequest Release()
    {
        var request = activeRequest!;
        activeRequest = null;
        return request;
    }

    static Phrase Explain(string error) => Refusal.Explain(error) ?? Phrase.Key("PURCHASE_ERROR_DETAILS", error);

    static void Fail(Phrase why, Action<bool>? onComplete)
    {
        // A lost connection tells about itself.
        if (PopupSystem.Instance.IsShowingPopup(PopupType.System))
        {
            onComplete?.Invoke(false);
            return;
        }
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("STORE_HEADER_TEXT"), why, false, Phrase.Key("GENERIC_OK_CAPS"), () => onComplete?.Invoke(false));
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

    void OnPurchase(IReadOnlyList<StoreItem> items, string title, string crate)
    {
        if (items is [var single])
            ShowReceipt(single);
        else if (items.Count > 1)
            ShowRewards(items, title, crate);
        OnPurchaseEvent.Raise(new Purchase(items, title));
    }

    static void ShowReceipt(StoreItem item)
    {
        var isShield = DefinitionSystem.Instance.Tables.InventoryItems.Find(item.Id)?.IsShield() == true;
        PopupSystem.Instance.ShowCustomPopup(isShield ? new ShieldReceiptController() : new StoreReceiptController(), item);
    }

    static void ShowRewards(IReadOnlyList<StoreItem> items, string title, string crate)
    {
        var rewards = CrateRewards.Open(crate, items.Select(item => CrateRewardItem.Decode(item.ParseAsRecipeComponent(), 1)));
        new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Store, Title: title).Open();
    }

    sealed record PurchaseRequest(
        StoreCost Cost, string RequestItemId, string Department, string Subdepartment, int Amount, Action<bool>? CompleteCallback)
    {
        public long? Quantity { get; init; }

        /// <summary>What is paid in money has a product in place of a price. Only the shop of the platform knows what that costs.</summary>
        public MoneyProduct? PaidProduct => Cost.SkuId.Length > 0 ? new MoneyProduct(Cost.SkuId) : null;

        /// <summary>How many the player had bought before this.</summary>
        public int BoughtBefore { get; } = CountBought(RequestItemId, Department, Subdepartment);

        public StoreProductDefinition? Product => StoreProductDefinition.FromCategoryAndProductId(
            Tables, Department.Length > 0 ? StoreProductDefinition.Bundle : StoreProductDefinition.Pack, RequestItemId);

        /// <summary>The key of what it is called. What lies on a shelf has the name of the thing in it.</summary>
        public string Title => Product switch
        {
            { LocalizationKey: { Length: > 0 } key } => key,
            { Items: [var thing, ..] } when thing.ParseAsRecipeComponent() is var part => RewardItemUI.GetDisplayInfo(part.Id, part.Type),
            _ => "",
        };

        /// <summary>What it is delivered in. A pack comes in a plain one.</summary>
        public string Crate => Product?.Items is [{ Type: StoreItem.IAPStoreItemType.Crate, Id: var crate }] ? crate : "supply";

        static Tables Tables => DefinitionSystem.Instance.Tables;

        public int CountBought() => CountBought(RequestItemId, Department, Subdepartment);

        /// <summary>What one costs now.</summary>
        public InventoryItem? FindPrice() => Tables.StoreBundles.Find(RequestItemId)?.GetPrice(Tables, Manager.ServerNowUtc);

        /// <summary>As they lay on the shelf.</summary>
        public IReadOnlyList<StoreItem> ListContents() =>
            [.. (Product?.Items ?? []).Select(item => item with { Amount = (Quantity ?? item.Amount) * Amount })];

        /// <summary>Ever since, as the service has told last.</summary>
        static int CountBought(string product, string department, string shop)
        {
            var log = Manager.LocalPlayer.Read<Purchases>().Log;
            var past = department.Length > 0
                ? log?.Departments.GetValueOrDefault(shop.ToLowerInvariant())?.Bundles.GetValueOrDefault(product)
                : log?.PurchasedPacks.GetValueOrDefault(product);
            return past?.TotalAmount ?? 0;
        }
    }
}

/// <param name="Title">The key of what the product is called.</param>
public sealed record Purchase(IReadOnlyList<StoreItem> Items, string Title);
