namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Waits for the crate beside it to open, and has its rewards come out, once.</summary>
public sealed class RewardsEvent : Component
{
    const string EventTrigger = "OpenRewards";

    /// <summary>Lets them fly.</summary>
    public required Animator EventAnimator { get; init; }

    public void OpenRewards()
    {
        EventManager.StopListening(CrateOpen.OpenEvent, this, OnOpened);
        EventAnimator.SetTrigger(EventTrigger);
    }

    protected override void Started() => EventManager.StartListening(CrateOpen.OpenEvent, this, OnOpened);

    void OnOpened(string _) => OpenRewards();
}

/// <summary>Rewards can't be touched while they fly.</summary>
public sealed class RewardsColliders : Component
{
    /// <summary>What takes the taps on each of them.</summary>
    public IReadOnlyList<Element> Colliders { get; set; } = [];

    /// <summary>Called by the clip that lets them fly, when they all have their places.</summary>
    public void RewardsReady()
    {
        foreach (var collider in Colliders)
            collider.Active = true;
    }
}
