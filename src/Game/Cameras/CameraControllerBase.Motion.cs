namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>How the camera moves by itself from frame to frame, the same way at any frame rate.</summary>
public abstract partial class CameraControllerBase
{
    /// <summary>Seconds in which the wheel's zoom is nearly there.</summary>
    const float WheelTime = 0.12f;

    /// <summary>Metres that nobody sees.</summary>
    const float Nothing = 0.001f;

    Vector3 panVelocity;
    float zoomVelocity;
    Vector3 currentLookVelocity;
    Vector3 currentCameraPosition;
    Vector3 currentCameraVelocity;
    Quaternion minZoomRotation = Quaternion.Identity;
    Quaternion maxZoomRotation = Quaternion.Identity;
    Vector3 startingPosition;
    float startingZoom;
    bool startingDecay;
    bool endDecay;
    float wheelWay;
    float? shadowDistanceOrig;

    /// <summary>The point that it shows in the middle, still on its way to <see cref="LookPosition"/>.</summary>
    public Vector3 CurrentLookPosition { get; private set; }

    public virtual void Update()
    {
        var time = Stage.Current.Time.Delta;
        if (Panning)
            Travel(time);
        else
            Glide(time);
        TurnWheel(time);
        Show(time);
        SpringBack(time);
        FitShadows();
    }

    protected override void Created()
    {
        CachedCamera = Object.Find<Camera>()
            ?? throw new InvalidOperationException($"\"{Object}\" carries no camera that {GetType().Name} could move.");
        var ahead = Vector3.Transform(Vector3.UnitZ, Object.Rotation);
        CameraPosition = currentCameraPosition = Object.Position;
        LookPosition = CurrentLookPosition = new Ray(Object.Position, ahead).AtHeight(GroundPlaneY) ?? Vector3.Zero;
        minZoomRotation = TurnFromUp(-ahead);
        maxZoomRotation = ZoomedCamAngle is null ? minZoomRotation
            : TurnFromUp(-Vector3.Transform(Vector3.UnitZ, ZoomedCamAngle.Rotation));
        SetZoom(OffsetStartingZoom());
        PanImmediately(LookPosition, false);
        startingDecay = OffsetStartingZoom() > OffsetFurthestZoom();
    }

    protected override void Started() => (startingPosition, startingZoom) = (LookPosition, OffsetFurthestZoom());

    protected override void Destroyed() => GiveShadowsBack();

    /// <summary>On the way to where the game wants it.</summary>
    void Travel(float time)
    {
        // Beyond the bounds, or the limits of the zoom, it would never arrive.
        PanTarget = Bound(PanTarget);
        ZoomTarget = Limit(ZoomTarget);
        var moves = Vector3.Distance(LookPosition, PanTarget) > CameraMovementEpsilon * CameraMovementEpsilon;
        if (moves)
            PanImmediately(Damper.Follow(LookPosition, PanTarget, ref panVelocity, CameraPanTime, time, MaxCamSpeed), false);
        if (MathF.Abs(ZoomTarget - RawZoomDist) > CameraMovementEpsilon)
            SetZoom(Damper.Follow(RawZoomDist, ZoomTarget, ref zoomVelocity, CameraPanTime, time, MaxZoomSpeed));
        else if (!moves)
            Panning = AutoFocus = false;
    }

    /// <summary>After a flick, as far in ten long frames as in fifty short ones.</summary>
    void Glide(float time)
    {
        if (FlickDirection == Vector3.Zero)
            return;
        var left = MathF.Pow(FlickDecayFactor, time * 30);
        PanCamera(FlickDirection / 30 * ((1 - left) / (1 - FlickDecayFactor)), false);
        FlickDirection = FlickDirection.Length() > CameraFlickEpsilon ? FlickDirection * left : Vector3.Zero;
    }

    /// <summary>Towards what the mouse points at, as if it were held there.</summary>
    void TurnWheel(float time)
    {
        if (wheelWay == 0)
            return;
        var target = Limit(RawZoomDist + wheelWay);
        var left = (target - RawZoomDist) * MathF.Exp(-time * 4 / WheelTime);
        wheelWay = MathF.Abs(left) > Nothing ? left : 0;
        var place = Pointers.Current.MousePlace;
        Zoom(target - wheelWay, place, place);
    }

    /// <summary>Takes the edges off what hand and mouse do.</summary>
    void Show(float time)
    {
        CurrentLookPosition = Follow(CurrentLookPosition, LookPosition, ref currentLookVelocity, LookDampFactor, time);
        currentCameraPosition = Follow(
            currentCameraPosition, CameraPosition, ref currentCameraVelocity, MovementDampFactor, time);
        CachedCamera.LookFrom(currentCameraPosition, CurrentLookPosition);
    }

    static Vector3 Follow(Vector3 shown, Vector3 target, ref Vector3 velocity, float smoothTime, float time)
    {
        if (Vector3.Distance(shown, target) > Nothing)
            return Damper.Follow(shown, target, ref velocity, smoothTime, time);
        velocity = Vector3.Zero;
        return target;
    }

    /// <summary>Back to the limits of the zoom once no finger holds it beyond them.</summary>
    void SpringBack(float time)
    {
        if (CurTouchCount > 0 && !endDecay)
            return;
        var limit = Limit(RawZoomDist);
        var excess = RawZoomDist - limit;
        if (MathF.Abs(excess) < 0.1f)
            startingDecay = endDecay = false;
        if (excess == 0)
            return;
        var speed = !startingDecay ? ZoomRecoverSpeed
            : endDecay ? StartingZoomRecoverSpeed * StartingZoomEndingScale : StartingZoomRecoverSpeed;
        var left = excess * MathF.Pow(Math.Max(1 - speed / 60, 0), time * 60);
        SetZoom(MathF.Abs(left) > Nothing ? limit + left : limit);
    }

    void FitShadows()
    {
        var surroundings = Stage.Current.Picture.Surroundings;
        if (!DynamicShadowDistance)
        {
            GiveShadowsBack();
            return;
        }
        shadowDistanceOrig ??= surroundings.ShadowReach;
        var share = (ZoomDist - OffsetNearestZoom()) / (FurthestZoom - NearestZoom);
        surroundings.ShadowReach = float.Lerp(ShadowDistanceNearZoom, ShadowDistanceFarZoom, Math.Clamp(share, 0, 1));
    }

    void GiveShadowsBack()
    {
        if (shadowDistanceOrig is { } distance)
            Stage.Current.Picture.Surroundings.ShadowReach = distance;
        shadowDistanceOrig = null;
    }

    static Quaternion TurnFromUp(Vector3 direction)
    {
        var axis = Vector3.Cross(Vector3.UnitY, direction);
        return axis.Length() > 0
            ? Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(direction.Y, -1, 1)))
            : Quaternion.Identity;
    }
}
