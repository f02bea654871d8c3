/*
 * Holds on to one ally, shields it after a delay, and ends when IsEnough says so. Time runs from
 * the first update, so the duration limits include the delay.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Protects one ally until it has been spared enough, or for too long.</summary>
public sealed class DefenderAbility : SpecialAbility<DefenderAbilityData>
{
    readonly LastingBuff shield;

    PlatoonEntity? ally;
    float time;

    public DefenderAbility(AbilityUse use) : base(use) => shield = Lasting(BuffType.ProtectionPercent);

    public override void Update(float deltaTime)
    {
        // Sought only until one is found; a best target that isn't a platoon counts as none.
        ally ??= FindBest(Allies, Data.TargetingType) as PlatoonEntity;
        if (ally is null)
        {
            End();
            return;
        }
        if (time > Data.DamageDelay)
            Protect(ally);
        time += deltaTime;
    }

    void Protect(PlatoonEntity ally)
    {
        if (!shield.IsActive)
        {
            shield.Give(ally, Data.BlockedDamagePercent + WholeSteps(Data.DamagePercentMultiplier));
            Mark(ally, DamageCause.Defender);
        }
        else if (IsEnough(ally))
        {
            End();
        }
    }

    /// <summary>
    /// With limits of 4 and 10 seconds and a threshold of 500, an ally that has absorbed 600 is let
    /// go after 4 seconds, one with 400 only after 10.
    /// </summary>
    bool IsEnough(PlatoonEntity ally) =>
        time > Data.MaximumDuration + WholeSteps(Data.MaximumDurationMultiplier)
        || (time > Data.MinimumDuration + WholeSteps(Data.MinimunDurationMultiplier)
            && ally.AbsorbedDamage > Data.BlockedDamageThreshold + WholeSteps(Data.BlockedDamageMultiplier));
}
