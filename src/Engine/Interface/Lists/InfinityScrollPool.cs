namespace Kelvarn.Engine;

/// <summary>Stands on each cell of a list, and says what it shows.</summary>
public class InfinityPoolObject : Component
{
    /// <summary>The kind of cell that it is.</summary>
    public string poolName { get; internal set; } = "";

    /// <summary>Waits to be used again.</summary>
    public bool isPooled { get; internal set; }

    /// <summary>The item that it shows; -1 for none.</summary>
    public int index { get; protected internal set; } = -1;
}

/// <summary>A kind of cell.</summary>
/// <param name="poolName">What the list's handler calls it.</param>
/// <param name="template">Makes one.</param>
/// <param name="templatePoolInitialSize">How many are made at once, before the first is needed.</param>
public sealed record InfinityScrollPoolDefinition(string poolName, Func<Component> template, int templatePoolInitialSize = 0);

/// <summary>Keeps the cells of one kind that a list doesn't show now.</summary>
public class InfinityScrollPool
{
    readonly Stack<InfinityPoolObject> poolObjects = new();
    readonly InfinityScrollPoolDefinition definition;
    readonly SceneObject parent;

    /// <param name="parent">Where they wait.</param>
    public InfinityScrollPool(InfinityScrollPoolDefinition definition, SceneObject parent)
    {
        (this.definition, this.parent) = (definition, parent);
        Populate(definition.templatePoolInitialSize);
    }

    public int poolObjectsInUse { get; private set; }

    public InfinityPoolObject GetObject()
    {
        if (poolObjects.Count == 0)
            Populate(Growth);
        poolObjectsInUse++;
        var cell = poolObjects.Pop();
        cell.isPooled = false;
        return cell;
    }

    /// <summary>One that is of another kind, or is back already, is left alone.</summary>
    public void ReturnObject(InfinityPoolObject cell)
    {
        if (cell.poolName != definition.poolName || cell.isPooled)
            return;
        poolObjectsInUse--;
        Park(cell);
    }

    /// <summary>How many it makes when there are none left.</summary>
    protected virtual int Growth => 1;

    public void Populate(int count)
    {
        for (; count > 0; count--)
            Park(Make());
    }

    InfinityPoolObject Make()
    {
        var made = definition.template().Object;
        var cell = made.Find<InfinityPoolObject>() ?? made.Add(new InfinityPoolObject());
        cell.poolName = definition.poolName;
        return cell;
    }

    void Park(InfinityPoolObject cell)
    {
        (cell.isPooled, cell.index) = (true, -1);
        cell.Object.SetParent(parent);
        poolObjects.Push(cell);
    }
}
