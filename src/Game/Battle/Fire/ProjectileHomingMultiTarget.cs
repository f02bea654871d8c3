namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Leads each particle of its object to one of several targets.</summary>
public sealed class ProjectileHomingMultiTarget : Component, ILateUpdated
{
    Particles? particles;

    public enum Target
    {
        random,
        closest,
    }

    /// <summary>Nothing leaves the particles to themselves; with none left alive they are gone.</summary>
    public IReadOnlyList<SceneObject>? Targets { get; set; }

    public Target TargetSelection { get; set; }

    public Homing Homing { get; set; } = new(Speed: 8, MaxSpeed: 50, DyingRange: 0);

    /// <summary>Seconds in which they turn.</summary>
    public float HomingDelay { get; set; } = 1;

    /// <summary>For missiles of abilities, which are quick.</summary>
    public void Configure() => (Homing, HomingDelay) = (new(Speed: 20, MaxSpeed: 70, DyingRange: 1), 0.1f);

    public void UpdateTargets()
    {
        if (Targets!.Any(static target => !target.IsAlive))
            Targets = [.. Targets!.Where(static target => target.IsAlive)];
    }

    public void LateUpdate()
    {
        if (Targets is null || particles is null)
            return;
        UpdateTargets();
        var turn = Stage.Current.Time.Delta / (HomingDelay * 0.01f + 0.0001f);
        foreach (ref var particle in particles.Live)
        {
            if (Targets.Count == 0)
                particle.Life = 0;
            else
                Homing.Steer(ref particle, Object.Position, Targets[Choose(particle)].Position + Vector3.UnitY, turn);
        }
    }

    protected override void Started() => particles = Object.Find<Particles>();

    int Choose(in Particle particle)
    {
        // What it was born with stays the same for its whole life.
        if (TargetSelection == Target.random)
            return (int)(Math.Abs((long)BitConverter.SingleToInt32Bits(particle.Spin)) % Targets!.Count);
        var (nearest, least) = (0, float.MaxValue);
        for (var i = 0; i < Targets!.Count; i++)
        {
            var distance = Vector3.DistanceSquared(Targets[i].Position, particle.Position);
            if (distance <= least)
                (nearest, least) = (i, distance);
        }
        return nearest;
    }
}
