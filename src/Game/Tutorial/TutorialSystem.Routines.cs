namespace Kelv.Systems;

using System.Numerics;
using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

// Steps that take time. When the game begins anew they end wherever they are, and what they have set up goes with them.
public sealed partial class TutorialSystem
{
    /// <summary>The lesson whose field is chosen by what the player can see.</summary>
    const string TutorialConvoyKey = "contextual_tutorial_resource_tile";

    /// <summary>The height of the window at which a place isn't hidden by the head of whoever speaks of it.</summary>
    const float AboveSpeakers = 0.77f;

    /// <summary>Square metres: so near the camera has come when it counts as being there.</summary>
    const float Lod1CameraEpsilon = 5;

    /// <summary>Seconds for which nobody needs to know that the game waits for the service.</summary>
    const float Discretion = 2;

    /// <summary>Seconds after which a change of scenes that doesn't begin never will.</summary>
    const float LostAfter = 15;

    /// <summary>What only happens while the armies fight.</summary>
    static readonly string[] momentsOfFight = ["BattleStarted", "SpecialAbilityReady", "DestroyedEnemies"];

    /// <summary>The lesson can't go on from here.</summary>
    bool isLost;

    IEnumerator<Wait> GoToScene(TutorialStepArgs args)
    {
        if (StateSystem.TryGetSceneState(args.SceneName ?? "", out var scene) && !SkipStep())
        {
            var states = StateSystem.Instance;
            while (!SkipTutorial && (states.Loading || states.CurrentSceneState != scene))
            {
                if (!states.Loading)
                    states.LoadScene(scene, isFirstLoadingScreen: true);
                yield return Wait.For(AwaitTimeSeconds);
            }
        }
        yield return Wait.Frame;
    }

    IEnumerator<Wait> ShowDialog(TutorialStepArgs args)
    {
        var isOver = false;
        DialogSystem.Instance.RunDialog(args.DialogKey ?? "", () => isOver = true);
        while (!isOver)
            yield return Wait.Frame;
        if (!args.CombinesInput)
            yield break;
        using var input = AwaitForInput(args);
        while (input.MoveNext())
            yield return input.Current;
    }

    /// <summary>An arrow that the player follows.</summary>
    IEnumerator<Wait> AwaitForInput(TutorialStepArgs args)
    {
        if (SkipStep())
            yield break;
        using var link = new LinkWatch(this, args.LinkTutorial);
        var arrow = TutorialScreenSystem.Instance.ShowTutorialScreen(new TutorialArrowController(), args);
        var (isFinished, isSkipped) = (false, false);
        arrow.OnSkipped.Subscribe(this, _ => isSkipped = true);
        arrow.OnFinishedEventAction.Subscribe(this, _ =>
        {
            isFinished = true;
            skipSteps = isSkipped ? args.Skip : args.SkipIfFound;
        });
        try
        {
            while (!isFinished && !SkipTutorial)
                yield return Wait.Frame;
        }
        finally
        {
            if (!isFinished)
                TutorialScreenSystem.Existing?.DismissTutorialScreen(arrow);
        }
        while (!isSkipped && link.IsAwaited)
            yield return Wait.For(AwaitTimeSeconds);
    }

    /// <summary>Where nothing leads to the scene any more, the lesson begins again.</summary>
    IEnumerator<Wait> AwaitForSceneChange(TutorialStepArgs args)
    {
        if (StateSystem.TryGetSceneState(args.SceneName ?? "", out var scene) && !SkipStep())
        {
            var states = StateSystem.Instance;
            for (var waited = 0f; !SkipTutorial && (states.Loading || states.CurrentSceneState != scene); waited += AwaitTimeSeconds)
            {
                if (states.Loading)
                    waited = 0;
                if (waited > LostAfter)
                {
                    isLost = true;
                    yield break;
                }
                yield return Wait.For(AwaitTimeSeconds);
            }
        }
        yield return Wait.Frame;
    }

