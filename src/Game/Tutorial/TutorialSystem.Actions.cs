namespace Kelv.Systems;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

// How a lesson ends, and what is noted on the way.
public sealed partial class TutorialSystem
{
    /// <summary>So often an end that couldn't be noted is sent again before the player hears of it.</summary>
    const int AutomaticCompletionAttempts = 3;

    readonly Dictionary<string, Action<Action, Action?>> customActions = [];

    /// <summary>Has the service note that the lesson is over. The player can't go on without that.</summary>
    /// <param name="onError">Called after every try that failed.</param>
    public void CompleteTutorial(Action onComplete, Action? onError = null)
    {
        if (activeTutorial is { } tutorial)
            Complete(tutorial, onComplete, onError, attempts: 0);
    }

    void Complete(TuningTutorial tutorial, Action onComplete, Action? onError, int attempts) =>
        RequestSystem.Instance.CompleteTutorial(
            tutorial.Name,
            _ =>
            {
                if (activeTutorial == tutorial)
                    onComplete();
            },
            _ =>
            {
                // The game may have begun anew meanwhile.
                if (activeTutorial != tutorial)
                    return;
                onError?.Invoke();
                DisableSpinner();
                if (attempts < AutomaticCompletionAttempts)
                    TryAgain(attempts + 1);
                else
                {
                    Unasked.Open(() => PopupSystem.Instance.ShowTutorialPopup(
                        new TutorialErrorPopupController(),
                        new TutorialErrorData(Phrase.Key("TUTORIAL_STEP_ERROR_POPUP_TEXT", tutorial.Name), () => TryAgain(0))));
                }

                void TryAgain(int next)
                {
                    if (activeTutorial != tutorial)
                        return;
                    ActivateSpinner();
                    Complete(tutorial, onComplete, onError, next);
                }
            });

    void RegisterActions()
    {
        customActions["tutorial_main"] = CompleteTutorial;
        customActions["contextual_tutorial_handoff"] = CompleteHandOffTutorial;
        customActions["resolve_battle_campaign"] = static (done, _) => ResolveCampaignBattle(done);
        customActions["enabled_claim_all"] = static (done, _) =>
        {
            PlayerSystem.Instance.PlayerConvoys.EnabledClaimAll = false;
            done();
        };
        customActions["complete_tutorials"] = (done, failed) => CompleteTutorial(
            () => CompleteHandOffTutorial(
                () => RequestSystem.Instance.CompleteTutorials(_ => done(), _ => failed?.Invoke()), failed));
    }

    /// <summary>The player is shown where he finds the whole land.</summary>
    void CompleteHandOffTutorial(Action onComplete, Action? onError)
    {
        LOD2HudController.Instance?.GlintLod3Button();
        LOD1HudController.Instance?.GlintLod3Button();
        CompleteTutorial(onComplete, onError);
    }

    /// <summary>A battle that the player left is decided without him.</summary>
    static void ResolveCampaignBattle(Action onComplete)
    {
        if (PlayerSystem.Instance.PlayerBattles.GetActiveBattle() is { } battle)
            BattleSystem.Instance.ResolveBattle(battle.InstanceId, battle.Type, _ => onComplete());
        else
            onComplete();
    }

    void RegisterCheckpoint(TuningTutorial tutorial, TutorialStepArgs args)
    {
        var idle = (int)Math.Round(idleTime);
        idleTime = 0;
        var (checkpoint, player) = (args.CheckpointId ?? "", PlayerSystem.Instance.PlayerTutorial);
        TutorialDataManager.ApplyStateData(tutorial.DataKey, checkpoint);
        player.StoreProgress(tutorial.Name, checkpoint);
        if (!args.Track)
            return;
        AnalyticsSystem.Existing?.TutorialStepCompleted(
            checkpoint,
            args.TrackTutorialKey ?? "",
            args.TrackTutorialKeyOrder,
            args.Description ?? "",
            tutorial.Version,
            string.IsNullOrEmpty(args.TrackFromCheckpoint) ? 0 : player.GetStoredTimestamp(args.TrackTutorialKey, args.TrackFromCheckpoint),
            idle);
    }

    static void DeliverReward(TuningTutorial tutorial, TutorialStepArgs args)
    {
        if (TutorialDataManager.GetTutorialData(tutorial.DataKey, args.CheckpointId) is { } state)
            PlayerSystem.Instance.ApplyTutorialReward(state.CrateReward);
    }
}
