/*
 * Checks research: how bonuses change a value, how long a research takes and what it costs, and
 * how the trees are laid out. The tests share one set of tables with bonuses of each formula.
 * Select turns names from the test data into amounts and lets GetBonuses group them by the field
 * they target; ApplyBuff then computes with that group. Much of what is checked is exact rounding,
 * so a change in the order or precision of the arithmetic shows up here.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class ResearchTests
{
    static readonly Tables tables = Loaded(
        ("research_bonus", Map(
            ("faster", Bonus("reduction", "Research", "Research_Speed")),
            ("much_faster", Bonus("reduction", "Research", "Research_Speed")),
            ("larger", Bonus("percent_multiplier", "Building", "ResourceProduction")),
            ("more", Bonus("additive", "Building", "ResourceProduction")),
            ("more_oil", Bonus("additive", "Building", "ResourceProduction", "ResourceType", "oil")),
            ("odd", Bonus("Additive", "Building", "ResourceProduction")))),
        ("research", Map(
            ("tank_armor_1", Research(1.05, "Barracks_3")),
            ("tank_armor_2", Research(0.7, "")),
            ("tank_speed_1", Research(1, "")))),
        ("recipes", Map(("cost", Recipe(("oil", 3), ("steel", 0))))));

    /// <summary>
    /// With both bonuses, (100 + 10) * (1 + 1) = 220; multiplying first would give 210. "odd"
    /// changes nothing, since its formula is spelled Additive and the match heeds the case.
    /// </summary>
    [Theory]
    [InlineData(100, "", 100)]
    [InlineData(100, "more", 110)]
    [InlineData(100, "more larger", 220)]
    [InlineData(100, "odd", 100)]
    [InlineData(0.5, "larger", 1)]
    public void Bonuses_add_then_multiply_then_divide(float value, string bonuses, float expected) =>
        Assert.Equal(expected, ResearchBonusDefinition.ApplyBuff(value, "ResourceProduction", Select("Building", bonuses)));

    [Fact]
    public void Whole_numbers_pass_through_single_precision_and_round_to_even()
    {
        var slower = Select("Research", "faster much_faster");
        // Reductions are summed before they divide: 200 / (1 + 1 + 1) = 66.7, rounded to 67.
        // Dividing by 2 twice would give 50.
        Assert.Equal(67, ResearchBonusDefinition.ApplyBuff(200, "Research_Speed", slower));
        // An amount of -0.5 halves the value, and a half goes to the even neighbour: 2.5 becomes
        // 2, 3.5 becomes 4, 5.5 becomes 6.
        Assert.Equal([2, 4, 6], new[] { 5, 7, 11 }.Select(half => ResearchBonusDefinition.ApplyBuff(
            half, "ResourceProduction", Select("Building", "larger", -0.5f))));
        // Even without a bonus the number passes through a float, which at this size holds only
        // multiples of 4, so the last 1 is lost.
        Assert.Equal(36_000_000L, ResearchBonusDefinition.ApplyBuff(36_000_001L, "Research_Speed", Select("Research", "")));
    }

    [Fact]
    public void A_bonus_may_be_for_some_things_only()
    {
        int Applied(string? resource) => ResearchBonusDefinition.GetBonuses(
            tables, "Building", new Dictionary<string, float> { ["more_oil"] = 1, ["faster"] = 1 },
            resource is null ? null : new Dictionary<string, string> { ["ResourceType"] = resource }).Count;

        // A bonus with an identifier needs a matching value; when none is given, it does not
        // apply. "faster" is left out each time because it is of type Research.
        Assert.Equal((1, 0, 0), (Applied("oil"), Applied("steel"), Applied(null)));
    }

    [Fact]
    public void A_research_takes_whole_seconds_and_its_recipe()
    {
        var first = tables.Research.Find("tank_armor_1")!;
        Assert.Equal(("tank_armor", 1), (first.ResearchGroup, first.ResearchLevel));
        Assert.Equal(("Barracks", 3), (first.BuildingNameRequired, first.BuildingLevelRequired));
        // 1.05 as a float is slightly too small, so times 3600 it is just below 3780 and is cut to
        // 3779 whole seconds. For 0.7 the product in single precision comes out as exactly 2520,
        // so nothing is lost below.
        Assert.Equal(3_779_000, first.ResearchMilliseconds);
        Assert.Equal(2_520_000, tables.Research.Find("tank_armor_2")!.ResearchMilliseconds);
        Assert.Equal(1_889_500, first.GetResearchTimeMilliseconds(tables, new Dictionary<string, float> { ["faster"] = 1 }));
        // An ingredient with a count of 0 stays in the cost.
        Assert.Equal([("oil", 3), ("steel", 0)], first.GetResearchCost(tables).Select(item => (item.ItemName, item.Count)));
        Assert.Null(first.GetPreviousLevelDefinition(tables));
        Assert.Same(first, tables.Research.Find("tank_armor_2")!.GetPreviousLevelDefinition(tables));
        Assert.Equal("tank_armor_2", tables.Research.Highest.Get("tank_armor")!.Key);
    }

    [Fact]
    public void A_tree_places_researches_in_columns_and_says_which_comes_first()
    {
        using var log = Log.Capture();
        var trees = Load(new ResearchTreeTable(), "research_trees", Map(("tanks", Map(
            ("building_type", "Workshop"), ("1_1_skill", ""), ("2_1_skill", "armor"), ("2_2_dependency", "2_1_skill"),
            ("2_2_skill", "speed"), ("3_2_skill", "range")))));

        var tree = Assert.Single(trees.ByBuilding.Get("Workshop"));
        // The place 1_1 has an empty skill and gets no slot.
        Assert.Equal(["2_1_skill", "2_2_skill", "3_2_skill"], tree.Slots.Keys);
        // The key gives both numbers of the place, and the dependency is joined to the skill with
        // the same numbers, although it stands before it in the table.
        Assert.Equal(new ResearchTreeSlot("2_2_skill", 2, 2, "speed", "2_1_skill"), tree.Slots["2_2_skill"]);
        Assert.Equal(1, tree.Dependencies["2_1_skill"]);
        Assert.Equal(6, tree.TreeSize);
        Assert.Empty(trees.ByBuilding.Get("Gate"));
        // A building without a tree gives an empty list and a line in the log, not an exception.
        Assert.Equal("[GetResearchTreeDefinitionsByBuildingType]Could not get definition, key=Gate", log.Lines[0].Message);
    }

    /// <summary>
    /// An amount of 0 means that none was given: keys beginning with "more" then get 10, the others
    /// 1.
    /// </summary>
    static Dictionary<string, List<ResearchBonus>> Select(string type, string bonuses, float amount = 0)
    {
        var amounts = bonuses.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .ToDictionary(key => key, key => amount != 0 ? amount : key.StartsWith("more", StringComparison.Ordinal) ? 10f : 1f);
        return ResearchBonusDefinition.GetBonuses(tables, type, amounts);
    }

    static object Bonus(string formula, string type, string target, string field = "", string value = "") => Map(
        ("Formula_Type", formula), ("Type", type), ("Target_Field", target),
        ("Identifier_Field", field), ("Identifier_Value", value));

    /// <summary>
    /// The cast to float matters: the expected durations depend on the hours being in single
    /// precision.
    /// </summary>
    static object Research(double hours, string building) =>
        Map(("research_hours", (float)hours), ("building_required", building), ("recipe_id", "cost"));
}
