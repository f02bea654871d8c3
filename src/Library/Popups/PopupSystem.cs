namespace XKCore;

using Kelvarn;

/// <summary>
/// Shows popups over all scenes, one above the other, and destroys them once they have gone out. Whoever is to see it later lies
/// above the others of his kind.
/// </summary>
public sealed class PopupSystem : StudioSystem<PopupSystem, IPopupSystemDriver>
{
    /// <summary>Room for what lies under each popup.</summary>
    public const int SHIFT_LAYERS_VALUE = 4;

    readonly InternalPopupsCollection popups = new();
    readonly PopupDismissButton dismissButton;
    readonly PopupInputBlocker inputBlocker;
    readonly PopupSpinner spinner;
    StandardPopupController.Builder? standardPopupBuilder = new();

    public PopupSystem() : this(new PopupInputBlockerDefault(), button => new PopupSpinnerDefault(button))
    {
    }

    public PopupSystem(PopupInputBlocker inputBlocker, Func<PopupDismissButton, PopupSpinner> makeSpinner)
    {
        this.inputBlocker = inputBlocker;
        dismissButton = new PopupDismissButton { Clicked = OnPopupOutsideTapped };
        spinner = makeSpinner(dismissButton);
        inputBlocker.Init(-3, popup => popup.IsInputBlockerEnabled);
        dismissButton.Init(-2, _ => true);
        spinner.Init(-1, _ => true);
        AddChildren(inputBlocker, dismissButton, spinner);
    }

    public static PopupSystem Instance => Game.Current.Get<PopupSystem>();

    /// <summary>What standard popups look like.</summary>
    public StandardPopupController.Prefabs StandardPopupPrefabs { get; init; } = new();

    public Event<PopupSystem> OnPopupShownEvent { get; } = new();

    public Event<PopupSystem> OnPopupHiddenEvent { get; } = new();

    public T ShowPopup<T>(Func<T> template, Action<Popup>? onBeforeStarted = null) where T : Popup =>
        ShowPopup(template, PopupType.Generic, onBeforeStarted);

    /// <param name="onBeforeStarted">Is called when it has its place among the others and nobody has seen it yet.</param>
    public T ShowPopup<T>(Func<T> template, PopupType type, Action<Popup>? onBeforeStarted = null) where T : Popup
    {
        var popup = template();
        popup.SetType(type);
        StartPopup(popup, onBeforeStarted);
        return popup;
    }

    public Popup<T> ShowPopup<T>(Func<Popup<T>> template, T payload, Action<Popup>? onBeforeStarted = null) =>
        ShowPopup(template, payload, PopupType.Generic, onBeforeStarted);

    public Popup<T> ShowPopup<T>(Func<Popup<T>> template, T payload, PopupType type, Action<Popup>? onBeforeStarted = null) =>
        ShowPopup(
            () =>
            {
                var popup = template();
                popup.SetData(payload);
                return popup;
            },
            type,
            onBeforeStarted);

    /// <summary>Shows one that was made and given its type already.</summary>
    public void StartPopup(Popup popup, Action<Popup>? onBeforeStarted = null)
    {
        Driver.OnCreated(popup);
        OnPopupShownEvent.Raise(this);
        popup.PreloadCompleted.Subscribe(this, _ => CompletePreload(popup));
        popup.AnimateOutCompleted.Subscribe(this, _ => End(popup));
        if (popups.FindTop(other => other.Type == popup.Type) is { } highest)
            popup.SortingOrder = highest.SortingOrder + SHIFT_LAYERS_VALUE;
        inputBlocker.Show(popup, popups);
        popups.AddPopup(popup);
        UpdateLayers();
        spinner.Show();
        onBeforeStarted?.Invoke(popup);
        popup.OnCreated(Object);
    }

    /// <summary>Begins a message or question: <c>StandardPopup().SetTitle(...).SetPositiveButton(...).Show()</c>.</summary>
    public StandardPopupController.Builder StandardPopup(PopupType? type = null)
    {
        var builder = standardPopupBuilder ?? new();
        standardPopupBuilder = null;
        return builder.Reset(type ?? PopupType.Generic);
    }

    /// <summary>Takes back a builder that is no longer needed.</summary>
    public void FreeStandardPopupBuilder(StandardPopupController.Builder builder)
    {
        builder.IsReturnedToCache = true;
        standardPopupBuilder = builder;
    }

    internal string GetLocalization(string key) => Driver.GetLocalization(key);

    public bool IsShowingPopup(PopupType type) => popups.HasPopups(type);

    public bool IsShowingPopupOfAnyType() => popups.HasPopupsOfAnyType();

    /// <summary>The one of this kind that was opened first.</summary>
    public Popup? GetCurrentPopup(PopupType type) => popups.GetCurrentPopup(type);

    /// <summary>The uppermost.</summary>
    public Popup? GetCurrentPopupOfAnyType() => popups.GetCurrentPopupOfAnyType();

    public void DismissCurrentPopup(PopupType type) => DismissCurrentPopup(GetCurrentPopup(type));

    public void DismissCurrentPopupOfAnyType() => DismissCurrentPopup(GetCurrentPopupOfAnyType());

    /// <summary>Closes it without an answer, unless it asks for one.</summary>
    public void DismissCurrentPopup(Popup? popup)
    {
        if (popup is not null && popup.CanDismiss())
            CompletePopup(popup, Popup.CompleteType.DISMISSED);
    }

    public void OnPopupOutsideTapped() => DismissCurrentPopupOfAnyType();

    public void CompletePopup(Popup popup, Popup.CompleteType completeType)
    {
        if (!popups.Remove(popup))
            return;
        HideSpinner();
        popup.OnCompleted(completeType);
        UpdateLayers();
        inputBlocker.Hide(popup, popups);
    }

    void CompletePreload(Popup popup)
    {
        HideSpinner();
        if (popups.IsPopupExistAndNotClosing(popup))
            popup.StartAnimateIn();
    }

    void End(Popup popup)
    {
        Driver.OnDestroyed(popup);
        OnPopupHiddenEvent.Raise(this);
        popup.Object.Destroy();
    }

    void UpdateLayers()
    {
        inputBlocker.UpdateLayerAfterPopupsChanged(popups);
        dismissButton.UpdateLayerAfterPopupsChanged(popups);
        spinner.UpdateLayerAfterPopupsChanged(popups);
    }

    /// <summary>Unless another popup still loads.</summary>
    void HideSpinner()
    {
        if (!popups.IsLoading)
            spinner.Hide();
    }
}
