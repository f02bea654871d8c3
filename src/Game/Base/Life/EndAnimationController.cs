namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>Takes a thing away when the last movement of its animation calls.</summary>
public sealed class EndAnimationController : Component
{
    /// <summary>What is taken away.</summary>
    public required SceneObject Parent { get; init; }

    // Movements call it by this name.
    public void EndAnimatioin() => Parent.Destroy();
}
