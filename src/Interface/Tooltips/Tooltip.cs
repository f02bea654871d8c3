namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A note on what the player holds a finger on. This one has no looks and is there at once.</summary>
public class Tooltip : Holder
{
    public enum TooltipPlacement
    {
        Above,
        Below,
    }

    /// <summary>To which side the bubble goes: <see cref="Left"/> is for parts at the left edge of the window.</summary>
    public enum TooltipJustify
    {
        Left,
        Center,
        Right,
    }

    public Event<Tooltip> OnAnimateInComplete { get; } = new();

    protected const float AnimateInDuration = 0.1f;

    protected const float AnimateOutDuration = 0.1f;

    public virtual void ConfigureLayout(
        Box target, Phrase labelText, TooltipPlacement vPlacement, TooltipJustify alignment, Vector2 offset)
    {
    }

    public virtual void AnimateIn() => OnAnimateInComplete.Raise(this);

    /// <summary>Goes, and is then destroyed.</summary>
    public virtual void AnimateOut() => Object.Destroy();
}
