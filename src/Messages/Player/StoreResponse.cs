namespace Kelvarn.Server;

using Kelvarn.Documents;

/// <summary>What a purchase brought.</summary>
[Document]
public sealed partial record StoreResponse(
    // In milliseconds since 1970.
    [Key("last_purchase")] long LastPurchase,
    [Key("items")] IReadOnlyList<StoreResponseProduct> Products);

[Document]
public sealed partial record StoreResponseProduct(
    [Key("type")] string Type, [Key("items")] IReadOnlyList<BoughtItem> BoughtProduct);

[Document]
public sealed partial record BoughtItem([Key("type")] string Type, [Key("id")] string Id, [Key("amount")] long Amount);
