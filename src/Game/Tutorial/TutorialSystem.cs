namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.Tutorial;

/// <summary>
/// Leads players through the game: it waits until a lesson fits, and walks through its steps. Whoever leaves one, however that
/// happens, begins it anew; what he has done by then is his, and its steps are passed over.
/// </summary>
public sealed partial class TutorialSystem : SystemComponent<TutorialSystem>
{
    public enum TutorialState
    {
        /// <summary>No lesson fits.</summary>
        Idle,
        Active,

        /// <summary>The game begins anew, or the player has had enough.</summary>
        Disabled,
    }

    /// <summary>Where <see cref="Coords"/> holds the field to which the first truck goes.</summary>
    public const string TutorialResourceTileCoord = "contextualTutorialConvoy";

    /// <summary>Seconds between two looks at what a lesson waits for.</summary>
    const float AwaitTimeSeconds = 0.2f;

    /// <summary>Seconds in which the player may look at what a page was about, before another one comes.</summary>
    const double PageRest = 10;

    readonly List<BattleMoment> battleEvents = [];
    IEnumerator<Wait>? mainLoop;
    TuningTutorial? activeTutorial;
    int skipSteps;
    DateTimeOffset lastAppResignActiveTime;
    double idleTime;
    double nextPage;
    bool spinnerActive;

    public TutorialState State { get; private set; }

    /// <summary>Whether a lesson runs. Some requests are then answered here instead of by the service.</summary>
    public bool IsActive => State == TutorialState.Active;

    /// <summary>The lesson that runs waits until the player has closed what he looks at.</summary>
    public bool IsPatient { get; private set; }

    /// <summary>A lesson runs, or will in a moment.</summary>
    public bool HasLesson => IsActive || activeTutorial is not null;

    /// <summary>Counts of what waits would lead a new player away from his lesson.</summary>
    public bool HideBadgeNotification => IsActive
        || (PlayerSystem.Existing is { } player
            && !player.PlayerCampaigns.IsCampaignClaimed("campaign_1") && !player.PlayerTutorial.IsMainTutorialHandoffCompleted);

    /// <summary>Places on the map that lessons know by a name.</summary>
    public Dictionary<string, Coord> Coords { get; } = [];

    /// <summary>Waits for what happens on a screen, such as "TroopsTrained"; none while no lesson does.</summary>
    public Action<string>? TutorialAction { get; set; }

    /// <summary>The screen that says it is open; empty when none does.</summary>
    public string ActiveUI { get; set; } = "";

    /// <summary>Whom the squads of a lesson are filled with.</summary>
    public IReadOnlyList<string> DefaultTroops { get; private set; } = [];

    /// <summary>The tile that the last lesson led to.</summary>
    public Coord TutorialTileCoord { get; private set; }

    /// <summary>The player wants no more lessons: the one that runs ends, and counts as heard with all others.</summary>
    public bool SkipTutorial { get; set; }

    /// <summary>The lesson that follows this one.</summary>
    public string LinkedTutorialName { get; private set; } = "";

    /// <summary>The player has started the game without lessons: they all count as heard.</summary>
    public static bool AreOff => Game.Current.Find<NoTutorials>() is not null;

    /// <summary>New players are led through the game.</summary>
    public void StartMainTutorial()
    {
        activeTutorial = DefinitionSystem.Instance.GetTuningTutorial(PlayerTutorial.playerKeyTutorialMain);
        RestartTutorial();
    }

    /// <summary>Goes on offering lessons after a new start of the game.</summary>
    public void RestartTutorial()
    {
        if (State == TutorialState.Disabled)
            Begin();
    }

    /// <summary>The game begins anew: the lesson that runs ends at once.</summary>
    public void RestartRequired()
    {
        if (!IsActive)
            return;
        mainLoop?.Dispose();
        (mainLoop, activeTutorial, LinkedTutorialName, SkipTutorial) = (null, null, "", false);
        TidyUp();
        State = TutorialState.Disabled;
    }

    public void DisableTutorial() => State = TutorialState.Disabled;

    /// <summary>Whether this step is one of those that are to be passed over.</summary>
    public bool SkipStep()
    {
        if (skipSteps < 1)
            return false;
        skipSteps--;
        return true;
    }

    public void ActivateSpinner()
    {
        if (!spinnerActive)
            StateSystem.Instance.EnableInputBlockerScreen();
        spinnerActive = true;
    }

