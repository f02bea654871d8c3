/*
 * Plays the area service to a MapSystem and checks what it keeps and tells. The constructor puts
 * the system on the stage, subscribes to its events and uncovers two regions; told then gathers
 * the events in the order they come. Enter, like the direct calls to OnAreaEntityMove,
 * OnAreaEntityUpdated and OnAreaEntityExit, feeds entities in, and the tests read them back by
 * coordinate. The lesson and model tests first fill definition tables through Load, since the map
 * and the models take their values from there.
 */
namespace Kelvarn.Tests;

using Kelvarn.Battle;
using Kelvarn.Controllers;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel;
using Area = Quorvel.App.Area;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

public class MapSystemTests : HomeGame
{
    readonly MapSystem map;
    readonly Area area = new(null, null, null);
    /// <summary>
    /// Holds values picked out of each event when it was raised, so that a whole run can be
    /// compared with plain tuples, in order.
    /// </summary>
    readonly List<(MapEvent Event, Coord Coord, MapEntity.EntityType Type)> told = [];

    public MapSystemTests()
    {
        // The subscription is made before any entity enters, so told misses none of the events the
        // tests cause.
        map = Stage.Instantiate(() => new MapSystem());
        Frames(1);
        map.MapEventHandler.Subscribe(this, change => told.Add((change.EventType, change.Coord, change.Entity.Type)));
        // The regions (0, 0) and (1, 0), of 10 tiles each.
        Open(new Coord(0, 0), new Coord(1, 0));
    }

    /// <summary>
    /// The home at (5, 5) goes along each time; the bitmap covers just the regions given in this
    /// call.
    /// </summary>
    void Open(params Coord[] regions) => Tell(
        ("locations", Tuning.Map(("1", Tuning.Map(("type", "home"), ("area_type", "map_0"), ("x", 5), ("y", 5))))),
        ("uncovered_regions", Tuning.Map(("1", RegionBitmap.Write(regions).ToArray()))));

    /// <summary>
    /// The sign of the key chooses the kind: above zero a player, otherwise an element. That is why
    /// bases enter as 7 and 8, and nodes as -1 to -4.
    /// </summary>
    void Enter(long key, int x, int y, IDocument card, int size = 1) => map.OnAreaEntityEnter(
        area, 0, new Point4i(x, y, size, size), key > 0 ? AreaEntityType.PLAYER : AreaEntityType.ELEMENT, key, Read(card));

    /// <summary>
    /// Sends the card through its bytes and back, so that the map gets plain decoded values rather
    /// than the typed card itself.
    /// </summary>
    static object? Read(IDocument card) => Document.ReadValue(Document.ToBytes(card));

    static BaseOnMap Base(string name) => new(name, 1, 1, "Hero-Anvil", "", null, 0);

    static readonly MonumentOnMap monument = new(NodeOnMap.Monument, "Needle");

