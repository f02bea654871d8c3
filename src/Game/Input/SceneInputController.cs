namespace Kelvarn.InputHandling;

using Kelvarn.Engine;

/// <summary>
/// Turns what fingers and mouse do on the world into gestures and hands them to the <see cref="InputHandlerManager"/> beside it.
/// Both stand on the scene's top object: a pointer that meets anything below them comes here.
/// </summary>
public sealed class SceneInputController : Component
{
    /// <summary>Points that a drag must move to count as a flick.</summary>
    public float FlickThreshold { get; init; }

    /// <summary>Seconds within which a press must be released to be a tap.</summary>
    public float TapTime { get; init; } = 0.1f;

    /// <summary>Seconds after a tap in which a second one makes it a double tap.</summary>
    public float DoubleTapTime { get; init; } = 0.2f;

    /// <summary>The main camera when there is none.</summary>
    public Camera? SceneCamera { get; set; }

    public SceneInputTouchPlane TouchPlane { get; init; } = new();

    /// <summary>Fingers and buttons that are down.</summary>
    public int TouchCount => 0;

    /// <summary>Gives the pointer something to meet wherever the scene is empty.</summary>
    public void LoadTouchPlane() { }
}
