namespace Kelvarn.AI.Events;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Projectiles;

public sealed record MissileSpawned(IMissile Missile) : AIEvent(AIEventType.MissileSpawned);

/// <summary>Tells the damager what its shot did.</summary>
public sealed record DamageDealt(AIGuid DamagerId, float Damage) : AIEvent(AIEventType.DamageDealt);

/// <summary>A piece of ground burns, smokes or heals from now on.</summary>
/// <param name="Size">Across the field and along it.</param>
/// <param name="Seconds">How long it does.</param>
/// <param name="IsRound">A square or oblong piece otherwise.</param>
public sealed record GroundAffected(
    AIGuid OwnerId, BuffType Effect, Vector3 Position, Vector2 Size, float Seconds, bool IsRound = true)
    : AIEvent(AIEventType.GroundAffected)
{
    public static GroundAffected Circle(AIGuid ownerId, BuffType effect, Vector3 center, float radius, float seconds) =>
        new(ownerId, effect, center, new Vector2(2 * radius), seconds);
}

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
