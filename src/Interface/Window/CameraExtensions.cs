namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What lies in the world under a point of the window.</summary>
public static class CameraExtensions
{
    /// <param name="layerMask">The layers it may lie on, a bit each.</param>
    public static Hit? Raycast(this Camera camera, Vector2 screenPoint, int layerMask) =>
        Colliders.Cast(camera.RayThrough(screenPoint), layerMask);

    /// <summary>The ground at height 0; none above the horizon.</summary>
    public static Vector3? PlaneRaycast(this Camera camera, Vector2 screenPoint) => camera.RayThrough(screenPoint).AtHeight(0);
}
