namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Controllers;
using Kelvarn.Engine;

/// <summary>
/// Looks at a vehicle on a turntable. Swipes to the side turn it, swipes up and down tilt the view until the finger lifts, and two
/// fingers or the wheel bring it nearer.
/// </summary>
public sealed class OrbitCameraGarage : Component, IInputHandler, IUpdated
{
    public const float UsualZoom = 1.619f;

    const float ZoomNearLimit = 1.1f, ZoomFarLimit = 2.1f;

    /// <summary>The further from its usual distance, the less a gesture moves it.</summary>
    const float LogFactor = 4;

    /// <summary>The share of speed and tilt that is lost in a second.</summary>
    const float Decay = 5;

    /// <summary>A swipe so many degrees from the upright tilts.</summary>
    const float VerticalSwipeAngle = 35;

    /// <summary>Where both are wanted at once, a swipe so many degrees from the upright also turns.</summary>
    const float HorizontalSwipeAngle = 20;

    int? rotateTouchID;
    Vector2 swipeVector;
    Vector3 toCamVector, defaultUp;
    float rawZoomDistance, zoomDistance;
    float orbitSpeed;
    float height;
    float camHold;
    bool rotateElevator;
    bool returningToDefaultZoom;
    bool swivel;
    int touches;

    /// <summary>What the vehicle stands on.</summary>
    public required SceneObject ElevatorTransform { get; init; }

    /// <summary>What it looks at.</summary>
    public required SceneObject TargetTransform { get; init; }

    /// <summary>Where it is, and where its head is, when it is tilted as far up as it goes.</summary>
    public required SceneObject HighAngle { get; init; }

    /// <summary>The same for as far down.</summary>
    public required SceneObject LowAngle { get; init; }

    /// <summary>The distance to the target to which it returns.</summary>
    public float ZoomDefault { get; init; } = UsualZoom;

    /// <summary>Metres that a distance of 1 stands for.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>How much more than a finger the vehicle turns.</summary>
    public float SpinSensitivity { get; init; } = 1;

    /// <summary>How much more than a finger the view tilts.</summary>
    public float TiltSensitivity { get; init; } = 1;

    /// <summary>The light in the lens; the higher the view, the more of it.</summary>
    public Group? LensFlare { get; init; }

    /// <summary>Dust in the air, seen best from above.</summary>
    public Group? DustMotes { get; init; }

    /// <summary>Heard while the vehicle turns.</summary>
    public Sound? SwivelAudio { get; init; }

    public float ZoomRecoverSpeed { get; init; } = 4;

    /// <summary>It returns by itself, so many seconds after it was brought nearer; none waits for a double tap.</summary>
    public float? CamHoldTime { get; init; }

    /// <summary>A slanting swipe tilts and turns.</summary>
    public bool SimultaneousRotation { get; init; }

    public bool InvertY { get; init; }

    public InputState OnPress(PointerInfo info)
    {
        if (touches == 1)
            rotateTouchID ??= info.PointerID;
        returningToDefaultZoom = false;
        return InputState.Unhandled;
    }

    public InputState OnDoubleTap(PointerInfo info)
    {
        returningToDefaultZoom = true;
        return InputState.Unhandled;
    }

    public InputState OnPan(PointerInfo info)
    {
        if (touches != 1 || info.PointerID != rotateTouchID || info.Delta == Vector2.Zero)
            return InputState.Unhandled;
        // The first move of a swipe says what it is.
        if (swipeVector == Vector2.Zero || SimultaneousRotation)
            swipeVector = Vector2.Abs(info.Delta);
        var fromUpright = MathF.Atan2(swipeVector.X, swipeVector.Y) * 180 / MathF.PI;
        var tilts = fromUpright < VerticalSwipeAngle;
        if (tilts)
            height = Math.Clamp(height + (InvertY ? -1 : 1) * TiltSensitivity * info.Delta.Y / Stage.Current.Window.Size.Y, -1, 1);
        if (!tilts || SimultaneousRotation && fromUpright > HorizontalSwipeAngle)
        {
            rotateElevator = true;
            orbitSpeed += info.Delta.X * Stage.Current.Time.Delta * SpinSensitivity;
        }
        return InputState.Unhandled;
    }

    public InputState OnTouchEnded(PointerInfo info)
    {
        if (info.PointerID == rotateTouchID)
            (rotateTouchID, swipeVector, rotateElevator) = (null, default, false);
        return InputState.Unhandled;
    }

    public InputState OnPinch(PinchInfo info)
    {
        var now = Vector2.Distance(info.Touch1.CurrentPosition, info.Touch2.CurrentPosition);
        if (now > 0)
            ZoomByHand(rawZoomDistance * Vector2.Distance(info.Touch1.PreviousPosition, info.Touch2.PreviousPosition) / now);
        return InputState.Unhandled;
    }

    public void OnScroll(float scrollDelta)
    {
        ZoomByHand(rawZoomDistance - 0.01f * scrollDelta);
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
        if (rotateElevator)
            ElevatorTransform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, -orbitSpeed * MathF.PI / 180);
        PlaySwivel(rotateElevator);
        if (touches <= 1)
            RecoverZoom(delta);
        if (touches != 1)
            height *= kept;
        var end = height > 0 ? HighAngle : LowAngle;
        var direction = Vector3.Lerp(toCamVector, DirectionTo(end.Position), MathF.Abs(height));
        Object.Position = TargetTransform.Position + direction * (zoomDistance * Scale);
        Object.LookAt(Object.Position - direction, Vector3.Lerp(defaultUp, UpOf(end), MathF.Abs(height)));
        if (height < 0)
            return;
        LensFlare?.Opacity = float.Lerp(toCamVector.Y, DirectionTo(HighAngle.Position).Y, height);
        DustMotes?.Opacity = float.Lerp(0.5f, 1, height);
    }

    protected override void Started()
    {
        SetZoom(ZoomDefault);
        (toCamVector, defaultUp) = (DirectionTo(Object.Position), UpOf(Object));
    }

    protected override void Deactivated() => PlaySwivel(false);

    static Vector3 UpOf(SceneObject eye) => Vector3.Transform(Vector3.UnitY, eye.Rotation);

    Vector3 DirectionTo(Vector3 eye) => Vector3.Normalize(eye - TargetTransform.Position);

    void PlaySwivel(bool turns)
    {
        if (turns == swivel || SwivelAudio is not { } sound || AudioSystem.Instance is not { } audio)
            return;
        swivel = turns;
        if (turns)
            new SoundObject(sound) { Loops = true }.Object.SetParent(audio.AudioHolderUnique);
        else
            audio.ResetAudioUnique();
    }

    void ZoomByHand(float newZoom)
    {
        camHold = CamHoldTime ?? 0;
        SetZoom(newZoom);
    }

    void RecoverZoom(float delta)
    {
        camHold = Math.Max(0, camHold - delta);
        if (CamHoldTime is null ? returningToDefaultZoom : camHold == 0)
            SetZoom(rawZoomDistance + (ZoomDefault - rawZoomDistance) * Math.Min(1, ZoomRecoverSpeed * delta));
    }
}
