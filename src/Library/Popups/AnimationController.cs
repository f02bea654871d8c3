namespace XKCore;

using Kelvarn.Engine;

/// <summary>Moves popups as the game does, but for these two.</summary>
public sealed class AnimationController : Kelvarn.UI.AnimationController
{
    protected override float SmoothInDuration => DefaultAnimateInDuration;

    protected override Ease FadeOutEase => Eases.In;
}
