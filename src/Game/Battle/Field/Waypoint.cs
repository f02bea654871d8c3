namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A point of a lane or the corner of an obstacle.</summary>
public sealed class Waypoint : Component
{
    /// <summary>Troops may be dropped up to the first one that is still locked.</summary>
    public bool Unlocked { get; set; }

    /// <summary>On the ground: x and z of the world.</summary>
    public Vector2 Point => new(Object.Position.X, Object.Position.Z);
}
