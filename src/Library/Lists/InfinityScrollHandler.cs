namespace XKCore;

using Kelvarn.Engine;

/// <summary>Knows what the items of a list show.</summary>
public abstract class InfinityScrollHandler : Component
{
    /// <summary>An item comes near, or what it shows has changed: takes one of the right kind and fills it.</summary>
    /// <param name="getObjectFromPool">Gives an item of the kind with this name.</param>
    public abstract InfinityPoolObject? OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index);

    public abstract void OnItemRemoved(InfinityPoolObject poolObject);
}

public delegate InfinityPoolObject? OnItemAddedHandler(Func<string, InfinityPoolObject> getObjectFromPool, int idx);

/// <summary>For screens that fill the items themselves. Of several answers the last counts.</summary>
public sealed class InfinityScrollHandlerDelegate : InfinityScrollHandler
{
    public OnItemAddedHandler? OnItemAddedEvent { get; set; }

    public Action<InfinityPoolObject>? OnItemRemovedEvent { get; set; }

    public override InfinityPoolObject? OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index) =>
        OnItemAddedEvent?.Invoke(getObjectFromPool, index);

    public override void OnItemRemoved(InfinityPoolObject poolObject) => OnItemRemovedEvent?.Invoke(poolObject);
}
