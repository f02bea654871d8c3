namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Makes a thing in the world grow with the distance of the camera, so that it can be read from everywhere.</summary>
public sealed class ScaleRelativeToCamera : Component, IUpdated
{
    public float MinZoomScale { get; set; } = 1;

    public float MaxZoomScale { get; set; } = 1;

    /// <summary>The distance up to which it has its smallest size.</summary>
    public float NearestZoom { get; set; }

    public float FarthestZoom { get; set; } = 1;

    public Camera? CachedCamera { get; private set; }

    public void Load(Camera camera) => CachedCamera = camera;

    public void Update()
    {
        if (CachedCamera is not { IsAlive: true } camera)
            return;
        var distance = Vector3.Distance(camera.Object.Position, Object.Position);
        var range = FarthestZoom - NearestZoom;
        var share = range > 0 ? Math.Clamp((distance - NearestZoom) / range, 0, 1) : 0;
        Object.LocalScale = new(MinZoomScale + share * (MaxZoomScale - MinZoomScale));
    }
}
