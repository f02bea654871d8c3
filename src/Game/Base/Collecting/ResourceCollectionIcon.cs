namespace Kelvarn.ResourceCollection;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Player;

/// <summary>Marks an object of the base whose tap collects resources.</summary>
public sealed class ResourceCollectionIcon : Component
{
    public Vector3 Rotation { get; init; }

    public Vector3 Offset { get; init; }

    public Vector3 Scale { get; init; } = Vector3.One;

    /// <summary>What is collected from.</summary>
    public ResourceGeneration? Generator { get; init; }
}
