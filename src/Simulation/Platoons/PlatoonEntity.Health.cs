/*
 * Takes damage off in a fixed order: protection first, then health, then members, and at zero
 * health the state machine goes to Dead. Burn sends fire and damage effects through the same
 * Damage method as missiles, so they count as received hits too. Losses and gains are queued as
 * battlefield events, and Battalion buries the platoon once its member list is empty.
 */
namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.State;

/// <summary>How a platoon is hurt, healed and lost.</summary>
public sealed partial class PlatoonEntity
{
    const int FullSize = 1;

    readonly float maxHealth;

    public float Health { get; private set; }

    public float HealthPercentage => Health / maxHealth;

    // The smallest number above zero is nothing, too.
    public bool IsDead => Health <= float.Epsilon;

    public int CurrentPlatoonSize { get; private set; } = FullSize;

    /// <summary>What protection kept off since it was last given.</summary>
    public float AbsorbedDamage { get; private set; }

    public int ReceivedHits { get; private set; }

    public AIGuid Killer { get; private set; } = AIGuid.Default;

    public DamageCategory KillerDamageCategory { get; private set; }

    public float GetMemberHealth() => Health / CurrentPlatoonSize;

    public void Damage(Damage damage)
    {
        if (IsDead || CurrentPlatoonSize < 1)
            return;
        var isMissile = damage.DamageCategory == DamageCategory.Missile;
        if (isMissile)
            ReceivedHits++;

        // A hit of 100 with protection 0.5 and a modifier of 0.8 has 40 absorbed and 60 left to
        // lose.
        var absorbed = damage.Amount * Math.Clamp(ProtectionPercent * damage.ProtectionModifier, 0, 1);
        var lost = Math.Min(damage.Amount - absorbed, Health);
        // An invincible platoon with 30 health loses 29 and keeps 1; at 1 or less, a deadly hit
        // takes nothing.
        if (lost >= Health && invincible)
            lost = Math.Max(0, Health - 1);
        Health -= lost;
        AbsorbedDamage += absorbed;

        if (lost != 0)
        {
            battlefield.Events.Enqueue(new PlatoonDamagedEvent(
                PlatoonId, lost, damage.DamageCause, damage.DamageCategory, damage.DamageType, damage.BoostedDamage));
        }
        if (isMissile)
            battlefield.Events.Enqueue(new DamageDealt(damage.DamagerId, lost));
        LoseMembers(damage.DamageCause);
        if (IsDead)
            Die(damage);
    }

    void Die(in Damage damage)
    {
        (Killer, KillerDamageCategory) = (damage.DamagerId, damage.DamageCategory);
        stateMachine.ChangeState(StateMachine.StateId.Dead, null);
    }

    // Members fall in proportion to the health lost.
    void LoseMembers(DamageCause cause)
    {
        // Rounded up, so 1 of 400 health still keeps the one member, and only 0 leaves none.
        var alive = (int)MathF.Ceiling(Health * FullSize / maxHealth);
        while (members.Count > alive)
        {
            battlefield.Events.Enqueue(new PlatoonMemberDestroyed(members[^1].Id, PlatoonId, Vector3.Zero, cause));
            members.RemoveAt(members.Count - 1);
        }
        CurrentPlatoonSize = Math.Min(CurrentPlatoonSize, alive);
    }

    /// <summary>
    /// Does not check for death itself, so callers must. At 90 of 100 health, an amount of 25 gains
    /// 10.
    /// </summary>
    void Heal(float amount)
    {
        var gain = Math.Min(Health + amount, maxHealth) - Health;
        Health += gain;
        if (gain > 0)
            battlefield.Events.Enqueue(new PlatoonHealedEvent(PlatoonId, gain));
    }
}
