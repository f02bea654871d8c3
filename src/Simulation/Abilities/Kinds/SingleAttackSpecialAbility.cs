/*
 * Deals one delayed hit to an enemy that is either the best ranked or a random one. Update goes
 * from Choose to Launch to Fly, with a phase of aiming in between if the definition requires it.
 * It ends after the hit, or when no enemy can be chosen.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One hit on one enemy, which the hero aims at first if the ability asks for it.</summary>
public sealed class SingleAttackSpecialAbility(AbilityUse use) : SpecialAbility<SingleAttackSpecialAbilityData>(use)
{
    ITarget? target;
    bool isFired;
    float sinceFired;

    public override void Update(float deltaTime)
    {
        if (target is null)
            Choose();
        if (target is null)
            End();
        else if (isFired)
            Fly(target, deltaTime);
        else if (WaitForAim())
            Launch(target);
        else
            target = Weapon.Target;
    }

    void Choose()
    {
        var enemies = FindRanked(Enemies, Data.Targeting);
        // Removal keeps the ranking, so index 0 is still the best of those left.
        enemies.RemoveAll(enemy => !enemy.TargetableBySpecial);
        if (enemies.Count == 0)
            return;
        target = enemies[Data.Randomize ? Use.Battlefield.Random.Range(0, enemies.Count) : 0];
        if (Use.Definition.RequiredAiming)
        {
            Weapon.AimAt(target);
            return;
        }
        // Without aiming, the shot leaves during the choice itself, and the same Update already
        // counts towards DamageDelay.
        Weapon.Take();
        Launch(target);
    }

    void Launch(ITarget target)
    {
        Fire();
        Mark(target, DamageCause.SingleAttack);
        isFired = true;
    }

    void Fly(ITarget target, float deltaTime)
    {
        sinceFired += deltaTime;
        if (sinceFired < Data.DamageDelay)
            return;
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.SingleAttack);
        End();
    }
}
