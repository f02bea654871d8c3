/*
 * Checks the parts of the game's tables that deal with the map: uncovering fog, zones, camps and
 * campaign missions. The tests read from one shared set of tables, loaded once, and do not change
 * it. What a test has to fill in itself, such as the zones of an area or the bonuses in force, it
 * creates locally.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using static Tuning;

public class MapTests
{
    static readonly Tables tables = Loaded(
        ("fog", Map(
            ("fog_clear_time", 40), ("fog_scaling_time", 5), ("resource_clear_cost", "silver"), ("base_clear_cost", 50),
            ("scalar_clear_cost", 10))),
        ("research_bonus", Map(("faster", Map(("Formula_Type", "reduction"), ("Type", "FOG"), ("Target_Field", "Scout_Speed"))))),
        ("map_0_zones", Map(
            ("zone_group_1", Zone("12_x", ("zone_1", "a"), ("zone_7", "b"))),
            ("zone_group_2", Zone("3_4", ("zone_2", "c"))))),
        ("battle_pve_generic", Map(("camp", Map(("defense_slots", Map(("slot_0", Map(
            ("types", new[] { "Raider", "Gunner" }), ("levels", new[] { 4, 5, 6 }), ("counts", Array.Empty<int>()))))))))),
        ("pve_campaigns", Map(("campaign_3_10", Map()), ("campaign_3_2", Map()))));

    [Fact]
    public void Each_region_costs_more_than_the_last_and_takes_longer()
    {
        var faster = new Dictionary<string, List<ResearchBonus>>
        {
            ["Scout_Speed"] = [new(tables.ResearchBonuses.Get("faster")!, 1)],
        };
        // The first region costs the base of 50, each further one 10 more: 50 + 10 * 9 = 140. The
        // bonus is passed in too, but it targets Scout_Speed and leaves the cost alone.
        Assert.Equal([50, 140], new[] { 1, 10 }.Select(open => tables.Fog.CalculateClearCost(open, faster)[0].Count));
        // Busy scouts count like open regions, so the time grows by 5 for each of 10 + 2. A
        // reduction of 1 then divides the 100 by 1 + 1, which gives the 50 below.
        Assert.Equal(40 + 5 * 12, tables.Fog.CalculateTimeToDiscoverFogRegion(10, busyScouts: 2, new Dictionary<string, List<ResearchBonus>>()));
        Assert.Equal(50, tables.Fog.CalculateTimeToDiscoverFogRegion(10, busyScouts: 2, faster));
    }

    [Fact]
    public void A_tile_lies_in_the_zone_of_its_quadrant_also_in_the_first()
    {
        var area = new AreaDefinition(
            Package(("maps", Map(("map_0", Map(("quadrant_length", 30), ("width", 1260)))))).ReadRows("maps")[0]);
        area.ZoneMap.QuadrantZones[0] = 2;
        // Quadrants are numbered row by row: 1260 / 30 makes 42 in a row, and tile (65, 31) lies
        // in column 2 of row 1, so 42 + 2 = 44.
        area.ZoneMap.QuadrantZones[44] = 7;
        Assert.Equal("zone_group_2", area.GetZoneGroup(tables, new Coord(0, 0))!.Key);
        Assert.Equal("zone_group_1", area.GetZoneGroup(tables, new Coord(65, 31))!.Key);
        // 1260 is the first row of tiles outside the area, so there is no group.
        Assert.Null(area.GetZoneGroup(tables, new Coord(0, 1260)));
        // The second half of "12_x" is not a number and is read as 0.
        Assert.Equal(new Coord(12, 0), tables.MapZones.Get("zone_group_1")!.LOD3CenterTile);
    }

    [Fact]
    public void A_camp_without_a_choice_takes_the_first_of_its_list()
    {
        var camp = tables.BattleVariations.Get("camp")!;
        var first = camp.GetDefenseSlots(new Dictionary<string, PVEDefenseSlot>())["slot_0"];
        // The 1 picks the second type. The level becomes 1 and not the 4 of the first entry: an
        // index outside the list does not fall back on its start. Only a slot without a choice
        // does that.
        var chosen = camp.GetDefenseSlots(new Dictionary<string, PVEDefenseSlot> { ["slot_0"] = new(1, 5, 0, -1, -1) })["slot_0"];
        Assert.Equal(("Raider", 4, 1, 1f), (first.Type, first.Level, first.Count, first.Health));
        Assert.Equal(("Gunner", 1, 1, 1), (chosen.Type, chosen.Level, chosen.Tier, chosen.CollectionLevel));
    }

    /// <summary>
    /// The missions are not in the order of their numbers, as 10 comes before 2.
    /// </summary>
    [Fact]
    public void Missions_belong_to_the_campaign_that_their_key_begins_with() =>
        Assert.Equal(["campaign_3_10", "campaign_3_2"], tables.CampaignMissions.Of("campaign_3").Select(mission => mission.CampaignMissionId));

    static object Zone(string middle, params (string, object?)[] zones) => Map(("lod3_center_tile", middle), ("zones", Map(zones)));
}
