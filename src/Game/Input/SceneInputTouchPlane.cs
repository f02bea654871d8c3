namespace Kelvarn.InputHandling;

/// <summary>An invisible plane before the camera: touches that meet nothing else in the world meet it.</summary>
public sealed class SceneInputTouchPlane
{
    /// <summary>Upright at <see cref="PlaneZ"/> instead of level at <see cref="PlaneY"/>.</summary>
    public bool IsPlaneOnZ { get; init; }

    /// <summary>Below all that can be tapped, or it takes the taps.</summary>
    public float PlaneY { get; init; } = 10;

    public float PlaneZ { get; init; }

    /// <summary>Metres for each point of the window.</summary>
    public float ScreenScale { get; init; } = 0.05f;

    public int Layer { get; init; }
}
