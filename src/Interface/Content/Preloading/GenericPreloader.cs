namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>How a part of a screen gets its pictures.</summary>
public enum AssetLoadMethod
{
    /// <summary>Whenever they come.</summary>
    Default,

    /// <summary>Before the screen opens.</summary>
    Preload,

    /// <summary>On the open screen, behind a spinner.</summary>
    AsyncLoad,
}

/// <summary>Through this the parts of a screen find the screen that waits for their pictures.</summary>
public class GenericPreloader : Component
{
    public IGenericPreloader? Preloader { get; private set; }

    public void Link(IGenericPreloader preloader) => Preloader = preloader;

    public virtual Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback) =>
        Preloader is { } screen ? screen.GetPreloadCallback(uniqueId, callback) : callback;

    public virtual Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback) =>
        Preloader is { } screen ? screen.GetAsyncLoadCallback(handler, uniqueId, callback) : callback;

    /// <summary>Wraps the callback of a load as its kind asks for.</summary>
    public virtual Action<T?> GetLoadCallback<T>(
        AssetLoadMethod method, AsyncLoadHandler? handler, int uniqueId, Action<T?> callback) =>
        method switch
        {
            AssetLoadMethod.Preload => GetPreloadCallback(uniqueId, callback),
            AssetLoadMethod.AsyncLoad => GetAsyncLoadCallback(handler, uniqueId, callback),
            _ => callback,
        };
}

/// <summary>For parts that stand in no screen: nobody waits for what they load.</summary>
public sealed class DefaultGenericPreloader : GenericPreloader
{
    public override Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback) where T : default => callback;

    public override Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback)
        where T : default
    {
        handler?.AddPendingAsyncRequest(uniqueId);
        handler?.OnAsyncRequestComplete(uniqueId);
        return callback;
    }
}

public static class GenericPreloaderUtility
{
    /// <summary>The nearest one on the object or above it that is switched on.</summary>
    public static GenericPreloader? GetGenericPreloader(SceneObject? from) => Find<GenericPreloader>(from);

    public static T? Find<T>(SceneObject? from) where T : Component
    {
        T? last = null;
        for (var each = from; each is not null; each = each.Parent)
        {
            last = each.Find<T>();
            if (last is { IsRunning: true })
                return last;
        }
        return last;
    }

    /// <summary>The same; where there is none, the object gets one for which nobody waits.</summary>
    public static GenericPreloader GetGenericPreloaderOrDefault(SceneObject from) =>
        GetGenericPreloader(from) ?? from.Add(new DefaultGenericPreloader());
}
