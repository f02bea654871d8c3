namespace Kelvarn.Definitions;

/// <summary>A list of bundles. Each bundle carries one whose first entry tells about itself.</summary>
public record KelvAssetsManifest(string Name, IReadOnlyList<AssetBundleMeta>? AssetBundlesMeta)
{
    /// <summary>What it is called within a bundle.</summary>
    public const string NameInBundle = "manifest.json";
}

/// <param name="BundleDependencies">Bundles that have to be open before this one is of use, in this order.</param>
public sealed record AssetBundleMeta(
    AssetBundlePackageInfo AssetBundlePackageInfo,
    IReadOnlyList<AssetBundlePackageInfo>? BundleDependencies,
    BundleExportOptions ExportOptions);

/// <summary>A bundle and the package that holds it.</summary>
public sealed record AssetBundlePackageInfo(string BundleName, string PackageName);

[Flags]
public enum BundleExportOptions
{
    None = 0,
    Starter = 1,
    PlatformAgnostic = 2,
}

public static class KelvAssetManifestExtensions
{
    public static KelvAssetsManifest AddToBundlesMeta(this KelvAssetsManifest manifest, AssetBundleMeta newBundleMeta) =>
        manifest with { AssetBundlesMeta = [.. manifest.AssetBundlesMeta ?? [], newBundleMeta] };
}
