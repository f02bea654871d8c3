/*
 * Tests the rules by which map tiles are chosen, turned and joined. The first two tests deal with
 * codes of three characters, as they are read into a side and a contour and as they are laid out
 * in stamps. The others cover a palette entry that loads prefabs for each climate, and a colour
 * family that knows which ground lies between two others.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Map;
using XKCore;
using MapPaletteEntry = XKCore.MapPaletteEntry;

public sealed class MapTileTests : GameFixture
{
    [Theory]
    [InlineData("-E-", 0, ContourType.Straight, Adjacency.East, 90, 1)]
    [InlineData("-W-", AdjacencyUtil.Mirrored, ContourType.Straight, Adjacency.WestMirrored, 270, -1)]
    [InlineData("-C-", 180, ContourType.Center, Adjacency.Central180, 180, 1)]
    [InlineData("NEI", 90, ContourType.InnerCorner, Adjacency.Northeast, 180, 1)]
    [InlineData("SWO", AdjacencyUtil.Mirrored, ContourType.OuterCorner, Adjacency.Southwest, 0, 1)]
    [InlineData("XXX", 90, ContourType.Center, Adjacency.Central, 0, 1)]
    public void A_code_says_which_tile_it_is_and_how_it_is_turned(
        string code, int orientation, ContourType contour, Adjacency side, float degrees, float across)
    {
        using var log = Log.Capture();
        // The orientation is added to the side's own turn: East alone is 90, and Northeast with 90
        // more becomes 180. Mirroring makes the scale -1 for a straight side but leaves the outer
        // corner as it was. An unknown code is logged and read as an unturned centre, even with 90
        // given.
        AdjacencyUtil.Serialize(code, out var readSide, out var readContour, orientation);
        AdjacencyUtil.Scale(readSide, out var scale);
        Assert.Equal(
            (contour, side, degrees, new Vector3(across, 1, 1)),
            (readContour, readSide, AdjacencyUtil.Rotation(readSide), scale));
        Assert.Equal(code == "XXX", log.Lines.Count > 0);
    }

    [Fact]
    public void What_a_stamp_begins_in_the_west_or_north_it_ends_on_the_other_side()
    {
        foreach (var stamp in new[] { TileStamp.Mask0, TileStamp.Mask_donut, TileStamp.Mask1, TileStamp.Mask2 })
        {
            for (var i = 0; i < TileStamp.Size; i++)
            {
                string[] row = [.. Enumerable.Range(0, TileStamp.Size).Select(column => stamp[i, column])];
                string[] column = [.. Enumerable.Range(0, TileStamp.Size).Select(row => stamp[row, i])];
                // A corner code counts for both its letters, so it is weighed in its row and in
                // its column, while a code for the centre counts in neither. A stamp with unequal
                // numbers would have an edge that begins and isn't closed.
                Assert.Equal(row.Count(code => code.Contains('W')), row.Count(code => code.Contains('E')));
                Assert.Equal(column.Count(code => code.Contains('N')), column.Count(code => code.Contains('S')));
            }
        }
    }

    [Fact]
    public void A_ground_has_its_own_tiles_in_each_climate()
    {
        using var log = Log.Capture();
        foreach (var name in new[] { "Center_0", "straight_0", "Straight_1", "Straight_2", "Tree" })
            Assets.Current.Register($"AreaTiles/desert/glass/Tile_Mesh_{name}", () => new Holder());
        Assets.Current.Register("AreaTiles/arctic/glass/Tile_Mesh_Center_0", () => new Holder());
        var glass = new MapPaletteEntry { AssetBundle = "glass" };
        var loaded = 0;
        glass.LoadPrefabForTile("AreaTiles", [], result => loaded += result.IsOk ? 1 : 0);
        // With no climates given, nothing is there to choose from.
        Assert.Null(glass.GetTilePrefab(ContourType.Center, "desert", 0, out _));
        glass.LoadPrefabForTile("AreaTiles", ["desert", "arctic"], result => loaded += result.IsOk ? 1 : 0);
        Assert.Equal(2, loaded);

        // The number picks among the variations by its remainder. straight_0 counts in spite of
        // its small letter, so there are three, and 7 % 3 = 1.
        Assert.Equal("Tile_Mesh_Straight_1", glass.GetTilePrefab(ContourType.Straight, "desert", 7, out var variation)!.Name);
        Assert.Equal(1, variation);
        // Neither the climate nor an inner corner is to be had, so the centre tile stands in. It
        // has one variation, and the answer is 0 whatever the number.
        Assert.Equal("Tile_Mesh_Center_0", glass.GetTilePrefab(ContourType.InnerCorner, "nowhere", 5, out variation)!.Name);
        Assert.Equal(0, variation);

        var onlyArctic = new MapPaletteEntry { AssetBundle = "glass", FeatureZone = "arctic" };
        onlyArctic.LoadPrefabForTile("AreaTiles", ["desert"], _ => { });
        // The entry's own FeatureZone goes before the climates asked for.
        Assert.Equal(["arctic"], onlyArctic.TilePrefabZones!.Keys);
    }

    [Fact]
    public void Between_two_grounds_lies_the_third_in_one_direction_only()
    {
        var (red, blue, purple) = (new Colour(255, 0, 0), new Colour(0, 0, 255), new Colour(128, 0, 128));
        var family = new ColorFamily { SibilingColors = [red, blue], Transitions = [new(red, blue, purple)] };
        // The alpha of 3 doesn't keep red from being recognised.
        Assert.True(family.CheckTransition(red with { A = 3 }, blue, out var between));
        Assert.Equal(purple, between);
        // The transition is listed from red to blue only. The other way round the answer is false,
        // and the colour given is the first one, blue.
        Assert.False(family.CheckTransition(blue with { A = 3 }, red, out between));
        Assert.Equal(blue, between);
        Assert.True(family.CheckColors(red with { A = 3 }, blue));
        // Purple is a transition and not one of the sibling colours, so it doesn't belong.
        Assert.False(family.CheckColors(red, purple));
    }
}
