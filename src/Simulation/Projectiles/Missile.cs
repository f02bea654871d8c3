namespace Kelvarn.AI.Projectiles;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>A shot in flight. It lands where its target was aimed at, and hits the target wherever that has moved.</summary>
public sealed record Missile : IMissile
{
    public required AIGuid MissileId { get; init; }

    public required AIGuid OwnerId { get; init; }

    public required Ammo Ammo { get; init; }

    public ITarget? Target { get; init; }

    public ITarget? PreviousTarget { get; init; }

    public required Vector3 InitialPosition { get; init; }

    public required Vector3 TargetPos { get; init; }

    public Vector3 Direction { get; init; }

    public required float Speed { get; init; }

    public float TargetRadius => Target?.Radius ?? 0;

    public float TotalTimeToImpact => Vector3.Distance(InitialPosition, TargetPos) / Speed;

    public float Flown { get; private set; }

    public float LifeTime => Math.Max(0, TotalTimeToImpact - Flown);

    public Vector3 Position => Vector3.Lerp(InitialPosition, TargetPos, TotalTimeToImpact > 0 ? Flown / TotalTimeToImpact : 1);

    public string MissileAmmo => Ammo.MissilePrefab;

    public string HitSfx => Ammo.HitSfx;

    /// <summary>Flies on; true when it has landed.</summary>
    public bool Update(float deltaTime)
    {
        Flown += deltaTime;
        return LifeTime <= 0;
    }
}
