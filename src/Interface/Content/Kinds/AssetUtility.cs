namespace Miravoll.Utility;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Miravoll.Assets;

public static class AssetUtility
{
    public const char AssetPathSeparatorChar = '/';

    /// <summary>The answer of those who load nothing.</summary>
    public static AssetId defaultAssetId => default;

    /// <summary>An object that was emptied loads its next picture whatever that is.</summary>
    public static void CleanAssetInventoryRecord(int uniqueId) => AssetSystem.Instance.AssetInventory.Remove(uniqueId);

    public static CMSPackageInfo GetPackageInfoFromAssetPath(string path, bool platformBased, bool autoDispose)
    {
        var parts = path.ToLowerInvariant().Split(AssetPathSeparatorChar);
        return new(path, string.Join('_', parts), parts[^1], platformBased, autoDispose);
    }

    /// <summary>The bundles that have any of the options.</summary>
    public static IReadOnlyList<AssetBundleMeta> GetMetaWithOptions(
        KelvAssetsManifest? manifest, BundleExportOptions bundleOptions) =>
        [.. manifest?.AssetBundlesMeta?.Where(bundle => (bundle.ExportOptions & bundleOptions) > 0) ?? []];
}
