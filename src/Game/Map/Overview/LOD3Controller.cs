namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The whole land as a model, with a mark on every place that concerns the player.</summary>
public sealed class LOD3Controller : Component, IInputHandler
{
    const string OverlaySetting = "LOD3Overlay";
    const string sfxSelectLOD3Location = "UI_Select_LOD3_Location";

    /// <summary>The layer of the model itself; a pointer beside it moves the view, but means no place.</summary>
    const int ModelLayer = 8;

    const float ModelSize = 3.5f;

    /// <summary>Seconds in which marks and names come and go.</summary>
    const float pointInterestShowTime = 0.5f;

    // Distances of the camera.
    const float regionalDetailZoomDistance = 5, worldDetailZoomDistance = 6;
    const float zoneLabelHideZoomDistance = 3.6f, zoneLabelShowZoomDistance = 4;

    readonly LOD3Map map;
    readonly OverviewModel model;
    // What matters most stands before the others.
    readonly PointOfInterestControllerBase[] pointOfInterestControllerList =
    [
        new LOD3CampaignController(),
        new LOD3PlayerBaseController(),
        new LOD3ScoutController(),
        new LOD3ResourceConvoyController(),
        new LOD3BattleConvoyController(),
        new LOD3WarDepotController(),
        new LOD3GuildController(),
        new LOD3CapitalController(),
    ];

    readonly Level1ZonePointOfInterestController zoneInfoController = new();
    IReadOnlyCollection<string> filtered = [];
    Camera cachedCamera = null!;
    bool isOverlayOn;

    public LOD3Controller()
    {
        var box = new BoxCollider { Center = new(ModelSize / 2, 0, ModelSize / 2), Size = new(ModelSize, 0.02f, ModelSize) };
        box.Object.Layer = ModelLayer;
        Children =
        [
            new OverviewAir(),
            box,
            // Touches beside the land move the view, too.
            new BoxCollider { Center = new(ModelSize / 2, -0.1f, ModelSize / 2), Size = new(60, 0.02f, 60) },
            model = new OverviewModel(),
            map = new LOD3Map(box, model.Heights),
            zoneInfoController,
            .. pointOfInterestControllerList,
        ];
    }

    public void SetUp(Camera camera, Coord focusLocation)
    {
        cachedCamera = camera;
        map.Setup();
        model.Build(map);
        zoneInfoController.Load();
        foreach (var kind in pointOfInterestControllerList)
            kind.Setup();
        CameraControllerBase.ZoomEvent.Subscribe(this, OnZoom);
        ShowOverlay(Preferences.Current.GetInt(OverlaySetting) != 0);
        ChangeMapDetailLevel(LOD3Map.MapDetailLevel.Regional);
        FocusOnImmediately(focusLocation);
    }

    public InputState OnTap(PointerInfo info)
    {
        if (zoneInfoController.FindAt(info.CurrentPosition) is { } name)
        {
            name.OnZoneClicked();
            return InputState.Handled;
        }
        var hit = Colliders.Cast(cachedCamera.RayThrough(info.CurrentPosition), 1 << ModelLayer);
        if (hit is { } touched)
            OpenZone(map.WorldPosToGameCoord(touched.Point));
        return InputState.Handled;
    }

    /// <summary>Shows the zones by their colours, or no longer.</summary>
    public void Overlay()
    {
        ShowOverlay(!isOverlayOn);
        Preferences.Current.SetInt(OverlaySetting, isOverlayOn ? 1 : 0);
    }

    /// <param name="shown">Keeps being the player's choice: what changes in it counts from the next time on.</param>
    public void Filter(IReadOnlyCollection<string> shown)
    {
        filtered = shown;
        UpdatePointsVisibility();
    }

    public void FocusOn(Coord coord)
    {
        if (cachedCamera.Object.Find<CameraControllerLOD3>() is not { } view)
            return;
        view.TellOf(coord);
        view.PanTo(map.GameCoordToWorldPos(coord));
    }

    public PointOfInterestController? GetPointOfInterestByCoord(Coord coord) =>
        pointOfInterestControllerList.OfType<LOD3CampaignController>().FirstOrDefault()?.GetPointOfInterestByCoord(coord);

    /// <summary>The sound of a place that the player picks.</summary>
    public static void PlayPick() => AudioSystem.Existing?.PlaySFX(sfxSelectLOD3Location);

    void OnZoom(float zoomDistance)
    {
        if (map.DetailLevel == LOD3Map.MapDetailLevel.World && zoomDistance < regionalDetailZoomDistance)
            ChangeMapDetailLevel(LOD3Map.MapDetailLevel.Regional);
        else if (map.DetailLevel == LOD3Map.MapDetailLevel.Regional && zoomDistance > worldDetailZoomDistance)
            ChangeMapDetailLevel(LOD3Map.MapDetailLevel.World);
        if (zoomDistance < zoneLabelHideZoomDistance)
            zoneInfoController.FadeTo(0, pointInterestShowTime);
        else if (zoomDistance > zoneLabelShowZoomDistance)
            zoneInfoController.FadeTo(1, pointInterestShowTime);
    }

    void ChangeMapDetailLevel(LOD3Map.MapDetailLevel level)
    {
        map.ChangeDetailLevel(level);
        UpdatePointsVisibility();
        foreach (var kind in pointOfInterestControllerList)
            kind.UpdatePointsPosition();
        zoneInfoController.UpdateZoneLabelPositions();
    }

    void UpdatePointsVisibility()
    {
        var isFar = map.DetailLevel == LOD3Map.MapDetailLevel.World;
        foreach (var kind in pointOfInterestControllerList)
        {
            var isVisible = filtered.Contains(kind.TuningKey);
            if (kind.Definition is { } definition)
            {
                isVisible &= isFar ? definition.VisibleDetailLevel0 : definition.VisibleDetailLevel1;
                kind.Interactable = isFar ? definition.InteractableDetailLevel0 : definition.InteractableDetailLevel1;
            }
            kind.EnableInteractability(isVisible);
            kind.FadeTo(isVisible ? 1 : 0, pointInterestShowTime);
        }
    }

    void FocusOnImmediately(Coord coord)
    {
        if (cachedCamera.Object.Find<CameraControllerLOD3>() is not { } view)
            return;
        view.Land = OverviewModel.FindLand(model.Heights, map.Bounds());
        view.SetZoom(view.StartingZoom);
        view.BoundByZoom();
        view.PanImmediately(map.GameCoordToWorldPos(coord), disableAutoFocus: true);
        view.TellOf(coord);
    }

    void ShowOverlay(bool isOn) => model.ShowsZones = isOverlayOn = isOn;

    static void OpenZone(Coord coord) => PointOfInterestInfoPopupController.Open(PointOfInterestInfo.OfZone(
        Phrase.Key("POI_ZONE"), MapSystem.Instance.GetZoneGroupFromCoord(coord), coord, "Map", "LOD3_POPUP_GO_TO_LOCATION_CLICKED_LABEL"));
}

/// <summary>A clear sky over a small model.</summary>
sealed class OverviewAir : Component
{
    ((float Start, float End) Fog, float Clouds, float Reach) before;

    protected override void Activated()
    {
        var air = Stage.Current.Picture.Surroundings;
        before = (air.Fog, air.Clouds, air.ShadowReach);
        (air.Fog, air.Clouds, air.ShadowReach) = ((30, 60), 0, 8);
    }

    protected override void Deactivated()
    {
        var air = Stage.Current.Picture.Surroundings;
        (air.Fog, air.Clouds, air.ShadowReach) = before;
    }
}
