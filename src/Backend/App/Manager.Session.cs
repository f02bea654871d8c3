namespace Quorvel.App;

// How the session begins, breaks off, comes back and ends.
public sealed partial class Manager
{
    LocalPlayer? localPlayer;
    Mailbox? localMailbox;
    Game? localGame;
    Chat? localChat;
    Presence? localPresence;

    LogIn? underway;
    ReqDel? startDel, restartDel, stopDel;
    bool isStopping;

    // Why the service will end the connection, which the end itself doesn't tell.
    Error cachedError;

    public enum States
    {
        INIT = 0,
        CONNECTING = 1,
        ONLINE = 2,
        OFFLINE = 3,
    }

    public static bool WillAutoReconnect => RawInstance?.WillComeBack == true;

    public States State { get; private set; }

    /// <summary>By what the service knows the player.</summary>
    public Account.Account? Account { get; private set; }

    bool WillComeBack => !isStopping && autoReconnect && Account is not null;

    /// <summary>Brings a broken session back, or begins one that holds anew.</summary>
    public static void Reconnect(ReqDel? d) => Instance.Resume(d);

    /// <summary>Lets a ready session break off.</summary>
    public static void Pause()
    {
        if (IsOnline)
            Instance.OnNetError(Error.NONE);
    }

    /// <summary>Logs the player out and ends a ready session.</summary>
    public static void Stop(ReqDel? del)
    {
        if (IsOnline)
            Instance.LogOut(del);
        else
            del?.Invoke(Error.INVALID_STATE);
    }

    /// <summary>Takes somebody for the player without asking a service, so that scenes can be tried out.</summary>
    /// <param name="properties">What he has, subject by subject.</param>
    public void PlayAlone(InfoPlayer info, params IReadOnlyList<Kelvarn.Documents.IDocument> properties) =>
        localPlayer = new LocalPlayer(info, Kelvarn.Documents.Document.ToBytes(properties), null, [], []);

    /// <summary>The session breaks off.</summary>
    internal void OnNetError(Error err)
    {
        OnEvent(ManagerState.DISCONNECT, "State entered");
        if (cachedError != Error.NONE)
            (err, cachedError) = (cachedError, Error.NONE);
        if (State is States.INIT or States.OFFLINE)
        {
            OnEvent(ManagerState.DISCONNECT, "State exited");
            return;
        }
        // To those who wait for the session even a polite goodbye is a failure.
        var failure = err == Error.NONE ? Error.NET_CONN_DISCONNECT : err;
        var start = Take(ref startDel);
        (State, underway) = (States.OFFLINE, null);
        Take(ref restartDel)?.Invoke(failure);
        if (isStopping)
        {
            Shutdown(err);
        }
        else
        {
            Transport.Reset();
            Notify(listener => listener.OnQuorvelDisconnect(err));
            OnEvent(ManagerState.DISCONNECT, "State exited");
            if (WillComeBack && State == States.OFFLINE)
                ReconnectSoon();
        }
        start?.Invoke(failure);
    }

    internal bool IsTrying(LogIn attempt) => underway == attempt;

    static ReqDel? Take(ref ReqDel? callback)
    {
        var taken = callback;
        callback = null;
        return taken;
    }

    /// <summary>Tells whoever asked for a session while there is one, or one on its way.</summary>
    bool IsRefused(ReqDel? d)
    {
        if (State is States.INIT or States.OFFLINE)
            return false;
        d?.Invoke(State == States.CONNECTING ? Error.NET_CONN_ALREADY_OPENED : Error.INVALID_STATE);
        return true;
    }

    void Begin(Account.Account account, ReqDel? d)
    {
        if (IsRefused(d))
            return;
        startDel = d;
        Account = account;
        Connect();
    }

    void Connect()
    {
        OnEvent(ManagerState.START, "State entered");
        if (string.IsNullOrEmpty(serverIP))
        {
            OnEvent(ManagerState.START, "Invalid IP");
            var start = Take(ref startDel);
            Take(ref restartDel)?.Invoke(Error.NET_NO_CONN);
            start?.Invoke(Error.NET_NO_CONN);
            return;
        }
        (State, underway) = (States.CONNECTING, new LogIn(this));
        underway.Begin();
    }

    void Resume(ReqDel? d)
    {
        if (Account is null || isStopping)
        {
            d?.Invoke(Error.INVALID_STATE);
            return;
        }
        restartDel += d;
        // An attempt that is under way answers this caller too.
        if (State == States.CONNECTING)
            return;
        Transport.Reset();
        Connect();
    }

    void ReconnectSoon()
    {
        if (reconnectTime < 0)
        {
            Connect();
            return;
        }
        ThreadQueue.Instance.QueueOnMainThread(() =>
        {
            if (State == States.OFFLINE && autoReconnect)
                Connect();
        }, reconnectTime);
    }

    void SetReady()
    {
        (State, underway) = (States.ONLINE, null);
        var restart = Take(ref restartDel);
        Take(ref startDel)?.Invoke(Error.NONE);
        restart?.Invoke(Error.NONE);
        Notify(listener => listener.OnQuorvelReady());
        OnEvent(ManagerState.READY, "System is ready for usage");
    }

    void LogOut(ReqDel? del)
    {
        stopDel += del;
        if (isStopping)
            return;
        isStopping = true;
        OnEvent(ManagerState.STOP, "State entered");
        ProtoPlayer.RequestLogout(Token, _ =>
        {
            OnEvent(ManagerState.STOP, "State exited");
            Shutdown(Error.NONE);
        });
    }

    void Shutdown(Error err)
    {
        // The log-out may fail by this very end.
        if (State == States.INIT)
            return;
        OnEvent(ManagerState.DISCONNECT, "State entered");
        Transport.Shutdown();
        (State, localPlayer, localMailbox, localGame) = (States.INIT, null, null, null);
        Assets.Instance.Release();
        Area.Release();
        Group.Release();
        GamehostUtils.Release();
        // Whoever hears of it may begin the next session.
        Kelvarn.Game.Current.Remove(this);
        if (Take(ref stopDel) is { } stopped)
            stopped(Error.NONE);
        else
            Notify(listener => listener.OnQuorvelShutdown(err));
        OnEvent(ManagerState.DISCONNECT, "State exited");
    }

    // On a desktop the session lives on in the background; it may still have been lost there.
    void OnAppPause(bool paused)
    {
        if (!paused && State != States.ONLINE && gameID.Length > 0 && stageID.Length > 0 && IsIPValid() && autoReconnect)
            Resume(null);
    }
}
