/*
 * Gives bundles and packs one common shape, so that a caller with a category and an id needs no
 * case for each. A pack's compact items come before its expanded ones, in a new list; a bundle's
 * list is passed on as it is.
 */
namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>Something that the store sells, whether it lies on a shelf or is a pack.</summary>
public sealed record StoreProductDefinition(string ProductName, StoreCost Cost, IReadOnlyList<StoreItem> Items, string LocalizationKey)
{
    public const string Bundle = "bundle", Pack = "pack";

    public static StoreProductDefinition FromStoreBundlesDefinition(StoreBundlesDefinition bundle) =>
        new(bundle.Id, bundle.Cost, bundle.Items, bundle.LocalizationKey);

    public static StoreProductDefinition FromStorepacksDefinition(StorePacksDefinition pack) =>
        new(pack.Name, pack.Cost, [.. pack.AllItems], pack.NameLocalizationKey);

    /// <summary>
    /// An id that its table doesn't have fails the when clause and ends at null, like an unknown
    /// category.
    /// </summary>
    public static StoreProductDefinition? FromCategoryAndProductId(Tables tables, string category, string productId) => category switch
    {
        Bundle when tables.StoreBundles.Find(productId) is { } bundle => FromStoreBundlesDefinition(bundle),
        Pack when tables.StorePacks.Find(productId) is { } pack => FromStorepacksDefinition(pack),
        _ => null,
    };
}
