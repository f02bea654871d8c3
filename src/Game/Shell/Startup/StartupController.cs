namespace Kelvarn.Shell;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Sonnvik;

/// <summary>
/// The first scene: it takes the player from the start of the program into his game, and shows honestly how far that is. After a
/// failure everything begins anew; what was done already is done quickly.
/// </summary>
public sealed class StartupController : Component, IUpdated
{
    const int LogInDone = 5;
    const float EllipsisPeriod = 0.35f;
    const int HintCount = 8;

    static readonly string[] ellipsis = ["", ".", "..", "..."];

    readonly StepFSM startup = new();
    readonly StartupStep[] steps = [.. StartupSteps.Make()];
    readonly Label statusText;
    readonly Label stepsText;
    readonly Label percentageText;
    readonly Label versionText;
    readonly Label playerKeyText;
    readonly ProgressBar progressBar;
    readonly Image backdrop;
    readonly Label title;
    readonly Label tip;
    readonly LoadingSpinner spinner;
    double stepStartTime;

    public StartupController()
    {
        Children =
        [
            new VideoSystem { Name = "Video" },
            new GamePolicySystem { Name = "Policy" },
            new Canvas
            {
                Name = "Startup",
                Children =
                [
                    backdrop = new Image(Plates.Screen) { Place = Place.Fill },
                    new Column
                    {
                        Children =
                        [
                            title = new Label("KELVARN", TextKind.Title)
                            {
                                Place = Place.Top,
                                Position = new(0, -170),
                                FontSize = 92,
                                Align = Anchor.Center,
                            },
                            spinner = new LoadingSpinner { Position = new(0, 60), Diameter = 120 },
                            tip = new Label(Phrase.Key($"TIP_{Random.Shared.Next(HintCount) + 1}"))
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 250),
                                Size = new(-80, 90),
                                Wraps = true,
                                Overflow = Overflow.Shrink,
                                Align = Anchor.Center,
                                IsQuiet = true,
                            },
                            statusText = new Label
                            {
                                Name = "status",
                                Place = Place.FillBottom,
                                Position = new(0, 168),
                                Size = new(-80, 30),
                                HasShadow = true,
                            },
                            percentageText = new Label("", TextKind.Row)
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 168),
                                Size = new(-80, 30),
                                Align = Anchor.Right,
                                Colour = Palette.Amber,
                                HasShadow = true,
                            },
                            progressBar = new ProgressBar(Tone.Amber)
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 140),
                                Size = new(-80, 16),
                                ProgressSpeed = 0.6f,
                            },
                            stepsText = new Label("", TextKind.Caption)
                            {
                                Place = Place.FillBottom,
                                Position = new(0, 108),
                                Size = new(-80, 24),
                                IsQuiet = true,
                                HasShadow = true,
                                Align = Anchor.Right,
                            },
                            versionText = new Label("", TextKind.Caption)
                            {
                                Place = Place.BottomLeft,
                                Position = new(16, 12),
                                Height = 24,
                                IsQuiet = true,
                                HasShadow = true,
                            },
                            playerKeyText = new Label("", TextKind.Caption)
                            {
                                Place = Place.BottomRight,
                                Position = new(-16, 12),
                                Height = 24,
                                IsQuiet = true,
                                HasShadow = true,
                            },
                        ],
                    },
                ],
            },
        ];
        foreach (var step in steps)
            startup.AddStep(step);
        startup.StepStarted.Subscribe(this, step => OnStepStarted(step.Info));
        startup.StepProgressed.Subscribe(this, step => SetLoadingProgress(step.Progress, step.Step, step.Last));
        startup.StepCompleted.Subscribe(this, step => OnStepCompleted(step.Step, step.Last));
        startup.StepFailed.Subscribe(this, _ => StartFSM());
    }

    /// <summary>While the intro plays, only the bar lies over it.</summary>
    public void Update() => backdrop.Active = title.Active = tip.Active = spinner.Active = !VideoSystem.Instance.IsPlaying;

    protected override void Started()
    {
        SonnRoutine.StartRoutine(Object, MoveEllipsis());
        StartFSM();
    }

    void StartFSM()
    {
        progressBar.ResetProgress();
        startup.Start();
    }

    void OnStepStarted(string info)
    {
        stepStartTime = Stage.Current.Time.RealNow;
        // Hundreds of files and tables are read, one a frame; but the intro has to run smoothly.
        Stage.Current.Window.IsHurried = !VideoSystem.Instance.IsPlaying;
        if (info.Length > 0)
            statusText.Value = Localization.Get(info);
    }

    void OnStepCompleted(int step, int last)
    {
        if (step == 0)
            versionText.Phrase = Phrase.Key("STARTUP_VERSION", VersionSystem.Instance.VersionData.version);
        else if (step == LogInDone)
            playerKeyText.Phrase = Phrase.Key("STARTUP_PKEY", LogInStep.LastPlayerKey);
        AnalyticsSystem.Existing?.TrackLoadingProgress(
            $"funnel.loading.step{step + 1}", steps[step].Name, (int)Math.Round(Stage.Current.Time.RealNow - stepStartTime));
        SetLoadingProgress(1, step, last);
        stepsText.Value = $"{step + 1}/{last + 1}";
        if (step != last)
            return;
        Stage.Current.Window.IsHurried = false;
        SonnRoutine.StartRoutine(AwaitPlayer());
    }

    /// <summary>Each step has the same share of the bar, however long it takes.</summary>
    void SetLoadingProgress(float percent, int step, int last)
    {
        var value = (step + percent) / (last + 1);
        percentageText.Value = string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(value * 100)} %");
        progressBar.SetProgressAnimate(value, Eases.Linear);
    }

    IEnumerator<Wait> AwaitPlayer()
    {
        while (!VideoSystem.Instance.IsComplete || !GamePolicySystem.Instance.IsAccepted)
            yield return Wait.Frame;
        progressBar.CompleteProgress();
        var lessons = PlayerSystem.Instance.PlayerTutorial;
        if (!TutorialSystem.AreOff && !lessons.IsMainTutorialCompleted)
        {
            TutorialSystem.Instance.StartMainTutorial();
            yield break;
        }
        // Also whoever was through a part of them.
        if (TutorialSystem.AreOff && TutorialIds.All.Any(lesson => !lessons.IsTutorialCompleted(lesson)))
        {
            var isAnswered = false;
            RequestSystem.Instance.CompleteTutorials(_ => isAnswered = true, _ => isAnswered = true);
            while (!isAnswered)
                yield return Wait.Frame;
        }
        TutorialSystem.Instance.RestartTutorial();
        // While he looks round on the map, his base gets ready.
        StateSystem.Instance.LoadScene(
            SceneState.LOD2, () => LOD1AssetsPreloadController.ReadLandAhead(PlayerSystem.Instance.PlayerLocation), isFirstLoadingScreen: true);
    }

    IEnumerator<Wait> MoveEllipsis()
    {
        for (var i = 0; ; i = (i + 1) % ellipsis.Length)
        {
            var text = statusText.Value;
            var end = text.IndexOf('.');
            statusText.Value = (end < 0 ? text : text[..end].TrimEnd()) + (text.Length > 0 ? ellipsis[i] : "");
            yield return Wait.For(EllipsisPeriod);
        }
    }
}
