/*
 * Checks how rows of numbers become troops, heroes, platoons and whole armies. Rows builds a small
 * set of tables with round values, and Fighter gives troops and heroes the same base, so expected
 * results can be worked out by hand. Troop and Hero turn those rows into platoon data through the
 * rules, and the tests compare damage, health and power with the sums. Tables and rules are shared
 * by the tests, so a test that needs others makes its own.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Nav;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using static Tuning;

public class ArmyTests
{
    static readonly Dictionary<string, float> noBonuses = [];
    static readonly Tables tables = Rows();
    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below tables.
    /// </summary>
    static readonly ArmyRules rules = new(tables);

    [Fact]
    public void Level_and_tier_make_a_troop_stronger()
    {
        // Damage is 10 × (1 + 2 × 0.1) × 1.5 = 18, and a critical hit adds its full worth again,
        // 36. Power is damage per second plus a tenth of the health: 43 + 20 = 63.
        var stats = Troop("Scout").Stats;

        Assert.Equal((18, 200), (stats.Damage, stats.HitPoints));
        Assert.Equal(0.1f, stats.CriticalChance, 0.0001f);
        Assert.Equal(36, stats.CriticalDamage, 0.0001f);
        // Two shots a second of 18, and a tenth of 36 each.
        Assert.Equal(43, ((TroopStats)stats).TroopDPS);
        Assert.Equal(63, stats.Power);
    }

    [Fact]
    public void Research_counts_for_those_it_names()
    {
        // The first bonus multiplies, 18 × 1.5 = 27, and names Scout, so Wasp stays at 18. The
        // second adds 100 to the 200 health of both.
        var bonuses = new Dictionary<string, float> { ["scout_damage"] = 0.5f, ["all_health"] = 100 };

        var (scout, wasp) = (Troop("Scout", bonuses), Troop("Wasp", bonuses));

        Assert.Equal((27, 300), (scout.Stats.Damage, scout.Stats.HitPoints));
        Assert.Equal((18, 300), (wasp.Stats.Damage, wasp.Stats.HitPoints));
    }

    [Fact]
    public void A_hurt_troop_keeps_its_full_measure()
    {
        // A quarter of 200 is 50 to start with, while the maximum stays 200, so the troop counts
        // as hurt and not as small.
        var troop = PlatoonData.FromTroopName(rules, "Scout", 2, 1, health: 0.25f, layer: 1, noBonuses)!;

        Assert.Equal((50, 200), (troop.InitialHealth, ((TroopStats)troop.Stats).MaxTroopHitPoints));
        Assert.Equal("Scout_2_1", troop.NameInternal);
        // There is no row Basic_9, and a missing tier gives null instead of an exception.
        Assert.Null(PlatoonData.FromTroopName(rules, "Scout", 2, tier: 9, 1, 1, noBonuses));
    }

    [Theory]
    [InlineData("Scout", typeof(BipedNavData), TargetableCategory.FrontTroop)]
    [InlineData("Wasp", typeof(FlyingNavData), TargetableCategory.SupportTroop)]
    [InlineData("Bunker", typeof(TankNavData), TargetableCategory.SupportTroop)]
    public void A_troop_moves_and_counts_as_its_row_says(string name, Type movement, string category)
    {
        // Bunker's row names no vehicle, slot or speed, which makes it a stationary support troop
        // with the movement data of a tank.
        var troop = Troop(name);

        Assert.IsType(movement, troop.NavData);
        Assert.Equal(category, troop.PlatoonMetaData.TargetCategory);
        Assert.Equal(name == "Bunker", troop.PlatoonMetaData.StationaryTroop);
        // One to three shots a second become gaps of 1 and 1/3 seconds. The Min gap comes from the
        // lowest rate, so it is the longer one.
        Assert.Equal((1, 1 / 3f), (troop.WeaponData.MinSecondsBetweenShot, troop.WeaponData.MaxSecondsBetweenShot));
    }

    [Fact]
    public void A_class_that_was_not_earned_counts_only_against_its_troop()
    {
        // The changed copy leaves the shared rules as they are for the other tests. Without the
        // class the troop gains no advantage from it, but enemies that are strong against it keep
        // theirs.
        var troop = PlatoonData.FromTroopName(rules with { TroopClassesCount = false }, "Scout", 1, 1, 1, 1, noBonuses)!;

        Assert.DoesNotContain("Vanguard", troop.WeaponData.DamageTags);
        Assert.Contains("Vanguard", troop.PlatoonMetaData.TargetTags);
    }

    /// <summary>Rules that ask for nothing let all classes count.</summary>
    [Theory]
    [InlineData("", "", true, true)]
    [InlineData("zone_1", "", false, false)]
    [InlineData("zone_1", "zone1_claimed", true, false)]
    [InlineData("zone_1", "zone_1", false, true)]
    public void Classes_count_once_the_player_has_achieved_what_the_rules_ask_for(string asked, string achieved, bool troops, bool heroes)
    {
        var tables = new Tables();
        tables.GameConfig.Add(GameConfigKey.class_rps_prerequisites, asked);
        // Troops and heroes ask different questions about the same zone. For zone_1 troops need
        // the objective zone1_claimed, while heroes need the zone zone_1 itself, so each can be
        // granted without the other.
        var own = ArmyRules.For(tables, objective => objective == achieved ? 1 : 0, zone => zone == achieved);
        Assert.Equal((troops, heroes), (own.TroopClassesCount, own.HeroClassesCount));
    }

    [Fact]
    public void Parts_add_to_what_level_tier_and_collection_make_of_a_hero()
    {
        // Health grows like damage, 200 × 1 × 3 × 1.5 = 900, and a tenth of it goes into the
        // power: (216 + 90) × 1.5 = 459.
        var bare = (HeroStats)Hero(parts: null).Stats;
        // A part adds its 7 after the multiplying, so 90 becomes 97 and not 10 + 7 times 9. It is
        // also shown apart as the bonus.
        var armed = (HeroStats)Hero(parts: [true, false, true]).Stats;

        // 10 times 2, 3 and 1.5.
        Assert.Equal((90, 90, 0), (bare.Damage, bare.BaseDamage, bare.BonusDamage));
        // The third slot's part has no row.
        Assert.Equal((97, 90, 7), (armed.Damage, armed.BaseDamage, armed.BonusDamage));
        Assert.Equal((2, 3, 1), (armed.HeroLevel, armed.HeroTier, armed.HeroCollectionLevel));
        // Two shots a second of 90, and a tenth of 180 each; its ability makes it half as strong again.
        Assert.Equal((216, 459), (bare.HeroDPS, bare.HeroPower));
    }

    [Fact]
    public void Beyond_ten_each_further_unit_counts_for_less()
    {
        var scout = tables.Units.Get("Scout_1")!;

        // Ten units of 20 health count in full, 200. The large platoon has what 50 such units
        // would have, 1000, although it was asked for with far more.
        var few = PlatoonStats.GetPlatoonStats(tables, scout, 10, 10, noBonuses);
        var many = PlatoonStats.GetPlatoonStats(tables, scout, 500, 100, noBonuses);

        Assert.Equal((200, 1000), (few.PlatoonHitPoints, many.PlatoonHitPoints));
        Assert.Equal(many.PlatoonMaxHitPoints, many.PlatoonHitPoints);
        Assert.Equal(2, scout.ToWeaponData(many).SecondsBetweenShots);
        // 30 of 100 health leaves 0.3 of the platoon size of 12, which is 3.6 and shows as 4
        // troops.
        Assert.Equal(4, few.GetDeployedTroops(currentHealth: 30, maxHealth: 100));
    }

    [Fact]
    public void An_army_takes_the_slots_that_fit_it()
    {
        // The part of the key before the underscore is the kind of slot, and the place in the list
        // becomes the x of its position, so reordering the keys moves the slots.
        var slots = new[] { "hero_1", "hero_2", "front_1", "front_2", "front_3" }
            .Select((key, i) => new PlatoonSlot(key, i, 5, 1, key.Split('_')[0])).ToDictionary(slot => slot.Slot);
        // A troop may stand in a hero slot, and Wasp in a front slot although its row says
        // support. A hero in a front slot is left out and adds no power.
        var army = new Dictionary<string, BattleArenaSlot>
        {
            ["hero_1"] = new("hero_1", "Hero-A", 2) { Tier = 3, CollectionLevel = 1, Health = 1 },
            ["hero_2"] = new("hero_2", "Scout", 2) { Tier = 1, Health = 1 },
            ["front_1"] = new("front_1", "Hero-A", 2) { Tier = 3, CollectionLevel = 1, Health = 1 },
            ["front_2"] = new("front_2", "Wasp", 2) { Tier = 1, Health = 1 },
        };

        var lineUp = LineUp.Place(rules, slots, army, noBonuses);

        Assert.Equal(["hero_1"], lineUp.Heroes.Keys);
        Assert.Equal(["hero_2", "front_2"], lineUp.Platoons.Keys);
        // An empty slot has a position too: front_3 is fifth, so its x is 4.
        Assert.Equal(new(4, 0, 5), lineUp.Positions["front_3"]);
        Assert.Equal(63 + 63 + (int)lineUp.Heroes["hero_1"].Stats.Power, lineUp.Power);
    }

    /// <summary>
    /// The null-forgiving mark relies on rows for level 2 and tier 1; a name without them would
    /// fail later, in the test that uses it.
    /// </summary>
    static PlatoonData Troop(string name, Dictionary<string, float>? bonuses = null) =>
        PlatoonData.FromTroopName(rules, name, level: 2, tier: 1, health: 1, layer: 1, bonuses ?? noBonuses)!;

    /// <summary>
    /// Level 2, tier 3 and collection 1 lead to the rows Hero-A_2, Generic_3 and A_1, so changing a
    /// number here calls for a matching row.
    /// </summary>
    static PlatoonData Hero(bool[]? parts) => PlatoonData.FromHeroKey(rules, "Hero-A", 2, 3, 1, parts, 1, 1, noBonuses);

    /// <summary>
    /// Builds new tables at every call, so a caller can add rows or settings without touching those
    /// of others. Keys are joined from a name and a number, such as Basic_1 from the TroopTier and
    /// tier of a troop, and must match exactly.
    /// </summary>
    internal static Tables Rows(params (string Asset, object? Content)[] more)
    {
        var rows = Loaded([
            .. more,
            ("troops", Map(
                ("Scout", Fighter(
                    ("Vehicle_Type", "Biped"), ("Battle_Slot_Type", "front"), ("Class_Internal", "Vanguard"), ("Speed", 2))),
                ("Wasp", Fighter(("Vehicle_Type", "Flying"), ("Battle_Slot_Type", "support"), ("Speed", 4))),
                ("Bunker", Fighter()))),
            ("troops_tiers", Map(("Basic_1", Map(("Damage", 1.5), ("Hit_Points", 1), ("Speed", 1))))),
            ("heroes", Map(("Hero-A", Fighter(
                ("Tier_Type", "Generic"), ("Collection_Type", "A"), ("Charge_Required", 2), ("Charge_Per_Sec", 1))))),
            ("heroes_levels", Map(("Hero-A_2", Map(("Damage", 2), ("Hit_Points", 1))))),
            ("heroes_tiers", Map(("Generic_3", Map(("Damage", 1.5), ("Hit_Points", 1.5))))),
            ("heroes_collections", Map(("A_1", Map(("Damage", 3), ("Hit_Points", 3), ("Part_1", "barrel"), ("Part_3", "lost"))))),
            ("heroes_parts", Map(("barrel", Map(("Damage", 7), ("Locations", null))))),
            ("units", Map(("Scout_1", Map(
                ("Building_Required", "Barracks_1"), ("Platoon_Size", 12),
                ("Hit_Points", 20), ("Damage", 1), ("Base_Attacks_Per_Second", 0.5))))),
            ("research_bonus", Map(
                ("scout_damage", Map(
                    ("Formula_Type", "percent_multiplier"), ("Type", "Troop"), ("Target_Field", "Damage"),
                    ("Identifier_Field", "Troop_Name"), ("Identifier_Value", "Scout"))),
                ("all_health", Map(("Formula_Type", "additive"), ("Type", "Battle"), ("Target_Field", "Health"))))),
        ]);
        // Most scalars are 1 and drop out of the sums. The 0.1 for health and the 0.5 for charge
        // are part of the expected powers, 63 and 459, so changing them changes those.
        foreach (var (key, value) in new[]
        {
            (GameConfigKey.dps_scalar, 1f),
            (GameConfigKey.health_scalar, 0.1f),
            (GameConfigKey.charge_scalar, 0.5f),
            (GameConfigKey.charge_rate_scalar, 2),
            (GameConfigKey.charge_damage_dealt_scalar, 1),
            (GameConfigKey.charge_damage_taken_scalar, 1),
            (GameConfigKey.troop_count_scalar, 1),
            (GameConfigKey.troop_health_scalar, 1),
            (GameConfigKey.troop_damage_scalar, 1),
        })
        {
            rows.GameConfig.Add(key, value);
        }
        return rows;
    }

    /// <summary>10 damage and a tenth more a level, one to three shots a second.</summary>
    static object Fighter(params (string Key, object? Value)[] more) => Map([
        ("TroopTier", "Basic"), ("Damage", 10), ("Damage_Level_Step", 0.1), ("Hit_Points", 200),
        ("Fire_Rate_Min", 1), ("Fire_Rate_Max", 3),
        ("Critical_Chance", 0.1), ("Critical_Damage", 1), .. more]);
}
