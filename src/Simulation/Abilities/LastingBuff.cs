namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;

/// <summary>
/// A state that an ability has put on some units: a stun, a shield, a stronger gun. It is lifted from each when its time is
/// over, and from all when the ability ends.
/// </summary>
public sealed class LastingBuff(BuffType type, AIGuid owner)
{
    readonly List<(IDamageable Target, float SecondsLeft)> targets = [];

    public bool IsActive => targets.Count > 0;

    // Factors rest at 1, everything else at 0.
    float Neutral => type is BuffType.DamageModifier or BuffType.CriticalChanceModifier or BuffType.FireRateModifier ? 1 : 0;

    /// <param name="seconds">How long this target keeps it; as long as the ability lasts unless given.</param>
    public void Give(ITarget target, float amount, float seconds = float.PositiveInfinity)
    {
        targets.Add(((IDamageable)target, seconds));
        ((IDamageable)target).Buff(type, amount, owner);
    }

    /// <summary>Gives it again to all who have it: others may have changed it meanwhile.</summary>
    public void Renew(float amount)
    {
        foreach (var (target, _) in targets)
            target.Buff(type, amount, owner);
    }

    public void Update(float deltaTime)
    {
        for (var i = targets.Count - 1; i >= 0; i--)
        {
            var (target, left) = targets[i];
            targets[i] = (target, left -= deltaTime);
            if (left > float.Epsilon)
                continue;
            target.Buff(type, Neutral, owner);
            targets.RemoveAt(i);
        }
    }

    public void Lift()
    {
        Renew(Neutral);
        targets.Clear();
    }
}
