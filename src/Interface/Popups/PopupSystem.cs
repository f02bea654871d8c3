namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;
using Sonnvik;

/// <summary>Shows popups over the scene, one above the other, and closes them again.</summary>
public sealed class PopupSystem : SystemComponent<PopupSystem>
{
    public const int ScreenDimmerSortOrder = 10000;
    public const int GenericSortOrder = 10001;
    public const int TutorialSortOrder = 29001;
    public const int AtAnyTimeSortOrder = 29101;
    public const int SystemSortOrder = 30001;

    public const string GenericOkCapsKey = "GENERIC_OK_CAPS";
    public const string GenericCancelCapsKey = "GENERIC_CANCEL_CAPS";

    /// <summary>Open popups, the latest last.</summary>
    readonly Dictionary<PopupType, List<Popup>> popupsByType = new()
    {
        [PopupType.Generic] = [],
        [PopupType.Tutorial] = [],
        [PopupType.System] = [],
    };

    readonly ScreenDimmerController screenDimmer;

    public PopupSystem() => Children =
    [
        screenDimmer = new ScreenDimmerController { SortOrder = ScreenDimmerSortOrder, Tapped = () => LeaveByTap() },
    ];

    /// <summary>A message with a button, or a question with two, from text keys.</summary>
    public void ShowStandardPopup(
        string titleKey,
        string bodyKey,
        bool dualAction,
        string okButtonKey = GenericOkCapsKey,
        Action? okCallback = null,
        string cancelButtonKey = GenericCancelCapsKey,
        Action? cancelCallback = null) =>
        ShowStandardPopupRaw(
            Phrase.Key(titleKey),
            Phrase.Key(bodyKey),
            dualAction,
            Phrase.Key(okButtonKey),
            okCallback,
            Phrase.Key(cancelButtonKey),
            cancelCallback);

    public void ShowStandardPopupRaw(
        Phrase title,
        Phrase body,
        bool dualAction,
        Phrase ok,
        Action? okCallback = null,
        Phrase cancel = default,
        Action? cancelCallback = null)
    {
        var popup = new GenericPopupController { OkCallback = okCallback, CancelCallback = cancelCallback };
        popup.SetData(title, body, ok, cancel, !dualAction);
        ShowCustomPopup(popup);
    }

    /// <summary>
    /// Shows a popup just made. The lowest <paramref name="cutDown"/> and the highest <paramref name="cutUp"/> units of
    /// the window stay lit, for the bars there.
    /// </summary>
    public void ShowCustomPopup(Popup popup, int cutDown = 0, int cutUp = 0)
    {
        popup.Initialize(PopupType.Generic, NextSortOrder);
        StartPopup(popup, cutDown, cutUp);
    }

    public void ShowCustomPopup<T>(Popup<T> popup, T payload, int cutDown = 0, int cutUp = 0)
    {
        popup.Initialize(PopupType.Generic, NextSortOrder, payload);
        StartPopup(popup, cutDown, cutUp);
    }

    /// <summary>For what the player may want whatever else goes on: it lies over lessons and talks, too, and so does what it opens.</summary>
    public void ShowAtAnyTime(Popup popup)
    {
        popup.Initialize(PopupType.Generic, AtAnyTimeSortOrder);
        StartPopup(popup, 0, 0);
    }

    public void ShowTutorialPopup<T>(Popup<T> popup, T payload)
    {
        popup.Initialize(PopupType.Tutorial, TutorialSortOrder, payload);
        StartPopup(popup, 0, 0);
    }

    /// <summary>For what goes before everything else, such as a lost connection.</summary>
    public T ShowSystemPopup<T>(T popup) where T : Popup
    {
        popup.Initialize(PopupType.System, SystemSortOrder);
        StartPopup(popup, 0, 0);
        return popup;
    }

    /// <summary>Something lies over lessons and talks. They wait, and leave the keys to it.</summary>
    public bool CoversLessons => Uppermost?.Canvas.SortOrder > TutorialSortOrder;

    public bool IsShowingPopup(PopupType type) => popupsByType.TryGetValue(type, out var popups) && popups.Count > 0;

    /// <summary>Closes the uppermost popup of a type, or of all, unless it refuses.</summary>
    public void DismissCurrentPopup(PopupType popupType)
    {
        if (Current(popupType) is { } current && current.CanDismiss())
            CompletePopup(current, isDismissed: true);
    }

    /// <summary>Closes those beside which the bars stay lit: a screen was opened from there, and comes up below popups.</summary>
    public void CloseBesideBars()
    {
        foreach (var popup in popupsByType[PopupType.Generic].Where(popup => popup.LitBars != default).ToArray())
            CompletePopup(popup, isDismissed: true);
    }

