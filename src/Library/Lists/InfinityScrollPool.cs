namespace XKCore;

using Kelvarn.Engine;

/// <summary>A kind of items that a list can show.</summary>
/// <param name="prefab">Makes one.</param>
/// <param name="poolName">What the list's handler calls it.</param>
/// <param name="prefabPoolInitialSize">How many are made at once, before the first is needed.</param>
public readonly record struct InfinityScrollPoolDefinition(
    Func<InfinityPoolObject> prefab, string poolName, int prefabPoolInitialSize = 1);

/// <summary>By how many items a pool grows that has run out of them.</summary>
public enum InfinityScrollPoolExpansionType
{
    One,

    /// <summary>As many as there are in use, and one more.</summary>
    Double,
}

/// <param name="name">What the list's handler calls the items.</param>
/// <param name="prefab">Makes one.</param>
/// <param name="contentView">Where they stand, used or not.</param>
public sealed class InfinityScrollPool(
    string name, Func<InfinityPoolObject> prefab, SceneObject contentView, int initialCount, InfinityScrollPoolExpansionType type)
    : Kelvarn.Engine.InfinityScrollPool(new(name, prefab, initialCount), contentView)
{
    protected override int Growth => type == InfinityScrollPoolExpansionType.Double ? poolObjectsInUse + 1 : 1;

    public new InfinityPoolObject GetObject() => (InfinityPoolObject)base.GetObject();
}
