namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Leads the particles of its object to a target.</summary>
public sealed class ProjectileHoming : Component, ILateUpdated
{
    Particles? particles;

    public SceneObject? Target { get; set; }

    public Homing Homing { get; set; } = new(Speed: 10, MaxSpeed: 50, DyingRange: 0);

    /// <summary>Seconds in which they turn.</summary>
    public float HomingDelay { get; set; } = 1;

    public void LateUpdate()
    {
        if (Target is not { IsAlive: true } || particles is null)
            return;
        var turn = Stage.Current.Time.Delta / (HomingDelay + 0.0001f) * 100;
        foreach (ref var particle in particles.Live)
            Homing.Steer(ref particle, Object.Position, Target.Position, turn);
    }

    protected override void Started() => particles = Object.Find<Particles>();
}

/// <summary>How eagerly particles fly to a target.</summary>
/// <param name="DyingRange">So near to it they are gone.</param>
public readonly record struct Homing(float Speed, float MaxSpeed, float DyingRange)
{
    /// <param name="turn">The share of the way to the wanted speed, up to 1.</param>
    public void Steer(ref Particle particle, Vector3 from, Vector3 target, float turn)
    {
        var whole = Vector3.DistanceSquared(target, from) + 0.001f;
        var way = target - particle.Position;
        var heading = Vector3.Dot(Normal(particle.Velocity), Normal(way));
        // The pull grows on the way, most of all for those that already head for the target.
        var pull = MathF.Abs(whole - way.LengthSquared()) * (heading + 1.001f);
        var wanted = particle.Velocity + way * (Speed * 0.01f * pull);
        particle.Velocity = Between(particle.Velocity, wanted, Math.Clamp(turn, 0, 1));
        if (particle.Velocity.Length() > MaxSpeed)
            particle.Velocity = Normal(particle.Velocity) * MaxSpeed;
        if (way.Length() < DyingRange)
            particle.Life = 0;
    }

    static Vector3 Normal(Vector3 value) => value.LengthSquared() > 1e-12f ? Vector3.Normalize(value) : Vector3.Zero;

    /// <summary>Turns and grows evenly.</summary>
    static Vector3 Between(Vector3 first, Vector3 last, float share)
    {
        var (from, to) = (Normal(first), Normal(last));
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));
        if (angle is < 0.001f or > MathF.PI - 0.001f)
            return Vector3.Lerp(first, last, share);
        var way = (from * MathF.Sin((1 - share) * angle) + to * MathF.Sin(share * angle)) / MathF.Sin(angle);
        return way * float.Lerp(first.Length(), last.Length(), share);
    }
}
