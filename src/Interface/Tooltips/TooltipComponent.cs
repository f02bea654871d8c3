/*
 * Runs a small state machine that shows a note after a press has lasted long enough and removes it
 * some time after the release. PointerPressed starts the first delay, ShowTooltip makes the note,
 * and its completion event makes the state Visible. Releasing then starts the second delay, while
 * an earlier release ends everything at once. Both delays share one routine, and every way out
 * goes through End.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using Lingrel;

/// <summary>Lets the part that it stands on explain itself while the player holds a finger on it.</summary>
public sealed class TooltipComponent : Component, IPointerPressed
{
    public enum TooltipState
    {
        Inactive,
        WaitingToAnimateOn,
        AnimatingOn,
        Visible,
        WaitingToAnimateOut,
    }

    Tooltip? tooltip;
    ComponentRoutine? waiting;

    public Phrase Label { get; set; }

    public Tooltip.TooltipPlacement TooltipPosition { get; init; }

    public Tooltip.TooltipJustify TooltipJustification { get; init; } = Tooltip.TooltipJustify.Center;

    public Vector2 PositionOffset { get; init; }

    public Func<Tooltip> TooltipTemplate { get; init; } = () => new TooltipController();

    /// <summary>Seconds that it has to be held.</summary>
    public float DelayOnShowing { get; init; } = 0.2f;

    /// <summary>Seconds that the note stays afterwards.</summary>
    public float DelayOnHiding { get; init; } = 0.2f;

    public TooltipState CurrentState { get; private set; }

    public void PointerPressed(PointerEvent pointer)
    {
        // A press during the delay before hiding is ignored too, so that delay runs on.
        if (CurrentState != TooltipState.Inactive || tooltip is not null)
            return;
        CurrentState = TooltipState.WaitingToAnimateOn;
        Wait(DelayOnShowing, ShowTooltip);
    }

    public void PointerReleased(PointerEvent pointer) => TouchLeave();

    public void ShowTooltip()
    {
        if (CurrentState != TooltipState.WaitingToAnimateOn)
            return;
        CurrentState = TooltipState.AnimatingOn;
        var shown = tooltip = TooltipTemplate();
        shown.IsFree = true;
        // The note becomes a sibling of the target, because TooltipController copies the target's
        // place and position, which count from the same parent.
        shown.Object.SetParent(Object.Parent);
        // Must come before AnimateIn: a plain Tooltip raises the event within that very call, and
        // a later subscriber would leave the state at AnimatingOn.
        shown.OnAnimateInComplete.Subscribe(this, _ =>
        {
            if (CurrentState == TooltipState.AnimatingOn)
                CurrentState = TooltipState.Visible;
        });
        shown.ConfigureLayout(Object.Box!, Label, TooltipPosition, TooltipJustification, PositionOffset);
        shown.AnimateIn();
    }

    public void TouchLeave()
    {
        switch (CurrentState)
        {
            case TooltipState.Visible:
                CurrentState = TooltipState.WaitingToAnimateOut;
                Wait(DelayOnHiding, End);
                break;
            case TooltipState.AnimatingOn or TooltipState.WaitingToAnimateOn:
                End();
                break;
        }
    }

    /// <summary>At once, whether the finger is still there or not.</summary>
    public void HideTooltip()
    {
        if (tooltip is not null && CurrentState != TooltipState.WaitingToAnimateOut)
            End();
    }

    protected override void Deactivated() => End();

    void End()
    {
        waiting?.Stop();
        CurrentState = TooltipState.Inactive;
        // The note hangs on the target's parent and may have been destroyed before this.
        if (tooltip is { IsAlive: true } shown)
            shown.AnimateOut();
        // Let go while the old note may still be fading, so that a new press can already start the
        // next.
        tooltip = null;
    }

    void Wait(float seconds, Action action)
    {
        waiting?.Stop();
        waiting = StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            // Within this class the bare name Wait means the method, so the engine's type needs
            // its namespace.
            yield return Engine.Wait.For(seconds);
            action();
        }
    }
}
