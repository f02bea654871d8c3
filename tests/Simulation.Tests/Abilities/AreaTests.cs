/*
 * Runs abilities that strike an area in small simulated battles and compares the recorded hits
 * with an expected list, order included. Each test builds its own AbilityBattle from an ability
 * type and named parameters, places enemies inside and outside the area, then calls Use and
 * advances time with Run. The hero stands at x 25 and z 10 and deals 10 damage, so a multiplier of
 * 3 shows up as 30. Between runs, the weapon lock and the use count tell when an ability begins
 * and ends.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class AreaTests
{
    [Theory]
    [InlineData(false)]
    // A stunned hero can't turn to its target.
    [InlineData(true)]
    public void A_marked_enemy_is_hit_hard_and_its_surroundings_more_lightly(bool stunned)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.AoEDamage,
            ("windup_delay", 0.5), ("targeting_type", "weakest"), ("damage_multiplier", 3), ("secondary_damage_multiplier", 1),
            ("damage_radius", 3), ("damage_duration", 2), ("damage_ticks", 2));
        // Radius 3 is measured from the marked enemy, so the neighbour at 35 lies just on the edge
        // and still counts, while the one at 45 stays out.
        var marked = battle.Enemy(x: 32);
        var neighbour = battle.Enemy(x: 35);
        battle.Enemy(x: 45);
        battle.Hero.Buff(BuffType.Stun, stunned ? 1 : 0, battle.Hero.Id);

        battle.Use();
        battle.Run(0.1f);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(5);

        (AIGuid, float)[] tick = [(marked.Id, 30), (marked.Id, 10), (neighbour.Id, 10)];
        // The marked enemy is hit twice in each tick, by 3 x 10 directly and by 1 x 10 as part of
        // its own surroundings.
        Assert.Equal([.. tick, .. tick], battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Theory]
    [InlineData(4, 4)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void A_field_before_the_hero_hits_all_who_stood_in_it(int ticks, int hits)
    {
        // From 21 to 29 across and from 14 to 18 ahead.
        var battle = new AbilityBattle(
            SpecialAbilityType.RectagleAreaDamage,
            ("windup_delay", 0.5), ("damage_multiplier", 2), ("damage_duration", 2), ("damage_ticks", ticks),
            ("damage_area_width", 8), ("damage_area_depth", 4), ("damage_area_distance", 6));
        AIGuid[] inside = [battle.Enemy().Id, battle.Enemy(x: 28, z: 17).Id];
        battle.Enemy(x: 31);
        battle.Enemy(z: 20);

        battle.Use();
        // The wind-up of 0.5 and the field's 2 seconds end at 2.5. At 2.4 the hero is still
        // locked, even with 0 ticks, and the use isn't counted yet.
        battle.Run(2.4f);
        Assert.Equal((0, true), (battle.Uses, battle.Hero.Weapon.Disabled));
        battle.Run(1);

        Assert.Equal(
            Enumerable.Repeat(inside, hits).SelectMany(all => all).Select(id => (id, 20f)),
            battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    [Theory]
    [InlineData(0, 20, DamageType.SimpleDamage)]
    [InlineData(1, 60, DamageType.CriticalDamage)]
    public void A_wave_hits_everybody_once_when_it_reaches_them(float criticalChance, float damage, DamageType type)
    {
        // It begins after a second, and spreads from 4 to 12 within two.
        var battle = new AbilityBattle(
            SpecialAbilityType.DamageWave,
            ("windup_delay", 1), ("damage_multiplier", 2), ("damage_radius_start", 4), ("damage_radius_end", 12),
            ("radius_growth_duration", 2), ("critical_multiplier", 3), ("critical_chance", criticalChance));
        // The ring grows by 4 a second from radius 4: 6 away is reached at 1 + 2/4 = 1.5 seconds,
        // 10 away at 1 + 6/4 = 2.5. The other two are 3 and 13 away, inside the first ring and
        // beyond the last, and aren't hit.
        var near = battle.Enemy(z: 16);
        var far = battle.Enemy(z: 20);
        battle.Enemy(z: 13);
        battle.Enemy(z: 23);

        battle.Use();
        battle.Run(4);

        Assert.Equal([(near.Id, damage), (far.Id, damage)], battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.Equal(1.5f, battle.Hits[0].Time, 0.1f);
        Assert.Equal(2.5f, battle.Hits[1].Time, 0.1f);
        Assert.All(battle.Events.OfType<PlatoonDamagedEvent>(), hit => Assert.Equal(type, hit.DamageType));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }

    /// <summary>
    /// The tick counts fit duration / interval rounded with halves going to the even number: 2.5
    /// becomes 2 and 3.5 becomes 4. An interval of 0 gives no ticks, though the ability still
    /// fires.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 2)]
    [InlineData(7, 2, 4)]
    [InlineData(5, 0, 0)]
    public void Fire_falls_once_somebody_stands_there_and_burns_the_marked_enemy_too(float duration, float interval, int ticks)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.FlameDrop,
            ("windup_delay", 0.5), ("damage_delay", 1), ("targeting_type", "weakest"), ("damage_multiplier", 2),
            ("damage_interval", interval), ("damage_duration", duration), ("damage_radius", 3), ("horizontal_position", 40));
        var marked = battle.Enemy();

        // Nobody is near x 40 yet, so at 1 second, past the wind-up, the ability has neither fired
        // nor locked the weapon. The next enemy sets it off.
        battle.Use();
        battle.Run(1);
        Assert.Empty(battle.Events.OfType<SpecialAbilityFired>());
        Assert.False(battle.Hero.Weapon.Disabled);

        var burning = battle.Enemy(x: 41);
        battle.Run(0.5f);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(12);

        Assert.Equal(
            Enumerable.Repeat<AIGuid[]>([marked.Id, burning.Id], ticks).SelectMany(both => both).Select(id => (id, 20f)),
            battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.Single(battle.Events.OfType<SpecialAbilityFired>());
        // The fire takes x from horizontal_position and z from the marked enemy, who burns
        // although it stands outside the radius.
        Assert.Equal(new Vector3(40, 0, marked.Position.Z), Assert.Single(battle.Events.OfType<GroundAffected>()).Center);
        Assert.False(battle.Hero.Weapon.Disabled);
    }
}
