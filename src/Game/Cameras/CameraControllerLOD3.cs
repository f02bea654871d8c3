namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;

/// <summary>The camera over the model of the whole land. It tells everybody which tile lies in the middle of the window.</summary>
public sealed class CameraControllerLOD3 : CameraControllerBase
{
    /// <summary>Metres beyond its bounds: the southern coast, too, is seen above what is told of it.</summary>
    const float VisitLeeway = 3;

    Coord lastGameCoord;
    Vector3? beforeVisit;
    bool isReturning;

    /// <summary>Another tile lies in the middle.</summary>
    public static Event<Coord> CameraMovedEvent => Game.Current.GetOrCreate<Moves>().Seen;

    /// <summary>The part of the model that is worth looking at.</summary>
    public Bounds Land { get; set; }

    /// <summary>The land falls back by itself: what the player looked at goes on to count.</summary>
    public bool IsFallingBack
    {
        get;
        set
        {
            field = value;
            lastGameCoord = FindMiddle() ?? default;
        }
    }

    public override void Update()
    {
        BoundByZoom();
        base.Update();
        if (isReturning && !Panning)
        {
            ForgetVisit();
            lastGameCoord = FindMiddle() ?? default;
        }
        if (!IsFallingBack && beforeVisit is null && FindMiddle() is { } coord && coord != lastGameCoord)
        {
            lastGameCoord = coord;
            CameraMovedEvent.Raise(coord);
        }
    }

    /// <summary>A place that the player asks about need not come into the middle; it counts until he moves.</summary>
    public void TellOf(Coord coord)
    {
        lastGameCoord = FindMiddle() ?? default;
        CameraMovedEvent.Raise(coord);
    }

    /// <summary>Moves the land up, until <see cref="EndVisit"/>. What the player looked at before goes on to count.</summary>
    /// <param name="point">What has to rise, in points of the window from the lower left.</param>
    /// <param name="height">How high.</param>
    public void Lift(Vector2 point, float height)
    {
        if (CachedCamera.RayThrough(point).AtHeight(GroundPlaneY) is not { } place
            || CachedCamera.RayThrough(point with { Y = height }).AtHeight(GroundPlaneY) is not { } above)
            return;
        beforeVisit ??= LookPosition;
        (Leeway, isReturning) = (VisitLeeway, false);
        PanTo(LookPosition + place - above);
    }

    /// <summary>Back to where the player has been looking.</summary>
    public void EndVisit()
    {
        if (beforeVisit is not { } place)
            return;
        isReturning = true;
        PanTo(place);
    }

    /// <summary>From afar all of the land is seen, and there is nowhere to go. The nearer, the more room there is.</summary>
    public void BoundByZoom()
    {
        var share = Math.Clamp((StartingZoom - ZoomDist) / (StartingZoom - NearestZoom) * 1.6f, 0, 1);
        // What is far away looks smaller: the middle of the picture lies nearer than that of the land.
        var middle = Land.Center - new Vector3(0, 0, Land.Size.Z * 0.115f * (1 - share));
        var half = Land.Size / 2 * share;
        (CameraBounds, MinCameraBounds, MaxCameraBounds) = (true, middle - half, middle + half);
        if (Vector3.Clamp(LookPosition, MinCameraBounds with { Y = LookPosition.Y }, MaxCameraBounds with { Y = LookPosition.Y }) != LookPosition)
            PanCamera(Vector3.Zero, false);
    }

    protected override void Deactivated()
    {
        ForgetVisit();
        base.Deactivated();
    }

    void ForgetVisit() => (beforeVisit, Leeway, isReturning) = (null, 0, false);

    Coord? FindMiddle() => LOD3Map.Instance?.WorldPosToGameCoord(ViewportToGround());

    sealed class Moves
    {
        public Event<Coord> Seen { get; } = new();
    }
}
