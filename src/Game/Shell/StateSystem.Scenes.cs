namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;
using Sonnvik;

/// <summary>
/// The way from one scene to the next, behind the curtain. Whoever asks for a scene gets it: one that is asked for while another is
/// on its way follows that. And the curtain opens again, whatever fails behind it.
/// </summary>
public sealed partial class StateSystem
{
    /// <summary>Seconds after which a scene is shown without what is still being loaded.</summary>
    const double Patience = 30;

    /// <summary>One battle in so many begins with a hint: whoever reads it waits a little longer.</summary>
    const int BattlesForHint = 5;

    static readonly string[] hudNames = ["", "genericHud", "genericHud", "battleHud", "battleHud"];

    readonly Queue<SceneChange> waiting = new();
    SceneChange? change;

    /// <summary>What each scene is made of.</summary>
    public Func<SceneState, Func<Component>> Templates { get; init; } = Scenes.Of;

    /// <summary>A scene is on its way in.</summary>
    public bool Loading => change is not null;

    /// <summary>The player is being brought in anew, or will be in a moment.</summary>
    bool IsStartingUp => (change?.Target ?? CurrentSceneState) == SceneState.STARTUP;

    /// <param name="callback">Called when the player sees the scene.</param>
    public void LoadScene(SceneState sceneState, Action? callback = null, bool isFirstLoadingScreen = false)
    {
        var next = waiting.LastOrDefault() ?? change;
        if (next?.Target != sceneState)
            waiting.Enqueue(next = new SceneChange(sceneState, isFirstLoadingScreen));
        if (callback is not null)
            next.Shown.Subscribe(this, _ => callback());
        StartNext();
    }

    void StartNext()
    {
        if (Loading || !waiting.TryDequeue(out change))
            return;
        Log.Warning($"[StateSystem] LoadScene {change.Target}");
        SceneChangeRequest.Raise(this);
        AssetSystem.Existing?.ResetAssetInventory();
        if (requiresRestart)
        {
            change = null;
            Restart(false);
            return;
        }
        Manager.ClockSync(10, 1);
        SonnRoutine.StartRoutine(Object, Watch(ChangeScene(change), change));
    }

    IEnumerator<Wait> Watch(IEnumerator<Wait> way, SceneChange watched)
    {
        while (true)
        {
            try
            {
                if (!way.MoveNext())
                    yield break;
            }
            catch (Exception error)
            {
                Log.Error($"[StateSystem] the way to {watched.Target} failed", error);
                Open(() => TurnBack(watched.Target));
                yield break;
            }
            yield return way.Current;
        }
    }

    IEnumerator<Wait> ChangeScene(SceneChange next)
    {
        var target = next.Target;
        loadingController.ShouldShowHint = target == SceneState.BATTLE
            && PlayerSystem.Instance.PlayerTutorial.IsMainTutorialHandoffCompleted && Random.Shared.Next(BattlesForHint) == 0;
        AudioSystem.Instance.FadeInBGMLoadingScreen();
        var isCovered = false;
        loadingController.StartAnimation(() => isCovered = true, atOnce: next.IsFirst);
        while (!isCovered)
            yield return Wait.Frame;
        Stage.Current.Window.IsHurried = true;
        LOD3System.Existing?.TryClose();
        PopupSystem.Instance.CloseAll(PopupType.Generic);
        FullscreenSystem.Instance?.CloseCurrentFullscreen();
        AudioSystem.Instance.UnloadBGMs();
        AudioSystem.Instance.UnloadSFXs();
        ShowHud(hudNames[(int)target]);
        Component? scene = null;
        Exception? failure = null;
        Stage.Current.Load(Make, arrived => scene = arrived);
        while (scene is null)
            yield return Wait.Frame;
        if (failure is not null)
            throw new InvalidOperationException($"{target} can't be made.", failure);
        if (target == SceneState.STARTUP)
            AssetSystem.Instance.RefreshAssets();
        var end = Stage.Current.Time.RealNow + Patience;
        var loading = StartPreload(scene);
        var total = loading.Count;
        while (loading.Count > 0 && Stage.Current.Time.RealNow < end)
        {
            loadingController.UpdateProgress(
                total - loading.Count, total, string.Join(", ", loading.Select(item => item.GetType().Name)));
            yield return Wait.Frame;
        }
        foreach (var item in loading)
            Log.Error($"[StateSystem] {target} is shown without {item.GetType().Name}, which is still not ready");
        // A wide window shows more land than what was there at first.
        while (LOD2Map.Existing is { IsComplete: false } && Stage.Current.Time.RealNow < end)
            yield return Wait.Frame;
        Stage.Current.Window.IsHurried = false;
        while (loadingController.IsBeingRead)
            yield return Wait.Frame;
        Open(() => Finish(next));

        Component Make()
        {
            try
            {
                return Templates(target)();
            }
            catch (Exception error)
            {
                failure = error;
                return new Holder { Name = "Nothing" };
            }
        }
    }

    /// <summary>Has the scene's items get ready and returns those that aren't.</summary>
    static HashSet<ISceneItem> StartPreload(Component scene)
    {
        HashSet<ISceneItem> loading = [.. scene.Object.FindAll<ISceneItem>().Where(item => item.HasPreload)];
        foreach (var item in loading.ToArray())
            item.StartPreload(() => loading.Remove(item));
        return loading;
    }

    void Open(Action opened)
    {
        Stage.Current.Window.IsHurried = false;
        Stage.Current.Window.LetGo();
        loadingController.StopAnimation(opened);
    }

    void Finish(SceneChange arrived)
    {
        CurrentSceneState = arrived.Target;
        Log.Info($"[StateSystem] {arrived.Target} is open");
        SceneStateChanged.Raise(arrived.Target);
        change = null;
        // The first scene brings everything up to date by itself.
        if (arrived.Target == SceneState.STARTUP)
            requiresRestart = false;
        arrived.Shown.Raise(arrived);
        if (requiresRestart)
            Restart(false);
        StartNext();
    }

    /// <summary>From a scene that can't be shown the way leads home; and when that is the one, only a new start helps.</summary>
    void TurnBack(SceneState failed)
    {
        change = null;
        if (waiting.Count > 0)
            StartNext();
        else if (failed is SceneState.STARTUP or SceneState.LOD1)
            PopupSystem.Instance.ShowStandardPopup(
                "STARTUP_GAME_ERROR_TITLE", "STARTUP_GAME_ERROR_PLAYER_LOAD_BODY", dualAction: false, okCallback: ForceRestart);
        else
            LoadScene(SceneState.LOD1);
    }

    static void ShowHud(string name)
    {
        if (name.Length == 0)
        {
            TopHudSystem.Instance.HideCurrentHUD(true);
            BottomHudSystem.Instance.HideCurrentHUD(true);
        }
        else
        {
            TopHudSystem.Instance.ShowHUD(name, true);
            BottomHudSystem.Instance.ShowHUD(name, true);
        }
    }

    /// <param name="IsFirst">Whether it follows the start of the game, when there are no hints yet.</param>
    sealed record SceneChange(SceneState Target, bool IsFirst)
    {
        public Event<SceneChange> Shown { get; } = new();
    }
}