    /// <summary>Closes all of a type, also those that refuse to be dismissed: the scene that they belong to ends.</summary>
    public void CloseAll(PopupType popupType)
    {
        foreach (var popup in popupsByType[popupType].AsEnumerable().Reverse().ToArray())
            CompletePopup(popup, isDismissed: true);
        // What they have opened with their last words goes without any.
        foreach (var popup in popupsByType[popupType].ToArray())
            CompletePopup(popup, isDismissed: false);
    }

    /// <summary>
    /// Dismisses the uppermost for a tap beside it that ends now. One that came up while the finger was down, or by itself just
    /// before, wasn't meant: nobody has read it.
    /// </summary>
    public void LeaveByTap(PopupType popupType = PopupType.Unknown)
    {
        if (Current(popupType)?.SeenSince < Pointers.Current.LastPressTime)
            DismissCurrentPopup(popupType);
    }

    /// <summary>Dismisses the uppermost of a type for a key, unless it has just come up by itself.</summary>
    public void LeaveByKey(PopupType popupType)
    {
        if (Current(popupType) is { IsUnread: false })
            DismissCurrentPopup(popupType);
    }

    public void OnTapOutsidePopup() => DismissCurrentPopup(PopupType.Unknown);

    void StartPopup(Popup popup, int cutDown, int cutUp)
    {
        popup.LitBars = (cutDown, cutUp);
        popup.PreloadCompleted.Subscribe(this, _ => CompletePreload(popup));
        popup.AnimateInCompleted.Subscribe(this, _ => popup.OnShow());
        popup.Completed.Subscribe(this, completed => CompletePopup(popup, completed.IsDismissed));
        popup.AnimateOutCompleted.Subscribe(this, _ => popup.Object.Destroy());
        popupsByType[popup.Type].Add(popup);
        CoverLower();
        if (popup.Type != PopupType.Tutorial)
            Kelvarn.UI.Host.Current?.Cover(true);
        popup.Canvas.Enabled = false;
        Stage.Current.Place(popup.Object, Object);
        popup.Tell(popup.StartPopup);
        // It may have found out that it isn't needed.
        if (!popupsByType[popup.Type].Contains(popup))
            return;
        screenDimmer.ShowSpinner();
        Shade(Uppermost ?? popup);
        SonnRoutine.StartRoutine(Object, popup.StartPreloadInNextFrame());
    }

    void CompletePreload(Popup popup)
    {
        HideSpinner();
        if (!popupsByType[popup.Type].Contains(popup))
            return;
        popup.Canvas.Enabled = true;
        popup.StartAnimateIn();
    }

    void CompletePopup(Popup popup, bool isDismissed)
    {
        if (!popupsByType[popup.Type].Remove(popup))
            return;
        CoverLower();
        if (isDismissed)
            popup.Tell(popup.OnDismiss);
        if (popup.Type != PopupType.Tutorial)
            Kelvarn.UI.Host.Current?.Cover(false);
        HideSpinner();
        if (Uppermost is { } next)
            Shade(next);
        else
            screenDimmer.UnDimScreen();
        // Nobody has to wait until it has slid away. Only the second click of a quick pair was still meant for it.
        popup.Canvas.TakesPointer = false;
        Pointers.Current.IgnoreRepeats(Object);
        popup.StartAnimateOut();
    }

    Popup? Uppermost => popupsByType.Values.Select(popups => popups.LastOrDefault()).MaxBy(popup => popup?.Canvas.SortOrder);

    /// <summary>What is opened from a popup never lies below it.</summary>
    int NextSortOrder => popupsByType[PopupType.Generic].LastOrDefault()?.Canvas.SortOrder ?? GenericSortOrder;

    Popup? Current(PopupType popupType) =>
        popupType != PopupType.Unknown ? popupsByType[popupType].LastOrDefault() : Uppermost;

    /// <summary>Darkens all that lies below a popup.</summary>
    void Shade(Popup popup)
    {
        screenDimmer.SortOrder = popup.Canvas.SortOrder!.Value - 1;
        screenDimmer.DimScreen(popup.LitBars.Down, popup.LitBars.Up, popup.ShowsWorld);
    }

    /// <summary>Unless another popup still loads.</summary>
    void HideSpinner()
    {
        if (!popupsByType.Values.Any(popups => popups.Exists(popup => popup.State < UILoadState.Preloaded)))
            screenDimmer.HideSpinner();
    }

    /// <summary>Tutorials lie over other popups without covering them: the player shall work with what is below.</summary>
    void CoverLower()
    {
        var isCovered = false;
        foreach (var type in new[] { PopupType.System, PopupType.Generic })
        {
            for (var i = popupsByType[type].Count - 1; i >= 0; i--)
            {
                popupsByType[type][i].IsCovered = isCovered;
                isCovered = true;
            }
        }
    }
}