    IEnumerator<Wait> AwaitForBattleEvent(TutorialStepArgs args)
    {
        while (!SkipTutorial && CanHappen(args.EventName ?? ""))
        {
            var index = battleEvents.FindLastIndex(happened => happened.EventName == args.EventName
                && (args.EventTargetComponent is null || args.EventTargetComponent == happened.Target));
            if (index >= 0)
            {
                battleEvents.RemoveAt(index);
                // What was said for the time until then is over.
                TutorialScreenSystem.Instance.DismissTutorialScreens(forceDismiss: false);
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>A battle that is over, or never was, brings nothing any more.</summary>
    static bool CanHappen(string moment)
    {
        var states = StateSystem.Instance;
        return states.Loading || (states.CurrentSceneState == SceneState.BATTLE
            && (BattleSystem.Instance.CurrentBattleInstance?.Result is null || !momentsOfFight.Contains(moment)));
    }

    IEnumerator<Wait> AwaitForTutorialEvent(TutorialStepArgs args)
    {
        var hasHappened = false;
        TutorialAction = happened => hasHappened |= happened == args.EventName;
        try
        {
            while (!hasHappened && !SkipTutorial)
                yield return Wait.For(AwaitTimeSeconds);
        }
        finally
        {
            TutorialAction = null;
        }
    }

    /// <summary>Presses a button for the player, and lets him see it.</summary>
    IEnumerator<Wait> AutoSelectUI(TutorialStepArgs args)
    {
        const int tries = 4;
        const float pressTime = 0.2f;
        Button? button = null;
        for (var i = 0; i < tries && button is null; i++)
        {
            button = args.TargetElements
                .Select(element => RaisedParts.FindTagged(element.Tag).ElementAtOrDefault(element.Index))
                .Where(found => found is { IsActive: true })
                .Select(found => found!.Find<Button>())
                .FirstOrDefault(found => found is not null);
            yield return Wait.For(AwaitTimeSeconds);
        }
        if (button is null)
            yield break;
        var finger = new PointerEvent();
        button.PointerEntered(finger);
        button.PointerPressed(finger);
        yield return Wait.For(pressTime);
        if (!button.IsAlive)
            yield break;
        button.PointerReleased(finger);
        button.PointerLeft(finger);
        button.Click();
    }

    IEnumerator<Wait> GoToTile(TutorialStepArgs args)
    {
        if (LOD2Map.Existing is not { CameraController: { } camera } map)
            yield break;
        Coord? tile = null;
        if (activeTutorial?.Name == TutorialConvoyKey)
        {
            ActivateSpinner();
            while (!Coords.ContainsKey(TutorialResourceTileCoord))
                yield return Wait.For(AwaitTimeSeconds);
            DisableSpinner();
            tile = Coords[TutorialResourceTileCoord];
        }
        else if (PlayerSystem.Instance.PlayerCampaigns.GetClosestCoordsByMission(args.TileName ?? "") is var nearest && nearest != default)
        {
            tile = nearest;
        }
        if (tile is not { } found)
        {
            Log.Error($"[Tutorial System] there is no tile for \"{args.TileName}\"");
            yield break;
        }
        TutorialTileCoord = found;
        var target = LOD2Map.Space.GameCoordToWorldCoord(found);
        if (PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(found))
        {
            camera.ShowAt(target, AboveSpeakers);
            target = camera.PanTarget;
        }
        else
        {
            map.GoToCoord(found, immediately: false);
        }
        yield return Wait.Frame;
        using var travel = Travel(camera, target, camera.CameraMovementEpsilon);
        while (travel.MoveNext())
            yield return travel.Current;
    }

    IEnumerator<Wait> GoToBuilding(TutorialStepArgs args)
    {
        if (LOD1ControllerInstance is not { IsAlive: true, CameraController: { } camera } home
            || home.GetPlotByPlotId(args.PlotId ?? "") is not { } plot)
            yield break;
        // Whoever has come near sees what lies around it, too, and plots at the edge of the land move as far in as all others.
        camera.CameraBounds = false;
        try
        {
            camera.ShowPlotAt(plot.PlotId, AboveSpeakers, camera.OffsetFurthestZoom());
            yield return Wait.Frame;
            using var travel = Travel(camera, camera.PanTarget, Lod1CameraEpsilon);
            while (travel.MoveNext())
                yield return travel.Current;
        }
        finally
        {
            camera.CameraBounds = true;
        }
    }

    /// <summary>Waits until the camera is there; at the edge of the land it never is, and stands still.</summary>
    IEnumerator<Wait> Travel(CameraControllerBase camera, Vector3 target, float near)
    {
        const float patience = 3;
        for (var waited = 0f; waited < patience && camera.IsAlive && !SkipTutorial; waited += AwaitTimeSeconds)
        {
            if (Vector3.DistanceSquared(camera.CurrentLookPosition, target) <= near)
                yield break;
            yield return Wait.For(AwaitTimeSeconds);
        }
    }

    /// <summary>What nobody knows by its name ends the lesson.</summary>
    IEnumerator<Wait> CallAction(TutorialStepArgs args)
    {
        using var link = new LinkWatch(this, args.LinkTutorial);
        var (isCompleted, hasFailed) = (false, false);
        BattleSystem.Existing?.PauseCurrentBattle();
        try
        {
            customActions.GetValueOrDefault(args.ActiontId ?? "", CompleteTutorial)(() => isCompleted = true, () => hasFailed = true);
            for (var waited = 0f; !isCompleted; waited += AwaitTimeSeconds)
            {
                // After a failure the action itself shows that it tries again.
                if (waited >= Discretion && !hasFailed)
                    ActivateSpinner();
                yield return Wait.For(AwaitTimeSeconds);
            }
        }
        finally
        {
            DisableSpinner();
            BattleSystem.Existing?.ResumeCurrentBattle();
        }
        while (link.IsAwaited)
            yield return Wait.For(AwaitTimeSeconds);
    }

    IEnumerator<Wait> AwaitForTime(TutorialStepArgs args)
    {
        var end = Stage.Current.Time.Now + args.AwaitTimeSeconds;
        while (Stage.Current.Time.Now < end && !SkipTutorial)
            yield return Wait.For(AwaitTimeSeconds);
    }

    /// <summary>Waits until nothing lies over the scenes in which the lesson may begin, and keeps it so.</summary>
    IEnumerator<Wait> AwaitForExclusiveWindowMode()
    {
        var scenes = activeTutorial?.Requirements
            .FirstOrDefault(requirement => requirement.Name == TutorialRequirementName.SceneName)?.Args.SceneNames;
        if (scenes is not { Count: > 0 })
            yield break;
        try
        {
            IsPatient = true;
            while (!SkipTutorial && !(scenes.Contains(StateSystem.Instance.CurrentSceneName) && GameContextSystem.CanShowFullscreen()))
                yield return Wait.Frame;
        }
        finally
        {
            IsPatient = false;
        }
        TutorialScreenSystem.Instance.BlockScreen();
        yield return Wait.Frame;
    }

    IEnumerator<Wait> AwaitForTutorialPopup(TutorialStepArgs args)
    {
        var isFinished = false;
        Unasked.Open(() => PopupSystem.Instance.ShowTutorialPopup(
            new ContextualTutorialPopupController(), new ContextualTutorialPopupPayload(args.PopupId ?? "", () => isFinished = true)));
        while (!isFinished)
            yield return Wait.For(AwaitTimeSeconds);
        nextPage = Stage.Current.Time.Now + PageRest;
    }

    IEnumerator<Wait> AwaitForUI(TutorialStepArgs args)
    {
        while (ActiveUI != (args.ActiveUI ?? "") && !SkipStep())
            yield return Wait.For(AwaitTimeSeconds);
    }

    /// <summary>Waits until the land around a mission has been scouted.</summary>
    static IEnumerator<Wait> AwaitForScoutEvent(TutorialStepArgs args)
    {
        var player = PlayerSystem.Instance;
        var place = player.PlayerCampaigns.GetClosestCoordsByMission(args.CampaignKey ?? "");
        var region = player.PlayerMapRegion.GameCoordToRegionCoord(place);
        while (!player.PlayerMapRegion.IsGameCoordUncovered(place) && player.PlayerScout.GetFogScoutAtCoord(region)?.IsBack != true)
            yield return Wait.For(AwaitTimeSeconds);
    }

    /// <summary>Watches a request whose answer decides which lesson comes next.</summary>
    sealed class LinkWatch : IDisposable
    {
        readonly LinkTutorial? link;
        double deadline;
        bool isAnswered;

        public LinkWatch(TutorialSystem tutorials, LinkTutorial? link)
        {
            this.link = link;
            if (link is null)
                return;
            RequestSystem.Instance.OnRequestCompleted.Subscribe(this, answered =>
            {
                if (answered.Request != link.RequestName)
                    return;
                isAnswered = true;
                if (answered.Ok == link.LinkOnResult)
                    tutorials.LinkedTutorialName = link.LinkedTutorialName;
            });
        }

        /// <summary>The step has done its own work. How long that lasts is counted from the first question.</summary>
        public bool IsAwaited
        {
            get
            {
                if (link is null || isAnswered)
                    return false;
                var now = Stage.Current.Time.Now;
                if (deadline == 0)
                    deadline = now + link.RequestTimeout;
                return now < deadline;
            }
        }

        public void Dispose() => RequestSystem.Existing?.OnRequestCompleted.Unsubscribe(this);
    }
}
