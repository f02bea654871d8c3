namespace XKCore;

using Kelvarn.Content;

/// <summary>What the asset system leaves to its game.</summary>
public interface IAssetSystemDriver
{
    void OnStartSystem();

    void OnSystemDestroy();

    /// <summary>The path of the built-in template that stands where a model is missing.</summary>
    string? GetDefaultFallbackPrefab();

    /// <summary>The preference that makes loads slow, for developers.</summary>
    string GetDebugAssetLoadDelayKey();

    /// <summary>The package with the list of all bundles.</summary>
    string GetCmsKeyAssetManifestPackage();

    /// <summary>What that list is called there.</summary>
    string GetCmsKeyAssetManifestAsset();

    /// <summary>Some of the assets that were asked for together are missing.</summary>
    void WarnMissingRequiredAssets<T>(
        string basePath, IReadOnlyDictionary<string, T?> assets, IReadOnlyList<string> requiredAssetKeys) where T : class;
}

public class AssetSystemDriverDefault : IAssetSystemDriver
{
    public virtual void OnStartSystem() => XKDebug.Log(AssetSystem.AssetSystemTag, nameof(OnStartSystem));

    public virtual void OnSystemDestroy() => XKDebug.Log(AssetSystem.AssetSystemTag, nameof(OnSystemDestroy));

    public virtual string? GetDefaultFallbackPrefab()
    {
        XKDebug.Log(AssetSystem.AssetSystemTag, nameof(GetDefaultFallbackPrefab));
        return null;
    }

    public virtual string GetDebugAssetLoadDelayKey() => "AssetLoadDelayEnabled";

    public virtual string GetCmsKeyAssetManifestPackage() => "xkmanifest";

    public virtual string GetCmsKeyAssetManifestAsset() => "xkmanifest.json";

    public virtual void WarnMissingRequiredAssets<T>(
        string basePath, IReadOnlyDictionary<string, T?> assets, IReadOnlyList<string> requiredAssetKeys) where T : class =>
        XKDebug.LogWarning(
            AssetSystem.AssetSystemTag, AssetGathering<T>.DescribeMissing(basePath, assets, requiredAssetKeys));
}