    [Fact]
    public void What_stands_under_the_fog_is_known_but_seen_only_when_it_lifts()
    {
        // Tile 25 lies in region (2, 0), which the constructor left covered. With size 2 the
        // monument takes the tiles (25, 5) to (26, 6), so it is found at its far corner too, and
        // lifting the fog tells of 2 * 2 = 4 tiles.
        Enter(-1, 25, 5, monument, size: 2);
        Assert.Empty(told);
        Assert.NotNull(map.GetMonumentEntity(new Coord(26, 6)));
        Open(new Coord(0, 0), new Coord(2, 0));
        Assert.Equal((MapEvent.MonumentAdded, new Coord(25, 5), MapEntity.EntityType.Monument), told[0]);
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void Lessons_have_a_land_of_their_own_and_send_squads_home_from_its_camps()
    {
        // Left over from the ordinary map, to show that the lesson clears the land before it fills
        // it.
        Enter(-1, 3, 3, monument);
        // Must be loaded before the lesson's map is registered: the spawn "well" brings only its
        // id and place, while its 900 and its 60 seconds, read back as 60,000 ms, come from this
        // table.
        Load(Tables.ResourceTiles, """{"well": {"Output_Max": 900, "Convoy_Harvest_Seconds": 60}}""");
        Load(Tables.TutorialMap, """
            {
                "map_name": "1", "map_type": "map_0", "player_position_x": 4, "player_position_y": 5,
                "spawns": [
                    {"id": "hut", "type": "pve_generic", "x": 0, "y": 0, "defense_slots": {"gate": {"type": 2}}},
                    {"id": "peak", "type": "volcano", "x": 1, "y": 1},
                    {"id": "well", "type": "resource", "x": 2, "y": 2}
                ],
                "player_bases": [{"name": "Ann", "level": 7, "x": 6, "y": 6}]
            }
            """);
        told.Clear();
        map.RegisterToTutorialMap();
        // What stood there goes first, then come the player, the spawns in the order of the table
        // and the other bases last. The volcano at (1, 1) is of no known type and raises nothing.
        Assert.Equal(
            [
                (MapEvent.MonumentRemoved, new Coord(3, 3), MapEntity.EntityType.Monument),
                (MapEvent.PlayerEnteredTile, new Coord(4, 5), MapEntity.EntityType.Player),
                (MapEvent.PVEGenericBaseAdded, new Coord(0, 0), MapEntity.EntityType.PVEGenericBase),
                (MapEvent.ResourceAdded, new Coord(2, 2), MapEntity.EntityType.Resource),
                (MapEvent.PlayerEnteredTile, new Coord(6, 6), MapEntity.EntityType.Player),
            ],
            told);
        Assert.Equal(("Your Base", 7), (map.GetPlayerInfo()!.Name, map.GetPlayerInfo(new Coord(6, 6))!.CCLevel));
        Assert.Equal((900, 60_000), (map.GetResouceInfo(new Coord(2, 2))!.Amount, map.GetResouceInfo(new Coord(2, 2))!.GatherTime));

        Stage.Instantiate(() => new BattleSystem()).InitializeBattleData("1", BattleData.CreateDataTest(""));
        // The travelling convoy changes the camp it sets out from: "hut" then lists it among its
        // convoys and counts one attacker.
        Player.ApplyTutorialBattleConvoys([new("4", 1, "travel_from_tile", 1000, 1000)]);
        Assert.Equal(MapEvent.PVEGenericBaseChanged, told[^1].Event);
        var camp = map.GetPveGenericTileData(new Coord(0, 0))!;
        // The table gave the gate only its type, 2; the four values it left out are read as -1.
        Assert.Equal((1, new PVEDefenseSlot(2, -1, -1, -1, -1)), (camp.Attackers["0"], camp.DefenseSlots["gate"]));
        Assert.Equal((4, true), (camp.Convoys["Tutorial"].Single().ConvoyId, map.Convoys.Values.Single().IsPlayerOwnedConvoy()));
    }

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>
    /// The reader gets the same content whatever name it asks for, each time as a new stream, so
    /// one table can be filled from a line of JSON without files.
    /// </summary>
    static void Load(ITuningTable table, string content) =>
        table.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(content))), Tables);

    [Fact]
    public void A_place_shows_its_ruins_and_what_stands_for_a_missing_model()
    {
        Load(Tables.PveGeneric, """{"hut": {"Asset_Name": "hut", "Destroyed_Asset_Name": "embers"}}""");
        // The model of the ruins is left out on purpose, so that the first look at them falls back
        // on the one for missing models.
        foreach (var path in new[] { "Models/Buildings_LOD2/hut/Building_Prefab_0", "DefaultAssets/Debug/MissingPrefab" })
            Engine.Assets.Current.Register(path, () => new Part(path));
        var place = Stage.Instantiate(() => new PVEGenericBaseController());
        var camp = Tables.PveGeneric.Find("hut");
        Assert.Equal("Models/Buildings_LOD2/hut/Building_Prefab_0", Show(isDestroyed: false));
        Assert.Equal("DefaultAssets/Debug/MissingPrefab", Show(isDestroyed: true));
        // Registered only after a failed attempt, which shows that a miss is not remembered: the
        // next load finds the ruins.
        Engine.Assets.Current.Register("Models/Buildings_LOD2_Destroyed/embers/Building_Prefab_0", () => new Part("embers"));
        Assert.Equal("embers", Show(isDestroyed: true));

        // Waits for the callback of the load. Single also fails when more than one model hangs on
        // the loaded object.
        string Show(bool isDestroyed) => Await<SceneObject>(done => place.Load(camp, isDestroyed, done)).FindAll<Part>().Single().Kind;
    }

    [Fact]
    public void A_base_that_moves_leaves_its_tile_to_whoever_came_meanwhile()
    {
        // Both bases claim (3, 3) and the later one, Bob, holds the tile. When Ann moves off, the
        // tile must be emptied only if it is still hers, or Bob would vanish from the map.
        Enter(7, 3, 3, Base("Ann"));
        Enter(8, 3, 3, Base("Bob"));
        // The new place comes before the old one in this call.
        map.OnAreaEntityMove(area, 0, new Point2i(4, 4), new Point2i(3, 3), AreaEntityType.PLAYER, 7);
        Assert.Equal(("Bob", "Ann"), (map.GetPlayerInfo(new Coord(3, 3))!.Name, map.GetPlayerInfo(new Coord(4, 4))!.Name));
        Assert.Equal(new Coord(4, 4), map.GetAllPVPEntities()[7]);
        map.OnAreaEntityExit(area, 0, null, AreaEntityType.PLAYER, 7);
        Assert.Equal(MapEntity.EntityType.Empty, map.GetTileType(new Coord(4, 4)));
        Assert.Equal(
            [MapEvent.PlayerEnteredTile, MapEvent.PlayerEnteredTileFirstTime, MapEvent.PlayerLeftTile, MapEvent.PlayerMoved, MapEvent.PlayerLeftTile],
            told.Select(change => change.Event));
    }

    [Fact]
    public void A_new_version_of_a_convoy_takes_the_place_of_the_last_and_broken_nodes_are_passed_over()
    {
        using var log = Log.Capture();
        CampaignOnMap With(string convoy) => new(
            NodeOnMap.Campaign, ["campaign_1_1"], new Dictionary<string, IReadOnlyList<string>> { ["battle_return"] = [convoy] });

        Enter(-2, 2, 2, With("9_1_1"));
        // Same node, but its list names 9_1_2 instead of 9_1_1. The older convoy has to leave the
        // map's list, or both would be shown travelling.
        map.OnAreaEntityUpdated(area, 0, null, AreaEntityType.ELEMENT, -2, Read(With("9_1_2")));
        Assert.Equal(["9_1_2"], map.Convoys.Keys);
        // One node has no type and the next an unknown one. Neither may stop the map or be kept,
        // so the campaign stays the single entity.
        Enter(-3, 3, 3, new NodeOnMap());
        Enter(-4, 4, 4, new NodeOnMap("volcano"));
        Assert.Single(map.GetAllMapEntities());
        // Clearing tells of what it removes, so that whoever draws the map can take it down as
        // well.
        map.ClearEntities();
        Assert.Equal(MapEvent.PVECampaignRemoved, told[^1].Event);
        Assert.Empty(map.GetAllMapEntities());
    }

    /// <summary>
    /// Carries a name of its own, by which a test can tell which registered model was built.
    /// </summary>
    sealed class Part(string kind) : Component
    {
        public string Kind => kind;
    }
}
