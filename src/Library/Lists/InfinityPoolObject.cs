namespace XKCore;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// The root of each item of a list: <c>new InfinityPoolObject { Children = [name = new Label()] }</c>. It is hidden while it waits
/// for its next use, but stays where it is.
/// </summary>
public class InfinityPoolObject : Kelvarn.Engine.InfinityPoolObject
{
    readonly Canvas canvasComponent;

    public InfinityPoolObject()
    {
        canvasComponent = Object.Add(new Canvas());
        IsShown = false;
    }

    public Box RectComponent => Object.Box!;

    /// <summary>For lists that don't stretch their items.</summary>
    public Vector2 Size
    {
        init => RectComponent.Size = value;
    }

    public string PoolName => poolName;

    public bool IsPooled => isPooled;

    /// <summary>The item that it shows; -1 for none.</summary>
    public int Index
    {
        get => index;
        internal set => index = value;
    }

    internal bool IsShown
    {
        set => (Enabled, canvasComponent.Enabled) = (value, value);
    }
}
