namespace XKCore;

/// <summary>A view that stays hidden until what its parts have asked for is there.</summary>
public interface IGenericPreloader
{
    LoadState State { get; }

    /// <summary>Wraps the callback of a load so that the view waits for it.</summary>
    Action<T?> GetPreloadCallback<T>(Action<T?> callback);

    /// <summary>Wraps the callback of a load that may arrive at any time.</summary>
    Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback);
}
