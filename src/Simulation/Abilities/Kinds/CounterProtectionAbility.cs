/*
 * Strikes the enemy platoons around the hero once, after a windup. The first update with an empty
 * list gathers the targets and takes the weapon; later ones count the time until Burst strikes and
 * the ability ends. The list thus also tells whether the ability has begun.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>A critical blow on every enemy around. The higher their level, the likelier it breaks through their protection.</summary>
public sealed class CounterProtectionAbility(AbilityUse use) : SpecialAbility<CounterProtectionAbilityData>(use)
{
    const float Reach = 1000;

    readonly List<ITarget> enemies = [];

    float time;

    public override void Update(float deltaTime)
    {
        if (enemies.Count == 0)
        {
            Begin();
            return;
        }
        // Compared before this step's time is added, so the blow falls on a later update than the
        // one that passes the delay.
        if (time > Data.WindupDelay)
        {
            Burst();
            End();
        }
        time += deltaTime;
    }

    void Begin()
    {
        enemies.AddRange(FindWithin(Enemies, Hero.Position, Reach).Where(enemy => enemy.TargetableBySpecial));
        if (enemies.Count == 0)
        {
            End();
            return;
        }
        Fire();
        Weapon.Take();
    }

    void Burst()
    {
        foreach (var enemy in enemies)
        {
            // The targets were gathered before the windup, so each must still be targetable now.
            if (enemy is not PlatoonEntity { Targetable: true } platoon)
                continue;
            // With a chance of 0.2 and a step of 0.1, a platoon three levels above gives 0.5; one
            // at or below the hero's level gives 0.2.
            var chance = Data.FailChance + Data.FailChanceLevelStep * Math.Max(0, platoon.Level - Level);
            var breaksThrough = Use.Battlefield.Random.Value < chance;
            Strike(
                enemy,
                BaseDamage * Data.DamageMultiplier,
                DamageCause.CounterProtection,
                DamageType.CriticalDamage,
                protectionModifier: breaksThrough ? 0 : 1);
            Mark(enemy, DamageCause.CounterProtection);
        }
    }
}
