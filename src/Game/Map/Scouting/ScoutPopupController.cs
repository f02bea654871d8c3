namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Land under the fog that the player has tapped: what a scout costs and how long he takes, then how far he is, then what he has to
/// tell. It goes on from one to the next by itself.
/// </summary>
public sealed class ScoutPopupController : TileOptionPopup<TileOptionPayload>, IUpdated
{
    public const string ScoutPopupKey = "scout_popup";

    readonly Paragraph story;
    readonly WaitBar progress;
    readonly HorizontalLayout needs;
    readonly Price price;
    readonly Cell planes;
    readonly Obstacle noScouts;
    readonly DefaultPopupPromp prompt;
    Coord gameCoord;
    Coord regionCoord;
    ScoutState scoutState;
    Activity? flight;
    bool offersHelp;

    enum ScoutState
    {
        None,
        SendScout,
        Exploring,
        Complete,
    }

    public ScoutPopupController()
    {
        Panel.AddChildren(
            new ReadingLine
            {
                Spacing = 16,
                Children = [new ScoutPicture { Size = new(196, 132) }, story = new Paragraph { Grow = new(1, 0) }],
            },
            progress = new WaitBar { Active = false },
            needs = new HorizontalLayout
            {
                Spacing = 6,
                Children = [price = new Price { Grow = new(2, 0) }, planes = new Cell("plane")],
            },
            noScouts = new Obstacle { Picture = { Sprite = Sign.Find("scout") } },
            prompt = new DefaultPopupPromp { Height = 68 });
    }

    protected override float Shown => 0.66f;

    static PlayerSystem Player => PlayerSystem.Instance;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>Tells what a scout has seen there when he is back, else what can be done about the fog.</summary>
    /// <param name="tile">A tile under the fog.</param>
    public static void Open(Coord tile)
    {
        var region = Player.PlayerMapRegion.GameCoordToRegionCoord(tile);
        if (Player.PlayerScout.PlayerFogScoutsByCoord.GetValueOrDefault(region) is { } scout && scout.IsBack)
        {
            Report(scout);
            return;
        }
        GameContextSystem.Existing?.RegionSelected(region);
        PopupSystem.Instance.ShowCustomPopup(
            new ScoutPopupController(),
            new TileOptionPayload(new Vector2(tile.X, tile.Y), FogManager.Existing?.Choose(region)),
            CutDown,
            CutUp);
    }

