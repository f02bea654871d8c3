namespace XKUtility;

using Kelvarn.Engine;

/// <summary>What is done to an object with all that stands below it.</summary>
public static class TransformUtility
{
    public static void ClearChildrenOfTransform(SceneObject parent)
    {
        while (parent.Children.Count > 0)
            parent.Children[^1].Destroy();
    }

    /// <summary>Brings an interface part and everything in it into place now instead of before the next picture.</summary>
    public static void RebuildLayout(Element part) => part.Box.Rebuild();

    public static void SetLayerForAllChildren(SceneObject top, int layer)
    {
        top.Layer = layer;
        foreach (var child in top.Children)
            SetLayerForAllChildren(child, layer);
    }
}
