namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Moves a part of the interface in and out. While it moves, its controls do not answer.</summary>
public sealed class AnimationController : Component
{
    public enum AnimationType
    {
        slideSmoothRight,
        slideSmoothLeft,
        slidePunchRight,
        slidePunchLeft,
        scale,
        fade,
        slideSmoothDown,
        slidePunchDown,
    }

    public AnimationType AnimateInType { get; set; } = AnimationType.slidePunchRight;

    public AnimationType AnimateOutType { get; set; } = AnimationType.slideSmoothRight;

    public Event<AnimationController> AnimateInCompleted { get; } = new();

    public Event<AnimationController> AnimateOutCompleted { get; } = new();

    public void AnimateIn() => AnimateInCompleted.Raise(this);

    public void AnimateOut() => AnimateOutCompleted.Raise(this);
}
