namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Moves a part of the interface in and out. While it moves, its controls do not answer. It stands on the object that it moves,
/// beside a <see cref="Group"/>.
/// </summary>
public class AnimationController : Component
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

    Tween? movement;

    /// <summary>Its place while it is in; known from the start of a movement until it is back there.</summary>
    Vector2? home;

    public AnimationType AnimateInType { get; set; } = AnimationType.slidePunchRight;

    public AnimationType AnimateOutType { get; set; } = AnimationType.slideSmoothRight;

    /// <summary>Seconds of sliding in with a punch and of growing.</summary>
    public float DefaultAnimateInDuration { get; set; } = 0.3f;

    /// <summary>Seconds of sliding out, of shrinking, and of sliding in smoothly.</summary>
    public float DefaultAnimateOutDuration { get; set; } = 0.3f;

    public float DefaultFadeInDuration { get; set; } = 1;

    public float DefaultFadeOutDuration { get; set; } = 1;

    /// <summary>How far a punch goes beyond its end, as a share of what is usual.</summary>
    public float OvershootValue { get; set; } = 0.8f;

    public float DelayInValue { get; set; }

    public float DelayOutValue { get; set; }

    public Event<AnimationController> AnimateInCompleted { get; } = new();

    public Event<AnimationController> AnimateOutCompleted { get; } = new();

    /// <summary>Seconds of sliding in without a punch.</summary>
    protected virtual float SmoothInDuration => DefaultAnimateOutDuration;

    protected virtual Ease FadeOutEase => Eases.OutBack;

    Group Group => Object.Find<Group>()!;

    public void AnimateIn()
    {
        var completed = AnimateInCompleted;
        switch (AnimateInType)
        {
            case AnimationType.scale:
                Change(0, 1, Grow, DefaultAnimateInDuration, DelayInValue, Eases.Out, completed);
                break;
            case AnimationType.fade:
                Change(0, 1, Fade, DefaultFadeInDuration, DelayInValue, Eases.OutBack, completed);
                break;
            default:
                var isPunch = IsPunch(AnimateInType);
                home ??= Group.Position;
                Group.Position = home.Value + Outside(AnimateInType);
                Slide(
                    home.Value,
                    isPunch ? DefaultAnimateInDuration : SmoothInDuration,
                    DelayInValue,
                    isPunch ? Eases.OutBackBy(OvershootValue) : Eases.In,
                    completed);
                break;
        }
    }

    public void AnimateOut()
    {
        var completed = AnimateOutCompleted;
        switch (AnimateOutType)
        {
            case AnimationType.scale:
                Change(1, 0, Grow, DefaultAnimateOutDuration, DelayOutValue, Eases.Out, completed);
                break;
            case AnimationType.fade:
                Change(1, 0, Fade, DefaultFadeOutDuration, DelayOutValue, FadeOutEase, completed);
                break;
            default:
                home ??= Group.Position;
                Slide(
                    home.Value + Outside(AnimateOutType),
                    DefaultAnimateOutDuration,
                    DelayOutValue,
                    IsPunch(AnimateOutType) ? Eases.InBackBy(OvershootValue) : Eases.Out,
                    completed);
                break;
        }
    }

    static bool IsPunch(AnimationType type) =>
        type is AnimationType.slidePunchRight or AnimationType.slidePunchLeft or AnimationType.slidePunchDown;

    /// <summary>The way from its place to beyond the edge of the window.</summary>
    static Vector2 Outside(AnimationType type)
    {
        var window = Stage.Current.Window.Size;
        window /= Canvas.ScaleIn(window);
        return type switch
        {
            AnimationType.slideSmoothLeft or AnimationType.slidePunchLeft => new(-MathF.Truncate(window.X), 0),
            AnimationType.slideSmoothDown or AnimationType.slidePunchDown => new(0, -MathF.Truncate(window.Y)),
            _ => new(MathF.Truncate(window.X), 0),
        };
    }

    void Grow(float share)
    {
        Group.Scale = new(share);
        Group.Opacity = share;
    }

    void Fade(float share) => Group.Opacity = share;

    void Slide(Vector2 to, float duration, float delay, Ease ease, Event<AnimationController> completed)
    {
        var from = Group.Position;
        // A punch goes beyond its end, so the share may be more than 1.
        Run(share => Group.Position = from + (to - from) * share, duration, delay, ease, () =>
        {
            if (to == home)
                home = null;
            Group.IsOnItsWay = false;
            completed.Raise(this);
        });
    }

    /// <summary>What has gone out by fading or shrinking stays switched off.</summary>
    void Change(
        float from, float to, Action<float> show, float duration, float delay, Ease ease, Event<AnimationController> completed)
    {
        show(from);
        Run(share => show(from + (to - from) * share), duration, delay, ease, () =>
        {
            Group.IsOnItsWay = to != 1;
            completed.Raise(this);
        });
    }

    void Run(Action<float> apply, float duration, float delay, Ease ease, Action completed)
    {
        movement?.Cancel();
        Group.IsOnItsWay = true;
        movement = Tweens.Run(this, duration, apply);
        (movement.Ease, movement.Delay, movement.Completed) = (ease, delay, completed);
    }
}
