namespace Kelvarn.AI.SpecialAttacks;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;

/// <summary>How an air strike is flown.</summary>
/// <param name="MissileSpeed">Of the bombs.</param>
/// <param name="TimeBetweenBombs">Seconds.</param>
/// <param name="FlySpeed">Of the plane.</param>
/// <param name="ThumbnailSprite">Its picture.</param>
public sealed record SpecialAttackData(
    float MissileSpeed,
    int NumberOfBombs,
    float TimeBetweenBombs,
    float FlySpeed,
    string ThumbnailSprite,
    Vector3 StartingPoint,
    string DamageType);

/// <summary>An air strike that was not called yet.</summary>
/// <param name="TargetRole">The side that it hits.</param>
public sealed record SpawnableSpecialAttackData(
    string InstanceId,
    AIGuid SpecialAttackId,
    string NameInternal,
    Ammo Ammo,
    BattleRole TargetRole,
    SpecialAttackData SpecialAttackData);

/// <summary>An air strike, as those who show it see it.</summary>
public interface ISpecialAttack
{
    AIGuid Id { get; }

    Vector3 Position { get; }

    Vector3 TargetPosition { get; }

    Vector3 Direction { get; }

    float Speed { get; }

    /// <summary>The last bomb has fallen.</summary>
    Event<ISpecialAttack> AttackLaunched { get; }

    /// <summary>The plane has come down.</summary>
    Event<ISpecialAttack> AttackHit { get; }
}
