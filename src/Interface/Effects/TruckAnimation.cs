namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Trucks that drive into a scene and out of it again. The clips of the scene say when.</summary>
public sealed class TruckAnimation : Component
{
    const float CruisingSpeed = 2;
    const float SpeedUpTime = 2;

    int truckType;

    /// <summary>Moves whichever truck is there along its way.</summary>
    public required Animator TruckPathAnimator { get; init; }

    /// <summary>The man who waves it in.</summary>
    public required Animator TruckGuideAnimator { get; init; }

    /// <summary>Each with an animator of its own, which turns the wheels.</summary>
    public required IReadOnlyList<Component> Trucks { get; init; }

    /// <summary>Another truck comes, after a while.</summary>
    public void TruckIntro()
    {
        truckType = Random.Shared.Next(Trucks.Count);
        for (var i = 0; i < Trucks.Count; i++)
            Trucks[i].Active = i == truckType;
        TriggerLater("Intro");
    }

    public void TruckOutro() => TriggerLater("Outro");

    public void StartTruck(float speed) => Run(speed, CruisingSpeed, Eases.In);

    public void StopTruck(float speed) => Run(CruisingSpeed, speed, Eases.Out);

    public void TruckGuide() => TruckGuideAnimator.SetTrigger("Guide");

    public void TruckGuideIdle() => TruckGuideAnimator.SetTrigger("Idle");

    protected override void Started() => TruckIntro();

    void TriggerLater(string trigger) =>
        Tweens.After(this, Random.Shared.Next(5, 11), () => TruckPathAnimator.SetTrigger(trigger));

    void Run(float from, float to, Ease ease)
    {
        var wheels = Trucks[truckType].Object.Find<Animator>();
        Tweens.Value(this, from, to, SpeedUpTime, speed => wheels?.Speed = speed).Ease = ease;
    }
}
