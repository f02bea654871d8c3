namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>Takes a thing away when the end of its animation calls.</summary>
public sealed class EndAnimationController : Component
{
    /// <summary>What is taken away.</summary>
    public required SceneObject Parent { get; init; }

    public void EndAnimatioin() => Parent.Destroy();
}
