/*
 * Tests abilities that strike enemies: whom they hit, how hard, when, and whether the hero's
 * weapon is given back. Each test builds a battle from a kind and its numbers, places its enemies
 * if it has any, uses the ability and runs the clock in stretches, so that it can look at the
 * state before and after the strike. Expected damage is a multiple of the weapon's plain 10.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class StrikeTests
{
    [Fact]
    public void A_single_attack_aims_strikes_after_its_delay_and_gives_the_weapon_back()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.SingleAttack, ("damage_multiplier", 3), ("damage_delay", 0.5), ("targeting", "weakest"));
        var enemy = battle.Enemy(x: 35);

        battle.Use();
        battle.Run(0.1f);
        // The weapon is taken at once, but the use is counted when the strike comes, so a hero in
        // the middle of the delay still shows 0 uses.
        Assert.Equal((true, 0), (battle.Hero.Weapon.Disabled, battle.Uses));
        battle.Run(3);

        Assert.Equal((enemy.Id, 30), Assert.Single(battle.Hits.Select(hit => (hit.Target, hit.Damage))));
        Assert.Equal((false, 1), (battle.Hero.Weapon.Disabled, battle.Uses));
    }

    /// <summary>All search for the weakest hero; the first they find hides in smoke before they have aimed at it.</summary>
    [Theory]
    [InlineData(SpecialAbilityType.SingleAttack, "targeting")]
    [InlineData(SpecialAbilityType.Overload, "targeting_type")]
    [InlineData(SpecialAbilityType.PrecisionStrikes, "targeting_type")]
    [InlineData(SpecialAbilityType.LaserFocus, "targeting_type")]
    [InlineData(SpecialAbilityType.Deadeye, "targeting_type")]
    public void Whoever_loses_a_target_before_the_shot_takes_another(string kind, string targeting)
    {
        var battle = new AbilityBattle(
            kind,
            ("damage_multiplier", 1), ("critical_damage_multiplier", 1), ("damage_number", 1), (targeting, "weakest"));
        // With 100 health this one is the weakest, so it is found first; the check after the short
        // run makes sure of that before it is hidden.
        var first = battle.Enemy(Units.Hero(health: 100), x: 30, z: 5);
        var second = battle.Enemy(Units.Hero(), x: 20, z: 5);
        battle.Use();
        battle.Run(0.04f);
        Assert.Equal(first, battle.Hero.Weapon.Target);

        first.Buff(BuffType.SmokeScreen, 1, first.Id);
        battle.Run(3);

        Assert.Equal(second.Id, Assert.Single(battle.Hits).Target);
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Theory]
    [InlineData(2, 1, 5)]
    [InlineData(2, 2.5, 10)]
    // Nobody gives the word, so it lets go by itself.
    [InlineData(2, 99, 10)]
    [InlineData(0, 0.5, 10)]
    public void Force_grows_until_the_player_lets_it_go_and_strikes_all_enemies(float growth, float word, float damage)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.ChargedDamage,
            ("max_charge_duration", growth), ("over_charge_duration", 1), ("damage_delay", 0.2));
        var enemies = new[] { battle.Enemy().Id, battle.Enemy(x: 45, z: 45).Id };

        // Force grows evenly over max_charge_duration: let go after 1 of 2 seconds it makes 5 of
        // 10. At 2.5 it is full and within the extra second, and at 3 it goes by itself. A growth
        // time of 0 gives the full 10 from the start.
        battle.Use();
        // Too early: it has not begun.
        battle.Battle.QueueCommand(new ActivateSpecialAbility(battle.Hero));
        // For the word that never comes the clock stops at 5 seconds, well after 2 + 1. The word
        // queued next then finds the ability over and must not count as a second use.
        battle.Run(Math.Min(word, 5) + 0.02f);
        battle.Battle.QueueCommand(new ActivateSpecialAbility(battle.Hero));
        battle.Run(1);

        Assert.Equal(enemies, battle.Hits.Select(hit => hit.Target));
        // The tolerance of 0.2 is what 0.04 seconds of growth add over 2 seconds: 10 × 0.04 / 2.
        Assert.All(battle.Hits, hit => Assert.Equal(damage, hit.Damage, 0.2f));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    [Theory]
    [InlineData(SpecialAbilityType.SingleAttack)]
    [InlineData(SpecialAbilityType.ChargedDamage)]
    [InlineData(SpecialAbilityType.TrapAbility)]
    public void Without_an_enemy_the_charge_is_spent_for_nothing(string kind)
    {
        // No numbers are needed, as the search for an enemy fails before any strike.
        var battle = new AbilityBattle(kind);

        battle.Use();
        battle.Run(0.1f);

        Assert.Equal(1, battle.Uses);
        Assert.Empty(battle.Events.OfType<SpecialAbilityFired>());
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 1)]
    [InlineData(0, 1)]
    public void A_sneaking_hero_is_hidden_strikes_critically_and_is_seen_again(float smoke, float approach)
    {
        // The cases let the smoke end before the strike, outlast it, or never appear; the strike
        // comes after delay_ability in all three.
        var battle = new AbilityBattle(
            SpecialAbilityType.SneakAttack,
            ("damage_multiplier", 4), ("shield_duration", smoke), ("delay_ability", approach), ("targeting_type", "weakest"));
        var enemy = battle.Enemy();
        // The enemy needs this second to pick the hero as its target, so that losing and finding
        // it again means something. It is also the 1 in the expected time of the hit.
        battle.Run(1);
        Assert.Equal(battle.Hero, enemy.Weapon.Target);

        battle.Use();
        battle.Run(0.04f);
        Assert.Equal(smoke <= 0, battle.Hero.Targetable);
        battle.Run(3);

        var hit = Assert.Single(battle.Events.OfType<PlatoonDamagedEvent>());
        Assert.Equal((enemy.Id, 40, DamageType.CriticalDamage), (hit.PlatoonId, hit.Damage, hit.DamageType));
        Assert.Equal(1 + approach, battle.Hits.Single().Time, 0.1f);
        Assert.Equal(battle.Hero, enemy.Weapon.Target);
        Assert.Single(battle.Events.OfType<SpecialAbilityFired>());
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Fact]
    public void An_overload_strikes_one_hero_and_some_troops_more_lightly()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Overload,
            ("damage_multiplier", 5), ("secondary_targets", 2), ("secondary_targets_damage_multiplier", 1),
            ("targeting_type", "weakest"));
        // ToArray places the troops here and once; a lazy query would place them when first read,
        // after the battle.
        var troops = Enumerable.Range(0, 3).Select(i => battle.Enemy(x: 10 + 5 * i).Id).ToArray();
        // One hero takes 5 × 10 and two of the three troops take 1 × 10. The other hero must stay
        // unharmed, as secondary targets are troops.
        var hero = battle.Enemy(Units.Hero(), x: 40);
        battle.Enemy(Units.Hero(), x: 45);

        battle.Use();
        battle.Run(4);

        Assert.Equal(
            [(hero.Id, 50), (troops[0], 10), (troops[1], 10)], battle.Hits.Select(hit => (hit.Target, hit.Damage)));
    }
}
