/*
 * Reports a building's life: Building raises the hits, Defend the shots and BuildingCollection the
 * fall.
 */
namespace Kelvarn.AI.Events;

using Kelvarn.AI.Platoons;
using Kelvarn.Battle;

public sealed record BuildingSpawned(AIGuid Id, PlatoonData? Platoon, BattleRole Role, int Layer)
    : AIEvent(AIEventType.BuildingSpawned);

/// <param name="Health">What is left.</param>
/// <param name="Damage">The health lost.</param>
public sealed record BuildingDamaged(AIGuid BuildingId, float Health, float HealthPct, float Damage)
    : AIEvent(AIEventType.BuildingDamaged);

/// <summary>
/// Comes when the collection next steps, not with the fatal hit, so it waits for as long as the
/// fire is ceased.
/// </summary>
public sealed record BuildingDestroyed(AIGuid BuildingId) : AIEvent(AIEventType.BuildingDestroyed);

public sealed record BuildingWeaponEvent(BuildingWeaponEventType EventType, AIGuid OwnerId)
    : AIEvent(AIEventType.BuildingWeaponEvent);

public enum BuildingWeaponEventType
{
    OnWeaponFired,
}
