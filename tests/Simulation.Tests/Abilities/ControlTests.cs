/*
 * Covers abilities that hamper enemies: slower fire, stuns, blindness, frost, and charges that are
 * stopped or drained. These effects are states with a start and an end, so after Use the tests
 * advance in steps that stop shortly before and after an expected change. Each Run continues from
 * the last, which makes the moments in a battle the running sums of its steps. For abilities that
 * act on charge, Charging adds an enemy hero with a running timer before Use, so that it can be
 * chosen.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

public class ControlTests
{
    [Fact]
    public void All_enemies_fire_more_slowly_for_a_while()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.AttackSpeedDebuff, ("windup_delay", 1), ("slow_percent", 0.4), ("slow_duration", 2));
        PlatoonEntity[] enemies = [battle.Enemy(), battle.Enemy(x: 40)];
        var ally = battle.Ally();

        battle.Use();
        // The moments are 0.9, 1.1, 2.9 and 3.1, around the start at 1 and the end at 3.
        // slow_percent is the rate that remains, 0.4, not the part taken away, and the use counts
        // as soon as the slowing begins.
        foreach (var (seconds, rate, uses) in new[] { (0.9f, 1f, 0), (0.2f, 0.4f, 1), (1.8f, 0.4f, 1), (0.2f, 1f, 1) })
        {
            battle.Run(seconds);
            Assert.All(enemies, enemy => Assert.Equal(rate, enemy.Weapon.FireRateBuff));
            Assert.Equal((1, uses), (ally.Weapon.FireRateBuff, battle.Uses));
        }
        Assert.Equal(enemies, Assert.Single(battle.Events.OfType<SpecialAbilityFired>()).Targets!);
    }

    [Theory]
    // Half the chance at the first level, all of it with the other half.
    [InlineData(2, true)]
    [InlineData(0, false)]
    public void Crowd_control_strikes_a_few_enemies_and_may_stun_them(int level, bool stuns)
    {
        // The chance is -0.01 + level x 0.51: 1.01 at level 2, sure to stun, and -0.01 at level 0,
        // sure not to. The stun lasts 1 + 2 x 0.5 = 2 seconds, from 0.5 to 2.5.
        var battle = new AbilityBattle(
            SpecialAbilityType.CrowdControl,
            level,
            ("base_stun", -0.01), ("stun_level_scale", 0.51), ("stun_seconds", 1), ("stun_seconds_level_scale", 0.5),
            ("damage_delay", 0.5), ("targets", 2), ("targeting_type", "weakest"), ("damage_multiplier", 3));
        PlatoonEntity[] enemies = [battle.Enemy(), battle.Enemy(x: 30), battle.Enemy(x: 35)];

        battle.Use();
        battle.Run(0.6f);
        Assert.Equal([(enemies[0].Id, 30), (enemies[1].Id, 30)], battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.Equal([stuns, stuns, false], enemies.Select(enemy => enemy.Stunned));
        // The hero stays locked while its victims are stunned, and is free right after the strike
        // when nobody is.
        Assert.Equal(stuns, battle.Hero.Weapon.Disabled);
        battle.Run(1.8f);
        Assert.Equal(stuns, enemies[0].Stunned);
        battle.Run(0.2f);
        Assert.All(enemies, enemy => Assert.False(enemy.Stunned));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Fact]
    public void Smoke_blinds_the_strongest_enemy()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Smoke,
            level: 2,
            ("targeting_type", "weakest"), ("delay_ability", 1), ("damage_multiplier", 2), ("duration", 1),
            ("duration_level_scaling", 0.5));
        battle.Enemy();
        // The choice goes by power, 900 before 800, although targeting_type holds another word.
        // Blindness then lasts 1 + 2 x 0.5 = 2 seconds from the strike at 1.
        var strongest = battle.Enemy(Units.Hero(power: 900), x: 30);
        battle.Enemy(Units.Hero(power: 800), x: 35);

        battle.Use();
        battle.Run(0.9f);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(0.3f);
        Assert.Equal((strongest.Id, 20), battle.Hits.Select(hit => (hit.Target, hit.Damage)).Single());
        Assert.Equal((true, false), (strongest.Blinded, battle.Hero.Weapon.Disabled));
        battle.Run(1.7f);
        Assert.True(strongest.Blinded);
        battle.Run(0.3f);
        Assert.False(strongest.Blinded);
    }

    [Theory]
    // Two levels above the hero it is slowed down by as many steps; below, it is frozen for longer, up to a limit.
    [InlineData(12, 0.4f, 2)]
    [InlineData(9, 0, 2.5f)]
    [InlineData(5, 0, 3)]
    public void Frost_missiles_freeze_an_enemy_and_all_around_it(int level, float mobility, float end)
    {
        // The end is counted from the use, delay included. One level below gives 2 + 0.5 = 2.5
        // seconds; five below would give 4.5, cut to 3. Two levels above leave 1 - 2 x 0.3 = 0.4
        // of the mobility, for the plain 2 seconds.
        var battle = new AbilityBattle(
            SpecialAbilityType.FrostMissiles,
            level: 10,
            ("damage_delay", 0.5), ("duration", 2), ("maximium_duration", 3), ("increasing_percent", 0.5),
            ("failure_chance", 0.3), ("radius", 5), ("damage_multiplier", 2), ("targeting_type", "weakest"));
        var enemy = battle.Enemy(Units.Hero(health: 500, level: level), z: 16);
        var near = battle.Enemy(x: 29);
        var far = battle.Enemy(x: 45);

        battle.Use();
        battle.Run(0.7f);
        Assert.Equal((mobility, mobility, 1), (Mobility(enemy), Mobility(near), Mobility(far)));
        battle.Run(end - 0.8f);
        Assert.Equal((mobility, mobility), (Mobility(enemy), Mobility(near)));
        battle.Run(0.3f);
        Assert.Equal((1, 1), (Mobility(enemy), Mobility(near)));
        // Once when the ice comes, once when it breaks.
        Assert.Equal([(enemy.Id, 20), (enemy.Id, 20)], battle.Hits.Select(hit => (hit.Target, hit.Damage)));

        // Rounded, so that floating-point error in 1 - 2 x 0.3 doesn't spoil the exact comparison.
        static float Mobility(PlatoonEntity platoon) => MathF.Round(platoon.Weapon.TurnSpeedModifier, 3);
    }

    [Theory]
    [InlineData(8, 4)]
    [InlineData(3, 7)]
    public void A_lockdown_stops_the_charge_of_whoever_has_most_of_it(int level, float seconds)
    {
        // An enemy 3 levels above shortens 6 seconds to 3, raised to the minimum of 4; one 2
        // levels below lengthens them to 6 + 2 x 0.5 = 7.
        var battle = new AbilityBattle(
            SpecialAbilityType.Lockdown,
            level: 5,
            ("windup_delay", 1), ("duration", 6), ("duration_step_up", 0.5), ("duration_step_down", 1), ("min_duration", 4),
            ("inactive_duration", 2));
        var (_, less) = Charging(battle, level, 10);
        var (enemy, most) = Charging(battle, level, 20);

        battle.Use();
        battle.Run(0.9f);
        Assert.True(most.Charging);
        battle.Run(0.2f);
        Assert.Equal((true, false), (less.Charging, most.Charging));
        Assert.Equal(enemy.Id, battle.Events.OfType<SpecialAbilityTargetedEvent>().Single().TargetId);
        // The hero is bound by inactive_duration, 2 seconds after the wind-up, not by the longer
        // lockdown itself.
        Assert.Equal((true, 0), (battle.Hero.Weapon.Disabled, battle.Uses));
        battle.Run(seconds - 0.2f);
        Assert.Equal((false, 1), (battle.Hero.Weapon.Disabled, battle.Uses));
        Assert.False(most.Charging);
        battle.Run(0.2f);
        Assert.True(most.Charging);
    }

    /// <summary>A charge that rested when it would have been stopped is not stopped later.</summary>
    [Fact]
    public void A_lockdown_that_comes_too_late_stops_nobody()
    {
        var battle = new AbilityBattle(SpecialAbilityType.Lockdown, ("duration", 1), ("inactive_duration", 3));
        var (_, charge) = Charging(battle, 1, 10);
        charge.StopTimer();
        battle.Use();
        battle.Run(2);

        charge.StartTimer();
        battle.Run(2);

        Assert.True(charge.Charging);
        // The use is counted even without a victim, once the inactive 3 seconds are over.
        Assert.Equal(1, battle.Uses);
    }

    [Theory]
    [InlineData(false, "end")]
    [InlineData(true, "start")]
    public void Drained_heroes_lose_charge_and_troops_only_health(bool affectsTroops, string shown)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.DrainCharge,
            level: 2,
            ("windup_delay", 1), ("damage_multiplier", 2), ("drain_amount", 10), ("drain_amount_level_step", 5),
            ("targeting_type", "weakest"), ("affect_troops", affectsTroops), ("troop_base_damage", 50), ("target_count", 2),
            ("inactive_duration", 1), ("hit_on", shown));
        var troop = battle.Enemy(Units.Infantry(500, 1000));
        var (hero, charge) = Charging(battle, 1, 50);
        var (other, _) = Charging(battle, 1, 50);

        battle.Use();
        battle.Run(0.9f);
        // hit_on decides when the marks appear: "start" shows them during the wind-up, "end" only
        // with the damage at 1.
        Assert.Equal(shown == "start" ? 2 : 0, battle.Events.OfType<SpecialAbilityTargetedEvent>().Count());
        var before = charge.Progress;
        battle.Run(0.2f);

        // The drain is 10 + 2 x 5 = 20. A hero takes 2 x 20 = 40 damage, a troop 2 x 50 = 100;
        // with troops left out, the second hero fills the free place.
        Assert.Equal(
            affectsTroops ? [(troop.Id, 100), (hero.Id, 40)] : [(hero.Id, 40), (other.Id, 40)],
            battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        // A drain of 20 takes 0.2 off Progress. The tolerance leaves room for what the hero gained
        // since the reading.
        Assert.Equal(before - 0.2f, charge.Progress, 0.03f);
        Assert.Equal(2, battle.Events.OfType<SpecialAbilityTargetedEvent>().Count());
        Assert.Equal((true, 0), (battle.Hero.Weapon.Disabled, battle.Uses));
        battle.Run(1);
        Assert.Equal((false, 1), (battle.Hero.Weapon.Disabled, battle.Uses));
    }

    /// <summary>
    /// Adds an enemy hero that gains 1 charge a second and finds its timer through the spawn event;
    /// Single throws unless exactly one such event exists. The timer gets a callback that does
    /// nothing, and then its head start, by which the abilities tell the heroes apart.
    /// </summary>
    static (PlatoonEntity Hero, AbilityTimer Charge) Charging(AbilityBattle battle, int level, float charge)
    {
        var hero = battle.Enemy(Units.Hero(level: level, chargePerSecond: 1));
        var timer = battle.Events.OfType<PlatoonSpawned>().Single(spawned => spawned.Platoon == hero).AbilityTimer!;
        timer.Initialize(_ => { });
        timer.ApplyDelta(charge);
        return (hero, timer);
    }
}
