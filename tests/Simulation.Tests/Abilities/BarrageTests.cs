/*
 * Checks abilities that strike in several hits: bombs, aircraft passes, scattered shots, lightning
 * and blows on all enemy heroes. A test places platoons in an AbilityBattle, calls Use, advances
 * time with Run and compares Hits with the expected targets, times or damage. The hero's damage is
 * 10, so a multiplier of 2 stands for 20. In the storms, time advances in small pieces, since a
 * stun is a state that can only be seen between its start and its end.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class BarrageTests
{
    [Theory]
    [InlineData("All", 4)]
    [InlineData("Air", 0)]
    public void Bombs_fall_at_once_and_hit_the_neighbours_too(string damageType, int hits)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Bombing,
            ("damage_multiplier", 3), ("damage_delay", 1), ("damage_radius", 3), ("targets", 2), ("targeting_type", "weakest"),
            ("damage_type", damageType));
        var first = battle.Enemy();
        var second = battle.Enemy(x: 28);
        battle.Enemy(x: 45);

        battle.Use();
        battle.Run(2);

        // One bomb falls on each of two targets and hits that target first and then the neighbour
        // within 3, so both enemies are hit twice. They are on the ground, so with damage_type Air
        // nothing is expected.
        var bombs = new[] { (first.Id, 1f, 30f), (second.Id, 1, 30), (second.Id, 1, 30), (first.Id, 1, 30) };
        Assert.Equal(bombs.Take(hits), battle.Hits.Select(hit => (hit.Target, MathF.Round(hit.Time, 1), hit.Damage)));
    }

    [Theory]
    [InlineData(true, 20)]
    [InlineData(false, 10)]
    public void Aircraft_pass_several_times_and_may_ignore_protection(bool ignores, float damage)
    {
        // At level 4 five passes in 5 seconds.
        var battle = new AbilityBattle(
            SpecialAbilityType.Strafing,
            level: 4,
            ("damage_multiplier", 2), ("damage_delay", 0.5), ("hits", 3), ("hit_time", 3), ("level_scaling", 0.5), ("targets", 1),
            ("targeting_type", "weakest"), ("damage_type", "Ground"), ("ignoring_protection", ignores));
        var enemy = battle.Enemy();
        enemy.Buff(BuffType.ProtectionPercent, 0.5f, enemy.Id);

        battle.Use();
        battle.Run(8);

        // Passes and their time both gain 4 x 0.5 = 2, so 5 passes come one second apart.
        // Protection of 0.5 halves the 20 unless it is ignored.
        Assert.Equal(
            [(1, damage), (2, damage), (3, damage), (4, damage), (5, damage)],
            battle.Hits.Select(hit => ((int)MathF.Round(hit.Time), hit.Damage)));
        // Ignoring protection only passes it by for these hits; the buff itself must stay.
        Assert.Equal(0.5f, enemy.ProtectionPercent);
    }

    [Theory]
    [InlineData(1, 3)]
    // Whoever has to wait for the next target gives up.
    [InlineData(0.5, 0)]
    public void Scattered_shots_hit_anybody_until_there_is_nobody_to_aim_at(double delay, int hits)
    {
        // 3 shots in 3 seconds are a second apart. A delay of 1 spans that gap and all 3 hit; a
        // delay of 0.5 doesn't, and none does.
        var battle = new AbilityBattle(
            SpecialAbilityType.Scattershot,
            ("damage_multiplier", 2), ("damage_delay", delay), ("damage_number", 3), ("time", 3));
        battle.Enemy();
        battle.Enemy(x: 30);

        battle.Use();
        battle.Run(6);

        Assert.Equal(Enumerable.Repeat(20f, hits), battle.Hits.Select(hit => hit.Damage));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Fact]
    public void Lightning_strikes_one_after_another_and_stuns_in_the_first_round_only()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Thunderstorm,
            ("damage_multiplier", 2), ("damage_delay", 0.5), ("ticks", 2), ("tick_time", 1), ("base_stun_chance", 1),
            ("stun_seconds", 1.2));
        var first = battle.Enemy();
        var second = battle.Enemy(x: 30);

        // The first is struck at 0.5 and freed at 1.7; the second is struck between 0.8 and 1.2
        // and freed between 2 and 2.4. The checks fall between these moments.
        battle.Use();
        battle.Run(0.8f);
        Assert.Equal((true, false), (first.Stunned, second.Stunned));
        battle.Run(0.4f);
        Assert.Equal((true, true), (first.Stunned, second.Stunned));
        battle.Run(0.8f);
        Assert.Equal((false, true), (first.Stunned, second.Stunned));
        battle.Run(0.4f);
        Assert.Equal((false, false), (first.Stunned, second.Stunned));
        battle.Run(8);

        Assert.Equal([first.Id, second.Id, first.Id, second.Id], battle.Hits.Select(hit => hit.Target));
        Assert.Equal(2, battle.Events.OfType<SpecialAbilityTargetedEvent>()
            .Count(marked => marked.TargetType == AI.DamageCause.ThunderStormStun));
    }

    [Fact]
    public void An_interrupted_storm_rages_on_but_leaves_nobody_stunned()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Thunderstorm,
            ("damage_multiplier", 2), ("damage_delay", 1), ("ticks", 1), ("base_stun_chance", 1), ("stun_seconds", 9));
        var stunned = battle.Enemy();
        var hero = battle.Enemy(Units.Hero(), x: 30);
        var interruption = AbilityBattle.Define(
            SpecialAbilityType.PrecisionStrikes,
            ("damage_delay", 1.5), ("interrupt_chance", 1), ("targeting_type", "weakest"));

        battle.Use();
        // The enemy hero answers with an ability of its own, which lands at 1.5 seconds: after the
        // first stun at 1, and long before that stun's 9 seconds are over.
        battle.Use(hero, interruption);
        battle.Run(1.4f);
        Assert.True(stunned.Stunned);
        battle.Run(1);

        Assert.False(stunned.Stunned);
        // Both strikes are still recorded: the interruption takes back the stun, not the storm.
        Assert.Equal([stunned.Id, hero.Id], battle.Hits.Select(hit => hit.Target));
    }

    [Fact]
    public void All_enemy_heroes_are_hit_hard_once_and_then_more_lightly()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Exterminate,
            ("damage_multiplier", 5), ("damage_per_tick_multiplier", 1), ("damage_delay", 1), ("tick_time", 4), ("ticks", 2));
        battle.Enemy();
        var heroes = new[] { battle.Enemy(Units.Hero(), x: 30).Id, battle.Enemy(Units.Hero(), x: 35).Id };

        battle.Use();
        battle.Run(9);

        // 5 x 10 falls after the delay of 1, then two ticks of 1 x 10 are spread over 4 seconds,
        // at 3 and 5. The ordinary enemy gets nothing.
        Assert.Equal(
            new[] { (1, 50f), (3, 10), (5, 10) }.SelectMany(hit => heroes, (hit, hero) => (hit.Item1, hero, hit.Item2)),
            battle.Hits.Select(hit => ((int)MathF.Round(hit.Time), hit.Target, hit.Damage)));
    }
}
