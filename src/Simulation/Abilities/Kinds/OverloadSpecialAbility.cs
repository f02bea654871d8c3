/*
 * Fires one aimed shot at the best ranked enemy hero and, when it lands, also hits a limited
 * number of troops with a multiplier of their own. Update moves from Search through aiming to
 * Launch and then Fly, which waits out DamageDelay, deals the hits and ends the ability. Without
 * an enemy hero it ends at once, even if there are troops.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>An aimed hit on an enemy hero, and weaker ones on some of its troops.</summary>
public sealed class OverloadSpecialAbility(AbilityUse use) : SpecialAbility<OverloadSpecialAbilityData>(use)
{
    readonly List<ITarget> secondaryTargets = [];

    ITarget? mainTarget;
    bool isFired;
    float sinceFired;

    public override void Update(float deltaTime)
    {
        if (mainTarget is null)
            Search();
        // While aiming, the target follows the weapon's. If the weapon has lost it, the field
        // becomes null and the next Update searches afresh.
        if (mainTarget is null)
            End();
        else if (isFired)
            Fly(mainTarget, deltaTime);
        else if (WaitForAim())
            Launch();
        else
            mainTarget = Weapon.Target;
    }

    void Search()
    {
        // A repeated search would otherwise add the same troops a second time.
        secondaryTargets.Clear();
        foreach (var enemy in FindRanked(Enemies, Data.TargetingType))
        {
            if (enemy.TargetCategory == TargetableCategory.Hero)
                mainTarget ??= enemy;
            else if (TargetableCategory.IsTroop(enemy.TargetCategory) && secondaryTargets.Count < Data.SecondaryTargets)
                secondaryTargets.Add(enemy);
        }
        if (mainTarget is not null)
            Weapon.AimAt(mainTarget);
    }

    void Launch()
    {
        Fire();
        isFired = true;
    }

    void Fly(ITarget mainTarget, float deltaTime)
    {
        sinceFired += deltaTime;
        if (sinceFired < Data.DamageDelay)
            return;
        Hit(mainTarget, Data.DamageMultiplier, DamageCause.Overload);
        foreach (var target in secondaryTargets)
            Hit(target, Data.SecondaryDamageMultiplier, DamageCause.OverloadStun);
        End();
    }

    void Hit(ITarget target, float multiplier, DamageCause cause)
    {
        Strike(target, BaseDamage * multiplier, cause);
        Mark(target, cause);
    }
}
