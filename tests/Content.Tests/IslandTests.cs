/*
 * Compares the map files from MapWriter with the land that Island describes, and with the tables
 * that put missions, monuments and zones on it. The tests about places ask ground, which is read
 * from the collision file, so they judge what was written and not the description.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content.Rules;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Miravoll.Services.Mosaiq;

public class IslandTests
{
    readonly Tables tables = TuningTests.Load();
    readonly MapCollision ground = new(MapWriter.Files[MapWriter.Collision], Island.Size);

    [Fact]
    public void The_file_has_the_land_as_it_was_described()
    {
        var map = TileParser.Decode(MapWriter.Files[MapWriter.Land]);
        Assert.Equal((Island.Size, Island.Size), (map.Width, map.Height));
        for (var i = 0; i < Island.Size; i++)
            Assert.Equal(Island.Current[i, 700], map[i, 700]);
    }

    [Fact]
    public void The_overview_rises_from_the_sea_where_the_land_does()
    {
        var heights = MapWriter.Files[MapWriter.Heights];
        Assert.Equal(HeightMap.Size * HeightMap.Size, heights.Length);
        // 60 by 60 tiles, 21 apart, from 10 to 1249. Of these 3600 at least 3456 must agree.
        var tiles = (from x in Enumerable.Range(0, 60) from y in Enumerable.Range(0, 60) select (X: x * 21 + 10, Y: y * 21 + 10)).ToList();
        // The comparison with 1 binds tighter than ==, so this asks whether "is water" and "has
        // height 0" are the same answer.
        var agreeing = tiles.Count(tile =>
            Island.Current.CollisionAt(tile.X, tile.Y).HasFlag(MapCollision.Flags.Water) == HeightAt(tile.X, tile.Y) < 1);
        // Rivers lie above the sea, and a coast runs through the squares.
        Assert.InRange(agreeing, tiles.Count * 0.96, tiles.Count);

        // Multiplied before it is divided, since in whole numbers x / Island.Size would be 0 for
        // each tile of the island.
        int HeightAt(int x, int y) => heights[HeightMap.OffsetOf(x * HeightMap.Size / Island.Size, y * HeightMap.Size / Island.Size)];
    }

    [Fact]
    public void What_stands_on_the_map_has_ground_under_it_and_a_place_of_its_own()
    {
        var area = tables.Areas.Get("map_0")!;
        var missions = tables.MapSpawns.Get(area.MapType)!.MapDefinitionByCoord;
        // Equal in both directions: no mission lacks a place and no place names an unknown
        // mission. One mission may stand on several tiles, hence Distinct.
        Assert.Equal(tables.CampaignMissions.Keys.Order(), missions.Values.SelectMany(here => here).Distinct().Order());
        // A monument takes its whole rectangle, counted from its location: 2 by 3 at (10, 20)
        // covers x 10 to 11 and y 20 to 22.
        var monuments = tables.MapMonuments.All.Values.SelectMany(monument =>
        {
            var (at, size) = (monument.MonumentLocation, tables.Monuments.Get(monument.MonumentName)!);
            return from x in Enumerable.Range(at.X, size.Width) from y in Enumerable.Range(at.Y, size.Height) select (x, y);
        });
        var taken = missions.Keys.Select(tile => (tile.X, tile.Y)).Concat(monuments).ToList();
        Assert.All(taken, tile => Assert.True(ground.IsTerrainAvailable(tile.Item1, tile.Item2), $"{tile}"));
        Assert.Distinct(taken);
    }

    [Fact]
    public void The_first_mission_waits_in_land_that_is_open_to_whoever_begins()
    {
        var (area, size) = (tables.Areas.Get("map_0")!, tables.Fog.fogSquareSize);
        // Tiles become fog squares by whole division, the unit in which GetInitialRegions answers;
        // with squares of 10, tile 57 lies in square 5.
        var open = tables.MapSpawns.Get(area.MapType)!.MapDefinitionByKey["campaign_1_1"]
            .Select(tile => new Coord(tile.X / size, tile.Y / size)).ToHashSet();
        // Tries 61 by 61 homes around the middle and passes over those where the ground isn't
        // free.
        for (var x = -90; x <= 90; x += 3)
        {
            for (var y = -90; y <= 90; y += 3)
            {
                var home = new Coord(Island.Size / 2 + x, Island.Size / 2 + y);
                if (!ground.IsTerrainAvailable(home.X, home.Y))
                    continue;
                Assert.True(tables.Fog.GetInitialRegions(area, home).Any(open.Contains), $"{home}");
            }
        }
    }

    [Fact]
    public void Greenfield_has_room_for_everybody_and_something_to_see_everywhere()
    {
        var middle = Island.Size / 2;
        var tiles = (from x in Enumerable.Range(middle - 70, 140) from y in Enumerable.Range(middle - 70, 140) select (x, y)).ToList();
        // The cast keeps the share from being cut to 0 by whole division. Of 19,600 tiles, 8820 to
        // 14,700 must be free.
        Assert.InRange(tiles.Count(tile => ground.IsTerrainAvailable(tile.x, tile.y)) / (float)tiles.Count, 0.45f, 0.75f);
        // The centre tile stored for a zone must lead back to that same zone.
        Assert.All(Zone.All, zone => Assert.Equal(
            zone.Group, tables.Areas.Get("map_0")!.GetZoneGroup(tables, tables.MapZones.Get(zone.Group)!.LOD3CenterTile)!.Key));
    }
}
