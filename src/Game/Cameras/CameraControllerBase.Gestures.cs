namespace Kelvarn.InputHandling;

using System.Numerics;

/// <summary>What the player's fingers and mouse do to the camera: the ground stays under them.</summary>
public abstract partial class CameraControllerBase
{
    const int LeftButton = -1;

    /// <summary>Metres a second at which the view glides on after a flick.</summary>
    protected Vector3 FlickDirection { get; private set; }

    protected int CurTouchCount { get; private set; }

    public bool CanRespondToInput() => IsRunning && !AutoFocus;

    public void OnDrag(PointerInfo info)
    {
        if (!IsMovedBy(info))
            return;
        Rest();
        if (Way(info.PreviousPosition, info.CurrentPosition) is not { } way)
            return;
        // Each finger that drags gives its share.
        PanCamera(info.IsTouch ? way / Math.Max(CurTouchCount, 1) : way, true);
    }

    public void OnPinch(PinchInfo info)
    {
        if (!IsMoved)
            return;
        var (one, other) = info;
        var apart = Vector2.Distance(one.CurrentPosition, other.CurrentPosition);
        if (apart > 0)
        {
            Zoom(
                RawZoomDist * Vector2.Distance(one.PreviousPosition, other.PreviousPosition) / apart,
                (one.PreviousPosition + other.PreviousPosition) / 2,
                (one.CurrentPosition + other.CurrentPosition) / 2);
        }
    }

    public void OnWheel(float scrollDelta)
    {
        if (!IsMoved)
            return;
        Panning = false;
        FlickDirection = Vector3.Zero;
        wheelWay -= scrollDelta * WheelStep;
    }

    public void OnFlick(PointerInfo info)
    {
        if (IsMovedBy(info) && Way(info.CurrentPosition - info.FlickVelocity, info.CurrentPosition) is { } way)
            FlickDirection = way * 30;
    }

    public void OnPress(PointerInfo info)
    {
        if (!IsMoved)
            return;
        endDecay |= startingDecay;
        Panning = false;
        Rest();
    }

    /// <summary>Back to where the scene began.</summary>
    public void OnDoubleTap(PointerInfo info)
    {
        if (IsMoved && ResetOnDoubleTap)
            PanTo(startingPosition, startingZoom, true);
    }

    public void OnTouchCountChange(int touchCount) => CurTouchCount = touchCount;

    bool IsMoved => CanRotate && CanRespondToInput();

    bool IsMovedBy(PointerInfo info) => IsMoved && (info.IsTouch || info.PointerID == LeftButton);

    /// <summary>Nothing that the player began goes on.</summary>
    void Rest() => (FlickDirection, wheelWay) = (Vector3.Zero, 0);

    /// <summary>Changes the zoom so that the ground under one place of the window comes to lie under another.</summary>
    void Zoom(float newZoom, Vector2 from, Vector2 to)
    {
        var held = Ground(from);
        SetZoom(newZoom);
        if (held is not null && Ground(to) is { } under)
            PanCamera(held.Value - under, true);
    }

    /// <summary>How far the view must move for the ground to follow a finger.</summary>
    Vector3? Way(Vector2 from, Vector2 to) => Ground(from) - Ground(to);

    /// <summary>
    /// The ground under a place of the window, as soon as the camera is where it is to be; none above the horizon.
    /// </summary>
    Vector3? Ground(Vector2 place)
    {
        CachedCamera.LookFrom(CameraPosition, LookPosition);
        return CachedCamera.RayThrough(place).AtHeight(GroundPlaneY);
    }
}
