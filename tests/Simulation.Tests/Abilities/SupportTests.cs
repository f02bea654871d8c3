/*
 * Tests abilities that strengthen, protect or heal the hero's own side. Most of the work lies in
 * timing: a test runs the clock to just before and just after an effect should begin or end and
 * looks at the allies each time. Strength reads a platoon's weapon, Marked lists whom the ability
 * reported as its targets, and AbilityBattle.Shoot deals hits directly, without waiting for an
 * enemy to fire.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

public class SupportTests
{
    [Theory]
    [InlineData(SpecialAbilityType.DamageBuff, "damage", 20, 0.1f)]
    [InlineData(SpecialAbilityType.CriticalChanceBuff, "critical_chance", 10, 0.2f)]
    public void All_allies_are_stronger_for_a_while(string kind, string what, float damage, float criticalChance)
    {
        // At level 5 twice as strong, from second 2 to second 5.
        var battle = new AbilityBattle(
            kind, level: 5, ($"{what}_multiplier", 0.5), ($"{what}_level_scaling", 0.1), ("windup_delay", 2), ("duration", 3));
        var ally = battle.Ally(Marksman());
        var enemy = battle.Enemy(Marksman());

        battle.Use();
        // The stretches add up to 1.9, 2.1, 4.9 and 5.1 seconds, close on both sides of the start
        // at 2 and the end at 5. The gain is 0.5 + 5 × 0.1 = 1, which doubles either 10 or 0.1 and
        // leaves the other number alone.
        foreach (var (seconds, isActive) in new[] { (1.9f, false), (0.2f, true), (2.8f, true), (0.2f, false) })
        {
            battle.Run(seconds);
            Assert.Equal(isActive ? (damage, criticalChance) : (10, 0.1f), Strength(ally));
            Assert.Equal((10, 0.1f), Strength(enemy));
        }
        Assert.Equal([battle.Hero.Id, ally.Id], Marked(battle));
    }

    [Fact]
    public void Relentless_allies_hit_harder_and_prefer_whom_the_hero_prefers()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.Relentless,
            level: 2,
            ("delay_time", 1), ("duration", 1), ("duration_level_scaling", 0.5), ("damage_multiplier", 0.4),
            ("damage_level_scaling", 0.3), ("targeting_type", "healthiest"));
        var ally = battle.Ally();
        battle.Enemy();
        var enemyHero = battle.Enemy(Units.Hero(), x: 30);

        battle.Use();
        // The effect lasts 1 + 2 × 0.5 = 2 seconds after a delay of 1, so it is looked at after
        // 0.9, 1.1, 2.9 and 3.1 seconds. The damage gains 0.4 + 2 × 0.3 = 1 time itself, from 10
        // to 20.
        foreach (var (seconds, isActive) in new[] { (0.9f, false), (0.2f, true), (1.8f, true), (0.2f, false) })
        {
            battle.Run(seconds);
            Assert.Equal(
                isActive ? (20, "healthiest") : (10, "weakest"), (ally.Weapon.Ammo.Damage, ally.Weapon.TargetingType));
        }
        // The mark is on the enemy the hero prefers, not on the allies who gain from it.
        Assert.Equal([enemyHero.Id], Marked(battle));
    }

    [Theory]
    [InlineData(1, 1)]
    // No number means everybody.
    [InlineData(0, 3)]
    public void At_deaths_door_some_allies_survive_every_hit_and_return_the_fire(int number, int survivors)
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.DeathDoor,
            ("duration", 3), ("minimum_time_between_shots", 1), ("num_target", number), ("targeting_type", "weakest"));
        // Each fires once, and then no more by itself.
        var slow = Units.Turret() with { MinSecondsBetweenShot = 1000, MaxSecondsBetweenShot = 1000 };
        var weakest = battle.Ally(Units.Emplacement(1000, slow), z: 12);
        var other = battle.Ally(Units.Emplacement(1000, slow), x: 30, z: 12);
        // This hit makes it the weakest of otherwise equal allies, so that it is the one chosen
        // when the number is 1.
        AbilityBattle.Shoot(weakest);
        battle.Enemy(z: 17);
        // The first shots must be fired before the ability starts; with 1000 seconds to the next,
        // any later shot is an answer to a hit.
        battle.Run(2);
        battle.Use();
        battle.Run(0.1f);

        // Three hits at one moment bring one answer, since a second must lie between answers. With
        // the first shot that makes 2 missiles.
        for (var i = 0; i < 3; i++)
            AbilityBattle.Shoot(weakest, 5000);
        AbilityBattle.Shoot(other, 5000);
        AbilityBattle.Shoot(battle.Hero, 5000);
        battle.Run(2);
        Assert.Equal(survivors, new[] { weakest, other, battle.Hero }.Count(ally => !ally.IsDead));
        Assert.Equal(2, battle.Events.OfType<MissileSpawned>().Count(shot => shot.Missile.OwnerId == weakest.Id));

        // Now 3.1 seconds have passed since the use, more than the duration of 3, and the same hit
        // kills.
        battle.Run(1);
        AbilityBattle.Shoot(weakest, 5000);
        Assert.True(weakest.IsDead);
    }

    [Theory]
    [InlineData(1, true, 10, 4, 4)]
    [InlineData(2, false, 4, 4, 10)]
    [InlineData(0, true, 10, 10, 4)]
    public void A_shield_keeps_off_a_share_of_every_hit(int allies, bool self, float strong, float weak, float hero)
    {
        // 60 percent at level 2.
        var battle = new AbilityBattle(
            SpecialAbilityType.Shield,
            level: 2,
            ("base_percent", 0.4), ("level_scaling", 0.1), ("duration", 2), ("ally_num", allies), ("self", self),
            ("targeting_type", "weakest"));
        // The order matches the expected numbers: strong, weak, hero. The share is 0.4 + 2 × 0.1 =
        // 0.6, so 4 of 10 gets through. An ally_num of 0 shields no ally here, and the hero
        // depends on self alone.
        PlatoonEntity[] all = [battle.Ally(), battle.Ally(Units.Infantry(50)), battle.Hero];

        battle.Use();
        battle.Run(1.9f);
        Assert.Equal([strong, weak, hero], all.Select(ally => AbilityBattle.Shoot(ally)));
        battle.Run(0.2f);
        Assert.Equal([10, 10, 10], all.Select(ally => AbilityBattle.Shoot(ally)));
    }

    [Fact]
    public void A_heal_is_for_all_hurt_troops_and_for_no_hero()
    {
        var battle = new AbilityBattle(SpecialAbilityType.Heal, ("heal_multiplier", 0.2), ("damage_delay", 1));
        var hurt = battle.Ally(Units.Infantry(health: 100, maxHealth: 1000));
        battle.Ally();
        battle.Ally(Units.Hero(health: 10), x: 30);

        battle.Use();
        battle.Run(0.9f);
        Assert.Empty(battle.Events.OfType<PlatoonHealedEvent>());
        battle.Run(1);

        // 0.2 of 1000 is 200. Single also proves that the unhurt ally and the hurt hero got
        // nothing.
        Assert.Equal(new PlatoonHealedEvent(hurt.Id, 200), Assert.Single(battle.Events.OfType<PlatoonHealedEvent>()));
    }

    /// <summary>
    /// The chance must be above zero, or doubling it would show nothing.
    /// </summary>
    static PlatoonData Marksman() =>
        Units.Emplacement(weapon: Units.Turret() with { CriticalChance = 0.1f });

    static (float, float) Strength(PlatoonEntity platoon) => (platoon.Weapon.Ammo.Damage, platoon.Weapon.CriticalChance);

    static IEnumerable<AIGuid> Marked(AbilityBattle battle) =>
        battle.Events.OfType<SpecialAbilityTargetedEvent>().Select(marked => marked.TargetId);
}
