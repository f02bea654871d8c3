namespace Kelvarn.AI;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;

/// <summary>An effect that targets get again and again until its time is over. Nothing is called when it ends.</summary>
/// <param name="lifetime">Seconds.</param>
/// <param name="amountPerInterval">What the targets get each time.</param>
/// <param name="applyInterval">Seconds from one time to the next; 0 for every step.</param>
/// <param name="owner">Whose doing it is.</param>
public sealed class Buff(BuffType buffType, float lifetime, float amountPerInterval, float applyInterval, AIGuid owner)
{
    float sinceLastTime;

    public BuffType Type => buffType;

    public AIGuid Owner => owner;

    /// <summary>Seconds left.</summary>
    public float Lifetime { get; private set; } = lifetime;

    /// <summary>Passes some time.</summary>
    /// <returns>Whether the targets get it now. However long a step, they get it once.</returns>
    public bool Update(float deltaTime)
    {
        Lifetime -= deltaTime;
        sinceLastTime += deltaTime;
        if (sinceLastTime < applyInterval)
            return false;
        sinceLastTime -= applyInterval;
        return true;
    }

    public void ApplyBuff(IDamageable target) => target.Buff(buffType, amountPerInterval, owner);
}
