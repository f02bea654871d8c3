namespace Kelvarn.AI.Events;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Projectiles;

public sealed record MissileSpawned(IMissile Missile) : AIEvent(AIEventType.MissileSpawned);

/// <summary>Tells the damager what its shot did.</summary>
public sealed record DamageDealt(AIGuid DamagerId, float Damage) : AIEvent(AIEventType.DamageDealt);

/// <summary>A circle of ground burns, smokes or heals from now on.</summary>
/// <param name="Seconds">How long it does.</param>
public sealed record GroundAffected(AIGuid OwnerId, BuffType Effect, Vector3 Center, float Radius, float Seconds)
    : AIEvent(AIEventType.GroundAffected);

public sealed record BattleFinished(BattleEndingReason EndingReason, BattleResult Result) : AIEvent(AIEventType.BattleFinished);

public enum BattleEndingReason
{
    PlayerRetreated,
    BattleFinished,
}

public enum BattleResult
{
    AttackerWins,
    AttackerLoses,
}
