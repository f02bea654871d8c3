namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

public enum TouchPhase
{
    Began = 0,
    Moved = 1,
    Ended = 3,
}

/// <summary>A finger or a mouse button from its press to its release. Places are points of the window from its lower left.</summary>
public sealed class PointerInfo
{
    public Vector2 CurrentPosition { get; internal set; }

    public Vector2 PreviousPosition { get; internal set; }

    /// <summary>How fast it moves, smoothed: points in a thirtieth of a second.</summary>
    public Vector2 FlickVelocity { get; internal set; }

    /// <summary>Where it meets the scene.</summary>
    public Vector3 WorldPosition { get; internal set; }

    /// <summary>What it met when it was pressed.</summary>
    public SceneObject? HitGO { get; init; }

    public bool IsMouse => PointerID < 0;

    public bool IsTouch => !IsMouse;

    /// <summary>Fingers are 0 and up, the mouse's left, right and middle buttons -1, -2 and -3.</summary>
    public int PointerID { get; init; }

    public TouchPhase Phase { get; internal set; }

    /// <summary>How far it moved at last.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>1 for a tap, 2 for a double tap.</summary>
    public int TapCount { get; internal set; }
}

/// <summary>Two fingers that move against each other.</summary>
public readonly record struct PinchInfo(PointerInfo Touch1, PointerInfo Touch2);
