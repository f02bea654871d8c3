namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.MapTypes;
using Kelvarn.UI;
using Lingrel;

/// <summary>It is about a tile of the map, whatever else it needs to know.</summary>
public interface ITileOptionPopup
{
    void Complete();
}

/// <summary>
/// What can be done about something that was tapped on the map. It stands at the foot of the window, with the place of the thing in
/// its title; the thing itself stays to be seen above it.
/// </summary>
public abstract class TileOptionPopup<T> : FootPopup<T>, ITileOptionPopup
{
    public const string LocationBoxKey = "LOCATION_BOX";

    protected TileOptionPopup() : base(above: 130)
    {
    }

    /// <summary>Where in the window the tapped place stays to be seen, from its foot.</summary>
    protected virtual float Shown => 0.74f;

    public override void StartAnimateOut()
    {
        LOD2HudController.Instance?.GiveWay(false);
        base.StartAnimateOut();
    }

    protected void LoadCoordBox(Vector2 coord)
    {
        var tile = new Coord((int)coord.X, (int)coord.Y);
        Panel.Note = Phrase.Key(LocationBoxKey, coord.X, coord.Y);
        Panel.Extra = new PlaceMark(Panel, tile);
        LOD2HudController.Instance?.GiveWay(true);
        LOD2Map.Existing?.CameraController.ShowAt(FogManager.FindSight(tile), Shown);
    }
}
