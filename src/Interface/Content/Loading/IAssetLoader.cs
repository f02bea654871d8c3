namespace Miravoll.Assets;

/// <summary>A source of pictures, models and sounds. What it can't get is nothing in the answer, never an error.</summary>
public interface IAssetLoader
{
    /// <summary>Brings a bundle onto this machine without opening it.</summary>
    void DownloadAssetAsync(string packageName, string bundleName, Action? callback);

    /// <summary>The same for the bundle in which a path lies.</summary>
    void DownloadAssetAsync(string path, Action? callback);

    /// <summary>Whether what lies at the path is on this machine.</summary>
    bool IsAssetReady(string path);

    AssetId LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class;

    /// <summary>Takes one request back.</summary>
    void UnLoadAsset(AssetId assetId);

    /// <summary>Lets go of what nobody uses.</summary>
    void UnloadAssets();

    /// <summary>What changed at its origin is taken anew at the next use.</summary>
    void RefreshAssets();
}
