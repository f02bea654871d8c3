namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Looks at a vehicle on a turntable. Swipes to the side turn it, swipes up and down tilt the view until the finger lifts, and two
/// fingers or the wheel bring it nearer.
/// </summary>
public sealed class OrbitCameraGarage : Component, IInputHandler, IUpdated
{
    const float ZoomDefault = 1.619f, ZoomNearLimit = 1.1f, ZoomFarLimit = 2.1f;

    /// <summary>The further from its usual distance, the less a gesture moves it.</summary>
    const float LogFactor = 4;

    /// <summary>The share of speed and tilt that is lost in a second.</summary>
    const float Decay = 5;

    const float ZoomRecoverSpeed = 4;

    /// <summary>A swipe so many degrees from the upright tilts.</summary>
    const float VerticalSwipeAngle = 35;

    float rawZoomDistance = ZoomDefault;
    float zoomDistance = ZoomDefault;
    float orbitSpeed;
    float height;
    bool returningToDefaultZoom;
    bool? isTilting;
    int touches;

    /// <summary>What the vehicle stands on.</summary>
    public required SceneObject ElevatorTransform { get; init; }

    /// <summary>What it looks at.</summary>
    public required SceneObject TargetTransform { get; init; }

    /// <summary>From the target to the eye: as it begins, and when it is tilted as far as it goes.</summary>
    public required (Vector3 Start, Vector3 High, Vector3 Low) Directions { get; init; }

    public InputState OnPress(PointerInfo info)
    {
        (returningToDefaultZoom, isTilting) = (false, null);
        return InputState.Unhandled;
    }

    public InputState OnDoubleTap(PointerInfo info)
    {
        returningToDefaultZoom = true;
        return InputState.Unhandled;
    }

    public InputState OnPan(PointerInfo info)
    {
        if (touches > 1 || info.Delta == Vector2.Zero)
            return InputState.Unhandled;
        // The first move of a swipe says what it is.
        isTilting ??= MathF.Atan2(MathF.Abs(info.Delta.X), MathF.Abs(info.Delta.Y)) * 180 / MathF.PI < VerticalSwipeAngle;
        if (isTilting == true)
            height = Math.Clamp(height + info.Delta.Y / Stage.Current.Window.Size.Y, -1, 1);
        else
            orbitSpeed += info.Delta.X * Stage.Current.Time.Delta;
        return InputState.Unhandled;
    }

    public InputState OnTouchEnded(PointerInfo info)
    {
        (isTilting, orbitSpeed) = (null, 0);
        return InputState.Unhandled;
    }

    public InputState OnPinch(PinchInfo info)
    {
        var now = Vector2.Distance(info.Touch1.CurrentPosition, info.Touch2.CurrentPosition);
        if (now > 0)
            SetZoom(rawZoomDistance * Vector2.Distance(info.Touch1.PreviousPosition, info.Touch2.PreviousPosition) / now);
        return InputState.Unhandled;
    }

    public void OnScroll(float scrollDelta)
    {
        SetZoom(rawZoomDistance - 0.01f * scrollDelta);
        returningToDefaultZoom = false;
    }

    public void OnTouchCountChange(int touchCount) => touches = touchCount;

    public void SetZoom(float newZoom)
    {
        rawZoomDistance = Math.Clamp(newZoom, ZoomNearLimit, ZoomFarLimit);
        var away = rawZoomDistance - ZoomDefault;
        zoomDistance = ZoomDefault + MathF.Sign(away) * MathF.Log(MathF.Abs(away) + 1, LogFactor);
    }

    public void Update()
    {
        var delta = Stage.Current.Time.Delta;
        var kept = Math.Max(0, 1 - Decay * delta);
        orbitSpeed *= kept;
        if (touches != 1)
            height *= kept;
        if (returningToDefaultZoom)
            SetZoom(rawZoomDistance + (ZoomDefault - rawZoomDistance) * Math.Min(1, ZoomRecoverSpeed * delta));
        ElevatorTransform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, -orbitSpeed * MathF.PI / 180);
        var direction = Vector3.Lerp(Directions.Start, height > 0 ? Directions.High : Directions.Low, MathF.Abs(height));
        Object.Find<Camera>()?.LookFrom(TargetTransform.Position + direction * zoomDistance, TargetTransform.Position);
    }
}
