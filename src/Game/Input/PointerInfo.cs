namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

public enum TouchPhase
{
    Began = 0,
    Moved = 1,
    Ended = 3,
}

/// <summary>
/// A finger or a mouse button from its press to its release. Places are points of the window from its lower left.
/// </summary>
public sealed class PointerInfo
{
    /// <summary>Of its old speed, what is left a thirtieth of a second later.</summary>
    const float Memory = 0.2f;

    /// <summary>Seconds without a move after which it stands still.</summary>
    const double Rest = 1.0 / 30;

    Vector2 unmeasured;
    double measured;

    internal PointerInfo(PointerEvent press)
    {
        (PointerID, HitGO, measured) = (press.Pointer, press.Hit, press.PressTime);
        Read(press, TouchPhase.Began);
        PreviousPosition = CurrentPosition;
        TapCount = press.ClickCount;
    }

    public Vector2 CurrentPosition { get; private set; }

    public Vector2 PreviousPosition { get; private set; }

    /// <summary>How fast it moves, smoothed: points in a thirtieth of a second.</summary>
    public Vector2 FlickVelocity { get; private set; }

    /// <summary>Where it meets the scene.</summary>
    public Vector3 WorldPosition { get; private set; }

    /// <summary>What it met when it was pressed.</summary>
    public SceneObject? HitGO { get; }

    public bool IsMouse => PointerID < 0;

    public bool IsTouch => !IsMouse;

    /// <summary>Fingers are 0 and up, the mouse's left, right and middle buttons -1, -2 and -3.</summary>
    public int PointerID { get; }

    public TouchPhase Phase { get; private set; }

    /// <summary>How far it moved at last.</summary>
    public Vector2 Delta { get; private set; }

    /// <summary>1 for a tap, 2 for a double tap.</summary>
    public int TapCount { get; private set; }

    internal void Drag(PointerEvent pointer)
    {
        Read(pointer, TouchPhase.Moved);
        unmeasured += pointer.Delta;
    }

    internal void Release(PointerEvent pointer)
    {
        Read(pointer, TouchPhase.Ended);
        unmeasured += pointer.Delta;
        TapCount = pointer.ClickCount;
    }

    internal void Click(PointerEvent pointer)
    {
        Release(pointer);
        PreviousPosition = CurrentPosition;
        FlickVelocity = Vector2.Zero;
    }

    /// <summary>Stays where it is while another finger moves.</summary>
    internal void Hold()
    {
        PreviousPosition = CurrentPosition;
        FlickVelocity = unmeasured = Vector2.Zero;
    }

    /// <summary>
    /// Takes its speed once a frame. A mouse may report less often than the display draws, so the time since its last move
    /// counts, not that of the frame.
    /// </summary>
    /// <param name="threshold">Points in a thirtieth of a second up to which it stands still.</param>
    internal void Measure(GameTime time, float threshold)
    {
        var since = time.RealNow - measured;
        if (unmeasured == Vector2.Zero || since <= 0)
        {
            if (since > Rest + time.RealDelta)
                FlickVelocity = Vector2.Zero;
            return;
        }
        var beats = (float)since * 30;
        var speed = unmeasured / Math.Min(beats, Math.Max(time.RealDelta * 30, 1));
        FlickVelocity = speed.Length() > threshold ? Vector2.Lerp(speed, FlickVelocity, MathF.Pow(Memory, beats)) : Vector2.Zero;
        (unmeasured, measured) = (Vector2.Zero, time.RealNow);
    }

    void Read(PointerEvent pointer, TouchPhase phase)
    {
        // Not from the press: the view would jump by the way that a pointer may tremble before it counts as a drag.
        PreviousPosition = pointer.Place - pointer.Delta;
        CurrentPosition = pointer.Place;
        (WorldPosition, Delta, Phase) = (pointer.HitPoint, pointer.Delta, phase);
    }
}

/// <summary>Two fingers that move against each other.</summary>
public readonly record struct PinchInfo(PointerInfo Touch1, PointerInfo Touch2);
