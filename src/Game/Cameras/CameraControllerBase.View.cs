namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Where the camera is to be, and the calls by which the game moves it.</summary>
public abstract partial class CameraControllerBase
{
    /// <summary>The point of the ground that it looks at.</summary>
    public Vector3 LookPosition { get; set; }

    public Vector3 CameraPosition { get; set; }

    public Vector3 PanTarget { get; set; }

    public float ZoomTarget { get; set; }

    /// <summary>The distance as it was asked for, limits or not.</summary>
    public float RawZoomDist { get; set; }

    /// <summary>The distance that the view really has.</summary>
    public float ZoomDist { get; set; }

    public Camera CachedCamera { get; set; } = null!;

    /// <summary>The view moves, or begins to.</summary>
    public Event<CameraControllerBase> OnPan { get; } = new();

    /// <summary>The zoom that was asked for, of whichever camera.</summary>
    public static Event<float> ZoomEvent => Game.Current.GetOrCreate<Zooms>().Asked;

    /// <summary>The distance that the view has, or will have at the end of its way.</summary>
    public float ZoomToBe => Panning ? ZoomTarget : ZoomDist;

    /// <summary>It travels because the game wants it to.</summary>
    protected bool Panning { get; private set; }

    /// <summary>Metres by which the view may leave its bounds for now.</summary>
    protected float Leeway { get; set; }

    /// <summary>The player can't interrupt that.</summary>
    protected bool AutoFocus { get; private set; }

    /// <summary>Glides to a point of the ground. Nothing happens while a finger is down.</summary>
    public void PanTo(Vector3 position) => PanTo(position, RawZoomDist);

    /// <param name="force">Also against the player's finger.</param>
    public void PanTo(Vector3 position, float zoomAmount, bool force = false)
    {
        if (CurTouchCount >= 1 && !force)
            return;
        PanTarget = position with { Y = GroundPlaneY };
        ZoomTarget = zoomAmount;
        Panning = true;
        Rest();
        (panVelocity, zoomVelocity) = (Vector3.Zero, 0);
        startingDecay = false;
        OnPan.Raise(this);
    }

    /// <summary>Glides until a point of the ground lies in the middle of the window's width, at this height of it.</summary>
    /// <param name="height">0 is the lower edge, 1 the upper one.</param>
    /// <param name="zoom">From how far away; as far as now without one.</param>
    public void ShowAt(Vector3 position, float height, float? zoom = null)
    {
        var distance = zoom ?? ZoomDist;
        CachedCamera.LookFrom(LookPosition + GetToCamVector(distance) * distance, LookPosition);
        if (CachedCamera.RayThrough(CachedCamera.Size * new Vector2(0.5f, height)).AtHeight(GroundPlaneY) is { } shown)
            PanTo(position + LookPosition - shown, zoom ?? RawZoomDist);
    }

    /// <summary>Jumps there.</summary>
    /// <param name="disableAutoFocus">Also ends a journey that the player could not interrupt.</param>
    public void PanImmediately(Vector3 panPosition, bool disableAutoFocus)
    {
        LookPosition = CurrentLookPosition = Bound(panPosition);
        CameraPosition = currentCameraPosition = LookPosition + GetToCamVector() * ZoomDist;
        CachedCamera.LookFrom(CameraPosition, LookPosition);
        if (disableAutoFocus)
            AutoFocus = Panning = false;
        OnPan.Raise(this);
    }

    public void PanCamera(Vector3 panDelta, bool resetPanTarget)
    {
        LookPosition = Bound(LookPosition + panDelta);
        if (resetPanTarget)
            PanTarget = LookPosition;
        CameraPosition = LookPosition + GetToCamVector() * ZoomDist;
        OnPan.Raise(this);
    }

    /// <summary>Beyond its limits the zoom gives way like rubber, less and less.</summary>
    public void SetZoom(float newZoom)
    {
        RawZoomDist = newZoom;
        var inside = Limit(newZoom);
        ZoomDist = inside + Math.Sign(newZoom - inside) * Stretch(MathF.Abs(newZoom - inside));
        PanCamera(Vector3.Zero, false);
        ZoomEvent.Raise(newZoom);
    }

    public void ZoomCameraRelative(float zoomDelta) => SetZoom(RawZoomDist + zoomDelta);

    /// <summary>Glides so that a point of the ground lies beside the middle of the view.</summary>
    /// <param name="cameraSpaceOffset">Metres to the right and away from the player.</param>
    public void FocusAtPosition(Vector3 groundFocusPos, Vector2 cameraSpaceOffset, float zoom, bool canPlayerOverride)
    {
        var ahead = LookPosition - CameraPosition;
        ahead = Vector3.Normalize(ahead with { Y = 0 });
        var right = new Vector3(ahead.Z, 0, -ahead.X);
        PanTo(groundFocusPos + ahead * cameraSpaceOffset.Y + right * cameraSpaceOffset.X, zoom);
        // A finger may have prevented it; then there is nothing to wait for.
        AutoFocus = Panning && !canPlayerOverride;
    }

    /// <summary>The point at height 0 under the middle of the view.</summary>
    public Vector3 ViewportToGround() => CachedCamera.RayThrough(CachedCamera.Size / 2).AtHeight(0) ?? Object.Position;

    public Ray GetRayForPointer(PointerInfo info) => CachedCamera.RayThrough(info.CurrentPosition);

    /// <summary>
    /// From the point it looks at towards the eye, with length 1. Only the last bit of the way down it turns quickly.
    /// </summary>
    public Vector3 GetToCamVector() => GetToCamVector(ZoomDist);

    Vector3 GetToCamVector(float distance)
    {
        var range = FurthestZoom - NearestZoom;
        var near = range > 0 ? 1 - (distance - OffsetNearestZoom()) / range : 0;
        return Vector3.Transform(Vector3.UnitY, Quaternion.Slerp(maxZoomRotation, minZoomRotation, 1 - near * near));
    }

    float Stretch(float excess) => MaxZoomDelta - MaxZoomDelta / MathF.Log(Math.Max(ZoomLogFactor, excess), ZoomLogFactor);

    float Limit(float zoom) => Math.Min(Math.Max(zoom, OffsetNearestZoom()), OffsetFurthestZoom());

    Vector3 Bound(Vector3 position) => !CameraBounds ? position : Vector3.Clamp(
        position, (MinCameraBounds - new Vector3(Leeway)) with { Y = position.Y }, (MaxCameraBounds + new Vector3(Leeway)) with { Y = position.Y });

    sealed class Zooms
    {
        public Event<float> Asked { get; } = new();
    }
}
