namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>What becomes of a bar when another takes its place.</summary>
public enum HudBehavior
{
    /// <summary>It is made anew each time.</summary>
    Destroy,

    /// <summary>It is kept, hidden, for the next time.</summary>
    Deactivate,
}

/// <summary>A bar that can be shown by its name.</summary>
public record HudDefinition<T>(string Name, Func<T> Template, HudBehavior DeselectBehavior = HudBehavior.Destroy);

/// <summary>A bar along an edge of the window. This one is there and gone at once.</summary>
public abstract class HudBar : Element
{
    readonly Group group;
    float originalY;

    protected HudBar() => group = Object.Add(new Group());

    public Event<HudBar> OnAnimateInComplete { get; } = new();

    public Event<HudBar> OnAnimateOutComplete { get; } = new();

    /// <summary>It doesn't answer before it has arrived.</summary>
    public bool IsInteractable
    {
        get => !group.IsOnItsWay;
        set => group.IsOnItsWay = !value;
    }

    /// <summary>It is out of sight, and leaves the pointer to what lies behind it.</summary>
    protected bool IsHidden
    {
        set => (group.Opacity, group.IsInteractable, group.TakesPointer) = (value ? 0 : 1, !value, !value);
    }

    /// <summary>How far it moves to be out of sight.</summary>
    protected float HudHeight { get; init; }

    protected float AnimationDuration { get; init; } = 0.25f;

    public virtual void AnimateIn(bool skipAnimation) => OnAnimateInComplete.Raise(this);

    public virtual void AnimateOut(bool skipAnimation) => OnAnimateOutComplete.Raise(this);

    protected override void Created() => originalY = Position.Y;

    /// <summary>Away from its place, or back to it.</summary>
    protected void Slide(float away, bool skipAnimation, Event<HudBar> completed)
    {
        Tweens.Cancel(this);
        var to = originalY + away;
        if (skipAnimation)
        {
            Move(to);
            completed.Raise(this);
        }
        else
        {
            Tweens.Value(this, Position.Y, to, AnimationDuration, Move).Completed = () => completed.Raise(this);
        }
    }

    void Move(float y) => Position = Position with { Y = y };
}

/// <summary>A bar that stands along the upper edge of the window.</summary>
public abstract class TopHud : HudBar
{
    /// <summary>Units of the window that it covers.</summary>
    public const float Full = 110;
}

/// <summary>A bar that stands along the lower edge of the window.</summary>
public abstract class BottomHud : HudBar
{
    /// <summary>Shows or hides the counts of what waits.</summary>
    public virtual void ToggleBadges(bool active) { }
}
