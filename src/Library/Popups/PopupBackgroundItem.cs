namespace XKCore;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Lies right under the uppermost popup that needs it, on a canvas of its own that covers the window.</summary>
public abstract class PopupBackgroundItem : Component
{
    int orderDelta;
    Func<Popup, bool> predicate = _ => true;

    protected PopupBackgroundItem() => Canvas = Object.Add(new Canvas());

    protected Canvas Canvas { get; }

    /// <param name="delta">How far from that popup's order it is drawn.</param>
    /// <param name="serves">Which popups need it.</param>
    public void Init(int delta, Func<Popup, bool> serves)
    {
        (orderDelta, predicate) = (delta, serves);
        Canvas.Enabled = false;
    }

    public virtual void UpdateLayerAfterPopupsChanged(InternalPopupsCollection popups)
    {
        var served = popups.FindTop(predicate);
        Canvas.Enabled = served is not null;
        if (served is not null)
            Canvas.SortOrder = served.SortingOrder + orderDelta;
    }
}

/// <summary>Takes the taps beside a popup.</summary>
public sealed class PopupDismissButton : PopupBackgroundItem
{
    readonly Button button;

    public PopupDismissButton() =>
        AddChildren(button = new Button { Place = Place.Fill, Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }] });

    public Action? Clicked
    {
        init => button.Clicked = value;
    }

    /// <summary>Off, it takes them and does nothing.</summary>
    public new bool Enabled
    {
        get => button.IsInteractable;
        set => button.IsInteractable = value;
    }
}

/// <summary>Keeps the player from what lies behind the popups, as long as there are any.</summary>
public abstract class PopupInputBlocker : PopupBackgroundItem
{
    /// <summary>A popup is about to open.</summary>
    public void Show(Popup popup, InternalPopupsCollection popups)
    {
        if (popup.IsInputBlockerEnabled && !popups.HasPopupsOfAnyType())
            StartShowAnimation();
    }

    /// <summary>A popup was closed.</summary>
    public void Hide(Popup popup, InternalPopupsCollection popups)
    {
        if (!popups.HasPopupsOfAnyType())
            StartHideAnimation();
    }

    protected abstract void StartShowAnimation();

    protected abstract void StartHideAnimation();
}

/// <summary>Darkens it.</summary>
public sealed class PopupInputBlockerDefault : PopupInputBlocker
{
    readonly Image image;
    Tween? fade;
    float currentValue;

    public PopupInputBlockerDefault() =>
        AddChildren(image = new Image { Place = Place.Fill, Colour = Colour.Clear });

    public float DimmerAlpha { get; init; } = 0.6f;

    /// <summary>Seconds that the fade takes.</summary>
    public float DimmerTime { get; init; } = 0.3f;

    public override void UpdateLayerAfterPopupsChanged(InternalPopupsCollection popups)
    {
        image.TakesPointer = popups.HasPopupsOfAnyType();
        // After the last popup the dark is still seen to fade.
        if (image.TakesPointer)
            base.UpdateLayerAfterPopupsChanged(popups);
    }

    protected override void StartShowAnimation() => Fade(DimmerAlpha, null);

    protected override void StartHideAnimation() => Fade(0, () => Canvas.Enabled = false);

    void Fade(float to, Action? completed)
    {
        fade?.Cancel();
        fade = Tweens.Value(this, currentValue, to, DimmerTime, value =>
        {
            currentValue = value;
            image.Colour = Colour.Black.Fade(value);
        });
        fade.Completed = completed;
    }
}

/// <summary>Turns while a popup takes long to load. Until it is there, a tap beside it does nothing.</summary>
/// <param name="dismissButton">What takes those taps.</param>
public abstract class PopupSpinner(PopupDismissButton dismissButton) : PopupBackgroundItem
{
    const float ShowDelay = 0.8f;

    Sonnvik.SRId spinnerRoutineId;

    public void Show()
    {
        Hide();
        dismissButton.Enabled = false;
        spinnerRoutineId = SonnRoutine.StartRoutine(Object, ShowLater());
    }

    public void Hide()
    {
        dismissButton.Enabled = true;
        SonnRoutine.StopRoutine(spinnerRoutineId);
        StopAnimation();
    }

    protected abstract void StartAnimation();

    protected abstract void StopAnimation();

    IEnumerator<Wait> ShowLater()
    {
        yield return Wait.For(ShowDelay);
        StartAnimation();
    }
}

public sealed class PopupSpinnerDefault : PopupSpinner
{
    readonly LoadingSpinner spinner;

    public PopupSpinnerDefault(PopupDismissButton dismissButton) : base(dismissButton) =>
        AddChildren(spinner = new LoadingSpinner { Active = false });

    protected override void StartAnimation() => spinner.Active = true;

    protected override void StopAnimation() => spinner.Active = false;
}
