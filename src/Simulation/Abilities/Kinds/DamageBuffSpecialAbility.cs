/*
 * Supplies the timing and strength of a damage buff to the base class, and gives it to the allies
 * in Begin.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>All allies hit harder for a while.</summary>
public sealed class DamageBuffSpecialAbility(AbilityUse use)
    : WideEffectAbility<DamageBuffSpecialAbilityData>(use, BuffType.DamageModifier)
{
    protected override float Delay => Data.WindupDelay;

    protected override float Duration => Data.Duration;

    /// <summary>
    /// Counts up from 1: a multiplier of 0.3 and a scaling of 0.02 give 1.5 at level 10.
    /// </summary>
    protected override float Amount => 1 + Data.DamageMultiplier + Data.DamageLevelScaling * Level;

    protected override void Begin() => GiveToAllies(DamageCause.DamageBuffAlly);
}
