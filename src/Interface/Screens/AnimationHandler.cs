namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Tells when clips of the animator on its object have been played to their end.</summary>
public sealed class AnimationHandler : Component
{
    public IReadOnlyList<string> AnimationClipNames { get; init; } = [];

    /// <summary>With the name of the clip.</summary>
    public Event<string> AnimationClipCompleted { get; } = new();

    /// <summary>Called by the clips.</summary>
    public void CompleteAnimationClip(string animationClipName) => AnimationClipCompleted.Raise(animationClipName);

    protected override void Started()
    {
        if (Object.Find<Animator>() is not { } animator)
            return;
        foreach (var clip in animator.Clips.ToList())
        {
            if (AnimationClipNames.Contains(clip.Name) && !clip.Events.Any(moment => moment.Argument == clip.Name))
                animator.AddEvent(clip.Name, new(clip.Length, nameof(CompleteAnimationClip), clip.Name));
        }
    }
}
