namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;

/// <summary>The camera over the model of the whole land. It tells everybody which tile lies in the middle of the window.</summary>
public sealed class CameraControllerLOD3 : CameraControllerBase
{
    Coord lastGameCoord;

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
        if (!IsFallingBack && FindMiddle() is { } coord && coord != lastGameCoord)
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

    Coord? FindMiddle() => LOD3Map.Instance?.WorldPosToGameCoord(ViewportToGround());

    sealed class Moves
    {
        public Event<Coord> Seen { get; } = new();
    }
}
