/*
 * Tests abilities whose damage comes in repeated hits or after a delay: who is chosen, when a hit
 * lands and how much it takes. A test sets up an AbilityBattle, adds enemies, calls Use and moves
 * time on with Run, then compares the outcome with values worked out from the parameters. Hit
 * times are rounded to whole seconds, so that small offsets don't matter. Fired and Marks filter
 * the battle's event log for what was announced, as opposed to the damage dealt.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

public class AttritionTests
{
    [Theory]
    // As many hits as whole intervals fit.
    [InlineData(2, false, new[] { 3f, 5 }, 2)]
    // Shown at each hit, on the first enemy.
    [InlineData(1, true, new[] { 2f, 3, 4, 5, 6 }, 5)]
    [InlineData(0, false, new float[0], 2)]
    public void Damage_over_time_hits_a_few_enemies_again_and_again(float interval, bool showsHits, float[] times, int marks)
    {
        // Hits come at 1 + n x interval, up to 1 + 5: an interval of 2 gives 3 and 5, an interval
        // of 0 gives none. The third enemy exceeds target_count and is spared.
        var battle = new AbilityBattle(
            SpecialAbilityType.DamageOverTime,
            ("windup_delay", 1), ("damage_multiplier", 3), ("damage_interval", interval), ("damage_duration", 5),
            ("target_count", 2), ("trigger_interval", showsHits));
        PlatoonEntity[] enemies = [battle.Enemy(), battle.Enemy(x: 30), battle.Enemy(x: 35)];

        battle.Use();
        battle.Run(0.9f);
        Assert.Equal((0, true), (battle.Uses, battle.Hero.Weapon.Disabled));
        battle.Run(6);

        Assert.Equal(enemies.Take(2).Select(enemy => enemy.Id), Assert.Single(Fired(battle)).Targets!.Select(target => target.Id));
        Assert.Equal(
            times.SelectMany(time => enemies.Take(2).Select(enemy => (time, enemy.Id, 30f))),
            battle.Hits.Select(hit => (MathF.Round(hit.Time), hit.Target, hit.Damage)));
        // With trigger_interval the first enemy is marked at each of the 5 hits; without it both
        // targets are marked once, even when no hit follows.
        Assert.Equal(marks, Marks(battle).Count());
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    [Fact]
    public void Poison_wears_down_all_enemy_troops_and_no_hero()
    {
        // At level 4 five hits in 8 seconds.
        var battle = new AbilityBattle(
            SpecialAbilityType.Poison,
            level: 4,
            ("damage_delay", 1), ("damage_per_tick_multiplier", 0.5), ("tick_time", 6), ("ticks", 3), ("level_scaling", 0.5));
        battle.Enemy(Units.Hero());
        PlatoonEntity[] troops = [battle.Enemy(), battle.Enemy(x: 45, z: 45)];

        battle.Use();
        battle.Run(0.1f);
        // It arrives during the delay, before any damage, and still keeps its 1000 health: the
        // targets are settled by then.
        var late = battle.Enemy(x: 40);
        battle.Run(12);

        // Ticks and their total time both grow by 4 x 0.5 = 2, so a hit falls every 8 / 5 = 1.6
        // seconds after the delay of 1: at about 2.6, 4.2, 5.8, 7.4 and 9.
        Assert.Equal(
            Enumerable.Range(1, 5).SelectMany(i => troops.Select(troop => (troop.Id, 5f, MathF.Round(1 + 1.6f * i)))),
            battle.Hits.Select(hit => (hit.Target, hit.Damage, MathF.Round(hit.Time))));
        Assert.Equal(1000, late.Health);
    }

    /// <summary>
    /// The hero is bound for inactive_time only. In the first row it is free after 1 second and the
    /// use is counted, while the damage falls at 2.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(1, 1)]
    public void Choking_fog_takes_a_share_of_what_health_is_left_once(float delay, float inactive)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.ChokingFog,
            ("damage_delay", delay), ("damage_percent", 0.2), ("inactive_time", inactive), ("target_num", 2),
            ("targeting", "weakest"));
        var hurt = battle.Enemy(Units.Infantry(500, 1000));
        var whole = battle.Enemy(x: 30);
        battle.Enemy(x: 35);

        battle.Use();
        battle.Run(inactive - 0.1f);
        Assert.Equal((0, true), (battle.Uses, battle.Hero.Weapon.Disabled));
        battle.Run(0.2f);
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
        battle.Run(3);

        // The share is taken from current health, not from the maximum: 500 of 1000 loses 100, a
        // full 1000 loses 200.
        Assert.Equal(
            [(hurt.Id, 100, delay), (whole.Id, 200, delay)],
            battle.Hits.Select(hit => (hit.Target, hit.Damage, MathF.Round(hit.Time))));
    }

    [Fact]
    public void Choking_fog_lifts_when_its_hero_falls()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.ChokingFog, ("damage_delay", 1), ("damage_percent", 0.2), ("target_num", 1));
        var enemy = battle.Enemy();
        battle.Use();
        battle.Run(0.5f);

        // The hero dies at 0.5, before the damage due at 1, which then must not come.
        AbilityBattle.Shoot(battle.Hero, 5000);
        battle.Run(2);

        Assert.Equal(1000, enemy.Health);
    }

    [Fact]
    public void A_blast_of_frost_sweeps_back_and_forth()
    {
        // From straight ahead to 60 degrees on the left within 2 seconds, and back.
        var battle = new AbilityBattle(
            SpecialAbilityType.ArcticBlast,
            ("windup_delay", 0.5), ("damage_multiplier", 2), ("damage_interval", 0.5), ("angle", 60), ("sweep_speed", 30),
            ("duration", 4), ("range", 20), ("range_angle", 20), ("checking_interval", 0.1));
        // Seen from the hero, the first is straight ahead, the second about 55 degrees to the
        // left, the third as far to the right, and the last 25 away, past the range of 20. The
        // sweep turns back at 2.5 seconds, so the second is hit around the turn and the first near
        // the start and the end.
        var ahead = battle.Enemy(x: 25, z: 17);
        var aside = battle.Enemy(x: 15, z: 17);
        battle.Enemy(x: 35, z: 17);
        battle.Enemy(x: 25, z: 35);

        battle.Use();
        battle.Run(0.2f);
        Assert.Equal((1, true, 30), (Fired(battle).Count(), battle.Hero.Weapon.Disabled, battle.Hero.Weapon.TurnSpeed));
        battle.Run(6);

        Assert.Equal(
            [(ahead.Id, 1), (aside.Id, 2), (aside.Id, 3), (ahead.Id, 4)],
            battle.Hits.Select(hit => (hit.Target, MathF.Round(hit.Time))));
        Assert.All(battle.Hits, hit => Assert.Equal(20, hit.Damage));
        Assert.Equal((1, false, 180), (battle.Uses, battle.Hero.Weapon.Disabled, battle.Hero.Weapon.TurnSpeed));
        Assert.NotNull(battle.Hero.Weapon.Target);
    }

    [Theory]
    // Two levels below the hero, every hit is critical; above it, none.
    [InlineData(3, 99, DamageType.CriticalDamage)]
    [InlineData(9, 30, DamageType.SimpleDamage)]
    public void Scum_splashes_the_heros_target_and_those_around_it(int level, float damage, DamageType type)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.ScumSlinger,
            level: 5,
            ("damage_delay", 1), ("damage_multiplier", 3), ("target_count", 2), ("duration", 4.5), ("damage_interval", 1),
            ("critical_chance_boost", 0), ("critical_chance_by_level", 0.5));
        var target = battle.Enemy(Units.Hero(health: 500, level: level), z: 15);
        var near = battle.Enemy(Units.Hero(level: level), x: 30);
        battle.Enemy(Units.Hero(level: level), x: 33);
        // Lets the hero pick its target first, since the ability starts from the enemy the weapon
        // aims at.
        battle.Run(1);

        battle.Use();
        battle.Run(5);

        Assert.Equal([target.Id, near.Id], Marks(battle));
        var hits = battle.Events.OfType<PlatoonDamagedEvent>();
        Assert.Equal(
            Enumerable.Repeat(new[] { (target.Id, damage, type), (near.Id, damage, type) }, 3).SelectMany(hit => hit),
            hits.Select(hit => (hit.PlatoonId, hit.Damage, hit.DamageType)));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    static IEnumerable<SpecialAbilityFired> Fired(AbilityBattle battle) => battle.Events.OfType<SpecialAbilityFired>();

    /// <summary>
    /// Yields the marked platoons in the order of marking, repeats included, so that callers can
    /// count them or compare the order.
    /// </summary>
    static IEnumerable<AIGuid> Marks(AbilityBattle battle) =>
        battle.Events.OfType<SpecialAbilityTargetedEvent>().Select(marked => marked.TargetId);
}
