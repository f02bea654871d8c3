namespace XKCore;

using Kelvarn.Engine;

/// <summary>What a part of a view does with something that it has loaded.</summary>
public abstract class LoadMethod<T> where T : class
{
    /// <summary>For what is there before the view is seen.</summary>
    public abstract Action<T?> GetPreloadMethod();

    /// <summary>For what arrives later. Asked for when the load begins.</summary>
    public abstract Action<T?> GetAsyncLoadMethod();
}

/// <summary>The same at any time.</summary>
public class GenericLoadMethod<T>(Action<T?> loadCallback) : LoadMethod<T> where T : class
{
    public override Action<T?> GetPreloadMethod() => loadCallback;

    public override Action<T?> GetAsyncLoadMethod() => loadCallback;
}

public sealed class SpriteGenericLoadMethod(Action<Sprite?> loadCallback) : GenericLoadMethod<Sprite>(loadCallback);

/// <summary>For effects: where one is missing comes what the game has for that.</summary>
public sealed class GenericUIFXLoadMethod(Action<Template?> loadCallback)
    : GenericLoadMethod<Template>(effect => loadCallback(effect ?? AssetSystem.Instance?.LoadFallbackAsset()));
