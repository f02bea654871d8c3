namespace Kelvarn.Store;

using Kelvarn.Documents;
using Kelvarn.Server;

/// <summary>Buys what lies on a shelf of the store.</summary>
/// <param name="Price">What the player was told that one costs. When that has changed he gets nothing; without it he takes any.</param>
/// <param name="Quantity">The same for how much is in one.</param>
[Script("purchase_bundle")]
public sealed partial record PurchaseBundle(
    [Key("bundle_name")] string Bundle,
    [Key("department_type")] string Department,
    [Key("sub_department")] string SubDepartment,
    [Key("amount")] int Amount,
    [Key("price")] long? Price = null,
    [Key("quantity")] long? Quantity = null) : IScript<StoreResponse>;

[Script("purchase_pack")]
public sealed partial record PurchasePack([Key("pack_name")] string Pack) : IScript<StoreResponse>;

/// <summary>Pays for new goods in a shop before they come by themselves.</summary>
/// <param name="Price">What the player was told that it costs. When that has changed nothing happens; without it he pays any.</param>
[Script("refresh_department_stock")]
public sealed partial record RefreshDepartmentStock(
    [Key("department_type")] string Department,
    [Key("sub_department")] string SubDepartment,
    [Key("price")] long? Price = null) : IScript<string>;

/// <summary>Has the rare goods changed, if it is time.</summary>
[Script("refresh_limited_department_store")]
public sealed partial record RestockLimitedDepartment : IScript<string>;
