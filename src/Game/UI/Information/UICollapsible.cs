namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Folds the part that it stands on away and out again, as a switch says.</summary>
public sealed class UICollapsible : Component
{
    public enum TransitionEnum
    {
        Instant,
        Tween,
    }

    public enum TransitionState
    {
        Collapsed,
        Expanded,
    }

    Tween? folding;

    public TransitionEnum Transition { get; init; } = TransitionEnum.Tween;

    public float TransitionDuration { get; init; } = 0.3f;

    public TransitionState CurrentState { get; private set; }

    public required Toggle Toggle { get; init; }

    /// <summary>It starts to fold away.</summary>
    public Event<UICollapsible> CollapseEvent { get; } = new();

    /// <summary>It starts to open; what is inside takes its room.</summary>
    public Event<UICollapsible> ExpandEvent { get; } = new();

    /// <summary>The room is measured; what is inside may hide until there is that much.</summary>
    public Event<UICollapsible> HideExpandEvent { get; } = new();

    public Event<UICollapsible> EndTransitionEvent { get; } = new();

    public bool ToggleValue
    {
        get => Toggle.IsOn;
        set => Toggle.IsOn = value;
    }

    Box Box => Object.Box!;

    /// <summary>-1 leaves the height to the content.</summary>
    float PreferredHeight
    {
        get => Box.Preferred.Y;
        set => Box.Preferred = Box.Preferred with { Y = value };
    }

    public void OnValueChanged(bool state)
    {
        var wanted = state ? TransitionState.Expanded : TransitionState.Collapsed;
        if (IsRunning && wanted != CurrentState)
            TransitionToState(wanted);
    }

    public void TransitionToState(TransitionState state)
    {
        CurrentState = state;
        folding?.Cancel();
        var isOpening = state == TransitionState.Expanded;
        (isOpening ? ExpandEvent : CollapseEvent).Raise(this);
        if (Transition == TransitionEnum.Instant)
        {
            End();
            return;
        }
        var from = PreferredHeight < 0 ? Box.ActualSize.Y : PreferredHeight;
        var to = isOpening ? GetExpandedHeight() : 0;
        if (isOpening)
            HideExpandEvent.Raise(this);
        // It swings a little past both ends, but never below nothing.
        folding = Tweens.Value(this, from, to, TransitionDuration, height => PreferredHeight = Math.Max(height, 0));
        (folding.Ease, folding.Completed) = (isOpening ? Eases.OutBack : Eases.InBack, End);
    }

    public float GetExpandedHeight()
    {
        var kept = PreferredHeight;
        PreferredHeight = -1;
        var height = Box.HeightsAt(Box.ActualSize.X).Preferred;
        PreferredHeight = kept;
        return height;
    }

    protected override void Created()
    {
        Object.Add(new Mask());
        Toggle.Switched += OnValueChanged;
        CurrentState = Toggle.IsOn ? TransitionState.Expanded : TransitionState.Collapsed;
        PreferredHeight = Toggle.IsOn ? -1 : 0;
    }

    void End()
    {
        EndTransitionEvent.Raise(this);
        PreferredHeight = CurrentState == TransitionState.Expanded ? -1 : 0;
    }
}
