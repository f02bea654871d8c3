namespace Quorvel.App;

/// <summary>Hears how the session fares.</summary>
public interface IQuorvelDelegate
{
    /// <summary>The player is logged in and everything can be asked for.</summary>
    void OnQuorvelReady();

    /// <summary>The connection is lost, or couldn't be made.</summary>
    void OnQuorvelDisconnect(Error err);

    /// <summary>The session has ended, and nobody else was told.</summary>
    void OnQuorvelShutdown(Error err);

    /// <summary>The service reports an error outside any request.</summary>
    void OnQuorvelError(Error err);
}

/// <summary>The phases of a session, as its observer is told of them.</summary>
public enum ManagerState
{
    START = 0,
    SETUP = 1,
    LOGIN = 2,
    READY = 3,
    STOP = 4,
    DISCONNECT = 5,
    SHUTDOWN = 6,
}
