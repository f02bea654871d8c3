namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Heroes;

/// <summary>
/// The charge of one hero's ability. It grows with time and with damage dealt and taken; whoever shows the hero starts it,
/// feeds it and, when the ability was used, resets it.
/// </summary>
public sealed class AbilityTimer(AIGuid ownerId, BattleRole role, HeroStats stats)
{
    // A charge that jumps is shown as a quick climb.
    const float MaxChargePerUpdate = 0.05f;

    float currentCharge = stats.InitialCharge;

    /// <summary>The charge has grown, or is full.</summary>
    public event Action<AbilityTimer>? Updated;

    public AIGuid OwnerId { get; } = ownerId;

    public BattleRole Role { get; } = role;

    public bool Charging { get; private set; }

    /// <summary>1 when empty, 0 when full.</summary>
    public float CoolDown { get; private set; } = 1;

    /// <summary>The hero is gone.</summary>
    public bool Destroyed { get; private set; }

    public float Progress => stats.ChargeRequired > 0 ? currentCharge / stats.ChargeRequired : 1;

    public bool Ready => !Charging && CoolDown <= 0;

    /// <summary>Begins to charge.</summary>
    public void Initialize(Action<AbilityTimer> onUpdate)
    {
        Updated += onUpdate;
        StartTimer();
    }

    public void StartTimer() => Charging = true;

    public void StopTimer() => Charging = false;

    public void ResetTimer()
    {
        currentCharge = 0;
        CoolDown = 1;
    }

    public void Destroy() => Destroyed = true;

    public void ApplyDamageDealt(float damage)
    {
        if (Charging)
            currentCharge += Math.Min(stats.ChargePerDamageMax, stats.ChargePerDamage * damage);
    }

    /// <param name="damage">Below 0, it takes back what a hit of that size gives.</param>
    public void ApplyDamageTaken(float damage)
    {
        if (!Charging)
            return;
        var gain = Math.Min(stats.ChargePerDamageTakenMax, stats.ChargePerDamageTaken * Math.Abs(damage));
        currentCharge += damage < 0 ? -gain : gain;
    }

    /// <summary>Adds to the charge or drains it, also while it rests.</summary>
    public void ApplyDelta(float delta) =>
        currentCharge = Math.Min(stats.ChargeRequired, Math.Max(0, currentCharge + delta));

    public void Update(float delta)
    {
        if (!Charging)
            return;
        if (CoolDown > 0)
        {
            CoolDown -= Math.Min(CoolDown - (1 - Math.Min(Progress, 1)), MaxChargePerUpdate);
            currentCharge += stats.ChargePerSec * delta;
        }
        else
        {
            CoolDown = 0;
            Charging = false;
            currentCharge = stats.ChargeRequired;
        }
        Updated?.Invoke(this);
    }
}
