namespace Kelvarn.Base;

using System.Numerics;

/// <summary>A place of the base to which people walk.</summary>
public class LOD1Waypoint(Vector3 position)
{
    public Vector3 Position { get; } = position;
}
