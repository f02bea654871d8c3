namespace Kelvarn.AI;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;

public interface IDamageable
{
    /// <summary>Takes one hit.</summary>
    void Damage(Damage damage);

    /// <summary>Takes one effect; what it does is the target's business.</summary>
    void Buff(BuffType buffType, float amount, AIGuid owner);
}
