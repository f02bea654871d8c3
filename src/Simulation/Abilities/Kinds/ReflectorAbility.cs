namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;
using Kelvarn.Heroes;

/// <summary>Nothing hurts the hero for a while. Then it pays back what it was spared, in one blow.</summary>
public sealed class ReflectorAbility : SpecialAbility<ReflectorAbilityData>
{
    readonly LastingBuff shield;
    readonly HeroStats stats;

    bool hasBegun;
    bool hasStruck;
    float time;

    public ReflectorAbility(AbilityUse use) : base(use)
    {
        shield = Lasting(BuffType.ProtectionPercent);
        stats = (HeroStats)use.OwnerData.Stats;
    }

    public override void Update(float deltaTime)
    {
        if (!hasBegun)
        {
            hasBegun = true;
            shield.Give(Hero, 1, Data.AbsortionDuration);
            Weapon.Take();
            Fire();
        }
        shield.Update(deltaTime);
        time += deltaTime;
        if (!hasStruck && time >= Data.DelayAbility)
            PayBack();
        if (hasStruck && !shield.IsActive)
            End();
    }

    void PayBack()
    {
        hasStruck = true;
        if (Hero.Weapon.Target is { Targetable: true, TargetCategory: not TargetableCategory.Fortification } enemy)
        {
            // The limit grows with the hero's damage as its parts and its training do.
            var growth = stats.RawDamage > 0 ? stats.Damage / stats.RawDamage : 1;
            var limit = growth * Data.MaxDeltaDamage * Data.MaxDeltaDamageMultiplier;
            var damage = stats.Damage * Data.BaseDamageMultiplier + Math.Min(limit, Hero.AbsorbedDamage);
            Strike(enemy, damage, DamageCause.Reflector, DamageType.CriticalDamage);
            Mark(enemy, DamageCause.Reflector);
        }
        Weapon.Release();
        Use.Report();
    }
}
