namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>A department of the store, with offers that turn above its goods.</summary>
public sealed class StoreDepartment(Row row)
{
    // How a department is shown.
    public const string BundleDepartment = "bundle_department_template";
    public const string CurrencyDepartment = "currency_department_template";
    public const string LTODepartment = "lto_department_template";
    public const string ShieldDepartment = "shield_department_template";

    public string Id { get; } = row.Art("id", AssetKinds.Store);
    public string DepartmentTemplate { get; } = row.Text("department_template");

    /// <summary>It has a door, but that doesn't open yet.</summary>
    public bool ComingSoon { get; } = row.Flag("coming_soon");

    public string LocalizationKey { get; } = row.Text("localization_key");

    public IReadOnlyList<StoreSubDepartment> SubDepartments { get; } = ReadShops(row);

    public StoreDeal Carousel { get; } = new(StoreMainPack.ParseStoreMainPack(row.Find("carousel")));

    public StoreSubDepartment? Find(string subDepartment) => SubDepartments.FirstOrDefault(inner => inner.Id == subDepartment);

    /// <summary>Each is found by its name.</summary>
    static List<StoreSubDepartment> ReadShops(Row row)
    {
        List<StoreSubDepartment> shops = [.. row["sub_departments"].Items.Select(inner => new StoreSubDepartment(inner))];
        return shops.CountBy(shop => shop.Id).FirstOrDefault(name => name.Value > 1) is { Key: { } twice }
            ? throw new InvalidDataException($"'{row.Text("id")}' has two shops '{twice}'.")
            : shops;
    }
}

/// <summary>One of the shops in a department.</summary>
public sealed class StoreSubDepartment(Row row)
{
    /// <summary>Its goods never run out.</summary>
    public const string UnlimitedRefreshType = "Unlimited";

    public string Id { get; } = row.Art("id", AssetKinds.Store);

    /// <summary>What it is about, and whose stock it shows: an item, or "iap" for gold.</summary>
    public string CurrencyType { get; } = row.Text("currency_type");

    /// <summary>What it costs to have new goods at once is found by this and how often that was paid already.</summary>
    public string RefreshType { get; } = row.Text("refresh_type");

    /// <summary>The times of day at which new goods come, in UTC.</summary>
    public IReadOnlyList<string> RefreshTimes { get; } = row.Texts("refresh_times");

    public IReadOnlyList<StoreMainBundle> Bundles { get; } =
        [.. row["bundles"].Items.Select(inner => new StoreMainBundle(inner, row.Text("id")))];

    public StoreDeal Packs { get; } = new(StoreMainPack.ParseStoreMainPack(row.Find("packs")));

    public bool IsUnlimited => RefreshType == UnlimitedRefreshType;
}

/// <summary>A bundle on a shelf.</summary>
/// <param name="departmentName">The shop that the shelf is in.</param>
public sealed class StoreMainBundle(Row row, string departmentName)
{
    public string BundleName { get; } = row.Link("bundle", "store_bundles");

    /// <summary>How often a player can buy it before new goods come. Below 1 it never runs out, and below 0 he can take many at once.</summary>
    public int AmountMax { get; } = row.Int("amount_max");

    public int Sort { get; } = row["display"].Int("sort");
    public string DepartmentName { get; } = departmentName;

    public bool IsUnlimited => AmountMax < 0;
}
