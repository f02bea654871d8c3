namespace Kelvarn.Store;

using Kelvarn.Documents;

/// <summary>What the player has bought in the store.</summary>
[Document]
public sealed partial record Purchases([Key("purchase_log")] PurchaseLog? Log = null);

/// <summary>Since when the player is offered packs of his own, by their names and in milliseconds since 1970.</summary>
[Document]
public sealed partial record OwnOffers([Key("special_offers")] IReadOnlyDictionary<string, long>? Since = null);

[Document]
public sealed partial record PurchaseLog(
    // By the names of the shops, in lower case.
    [Key("departments")] IReadOnlyDictionary<string, PlayerDepartmentCache> Departments,
    [Key("purchased_packs")] IReadOnlyDictionary<string, PlayerBundleCache> PurchasedPacks);

[Document]
public sealed partial record PlayerDepartmentCache(
    // When the goods last came new, in milliseconds since 1970.
    [Key("refresh_timestamp")] long RefreshTimestamp,
    // How often he has paid for that since they came by themselves.
    [Key("refresh_lvl")] int RefreshLevel,
    [Key("bundles")] IReadOnlyDictionary<string, PlayerBundleCache> Bundles);

/// <summary>How often he has bought one thing.</summary>
[Document]
public sealed partial record PlayerBundleCache(
    // Since the goods came, or the offer began.
    [Key("period_amount")] int PeriodAmount,
    [Key("total_amount")] int TotalAmount,
    // In milliseconds since 1970.
    [Key("time")] long LastPurchaseTimestamp);

/// <summary>What the player has bought for gold.</summary>
[Document]
public sealed partial record Spending(
    // How many of each product.
    [Key("iap_tracking")] IReadOnlyDictionary<string, int>? Products = null,
    // When last, in milliseconds since 1970.
    [Key("last_iap")] long? Last = null);
