/*
 * Chooses how the player is logged in and reports the outcome to an ILoginHandler. Create weighs
 * the cached account against the last history entry and returns a matching action; Launch then
 * runs it, and the answer mostly arrives later in a callback. Guest and platform log-ins can hand
 * over to a new guest action through Login.Do, with State carried along so that the handler still
 * sees why the log-in began. A log-in that succeeds writes Login.History.Last before
 * OnLoginSuccess, and Create reads that entry when it chooses. Errors that an action doesn't treat
 * itself end in StandardErrorHandler.
 */
namespace Quorvel.Extension;

using System.Text;
using Kelvarn.Backend;
using Quorvel.Transport;
using Manager = Quorvel.App.Manager;

/// <summary>One way to log the player in.</summary>
public class LoginAction
{
    public LoginState State { get; init; }

    /// <summary>The kind of account that a failure is about.</summary>
    protected virtual AccountType AuthType => AccountType.QUORVEL;

    protected static LoginManager Login => LoginManager.Instance;

    /// <summary>Chooses by the account that was used last and those of before.</summary>
    public static LoginAction Create()
    {
        // Null stands for no history. With neither history nor cached account the state is NEW;
        // history alone gives HISTORY_WITH_NO_CACHE, a cached account alone NO_HISTORY_WITH_CACHE,
        // and both give MATCH or MISMATCH by CheckEqual.
        var last = LoginHistory.HasCachedHistory() ? Login.History.Last : null;
        if (!Manager.HasCachedAccount())
        {
            if (last is not null)
                return new LoginActionRecord(last) { State = LoginState.HISTORY_WITH_NO_CACHE };
            return LoginManager.DefaultAuthType() == AccountType.QUORVEL
                ? new LoginActionNewVDX { State = LoginState.NEW }
                : new LoginActionNew3rdParty(LoginManager.DefaultAuthType()) { State = LoginState.NEW };
        }
        // May be null; LoginActionRecord.Launch and LoginActionMismatch both accept that.
        var cached = LoginRecord.Create(Manager.CachedAccountType());
        if (last is null)
            return new LoginActionFromCache(cached) { State = LoginState.NO_HISTORY_WITH_CACHE };
        return last.CheckEqual(cached)
            ? new LoginActionRecord(last) { State = LoginState.HISTORY_WITH_CACHE_MATCH }
            : new LoginActionMismatch(cached, last) { State = LoginState.HISTORY_WITH_CACHE_MISMATCH };
    }

    /// <summary>
    /// A subclass that doesn't override this fails at once with INVALID_IMPL, so the handler still
    /// gets an answer.
    /// </summary>
    public virtual void Launch(ILoginHandler handler) => handler.OnLoginAuthFailed(State, AuthType, Error.INVALID_IMPL);

    /// <summary>Tells what most errors mean for the player.</summary>
    protected void StandardErrorHandler(ILoginHandler handler, Error err)
    {
        switch (err)
        {
            case Error.INVALID_STATE or Error.INVALID_DATA or Error.INVALID_JSON or Error.INVALID_ACCOUNT_TYPE
                or Error.INVALID_AUTH_FORMAT or Error.PROVIDER_MISMATCH or Error.INVALID_AUTH_TYPE or Error.INVALID_AUTH_DATA:
                handler.OnLoginAuthFailed(State, AuthType, err);
                break;
            case Error.SDK_PROTOCOL_OUT_OF_DATE or Error.CLIENT_OUT_OF_DATE:
                handler.OnLoginClientOutOfDate(State, err);
                break;
            case Error.NET_CONN_EXCEPTION or Error.NET_NO_CONN or Error.NET_FILE_INVALID or Error.NET_DOWNLOAD_FAILED:
                handler.OnLoginNetworkError(State, err);
                break;
            // Applies only when both a place for the message and a service address are known;
            // otherwise NET_CONN_FAILED falls to the default and counts as a server error. The
            // handler is answered only once the download ends.
            case Error.NET_CONN_FAILED
                when Login.OfflineMessageURL is { } place && ServiceLocation.Current.Address is { } service:
                Http.Get($"https://{service.Host}", service.Port, place, (text, failure) =>
                {
                    // The handler gets the error of the log-in in either case, not that of the
                    // download, which only decides between server down and network error.
                    if (failure == Error.NONE)
                        handler.OnLoginServerDown(State, Encoding.UTF8.GetString(text!), err);
                    else
                        handler.OnLoginNetworkError(State, err);
                });
                break;
            case Error.GAME_SERVER_UNAVAILABLE:
                handler.OnLoginServerDown(State, "Game Server is Down", err);
                break;
            default:
                handler.OnLoginServerError(State, err);
                break;
        }
    }
}

/// <summary>Begins with a new guest.</summary>
public sealed class LoginActionNewVDX : LoginAction
{
    /// <summary>
    /// INVALID_AUTH_DATA starts a fresh guest action only while DefaultToCreate is set; without it,
    /// the same error reaches StandardErrorHandler and becomes OnLoginAuthFailed.
    /// </summary>
    public override void Launch(ILoginHandler handler) => Manager.StartQuorvel(null, null, Login.DefaultToCreate, err =>
    {
        if (err == Error.NONE)
        {
            Login.History.Last = LoginRecord.Create(Manager.LocalPlayer!.Key, Manager.Instance.Account!);
            handler.OnLoginSuccess();
        }
        else if (err == Error.INVALID_AUTH_DATA && Login.DefaultToCreate)
        {
            // Somebody has the made-up name.
            Login.Do(new LoginActionNewVDX { State = State }, handler);
        }
        else
        {
            StandardErrorHandler(handler, err);
        }
    });
}

