/*
 * Picks targets on the first step that finds any, keeps them until DamageDelay is over, then
 * strikes and ends, even if nobody was found.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Bombs fall on a few enemies, all at once.</summary>
public sealed class BombingSpecialAbility(AbilityUse use)
    : AirRaid<BombingSpecialAbilityData>(use, DamageCause.BombingRun)
{
    float lifeTime;

    public override void Update(float deltaTime)
    {
        if (!HasTargets)
            Choose(Data.Targets, Data.TargetingType, Data.DamageType);
        lifeTime += deltaTime;
        if (lifeTime < Data.DamageDelay)
            return;
        Attack(Data.DamageRadius);
        End();
    }

    /// <summary>
    /// Neighbours take the full damage too, so two chosen enemies close together can each be hit
    /// twice.
    /// </summary>
    protected override void Hit(ITarget target, DamageCause cause) =>
        Strike(target, BaseDamage * Data.DamageMultiplier, cause);
}
