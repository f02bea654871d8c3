namespace Miravoll.Utility.Gamehost;

using Kelvarn;
using Kelvarn.Engine;

/// <param name="Timestamp">When it was asked for, for whoever reads it later.</param>
public readonly record struct AnimationTriggerInfo(string Trigger, long Timestamp);

/// <summary>Fires a trigger of the animator beside it whenever it is given one.</summary>
public sealed class AnimationTrigger : Component
{
    Animator? animator;

    public AnimationTriggerInfo AnimationTriggerInfo
    {
        get;
        set
        {
            field = value;
            TriggerAnimation();
        }
    }

    public void TriggerAnimation()
    {
        if (animator is null)
            return;
        Log.Info("[AnimationTrigger] TriggerAnimation");
        animator.SetTrigger(AnimationTriggerInfo.Trigger);
    }

    protected internal override void Started()
    {
        animator = Object.Find<Animator>();
        if (animator is null)
            Log.Error("[AnimationTrigger] Animator component not found.");
    }
}
