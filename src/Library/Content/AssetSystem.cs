namespace XKCore;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// Loads every picture, model and sound, by the path where a thing lies and the name of one of its looks. The answer comes in a
/// later frame; what is missing is nothing.
/// </summary>
public sealed class AssetSystem : StudioSystem<AssetSystem, IAssetSystemDriver>
{
    public static readonly LogTag AssetSystemTag = new(nameof(AssetSystem));

    ResourcesLoader resourcesLoader = null!;
    CMSLoader cmsLoader = null!;

    /// <summary>None before it is initialised.</summary>
    public static AssetSystem? Instance => Existing;

    /// <summary>Stands where a picture is missing.</summary>
    public Sprite DefaultSprite { get => field ?? Assets.Current.MissingPicture; init; }

    IAssetLoader DefaultLoader => cmsLoader;

    public override void InitSystem()
    {
        base.InitSystem();
        resourcesLoader = Object.Add(new ResourcesLoader());
        cmsLoader = Object.Add(new CMSLoader());
    }

    public override void StartSystem() => Driver.OnStartSystem();

    /// <summary>Whether what lies at the path is on this machine.</summary>
    public bool IsAssetReady(string path) => DefaultLoader.IsAssetReady(path);

    public void LoadAsset<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        DefaultLoader.LoadAssetAsync(path, assetName, callback);

    /// <param name="callback">Gets whether there is such an asset, and it.</param>
    public void LoadAsset<T>(string path, string assetName, Action<bool, T?> callback) where T : class =>
        LoadAsset<T>(path, assetName, asset => callback(asset is not null, asset));

    /// <summary>Several assets that lie at one path.</summary>
    /// <param name="onCompleteAction">Gets whether all were there, and each by its name.</param>
    public void LoadAssets<T>(
        string basePath, IReadOnlyList<string> requiredAssetKeys, Action<bool, IReadOnlyDictionary<string, T?>> onCompleteAction)
        where T : class
    {
        var gathering = new AssetGathering<T>(requiredAssetKeys, assets =>
        {
            var isComplete = VerifyRequiredAssets(assets);
            if (!isComplete)
                Driver.WarnMissingRequiredAssets(basePath, assets, requiredAssetKeys);
            onCompleteAction(isComplete, assets);
        });
        foreach (var key in gathering.Names)
            LoadAsset<T>(basePath, key, asset => gathering.Take(key, asset));
    }

    /// <summary>Something out of a bundle that the service delivers.</summary>
    public void LoadCMSAsset<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        cmsLoader.LoadAssetAsync(path, assetName, callback);

    /// <summary>Something built into the program.</summary>
    public void LoadResourceAsset<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        resourcesLoader.LoadAssetAsync(path, assetName, callback);

    /// <summary>Stands where a model is missing; none when the game has nothing for that.</summary>
    public Template? LoadFallbackAsset() =>
        Driver.GetDefaultFallbackPrefab() is { } path ? Assets.Current.Find<Template>(path) : null;

    /// <summary>Brings a bundle onto this machine without opening it.</summary>
    public void DownloadCMSAsset(string packageName, string bundleName, Action? callback) =>
        cmsLoader.DownloadAssetAsync(packageName, bundleName, callback);

    /// <summary>What changed at the service is taken anew at the next use.</summary>
    public void RefreshAssets() => DefaultLoader.RefreshAssets();

    public static bool VerifyRequiredAssets<T>(IReadOnlyDictionary<string, T?> assets) where T : class =>
        assets.Values.All(asset => asset is not null);

    protected override void Destroyed()
    {
        base.Destroyed();
        if (HasDriver)
            Driver.OnSystemDestroy();
    }
}
