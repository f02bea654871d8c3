namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.UI;

/// <summary>Puts what lessons show over the game, and keeps the player's fingers off it while a lesson works.</summary>
public sealed class TutorialScreenSystem : SystemComponent<TutorialScreenSystem>
{
    /// <summary>Above screens, popups and talks.</summary>
    const int SortDepth = 21_000;

    /// <summary>Below popups: an error that comes up meanwhile can be answered, and nobody is locked in.</summary>
    const int BlockDepth = 9_000;

    readonly List<ITutorialScreen> tutorialScreens = [];
    readonly Canvas screens = new() { Name = "Tutorial", SortOrder = SortDepth };
    readonly Canvas blockPanel = new()
    {
        Name = "Block",
        SortOrder = BlockDepth,
        Enabled = false,
        Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
    };

    public TutorialScreenSystem() => Children = [blockPanel, screens];

    /// <summary>What lessons have lifted over their own screens.</summary>
    public RaisedParts Raised { get; } = new();

    /// <summary>Nothing below popups can be touched.</summary>
    public bool IsBlocked => blockPanel.Enabled;

    public T ShowTutorialScreen<T>(T template, TutorialStepArgs payload) where T : TutorialScreen<TutorialStepArgs>
    {
        template.Initialize(payload);
        template.OnFinishedEvent.Subscribe(this, DismissTutorialScreens);
        tutorialScreens.Add(template);
        NotificationsSystem.Instance.Pause();
        Stage.Current.Place(template.Object, screens.Object);
        return template;
    }

    /// <summary>One has done its work: it goes, and with it whatever was only there for the moment.</summary>
    public void DismissTutorialScreens(ITutorialScreen screen)
    {
        DismissTutorialScreen(screen);
        DismissTutorialScreens(forceDismiss: false);
    }

    /// <param name="forceDismiss">All of them, not only those that go by themselves.</param>
    public void DismissTutorialScreens(bool forceDismiss)
    {
        foreach (var screen in tutorialScreens.Where(screen => forceDismiss || screen.CanBeAutoDismissed).ToList())
            DismissTutorialScreen(screen);
    }

    public void DismissTutorialScreen(ITutorialScreen screen)
    {
        screen.Cleanup();
        if (tutorialScreens.Remove(screen))
            NotificationsSystem.Instance.Resume();
    }

    public void BlockScreen() => blockPanel.Enabled = true;

    public void UnblockScreen() => blockPanel.Enabled = false;

    /// <summary>Brings back the buttons that lessons hide.</summary>
    public static void ShowHiddenHudElements()
    {
        LOD1HudController.Instance?.ToggleHudElements(true);
        LOD2HudController.Instance?.ToggleHudElements(true);
        BottomHudSystem.Existing?.ToggleBadges(true);
    }
}
