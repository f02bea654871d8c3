/*
 * Checks the world around a player with the shipped tables: camps, fields, neighbours, missions
 * and war depots. The tests log in, let driven time pass with Gather where people have to arrive
 * first, and then read the map or a ranking as a client would. Two of them first make an old world
 * by changing a separate copy of the rules, and then start a service with the current rules on the
 * same Folder. The fixture keeps the crowd out, so tests that need it add their own CrowdSettings.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>Whom and what players find near them, in the world as it ships.</summary>
public class SurroundingsTests : ServiceFixture
{
    public SurroundingsTests() => Rules = Rules.Load(Folder);

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(17)]
    [InlineData(60)]
    public async Task In_sight_of_a_base_lie_a_camp_and_a_field_of_its_players_level(int level)
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Lift>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        var home = Document.Read<EnteredArea>((await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Data!).Location!;
        await ann.Run(new Rise(level));
        // The window begins five places before home on both axes and is eleven long, so home lies
        // in its middle.
        var window = new Point4i(home.X - 5, home.Y - 5, 11, 11).Serialize();
        // The second list holds the sites that are read as NodeOnMap; the first one holds the
        // bases.
        var near = (await ann.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1", window))).Area!.Incoming![1];
        var tables = Rules.Tables;
        // The level wanted is capped at the number of rows in the table, so the highest players
        // are measured against the strongest camps there are. At level 9 a camp from 7 to 11 will
        // do.
        Assert.Contains(Read<CampOnMap>(NodeOnMap.Camp), camp =>
            Math.Abs(tables.PveGeneric.Find(camp.TuningId)!.Level - Math.Min(level, tables.PveGeneric.Count)) <= 2);
        // Whole division gives a new tier every six levels: level 1 needs tier 1, level 9 tier 2
        // and level 17 tier 3. Level 60 would need 11, and is held to the highest tier in the
        // table.
        Assert.Contains(Read<ResourceOnMap>(NodeOnMap.Resource), field =>
            field.Tier >= Math.Min(1 + level / 6, tables.ResourceTiles.Values.Max(other => other.Tier)));

        // Each site is read twice, first for its kind and then as T, because only sites of that
        // kind can be read as T.
        IEnumerable<T> Read<T>(string kind) where T : IDocument<T> => near
            .Where(site => Document.Read<NodeOnMap>(site.Data!).Kind == kind).Select(site => Document.Read<T>(site.Data!));
    }

    [Fact]
    public async Task In_a_new_world_hardly_any_of_the_strongest_stand_level()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        // The strongest live farthest away, and come last.
        await Gather(ann);
        await Gather(ann);
        // Asks for ranks 1 to 20, which is why exactly twenty scores are expected.
        var top = (await ann.Ask<RspLeaderboardMembersBetweenRanks>(
            new ReqLeaderboardMembersBetweenRanks("player_power-1", 1, 0, 1, 20))).Entities!;
        // Rankings tell thousands.
        var powers = top.Select(entity => entity.Score!.Value / 1000).ToList();
        Assert.Equal(20, powers.Count);
        // Some may meet by chance. Whoever has built all that there is would share one place with all the others.
        Assert.InRange(powers.Distinct().Count(), 15, 20);
    }

    [Fact]
    public async Task Whoever_moves_to_another_land_finds_people_there_who_are_a_match_for_him_also_in_an_old_world()
    {
        // It was made when the island had no lands.
        var before = Rules.Load(Folder);
        // 0x80 is an empty MessagePack map, so these rules have no zones. They are a second copy;
        // Rules itself keeps its zones for the later service.
        before.Tables.MapZones.Load(new TuningReader(_ => new MemoryStream([0x80])), before.Tables);
        // Started directly, because the fixture's Start would take the current rules and keep the
        // crowd out.
        await using (var old = await ServiceHost.Start(Folder, Clock, Task.FromResult(before), parts => parts.AddSingleton(new PasswordCost(1))))
        {
            using var bob = await Caller.LogIn(old.Address, "bob");
            await Gather(bob);
        }
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.Settle(service.Address, "ann");
        await Gather(ann);
        var map = (await ann.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming![0];
        var (tables, area) = (Rules.Tables, Rules.Tables.Areas.Find("map_0")!);
        // Groups the levels of the bases by the zone they stand in. Bases outside the zones come
        // under null, which a lookup allows and the check below never asks for.
        var people = map.ToLookup(
            site => { var place = (Point4i)Point.Deserialize(site.Loc)!; return area.GetZoneGroup(tables, new Coord(place.X, place.Y))?.Key; },
            site => Document.Read<BaseOnMap>(site.Data!).Level);
        // The first zone is left out. Each of the others needs at least twenty people whose level
        // lies within its own bounds, both ends included.
        Assert.All(tables.MapZones.Values.Skip(1), zone => Assert.True(
            people[zone.Key].Count(level => level >= zone.MinPlayerLevel && level <= zone.MaxPlayerLevel) >= 20, zone.Key));
    }

    [Fact]
    public async Task Newcomers_find_their_first_mission_near_home_wherever_most_people_live()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        // People must have settled before the newcomers arrive, or there would be no crowd to push
        // them away from the mission.
        await Gather(ann);
        var missions = Rules.Tables.MapSpawns.Get("map_0")!.MapDefinitionByKey["campaign_1_1"];
        foreach (var name in new[] { "bob", "cid", "dora" })
        {
            using var newcomer = await Caller.LogIn(service.Address, name);
            var home = Document.Read<EnteredArea>((await newcomer.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Data!).Location!;
            // Measured to the nearest of the mission's places, and 20 itself still counts as near.
            Assert.InRange(missions.Min(place => Coord.Distance(place, new Coord(home.X, home.Y))), 0, 20);
        }
    }

    [Fact]
    public async Task A_war_depot_for_which_a_newer_map_has_no_place_leaves_an_old_world()
    {
        var before = Rules.Load(Folder);
        before.Tables.MapWarDepots.Load(
            new TuningReader(_ => new MemoryStream(
                [0x82, 0xA7, .. "640_600"u8, 0xAE, .. "supply_depot_1"u8, 0xA7, .. "660_680"u8, 0xAE, .. "supply_depot_1"u8])),
            before.Tables);
        await using (var old = await ServiceHost.Start(
            Folder, Clock, Task.FromResult(before), parts => parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false))))
            Assert.InRange((await FindDepots(old)).Count, Rules.Tables.MapWarDepots.Count + 1, int.MaxValue);
        await using var service = await Start();
        // An equal count shows that the surplus depots went and that those of the current map are
        // all there.
        Assert.Equal(Rules.Tables.MapWarDepots.Count, (await FindDepots(service)).Count);

        async Task<List<string>> FindDepots(ServiceHost host)
        {
            using var ann = await Caller.LogIn(host.Address, "ann");
            await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
            // Gives the service a minute of its own time before the depots are counted, in the old
            // world as in the new.
            await Gather(ann);
            var sites = (await ann.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming![1];
            return [.. from site in sites
                       where Document.Read<NodeOnMap>(site.Data!).Kind == NodeOnMap.WarDepot
                       select Document.Read<WarDepotOnMap>(site.Data!).GroupId];
        }
    }

    /// <summary>They come one group after the other.</summary>
    async Task Gather(Caller caller)
    {
        // Moves the shared clock on by a minute in all. The answer awaited after each second keeps
        // the clock from running ahead of the service, which would otherwise see one leap in place
        // of sixty steps.
        for (var second = 0; second < 60; second++)
        {
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(1));
            await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
    }
}
