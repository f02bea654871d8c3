namespace Kelvarn.AI.Events;

using System.Numerics;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;

/// <param name="AbilityTimer">The charge of a hero's ability; troops have none.</param>
public sealed record PlatoonSpawned(IPlatoon Platoon, PlatoonData PlatoonData, AbilityTimer? AbilityTimer)
    : AIEvent(AIEventType.PlatoonSpawned);

public sealed record PlatoonMemberDestroyed(AIGuid MemberId, AIGuid PlatoonId, Vector3 FromDirection, DamageCause DeathBy)
    : AIEvent(AIEventType.PlatoonMemberDestroyed);

/// <param name="Damage">The health lost.</param>
public sealed record PlatoonDamagedEvent(
    AIGuid PlatoonId,
    float Damage,
    DamageCause DamageCause,
    DamageCategory DamageCategory,
    DamageType DamageType,
    bool BoostedDamage)
    : AIEvent(AIEventType.PlatoonDamaged);

/// <param name="Heal">The health gained.</param>
public sealed record PlatoonHealedEvent(AIGuid PlatoonId, float Heal) : AIEvent(AIEventType.PlatoonHealed);

public sealed record PlatoonDestroyed(AIGuid PlatoonId, BattleRole PlatoonRole) : AIEvent(AIEventType.PlatoonDestroyed);

/// <summary>What one member of a platoon does, for its figure on the field.</summary>
public sealed record PlatoonMemberEvent(AIGuid OwnerId, PlatoonMemberEventType EventType) : AIEvent(AIEventType.PlatoonMember);

public enum PlatoonMemberEventType
{
    OnMoveBegun,
    OnMoveEnded,
    OnTargetAcquired,
    OnTargetLost,
    OnWeaponFired,
}
