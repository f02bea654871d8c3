/*
 * Checks how map files are decoded and how the collision grid answers where one can stand.
 * TileParser reads single tiles from three bytes or a whole file at once, and its results depend
 * on the version of the format. File writes a map of one tile with its header, so the decoding
 * tests only choose the version and the cell bytes. MapCollision is tested apart from that, on
 * four cells given directly.
 */
namespace Kelvarn.Tests;

using Kelvarn.Map;
using Miravoll.Services.Mosaiq;
using static Kelvarn.Map.MapCollision;

public class MapFileTests
{
    /// <summary>
    /// The same three bytes go into each row, so the differences come from the version alone.
    /// Version 5 yields no turn of the prop, which shows as -1 and not as 0 degrees.
    /// </summary>
    [Theory]
    [InlineData(10, 10, Adjacency.Southeast, 5, 5, 3, 270)]
    [InlineData(9, 10, Adjacency.EastMirrored, 5, 3, 3, 270)]
    [InlineData(5, 5, Adjacency.EastMirrored, 1, 3, 0, -1)]
    public void A_tile_is_packed_differently_in_each_version(
        int version, int ground, Adjacency side, int prop, int elevation, int zone, int rotation)
    {
        var tile = TileParser.Parse(version, 0x3A, 0xA5, 0x6D);
        Assert.Equal(
            (ground, side, prop, elevation, zone, rotation, ContourType.Straight),
            (tile.Feature, tile.Adjacency, tile.Prop, tile.Elevation, tile.FeatureZone, tile.PropRot, tile.Contour));
    }

    /// <summary>
    /// 31 is the highest number that five bits can hold; it turns into NoProp instead of a prop.
    /// </summary>
    [Fact]
    public void The_last_number_of_props_means_none() =>
        Assert.Equal(TileData.NoProp, TileParser.Parse(10, 0, 31, 4 << 2).Prop);

    [Fact]
    public void Maps_of_old_versions_have_the_usual_climates_and_even_steps_of_height()
    {
        var map = TileParser.Decode(File(version: 1, cells: [0x20, 0]));
        Assert.Equal([0, 0.5f, 1], map.ElevationHeights);
        Assert.Equal([GrasslandsTerrainName, DesertTerrainName, ArcticTerrainName], map.FeatureZones);
        // Beyond the border there is water, so a caller may ask for neighbours without checking
        // the bounds.
        Assert.True(map.GroundAt(-1, 0).IsWater);
    }

    /// <summary>
    /// A version 1 tile takes two bytes. The first row has only one; the second is long enough, but
    /// its 0x1C stands for nothing known.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0x20 })]
    [InlineData(new byte[] { 0x20, 0x1C })]
    public void A_map_that_is_cut_off_or_has_unknown_things_is_refused_whole(byte[] cells) =>
        Assert.Throws<InvalidDataException>(() => TileParser.Decode(File(version: 1, cells)));

    [Fact]
    public void Nobody_stands_in_water_on_edges_or_beyond_the_map()
    {
        var grid = new MapCollision([0x20, 0x24, 0x48, 0x61], width: 2);
        Assert.Equal(
            [true, false, false, false, false, false],
            new[] { (0, 0), (1, 0), (0, 1), (1, 1), (2, 0), (-1, 1) }.Select(tile => grid.IsTerrainAvailable(tile.Item1, tile.Item2)));
        // Each flag lifts one obstacle: this tile is blocked by a prop alone, the next one by
        // water alone.
        Assert.True(grid.IsTerrainAvailable(1, 0, ignoreProps: true));
        Assert.True(grid.IsTerrainAvailable(0, 1, ignoreWater: true));
        // x = 2 lies past a row of two tiles and gets an empty name, not the zone of a tile in the
        // next row.
        Assert.Equal((DesertTerrainName, GrasslandsTerrainName, ""), (
            grid.GetTerrainFeatureZone(0, 1), grid.GetTerrainFeatureZone(1, 1), grid.GetTerrainFeatureZone(2, 0)));
    }

    /// <summary>A map of one tile.</summary>
    static byte[] File(int version, byte[] cells)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(version);
        writer.Write(1);
        writer.Write(1);
        writer.Write(MapPalette.Ground.Path);
        writer.Write(cells);
        return file.ToArray();
    }
}
