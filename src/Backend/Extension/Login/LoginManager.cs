namespace Quorvel.Extension;

/// <summary>Logs the player in by what this machine knows of earlier log-ins, and asks him when that isn't clear.</summary>
public sealed class LoginManager
{
    public static LoginManager Instance => Kelvarn.Game.Current.GetOrCreate<LoginManager>();

    /// <summary>What was done last.</summary>
    public LoginAction? Action { get; private set; }

    public bool DefaultToNativeAuth { get; set; }

    /// <summary>Whether an account may be made that doesn't exist yet.</summary>
    public bool DefaultToCreate { get; set; }

    public LoginHistory History { get; } = LoginHistory.Load();

    /// <summary>Where the service's host has a text for players while the service itself doesn't answer, if anywhere.</summary>
    public string? OfflineMessageURL { get; set; }

    public static AccountType DefaultAuthType() => AccountType.QUORVEL;

    public static void Launch(ILoginHandler handler, bool native, bool create)
    {
        (Instance.DefaultToNativeAuth, Instance.DefaultToCreate) = (native, create);
        Instance.Do(LoginAction.Create(), handler);
    }

    /// <summary>Logs in with what the player has typed.</summary>
    public static void Launch(ILoginHandler handler, string userName, string password, bool create)
    {
        var record = new LoginRecordVDX(userName, password);
        (Instance.DefaultToNativeAuth, Instance.DefaultToCreate) = (false, create);
        if (record.LocalValidate())
            Instance.Do(new LoginActionManualVDX(record) { State = LoginState.MANUAL_LOGIN }, handler);
        else
            handler.OnLoginAuthFailed(LoginState.MANUAL_LOGIN, AccountType.QUORVEL, Error.INVALID_AUTH_FORMAT);
    }

    public static void Launch(ILoginHandler handler, LoginRecord rec, bool create)
    {
        (Instance.DefaultToNativeAuth, Instance.DefaultToCreate) = (false, create);
        Instance.Do(new LoginActionRecord(rec) { State = LoginState.RECORD_LOGIN }, handler);
    }

    internal void Do(LoginAction action, ILoginHandler handler)
    {
        Action = action;
        action.Launch(handler);
    }
}
