namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>
/// Keeps a piece of the interface that stands in the world parallel to the screen, so that it can be read from everywhere.
/// </summary>
public sealed class InWorldUIController : Component, ILateUpdated
{
    /// <summary>The camera to face; the main one when there is none.</summary>
    public SceneObject? CameraTransform { get; set; }

    /// <summary>What is turned; its own object when there is none.</summary>
    public SceneObject? CachedTransform { get; init; }

    public bool IsLooking { get; init; } = true;

    public void LateUpdate()
    {
        if (IsLooking && (CameraTransform ?? Camera.Main?.Object) is { } camera)
            (CachedTransform ?? Object).Rotation = camera.Rotation;
    }
}
