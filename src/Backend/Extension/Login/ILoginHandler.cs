namespace Quorvel.Extension;
/// <summary>Why the player is being logged in the way he is.</summary>
public enum LoginState
{
    NONE = 0,
    NEW = 1,
    NO_HISTORY_WITH_CACHE = 2,
    HISTORY_WITH_NO_CACHE = 3,
    HISTORY_WITH_CACHE_MATCH = 4,
    HISTORY_WITH_CACHE_MISMATCH = 5,
    MANUAL_LOGIN = 6,
    RECORD_LOGIN = 7,
}

/// <summary>Hears how a log-in ends: each by one of these.</summary>
public interface ILoginHandler
{
    void OnLoginSuccess();

    /// <summary>The player has to say which account he means; that one is launched next.</summary>
    void OnLoginSelectAccount(LoginRecord? cached, LoginRecord history);

    void OnLoginAuthFailed(LoginState state, AccountType type, Error err);

    void OnLoginNetworkError(LoginState state, Error err);

    void OnLoginServerError(LoginState state, Error err);

    void OnLoginServerDown(LoginState state, string msg, Error err);

    void OnLoginClientOutOfDate(LoginState state, Error err);

    // What was typed can't be right, or belongs to somebody else.

    void OnLoginManualInvalidCredentials(Error err);

    void OnLoginManualAccountTaken(Error err);

    void OnLoginManualBadCredentials(Error err);
}
