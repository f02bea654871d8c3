namespace Quorvel.App;

using Kelvarn;

// By which account the session begins. A player who has none gets a guest's without being asked.
public sealed partial class Manager
{
    public static bool HasCachedAccount() => App.Account.Account.HasCachedAccount();

    /// <summary>The kind of the account that was used last on this machine.</summary>
    public static AccountType CachedAccountType() => App.Account.Account.CachedType;

    public static void SetAccountType(AccountType type) => App.Account.Account.SetAccountType(type);

    /// <summary>Forgets the account. Whoever hasn't noted a guest's credentials has lost his player.</summary>
    public static void ClearCachedAccount()
    {
        new Account.Quorvel().DeleteLocalData();
        KeyChain.DeleteInfo();
    }

    public static string GenerateGuestUserName() => $"GuestUser-{Guid.NewGuid()}";

    public static string GenerateGuestPassword() => Guid.NewGuid().ToString();

    /// <summary>Begins the session with the account that was used last, or with a new guest's.</summary>
    public static void Start(ReqDel? d) => Start(true, d);

    /// <param name="create">Whether a new account may be made.</param>
    public static void Start(bool create, ReqDel? d)
    {
        if (!HasCachedAccount())
        {
            if (create)
                StartQuorvel(null, null, true, d);
            else
                d?.Invoke(Error.ACCOUNT_EMPTY);
            return;
        }
        if (Instance.IsRefused(d))
            return;
        switch (CachedAccountType())
        {
            case AccountType.QUORVEL:
                var cached = new Account.Quorvel();
                StartQuorvel(cached.Name, cached.Pass, create, d);
                break;
            case AccountType.GAME_CENTER:
                StartGameCenter(create, d);
                break;
            case AccountType.GOOGLE:
                StartGooglePlay(false, d: d);
                break;
            default:
                d?.Invoke(Error.ACCOUNT_EMPTY);
                break;
        }
    }

    /// <summary>Begins the session with a name and a password. When the account may be new, missing ones are made up.</summary>
    public static void StartQuorvel(string? userName, string? userPass, bool create, ReqDel? d)
    {
        if (create)
            (userName, userPass) = (userName ?? GenerateGuestUserName(), userPass ?? GenerateGuestPassword());
        Instance.Begin(new Account.Quorvel(userName, userPass) { Create = create }, d);
    }

    public static void StartGameCenter(ReqDel? d) => StartGameCenter(true, d);

    public static void StartGameCenter(bool create, ReqDel? d) => Instance.Begin(new Account.GameCenter { Create = create }, d);

    public static void StartGooglePlay(
        bool create = true, string? userID = null, string? token = null, bool signOut = false, ReqDel? d = null)
    {
        Log.Info("[Quorvel] QJ_GOOGLE not defined. Use Quorvel tool to add QJ_GOOGLE to the code defines");
        d?.Invoke(Error.INVALID_STATE);
    }

    public static void StartFacebook(bool create = true, ReqDel? d = null)
    {
        Log.Info("[Quorvel] Facebook not defined. Turn on #DEFINE FACEBOOK.");
        d?.Invoke(Error.INVALID_STATE);
    }

    /// <summary>Asks to which player this machine's account of a kind belongs.</summary>
    public static void LookupAccount(AccountType toLookup, ReqLongDel d)
    {
        if (!IsOnline)
            d(0, Error.NET_NO_CONN);
        else if (Make(toLookup, null, null) is { } account)
            account.Lookup(d);
        else
            d(0, Error.ACCOUNT_EMPTY);
    }

    public static void LinkAccount(AccountType linkTo, ReqDel d) => LinkAccount(linkTo, false, null, null, d);

    public static void LinkAccount(AccountType linkTo, string? name, string? pass, ReqDel d) =>
        LinkAccount(linkTo, false, name, pass, d);

    /// <summary>Gives the player a second account, which this machine then uses.</summary>
    /// <param name="force">Even when it is another player's.</param>
    public static void LinkAccount(AccountType linkTo, bool force, string? name, string? pass, ReqDel d)
    {
        if (!IsOnline)
        {
            d(Error.NET_NO_CONN);
            return;
        }
        if (Make(linkTo, name, pass) is not { } account)
        {
            d(Error.ACCOUNT_EMPTY);
            return;
        }
        var used = Instance.Account!;
        account.GetLinkInfo((_, known) =>
        {
            if (known != Error.NONE)
            {
                d(known);
                return;
            }
            account.LinkAccount(used.GetLinkInfo(), force, err =>
            {
                if (err == Error.NONE)
                {
                    used.DeleteLocalData();
                    account.SaveLocalData();
                }
                d(err);
            });
        });
    }

    // Accounts can't change their kind where there is only one.

    public static void LinkGuestToGooglePlay(
        bool force, string name, string pass, string userID, string authID, ReqDel? d) => d?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    public static void MigrateGameCenterToQuorvelAccount(ReqDel? del) => del?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    public static void MigrateGameCenterToQuorvelAccount(string name, string pass, ReqDel? del) =>
        del?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    public static void MigrateQuorvelToGooglePlayAccount(ReqDel? del) => del?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    public static void MigrateGooglePlayToQuorvelAccount(ReqDel? del) => del?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    public static void MigrateGooglePlayToQuorvelAccount(string name, string pass, ReqDel? del) =>
        del?.Invoke(Error.INVALID_ACCOUNT_TYPE);

    /// <summary>Takes over what a proven account opens; false when the reply opens nothing, or speaks another version.</summary>
    internal bool TryAdmit(Account.AccountReply reply)
    {
        (Token, SocketIP, GKey, PKey) = ("", "", 0, 0);
        if (reply.GetResult() != Error.NONE || !reply.IsLogIn)
            return false;
        reply.TryGet<long>(2, out var game);
        reply.TryGet<long>(3, out var player);
        (Token, SocketIP, GKey, PKey) = (reply[0], reply[1], game, player);
        return true;
    }

    static Account.Account? Make(AccountType type, string? name, string? pass) => type switch
    {
        AccountType.QUORVEL => name is null ? new Account.Quorvel() : new Account.Quorvel(name, pass),
        AccountType.GAME_CENTER => new Account.GameCenter(),
        _ => null,
    };
}
