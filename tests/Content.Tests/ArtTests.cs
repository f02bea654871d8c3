/*
 * Tests how art.tsv turns made files into the assets that the tables ask for, and how gaps are
 * reported. Make writes a small art.tsv and the tables into a temporary folder and reads them back
 * as an ArtSet, whose Assets, Missing rows and bundles are then examined. The tests of MissingArt
 * write a list of missing art and scraps of C# source instead, because there the game's code
 * decides whether a gap matters.
 */
namespace Kelvarn.Tests;

using System.Text;
using System.Text.Json;
using Kelvarn.Content;
using Kelvarn.Content.Art;
using Kelvarn.Content.Checks;
using Kelvarn.Definitions;
using Quorvel;

public sealed class ArtTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for each test case, so each has a folder of its own and Dispose
    /// can delete it whole.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("art").FullName;

    /// <summary>
    /// The content of each thing is its own name, so a test can read from an asset which source it
    /// was made of.
    /// </summary>
    static readonly Dictionary<string, byte[]> made = new[]
    {
        "Models/mill_1", "Models/mill_2", "Models/mill_ruin", "Icons/oil", "Pictures/tank", "Sounds/hit", "Sounds/hit_2",
        "Models/Trucks/van/Truck_Prefab_0",
    }.ToDictionary(name => name, Encoding.UTF8.GetBytes);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Things_are_made_of_the_first_source_that_exists()
    {
        // The star on the right takes the name of the asset, and the tilde takes it without its
        // number: mill_2 leads to Models/mill_ruin. The two rows for sprites match the same
        // assets. There is no Pictures/oil, so the second one supplies the icon.
        var art = Make(
            "Models/Buildings_LOD1/*/Building_Prefab_0\tModels/*\n"
            + "Models/Buildings_Battle_Destroyed/*/Building_Prefab_0\tModels/~_ruin\n"
            + "Sprites/*/*/icon_0\tPictures/*\n"
            + "Sprites/*/*/icon_0\tIcons/*\n"
            + "Audio/SFX/clang/AudioData_Prefab_0\tSounds/hit Sounds/hit_2",
            ("building_levels", "mill_1", new { Asset_Name = "mill_1" }),
            ("battle_buildings", "Mill", new { Levels = new { Mill_1 = new { Asset_Name = "mill_2" } } }),
            ("inventoryItems", "barrel", new { Asset_Name = "oil" }),
            ("inventoryItems", "chest", new { Asset_Name = "gold" }),
            ("pve_campaigns", "landing_1", new { Scene_Asset = "moon" }));
        var names = art.Assets.ToDictionary(asset => asset.Name, asset => Encoding.UTF8.GetString(asset.Content));
        Assert.Equal("Models/mill_1", names["Models/Buildings_LOD1/mill_1/Building_Prefab_0"]);
        Assert.Equal("Models/mill_ruin", names["Models/Buildings_Battle_Destroyed/mill_2/Building_Prefab_0"]);
        Assert.Equal("Icons/oil", names["Sprites/Inventory_Items_Icons/oil/icon_0"]);
        // No row mentions the truck: something made under the very name of an asset is delivered
        // as it is.
        Assert.Equal("Models/Trucks/van/Truck_Prefab_0", names["Models/Trucks/van/Truck_Prefab_0"]);
        // Two sources in one row become two clips, numbered from 0 in the order of the row.
        Assert.Equal(("Sounds/hit", "Sounds/hit_2"), (names["Audio/SFX/clang/clip_0"], names["Audio/SFX/clang/clip_1"]));
        // Mill_1 is listed although its ruin was made, so a row counts as missing as soon as one
        // of its assets is. Nothing named gold was made for the chest, and no row of art.tsv
        // covers the scene.
        Assert.Equal(
            [
                "battle_buildings, Mill, Levels, Mill_1, Asset_Name",
                "inventoryItems, chest, Asset_Name",
                "pve_campaigns, landing_1, Scene_Asset",
            ],
            art.Missing.Select(missing => missing.Row).Order());
    }

    [Theory]
    [InlineData("Models/Trucks/bus/Truck_Prefab_0\tModels/bus", "nobody made \"Models/bus\"")]
    [InlineData("Models/Barges/barge/Barge_Prefab_0\tModels/mill_1", "no kind for \"Models/Barges/barge/Barge_Prefab_0\"")]
    public void What_is_made_of_nothing_or_would_not_be_delivered_is_an_error_at_its_row(string row, string mistake)
    {
        var error = Assert.Throws<SourceException>(() => Make(row));
        Assert.Contains("art.tsv(2): error", error.ToString());
        Assert.Contains(mistake, error.Message);
    }

    [Fact]
    public void An_air_strike_needs_the_rings_of_both_sides()
    {
        var file = Path.Combine(folder, "art.tsv");
        // One existing model serves for every ring, so only the number of rows can make the
        // difference. Without the last ring the whole strike counts as missing.
        var rings = AssetKinds.SpecialAttacks.Names.Select(ring => $"SpecialAttacks/AirStrike_L1/{ring}\tModels/mill_1").ToList();
        Assert.DoesNotContain("AirStrike_L1", FindMissing(rings));
        Assert.Contains("AirStrike_L1", FindMissing(rings.SkipLast(1)));

        IEnumerable<string> FindMissing(IEnumerable<string> rows)
        {
            // Writes over the rows of the call before, so each result has to be checked before the
            // next call.
            File.WriteAllLines(file, rows.Prepend("asset\tmade_of"));
            return new ArtSet(file, made, NamedArt.OfBattles).Missing.Select(missing => missing.Key);
        }
    }

    /// <summary>Only the item's icon is asked for, by a screen; the rank has a class, but nobody uses it.</summary>
    [Theory]
    [InlineData("Sprites/Inventory_Items_Icons", true)]
    [InlineData("Sprites/Crate_Icons", true)]
    [InlineData("Sprites/GuildRank", false)]
    [InlineData("FX/UI", false)]
    public void Missing_art_is_an_error_as_soon_as_the_game_loads_its_kind(string kind, bool isError)
    {
        var missing = Path.Combine(folder, "missing.tsv");
        File.WriteAllText(missing, $"{kind}\tchest\titems, row chest\n");
        Directory.CreateDirectory(Path.Combine(folder, "Kinds"));
        // Three ways to a kind: GetSprite names it directly, GetCrate gets it from another method,
        // and RankAsset names one but is not called by the screen below.
        File.WriteAllText(Path.Combine(folder, "Kinds", "All.cs"), """
            public static class InventoryAsset
            {
                public static AssetId GetSprite(string key) => AssetKinds.InventoryItems.Show(key);

                public static AssetId GetCrate(string key) => Kind(key).Show(key);

                static AssetKind Kind(string key) => AssetKinds.Crates;
            }

            public static class RankAsset
            {
                public static AssetId GetSprite(string key) => AssetKinds.Ranks.Show(key);
            }
            """);
        // GetCrate is only handed over here, not called, and must still count as used. The
        // effect's path is registered in code, so its absence from the art is no error.
        File.WriteAllText(Path.Combine(folder, "Screen.cs"), """
            Show(InventoryAsset.GetSprite("oil"), InventoryAsset.GetCrate);
            Assets.Current.Register("FX/UI/chest/FX_Prefab_0", () => new Particles());
            """);
        var error = Record.Exception(() => MissingArt.Check(missing, new GameSources([folder])));
        Assert.Equal(isError, error is AggregateException);
        if (isError)
            Assert.Contains("items, row chest: error CONTENT", error!.InnerException!.ToString());
    }

    [Theory]
    [InlineData("Sprites/Inventory_Items_Icons\tevent_moon\theaderTemplates, event_moon, background_image", "EventScenes.cs")]
    [InlineData("Sprites/Inventory_Items_Icons\tride_bear\theroes, Hero-Bear, Vehicle", "HeroRides.cs")]
    [InlineData("Sprites/Inventory_Items_Icons\tBear\ttroops, Bear, Thumbnail", "TroopModels.cs")]
    [InlineData("Sprites/Inventory_Items_Icons\ttea\tinventoryItems, tea, Asset_Name", "icons.tsv, or in Recipes.cs if it has a model")]
    public void Missing_art_is_told_with_the_file_in_which_it_belongs(string row, string file)
    {
        // Kind and screen are the same in all four cases, so the key and the table's row alone
        // decide which file is named.
        var missing = Path.Combine(folder, "missing.tsv");
        File.WriteAllText(missing, row);
        File.WriteAllText(Path.Combine(folder, "Screen.cs"), "Show(AssetKinds.InventoryItems);");
        var error = Assert.Throws<AggregateException>(() => MissingArt.Check(missing, new GameSources([folder])));
        Assert.Contains($"it belongs in {file};", error.InnerExceptions.Single().Message);
    }

    [Fact]
    public void No_group_may_name_a_bundle_that_does_not_exist()
    {
        var art = Make(
            "Models/Buildings_LOD1/*/Building_Prefab_0\tModels/*",
            ("building_levels", "mill_1", new { Asset_Name = "mill_1" }));
        var packages = BundlePackages.Make(art, new BundleWriter()).ToList();
        // Passes while all packages are there, which shows that the error below comes from the one
        // taken away.
        BundlePackages.Check(packages);
        packages.RemoveAll(package => package.Name == PackageArchive.PlatformPrefix + "models-buildings-lod1");
        var error = Assert.Throws<SourceException>(() => BundlePackages.Check(packages));
        Assert.Contains("models-buildings-lod1-mill-1", error.Message);
    }

    ArtSet Make(string rules, params (string Table, string Key, object Row)[] rows)
    {
        var file = Path.Combine(folder, "art.tsv");
        File.WriteAllText(file, "asset\tmade_of\n" + rules);
        var tables = Directory.CreateDirectory(Path.Combine(folder, "tables"));
        // Those of the base are read one after the other.
        foreach (var name in (ReadOnlySpan<string>)["plot_types", "building_levels", "buildings"])
            File.WriteAllText(Path.Combine(tables.FullName, name + ".json"), "{}");
        File.WriteAllText(Path.Combine(tables.FullName, "base_progression.json"), "[]");
        // Comes after the empty tables, because a table with rows replaces its empty file. Rows of
        // one table are gathered first, since each table is a single file, and a key given twice
        // makes ToDictionary throw.
        foreach (var table in rows.GroupBy(row => row.Table))
        {
            var content = table.ToDictionary(row => row.Key, row => row.Row);
            File.WriteAllText(Path.Combine(tables.FullName, table.Key + ".json"), JsonSerializer.Serialize(content));
        }
        return new ArtSet(file, made, new ReadTables(TablePackage.Read("tuning", tables.FullName)).Art);
    }
}
