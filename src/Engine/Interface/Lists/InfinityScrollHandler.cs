namespace Kelvarn.Engine;

/// <summary>Knows the items of a list: chooses a cell for each and fills it.</summary>
public abstract class InfinityScrollHandler : Component
{
    /// <summary>An item comes into sight, or its data has changed.</summary>
    /// <param name="getObjectFromPool">Gives a cell of the kind with this name: the one that shows the item already, if there is one.</param>
    public abstract InfinityPoolObject? OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index);

    /// <summary>A cell is no longer needed for its item.</summary>
    public virtual void OnItemRemoved(SceneObject cell) { }
}

public delegate InfinityPoolObject? OnItemAddedHandler(Func<string, InfinityPoolObject> getObjectFromPool, int index);

/// <summary>For screens that fill the cells themselves.</summary>
public sealed class InfinityScrollHandlerDelegate : InfinityScrollHandler
{
    public OnItemAddedHandler? OnItemAddedEvent { get; set; }

    public Action<SceneObject>? OnItemRemovedEvent { get; set; }

    public override InfinityPoolObject? OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index) =>
        OnItemAddedEvent?.Invoke(getObjectFromPool, index);

    public override void OnItemRemoved(SceneObject cell) => OnItemRemovedEvent?.Invoke(cell);
}
