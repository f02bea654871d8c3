/*
 * Keeps firing at one enemy platoon, chosen from the far end of the weapon's own target ranking.
 * Update searches until it has a target, then lets Shoot strike at the fire rate once DamageDelay
 * has passed under aim. It ends when the aimed time is used up, the target can no longer be
 * targeted, none is found or the hero dies.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>The hero picks the enemy that nobody else would shoot at, and fires at it without pause.</summary>
public sealed class OverkillAbility(AbilityUse use) : SpecialAbility<OverkillAbilityData>(use)
{
    ITarget? target;
    float aimedTime;
    float sinceShot;
    bool hasHit;

    public override void Update(float deltaTime)
    {
        if (target is null)
            Search();
        if (target is null || Hero.IsDead)
        {
            End();
            return;
        }
        // The time runs only while the hero is aimed.
        if (Hero.Weapon.IsAimed())
        {
            if (aimedTime > Data.DamageDelay)
                Shoot(target, deltaTime);
            aimedTime += deltaTime;
        }
        if (aimedTime > Data.DamageDelay + Data.Duration + WholeSteps(Data.DurationMultiplier) || !target.Targetable)
            End();
    }

    void Search()
    {
        target = FindRanked(Enemies, Hero.Weapon.TargetingType).FindLast(static enemy => enemy is PlatoonEntity);
        if (target is null)
            return;
        Weapon.AimAt(target);
        Fire();
    }

    void Shoot(ITarget target, float deltaTime)
    {
        // At FireRate 4 the gap must exceed 0.25. In updates of 0.1 the first shot falls on the
        // fourth call, later ones on every third, because the step is added right after the reset.
        if (sinceShot > 1 / Data.FireRate)
        {
            sinceShot = 0;
            Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.Overkill);
            if (!hasHit)
                Mark(target, DamageCause.Overkill);
            hasHit = true;
        }
        sinceShot += deltaTime;
    }
}
