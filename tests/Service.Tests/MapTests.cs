namespace Kelvarn.Tests;

using global::MessagePack;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service;
using Quorvel;

public class MapTests : ServiceFixture
{
    const int Size = 1260;

    static readonly Dictionary<string, string> tuning = new()
    {
        ["maps"] = """{ "map_0": { "quadrant_length": 30, "width": 1260, "height": 1260, "campaigns": "missions_0" } }""",
        ["missions_0"] = """{ "620_630": ["campaign_1_1"] }""",
        ["map_0_zones"] = """
            { "zone_group_1": { "lod3_center_tile": "630_630", "min_player_level": 1, "max_player_level": 9, "zones": { "zone_0": "a" } } }
            """,
        ["map_0_monuments"] = """{ "610_640": "Needle" }""",
        ["monuments"] = """{ "Needle": { "Width": 2, "Height": 2 } }""",
        ["fog"] = """
            { "fog_square_size": 10, "initial_vision": 2, "fog_clear_time": 600, "resource_clear_cost": "silver", "base_clear_cost": 5 }
            """,
        ["pve_generic"] = """{ "PVEGeneric_1": { "Layout": "camp" }, "PVEGeneric_2": { "Layout": "camp" } }""",
        ["battle_pve_generic"] = """{ "camp": { "defense_slots": { "slot_0": { "types": ["Raider"] } } } }""",
        ["resourceTile"] = """{ "oil_1": { "Tile_Tier": 1, "Tile_Type": "resource", "Output_Max": 100 } }""",
        ["inventoryItems"] = """{ "silver": { "Item_Type": "Resource" } }""",
    };

    public MapTests()
    {
        Rules = WorldRules.Make();
        var tables = Rules.Tables;
        tables.GameConfig.Add(GameConfigKey.scout_planes, 1);
        tables.GameConfig.Add(GameConfigKey.starting_silver, 100);
        var reader = new TuningReader(asset => tuning.TryGetValue(asset, out var text)
            ? new MemoryStream(MessagePackSerializer.ConvertFromJson(text))
            : asset == "quadrant_zone_map" ? new MemoryStream(new byte[42 * 42]) : null);
        foreach (var table in tables.InOrder.SelectMany(step => step.Tables))
        {
            try
            {
                table.Load(reader, tables);
            }
            catch (FileNotFoundException)
            {
                // It isn't needed here.
            }
        }
    }

    /// <summary>The east lies under water.</summary>
    static MapCollision Ground => new([.. Enumerable.Range(0, Size * Size).Select(i => (byte)(i % Size < 630 ? 32 : 40))], Size);

    [Fact]
    public async Task The_map_fills_with_what_one_finds_there_and_bases_leave_ground_that_sank()
    {
        Tile home;
        await using (var service = await Start())
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            home = (await Enter(ann)).Location!;
        }
        Rules.Grounds = new Dictionary<string, MapCollision> { ["map_0"] = Ground };
        await using var changed = await Start();
        using var again = await Caller.LogIn(changed.Address, "ann");
        for (var second = 0; second < 20; second++)
        {
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(1));
            await again.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
        var moved = (await Enter(again)).Location!;
        Assert.True(home.X >= 630 && moved.X < 630, $"{home} {moved}");

        var layers = (await again.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming!;
        var sites = layers[1].Select(site => (Place: (Point4i)Point.Deserialize(site.Loc)!, Document.Read<NodeOnMap>(site.Data!).Kind)).ToList();
        Assert.All(sites, site => Assert.True(Ground.IsTerrainAvailable(site.Place.X, site.Place.Y)));
        var counts = sites.CountBy(site => site.Kind!).ToDictionary();
        Assert.Equal((1, 1), (counts[NodeOnMap.Campaign], counts[NodeOnMap.Monument]));
        Assert.True(counts[NodeOnMap.Camp] > 100 && counts[NodeOnMap.Resource] > 100, string.Join(", ", counts));
    }

    [Fact]
    public async Task Allies_make_a_scout_faster()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        await Enter(ann);
        var alliance = (await ann.Run(new CreateGuild("Lookout", "EYE", "", 0, "ES", "1", true))).Id;
        await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance));
        var scout = await ann.Run(new SendScout(70, 70, "1"));
        var before = (await ann.Look<Scouts>()).All[scout].State;
        await ann.Run(new RequestGuildHelp("scouting", scout));
        Assert.Equal("70_70", (await ann.Look<HelpDiary>()).Record.Active.Values.Single().ActionKey);
        await bob.Ask<RspGroupRequest>(new ReqGroupRequest(alliance, GuildScript.Name, Document.ToBytes(new GuildScript(new HelpAll()))));
        var after = (await ann.Look<Scouts>()).All[scout].State;
        Assert.True(after.FinalTime < before.FinalTime);

        // Nobody is asked to help with what is done, though it was to take longer.
        Assert.Single(await Requests());
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(after.FinalTime));
        await ann.Run(new ReportScout(scout));
        Assert.Empty(await Requests());

        async Task<IReadOnlyDictionary<string, HelpRequest>> Requests() => Document.Read<GuildHelpRequests>(
            (await bob.Ask<RspGroupListenerRegister>(new ReqGroupListenerRegister(alliance))).Group!.Props!).Requests;
    }

    [Fact]
    public async Task A_scout_uncovers_his_region_once_when_his_time_is_over()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Enter(ann);
        var fog = new SendScout(70, 70, "1");
        var scout = await ann.Run(fog);
        Assert.Equal("already_scouting", await ann.WhyNot(fog));
        Assert.Equal("no_scouts", await ann.WhyNot(fog with { X = 71 }));
        Assert.Equal("not_finished", await ann.WhyNot(new ReportScout(scout)));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
        await ann.Run(new ReportScout(scout));
        Assert.Equal("not_scouting", await ann.WhyNot(new ReportScout(scout)));
        Assert.Equal("already_scouted", await ann.WhyNot(fog));
        Assert.Equal("off_the_map", await ann.WhyNot(fog with { X = 126 }));
        Assert.Equal("off_the_map", await ann.WhyNot(fog with { Y = 1 << 30 }));
    }

    static async Task<EnteredArea> Enter(Caller caller) =>
        Document.Read<EnteredArea>((await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Data!);
}
