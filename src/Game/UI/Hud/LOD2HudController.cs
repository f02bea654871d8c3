/*
 * Adds to the shared shortcuts a location box, information about the land, and arrows that point
 * home and to open missions. Camera updates set both the coordinates shown and Here, where the
 * world overview opens. Mission arrows are matched to the open missions at each data refresh and
 * when the player's location changes, which also replaces the home arrow. The arrows live in a
 * holder outside the base's column, so GiveWay switches both.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The shortcuts over the world map, where the player looks, and the ways home and to his missions.</summary>
public sealed class LOD2HudController : HudController
{
    readonly LOD2ZoneInformationController zoneInformation;
    readonly Label locationText;
    readonly Holder ways;
    /// <summary>
    /// Keyed by campaign mission id, with one arrow for each; the keys show which arrows are out of
    /// date and which are missing.
    /// </summary>
    readonly Dictionary<string, DirectionalArrowController> directionArrows = [];
    DirectionalArrowController? homeDirectionArrow;
    Coord currentCoord;

    public LOD2HudController()
    {
        var box = new Button { Name = "Location", Place = Place.TopRight, Position = new(-10, -98), Size = new(126, 32), Clicked = OnLocationBarTapped };
        box.Object.Add(new Image(Plates.Chip));
        box.AddChildren(
            new Sign("pin", 19) { Place = Place.Left, Position = new(9, 0), Colour = Palette.Text },
            locationText = new Label("", TextKind.Value) { Inset = new(35, 0, 11, 0), IgnoreLocalizationAligment = true });
        ways = new Holder { Name = "Ways", Place = Place.Fill };
        ways.Object.SetParent(Object);
        // The buttons at the sides go before arrows.
        ways.Object.SiblingIndex = 0;
        AddChildren(new Column { Children = [zoneInformation = new LOD2ZoneInformationController(), box] });
    }

    /// <summary>Nothing in a scene without them.</summary>
    public static LOD2HudController? Instance => Game.Current.Find<LOD2HudController>();

    public bool IsNamingLand => zoneInformation.IsShown;

    /// <summary>
    /// Holds the default coordinate until the camera has reported for the first time.
    /// </summary>
    protected override Coord Here => currentCoord;

    public void OnCameraUpdated(Coord coord) =>
        (currentCoord, locationText.Phrase) = (coord, Phrase.Key("LOCATION_BOX", coord.X, coord.Y));

    /// <summary>Arrows would stand half behind what opens.</summary>
    public override void GiveWay(bool isAway)
    {
        base.GiveWay(isAway);
        ways.Active = !isAway;
    }

    public void OnLocationBarTapped()
    {
        // Without a map or a coordinate in focus the tap does nothing; otherwise the popup is
        // given the place in view.
        if (LOD2Map.Existing?.CameraController.GetCurrentCoordInFocus() is { } coord)
            PopupSystem.Instance.ShowCustomPopup(new LocationInputPopupController(), new Vector2(coord.X, coord.Y));
    }

    /// <summary>Of the places where missions wait, the one nearest to where the player looks.</summary>
    public Coord? GetClosestCampaignTargetCoord() =>
        directionArrows.Values.MinBy(arrow => arrow.Distance)?.TargetPosition is { } coord && coord != default ? coord : null;

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);

    protected override void Started()
    {
        // The base ends with UpdateData, whose override here already makes the mission arrows, so
        // only the home arrow needs a first call below.
        base.Started();
        CameraControllerLOD2.OnCameraUpdated.Subscribe(this, OnCameraUpdated);
        MapSystem.Instance.PlayerLocationChangedEvent.Subscribe(this, _ =>
        {
            UpdateCampaignDirectionalArrows();
            UpdateReturnHomeDirectionalArrow();
        });
        UpdateReturnHomeDirectionalArrow();
    }

    protected override void UpdateData()
    {
        base.UpdateData();
        UpdateCampaignDirectionalArrows();
    }

    void UpdateReturnHomeDirectionalArrow()
    {
        // The target is handed over in the constructor, so a new home means a new arrow. On the
        // first call there is none to destroy.
        homeDirectionArrow?.Object.Destroy();
        ways.AddChildren(
            homeDirectionArrow = new DirectionalArrowController(Player.PlayerLocation.HomeLocation, DirectionalArrowType.ReturnHome));
    }

    void UpdateCampaignDirectionalArrows()
    {
        var open = FogManager.FindOpenMissions().Select(mission => mission.CampaignMissionId).ToHashSet();
        // With arrows for A and B and missions B and C open, A goes, B stays untouched and C is
        // added below. ToList finishes the comparison before the loop removes keys from the same
        // dictionary.
        foreach (var done in directionArrows.Keys.Except(open).ToList())
        {
            directionArrows[done].Object.Destroy();
            directionArrows.Remove(done);
        }
        foreach (var mission in open.Where(mission => !directionArrows.ContainsKey(mission)))
        {
            // A mission without coordinates gets neither an arrow nor a key, so the next refresh
            // tries it again.
            if (Player.PlayerCampaigns.GetCoordsByMission(mission).Count == 0)
                continue;
            var target = Player.PlayerCampaigns.GetClosestCoordsByMission(mission);
            directionArrows.Add(mission, new DirectionalArrowController(target, DirectionalArrowType.Campaign));
            ways.AddChildren(directionArrows[mission]);
        }
    }
}
