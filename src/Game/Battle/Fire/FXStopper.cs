namespace Kelvarn.AI.Gamehost.Components;

using Kelvarn.Engine;

/// <summary>Ends an effect that would go on for ever: first its particles stay away, then it is removed.</summary>
public sealed class FXStopper : Component
{
    const float TimeToLast = 10;

    /// <summary>Seconds until nothing new comes.</summary>
    public float WaitTime { get; init; } = 4;

    protected override void Started()
    {
        if (Object.FindBelow<Particles>() is null)
            return;
        Tweens.After(this, WaitTime, () =>
        {
            foreach (var particles in Object.FindAll<Particles>())
                particles.IsEmitting = false;
            Tweens.After(this, TimeToLast, Object.Destroy);
        }).InRealTime = false;
    }
}
