/*
 * Checks the tables of troops, heroes and units, above all the indexes built from them while
 * loading, such as by faction, by blueprint or by highest level. Some rows are left out of an
 * index but stay in the table, while others are moved to a table apart. The last test follows a
 * training cost from the unit through its recipe to the rounded amounts.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class FighterTests
{
    [Fact]
    public void A_troop_counts_as_its_classes_up_to_the_first_gap()
    {
        var troops = Loaded(("troops", Map(
            ("Scout", Map(
                ("Faction", "NewMilitia"),
                ("Class_Internal", "Vanguard"),
                ("Rps_Type_Generic_1", "AntiTroop"),
                ("Rps_Type_Generic_3", "AntiHero"))),
            ("Wasp", Map(("Faction", "DuneRaiders"))),
            ("Mule", Map(("Faction", "NewMilitia")))))).Troops;

        var scout = troops.Get("Scout")!;

        // The tags go from general to special: troop, faction, class, then the generic types. The
        // second type is missing, so "AntiHero" in the third is not read.
        Assert.Equal(["Troop", "NewMilitia", "Vanguard", "AntiTroop"], scout.GetUnlockedRPSTags(isClassUnlocked: true));
        Assert.Equal(["Troop", "NewMilitia", "AntiTroop"], scout.GetUnlockedRPSTags(isClassUnlocked: false));
        // Troops of a faction keep the order of their rows, and the raiders' one is left out.
        Assert.Equal(["Scout", "Mule"], troops.ByFaction.Get("NewMilitia").Select(troop => troop.TroopName));
    }

    [Fact]
    public void The_objective_that_makes_classes_count_is_named_without_underscores()
    {
        var config = new GameConfigDefinition();
        config.Add(GameConfigKey.class_rps_prerequisites, "zone_mastery_2");

        // Only the underscores of the configured name go; the one before "claimed" is added
        // afterwards.
        Assert.Equal("zonemastery2_claimed", TroopDefinition.GetClassObjective(config));
    }

    [Fact]
    public void Players_find_only_enabled_heroes_by_their_blueprints()
    {
        var heroes = Loaded(("heroes", Map(
            ("Hero-A", Map(("Enabled", true), ("Blueprint_ID", "BPTank_A"))),
            ("Hero-B", Map(("Enabled", false), ("Blueprint_ID", "BPTank_B"))),
            ("Hero-C", Map(("Enabled", true), ("Blueprint_ID", "BPTank_A")))))).Heroes;

        Assert.Equal(3, heroes.Count);
        // The disabled hero stays in the table, which still counts three, but is missing here and
        // from the blueprints.
        Assert.Equal(["Hero-A", "Hero-C"], heroes.Collectible.Keys);
        // A and C share a blueprint, and the later row wins.
        Assert.Equal("Hero-C", heroes.ByBlueprint.Get("BPTank_A")?.Key);
        Assert.Null(heroes.ByBlueprint.Get("BPTank_B"));
    }

    [Fact]
    public void The_highest_level_of_a_hero_is_known()
    {
        // The rows are empty, so hero and level can come only from the keys. Level 5 stands before
        // 3, so taking the last row would be wrong.
        var levels = Loaded(("heroes_levels", Map(
            ("Hero-A_1", Map()), ("Hero-A_5", Map()), ("Hero-A_3", Map()), ("Hero-B_2", Map())))).HeroLevels;

        Assert.Equal([("Hero-A", 5), ("Hero-B", 2)], levels.Highest.All.Values.Select(level => (level.HeroKey, level.HeroLevel)));
    }

    /// <summary>
    /// A border belongs to the state that begins there: 0.3 is Damaged_Heavy, not Incapacitated. At
    /// 1, the upper end of the last row, there is no state.
    /// </summary>
    [Theory]
    [InlineData(0, "Incapacitated")]
    [InlineData(0.3f, "Damaged_Heavy")]
    [InlineData(0.69f, "Damaged_Heavy")]
    [InlineData(1, null)]
    public void A_heros_state_goes_by_its_health(float health, string? state)
    {
        var tables = Loaded(("hero_damage_states", Map(
            ("Incapacitated", Map(("Min_Value", 0), ("Max_Value", 0.3))),
            ("Damaged_Heavy", Map(("Min_Value", 0.3), ("Max_Value", 0.7))),
            ("Healthy", Map(("Min_Value", 0.7), ("Max_Value", 1))))));

        Assert.Equal(state, HeroDamageStateDefinition.GetByPercent(tables, health)?.StateName);
    }

    [Fact]
    public void Units_of_the_tutorial_are_kept_apart()
    {
        var units = Loaded(("units", Map(
            ("Scout_2", Unit("Scout", 2)),
            ("Scout_5", Unit("Scout", 5)),
            ("Scout_9", Unit("Scout", 9, tutorial: true))))).Units;

        // The tutorial's unit has level 9, but it must not count as the highest for ordinary
        // players.
        Assert.Equal(5, units.Highest.Get("Scout")?.Level);
        Assert.Null(units.Get("Scout_9"));
        Assert.Equal(["Scout_9"], units.Tutorial.Keys);
        // "Barracks_4" is split into the building's type and its level.
        Assert.Equal(("Barracks", 4), (units.Get("Scout_2")!.BuildingRequiredType, units.Get("Scout_2")!.BuildingRequiredLevel));
    }

    [Fact]
    public void Training_costs_the_buffed_price_of_each_unit()
    {
        var tables = Loaded(
            ("units", Map(("Scout_1", Unit("Scout", 1)))),
            ("recipes", Map(("scout_cost", Recipe(("oil", 101), ("steel", 0))))));

        // The buff works on the price of one unit and rounding comes last: 101 / 2 = 50.5, times 3
        // = 151.5. Rounding each unit first would give 150. An item that costs 0 stays in the
        // list.
        var cost = tables.Units.Get("Scout_1")!.GetTrainingCost(tables, buff: amount => amount / 2, units: 3);

        // 151.5 rounds to the even neighbour.
        Assert.Equal([("oil", 152L), ("steel", 0L)], cost.Select(item => (item.ItemName, item.Count)));
    }

    /// <summary>
    /// Each unit made here shares one building and one recipe, so a test that asks for the cost
    /// must load "scout_cost" too.
    /// </summary>
    static object Unit(string type, int level, bool tutorial = false) => Map(
        ("Type", type),
        ("Level", level),
        ("Tutorial_Only", tutorial),
        ("Building_Required", "Barracks_4"),
        ("Training_Cost", "scout_cost"));
}
