namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>After a while, one blow on whomever the hero's own weapon would choose at that moment.</summary>
public abstract class SingleBlow<TData>(AbilityUse use, DamageCause cause) : SpecialAbility<TData>(use)
    where TData : ISpecialAbilityData
{
    float lifeTime;

    protected abstract float Delay { get; }

    public override void Update(float deltaTime)
    {
        lifeTime += deltaTime;
        if (lifeTime < Delay)
            return;
        var weapon = Use.OwnerData.WeaponData;
        if (FindBest(Enemies, weapon.TargetingType, weapon.AttackType) is { TargetableBySpecial: true } target)
        {
            Mark(target, cause);
            Strike(target, GetDamage(target), cause);
        }
        End();
    }

    protected abstract float GetDamage(ITarget target);
}
