namespace Kelvarn.AI.Events;

using Kelvarn.AI.Projectiles;

public sealed record MissileSpawned(IMissile Missile) : AIEvent(AIEventType.MissileSpawned);

/// <summary>Tells the damager what its shot did.</summary>
public sealed record DamageDealt(AIGuid DamagerId, float Damage) : AIEvent(AIEventType.DamageDealt);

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
