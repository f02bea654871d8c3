/*
 * Aims at the best ranked enemy, fires, and strikes it once DamageDelay is reached, with a chance
 * to cut short its special ability. Update looks again on later updates until a suitable target
 * turns up.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One aimed hit that may interrupt what the enemy hero is about to do.</summary>
public sealed class PrecisionStrikesSpecialAbility(AbilityUse use) : SpecialAbility<PrecisionStrikesSpecialAbilityData>(use)
{
    ITarget? target;
    bool isFired;
    float lifeTime;

    public override void Update(float deltaTime)
    {
        // Counts searching and aiming too, so after a long aim the hit lands on the update right
        // after the launch.
        lifeTime += deltaTime;
        if (target is null)
            Choose();
        if (target is null)
            return;
        if (isFired)
            Land(target);
        else if (WaitForAim())
            Launch(target);
        else
            target = Weapon.Target;
    }

    void Choose()
    {
        if (FindBest(Enemies, Data.TargetingType) is not { TargetableBySpecial: true } best)
            return;
        target = best;
        Weapon.AimAt(best);
    }

    void Launch(ITarget target)
    {
        isFired = true;
        Fire();
        Mark(target, DamageCause.PrecisionStrikes);
    }

    void Land(ITarget target)
    {
        if (lifeTime < Data.DamageDelay)
            return;
        Mark(target, DamageCause.PrecisionStrikes);
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.PrecisionStrikes);
        // At a chance of 0.25 a roll of 0.2 interrupts and one of 0.3 does not.
        if (Data.InterruptChance >= Use.Battlefield.Random.Value)
            Use.Abilities.TryToExpireSpecialAbility(target.Id);
        End();
    }
}
