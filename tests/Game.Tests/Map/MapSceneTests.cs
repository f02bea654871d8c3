/*
 * Runs the world map in its sample scene and checks what the player sees and can do there. xUnit
 * builds the class anew for each test, so each one starts with its own fixture, whose constructor
 * loads the scene and waits for the map. A test then reports things on the map to MapSystem, hands
 * player documents to Tell, or moves the camera and opens popups itself. Where views need time to
 * follow, it lets frames run before it looks for the result among the scene's objects.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Debug;
using Kelvarn.Content;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.News;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>The world map in its scene. All of the sample's land west of column 570 lies under the fog.</summary>
public sealed class MapSceneTests : IDisposable
{
    readonly GameFixture game = new();

    public MapSceneTests()
    {
        // A random file name keeps settings of one test from reaching another.
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        game.Stage.Instantiate(() => new AudioSystem());
        game.Stage.Instantiate(() => new SampleMapScene());
        // The map appears some time after its scene is started, and Map can't be used before that.
        game.Until(() => LOD2Map.Existing is not null);
        game.Frames(2);
    }

    /// <summary>
    /// Looked up at each use, because a map kept in a static field would outlive the fixture it
    /// belongs to.
    /// </summary>
    static LOD2Map Map => LOD2Map.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_player_sees_no_more_than_the_edge_of_the_land_however_far_he_wants_to_go()
    {
        var camera = Map.CameraController;
        Map.GoToCoord(new Coord(999999, 999999), immediately: true);
        game.Frames(2);
        AssertNear(new Vector3(Map.Tiles.Width, 0, Map.Tiles.Height) * LOD2Map.Space.Size);
        camera.PanCamera(new Vector3(-1e6f, 0, -1e6f), false);
        game.Frames(2);
        AssertNear(Vector3.Zero);

        // The view may stop a little before or beyond the corner, so up to four tile lengths are
        // allowed.
        void AssertNear(Vector3 corner) => Assert.InRange(Vector3.Distance(corner, camera.LookPosition), 0, 4 * LOD2Map.Space.Size);
    }

    [Fact]
    public void The_land_that_is_named_is_the_one_in_sight_however_soon_the_player_is_led_on()
    {
        var sign = Assert.Single(MainCanvas.Instance.Object.FindAll<LOD2ZoneInformationController>());
        var first = FindZone();
        Assert.Equal(Localization.Get(first.ZoneLocalizationKey), Read(), ignoreCase: true);
        Map.GoToCoord(DefinitionSystem.Instance.Tables.MapZones.Values.First(zone => zone.Key != first.Key).LOD3CenterTile, immediately: true);
        game.Frames(2);
        // Makes sure that the jump really led to another land; otherwise the old name on the sign
        // would pass the next check.
        Assert.NotEqual(first, FindZone());
        Assert.Equal(Localization.Get(FindZone().ZoneLocalizationKey), Read(), ignoreCase: true);

        string Read() => sign.Object.FindBelow<Text>()!.Value;

        static MapZoneGroupDefinition FindZone() =>
            MapSystem.Instance.GetZoneGroupFromCoord(Map.CameraController.GetCurrentCoordInFocus()!.Value)!;
    }

    [Fact]
    public void Running_news_the_name_of_the_land_and_notes_never_lie_on_each_other()
    {
        var news = AnnouncementMarqueeController.Show(DefinitionSystem.Instance.Tables.Announcements.Values.First(
            line => line.Type == AnnouncementDefinition.AnnouncementType.Marquee));
        NotificationsSystem.Instance.TellAgain(new Notification(
            1, "It rains", "", "", "flag", Manager.ServerNowUtc, NotificationType.Game, false, "rain"));
        game.Frames(30);
        var land = MainCanvas.Instance.Object.FindAll<LOD2ZoneInformationController>().Single();
        Assert.True(land.IsShown);
        var (above, name, below) = (Find(news.Object.FindAll<Mask>()), Find([land]), Find(TopHudSystem.Instance.Object.FindAll<ToastShelf>()));
        // Y grows upwards, so a part lies above another when its bottom is greater than the
        // other's top. From top to bottom the order is news, name, notes.
        Assert.True(above.Bottom > name.Top && name.Bottom > below.Top);

        // There is room again once the name has gone.
        game.Frames(400);
        Assert.False(land.IsShown);
        // The name's bottom was measured while it was still shown. The notes now reach above that
        // line, so they have moved up into the free room.
        Assert.True(Find(TopHudSystem.Instance.Object.FindAll<ToastShelf>()).Top > name.Bottom);

        static (float Top, float Bottom) Find(IEnumerable<Element> parts)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            Assert.Single(parts).Box.GetCorners(corners);
            return (corners[2].Y, corners[0].Y);
        }
    }

    [Fact]
    public void A_place_of_several_tiles_is_seen_once_the_fog_over_its_first_has_lifted()
    {
        // The place covers columns 569 and 570. The fog ends at 570, so its first tile is hidden
        // while its second is clear, and the first one decides.
        var place = new Coord(569, 620);
        MapSystem.Instance.OnAreaEntityEnter(
            null!, 0, new Point4i(place.X, place.Y, 2, 2), AreaEntityType.ELEMENT, -9999,
            Document.ReadValue(Document.ToBytes(new MonumentOnMap(NodeOnMap.Monument, "Needle"))));
        MapSystem.Instance.ToggleFog(isInForce: true);
        Assert.Null(Map.GetTileAtGameCoord(place));
        // Regions are counted in tens of tiles: 569, 620 lies in region 56, 62. No frame runs
        // before the next check, so the tile has to appear at once.
        PlayerSystem.Instance.PlayerMapRegion.AddTutorialRegions("1", [new Coord(56, 62)]);
        Assert.IsType<MonumentTile>(Map.GetTileAtGameCoord(place));
    }

    [Fact]
    public void What_the_player_has_chosen_counts_only_until_he_closes_its_popup()
    {
        var context = GameContextSystem.Existing ?? game.Stage.Instantiate(() => new GameContextSystem());
        var field = Map.Object.FindAll<MapTileView>().Select(view => view.Entity).OfType<ResourceInfo>().First(field => !field.IsDepleted);
        Map.Options!.ShowCurrentTileOptions(field.Origin);
        Assert.StartsWith("Resource", context.Context.TileSelectionContext);
        PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
        // The context is not expected to be empty at once, as the popup gets twenty frames to
        // close.
        game.Frames(20, 0.05);
        Assert.Equal("", context.Context.TileSelectionContext);
    }

    [Fact]
    public void A_base_is_seen_leaving_only_when_it_really_does()
    {
        var (home, other) = FindBases();
        // A base that is reported as gone stays alive for a while so that its leaving can be seen.
        // Clearing the map removes the other base within two frames, without such a show.
        MapSystem.Instance.OnAreaEntityExit(null!, 0, null, AreaEntityType.PLAYER, home.Entity.Id);
        game.Frames(2);
        Assert.True(home.IsAlive);
        MapSystem.Instance.ClearEntities();
        game.Frames(2);
        Assert.False(other.IsAlive);
        game.Frames(100);
        Assert.False(home.IsAlive);

        (PlayerTile, PlayerTile) FindBases()
        {
            // Takes the two bases nearest to the point the camera looks at, so that the leaving
            // one is in view. The scene must hold at least two.
            var near = Map.Object.FindAll<PlayerTile>()
                .OrderBy(tile => Vector3.Distance(tile.Object.Position, Map.CameraController.LookPosition)).Take(2).ToList();
            return (near[0], near[1]);
        }
    }

    [Fact]
    public void A_scout_who_was_hastened_is_back_as_soon_on_the_map_and_in_his_popup()
    {
        var (region, now) = (new Coord(55, 60), Manager.ServerNowUtc);
        Send(60_000);
        ScoutPopupController.Open(PlayerSystem.Instance.PlayerMapRegion.RegionCoordToGameCoord(region));
        game.Frames(2);
        // Same scout and same beginning, only the duration shrinks from 60 to 3 seconds. A timer
        // that kept its first end would still show almost a minute, on the map or in the open
        // popup.
        Send(3_000);
        Assert.InRange(Find<WaitBar>(PopupSystem.Instance).Timer!.GetRemainingTime(), 0, 3_000);
        Assert.InRange(Find<MapTimer>(MainCanvas.Instance).Timer!.GetRemainingTime(), 0, 3_000);

        void Send(long duration) => Tell(new Scouts(new Dictionary<string, Scout>
        {
            ["s1"] = new(TimedState.Begin("", Scout.Scouting, now, duration), new Kelvarn.Player.Tile(region.X, region.Y)),
        }));

        static T Find<T>(Component within) where T : class => Assert.Single(within.Object.FindAll<T>(inactiveToo: true));
    }

    [Fact]
    public void Whoever_is_led_to_something_far_under_clouds_can_send_a_scout_there()
    {
        // Region 55 begins at column 550, well inside the fog. The popup can come only after the
        // camera has travelled there, hence the many frames.
        Map.Options!.ShowOptionsWhenKnown(PlayerSystem.Instance.PlayerMapRegion.RegionCoordToGameCoord(new Coord(55, 60)));
        game.Frames(200);
        Assert.Single(PopupSystem.Instance.Object.FindAll<ScoutPopupController>());
    }

    [Theory]
    [InlineData(60_000, "TILE_OPTION_POPUP_NO_SCOUTS_AVAILABLE")]
    [InlineData(0, "QUEUE_SCOUTING_COMPLETE")]
    public void Whoever_has_no_scout_left_hears_first_what_one_who_is_back_has_to_tell(long left, string said)
    {
        var land = PlayerSystem.Instance.PlayerMapRegion;
        // Sends out as many scouts as the player has, each to a region of its own and none to the
        // one asked for below. They left a minute ago for 60 seconds plus left: with 60,000 they
        // are away for another minute, with 0 they are just back and have something to report.
        Tell(new Scouts(Enumerable.Range(0, PlayerSystem.Instance.PlayerScout.GetTotalScoutsCount).ToDictionary(
            number => $"s{number}",
            number => new Scout(
                TimedState.Begin("", Scout.Scouting, Manager.ServerNowUtc - 60_000, 60_000 + left), new Kelvarn.Player.Tile(50 + number, 60)))));
        ScoutPopupController.Open(land.RegionCoordToGameCoord(new Coord(45, 60)));
        game.Frames(2);
        var row = Assert.Single(PopupSystem.Instance.Object.FindAll<Obstacle>());
        Assert.Equal(said, row.Need.Text);
    }

    [Fact]
    public void At_a_lookout_the_player_is_always_offered_what_he_can_do_there_now()
    {
        const int key = 9003;
        var (place, now) = (new Coord(620, 641), Manager.ServerNowUtc);
        Stand();
        // The popup is opened once and stays open, so each later offer has to come from the
        // changed data.
        Map.Options!.ShowCurrentTileOptions(place);
        Assert.Equal("LOOKOUT_SEND", Offered());
        Stand(arrival: now + 60_000);
        Assert.Equal("LOOKOUT_CALL_BACK", Offered());
        Stand(arrival: now - 60_000);
        Assert.Equal("LOOKOUT_CLAIM", Offered());
        // A full day has passed exactly, which is already enough to open the lookout again; a
        // minute, as in the last case, is not, and nothing is offered.
        Stand(emptied: now - HeldLookouts.Day);
        Assert.Equal("LOOKOUT_OPEN", Offered());
        Stand(emptied: now - 60_000);
        Assert.Null(Offered());

        // Updates both sides that the offer depends on: the card on the map with the arrival time,
        // and the player's own document. An arrival of 0 means nobody was sent, so the document
        // then names lookout 0 instead of the key.
        void Stand(long arrival = 0, long? emptied = null)
        {
            var card = new ControlTileOnMap(
                NodeOnMap.ControlTile, "control_tile_1", 0, 0, 0, 0, "", arrival,
                new Dictionary<string, ControlTileTank>(), new Dictionary<string, ControlTileUnit>());
            MapSystem.Instance.OnAreaEntityEnter(
                null!, 0, new Point4i(place.X, place.Y, 1, 1), AreaEntityType.ELEMENT, key, Document.ReadValue(Document.ToBytes(card)));
            Tell(new HeldLookouts(emptied is { } time ? new Dictionary<string, long> { [$"{key}"] = time } : [], arrival == 0 ? 0 : key));
        }

        string? Offered()
        {
            game.Frames(2);
            var said = PopupSystem.Instance.Object.FindAll<DefaultPopupPromp>().SingleOrDefault()?.Object.FindBelow<Text>()?.Value;
            string[] offers = ["LOOKOUT_SEND", "LOOKOUT_CALL_BACK", "LOOKOUT_CLAIM", "LOOKOUT_OPEN"];
            // Turns the shown text back into its key. The result is null when no prompt is there,
            // or when its text is none of the four.
            return offers.FirstOrDefault(offer => Localization.Get(offer) == said);
        }
    }

    [Fact]
    public void A_bomber_flies_where_a_battle_has_just_ended_also_when_the_camp_held_out()
    {
        // Nothing takes this camp off the map during the test, which makes it the camp that held
        // out.
        var camp = Map.Object.FindAll<PVEGenericBaseTile>()[0].Entity.Origin;
        Return(60_000);
        Assert.Empty(Map.Object.FindAll<LOD2BattlePlaneController>());
        // Adds a squad whose way home begins this moment. The one from a minute ago is still
        // travelling, as the way takes ten, but its battle is too long past for a bomber, so just
        // one flies.
        Return(60_000, 0);
        Assert.Single(Map.Object.FindAll<LOD2BattlePlaneController>());

        void Return(params long[] since) => Tell(new Journeys(new Dictionary<string, IReadOnlyDictionary<string, Journey>>
        {
            ["1"] = since.ToDictionary(ago => $"{ago}", ago => new Journey(
                Journey.BattleReturn, -1, 1, camp.X, camp.Y, 610, 600,
                [TimedState.Begin("", Journey.ToHome, Manager.ServerNowUtc - ago, 600_000)])),
        }));
    }

    [Fact]
    public void A_name_makes_way_for_whoever_settles_before_it()
    {
        Settle(9001, 641);
        var place = Map.GetTileAtGameCoord(new Coord(620, 641))!.Object.Position;
        // Found by its distance to the base and not by its text, since both bases that settle here
        // bear the same name.
        var name = MainCanvas.Instance.Object.FindAll<MapLabel>(inactiveToo: true).MinBy(label => Vector3.Distance(label.Target, place))!;
        Assert.True(name.Target.Z < place.Z);
        // The new base takes the row in front, where the name was. The name moves behind its own
        // base, to a greater Z.
        Settle(9002, 640);
        Assert.True(name.Target.Z > place.Z);
        // No frame follows, so the name has to return to the front as soon as the neighbour is
        // gone.
        MapSystem.Instance.OnAreaEntityExit(null!, 0, null, AreaEntityType.PLAYER, 9002);
        Assert.True(name.Target.Z < place.Z);

        void Settle(long player, int row)
        {
            MapSystem.Instance.OnAreaEntityEnter(
                null!, 0, new Point4i(620, row, 1, 1), AreaEntityType.PLAYER, player,
                Document.ReadValue(Document.ToBytes(new BaseOnMap("Neighbour", 3, 3, null, "", null, 0))));
            game.Frames(2);
        }
    }

    [Theory]
    [InlineData(620, 641, "Grasslands")]
    [InlineData(806, 683, "Desert")]
    [InlineData(727, 1184, "Arctic")]
    public void A_base_stands_on_the_ground_of_its_land(int x, int y, string land)
    {
        var regions = PlayerSystem.Instance.PlayerMapRegion;
        // Lifts the fog over the region before the base arrives, as a tile under it could not be
        // found below.
        regions.AddTutorialRegions("1", [regions.GameCoordToRegionCoord(new Coord(x, y))]);
        MapSystem.Instance.OnAreaEntityEnter(
            null!, 0, new Point4i(x, y, 1, 1), AreaEntityType.PLAYER, 9001,
            Document.ReadValue(Document.ToBytes(new BaseOnMap("Neighbour", 3, 3, null, "", null, 0))));
        var view = Map.GetTileAtGameCoord(new Coord(x, y))!;
        game.Frames(2);
        // The tile exists before its models do, so their names can be compared only once it is
        // built.
        game.Until(() => view.IsBuilt);
        Assert.Contains(view.Object.FindAll<ModelView>(), model => model.Model!.Name.Contains(land, StringComparison.Ordinal));
    }

    /// <summary>
    /// Delivers one document as an update from the server. The reload comes after it so that the
    /// player's systems read the new state, and the two frames let the views follow.
    /// </summary>
    void Tell(IDocument news)
    {
        Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes([news]), null, null, null);
        PlayerSystem.Instance.ReloadLocalData();
        game.Frames(2);
    }
}
