namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Checks;
using Kelvarn.Definitions;
using MessagePack;

/// <summary>The tables that the game ships with, read as the game reads them.</summary>
public sealed class TuningTests
{
    static readonly string sources = Path.Combine(AppContext.BaseDirectory, "sources");
    static readonly Package tuning = PackageSources.Read(sources).Single(package => package.Name == "tuning");

    [Fact]
    public void Every_table_can_be_read_and_names_only_what_exists() => Assert.Empty(Check(tuning));

    [Theory]
    [InlineData("targeting", """{ "front": { "Hero_Wait": 5 } }""", "targeting, front, Hero_Wait: the game knows no such field")]
    [InlineData("targeting", """{ "front": { "Hero_Weight": "much" } }""", "targeting, front, Hero_Weight: much is of the wrong type")]
    [InlineData("buffs", """{ "haste": { "Buff_Id": "coffee" } }""", "buffs, haste, Buff_Id: there is no row \"coffee\" in buffs_types")]
    [InlineData("tips", """{ "tip_1": { "Localization_Key": "TIP_0" } }""", "tips, tip_1, Localization_Key: there is no text \"TIP_0\"")]
    [InlineData("battle_arenas", """{ "field": {} }""", "Battle Arenas: 'field' has no field 'defense_buildings'.")]
    public void A_mistake_is_told_with_its_table_row_and_field(string table, string rows, string mistake)
    {
        var assets = new Dictionary<string, byte[]>(tuning.Assets) { [table] = MessagePackSerializer.ConvertFromJson(rows) };
        Assert.Contains(mistake, Check(tuning with { Assets = assets }));
    }

    /// <summary>A player has only the bonus of the level that he has reached.</summary>
    [Fact]
    public void Each_level_of_a_research_is_worth_more_than_the_one_before() => Assert.All(
        Load().Research.Values.GroupBy(research => research.BonusType),
        levels => Assert.All(levels.Zip(levels.Skip(1)), pair => Assert.True(pair.Second.BonusValue > pair.First.BonusValue)));

    public static Tables Load() => Tables.Load(new TuningReader(asset => new MemoryStream(tuning.Assets[asset])));

    static IReadOnlyList<string> Check(Package package) =>
        TableCheck.Run(package, TextKeys.Read(Path.Combine(sources, "texts", "enUS.tsv")));
}
