namespace Kelvarn.Content;

using Kelvarn.UI;

/// <summary>A screen that stays hidden until what its parts have asked for is there.</summary>
public interface IGenericPreloader
{
    /// <summary>
    /// Wraps the callback of a load so that the screen waits for it. <paramref name="uniqueId"/> tells whose load it is: that of
    /// the object which shows the result.
    /// </summary>
    Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback);

    /// <summary>Wraps the callback of a load for which only a part of the screen waits.</summary>
    Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback);

    UILoadState State { get; }
}
