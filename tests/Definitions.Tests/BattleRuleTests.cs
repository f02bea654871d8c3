/*
 * Checks the rules around a battle: losses, rewards, loot, layouts, arenas, tutorial buffs and
 * travel time. Each test loads just the section it needs and compares the result with numbers
 * worked out by hand. Where a rule depends on the game's config, the test fills a config of its
 * own first.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using static Tuning;

public class BattleRuleTests
{
    /// <summary>
    /// By threshold the levels are 0.5 with losses of 0.8, 1 with 0.5 and 2 with 0.7. A power of
    /// 0.75 lies halfway between the first two, so it gives 0.65. Below the first level its losses
    /// hold, and above the last, or for NaN, those of the last.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.8f)]
    [InlineData(0.75f, 0.65f)]
    [InlineData(1.5f, 0.6f)]
    [InlineData(3, 0.7f)]
    [InlineData(float.NaN, 0.7f)]
    public void Losses_lie_between_those_of_the_levels_around(float power, float losses)
    {
        // The last level costs more than the one before it.
        var levels = Loaded(("battle_power_level", Map(
            ("strong", Map(("Power_Threshold", 2), ("Troop_Losses", 0.7))),
            ("weak", Map(("Power_Threshold", 0.5), ("Troop_Losses", 0.8))),
            ("even", Map(("Power_Threshold", 1), ("Troop_Losses", 0.5)))))).BattlePower;

        Assert.Equal(losses, levels.CalculateTroopLosses(power), 0.0001f);
    }

    /// <summary>
    /// This definition was never loaded, so no levels exist to read from.
    /// </summary>
    [Fact]
    public void Without_levels_nobody_is_lost() => Assert.Equal(0, new BattlePowerDefinition().CalculateTroopLosses(1));

    /// <summary>
    /// The attacker's lead is multiplied by 0.5 and taken from the defender's level: 10 against 6
    /// gives 6 - 2 = 4. The result does not go below 1, as 30 against 2 shows. A weaker attacker
    /// gets the crate of the defender's own level, and level 9 has no row, so the default is used.
    /// </summary>
    [Theory]
    [InlineData(10, 6, "crate_4")]
    [InlineData(3, 6, "crate_6")]
    [InlineData(30, 2, "crate_1")]
    [InlineData(3, 9, "crate_default")]
    public void A_strong_attacker_earns_a_smaller_crate(int attacker, int defender, string crate)
    {
        var config = new GameConfigDefinition();
        config.Add(GameConfigKey.default_pvp_reward, "crate_default");
        var rewards = Loaded(("pvp_battle_rewards", Map(
            ("reduction_factor", 0.5),
            ("rewards", Map(
                ("CommandCenter_1", "crate_1"),
                ("CommandCenter_4", "crate_4"),
                ("CommandCenter_6", "crate_6")))))).PVPBattleRewards;

        Assert.Equal(crate, rewards.GetRewardKey(config, attacker, defender));
    }

    /// <summary>
    /// The defender's lead picks the highest row it reaches: 2 gives 1.2, and 10 goes past 5 and
    /// gives 1.5. Without a lead the factor is 1. The row "any" has no number for a key and is
    /// passed over, or its 9 would show.
    /// </summary>
    [Theory]
    [InlineData(10, 4, 1)]
    [InlineData(10, 12, 1.2f)]
    [InlineData(10, 20, 1.5f)]
    public void Strong_defenders_lose_more(int attacker, int defender, float factor)
    {
        var scaling = Loaded(("pvp_reward_scaling", Map(
            ("2", Map(("Resource_Scalar", 1.2))),
            ("5", Map(("Resource_Scalar", 1.5))),
            ("any", Map(("Resource_Scalar", 9)))))).PVPRewardScaling;

        Assert.Equal(factor, scaling.CalculateLootFactor(attacker, defender));
    }

    [Fact]
    public void A_layout_fills_its_slots_up_to_their_capacity()
    {
        var battles = Loaded(("battle_pve_campaigns", Map(("mission", Map(
            ("battle_slot_capacity", 3),
            ("player_name", "Vex"),
            ("player_lvl", 7),
            ("defense_bonuses", Map(("armour", 0.5))),
            ("defense_slots", Map(
                ("1", Map(("type", "Scout"), ("count", 5))),
                ("2", Map(("type", "Garrison-Vex"), ("count", -2), ("collection", Map(("part_2", true)))))))))))).Battles;

        var mission = battles.Get("mission")!;

        // The count of 5 is cut to the capacity of 3, and -2 is raised to 0.
        Assert.Equal([3, 0], mission.DefenseSlots.Values.Select(slot => slot.Count));
        // The row leaves these fields out, so they are the defaults: level 1, tier 0, full health
        // and no collection.
        Assert.Equal((1, 0, 1f, 0), Numbers(mission.DefenseSlots["1"]));
        Assert.Null(mission.DefenseSlots["1"].Parts);
        Assert.Equal((1, 0, 1f, 1), Numbers(mission.DefenseSlots["2"]));
        // "part_2" sets the second of six parts, and one part makes collection level 1. Without a
        // collection Parts is null, not six times false.
        Assert.Equal([false, true, false, false, false, false], mission.DefenseSlots["2"].Parts!);
        Assert.Equal([false, true], mission.DefenseSlots.Values.Select(slot => slot.IsHero()));
        var copy = mission.Instance();
        // The instance has no name and level 1 although the row gives "Vex" and 7, while the
        // defense bonuses carry over.
        Assert.Equal(("", 1, 0.5f), (copy.Name, copy.Level, copy.DefenseBonuses["armour"]));

        static (int, int, float, int) Numbers(BattleArenaSlot slot) => (slot.Level, slot.Tier, slot.Health, slot.CollectionLevel);
    }

    [Fact]
    public void An_arena_needs_all_its_sides()
    {
        // "note" holds text instead of a map, so it must not become a slot.
        object Side(string type) => Map(
            ("1", Map(("pos_x", 4), ("pos_y", 9), ("layer", 2), ("type", type))), ("note", "not a place"));

        var arenas = Loaded(("battle_arenas", Map(("desert", Map(
            ("defense_buildings", Side("")), ("defense_slots", Side("hero")), ("offense_slots", Side("front"))))))).BattleArenas;

        Assert.Equal([new PlatoonSlot("1", 4, 9, 2, "front")], arenas.Get("desert")!.OffenseSlots.Values);
        Assert.Equal([new BuildingSlot("1", 4, 9, 2)], arenas.Get("desert")!.DefenseBuildingSlots.Values);
        // "open" has none of the sides, and loading throws instead of leaving them empty.
        Assert.Throws<KeyNotFoundException>(() => Load(new Tables().BattleArenas, "battle_arenas", Map(("open", Map()))));
    }

    [Fact]
    public void The_tutorial_may_favour_some_attackers()
    {
        var buffs = Loaded(("tutorial_battle_data", Map(
            ("attacker_buffs", Map(("Damage", 2))),
            ("filter_attacker_buffs", Map(("Hero", Map(("Damage", 3)))))))).TutorialBattle.Definition!;

        Assert.Equal((2, 3), (buffs.AttackerBuffs["Damage"], buffs.FilterAttackerBuffs["Hero"]["Damage"]));
        // Buffs that the row leaves out are an empty collection, not null.
        Assert.Empty(buffs.DefenderBuffs);
    }

    [Theory]
    [InlineData(0, 0, 0, 0, 0)]
    // Three tiles east and four north, with goods, over a region that nobody has scouted.
    [InlineData(3, 4, 1_500, 1, 101)]
    public void Squads_take_longer_the_farther_they_go_and_the_more_they_carry(int x, int y, long loot, int fogged, long seconds)
    {
        var config = new GameConfigDefinition();
        config.Add(GameConfigKey.battle_travel_time_scaling_distance, 10f);
        config.Add(GameConfigKey.battle_travel_time_scaling_loot, 0.001f);
        config.Add(GameConfigKey.battle_travel_time_scaling_undiscovered_region, 60f);
        // Nine heroes of ten wait nine tenths.
        config.Add(GameConfigKey.hero_limit_for_travel_time_bonus, 10f);
        config.Add(GameConfigKey.curve_scalar_for_travel_time_bonus, 1f);
        // The way is 5 tiles by Pythagoras, which gives 50 seconds; the loot adds 1.5 and the
        // region 60. Nine tenths of 111.5 are 100.35, and 101 is the next whole second.
        Assert.Equal(seconds, BattleTravel.GetSeconds(config, default, new Coord(x, y), loot, fogged, heroes: 9));
    }
}
