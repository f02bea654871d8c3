namespace Quorvel.App.Account;

using System.Text;
using System.Text.Json;
using Kelvarn;
using Kelvarn.Backend;
using Kelvarn.Engine;

/// <summary>An account, by which the service knows a player. Each kind proves itself in its own way.</summary>
public class Account
{
    const string KindKey = "quorvel_1";
    const int UsualPort = 443;

    public delegate void ReqLinkInfo(string linkInfo, Error err);

    /// <summary>Whether the service may make the account when it doesn't know it.</summary>
    public bool Create { get; set; }

    /// <summary>The kind of the account that was used last on this machine.</summary>
    public static AccountType CachedType => (AccountType)Store.GetInt(KindKey);

    static Preferences Store => Preferences.Current;

    /// <summary>Whether somebody has played here. The preferences alone may be lost, and so may the credentials.</summary>
    public static bool HasCachedAccount() => Store.Has(KindKey) || Quorvel.HasCredentials;

    /// <summary>The account that was used last on this machine, none when it can't be used here.</summary>
    public static Account? BuildFromCache() => !HasCachedAccount() ? null : CachedType switch
    {
        AccountType.QUORVEL => new Quorvel(),
        AccountType.GAME_CENTER => new GameCenter(),
        _ => null,
    };

    public static void SetAccountType(AccountType type)
    {
        Store.SetInt(KindKey, (int)type);
        Store.Save();
    }

    /// <summary>Proves the account. The session then knows the way to its socket.</summary>
    public virtual void Start(ReqDel del) => Respond(Error.INVALID_ACCOUNT_TYPE, del);

    public virtual AccountType GetAccountType() => AccountType.QUORVEL;

    public virtual string GetAccountKey() => "";

    /// <summary>The account as the service wants it described, in JSON.</summary>
    public virtual string GetLinkInfo() => "";

    public virtual void GetLinkInfo(ReqLinkInfo del) => del("", Error.ACCOUNT_EMPTY);

    public virtual void DeleteLocalData()
    {
        Store.Delete(KindKey);
        Store.Save();
    }

    public virtual void SaveLocalData() => SetAccountType(GetAccountType());

    public virtual void LoadLocalData()
    {
    }

    /// <summary>Asks which player the account belongs to.</summary>
    public void Lookup(ReqLongDel del) => Post("lookup", GetLinkInfo(), (reply, err) =>
    {
        var key = 0L;
        if (err == Error.NONE && !reply!.TryGet(1, out key))
            err = Error.SDK_PROTOCOL_OUT_OF_DATE;
        del(key, err);
    });

    /// <summary>Makes this account one of the player whose other account is described.</summary>
    /// <param name="force">Even when it is another player's.</param>
    public void LinkAccount(string srcInfo, bool force, ReqDel d)
    {
        Log.Error($"Linking account from {GetAccountType()}");
        var body = $$"""{"src":{{srcInfo}},"force":{{(force ? "true" : "false")}},"dst":{{GetLinkInfo()}}}""";
        Post("link", body, (reply, err) => d(err == Error.NONE && !reply!.IsLogIn ? Error.SDK_PROTOCOL_OUT_OF_DATE : err));
    }

    public void Respond(Error err, ReqDel? del) => del?.Invoke(err);

    protected static string Json(string? text) => JsonSerializer.Serialize(text ?? "");

    /// <summary>Asks the account service. A refusal comes with its error; no reply at all is none.</summary>
    protected static void Post(string operation, string body, Action<AccountReply?, Error> answer)
    {
        var place = $"/auth/api/{Manager.GameID}/{Manager.StageID}/{Manager.ClientBuild}/".ToLowerInvariant() + operation;
        var address = ServiceLocation.Current.Address;
        // Strangers may do less, and wait longer.
        var invitation = address?.Invitation is { Length: > 0 } shown ? shown : null;
        Transport.Http.Post(
            $"https://{Manager.ServerIP}", address?.Port ?? UsualPort, place, Encoding.UTF8.GetBytes(body), Answer, invitation);

        void Answer(byte[]? data, Error err)
        {
            var reply = err == Error.NONE ? new AccountReply(Encoding.UTF8.GetString(data ?? [])) : null;
            answer(reply, reply?.GetResult() ?? err);
        }
    }
}
