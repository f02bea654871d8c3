/*
 * Runs the checks over the tables in the sources folder beside the tests, and proves on spoiled
 * copies that those checks do find mistakes. The package is read and joined once and shared. Check
 * turns a package into a list of mistakes, and Load gives the Tables that the tests on prices and
 * research ask. The shared package stays as it is, since a spoiled table goes into a copy of its
 * dictionary.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Checks;
using Kelvarn.Content.Models;
using Kelvarn.Definitions;
using Kelvarn.Store;
using MessagePack;

/// <summary>The tables that the game ships with, read as the game reads them.</summary>
public sealed class TuningTests
{
    static readonly string sources = Path.Combine(AppContext.BaseDirectory, "sources");
    /// <summary>
    /// Static fields are set in the order they are written, so this has to stay below sources,
    /// which would otherwise still be null.
    /// </summary>
    static readonly Package tables = PackageSources.Join(PackageSources.Read(sources));

    [Fact]
    public void Every_table_can_be_read_and_names_only_what_exists() =>
        Assert.Equal("", string.Join(Environment.NewLine, Check(tables)));

    /// <summary>
    /// The rows replace the whole table, so a case may cause more mistakes than one, and only the
    /// one given is looked for. Entries of a list count from 1: the first of base_progression is
    /// named 1, and so is the first payload of a letter.
    /// </summary>
    [Theory]
    [InlineData("targeting", """{ "front": { "Hero_Wait": 5 } }""", "targeting, front, Hero_Wait: the game knows no such field")]
    [InlineData("targeting", """{ "front": { "Hero_Weight": "much" } }""", "targeting, front, Hero_Weight: much is of the wrong type")]
    [InlineData("buffs", """{ "haste": { "Buff_Id": "coffee" } }""", "buffs, haste, Buff_Id: there is no row \"coffee\" in buffs_types")]
    [InlineData("tips", """{ "tip_1": { "Localization_Key": "TIP_0" } }""", "tips, tip_1, Localization_Key: there is no text \"TIP_0\"")]
    [InlineData("battle_arenas", """{ "field": {} }""", "Battle Arenas: 'field' has no field 'defense_buildings'.")]
    [InlineData("base_progression", """[{ "Building_Type": "Nonsense" }]""", "base_progression, 1, Building_Type: there is no row \"Nonsense\" in buildings")]
    [InlineData(
        "base_progression", """[{ "Plot_Id": "Bakery_0" }]""",
        "base_progression, Plot_Id: \"Bakery_0\" has no place on the base, which HomeLayout.Plots gives it")]
    [InlineData(
        "heroes", """{ "Hero-Bear": { "Enabled": true, "Blueprint_ID": "BPTank_Bear" } }""",
        "heroes, Hero-Bear: no reward brings \"BPTank_Bear\", so nobody could ever have this hero")]
    [InlineData(
        "mailbox_rewards", """{ "letter": { "payload": [{ "id": "gold", "type": "itme" }] } }""",
        "mailbox_rewards, letter, payload, 1, type: the game knows no \"itme\"")]
    [InlineData("inventory/items", """{ "tea": { "max_amount": 5 } }""", "inventory/items, tea: there is no row \"tea\" in inventoryItems")]
    [InlineData("guild/guild", """{ "defaultRole": "cook" }""", "guild/guild, defaultRole: there is no row \"cook\" in guild/guild /roles/id")]
    [InlineData(
        "recipes",
        """{ "lure": { "input": [], "output": [{ "id": "oil", "type": "troop_contract" }], "reqs": {} } }""",
        "recipes, lure, output, 1, id: there is no row \"oil\" in troops")]
    [InlineData(
        "tips",
        """{ "a": { "Type": "Rifleman" }, "b": { "Type": "Gunner" }, "c": { "Type": "Marksman" } }""",
        "tips, Type: it seems to name rows of troops; Row.Link says so")]
    [InlineData("tipps", "{}", "tipps: no table reads it")]
    [InlineData("gameconfig", """{ "pvp_arenna": "" }""", "gameconfig, pvp_arenna: the game knows no such setting")]
    [InlineData("gameconfig", """{ "starting_oil": "much" }""", "gameconfig, starting_oil: it is of the wrong type")]
    [InlineData("gameconfig", "{}", "gameconfig, starting_oil: the setting is missing")]
    [InlineData("gameconfig", """{ "pvp_arena": "moon" }""", "gameconfig, pvp_arena: there is no row \"moon\" in battle_arenas")]
    public void A_mistake_is_told_with_its_table_row_and_field(string table, string rows, string mistake)
    {
        var assets = new Dictionary<string, byte[]>(tables.Assets) { [table] = MessagePackSerializer.ConvertFromJson(rows) };
        // Check gives a list, so this compares whole messages and not parts of them.
        Assert.Contains(mistake, Check(tables with { Assets = assets }));
    }

    /// <summary>
    /// Each case tries Bakery_0 at (x, 0, z). The answer is what has the ground already: the id of
    /// another plot, or words for a street, the square or the edge of the land.
    /// </summary>
    [Theory]
    [InlineData(-9.25f, -21, "NewMilitiaComplex_0")]
    [InlineData(-9.25f, 24, "TroopQuarters_0")]
    [InlineData(-24.4f, 40, "a street")]
    [InlineData(16, 30, "the square")]
    [InlineData(-24.4f, 79.4f, "the landing field or the course")]
    [InlineData(50, 10, "the wall, or the woods behind it")]
    public void A_building_finds_no_place_where_something_else_is(float x, float z, string taken) =>
        Assert.Equal(taken, HomeLayout.FindOnGround("Bakery_0", new(x, 0, z)));

    [Fact]
    public void Changing_the_rare_goods_never_gets_cheaper_however_often_somebody_does_it()
    {
        var shipped = Load();
        // Single throws unless exactly one department has this template.
        var department = shipped.StoreMain.Departments.Single(each => each.DepartmentTemplate == StoreDepartment.LTODepartment);
        // A level without a price would end the test with a NullReferenceException, so all twenty
        // from 0 to 19 must have one.
        var prices = Enumerable.Range(0, 20)
            .Select(level => shipped.GetRefreshPrice(department, department.SubDepartments[0], level)!.Count).ToList();
        // Sorting leaves the list as it is only if no price falls: 5, 5, 8 passes and 5, 8, 7
        // doesn't.
        Assert.Equal(prices.Order(), prices);
    }

    [Fact]
    public void Every_language_says_all_that_English_does() => Assert.Equal("", string.Join(
        Environment.NewLine,
        TextKeys.FindMissing(Path.Combine(sources, "texts")).Select(each => $"{each.Language} lacks {string.Join(", ", each.Keys)}")));

    /// <summary>A player has only the bonus of the level that he has reached.</summary>
    [Fact]
    public void Each_level_of_a_research_is_worth_more_than_the_one_before() => Assert.All(
        Load().Research.Values.GroupBy(research => research.ResearchGroup),
        levels => Assert.All(levels.Zip(levels.Skip(1)), pair => Assert.True(pair.Second.BonusValue > pair.First.BonusValue)));

    public static Tables Load() => Tables.Load(tables.Reader);

    /// <summary>
    /// The texts come from the folder and not from the package, so a case that replaces a table
    /// still meets the shipped English keys.
    /// </summary>
    static IReadOnlyList<string> Check(Package package) =>
        TableCheck.Run(new ReadTables(package), TextKeys.Read(Path.Combine(sources, "texts", "enUS.tsv")));
}
