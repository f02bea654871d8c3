/*
 * Supplies the timing and strength of a critical chance buff to the base class, and gives it to
 * the allies in Begin.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>All allies hit critically more often for a while.</summary>
public sealed class CriticalChanceBuffSpecialAbility(AbilityUse use)
    : WideEffectAbility<CriticalChanceBuffSpecialAbilityData>(use, BuffType.CriticalChanceModifier)
{
    protected override float Delay => Data.WindupDelay;

    protected override float Duration => Data.Duration;

    /// <summary>
    /// Counts up from 1: a multiplier of 0.2 and a scaling of 0.05 give 1.45 at level 5.
    /// </summary>
    protected override float Amount => 1 + Data.CriticalChanceMultiplier + Data.CriticalChanceLevelScaling * Level;

    protected override void Begin() => GiveToAllies(DamageCause.CriticalChanceBuffAlly);
}
