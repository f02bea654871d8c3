namespace XKCore;

using System.Numerics;
using Kelvarn.Engine;
using Shared = Kelvarn.InputHandling.CameraExtensions;

/// <inheritdoc cref="Shared"/>
public static class CameraExtensions
{
    /// <inheritdoc cref="Shared.Raycast"/>
    public static Hit? Raycast(this Camera camera, Vector2 screenPoint, int layerMask) =>
        Shared.Raycast(camera, screenPoint, layerMask);

    /// <inheritdoc cref="Shared.PlaneRaycast"/>
    public static Vector3? PlaneRaycast(this Camera camera, Vector2 screenPoint) => Shared.PlaneRaycast(camera, screenPoint);
}

public static class ColorExtensions
{
    /// <summary>Whether they are the same but for how much shines through.</summary>
    public static bool CompareRGB(this Colour a, Colour b) => a with { A = b.A } == b;
}
