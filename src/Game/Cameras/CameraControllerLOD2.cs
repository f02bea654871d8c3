namespace Kelvarn.InputHandling;

using System.Numerics;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>The camera over the world map: it knows which tile the player looks at, and tells everybody when that changes.</summary>
public sealed class CameraControllerLOD2 : CameraControllerBase
{
    Coord? lastCoord;

    /// <summary>The player looks at another tile.</summary>
    public static Event<Coord> OnCameraUpdated => Game.Current.GetOrCreate<Moves>().Seen;

    /// <summary>Nothing before the map has led it to where the player is.</summary>
    public Coord? GetCurrentCoordInFocus() => lastCoord;

    /// <param name="immediately">Jumps there instead of travelling.</param>
    public void FocusOnTileCoord(Coord coord, bool immediately) => Focus(LOD2Map.Space.GameCoordToWorldCoord(coord), immediately);

    /// <param name="coord">A region of the fog.</param>
    public void FocusOnRegionCoord(Coord coord, bool immediately) => Focus(FogManager.GetFogRegionPosition(coord), immediately);

    public override void Update()
    {
        base.Update();
        if (LOD2Map.Existing is not null && LOD2Map.Space.WorldToGameCoord(ViewportToGround()) != lastCoord)
            TellMove();
    }

    void Focus(Vector3 place, bool immediately)
    {
        if (immediately)
            PanImmediately(place, true);
        else
            PanTo(place, RawZoomDist);
        TellMove();
    }

    void TellMove()
    {
        var coord = LOD2Map.Space.WorldToGameCoord(ViewportToGround());
        lastCoord = coord;
        MapSystem.Instance.TryMoveMapSubscriptionFrustum(coord);
        OnCameraUpdated.Raise(coord);
    }

    sealed class Moves
    {
        public Event<Coord> Seen { get; } = new();
    }
}
