namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Where an interface part lies in its parent. Anchors are shares of the parent's box; the part keeps its distance to them. With
/// equal anchors <see cref="Size"/> is its size, with spread ones what it is larger than the space between them.
/// </summary>
public sealed class Box(SceneObject owner)
{
    public SceneObject Owner { get; } = owner;

    public Vector2 AnchorMin { get; set; } = new(0.5f, 0.5f);

    public Vector2 AnchorMax { get; set; } = new(0.5f, 0.5f);

    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    /// <summary>From the anchors' middle (by the pivot) to the own pivot.</summary>
    public Vector2 Position { get; set; }

    public Vector2 Size { get; set; } = new(100, 100);

    /// <summary>The children must be arranged anew before the next picture.</summary>
    public void MarkArranged() { }
}
