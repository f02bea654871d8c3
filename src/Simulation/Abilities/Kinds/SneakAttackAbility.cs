/*
 * Hides the hero in smoke and, after a delay, lands one critical hit. The two run side by side:
 * Linger wears the smoke down, while Approach finds a target and strikes. The ability ends when
 * the strike is done and the smoke is gone, in whichever order that happens.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>The hero vanishes in smoke and lands a critical hit. When it is seen again, its enemies think anew.</summary>
public sealed class SneakAttackAbility : SpecialAbility<SneakAttackAbilityData>
{
    const float Sight = 1000;

    readonly LastingBuff smoke;

    ITarget? target;
    float approach;
    bool hasBegun;
    bool hasStruck;

    public SneakAttackAbility(AbilityUse use) : base(use) => smoke = Lasting(BuffType.SmokeScreen);

    public override void Update(float deltaTime)
    {
        if (!hasBegun)
            Vanish();
        else if (smoke.IsActive)
            Linger(deltaTime);
        if (!hasStruck)
            Approach(deltaTime);
        if (hasStruck && !smoke.IsActive)
            End();
    }

    static bool IsWall(ITarget target) => target.TargetCategory == TargetableCategory.Fortification;

    void Vanish()
    {
        hasBegun = true;
        smoke.Give(Hero, 1, Data.ShieldDuration);
        Fire();
    }

    void Linger(float deltaTime)
    {
        smoke.Update(deltaTime);
        // Linger isn't called once the smoke is gone, so what follows happens a single time.
        if (smoke.IsActive)
            return;
        foreach (var enemy in FindWithin(Enemies, Hero.Position, Sight))
        {
            // The type stays the same; setting it again is what makes the enemy choose its target
            // anew.
            if (enemy is PlatoonEntity platoon)
                platoon.ChangeTargetingType(platoon.Weapon.TargetingType);
        }
    }

    void Approach(float deltaTime)
    {
        if (target is null)
        {
            target = FindBest(Enemies, Data.TargetingType);
            // A wall stays as the target, which stops the search, but it is neither aimed at nor
            // struck.
            if (target is not null && !IsWall(target))
                Weapon.AimAt(target);
        }
        if (approach < Data.DelayAbility)
        {
            approach += deltaTime;
            return;
        }
        // Set even when there is nobody to strike, or the ability could not end.
        hasStruck = true;
        if (target is not null && !IsWall(target))
        {
            Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.SneakAttack, DamageType.CriticalDamage);
            Mark(target, DamageCause.SneakAttack);
        }
        Weapon.Release();
    }
}
