namespace Kelvarn.AI.Projectiles;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>A shot in flight, as those who show it see it. It has landed when no life time is left.</summary>
public interface IMissile
{
    AIGuid MissileId { get; }

    /// <summary>Who fired it.</summary>
    AIGuid OwnerId { get; }

    float TotalTimeToImpact { get; }

    float LifeTime { get; }

    float Speed { get; }

    /// <summary>Where it will land, fixed when it was fired.</summary>
    Vector3 TargetPos { get; }

    float TargetRadius { get; }

    ITarget? Target { get; }

    ITarget? PreviousTarget { get; }

    Vector3 Direction { get; }

    Vector3 Position { get; }

    string MissileAmmo { get; }

    string HitSfx { get; }
}