/// <summary>Begins with an account of the platform, or with a guest where there is none.</summary>
public sealed class LoginActionNew3rdParty(AccountType type) : LoginAction
{
    /// <summary>
    /// Failures reported from here name the platform's account type; after the hand-over to a
    /// guest, they name QUORVEL.
    /// </summary>
    protected override AccountType AuthType => type;

    public override void Launch(ILoginHandler handler)
    {
        // Only GAME_CENTER has a log-in of its own here; other types go straight to a guest.
        if (type != AccountType.GAME_CENTER)
        {
            BeginAsGuest(handler);
            return;
        }
        Manager.StartGameCenter(Login.DefaultToCreate, err =>
        {
            if (err != Error.NONE)
            {
                Process(handler, err);
                return;
            }
            Login.History.Last = LoginRecord.Create(Manager.LocalPlayer!.Key, Manager.Instance.Account!);
            handler.OnLoginSuccess();
        });
    }

    void Process(ILoginHandler handler, Error err)
    {
        switch (err)
        {
            // These must be caught before the standard handling, which would report
            // INVALID_AUTH_DATA as a failed log-in instead of going on as a guest.
            case Error.LOCAL_GAMECENTER_AUTH_FAILED or Error.LOCAL_GAMECENTER_AUTH_TOKEN_FAILED
                or Error.LOCAL_GOOGLE_PLAY_AUTH_FAILED or Error.INVALID_AUTH_DATA:
                BeginAsGuest(handler);
                break;
            // Without a place for the offline message the standard handling would call this a
            // server error; here it is a network error.
            case Error.NET_CONN_FAILED when Login.OfflineMessageURL is null:
                handler.OnLoginNetworkError(State, err);
                break;
            default:
                StandardErrorHandler(handler, err);
                break;
        }
    }

    void BeginAsGuest(ILoginHandler handler) => Login.Do(new LoginActionNewVDX { State = State }, handler);
}

/// <summary>Logs in an account that has been here before.</summary>
public class LoginActionRecord(LoginRecord? record) : LoginAction
{
    public LoginRecord? Record { get; } = record;

    /// <summary>Whether the player chose name and password, so that he can put them right.</summary>
    protected virtual bool IsTyped => Record is LoginRecordVDX known && !known.IsGuest();

    public override void Launch(ILoginHandler handler)
    {
        // A missing record ends in OnLoginAuthFailed, by way of INVALID_ACCOUNT_TYPE.
        if (Record is null)
        {
            StandardErrorHandler(handler, Error.INVALID_ACCOUNT_TYPE);
            return;
        }
        // Wrong credentials go to the manual callbacks only when IsTyped holds. For a guest from
        // the history, INVALID_AUTH_DATA becomes OnLoginAuthFailed, since he has typed nothing to
        // correct.
        Record.Launch(err =>
        {
            if (err == Error.NONE)
            {
                Login.History.Last = Record;
                handler.OnLoginSuccess();
            }
            else if (IsTyped && err == Error.INVALID_AUTH_DATA)
            {
                Refuse(handler);
            }
            else if (IsTyped && err == Error.INVALID_AUTH_FORMAT)
            {
                handler.OnLoginManualBadCredentials(err);
            }
            else
            {
                StandardErrorHandler(handler, err);
            }
        });
    }

    /// <summary>Name and password don't belong together.</summary>
    protected virtual void Refuse(ILoginHandler handler) => handler.OnLoginManualInvalidCredentials(Error.INVALID_AUTH_DATA);
}

/// <summary>Logs in the account that was used last.</summary>
public sealed class LoginActionFromCache(LoginRecord? record) : LoginActionRecord(record);

/// <summary>Logs in with what was typed.</summary>
public sealed class LoginActionManualVDX(LoginRecordVDX record) : LoginActionRecord(record)
{
    // Also the name of a guest.
    protected override bool IsTyped => true;

    protected override void Refuse(ILoginHandler handler)
    {
        // With DefaultToCreate a refusal is taken to mean that the name belongs to somebody else;
        // without it, that name and password don't match.
        if (Login.DefaultToCreate)
            handler.OnLoginManualAccountTaken(Error.INVALID_AUTH_DATA);
        else
            base.Refuse(handler);
    }
}

/// <summary>The account used last isn't the last one of the history: the player chooses.</summary>
public sealed class LoginActionMismatch(LoginRecord? cached, LoginRecord history) : LoginAction
{
    public LoginRecord? Cached { get; } = cached;

    public LoginRecord History { get; } = history;

    /// <summary>
    /// Logs nobody in and leaves the history as it is; that changes only when the chosen record is
    /// launched and succeeds.
    /// </summary>
    public override void Launch(ILoginHandler handler) => handler.OnLoginSelectAccount(Cached, History);
}
