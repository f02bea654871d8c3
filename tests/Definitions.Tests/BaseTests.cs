/*
 * Checks the tables of the base: plots, buildings and their levels, requirements, bonuses and
 * objectives. Most tests read one shared set of tables, while those on requirements and objectives
 * load their own. Rows are kept small, so an expected value can be traced to the few fields given
 * here.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class BaseTests
{
    /// <summary>
    /// Shared by several tests that only read it. A changed row here can alter the results of more
    /// than one of them.
    /// </summary>
    static readonly Tables tables = Loaded(
        ("base_progression", new[]
        {
            Map(("Plot_Id", "small_plot_12"), ("Building_Type", "Barracks")),
            Map(("Plot_Id", "small_plot_13"), ("Enabled", false)),
        }),
        ("plot_types", Map(
            ("small_plot", Map(("Buildings", new[] { "Barracks" }), ("Width", 4))),
            ("old_plot", Map(("Buildings", Array.Empty<object>()), ("Enabled", false))))),
        ("building_levels", Map(
            ("Barracks_1", Map(("Level", 1), ("Asset_Name", "barracks"), ("Upgrade_Seconds", 90), ("Cost_Upgrade", "cost"))),
            ("Barracks_2", Map(("Level", 4))),
            ("Barracks_3", Map(("Level", 4))),
            ("OilRefinery_1", Map(("Level", 1), ("Oil_Per_Hr", 10), ("Production_Capacity_Oil", 25))))),
        ("buildings", Map(
            ("Barracks", Map(("Faction", "arden_legion"))), ("ArdentLegionHall", Map(("Faction", "arden_legion"))))),
        ("battle_buildings", Map(
            ("Turret", Map(("Armor_Type", "heavy"), ("Levels", Map(("Turret_1", Map(("Hit_Points", 50))))))), ("Wall", Map()))),
        ("recipes", Map(("cost", Recipe(("oil", 10))))),
        ("research_bonus", Map(
            ("rate", Bonus("ResourceProduction", "percent_multiplier")), ("time", Bonus("Upgrade_Hours", "reduction")),
            ("cost", Bonus("Cost_Upgrade", "reduction")))));

    /// <summary>
    /// Strength of each bonus by its key in research_bonus. A reduction of 1 halves a value,
    /// because the value is divided by 1 + 1.
    /// </summary>
    static readonly Dictionary<string, float> bonuses = new() { ["rate"] = 0.5f, ["time"] = 1, ["cost"] = 1 };

    [Fact]
    public void Only_plots_in_use_are_there()
    {
        Assert.Equal(["small_plot_12"], tables.Lod1.TuningBaseProgression.Keys);
        // The plot "small_plot_12" finds its type under "small_plot", the id without its number.
        Assert.Equal("small_plot", tables.Lod1.GetTuningBuildingProgression("small_plot_12")!.PlotId);
        Assert.Equal(["Barracks"], Assert.Single(tables.Lod1.TuningPlots.Values).BuildingNames);
    }

    [Fact]
    public void A_building_has_levels_and_before_the_first_its_looks()
    {
        // Barracks_2 and Barracks_3 both have level 4, and the earlier row wins the tie.
        Assert.Equal("Barracks_2", tables.Lod1.GetTuningBuildingMaxLevel("Barracks")!.Key);
        Assert.Null(tables.Lod1.GetTuningBuildingLevelOrDefault("Barracks", 7));
        Assert.Null(tables.Lod1.GetTuningBuildingLevelOrDefault("Gate", 0));
        // Level 0 is made from the first level: it keeps the asset and level 1, but has its own
        // key and no upgrade time. "Gate" has no levels, so even level 0 gives null there.
        var unbuilt = tables.Lod1.GetTuningBuildingLevelOrDefault("Barracks", 0)!;
        Assert.Equal(("Barracks_0", 1, "barracks", 0), (unbuilt.Key, unbuilt.Level, unbuilt.AssetName, unbuilt.UpgradeSeconds));
        // Both buildings name this faction, yet the hall is the one found for it.
        Assert.Equal("ArdentLegionHall", tables.Lod1.FactionBuildings["arden_legion"].Name);
        // The armour comes from the building's row and the hit points from the row of its level.
        Assert.Equal(
            ("heavy", 50),
            tables.Lod1.GetTuningBattleBuilding("Turret_1") is { } turret ? (turret.ArmorType, turret.HitPoints) : default);
    }

    /// <summary>
    /// A centre level of 0 asks for nothing. If the level and the plot both ask for the command
    /// centre, one need remains with the higher level, so 3 and 5 give 5.
    /// </summary>
    [Theory]
    [InlineData("CommandCenter_3", 0, "CommandCenter 3")]
    [InlineData("CommandCenter_3", 5, "CommandCenter 5")]
    [InlineData("Gate_2", 5, "Gate 2, CommandCenter 5")]
    [InlineData("Gate_2", 0, "Gate 2")]
    [InlineData("", 0, "")]
    public void A_plot_and_a_level_ask_for_other_buildings(string required, int centerLevel, string expected)
    {
        var lod1 = Loaded(
            ("base_progression", new[]
            {
                Map(("Plot_Id", "yard_1"), ("Building_Type", "Barracks"), ("CC_Level_Required", centerLevel)),
            }),
            ("plot_types", Map()),
            ("building_levels", Map(
                ("Barracks_1", Map(("Level", 1), ("Building_Required", required))),
                ("CommandCenter_3", Map(("Level", 3))),
                ("Gate_2", Map(("Level", 2))))),
            ("buildings", Map()),
            ("battle_buildings", Map())).Lod1;
        var needs = lod1.GetBuildingRequirements(
            lod1.GetTuningBuildingLevel("Barracks_1")!, "yard_1", new Dictionary<string, int> { ["CommandCenter"] = 4 }).ToList();
        Assert.Equal(expected, string.Join(", ", needs.Select(need => $"{need.BuildingType} {need.Level}")));
        // The player has only a command centre of level 4. That meets level 3 but not 5, and a
        // gate that is not there meets nothing.
        Assert.Equal(
            [.. needs.Select(need => need is { BuildingType: "CommandCenter", Level: 3 })],
            needs.Select(need => need.IsMet));
    }

    [Fact]
    public void Bonuses_shorten_cheapen_and_enlarge()
    {
        var barracks = tables.Lod1.GetTuningBuildingLevel("Barracks_1")!;
        // 90 seconds are 90,000 ms, and the reduction of 1 gives 90,000 / 2 = 45,000.
        Assert.Equal(
            (90_000, 45_000),
            (barracks.GetUpgradeMilliSeconds(tables), barracks.GetUpgradeMilliSeconds(tables, bonuses)));
        // The recipe's 10 oil become 10 / (1 + 1) = 5.
        Assert.Equal(5, Assert.Single(barracks.GetCostUpgrade(tables, bonuses)).Count);
        Assert.False(barracks.TryGetGenerationInfo(tables, bonuses, out _));

        // 37.5 rounds to the even neighbour.
        Assert.True(tables.Lod1.GetTuningBuildingLevel("OilRefinery_1")!.TryGetGenerationInfo(tables, bonuses, out var oil));
        // The rate bonus of 0.5 raises production from 10 to 15 and capacity from 25 to 37.5.
        Assert.Equal(new GenerationInfo("oil", 15, 38), oil);
    }

    [Fact]
    public void Objectives_of_a_zone_are_kept_apart()
    {
        var objectives = Load(new ObjectiveTable(), "objectives", Map(
            ("a", Map(("Category", "zone_group_2_mastery"), ("Required_Criteria", "LESS"))),
            ("b", Map(("Category", "zone_group_2_Mastery"), ("Required_Objective_1", "a"), ("Required_Objective_3", "x,y"))),
            ("c", Map(("Category", "zone_group_2_mastery")))));

        // "b" spells its category with a capital M, so it is not among the mastery objectives. The
        // comparison heeds case.
        Assert.Equal(["a", "c"], objectives.ZoneMastery.Select(objective => objective.Name));
        Assert.Equal(["zone_group_2_mastery"], objectives.ZoneMasteryCategories);
        Assert.Equal(["a", "c"], objectives.ByCategory.Find("zone_group_2_mastery")!.Select(objective => objective.Name));
        // The missing second field does not end the list, and "x,y" in one field counts as two
        // objectives.
        Assert.Equal(["a", "x", "y"], objectives.Find("b")!.RequiredObjectives);
        // "LESS" is read in spite of its capitals, and a row without criteria gets GreaterOrEqual.
        Assert.Equal(
            [ObjectiveDefinition.RequiredCriteriaType.Less, ObjectiveDefinition.RequiredCriteriaType.GreaterOrEqual],
            objectives.ZoneMastery.Select(objective => objective.RequiredCriteria));
        Assert.False(objectives.IsZoneMasteryCategoryValid(""));
    }

    static object Bonus(string field, string formula) =>
        Map(("Type", "Building"), ("Target_Field", field), ("Formula_Type", formula));
}
