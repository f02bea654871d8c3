namespace XKCore;

using Kelvarn.Engine;

/// <summary>Through this the parts of a view find the view that waits for what they load.</summary>
public class GenericPreloader : Component
{
    public IGenericPreloader? Preloader { get; private set; }

    public void Link(IGenericPreloader preloader) => Preloader = preloader;

    public virtual Action<T?> GetPreloadCallback<T>(Action<T?> callback) => Preloader?.GetPreloadCallback(callback) ?? callback;

    public virtual Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback) => Preloader?.GetAsyncLoadCallback(callback) ?? callback;
}
