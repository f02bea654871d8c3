namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.UI;
using Sonnvik;

/// <summary>Shows full screens, above the bars and below the popups. A new one takes the place of the one that is open.</summary>
public sealed class FullscreenSystem : SystemComponent<FullscreenSystem>
{
    public const int SortDepth = 8300;
    public const int ScreenDimmerSortOrder = 8200;

    readonly ScreenDimmerController screenDimmer;
    string currentlyLoadedFullscreenId = "";
    Fullscreen? currentFullscreen;

    public FullscreenSystem() => Children =
        [screenDimmer = new ScreenDimmerController { SortOrder = ScreenDimmerSortOrder, Tapped = OnTapOutsideFullscreen }];

    /// <summary>Nothing in a scene that shows no full screens.</summary>
    public static new FullscreenSystem? Instance => Existing;

    /// <summary>Another full screen is about to open.</summary>
    public Event<FullscreenSystem> FullscreenActivatedEvent { get; } = new();

    /// <summary>The last one has closed, and no other follows.</summary>
    public Event<FullscreenSystem> FullscreenDeactivatedEvent { get; } = new();

    public bool IsShowingFullscreen { get; private set; }

    /// <summary>Shows a screen just made. If one of the same name is open, that one stays and is only told to reload.</summary>
    public void ShowFullscreen(Fullscreen fullscreen)
    {
        if (IsCurrent(fullscreen.Name))
            currentFullscreen!.Reload();
        else
            Replace(fullscreen, () => fullscreen.Initialize(SortDepth));
    }

    public void ShowFullscreen<T>(Fullscreen<T> fullscreen, T payload)
    {
        if (IsCurrent(fullscreen.Name))
            ((Fullscreen<T>)currentFullscreen!).Reload(payload);
        else
            Replace(fullscreen, () => fullscreen.Initialize(payload, SortDepth));
    }

    /// <summary>Does what the arrow at the upper left of the screen does. Where there is none, it leads out of the screen.</summary>
    public void GoBack()
    {
        if (currentFullscreen is { IsAlive: true, State: < UILoadState.Exiting } current)
        {
            if (current.IsUnread)
                return;
            if (current.Object.FindAll<Button>().Find(button => button.Name == "Back" && button.Answers) is { } arrow)
            {
                arrow.Click();
                return;
            }
            if (current.LeavePage())
                return;
        }
        DismissCurrentFullscreen();
    }

    /// <summary>Closes the screen that is open, unless it refuses.</summary>
    public void DismissCurrentFullscreen()
    {
        if (currentFullscreen is { IsAlive: true, State: < UILoadState.Exiting } current && current.CanDismiss())
            current.StartAnimateOut();
    }

    /// <summary>Closes the screen that is open at once, also one that refuses to be dismissed: its scene ends.</summary>
    public void CloseCurrentFullscreen()
    {
        CompleteFullScreen();
        // What it has opened with its last words belonged to the same scene.
        CompleteFullScreen();
    }

    public void OnTapOutsideFullscreen()
    {
        if (currentFullscreen?.IsUnread != true)
            DismissCurrentFullscreen();
    }

    /// <summary>One that is on its way out is as good as gone.</summary>
    bool IsCurrent(string uniqueId) =>
        uniqueId.Length > 0 && uniqueId == currentlyLoadedFullscreenId
        && currentFullscreen is { IsAlive: true, State: < UILoadState.Exiting };

    void Replace(Fullscreen next, Action initialize)
    {
        IsShowingFullscreen = true;
        FullscreenActivatedEvent.Raise(this);
        PopupSystem.Existing?.CloseBesideBars();
        screenDimmer.ShowSpinner();
        if (next.Darkens)
            screenDimmer.DimScreen(0, 0);
        else
            screenDimmer.UnDimScreen();
        FullscreenCleanup();
        // With its last words the old one may have opened another. The player asked for this one.
        if (currentFullscreen is not null)
            FullscreenCleanup();

        next.PreloadCompleted.Subscribe(this, _ => CompletePreload(next));
        next.AnimateInCompleted.Subscribe(this, _ => next.OnShow());
        next.AnimateOutCompleted.Subscribe(this, _ => CompleteFullScreen());
        initialize();
        Stage.Current.Place(next.Object, Object);
        currentFullscreen = next;
        currentlyLoadedFullscreenId = next.Name;
        Kelvarn.UI.Host.Current?.Cover(true);
        next.Tell(next.StartFullScreen);
        // It may have sent the player on to another screen.
        if (currentFullscreen != next)
            return;
        SonnRoutine.StartRoutine(Object, next.StartPreloadInNextFrame());
    }

    void CompletePreload(Fullscreen fullscreen)
    {
        screenDimmer.HideSpinner();
        if (fullscreen is { IsAlive: true, State: < UILoadState.Exiting })
            fullscreen.StartAnimateIn();
    }

    void CompleteFullScreen()
    {
        if (currentFullscreen is not { } closed)
            return;
        FullscreenDeactivatedEvent.Raise(this);
        if (currentFullscreen == closed)
            FullscreenCleanup();
        // Whoever heard of it, or the screen itself with its last words, may have opened another.
        if (currentFullscreen is not null)
            return;
        screenDimmer.HideSpinner();
        screenDimmer.UnDimScreen();
        IsShowingFullscreen = false;
    }

    void FullscreenCleanup()
    {
        currentlyLoadedFullscreenId = "";
        if (currentFullscreen is not { } old)
            return;
        currentFullscreen = null;
        if (old.IsAlive)
            old.Complete();
        Kelvarn.UI.Host.Current?.Cover(false);
    }
}
