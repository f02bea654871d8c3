namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Quorvel.App;

/// <summary>A scene that the game can be in, by its name.</summary>
public sealed record SceneState(string Name)
{
    public override string ToString() => Name;
}

/// <summary>
/// Decides which scene is open and frames the way from one to the next. It also watches the connection, the back key and long
/// absences, each of which can lead back to the first scene.
/// </summary>
public sealed partial class StateSystem
    : StudioSystem<StateSystem, IStateSystemDriver>, IQuorvelDelegate, IGenericPreloader, IUpdated
{
    public static readonly LogTag StateSystemTag = new(nameof(StateSystem));

    /// <summary>Seconds after which a scene is shown without what is still being loaded.</summary>
    const double Patience = 30;

    SceneState startupSceneState = new("");
    SceneState target = new("");
    LoadingState currentLoadingState;
    Preload preload = new();

    // A restart that has to wait for the end of a load, and whether it needs a fresh connection.
    bool? owedRestart;

    public enum LoadingState
    {
        NotLoaded,
        Loading,
        Loaded,
    }

    public static StateSystem Instance =>
        Existing ?? throw new InvalidOperationException("StateManager object does not exist in the current scene.");

    /// <summary>What each scene is made of, by its name.</summary>
    public Func<string, Func<Component>> Templates { get; init; } =
        name => throw new ArgumentException($"There is no scene \"{name}\".");

    /// <summary>The loading screen, which the driver gets to show.</summary>
    public Func<Component> LoadingPrefab { get; init; } = () => new LoadingController();

    public GenericPreloader Preloader { get; private set; } = null!;

    public SceneState CurrentSceneState { get; private set; } = new("");

    public SceneState PreviousSceneState { get; private set; } = new("");

    public string CurrentSceneName => CurrentSceneState.Name;

    /// <summary>The next log-in needs a fresh connection even when this one still stands.</summary>
    public bool RequiresReconnection { get; private set; }

    public Event<SceneState> SceneStateChanged { get; } = new();

    /// <summary>A scene is about to leave.</summary>
    public Event<StateSystem> SceneChangeRequestDelegate { get; } = new();

    /// <summary>A scene is on its way in.</summary>
    public bool IsLoading => currentLoadingState == LoadingState.Loading;

    LoadState IGenericPreloader.State => LoadState.NotLoaded;

    bool IsStartingUp => CurrentSceneState == startupSceneState;

    public override void InitSystem()
    {
        base.InitSystem();
        Preloader = Object.Add(new GenericPreloader());
        Preloader.Link(this);
    }

    public override void StartSystem()
    {
        network = Network();
        Driver.ConfigureUI(Stage.Current.Instantiate(LoadingPrefab, Object));
        Manager.OnAssetUpdate.Subscribe(this, OnAssetUpdated);
        startupSceneState = CurrentSceneState = PreviousSceneState = Driver.StartupSceneState;
        isStarted = true;
    }

    /// <summary>Goes to a scene, unless another one is on its way in.</summary>
    /// <param name="callback">Called when the player sees it.</param>
    public void LoadSceneState(SceneState sceneState, Action? callback = null)
    {
        if (IsLoading)
            return;
        if (owedRestart is { } forceShutdown)
        {
            Restart(forceShutdown);
            return;
        }
        var template = Templates(sceneState.Name);
        Manager.ClockSync(10, 1);
        (currentLoadingState, target) = (LoadingState.Loading, sceneState);
        SceneChangeRequestDelegate.Raise(this);
        SonnRoutine.StartRoutine(Object, LoadSceneRoutine(template, callback));
    }

    public void ForceRestart() => Restart(false);

    /// <summary>Back to the first scene. The change of scenes that is under way ends first.</summary>
    public void Restart(bool forceShutdown)
    {
        if (IsLoading)
        {
            if (target != startupSceneState)
                owedRestart = forceShutdown || owedRestart == true;
            return;
        }
        UnregisterWithQuorvel();
        owedRestart = null;
        RequiresReconnection = forceShutdown;
        HudSystem.Instance.HideCurrentHUD(true);
        LoadSceneState(startupSceneState);
    }

    /// <summary>While a scene comes in, it is held back for what its parts ask for.</summary>
    public Action<T?> GetPreloadCallback<T>(Action<T?> callback)
    {
        if (currentLoadingState == LoadingState.Loaded)
            return callback;
        // What arrives too late must not count for the next scene.
        var counted = preload;
        counted.Total++;
        return item =>
        {
            counted.Current++;
            callback(item);
        };
    }

    public Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback)
    {
        XKDebug.Log("GetAsyncLoadCallback for StateSystem");
        return callback;
    }

    IEnumerator<Wait> LoadSceneRoutine(Func<Component> template, Action? callback)
    {
        preload = new Preload();
        Driver.BeginSceneStateTransition();
        while (!Driver.IsReadyForSceneTransition)
            yield return Wait.Frame;
        PopupSystem.Instance.DismissCurrentPopupOfAnyType();
        var isThere = false;
        Stage.Current.Load(template, _ => isThere = true);
        while (!isThere)
            yield return Wait.Frame;
        if (target == startupSceneState)
            AssetSystem.Instance?.RefreshAssets();
        Log.Info($"before {preload}");
        var end = Stage.Current.Time.RealNow + Patience;
        while (!preload.IsDone && Stage.Current.Time.RealNow < end)
            yield return Wait.Frame;
        Log.Info($"after {preload}");
        Driver.EndSceneStateTransition();
        while (!Driver.IsReadyForSceneTransition)
            yield return Wait.Frame;
        Driver.OnSceneStateChanged(CurrentSceneState, target);
        (PreviousSceneState, CurrentSceneState) = (CurrentSceneState, target);
        SceneStateChanged.Raise(target);
        currentLoadingState = LoadingState.Loaded;
        callback?.Invoke();
        if (owedRestart is { } forceShutdown)
            Restart(forceShutdown);
    }

    /// <summary>How much a scene has asked for, and how much of it is there.</summary>
    sealed class Preload
    {
        public int Current { get; set; }

        public int Total { get; set; }

        public bool IsDone => Current >= Total;

        public override string ToString() => $"preloadCurrentIndex: {Current}, preloadTotalIndex: {Total}";
    }
}
