namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>
/// Lets water mirror what stands on its banks: a camera below the surface draws that for it, as long as there is water in sight.
/// </summary>
sealed class WaterReflectionController : Component, ILateUpdated
{
    /// <summary>Of all that there is in the world, the water shows only this layer: what is farther away is hidden by its banks.</summary>
    public const int ReflectiveObjects = 9;

    const int RenderTargetSize = 256;

    readonly Camera reflectionCamera;
    readonly MeshView[] surfaces;
    readonly float waterY;

    /// <param name="water">What shows the river.</param>
    /// <param name="banks">What it mirrors.</param>
    public WaterReflectionController(SceneObject water, SceneObject banks)
    {
        surfaces = [.. water.FindAll<MeshView>()];
        waterY = surfaces[0].Mesh!.Bounds.Max.Y;
        var target = new RenderTexture(RenderTargetSize, RenderTargetSize) { HasSmoothEdges = false };
        var material = new Material(Shading.Water) { CastsShadow = false, Texture = target };
        foreach (var surface in surfaces)
            surface.Material = material;
        foreach (var thing in banks.FindAll<MeshView>())
            thing.Object.Layer = ReflectiveObjects;
        Children =
        [
            reflectionCamera = new Camera
            {
                Target = target,
                Background = Colour.Clear,
                Layers = 1 << ReflectiveObjects,
                HasShadows = false,
                Enabled = false,
            },
        ];
    }

    public void LateUpdate()
    {
        var eye = Camera.Main;
        reflectionCamera.Enabled = eye is not null && IsInSight(eye);
        if (eye is not null)
            reflectionCamera.Mirror = (eye, waterY);
    }

    bool IsInSight(Camera eye)
    {
        var sight = new Frustum(eye.Look * eye.Projection);
        foreach (var surface in surfaces)
        {
            if (sight.Meets(surface.Mesh!.Bounds.Transformed(surface.Object.World)))
                return true;
        }
        return false;
    }
}
