namespace Kelvarn.Systems;

using Kelvarn.Content;
using Kelvarn.Engine;
using Miravoll.Assets;

/// <summary>
/// Loads every picture, model and sound, by the path where a thing lies and the name of one of its looks. The answer comes in a
/// later frame; what is missing is nothing. What was registered in C# under path, "/" and name goes before what lies in files.
/// </summary>
public sealed partial class AssetSystem : SystemComponent<AssetSystem>
{
    const string defaultFallbackPrefab = "DefaultAssets/Debug/MissingPrefab";
    const string defaultBuildingFallbackPrefab = "DefaultAssets/Buildings";

#if DEBUG
    const bool isDebugBuild = true;
#else
    const bool isDebugBuild = false;
#endif

    readonly ResourcesLoader resourcesLoader;
    readonly CMSLoader cmsLoader;

    public AssetSystem()
    {
        resourcesLoader = Object.Add(new ResourcesLoader());
        cmsLoader = Object.Add(new CMSLoader());
        Kelvarn.UI.Host.Current?.RegisterTemplates();
    }

    /// <summary>A screen that is shown by itself, without the game around it, gets one of its own.</summary>
    public static new AssetSystem Instance => Existing ?? Make();

    public AssetInventory AssetInventory { get; } = new();

    /// <summary>Stands where a picture is missing.</summary>
    public Sprite DefaultSprite => Assets.Current.MissingPicture;

    /// <summary>As long as it isn't known which packages there are, what came with the program has to do.</summary>
    IAssetLoader defaultLoader => Game.Current.Find<Quorvel.App.Assets>() is { isInited: true } ? cmsLoader : resourcesLoader;

    /// <summary>Whether what lies at the path is on this machine.</summary>
    public bool IsAssetReady(string path) => defaultLoader.IsAssetReady(path);

    public AssetId LoadAsset<T>(string path, string assetName, Action<T?>? callback) where T : class
    {
        if (typeof(T) != typeof(Template) || !Assets.Current.IsRegistered($"{path}/{assetName}"))
            return defaultLoader.LoadAssetAsync(path, assetName, callback);
        return resourcesLoader.LoadAssetAsync(path, assetName, callback);
    }

    /// <param name="callback">Gets whether there is such an asset, and it.</param>
    public AssetId LoadAsset<T>(string path, string assetName, Action<bool, T?> callback) where T : class =>
        LoadAsset<T>(path, assetName, asset => callback(asset is not null, asset));

    /// <summary>Several assets that lie at one path.</summary>
    /// <param name="onCompleteAction">Gets whether all were there, and each by its name.</param>
    public void LoadAssets<T>(
        string basePath, IReadOnlyList<string> requiredAssetKeys, Action<bool, IReadOnlyDictionary<string, T?>> onCompleteAction)
        where T : class => LoadAll(basePath, requiredAssetKeys, warns: true, onCompleteAction);

    /// <summary>Several templates that lie at one path and belong together.</summary>
    public IReadOnlyList<AssetId> LoadSceneObjectRecipe(
        string assetRecipePath,
        IReadOnlyList<string> assetRecipeNames,
        Action<bool, IReadOnlyDictionary<string, Template?>> bundleCompleted) =>
        LoadAll(assetRecipePath, assetRecipeNames, isDebugBuild, bundleCompleted);

    public AssetId LoadAudio(string path, string audioName, Action<AudioData?> completedBundle) =>
        LoadAsset<string>(path, audioName, text =>
        {
            if (AudioData.Sheet.Read(text) is not { } sheet)
            {
                completedBundle(null);
                return;
            }
            LoadAssets<Sound>(path, sheet.Clips, (_, clips) =>
            {
                Sound[] found = [.. sheet.Clips.Select(clip => clips[clip]).OfType<Sound>()];
                completedBundle(found.Length > 0 ? new AudioData(found, sheet.Group, sheet.Loops) : null);
            });
        });

    /// <summary>Something built into the program.</summary>
    public void LoadResourceAsset<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        resourcesLoader.LoadAssetAsync(path, assetName, callback);

    /// <summary>Brings what lies at the path onto this machine, without loading it.</summary>
    public void DownloadAsset(string path, Action? callback) => defaultLoader.DownloadAssetAsync(path, callback);

    /// <summary>Stands where a model is missing.</summary>
    public Template? LoadFallbackAsset() => Assets.Current.Find<Template>(defaultFallbackPrefab);

    /// <summary>Stands where a building is missing.</summary>
    public Template? LoadBuildingFallBackAsset(string assetName) => Assets.Current.Find<Template>(
        assetName.Length == 0 ? defaultBuildingFallbackPrefab : $"{defaultBuildingFallbackPrefab}/{assetName}");

    /// <summary>Assets stay loaded, so that the next screen has them at once.</summary>
    public void UnLoadAsset(AssetId assetId) { }

    public void UnloadAssets() { }

    /// <summary>What changed at the service is taken anew at the next use.</summary>
    public void RefreshAssets() => defaultLoader.RefreshAssets();

    /// <summary>Every open bundle with the number of its users.</summary>
    public IReadOnlyList<string> GetLoadedCMSBundlesDebugData() => cmsLoader.GetLoadedCMSBundlesDebugData();

    public void ResetAssetInventory() => AssetInventory.Reset();

    public bool VerifyRequiredAssets<T>(IReadOnlyDictionary<string, T?> assets) where T : class =>
        assets.Values.All(asset => asset is not null);

    public void WarnMissingRequiredAssets<T>(
        string basePath, IReadOnlyDictionary<string, T?> assets, IReadOnlyList<string> requiredAssetKeys) where T : class =>
        Log.Warning(AssetGathering<T>.DescribeMissing(basePath, assets, requiredAssetKeys));

    static AssetSystem Make()
    {
        var made = Stage.Current.Instantiate(() => new AssetSystem { Name = "AssetSystem" });
        made.Object.IsPersistent = true;
        return made;
    }

    AssetId[] LoadAll<T>(
        string path, IReadOnlyList<string> names, bool warns, Action<bool, IReadOnlyDictionary<string, T?>> completed)
        where T : class
    {
        var gathering = new AssetGathering<T>(names, assets =>
        {
            var isComplete = VerifyRequiredAssets(assets);
            if (!isComplete && warns)
                WarnMissingRequiredAssets(path, assets, names);
            completed(isComplete, assets);
        });
        return [.. gathering.Names.Select(name => LoadAsset<T>(path, name, asset => gathering.Take(name, asset)))];
    }
}
