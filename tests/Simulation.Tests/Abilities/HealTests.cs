/*
 * Plays two healing abilities in a small battle and compares the reported heals with those worked
 * out by hand. A test sets the ability's numbers, places allies, lets the hero use it and runs the
 * clock. Results come from the battle's events through Heals, which keeps their order, or from the
 * state of the hero's weapon.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class HealTests
{
    [Fact]
    public void A_wolf_pack_heals_whoever_is_hurt_most_at_that_moment()
    {
        // At level 3 five heals in 5 seconds, each a fifth of half the hero's health.
        var battle = new AbilityBattle(
            SpecialAbilityType.WolfPack,
            level: 3,
            ("ticks", 4), ("tick_time", 3.5), ("level_scaling", 0.5), ("heal_multiplier", 0.5), ("heal_delay", 0.5));
        var hurt = battle.Ally(Units.Infantry(health: 400, maxHealth: 1000), x: 20);
        // The two change places as they gain 100 at a time: 250 to 350 to 450, then 400 to 500,
        // 450 to 550 and 500 to 600. The hero at 10 health is passed over.
        var worse = battle.Ally(Units.Infantry(health: 250, maxHealth: 1000), x: 30);
        battle.Ally(Units.Hero(health: 10), x: 35);

        battle.Use();
        battle.Run(6);

        Assert.Equal(
            [(worse.Id, 100), (worse.Id, 100), (hurt.Id, 100), (worse.Id, 100), (hurt.Id, 100)],
            Heals(battle));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hero_aims_at_one_ally_and_keeps_healing_it(bool canHealHeroes)
    {
        // At level 2 in 4 seconds as many heals as whole intervals fit, of 12 and twice 3.
        var battle = new AbilityBattle(
            SpecialAbilityType.TargetingHeal,
            level: 2,
            ("heal", 12), ("level_scaling", 3), ("heal_interval", 1.3), ("time", 3), ("time_level_scaling", 0.5),
            ("heal_delay", 2), ("targeting_type", "weakest"), ("can_heal_heroes", canHealHeroes));
        var hero = battle.Ally(Units.Hero(health: 100), x: 20);
        var troop = battle.Ally(Units.Infantry(health: 500, maxHealth: 1000), x: 30);

        battle.Use();
        battle.Run(1);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(9);

        // The time is 3 + 2 × 0.5 = 4 seconds, and 4 / 1.3 is 3.08, so 3 heals of 12 + 2 × 3 = 18.
        Assert.Equal(Enumerable.Repeat(((canHealHeroes ? hero : troop).Id, 18f), 3), Heals(battle));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Fact]
    public void Healing_without_an_interval_heals_nobody_and_ends()
    {
        // The row leaves out heal_interval, so the ability has nothing to space its heals by and
        // must still give the weapon back.
        var battle = new AbilityBattle(SpecialAbilityType.TargetingHeal, ("heal", 12), ("time", 3), ("targeting_type", "weakest"));
        battle.Ally(Units.Infantry(health: 500, maxHealth: 1000));

        battle.Use();
        battle.Run(5);

        Assert.Empty(Heals(battle));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    static IEnumerable<(AIGuid, float)> Heals(AbilityBattle battle) =>
        battle.Events.OfType<PlatoonHealedEvent>().Select(heal => (heal.PlatoonId, heal.Heal));
}
