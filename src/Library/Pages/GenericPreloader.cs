namespace XKCore;

using Kelvarn.Engine;
using XKUtility;

/// <summary>Through this the parts of a view find the view that waits for what they load.</summary>
public class GenericPreloader : Component
{
    public static readonly LogTag GenericPreloaderTag = new(nameof(GenericPreloader));

    public IGenericPreloader? Preloader { get; private set; }

    public void Link(IGenericPreloader preloader) => Preloader = preloader;

    /// <summary>The view waits for what is on this machine already; the rest comes when it comes.</summary>
    public void LoadAsset<T>(AssetPath path, string assetKey, LoadMethod<T> loadMethod) where T : class
    {
        if (Preloader?.State == LoadState.Loaded || !AssetUtility.IsAssetReady(path, assetKey))
            LoadAssetAsync(path, assetKey, loadMethod);
        else
            AssetUtility.LoadAsset(path, assetKey, GetPreloadCallback(loadMethod.GetPreloadMethod()));
    }

    public void LoadAssetAsync<T>(AssetPath path, string assetKey, LoadMethod<T> loadMethod) where T : class =>
        AssetUtility.LoadAsset(path, assetKey, GetAsyncLoadCallback(loadMethod.GetAsyncLoadMethod()));

    public virtual Action<T?> GetPreloadCallback<T>(Action<T?> callback) => Preloader?.GetPreloadCallback(callback) ?? callback;

    public virtual Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback) => Preloader?.GetAsyncLoadCallback(callback) ?? callback;
}

/// <summary>For parts that stand in no view: nobody waits for what they load.</summary>
public sealed class DefaultGenericPreloader : GenericPreloader;

public static class GenericPreloaderUtility
{
    /// <summary>The nearest one on the object or above it that is switched on.</summary>
    public static GenericPreloader? GetGenericPreloader(SceneObject child) =>
        Kelvarn.Content.GenericPreloaderUtility.Find<GenericPreloader>(child);

    /// <summary>The same; where there is none, the object gets one for which nobody waits.</summary>
    public static GenericPreloader GetGenericPreloaderOrDefault(SceneObject child) =>
        GetGenericPreloader(child) ?? child.Add(new DefaultGenericPreloader());
}
