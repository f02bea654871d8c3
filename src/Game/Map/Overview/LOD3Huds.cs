namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.Systems;
using Lingrel;

/// <summary>Over the overview: the zone that the player looks at.</summary>
public sealed class LOD3TopHudController : TopHud
{
    readonly Level2ZonePointOfInterestController level2ZoneInfoController;

    public LOD3TopHudController()
    {
        (Place, Height) = (Place.FillTop, Full);
        AddChildren(level2ZoneInfoController = new Level2ZonePointOfInterestController
        {
            Place = Place.FillTop, Position = new(0, -12), Size = new(-24, 74),
        });
    }

    protected override void Created()
    {
        base.Created();
        CameraControllerLOD3.CameraMovedEvent.Subscribe(
            this, tile => level2ZoneInfoController.UpdateInformation(MapSystem.Instance.GetZoneGroupFromCoord(tile)));
        LOD3Map.MapDetailLevelChangeEvent.Subscribe(this, level =>
        {
            if (level == LOD3Map.MapDetailLevel.Regional)
                level2ZoneInfoController.FadeIn();
            else
                level2ZoneInfoController.FadeOut();
        });
        LOD3System.Existing?.LOD3TransitionEnabledEvent.Subscribe(this, _ => IsHidden = true);
        LOD3System.Existing?.LOD3TransitionDisabledEvent.Subscribe(this, _ => IsHidden = false);
    }
}

/// <summary>Under the overview: the ways out of it, and what it shows.</summary>
public sealed class LOD3BottomHudController : BottomHud
{
    /// <summary>The kinds of pins that the player has hidden.</summary>
    const string HiddenSetting = "LOD3Hidden";

    const float PanelHeight = 96;

    readonly HorizontalLayout filterElementContent;
    readonly POIFilterElementController allFilterToggle;
    readonly NavigationButton filter;
    readonly List<POIFilterElementController> poiFilters = [];
    readonly List<string> filtered = [];
    bool isFilterUp;

    public LOD3BottomHudController()
    {
        (Place, Height) = (Place.FillBottom, NavigationBar.Full);
        AddChildren(
            // Beyond the column, to the edges of a wide window.
            new Image(Plates.Navigation) { Place = Place.FillBottom, Size = new(8000, NavigationBar.Full) },
            new NavigationBar
            {
                Children =
                [
                    new NavigationButton("back", Phrase.Key("OVERVIEW_BACK")) { Name = "Back", Clicked = Exit },
                    new NavigationButton("base", Phrase.Key("OVERVIEW_HOME")) { Name = "Home", Clicked = Home },
                    filter = new NavigationButton("filter", Phrase.Key("OVERVIEW_FILTER")) { Name = "Filter", Clicked = Filter },
                    new NavigationButton("zone", Phrase.Key("OVERVIEW_ZONES")) { Name = "Zones", Clicked = Overlay },
                    new NavigationButton("world", Phrase.Key("OVERVIEW_AREAS")) { Name = "Areas", Clicked = ShowAreas },
                ],
            },
            filterElementContent = new HorizontalLayout
            {
                Name = "Filters",
                Place = Place.FillBottom,
                Position = new(0, NavigationBar.Full + 6),
                Size = new(-16, PanelHeight),
                Padding = new Edges(4, 8, 4, 4),
                Active = false,
            });
        filterElementContent.Object.Add(new Image(Plates.Panel));
        allFilterToggle = new POIFilterElementController("", FilterAll);
        filterElementContent.AddChildren(allFilterToggle);
    }

    public void Exit() => LOD3System.Existing?.TryClose();

    public void Home() => LOD3System.Existing?.FocusOn(PlayerSystem.Instance.PlayerLocation.HomeLocation);

    public void Overlay() => LOD3System.Existing?.Overlay();

    public static void ShowAreas()
    {
        AnalyticsSystem.Existing?.HudClicked("LOD4", false, 0, true, false);
        LOD3System.Existing?.EnableAnimator();
    }

    public void Filter()
    {
        isFilterUp = !isFilterUp;
        filterElementContent.Active = isFilterUp;
        filter.Show(isFilterUp);
        LOD3System.Existing?.Filter(filtered);
    }

    public void FilterAll(string _, bool value)
    {
        foreach (var element in poiFilters)
            element.FilterToggle = value;
    }

    public void FilterPointOfInterest(string pointOfInterest, bool isOn)
    {
        filtered.Remove(pointOfInterest);
        if (isOn)
            filtered.Add(pointOfInterest);
        Preferences.Current.SetString(
            HiddenSetting, string.Join(',', poiFilters.Select(filter => filter.PointOfInterest).Where(kind => !filtered.Contains(kind))));
        // A switch that did nothing before the panel is closed would look broken.
        LOD3System.Existing?.Filter(filtered);
    }

    protected override void Started()
    {
        LOD3System.Existing?.LOD3TransitionEnabledEvent.Subscribe(this, _ => IsHidden = true);
        LOD3System.Existing?.LOD3TransitionDisabledEvent.Subscribe(this, _ => IsHidden = false);
        var hidden = Preferences.Current.GetString(HiddenSetting).Split(',');
        foreach (var kind in DefinitionSystem.Instance.Tables.PointsOfInterest.Values)
        {
            var isShown = !hidden.Contains(kind.Key);
            var element = new POIFilterElementController(kind.Key, FilterPointOfInterest, isShown);
            poiFilters.Add(element);
            if (isShown)
                filtered.Add(kind.Key);
            filterElementContent.AddChildren(element);
        }
        allFilterToggle.FilterToggle = filtered.Count > 0;
        LOD3System.Existing?.Filter(filtered);
    }
}