    public void DisableSpinner()
    {
        if (spinnerActive)
            StateSystem.Instance.DisableInputBlockerScreen();
        spinnerActive = false;
    }

    protected override void Created()
    {
        base.Created();
        RegisterActions();
        RegisterRequirements();
    }

    protected override void Started()
    {
        GameContextSystem.Existing?.OnContextChanged.Subscribe(this, context => OnContextChanged(context.Context));
        BattleSystem.Existing?.OnBattleEvent.Subscribe(this, OnBattleEvent);
        Begin();
    }

    protected override void ApplicationPaused() => lastAppResignActiveTime = Stage.Current.Time.UtcNow;

    protected override void ApplicationResumed()
    {
        if (lastAppResignActiveTime != default)
            idleTime += (Stage.Current.Time.UtcNow - lastAppResignActiveTime).TotalSeconds;
    }

    void Begin()
    {
        State = TutorialState.Idle;
        StartRoutine(mainLoop = MainLoop());
    }

    /// <summary>The main lesson waits for the game to begin: nothing takes its place.</summary>
    void OnContextChanged(GameContext context)
    {
        if (State == TutorialState.Idle && activeTutorial?.Name != PlayerTutorial.playerKeyTutorialMain
            && TryGetActiveTutorial(context, DefinitionSystem.Instance.GetTuningTutorials(), out var found))
            activeTutorial = found;
    }

    void OnBattleEvent(BattleMoment happened)
    {
        if (IsActive)
            battleEvents.Add(happened);
    }

    IEnumerator<Wait> MainLoop()
    {
        while (State != TutorialState.Disabled)
        {
            if (activeTutorial is null)
            {
                yield return Wait.For(AwaitTimeSeconds);
                continue;
            }
            // The player may have opened something since it was chosen.
            if (!IsItsTurn(activeTutorial))
            {
                activeTutorial = null;
                continue;
            }
            State = TutorialState.Active;
            yield return Wait.Frame;
            while (activeTutorial is { } tutorial)
            {
                using var run = RunTutorial(tutorial);
                while (run.MoveNext())
                    yield return run.Current;
                activeTutorial = SkipTutorial ? null : DefinitionSystem.Instance.GetTuningTutorial(LinkedTutorialName);
                LinkedTutorialName = "";
            }
            TidyUp();
            State = SkipTutorial ? TutorialState.Disabled : TutorialState.Idle;
            SkipTutorial = false;
            PlayerSystem.Existing?.ReloadLocalData();
        }
    }

    IEnumerator<Wait> RunTutorial(TuningTutorial tutorial)
    {
        battleEvents.Clear();
        (idleTime, skipSteps, isLost) = (0, 0, false);
        if (!PlayerSystem.Instance.PlayerTutorial.IsTutorialCompleted(tutorial.Name))
        {
            foreach (var next in tutorial.Steps)
            {
                // The rest is passed over, and so are all other lessons.
                var step = SkipTutorial ? new TutorialStep(TutorialStepType.CallAction, new() { ActiontId = "complete_tutorials" }) : next;
                if (step.Requirements.Count > 0 && !RequirementsFullfilled(Context, step.Requirements))
                    continue;
                var isLast = SkipTutorial;
                using var work = Perform(step);
                while (Advance(work, step))
                    yield return work!.Current;
                if (isLast || isLost)
                    break;
            }
        }
        yield return Wait.Frame;
        battleEvents.Clear();
        if (isLost)
            LinkedTutorialName = tutorial.Name;
    }

    /// <summary>A step that fails is over: the lesson goes on.</summary>
    static bool Advance(IEnumerator<Wait>? work, TutorialStep step)
    {
        try
        {
            return work?.MoveNext() == true;
        }
        catch (Exception error)
        {
            Log.Error($"[Tutorial System] {step.StepDescription} failed", error);
            return false;
        }
    }

    /// <summary>Whatever lessons have put over the game goes.</summary>
    void TidyUp()
    {
        (TutorialAction, DefaultTroops) = (null, []);
        DisableSpinner();
        PlayerSystem.Existing?.ApplyInventoryItems([]);
        if (TutorialScreenSystem.Existing is not { } screens)
            return;
        screens.DismissTutorialScreens(forceDismiss: true);
        screens.Raised.LowerAll();
        screens.UnblockScreen();
    }
}
