namespace Kelvarn.AI.Events;

/// <summary>Something that happened in a battle. Events never change, so one that happens often may be raised again.</summary>
public abstract record AIEvent(AIEventType Type);

public enum AIEventType
{
    SpawnablePlatoonAdded,
    SpawnableDonationAdded,
    PlatoonSpawned,
    PlatoonMemberDestroyed,
    PlatoonMemberDamaged,
    PlatoonDamaged,
    PlatoonHealed,
    PlatoonMemberHealed,
    PlatoonDestroyed,
    SpawnableSpecialAttackAdded,
    SpecialAttackSpawned,
    SpecialAbilityUsed,
    SpecialAbilityFired,
    SpecialAbilityTargeted,
    SpecialEntityFired,
    SpecialEntitySpawned,
    SpecialEntityUsed,
    BuildingSpawned,
    BuildingDamaged,
    BuildingDestroyed,
    BuildingWeaponEvent,
    MissileSpawned,
    MissileDestroyed,
    DamageDealt,
    BattleFinished,
    Platoon,
    TurretSpawned,
    Error,
    DebugDrawLine,
    DebugDrawText,
    PlatoonMember,
    GroundAffected,
}
