namespace XKCore;

using Kelvarn.Definitions;

/// <summary>A list of bundles, written as the game's is.</summary>
public sealed record XkAssetsManifest(string Name, IReadOnlyList<AssetBundleMeta>? AssetBundlesMeta)
    : KelvAssetsManifest(Name, AssetBundlesMeta);
