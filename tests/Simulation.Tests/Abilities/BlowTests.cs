/*
 * Tests blows and boosts whose strength or target hangs on the state of the battle: the victim's
 * health, earlier kills, the level, or what allies are doing. A test prepares that state first,
 * and clears Hits where earlier damage would mix with the ability's own. Then it calls Use,
 * advances time with Run and checks damage, shots or temporary values. slowGun supplies an ally
 * whose own shots can't blur the count of extra ones.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

public class BlowTests
{
    // Each fires once, and then no more by itself.
    static readonly PlatoonData slowGun =
        Units.Emplacement(1000, Units.Turret() with { MinSecondsBetweenShot = 1000, MaxSecondsBetweenShot = 1000 });

    [Theory]
    [InlineData(200, 0, 200)]
    [InlineData(300, 0, 30)]
    [InlineData(200, 0.5f, 100)]
    public void A_death_blow_finishes_whoever_has_little_health_and_no_protection(float health, float protection, float damage)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Deathblow, ("damage_multiplier", 3), ("damage_delay", 1), ("kill_percent", 0.25));
        // The limit is 0.25 x 1000 = 250. With 200 left the blow takes all 200, or 100 when
        // protection halves it; with 300 left it is the plain 3 x 10. The enemy with full health
        // is passed over.
        battle.Enemy(Units.Infantry(health, maxHealth: 1000)).Buff(BuffType.ProtectionPercent, protection, AIGuid.Default);
        battle.Enemy();

        battle.Use();
        battle.Run(3);

        Assert.Equal([damage], battle.Hits.Select(hit => hit.Damage));
    }

    [Theory]
    [InlineData(DamageCategory.SpecialAbility, 50)]
    [InlineData(DamageCategory.Missile, 20)]
    public void A_blow_grows_with_those_whom_the_heros_ability_destroyed(DamageCategory cause, float damage)
    {
        // The bonus scales the blow itself: 20 x (1 + 3 x 0.5) = 50. Kills of another category add
        // nothing, though they are the hero's too.
        var battle = new AbilityBattle(
            SpecialAbilityType.ScrapHeap, ("damage_multiplier", 2), ("bonus_damage_multiplier", 0.5), ("damage_delay", 1));
        battle.Enemy();
        for (var i = 0; i < 3; i++)
        {
            battle.Enemy(x: 30 + 5 * i).Damage(new Damage(
                1000, battle.Hero.Id, default, DamageCause.Bullet, cause, DamageType.SimpleDamage, false, 1));
        }
        // The kills have to be dealt with and their hits dropped, or they would show up in the
        // final list.
        battle.Run(0.1f);
        battle.Hits.Clear();

        battle.Use();
        battle.Run(3);

        Assert.Equal([damage], battle.Hits.Select(hit => hit.Damage));
    }

    [Theory]
    // At level 4 it has 4 seconds.
    [InlineData(false, 7)]
    [InlineData(true, 3)]
    public void Overkill_fires_without_pause_at_whom_nobody_else_would_choose(bool hides, int shots)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Overkill,
            level: 4,
            ("damage_multiplier", 2), ("fire_rate", 2), ("duration", 3), ("duration_multiplier", 0.4));
        // One shot each half second: 7 fit before the 4 seconds end, and 3 before the smoke at
        // 1.8. The other two enemies are hurt beforehand, so that this one is the healthiest.
        var healthiest = battle.Enemy();
        AbilityBattle.Shoot(battle.Enemy(x: 24), 100);
        AbilityBattle.Shoot(battle.Enemy(x: 26), 200);
        battle.Run(1);
        battle.Hits.Clear();

        battle.Use();
        battle.Run(1.8f);
        Assert.True(battle.Hero.Weapon.Disabled);
        // Once its target is hidden the ability stops rather than turning to another enemy. An
        // amount of 0 leaves the first row without smoke.
        healthiest.Buff(BuffType.SmokeScreen, hides ? 1 : 0, healthiest.Id);
        battle.Run(5);

        Assert.Equal(Enumerable.Repeat((healthiest.Id, 20f), shots), battle.Hits.Select(hit => (hit.Target, hit.Damage)));
        Assert.False(battle.Hero.Weapon.Disabled);
    }

    [Fact]
    public void Allies_hit_harder_for_a_while_and_fire_extra_shots_in_turn()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.AmmoDump, ("windup_delay", 1), ("damage_multiplier", 0.5), ("damage_interval", 1), ("time", 4.5));
        battle.Enemy();
        var ally = battle.Ally(slowGun);
        var busy = battle.Ally(Units.Hero(), x: 30);
        // Lets the ally's gun fire its own single shot, so that shots counted from here on come
        // from the ability.
        battle.Run(2);
        var before = CountShots(battle, ally);

        // An ally in the middle of its own ability is left out of the boost: its damage stays at
        // 10 while the others go from 10 to 15.
        battle.Use(busy, AbilityBattle.Define(SpecialAbilityType.TroopSpawn, ("max_time", 20)));
        battle.Run(0.1f);
        battle.Use();
        battle.Run(0.9f);
        Assert.Equal((10, 10, 10), Strength());
        battle.Run(1);
        Assert.Equal((15, 15, 10), Strength());
        battle.Run(5);

        Assert.Equal((10, 10, 10), Strength());
        // At seconds 2 and 4; the hero had the others.
        Assert.Equal(2, CountShots(battle, ally) - before);

        (float, float, float) Strength() =>
            (battle.Hero.Weapon.Ammo.Damage, ally.Weapon.Ammo.Damage, busy.Weapon.Ammo.Damage);
    }

    [Fact]
    public void Heroes_dance_in_flames_that_shield_them_and_sharpen_their_aim()
    {
        // At level 2 a shield of 60 percent for 2 seconds, and better aim for 4.
        var battle = new AbilityBattle(
            SpecialAbilityType.InfernoDance,
            level: 2,
            ("delay_ability", 1), ("base_percent", 0.4), ("base_percent_level_scaling", 0.1),
            ("shield_duration", 1), ("shield_duration_level_scaling", 0.5),
            ("buff_duration", 2), ("buff_duration_level_scaling", 1), ("buff_value", 0.3));
        var hero = battle.Ally(Units.Hero());
        var troop = battle.Ally(x: 30);

        battle.Use();
        // Both effects start at 1; the shield ends at 3 and the better aim at 5. The steps add up
        // to 0.9, 1.1, 2.9, 3.1, 4.9 and 5.1, just beside each change.
        foreach (var (seconds, protection, criticalChance) in
            new[] { (0.9f, 0f, 0f), (0.2f, 0.6f, 0.3f), (1.8f, 0.6f, 0.3f), (0.2f, 0, 0.3f), (1.8f, 0, 0.3f), (0.2f, 0, 0) })
        {
            battle.Run(seconds);
            foreach (var dancer in new[] { battle.Hero, hero })
            {
                Assert.Equal(protection, dancer.ProtectionPercent, 0.001f);
                Assert.Equal(criticalChance, dancer.Weapon.CriticalChance, 0.001f);
            }
            Assert.Equal(0, troop.ProtectionPercent);
        }
    }

    /// <summary>
    /// Counts from the start of the battle, so a caller interested in a later span subtracts an
    /// earlier count.
    /// </summary>
    static int CountShots(AbilityBattle battle, PlatoonEntity of) =>
        battle.Events.OfType<MissileSpawned>().Count(shot => shot.Missile.OwnerId == of.Id);
}
