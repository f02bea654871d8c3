namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Settings;
using Kelvarn.Shell;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The scenes of the game.</summary>
public enum SceneState
{
    STARTUP,

    /// <summary>The home base.</summary>
    LOD1,

    /// <summary>The world map.</summary>
    LOD2,
    BATTLE,
    BATTLE_TEST,
}

/// <summary>
/// Decides which scene is open and frames the way from one to the next. It also watches the connection, the back key and long
/// absences, each of which can lead back to the first scene.
/// </summary>
public sealed partial class StateSystem : SystemComponent<StateSystem>, IQuorvelDelegate, IUpdated
{
    const string TuningPackage = "tuning";

    static readonly string[] sceneNames = ["StartupScene", "LOD1Scene", "LOD2Scene", "Battle_B", "Battle_Test"];

    readonly LoadingController loadingController = new();
    bool requiresRestart;
    DateTimeOffset lastFrame;

    public StateSystem() => Children = [loadingController];

    public SceneState CurrentSceneState { get; private set; }

    public string CurrentSceneName => sceneNames[(int)CurrentSceneState];

    /// <summary>The service's time, the same for the whole frame.</summary>
    public DateTime ServerDateTime { get; private set; }

    /// <summary>The next log-in needs a fresh connection even when this one still stands.</summary>
    public bool RequiresReconnection { get; private set; }

    /// <summary>Where the scene the game is going to leaves from: anything that must not live on ends now.</summary>
    public Event<StateSystem> SceneChangeRequest { get; } = new();

    public Event<SceneState> SceneStateChanged { get; } = new();

    public static bool TryGetSceneState(string sceneName, out SceneState state)
    {
        var index = Array.IndexOf(sceneNames, sceneName);
        state = (SceneState)Math.Max(index, 0);
        return index >= 0;
    }

    /// <summary>Back to the first scene, which brings the player in again.</summary>
    public void Restart(bool forceShutdown)
    {
        if (Loading)
        {
            // The change of scenes that is under way ends first; then it is remembered.
            requiresRestart = true;
            return;
        }
        Manager.RawInstance?.Unregister(this);
        UnRegisterDelegates();
        RequiresReconnection = forceShutdown;
        requiresRestart = lockedBattle = false;
        // The new start brings the connection back, and nobody else may try meanwhile.
        reconnectPopup?.Complete();
        LOD3System.Existing?.TryClose();
        TopHudSystem.Instance.HideCurrentHUD(true);
        BottomHudSystem.Instance.HideCurrentHUD(true);
        DialogSystem.Instance.StopAllDialogs();
        TutorialSystem.Instance.RestartRequired();
        GameContextSystem.Instance.ResetContext();
        // Whoever wanted another scene wanted it in the game that ends here.
        waiting.Clear();
        LoadScene(SceneState.STARTUP);
    }

    public void ForceRestart() => Restart(false);

    public void EnableInputBlockerScreen() => loadingController.ShowScreenBlocker();

    public void DisableInputBlockerScreen() => loadingController.HideScreenBlocker();

    public void ShowActivityIndicator() => loadingController.ShowActivityIndicator();

    public void HideActivityIndicator() => loadingController.HideActivityIndicator();

    public static bool DoesUpdatedPackageRequireRestart(string packageName) =>
        packageName == TuningPackage || packageName.Length > 0 && packageName[1..] == TuningPackage;

    public void Update()
    {
        FollowClock();
        ServerDateTime = DateTimeOffset.FromUnixTimeMilliseconds(Manager.ServerNowUtc).UtcDateTime;
        if (!Loading && LeadsBack && Keys.UseUp(Key.Escape))
            GoBack();
        // Music is silenced soonest where it plays.
        if (!Loading && CurrentSceneState is SceneState.LOD1 or SceneState.LOD2 or SceneState.BATTLE && Keys.WasPressed(Key.F10)
            && !PopupSystem.Instance.IsShowingPopup(PopupType.Generic))
            PopupSystem.Instance.ShowAtAnyTime(new SettingsPopupController());
    }

    /// <summary>
    /// A lesson that waits for a screen to be closed doesn't keep the player from closing it, nor does any from what lies over it. Who
    /// speaks takes the key for himself. Nobody leaves a battle by accident: there it only closes popups.
    /// </summary>
    bool LeadsBack => PopupSystem.Instance.CoversLessons
        || (DialogSystem.Existing?.ActiveDialog != true && TutorialSystem.Instance is { IsActive: false } or { IsPatient: true }
            && (CurrentSceneState != SceneState.BATTLE || PopupSystem.Instance.IsShowingPopup(PopupType.Generic)));

    /// <summary>Somebody sets the machine's clock: what takes time in the game goes on by the service's.</summary>
    void FollowClock()
    {
        var time = Stage.Current.Time;
        var jump = time.UtcNow - lastFrame - TimeSpan.FromSeconds(time.RealDelta);
        if (lastFrame != default && jump.Duration() > TimeSpan.FromSeconds(1))
            Manager.ClockSync();
        lastFrame = time.UtcNow;
    }

    protected override void Started() => Manager.OnAssetUpdate.Subscribe(this, OnAssetUpdated);

    void OnAssetUpdated(string packageName)
    {
        if (!DoesUpdatedPackageRequireRestart(packageName))
            return;
        if (Loading || CurrentSceneState == SceneState.BATTLE)
            requiresRestart = true;
        else if (CurrentSceneState != SceneState.STARTUP)
            Restart(false);
    }

    void GoBack()
    {
        if (BackKey.GoBack())
            return;
        if (LOD3System.Existing?.IsLod3Active() == true)
            LOD3System.Instance.Close();
        else if (CurrentSceneState == SceneState.LOD1 && TutorialSystem.Existing?.IsActive != true)
            LoadScene(SceneState.LOD2);
        else if (CurrentSceneState == SceneState.LOD2)
            PopupSystem.Instance.ShowStandardPopup(
                "QUIT_POPUP_TITLE",
                "QUIT_POPUP_BODY",
                dualAction: true,
                "GENERIC_YES_CAP",
                Stage.Current.Window.Close,
                "GENERIC_NO_CAP");
    }
}
