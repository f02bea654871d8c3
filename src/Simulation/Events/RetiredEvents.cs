/*
 * Defines event records that a receiver can match by class or by AIEventType. They cover spawnable
 * units, special attacks, single platoon members, missiles, errors and debug drawing. Each record
 * only carries data and has no behaviour of its own.
 */
namespace Kelvarn.AI.Events;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.SpecialAttacks;

// Those who show a battle know these events. No battle raises them.

public sealed record SpawnablePlatoonAdded(SpawnablePlatoonData Platoon, bool IsTutorial)
    : AIEvent(AIEventType.SpawnablePlatoonAdded);

public sealed record SpawnableDonationAdded(SpawnablePlatoonData Platoon) : AIEvent(AIEventType.SpawnableDonationAdded);

public sealed record SpawnableSpecialAttackAdded(SpawnableSpecialAttackData SpecialAttack)
    : AIEvent(AIEventType.SpawnableSpecialAttackAdded);

public sealed record SpecialAttackSpawned(
    ISpecialAttack SpecialAttack, AIGuid SpecialAttackId, string InstanceId, Ammo Ammo, string NameInternal)
    : AIEvent(AIEventType.SpecialAttackSpawned);

/// <summary>
/// Carries nothing but its type, so any two of them are equal.
/// </summary>
public sealed record PlatoonEvent() : AIEvent(AIEventType.Platoon);

/// <summary>
/// Names the member as well as its platoon, whereas PlatoonDamagedEvent names the platoon alone.
/// </summary>
public sealed record PlatoonMemberDamaged(AIGuid MemberId, AIGuid PlatoonId, float Damage, DamageCause DamageCause)
    : AIEvent(AIEventType.PlatoonMemberDamaged);

public sealed record PlatoonMemberHealed(AIGuid MemberId, AIGuid PlatoonId, float Heal)
    : AIEvent(AIEventType.PlatoonMemberHealed);

public sealed record MissileDestroyed(AIGuid MissileId, AIGuid OwnerId, bool MissedTarget)
    : AIEvent(AIEventType.MissileDestroyed);

/// <summary>
/// The reason travels as an ErrorType value, without any text or id of what failed.
/// </summary>
public sealed record ErrorEvent(ErrorType Error) : AIEvent(AIEventType.Error);

public enum ErrorType
{
    PlatoonNotFound,
    NotEnoughSpaceForPlatoon,
    UnknownCommand,
}

public sealed record DebugDrawLine(Vector3 Start, Vector3 End, float Duration, float R, float G, float B)
    : AIEvent(AIEventType.DebugDrawLine);

/// <summary>
/// Unlike DebugDrawLine, it carries no duration.
/// </summary>
public sealed record DebugDrawText(Vector3 Position, string Text, float R, float G, float B) : AIEvent(AIEventType.DebugDrawText);
