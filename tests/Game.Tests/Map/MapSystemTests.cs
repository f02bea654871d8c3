namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel;
using Area = Quorvel.App.Area;

public class MapSystemTests : HomeGame
{
    readonly MapSystem map;
    readonly Area area = new(null, null, null);
    readonly List<(MapEvent Event, Coord Coord, MapEntity.EntityType Type)> told = [];

    public MapSystemTests()
    {
        map = Stage.Instantiate(() => new MapSystem());
        Frames(1);
        map.MapEventHandler.Subscribe(this, change => told.Add((change.EventType, change.Coord, change.Entity.Type)));
        // The regions (0, 0) and (1, 0), of 10 tiles each.
        Open(new Coord(0, 0), new Coord(1, 0));
    }

    void Open(params Coord[] regions) => Tell(
        ("locations", Tuning.Map(("1", Tuning.Map(("type", "home"), ("area_type", "map_0"), ("x", 5), ("y", 5))))),
        ("uncovered_regions", Tuning.Map(("1", RegionBitmap.Write(regions).ToArray()))));

    void Enter(long key, int x, int y, IDocument card, int size = 1) => map.OnAreaEntityEnter(
        area, 0, new Point4i(x, y, size, size), key > 0 ? AreaEntityType.PLAYER : AreaEntityType.ELEMENT, key, Read(card));

    static object? Read(IDocument card) => Document.ReadValue(Document.ToBytes(card));

    static BaseOnMap Base(string name) => new(name, 1, 1, "Hero-Anvil", "", null, 0);

    static readonly MonumentOnMap monument = new(NodeOnMap.Monument, "Needle");

    [Fact]
    public void What_stands_under_the_fog_is_known_but_seen_only_when_it_lifts()
    {
        Enter(-1, 25, 5, monument, size: 2);
        Assert.Empty(told);
        Assert.NotNull(map.GetMonumentEntity(new Coord(26, 6)));
        Open(new Coord(0, 0), new Coord(2, 0));
        Assert.Equal((MapEvent.MonumentAdded, new Coord(25, 5), MapEntity.EntityType.Monument), told[0]);
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void A_base_that_moves_leaves_its_tile_to_whoever_came_meanwhile()
    {
        Enter(7, 3, 3, Base("Ann"));
        Enter(8, 3, 3, Base("Bob"));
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
        map.OnAreaEntityUpdated(area, 0, null, AreaEntityType.ELEMENT, -2, Read(With("9_1_2")));
        Assert.Equal(["9_1_2"], map.Convoys.Keys);
        Enter(-3, 3, 3, new NodeOnMap());
        Enter(-4, 4, 4, new NodeOnMap("volcano"));
        Assert.Single(map.GetAllMapEntities());
        map.ClearEntities();
        Assert.Equal(MapEvent.PVECampaignRemoved, told[^1].Event);
        Assert.Empty(map.GetAllMapEntities());
    }
}
