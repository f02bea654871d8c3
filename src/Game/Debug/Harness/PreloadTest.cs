namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.News;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>Some of the steps into the game, for scenes that need a player who is logged in.</summary>
/// <param name="names">Of the steps, in their order here.</param>
/// <param name="completed">Called once after the last.</param>
public sealed class QuickStart(IReadOnlyList<string> names, Action completed) : Component
{
    const float Pause = 1;

    readonly StepFSM startup = new();

    protected override void Started()
    {
        var steps = StartupSteps.Make().ToDictionary(step => step.Name);
        foreach (var name in names)
            startup.AddStep(steps[name]);
        startup.StepCompleted.Subscribe(this, step =>
        {
            if (step.Step != step.Last)
                return;
            Stage.Current.Window.IsHurried = false;
            completed();
        });
        // It would fail again at once, and again, if it began at once.
        startup.StepFailed.Subscribe(this, _ => Tweens.After(this, Pause, startup.Start));
        // Hundreds of tables are read, one a frame.
        Stage.Current.Window.IsHurried = true;
        startup.Start();
    }

    protected override void Destroyed()
    {
        if (startup.IsRunning)
            startup.Cancel();
    }
}

/// <summary>
/// Opens screens that wait for their pictures, and some that let them come later, without the way through the game.
/// </summary>
public sealed class PreloadTest : Component
{
    static readonly string[] steps =
    [
        "LoadPersistSystemStep", "SetupServerStep", "LoginServerStep", "LoadTuningPackageStep", "LoadGuildPackageStep",
        "LoadLocalizationPackageStep", "ParseGameConfigStep", "ParseDefinitionsStep", "LoadInventoryPackageStep",
        "LoadCMSAssetGroupPackageStep", "LoadCMSBundlesStep", "LoadGuildStep", "LoadAreaStep", "LoadPlayerStep", "RegisterAreaStep",
    ];

    readonly VerticalLayout buttons;
    readonly LoadingSpinner spinner;
    readonly AccountUI account = new();

    public PreloadTest() => Children =
    [
        new QuickStart(steps, () => SetButtonsActive(true)),
        new Canvas
        {
            Name = "Preload",
            Children =
            [
                new Image(Plates.Screen) { Place = Place.Fill },
                new Column
                {
                    Children =
                    [
                        spinner = new LoadingSpinner { Diameter = 120 },
                        buttons = new VerticalLayout
                        {
                            Place = Place.FillMiddle,
                            Size = new(-60, 0),
                            Spacing = 12,
                            Active = false,
                            Children =
                            [
                                Button("Missions", FullscreenAsynLoad),
                                Button("Announcement", FullscreenPreload),
                                Button("Lesson", PopupAsyncLoad),
                                Button("Daily login", PopupPreload),
                                Button("Level up", PlayerLevelUpCheat),
                                Button("Ask for an account", AskForAccount),
                                account,
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public static void FullscreenAsynLoad() =>
        FullscreenSystem.Instance?.ShowFullscreen(new MissionsFullscreenController(), null);

    public static void FullscreenPreload()
    {
        if (DefinitionSystem.Instance.GetAnnouncementDefinitionByKey("Test_Event_Announce_1") is { } news)
            FullscreenSystem.Instance?.ShowFullscreen(new AnnouncementsFullscreenController(), new AnnouncementData(news));
    }

    public static void PopupAsyncLoad() => PopupSystem.Instance.ShowTutorialPopup(
        new ContextualTutorialPopupController(), new ContextualTutorialPopupPayload("contextual_tutorial_popup_blueprints"));

    public static void PopupPreload() => PopupSystem.Instance.ShowCustomPopup(new DailyLoginPopupController());

    public static void PlayerLevelUpCheat() => CheatOptionsFullscreenController.ActivateCheat("level_up_player");

    void AskForAccount() => PopupSystem.Instance.ShowCustomPopup(new LoginPopupController(), account.Show);

    void SetButtonsActive(bool active) => (buttons.Active, spinner.Active) = (active, !active);

    static ActionButton Button(string label, Action clicked) => new(Tone.Grey) { Name = label, Label = label, Clicked = clicked };
}
