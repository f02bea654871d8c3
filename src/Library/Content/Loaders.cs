namespace XKCore;

using Kelvarn;

/// <summary>A source of pictures, models and sounds. What it can't get is nothing in the answer, never an error.</summary>
public interface IAssetLoader
{
    /// <summary>Whether what lies at the path is on this machine.</summary>
    bool IsAssetReady(string path);

    void LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class;

    /// <summary>What changed at its origin is taken anew at the next use.</summary>
    void RefreshAssets();
}

/// <summary>Loads what is built into the program.</summary>
public sealed class ResourcesLoader : Miravoll.Assets.ResourcesLoader, IAssetLoader
{
    void IAssetLoader.LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        LoadAssetAsync(path, assetName, callback);
}

/// <summary>
/// Loads art out of bundles that the service delivers. Nobody hands back what he has asked for: a bundle may be closed whenever
/// nothing is being read out of it.
/// </summary>
public sealed class CMSLoader : Miravoll.Assets.CMSLoader, IAssetLoader
{
    protected override bool CountsUsers => false;

    protected override void Write(LogLevel level, string message) => XKDebug.Write(level, AssetSystem.AssetSystemTag, message);

    void IAssetLoader.LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class =>
        LoadAssetAsync(path, assetName, callback);
}
