namespace XKCore;

using Kelvarn.Engine;
using Quorvel;
using Quorvel.App;

// What can happen to the player between two scenes: a lost connection, new rules, a long absence, a way back.
public sealed partial class StateSystem
{
    /// <summary>New content of these changes the rules, which only a new start takes over.</summary>
    static readonly string[] tuningPackages = ["tuning", "and-scriptableobject-tuning-ab"];

    DateTimeOffset? lastActive;
    NetworkReachability network;
    bool isStarted;

    /// <summary>How this machine is connected.</summary>
    public Func<NetworkReachability> Network { get; init; } = new NetworkWatch().Look;

    /// <summary>Packages for one kind of device have a letter before their name.</summary>
    public static bool DoesUpdatedPackageRequireRestart(string packageName) => tuningPackages.Any(
        tuning => packageName == tuning || packageName.Length > 0 && packageName[1..] == tuning);

    public override void RegisterWithQuorvel(Action<Error> callback)
    {
        Manager.Instance.Register(this);
        callback(Error.NONE);
        ChatSystem.Instance?.Register();
    }

    public override void UnregisterWithQuorvel() => Manager.RawInstance?.Unregister(this);

    /// <summary>Ends the session and calls back a frame later, whatever came of it.</summary>
    public void Disconnect(Action disconnectFinishedAction)
    {
        Manager.Stop(_ => SonnRoutine.StartRoutine(Object, WaitForDisconnection()));

        IEnumerator<Wait> WaitForDisconnection()
        {
            yield return Wait.Frame;
            disconnectFinishedAction();
        }
    }

    public void Reconnect(Action? reconnectionSuccess, Action? reconnectionFailure)
    {
        UnregisterWithQuorvel();
        Driver.OnReconnectStart();
        Manager.Reconnect(error =>
        {
            Driver.OnReconnectComplete();
            if (error == Error.NONE)
                RegisterWithQuorvel(End);
            else
                End(error);
        });

        void End(Error error) => (error == Error.NONE ? reconnectionSuccess : reconnectionFailure)?.Invoke();
    }

    public void OnQuorvelReady() { }

    public void OnQuorvelDisconnect(Error err)
    {
        UnregisterWithQuorvel();
        Driver.OnDisconnected();
    }

    public void OnQuorvelShutdown(Error err) { }

    public void OnQuorvelError(Error err) { }

    public void Update()
    {
        if (!isStarted)
            return;
        CheckNetworkReachability();
        if (!IsLoading && Keys.BackWasPressed)
            GoBack();
    }

    protected override void ApplicationPaused() => lastActive = Stage.Current.Time.UtcNow;

    protected override void ApplicationResumed()
    {
        if (lastActive is not { } since)
            return;
        lastActive = null;
        if (isStarted && !IsStartingUp
            && (long)(Stage.Current.Time.UtcNow - since).TotalMinutes >= Driver.ForceRestartTimeMinutes)
            Restart(false);
    }

    void OnAssetUpdated(string packageName)
    {
        XKDebug.LogFormat(StateSystemTag, "OnAssetUpdated: {0}", packageName);
        if (!DoesUpdatedPackageRequireRestart(packageName))
            return;
        // Also on the way to the start: that scene may have read the old rules already.
        if (IsLoading)
            owedRestart ??= false;
        else if (!IsStartingUp)
            Restart(false);
    }

    /// <summary>The session doesn't survive a change from one kind of network to another.</summary>
    void CheckNetworkReachability()
    {
        var before = network;
        network = Network();
        if (!IsStartingUp && (before, network) is
            (NetworkReachability.ReachableViaCarrierDataNetwork, NetworkReachability.ReachableViaLocalAreaNetwork)
            or (NetworkReachability.ReachableViaLocalAreaNetwork, NetworkReachability.ReachableViaCarrierDataNetwork))
            Driver.OnDisconnected();
    }

    void GoBack()
    {
        if (PopupSystem.Instance.IsShowingPopupOfAnyType())
            PopupSystem.Instance.DismissCurrentPopupOfAnyType();
        else
            Driver.OnBackButtonClicked(CurrentSceneState);
    }
}
