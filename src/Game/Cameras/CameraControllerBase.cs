namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// The camera of a view on the world. It looks at a point of the ground from a distance, its zoom, and flatter the nearer it
/// comes. The player moves it by gestures, the game by <see cref="PanTo(Vector3)"/> and its kin.
/// It stands on the object of the camera.
/// </summary>
public abstract partial class CameraControllerBase : Component, IUpdated
{
    /// <summary>Gestures act on it.</summary>
    public bool CanRotate { get; set; }

    /// <summary>Seconds in which the view follows the point it looks at.</summary>
    public float LookDampFactor { get; set; } = 0.01f;

    /// <summary>Seconds in which the eye follows.</summary>
    public float MovementDampFactor { get; set; } = 0.008f;

    /// <summary>How near to its target zoom a pan ends; the square of it for the place.</summary>
    public float CameraMovementEpsilon { get; set; } = 0.3f;

    /// <summary>Metres a second below which a glide ends.</summary>
    public float CameraFlickEpsilon { get; set; } = 0.2f;

    /// <summary>Metres a second that a pan reaches at most.</summary>
    public float MaxCamSpeed { get; set; } = 175;

    public float MaxZoomSpeed { get; set; } = 125;

    /// <summary>Seconds that a pan takes, about.</summary>
    public float CameraPanTime { get; set; } = 0.35f;

    public float GroundPlaneY { get; set; }

    public float NearestZoom { get; set; }

    public float FurthestZoom { get; set; }

    /// <summary>Beyond the furthest, the scene opens with a flight down to it.</summary>
    public float StartingZoom { get; set; }

    /// <summary>Shadows reach as far as the zoom makes sense.</summary>
    public bool DynamicShadowDistance { get; set; }

    public float ShadowDistanceNearZoom { get; set; } = 20;

    public float ShadowDistanceFarZoom { get; set; } = 150;

    /// <summary>What a glide keeps of its speed in each thirtieth of a second; below 1.</summary>
    public float FlickDecayFactor { get; set; } = 0.92f;

    /// <summary>Turned as the camera is at the nearest zoom; none keeps the camera's own angle.</summary>
    public SceneObject? ZoomedCamAngle { get; set; }

    public float ZoomLogFactor { get; set; } = 5;

    /// <summary>How far the zoom can be stretched beyond its limits.</summary>
    public float MaxZoomDelta { get; set; } = 5;

    /// <summary>How fast it springs back: sixtieths of the excess that go in each sixtieth of a second.</summary>
    public float ZoomRecoverSpeed { get; set; } = 35;

    public float StartingZoomRecoverSpeed { get; set; } = 35;

    /// <summary>How much faster the opening flight ends once the player presses.</summary>
    public float StartingZoomEndingScale { get; set; } = 3;

    /// <summary>Metres for each notch of the mouse wheel.</summary>
    public float WheelStep { get; set; } = 8;

    public bool ResetOnDoubleTap { get; set; } = true;

    /// <summary>The point it looks at stays between <see cref="MinCameraBounds"/> and <see cref="MaxCameraBounds"/>.</summary>
    public bool CameraBounds { get; set; }

    public Vector3 MinCameraBounds { get; set; }

    public Vector3 MaxCameraBounds { get; set; }

    /// <summary>For callers of <see cref="FocusAtPosition"/>.</summary>
    public Vector3 DefaultFocusGroundOffset { get; set; } = new(5, 0, 5);

    public Vector2 DefaultFocusCameraOffset { get; set; }

    public float OffsetNearestZoom() => NearestZoom + GroundPlaneY;

    public float OffsetFurthestZoom() => FurthestZoom + GroundPlaneY;

    public float OffsetStartingZoom() => StartingZoom + GroundPlaneY;
}
