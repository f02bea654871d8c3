/*
 * Tests abilities that strike after aiming, alone or in a series. Each test gives AbilityBattle
 * the numbers of a kind, lets the hero use it, runs the battle and compares Hits by count, damage,
 * target and time.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;

public class AimedSeriesTests
{
    [Theory]
    [InlineData(SpecialAbilityType.LaserFocus, 2, 15)]
    // Its time grows with the level, too.
    [InlineData(SpecialAbilityType.Deadeye, 2.4f, 30)]
    public void A_series_strikes_at_even_intervals_and_gives_the_weapon_back(string kind, float interval, float damage)
    {
        // At level 5 the three hits become five. Ten seconds make 2 for each, Deadeye's 2.4 make
        // twelve, so 14 seconds cover both. The usual 10 times 1.5 is 15, and Deadeye's critical
        // factor of 2 makes it 30.
        var battle = new AbilityBattle(
            kind,
            level: 5,
            ("damage_number", 3), ("level_scaling", 0.4), ("time", 10), ("damage_delay", 0.5),
            ("damage_multiplier", 1.5), ("critical_damage_multiplier", 2), ("targeting_type", "weakest"));
        battle.Enemy();

        battle.Use();
        battle.Run(14);

        Assert.Equal(Enumerable.Repeat(damage, 5), battle.Hits.Select(hit => hit.Damage));
        for (var i = 0; i < 5; i++)
            Assert.Equal(interval * (i + 1), battle.Hits[i].Time, 0.15f);
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Theory]
    [InlineData(25, true, 6)]
    [InlineData(25, false, 3)]
    // Only the last hit counts.
    [InlineData(15, true, 3)]
    public void A_series_whose_last_hit_kills_may_begin_anew(float health, bool continues, int hits)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Deadeye,
            ("damage_number", 3), ("time", 3), ("damage_delay", 0.5), ("damage_multiplier", 1),
            ("critical_damage_multiplier", 1), ("continue_kill", continues));
        // Of 25 health the third hit of 10 takes the last, and a new series strikes the second
        // enemy three times. Of 15 the second hit does, so the series ends as usual.
        battle.Enemy(Units.Infantry(health, maxHealth: 1000));
        battle.Enemy(x: 30);

        battle.Use();
        battle.Run(10);

        Assert.Equal(hits, battle.Hits.Count);
    }

    /// <summary>The enemy is about to strike, too, but a little later.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void A_precise_strike_may_interrupt_the_ability_of_its_target(float chance, bool enemyStrikes)
    {
        // Chances of 1 and 0 leave nothing to luck. The hero strikes after one second, the enemy
        // would after two.
        var battle = new AbilityBattle(
            SpecialAbilityType.PrecisionStrikes,
            ("damage_delay", 1), ("damage_multiplier", 3), ("interrupt_chance", chance), ("targeting_type", "weakest"));
        var enemy = battle.Enemy(Units.Hero());
        var strike = AbilityBattle.Define(
            SpecialAbilityType.SingleAttack, ("damage_delay", 2), ("damage_multiplier", 1), ("targeting", "weakest"));

        battle.Use();
        battle.Use(enemy, strike);
        battle.Run(5);

        Assert.Equal((enemy.Id, 30), (battle.Hits[0].Target, battle.Hits[0].Damage));
        Assert.Equal(1, battle.Hits[0].Time, 0.03f);
        Assert.Equal(enemyStrikes, battle.Hits.Exists(hit => hit.Target == battle.Hero.Id));
        // The weapon must work again whether or not the enemy was interrupted.
        Assert.False(battle.Hero.Weapon.Disabled);
    }
}
