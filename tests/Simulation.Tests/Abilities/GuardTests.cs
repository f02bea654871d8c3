/*
 * Tests abilities that protect platoons, draw enemy fire, break protection or turn suffered damage
 * into a blow. Each test builds an AbilityBattle, calls Use and steps through time with Run,
 * looking at protection, aim, weapon lock or use count in between. AbilityBattle.Shoot takes the
 * part of hostile fire: it returns the damage that got through, which shows how much was spared.
 * Damage done before Use matters too, where it decides who is aimed at or how hard the hero
 * strikes.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

public class GuardTests
{
    [Theory]
    // It is spared half: 25 are enough, but not before the shortest time; 5 never are.
    [InlineData(50, 2)]
    [InlineData(10, 3)]
    public void A_defender_protects_one_ally_until_it_was_spared_enough_or_for_too_long(float hit, float end)
    {
        // At level 10 the shortest time grows by one whole second, and the share by nothing.
        var battle = new AbilityBattle(
            SpecialAbilityType.Defender,
            level: 10,
            ("damage_delay", 0.5), ("damage_blocked_percent", 0.5), ("damage_blocked_multiplier", 0.05),
            ("minimum_duration", 1), ("minimum_duration_multiplier", 0.15), ("maximum_duration", 3),
            ("blocked_damage_threshold", 20), ("targeting_type", "weakest"));
        battle.Ally();
        var ally = battle.Ally(Units.Infantry(500, 1000), x: 30);

        // The ally at half health is chosen. The shortest time is 2 seconds and the longest 3,
        // both counted from the use. A hit of 50 spares 25, past the threshold of 20, so
        // protection ends at 2; a hit of 10 spares 5, and it lasts until 3.
        battle.Use();
        battle.Run(0.4f);
        Assert.Equal(0, ally.ProtectionPercent);
        battle.Run(0.2f);
        Assert.Equal(hit / 2, AbilityBattle.Shoot(ally, hit));
        battle.Run(end - 0.7f);
        Assert.Equal(0.5f, ally.ProtectionPercent);
        battle.Run(0.2f);
        Assert.Equal(0, ally.ProtectionPercent);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(0)]
    public void A_phalanx_protects_its_side_and_rains_blows_on_one_enemy(int blows)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.ChargingPhalanx,
            level: 2,
            ("delay_ability", 0.5), ("base_percent", 0.3), ("base_percent_level_scaling", 0.1), ("shield_duration", 0.6),
            ("shield_duration_level_scaling", 0.2), ("damage_delay", 1), ("damage_multiplier", 3), ("damage_number", blows),
            ("damage_duration", 2), ("targeting_type", "weakest"));
        PlatoonEntity[] allies = [battle.Hero, battle.Ally()];
        var enemy = battle.Enemy();

        battle.Use();
        // Protection is 0.3 + 2 x 0.1 = 0.5 and lasts 0.6 + 2 x 0.2 = 1 second, from 0.5 to 1.5.
        // The steps end at 0.4, 0.6, 1.4 and 1.6.
        foreach (var (seconds, protection) in new[] { (0.4f, 0f), (0.2f, 0.5f), (0.8f, 0.5f), (0.2f, 0f) })
        {
            battle.Run(seconds);
            Assert.All(allies, ally => Assert.Equal(protection, ally.ProtectionPercent));
        }
        battle.Run(3);

        Assert.Equal(blows, battle.Hits.Count);
        Assert.All(battle.Hits, (hit, i) =>
        {
            Assert.Equal((enemy.Id, 30), (hit.Target, hit.Damage));
            // 4 blows in 2 seconds are 0.5 apart, the first one such gap after the delay of 1.
            // With 0 blows this body doesn't run, but the protection was still checked.
            Assert.Equal(1.5f + 0.5f * i, hit.Time, 0.1f);
        });
    }

    [Theory]
    [InlineData(100, 120)]
    [InlineData(500, 320)]
    public void A_reflector_pays_back_what_the_hero_was_spared_up_to_a_limit(float spared, float damage)
    {
        // Twice its damage of 10, and at most 300.
        var battle = new AbilityBattle(
            SpecialAbilityType.Reflector,
            ("base_damage_multiplier", 2), ("max_delta_damage", 50), ("max_delta_damage_multiplier", 3),
            ("absortion_duration", 1), ("delay_ability", 2));
        var enemy = battle.Enemy();
        battle.Run(1);

        battle.Use();
        battle.Run(0.9f);
        // In the first second the shot is absorbed whole and remembered; the 10 that follow at 1.1
        // get through and add nothing, so 20 + 100 = 120. Of 500 only 300 count, which gives 320.
        Assert.Equal(0, AbilityBattle.Shoot(battle.Hero, spared));
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(0.2f);
        Assert.Equal(10, AbilityBattle.Shoot(battle.Hero));
        Assert.Equal(0, battle.Uses);
        battle.Run(2);

        // The hero was shot as well, so the enemy's damage event is picked by id.
        var hit = Assert.Single(battle.Events.OfType<PlatoonDamagedEvent>(), hit => hit.PlatoonId == enemy.Id);
        Assert.Equal((damage, DamageType.CriticalDamage), (hit.Damage, hit.DamageType));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    [Fact]
    public void A_desert_guardian_draws_the_fire_of_all_who_reach_it_and_is_protected_in_two_phases()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.DesertGuardian,
            ("delay", 0.5), ("phase_1_duration", 1), ("phase_1_shield", 0.8), ("phase_2_duration", 1), ("phase_2_shield", 0.4));
        // Before the ability, the two near enemies aim at the first emplacement. The gun at 45, 45
        // aims at the second and must stay with it, as the guardian is out of its reach.
        var weak = battle.Ally(Units.Emplacement(50), z: 12);
        var far = battle.Ally(Units.Emplacement(50), x: 45, z: 40);
        AbilityBattle.Shoot(weak);
        AbilityBattle.Shoot(far);
        var near = new[] { battle.Enemy(), battle.Enemy(Units.Infantry(), x: 22) };
        var farGun = battle.Enemy(x: 45, z: 45);
        battle.Run(1);
        Assert.All(near, enemy => Assert.Equal(weak, enemy.Weapon.Target));

        battle.Use();
        // Phase one runs from 0.5 to 1.5 and phase two to 2.5; the steps end at 0.6, 1.4, 1.6 and
        // 2.4.
        foreach (var (seconds, protection) in new[] { (0.6f, 0.8f), (0.8f, 0.8f), (0.2f, 0.4f), (0.8f, 0.4f) })
        {
            battle.Run(seconds);
            Assert.Equal(protection, battle.Hero.ProtectionPercent);
            Assert.All(near, enemy => Assert.Equal(battle.Hero, enemy.Weapon.Target));
            Assert.Equal(far, farGun.Weapon.Target);
        }
        battle.Run(0.3f);
        Assert.Equal(0, battle.Hero.ProtectionPercent);
        // When the guardian no longer draws fire, the enemies return to their earlier target.
        Assert.All(near, enemy => Assert.Equal(weak, enemy.Weapon.Target));
    }

    [Theory]
    [InlineData(0, 1, 10)]
    [InlineData(1, 1, 20)]
    // Half for each of two levels more.
    [InlineData(0, 3, 20)]
    public void A_blow_on_all_around_may_break_through_their_protection(float chance, int level, float damage)
    {
        // fail_chance is the chance that the protection fails: at 0 the blow of 20 is halved to
        // 10, at 1 it lands whole. Enemies at level 3 are two above the hero, so 0 + 2 x 0.5 = 1
        // is certain as well.
        var battle = new AbilityBattle(
            SpecialAbilityType.CounterProtection,
            ("windup_delay", 1), ("damage_multiplier", 2), ("fail_chance", chance), ("fail_chance_level_step", 0.5));
        PlatoonEntity[] enemies = [battle.Enemy(Units.Hero(level: level)), battle.Enemy(Units.Hero(level: level), x: 40)];
        foreach (var enemy in enemies)
            enemy.Buff(BuffType.ProtectionPercent, 0.5f, enemy.Id);

        battle.Use();
        battle.Run(0.9f);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(1);

        Assert.Equal(enemies.Select(enemy => (enemy.Id, damage)), battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    [Fact]
    public void A_berserker_strikes_harder_the_more_it_is_hurt()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Berserker,
            ("windup_delay", 0.5), ("damage_multiplier", 2), ("bonus_damage", 1), ("inactive_duration", 1));
        var enemy = battle.Enemy(Units.Infantry(90));
        battle.Enemy(x: 30);
        // Losing 600 of 1000 health makes the blow 20 x (1 + 0.6 x 1) = 32.
        AbilityBattle.Shoot(battle.Hero, 600);

        battle.Use();
        battle.Run(1);
        // The shot at the hero is among the hits too and has to be left out.
        var hit = Assert.Single(battle.Hits, hit => hit.Target != battle.Hero.Id);
        Assert.Equal((enemy.Id, 32), (hit.Target, MathF.Round(hit.Damage, 3)));
        Assert.Equal(0, battle.Uses);
        battle.Run(1);
        Assert.Equal(1, battle.Uses);
    }
}
