namespace Kelvarn.AI.Projectiles;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>
/// A shot in flight. It lands where its target was aimed at, and hits the target wherever that has moved meanwhile.
/// </summary>
public sealed class Missile : IMissile
{
    // Guns that can be raised above it fire in a high arc, and never below it.
    const float HighArc = 45;

    public Missile(AIGuid missileId, Vector3 position, Vector3 targetPos, float speed)
    {
        MissileId = missileId;
        (InitialPosition, Position, TargetPos, Speed) = (position, position, targetPos, speed);
        LifeTime = TotalTimeToImpact = Vector3Utility.FastLength(targetPos - position) / speed;
    }

    public AIGuid MissileId { get; }

    public required AIGuid OwnerId { get; init; }

    /// <summary>Counts as it is when the missile lands.</summary>
    public required Ammo Ammo { get; init; }

    /// <summary>Nobody for a bomb, which only hits those around.</summary>
    public ITarget? Target { get; init; }

    public ITarget? PreviousTarget { get; init; }

    /// <summary>It will hit nobody.</summary>
    public bool MissTarget { get; init; }

    /// <summary>The sides that are hurt when it bursts.</summary>
    public required BattleRole TargetRole { get; init; }

    /// <summary>The damage of a critical hit itself.</summary>
    public float CriticalStrikeDamage { get; init; }

    /// <summary>0 to 1.</summary>
    public float CriticalStrikeChance { get; init; }

    /// <summary>The shooter's classes.</summary>
    public IReadOnlyList<string> DamageTags { get; init; } = [];

    public Vector3 InitialPosition { get; }

    public Vector3 Position { get; private set; }

    public Vector3 TargetPos { get; }

    /// <summary>Where it was fired; it never changes.</summary>
    public Vector3 Direction { get; init; }

    public float Speed { get; }

    public float TotalTimeToImpact { get; }

    public float LifeTime { get; private set; }

    public float TargetRadius => Target?.Radius ?? 0;

    public string MissileAmmo => Ammo.MissilePrefab;

    public string HitSfx => Ammo.HitSfx;

    /// <summary>How far a gun is raised for a target, in degrees. Near targets take the steepest arc, or a level shot.</summary>
    public static float CalculatePitch(Vector3 from, Vector3 target, float pitchLimit, float innerRange, float range)
    {
        var distance = Math.Min((Vector3Utility.FastLength(from - target) - innerRange) / (range - innerRange), 1);
        return pitchLimit > HighArc ? Vector3Utility.Lerp(pitchLimit, HighArc, distance) : pitchLimit * distance;
    }

    /// <summary>Flies on; true when it has landed.</summary>
    public bool Update(float deltaTime)
    {
        LifeTime -= Math.Min(deltaTime, LifeTime);
        Position = LifeTime > 0
            ? Vector3Utility.Lerp(InitialPosition, TargetPos, 1 - LifeTime / TotalTimeToImpact)
            : TargetPos;
        return LifeTime <= 0;
    }

    public override string ToString() => $"{MissileId} by {OwnerId} to {TargetPos}, {LifeTime} of {TotalTimeToImpact} s left";
}