    public override void StartPopup()
    {
        GameContextSystem.Existing?.UISelect(ScoutPopupKey);
        gameCoord = new Coord((int)Data.Coord.X, (int)Data.Coord.Y);
        regionCoord = Player.PlayerMapRegion.GameCoordToRegionCoord(gameCoord);
        GameContextSystem.Existing?.UnScoutedFogTile(regionCoord);
        Panel.Title = Phrase.Key("SCOUT_POPUP_TITLE");
        LoadCoordBox(Data.Coord);
        UpdateScoutState();
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateScoutState());
    }

    /// <summary>Allies can help from one moment to the next, and no longer when he is nearly back.</summary>
    public void Update()
    {
        if (scoutState == ScoutState.Exploring && flight is not null && flight.CanAskForHelp != offersHelp)
            OfferHaste();
        // A lesson may wait for him.
        if (scoutState == ScoutState.Complete && TutorialSystem.Existing is { IsActive: true } tutorial)
            tutorial.TutorialAction?.Invoke(GameContext.FogScoutReadyKey);
    }

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(ScoutPopupKey);
        Data?.DeslectAction?.Invoke();
    }

    void UpdateScoutState()
    {
        var scouts = Player.PlayerScout;
        if (!scouts.IsCoordScouted(regionCoord))
        {
            // Costs and free scouts may have changed though the stage has not.
            scoutState = ScoutState.SendScout;
            ShowSendScout();
            return;
        }
        if (scouts.PlayerFogScoutsByCoord.GetValueOrDefault(regionCoord) is not { } scout)
            return;
        flight = Player.FindActivity(ActivityKind.Scouting, scout.Key);
        var stage = scout.State.GetNormalizedProgress() < 1 ? ScoutState.Exploring : ScoutState.Complete;
        // It is another after each speed-up.
        progress.Timer = scout.State;
        if (stage == scoutState)
            return;
        scoutState = stage;
        if (stage == ScoutState.Exploring)
            ShowExploring();
        else
            ShowComplete();
    }

    void ShowSendScout()
    {
        var (open, scouts) = (Player.PlayerMapRegion.GetCurrentUncoveredRegions().Count, Player.PlayerScout);
        var (free, total) = (scouts.GetAvailableScoutsCount, scouts.GetTotalScoutsCount);
        // The overview shows where depots are before anybody was there, and events lead to them.
        var hidesDepot = DefinitionSystem.Instance.GetAllMapWarDepotDefinitions().Values
            .Any(depot => Player.PlayerMapRegion.GameCoordToRegionCoord(depot.WarDepotLocation) == regionCoord);
        Show(Phrase.Key(hidesDepot ? "SCOUT_POPUP_BODY_DEPOT" : "SCOUT_POPUP_BODY"), needsShown: true);
        price.Load(GetCost(), ScoutRules.GetMilliseconds(
            Tables, open, scouts.BusyScoutsCount, Player.PlayerHeroes.HeroesByInstanceId.Count, Player.PlayerBonuses.Bonuses));
        (planes.Amount, planes.Note) = ($"{free}/{total}", Phrase.Key("SCOUT_POPUP_PLANES_FREE"));
        planes.AmountColour = free > 0 ? Palette.Text : Palette.Red;
        noScouts.Active = free < 1;
        // Whoever is back is free once he was heard.
        (noScouts.Need, noScouts.Way) = scouts.ScoutsReadyToComplete > 0
            ? (Phrase.Key("QUEUE_SCOUTING_COMPLETE"), (Action)HearScout)
            : (Phrase.Key("TILE_OPTION_POPUP_NO_SCOUTS_AVAILABLE"), Manage);
        prompt.Active = free > 0;
        prompt.Load(Phrase.Key("SCOUT_POPUP_SEND"), SendScout, "scout");
    }

    void ShowExploring()
    {
        Show(Phrase.Key("SCOUT_POPUP_EXPLORING"), needsShown: false);
        OfferHaste();
    }

    void ShowComplete()
    {
        Show(Phrase.Key("SCOUT_POPUP_COMPLETE"), needsShown: false);
        progress.Active = false;
        prompt.Load(Phrase.Key("TILE_OPTION_POPUP_VIEW_REPORT"), ViewReport, "eye");
    }

    void Show(Phrase text, bool needsShown)
    {
        story.Phrase = text;
        needs.Active = needsShown;
        progress.Active = !needsShown;
        (noScouts.Active, prompt.Active) = (false, true);
    }

    void OfferHaste()
    {
        offersHelp = flight?.CanAskForHelp == true;
        if (offersHelp)
            prompt.Load(Phrase.Key("SCOUT_HELP_BUTTON_TEXT"), () => flight?.AskForHelp(), "help");
        else
            prompt.Load(Phrase.Key("TILE_OPTION_POPUP_SPEED_UP"), SpeedUp, "speed_up");
    }

    static List<InventoryItem> GetCost() => Tables.Fog.CalculateClearCost(
        Player.PlayerMapRegion.GetCurrentUncoveredRegions().Count, PlayerScout.GetScoutBonuses());

    void SendScout() => Player.PlayerInventory.ValidateResources(GetCost(), OnSendScoutClicked, missing =>
        PopupSystem.Instance.ShowCustomPopup(new NotEnoughResourcesPopup(), new NotEnoughResourcesInfo(
            Phrase.Key("NOTENOUGHRESOURCES_SCOUT_FOG_REGION"), AnalyticsSystem.QueueAppliedToScoutPlanes, null, missing)
        {
            Art = () => new ScoutPicture { Inset = 0 },
        }));

    void OnSendScoutClicked()
    {
        var home = Player.PlayerLocation;
        if (Tables.Areas.Find(home.HomeAreaMap) is { } map && IsOn(map, regionCoord))
        {
            RequestSystem.Instance.SendScout(regionCoord, home.HomeAreaId);
            // A lesson goes on with what comes next here.
            if (TutorialSystem.Existing?.IsActive != true)
                Complete();
            return;
        }
        Complete();
        PopupSystem.Instance.ShowStandardPopup(
            "TILE_OPTION_POPUP_SCOUT_ERROR", "TILE_OPTION_POPUP_SCOUT_OUT_OF_BOUNDS", dualAction: false);
    }

    static bool IsOn(AreaDefinition map, Coord region)
    {
        var last = Player.PlayerMapRegion.GameCoordToRegionCoord(new Coord(map.Width, map.Height));
        return region.X >= 0 && region.Y >= 0 && region.X <= last.X && region.Y <= last.Y;
    }

    void SpeedUp()
    {
        if (flight is not { } hastened)
            return;
        Complete();
        hastened.OpenSpeedUp();
    }

    void ViewReport()
    {
        Complete();
        if (Player.PlayerScout.PlayerFogScoutsByCoord.GetValueOrDefault(regionCoord) is { } scout)
            Report(scout);
    }

    /// <summary>The player watches the fog open.</summary>
    static void Report(FogScout scout)
    {
        PlayerScout.Report(scout);
        if (scout.TargetQuad is { } region)
            LOD2Map.Existing?.CameraController.FocusOnRegionCoord(region, immediately: false);
    }

    /// <summary>To the land that another one has seen.</summary>
    void HearScout()
    {
        Complete();
        ActionsSystem.Instance?.Action("FindFogTile", "", null);
    }

    void Manage()
    {
        Complete();
        LOD2HudController.Instance?.OnExplorationManagerTapped();
    }
}

/// <summary>The plane of the scouts, in the sky.</summary>
public sealed class ScoutPicture : Holder
{
    public ScoutPicture() => AddChildren(
        new ModelWindow("Models/bomber") { Inset = 0, Cut = new(12), Distance = 0.62f, Background = Colour.Hex("6E8FAE") },
        new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
}
