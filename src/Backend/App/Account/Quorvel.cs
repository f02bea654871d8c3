namespace Quorvel.App.Account;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// An account of a name and a password. A guest's were made up here, so this machine has the only copy: it lies in the secure
/// storage and nowhere else.
/// </summary>
public sealed class Quorvel : Account
{
    const string SaltKey = "quorvel_M1", CipherKey = "quorvel_M2", NameKey = "quorvel_M3", PassKey = "quorvel_M4";
    const int SaltLength = 64;

    /// <summary>The account that was used last.</summary>
    public Quorvel() => LoadLocalData();

    public Quorvel(string? name, string? pass) => (Name, Pass) = (name, pass);

    public string? Name { get; private set; }

    public string? Pass { get; private set; }

    /// <summary>Whether there are some, even if they can't be read any more.</summary>
    public static bool HasCredentials => Vault.IsLost || Vault.Get(NameKey) is not null;

    static SecureStorage Vault => SecureStorage.Current;

    public static void ForgetCredentials() => Vault.Delete(SaltKey, CipherKey, NameKey, PassKey);

    public override AccountType GetAccountType() => AccountType.QUORVEL;

    public override string GetAccountKey() => Name ?? "";

    public override string GetLinkInfo() => $$"""{"type":0,"name":{{Json(Name)}},"pass":{{Json(Pass)}}}""";

    public override void Start(ReqDel del)
    {
        Log.Info("[Tavrin VDX Account Quorvel] Authorization Started.");
        if (string.IsNullOrEmpty(Name))
            LoadLocalData();
        if (string.IsNullOrEmpty(Name) || string.IsNullOrEmpty(Pass))
        {
            Log.Error("[Tavrin VDX Account Quorvel] Authorization Failed:  Null username and/or password");
            del(Error.INVALID_STATE);
            return;
        }
        Post(Create ? "create" : "validate", GetLinkInfo(), Answer);

        void Answer(AccountReply? reply, Error err)
        {
            if (reply is not null && !Manager.Instance.TryAdmit(reply) && err == Error.NONE)
                err = Error.SDK_PROTOCOL_OUT_OF_DATE;
            if (err == Error.NONE)
            {
                Log.Info("[Tavrin VDX Account Quorvel] Authorization Success");
                // Only now: what was refused must not replace credentials that nobody else has.
                err = Keep();
                // A service that has lost the account by the next time must not make another one in silence.
                Create = false;
            }
            else
            {
                Log.Error($"[Tavrin VDX Account VDX] Authorization Failed:  Error {err.Name()}");
            }
            del(err);
        }
    }

    /// <summary>Makes this account one of the player who was given the code on another machine.</summary>
    public void linkToken(string code, ReqDel d)
    {
        Log.Error("[Tavrin VDX Account VDX] LinkToken Started");
        var body = $$"""{"type":0,"name":{{Json(Name)}},"pass":{{Json(Pass)}}, "code":{{Json(code)}}}""";
        Post("useLinkToken", body, (reply, err) =>
        {
            var isRefused = reply?.IsRefusal == true;
            Log.Error("[Tavrin VDX Account VDX] LinkToken "
                + (isRefused ? "Failed By Server" : err == Error.NONE ? "Success" : $"Failed With Error: {err.Name()}"));
            d(isRefused ? Error.PLAYER_LOGIN_FAILED : err);
        });
    }

    /// <summary>Asks for a code by which another machine's account becomes one of this player.</summary>
    public void genCode(ReqStringDel d)
    {
        Log.Error("[Tavrin VDX Account VDX] GenCode started");
        Post("genLinkToken", GetLinkInfo(), (reply, err) =>
        {
            Log.Error($"[Tavrin VDX Account VDX] GenCode {(err == Error.NONE ? "Success" : "Failed")}");
            d(err == Error.NONE ? reply![1] : "", reply?.IsRefusal == true ? Error.INVALID_ACCOUNT : err);
        });
    }

    public override void SaveLocalData()
    {
        var (salt, key) = (Crypto.SaltGen(SaltLength), Crypto.SaltGen(SaltLength));
        Vault.Set(
            (SaltKey, salt),
            (CipherKey, key),
            (NameKey, Crypto.Encrypt(Name ?? "", key, salt)),
            (PassKey, Crypto.Encrypt(Pass ?? "", key, salt)));
        base.SaveLocalData();
    }

    /// <summary>Whoever plays on with an account that could not be kept loses it with the end of the game.</summary>
    Error Keep()
    {
        try
        {
            SaveLocalData();
            return Error.NONE;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Tavrin VDX Account Quorvel] The account can't be kept: {error.Message}");
            var kept = new Quorvel();
            return (kept.Name, kept.Pass) == (Name, Pass) ? Error.NONE : Error.DEVICE_UNABLE_TO_WRITE_DATA;
        }
    }

    public override void LoadLocalData()
    {
        if (Vault.Get(SaltKey) is { } salt && Vault.Get(CipherKey) is { } key)
            (Name, Pass) = (Read(NameKey), Read(PassKey));

        string? Read(string place) => Vault.Get(place) is { } text ? Crypto.Decrypt(text, key, salt) : null;
    }

    public override void DeleteLocalData()
    {
        ForgetCredentials();
        base.DeleteLocalData();
    }
}
