namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>Through this the parts of a screen find the screen that waits for their pictures.</summary>
public class GenericPreloader : Component
{
    public IGenericPreloader? Preloader { get; private set; }

    public void Link(IGenericPreloader preloader) => Preloader = preloader;

    public virtual Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback) =>
        Preloader is { } screen ? screen.GetPreloadCallback(uniqueId, callback) : callback;

    public virtual Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback) =>
        Preloader is { } screen ? screen.GetAsyncLoadCallback(handler, uniqueId, callback) : callback;
}

public static class GenericPreloaderUtility
{
    /// <summary>The nearest one on the object or above it that is switched on.</summary>
    public static GenericPreloader? GetGenericPreloader(SceneObject? from)
    {
        GenericPreloader? last = null;
        for (var each = from; each is not null; each = each.Parent)
        {
            last = each.Find<GenericPreloader>();
            if (last is { IsRunning: true })
                return last;
        }
        return last;
    }
}
