namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A crate that shakes until it is opened. It stands on the crate's model, whose clips it plays.</summary>
public sealed class CrateOpen : Component
{
    public const string OpenEvent = "OpenCrate";

    const string DropClip = "Drop";
    const string ShakeClip = "Shake";

    Animator? crateAnimator;

    /// <summary>It has fallen and can be opened.</summary>
    public bool IsReady { get; private set; }

    public bool IsOpen { get; private set; }

    public void Drop()
    {
        crateAnimator = Object.Find<Animator>();
        crateAnimator?.AddEvent(ShakeClip, new ClipEvent(0, nameof(CrateShake)));
        crateAnimator?.Play(DropClip);
    }

    /// <summary>Called by the crate's clip.</summary>
    public void CrateShake() => IsReady = true;

    /// <summary>Once: what listens to the event flies out of it.</summary>
    public void OpenCrate()
    {
        if (IsOpen)
            return;
        IsOpen = true;
        crateAnimator?.SetTrigger(OpenEvent);
        EventManager.TriggerEvent(OpenEvent);
    }
}
