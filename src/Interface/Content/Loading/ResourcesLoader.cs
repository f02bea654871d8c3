namespace Miravoll.Assets;

using Kelvarn.Engine;

/// <summary>Loads what is built into the program.</summary>
public class ResourcesLoader : Component, IAssetLoader
{
    public void DownloadAssetAsync(string packageName, string bundleName, Action? callback) => callback?.Invoke();

    public void DownloadAssetAsync(string path, Action? callback) => callback?.Invoke();

    public bool IsAssetReady(string path) => true;

    public AssetId LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class
    {
        Kelvarn.Engine.Assets.Current.Load<T>($"{path}/{assetName}", asset =>
        {
            if (IsAlive)
                callback?.Invoke(asset);
        });
        return AssetId.GenerateAssetId();
    }

    public void UnLoadAsset(AssetId assetId) { }

    public void UnloadAssets() { }

    public void RefreshAssets() { }
}
