/*
 * Lists the enemies within the ring's final reach at the start, then strikes each of them as the
 * growing radius passes its distance. Begin fills the list; Spread compares progress with distance
 * and removes whoever is hit, which is why nobody is struck twice. Enemies that come near later
 * are not added.
 */
namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.Definitions;

/// <summary>A ring spreads from the hero and hits every enemy once, when it reaches it.</summary>
public sealed class DamageWaveSpecialAbility(AbilityUse use) : SpecialAbility<DamageWaveAbilityData>(use)
{
    // Whom it has not reached yet.
    readonly List<ITarget> ahead = [];

    float lifeTime;
    /// <summary>
    /// A flag of its own is needed, since the list runs empty while the ring is still growing.
    /// </summary>
    bool hasBegun;

    public override void Update(float deltaTime)
    {
        if (!hasBegun)
        {
            Begin();
            return;
        }
        // With a windup of 1 and a growth of 2 seconds, a life time of 2 gives a progress of 0.5.
        if (lifeTime >= Data.WindupDelay)
            Spread((lifeTime - Data.WindupDelay) / Data.RadiusGrowthDuration);
        if (lifeTime >= Data.WindupDelay + Data.RadiusGrowthDuration)
            End();
        lifeTime += deltaTime;
    }

    void Begin()
    {
        hasBegun = true;
        foreach (var enemy in FindExposed(Hero.Position, Data.DamageRadiusEnd))
        {
            var distance = GetDistance(enemy);
            if (distance >= Data.DamageRadiusStart && distance <= Data.DamageRadiusEnd)
                ahead.Add(enemy);
        }
        if (ahead.Count == 0)
        {
            End();
            return;
        }
        Fire();
        Weapon.Take();
    }

    /// <param name="progress">Of the ring on its way, 0 to 1.</param>
    void Spread(float progress)
    {
        // Keeps the division below from failing when both radii are equal.
        var way = Math.Max(Data.DamageRadiusEnd - Data.DamageRadiusStart, 0.00001f);
        for (var i = 0; i < ahead.Count;)
        {
            var enemy = ahead[i];
            // From radius 2 to 10, an enemy at distance 6 is passed once progress exceeds 0.5.
            // Distance is measured anew each time, and whoever can't be targeted stays in the list
            // for a later step.
            if (!enemy.Targetable || progress <= (GetDistance(enemy) - Data.DamageRadiusStart) / way)
            {
                i++;
                continue;
            }
            // The next enemy slides into this index, so i must not advance.
            ahead.RemoveAt(i);
            Hit(enemy);
        }
    }

    void Hit(ITarget enemy)
    {
        var damage = BaseDamage * Data.DamageMultiplier;
        if (Use.Battlefield.Random.Value <= Data.CriticalChance)
            Strike(enemy, damage * Data.CriticalMultiplier, DamageCause.DamageWave, DamageType.CriticalDamage);
        else
            Strike(enemy, damage, DamageCause.DamageWave);
        Mark(enemy, DamageCause.DamageWave);
    }

    float GetDistance(ITarget enemy) => Vector3.Distance(enemy.Position, Hero.Position);
}
