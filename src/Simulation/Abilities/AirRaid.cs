namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;

/// <summary>Strikes a few chosen enemies from the air, and all who stand around each of them.</summary>
/// <param name="cause">How the chosen ones are hit.</param>
public abstract class AirRaid<TData>(AbilityUse use, DamageCause cause) : SpecialAbility<TData>(use)
    where TData : ISpecialAbilityData
{
    readonly List<ITarget> targets = [];

    protected bool HasTargets => targets.Count > 0;

    protected void Choose(int count, string targetingType, TargetType attackType)
    {
        foreach (var enemy in FindRanked(Enemies, targetingType, attackType))
        {
            if (targets.Count >= count)
                return;
            if (!enemy.TargetableBySpecial)
                continue;
            targets.Add(enemy);
            Mark(enemy, cause);
        }
    }

    /// <summary>Hits the chosen ones. After that others are to be chosen.</summary>
    protected void Attack(float radius)
    {
        foreach (var target in targets)
        {
            Hit(target, cause);
            foreach (var neighbour in FindExposed(target.Position, radius))
            {
                if (neighbour.Id != target.Id)
                    Hit(neighbour, DamageCause.Bullet);
            }
        }
        targets.Clear();
    }

    protected abstract void Hit(ITarget target, DamageCause cause);
}
