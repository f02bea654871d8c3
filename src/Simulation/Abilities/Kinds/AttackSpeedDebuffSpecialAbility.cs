/*
 * Hands the base class its delay, duration and strength, and in Begin gives the fire rate buff to
 * the enemy platoons that abilities may target.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>All enemies fire more slowly for a while.</summary>
public sealed class AttackSpeedDebuffSpecialAbility(AbilityUse use)
    : WideEffectAbility<AttackSpeedDebuffSpecialAbilityData>(use, BuffType.FireRateModifier)
{
    protected override float Delay => Data.WindupDelay;

    protected override float Duration => Data.SlowDuration;

    protected override float Amount => Data.SlowPercent;

    protected override void Begin()
    {
        var enemies = FindHurt(Enemies, Hero.Position)
            .FindAll(static enemy => enemy is PlatoonEntity { TargetableBySpecial: true });
        enemies.ForEach(Give);
        // The charge is spent even when nobody was found; only the shot is left out.
        Use.Report();
        if (enemies.Count > 0)
            Fire(enemies);
    }
}
