/*
 * Reads the store's layout from the store_main tuning and answers which shop a route leads to.
 * Load fills three properties: the departments, the routes that name a department and a shop in it
 * by id, and the special offers picked out of the bundle department's shops. All three begin
 * empty, so lookups before Load find nothing. Tables owns this layout beside the tables of packs,
 * bundles, refreshes and flash sales, and searches it for the offers of a pack.
 */
namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>How the store is laid out, and the ways that lead into it.</summary>
public sealed class StoreMainDefinition : ITuningTable
{
    // Ways into the store. Each currency that can run short has one of its own name.
    public const string Shield = "shield";
    public const string Gold = "gold";
    public const string Pack = "pack";
    public const string Guild = "guild_currency";
    public const string Supplies = "supplies";

    public const string BundleDepartment = "bundle_department";
    public const string CurrencyDepartment = "currency_department";
    public const string LTOdepartment = "lto_department";
    public const string CurrencyGoldDepartment = "a_iap_gold_department";

    public IReadOnlyDictionary<string, StoreRoute> Routes { get; private set; } = new Dictionary<string, StoreRoute>();

    public IReadOnlyList<StoreDepartment> Departments { get; private set; } = [];

    /// <summary>The packs that a player is offered alone, when something has happened to him.</summary>
    public IReadOnlyList<StoreMainPack> SpecialOffers { get; private set; } = [];

    public void Load(TuningReader tuning, Tables tables)
    {
        var layout = tuning.Read("store_main");
        var departments = layout["departments"].ItemsOrNone.Select(row => new StoreDepartment(row)).ToList();
        // Without a repeated id FirstOrDefault gives a default pair whose Key is null, so the
        // pattern fails and loading goes on. The check comes before the first assignment, so a
        // repeated id leaves the earlier layout in place.
        if (departments.CountBy(department => department.Id).FirstOrDefault(found => found.Value > 1).Key is { } twice)
            throw new InvalidDataException($"store_main has the department '{twice}' twice.");
        Routes = layout.Find("routes").EntriesOrNone
            .ToDictionary(row => row.Key, row => new StoreRoute(
                row.Link("department", "store_main /departments/id"),
                row.Link("subdepartment", "store_main /departments/sub_departments/id")));
        // Has to be set before SpecialOffers, because Find searches this property and would
        // otherwise see the previous departments.
        Departments = departments;
        // Only the shops of the bundle department count, not its carousel; without that department
        // the list is empty.
        SpecialOffers =
        [
            .. (Find(BundleDepartment)?.SubDepartments ?? []).SelectMany(shop => shop.Packs.AllPacks).Where(pack => pack.Display.IsASpecialOffer),
        ];
    }

    public StoreDepartment? Find(string department) => Departments.FirstOrDefault(each => each.Id == department);

    /// <summary>
    /// The route gives both ids, then the department looks up the shop. An unknown route, or one
    /// whose department isn't there, gives null.
    /// </summary>
    public StoreSubDepartment? GetStoreSubDepartment(string routeId) =>
        Routes.TryGetValue(routeId, out var route) ? Find(route.DepartmentId)?.Find(route.SubDepartmentId) : null;
}

/// <summary>A way into the store.</summary>
public sealed record StoreRoute(string DepartmentId, string SubDepartmentId);

public sealed partial class Tables
{
    public StoreMainDefinition StoreMain { get; } = new();

    public StorePackTable StorePacks { get; } = new();

    public Table<StoreBundlesDefinition> StoreBundles { get; } =
        new("store_bundles", "GetStoreBundleDefinition", row => new(row));

    public Table<StoreRefreshesDefinition> StoreRefreshes { get; } =
        new("store_refreshes", "GetStoreRefreshesDefinition", row => new(row));

    public Table<FlashSaleDefinition> FlashSales { get; } = new("flash_sales", "GetFlashSaleDefinition", row => new(row));

    /// <summary>Every time and place at which a pack is on offer.</summary>
    public IEnumerable<StoreMainPack> FindOffers(string pack) => StoreMain.Departments
        .SelectMany(department => department.SubDepartments.Select(shop => shop.Packs).Append(department.Carousel))
        .Concat(InventoryTypes.Values.Select(inventory => inventory.Packs))
        .SelectMany(deal => deal.AllPacks)
        .Where(offer => offer.Name == pack);
}
