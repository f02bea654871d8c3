namespace Quorvel.Extension;

using System.Globalization;
using Quorvel.App;
using Account = Quorvel.App.Account.Account;

/// <summary>An account that has logged in on this machine.</summary>
public class LoginRecord
{
    const char BetweenRecords = '~', BetweenParts = '<';

    static readonly Dictionary<AccountType, string> codes = new()
    {
        [AccountType.QUORVEL] = "tvdx",
        [AccountType.GAME_CENTER] = "appl",
        [AccountType.GOOGLE] = "goog",
        [AccountType.FACEBOOK] = "face",
    };

    /// <summary>The key of its player.</summary>
    public long Key { get; internal set; }

    public virtual AccountType Type => AccountType.QUORVEL;

    /// <summary>What the account proves itself with, as it is stored.</summary>
    protected virtual string? Meta => null;

    public static LoginRecord? Create(AccountType type) => type switch
    {
        AccountType.QUORVEL => LoginRecordVDX.CreateFromCache(),
        AccountType.GOOGLE => LoginRecordGooglePlay.CreateFromCache(),
        AccountType.FACEBOOK => new LoginRecordFacebook(),
        _ => null,
    };

    public static LoginRecord? Create(long key, Account acc) => acc switch
    {
        App.Account.GameCenter => new LoginRecordGameCenter(acc.GetAccountKey()) { Key = key },
        App.Account.Quorvel account => new LoginRecordVDX(account.Name, account.Pass) { Key = key },
        _ => null,
    };

    public static string EncodeList(IEnumerable<LoginRecord> records) =>
        string.Join(BetweenRecords, records.Select(record => record.Encode()));

    public static List<LoginRecord> DecodeList(string? data) =>
        [.. (data ?? "").Split(BetweenRecords).Select(Decode).OfType<LoginRecord>()];

    /// <summary>None when the text is no record.</summary>
    public static LoginRecord? Decode(string data)
    {
        if (data.Split(BetweenParts) is not [var key, var type, var meta]
            || !long.TryParse(key, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var player))
            return null;
        LoginRecord? record = ToAccountType(type) switch
        {
            AccountType.QUORVEL => LoginRecordVDX.Create(meta),
            AccountType.GAME_CENTER => LoginRecordGameCenter.Create(meta),
            AccountType.GOOGLE => LoginRecordGooglePlay.Create(meta),
            _ => null,
        };
        record?.Key = player;
        return record;
    }

    public static AccountType ToAccountType(string code) => codes.FirstOrDefault(known => known.Value == code).Key;

    public static string ToStringCode(AccountType type) => codes.GetValueOrDefault(type, codes[AccountType.QUORVEL]);

    public string Encode() => Meta is null
        ? ""
        : string.Create(CultureInfo.InvariantCulture, $"{Key}{BetweenParts}{ToStringCode(Type)}{BetweenParts}{Meta}");

    /// <summary>Begins a session with it.</summary>
    public virtual void Launch(ReqDel del) => del(Error.NOT_IMPLEMENTED);

    /// <summary>Whether both are the same account, proven by the same.</summary>
    public bool CheckEqual(LoginRecord? b) => Meta is not null && b is not null && (Type, Meta) == (b.Type, b.Meta);
}

/// <summary>An account of a name and a password.</summary>
public sealed class LoginRecordVDX(string? name, string? pass) : LoginRecord
{
    const int ShortestName = 5, ShortestPassword = 5;
    const char BetweenCredentials = '>';

    /// <summary>They keep the parts of a record apart, and those of the service's answer.</summary>
    const string Separators = ",~<>";

    public string? Name { get; private set; } = name;

    public string? Pass { get; private set; } = pass;

    protected override string Meta => $"{Name}{BetweenCredentials}{Pass}";

    public static LoginRecordVDX CreateFromCache()
    {
        var account = new App.Account.Quorvel();
        return new LoginRecordVDX(account.Name, account.Pass);
    }

    public static LoginRecordVDX? Create(string meta) =>
        meta.Split(BetweenCredentials) is [var name, var pass] ? new LoginRecordVDX(name, pass) : null;

    public bool IsGuest() => Name?.Contains("GuestUser-", StringComparison.Ordinal) == true;

    /// <summary>Whether the service would look at them at all.</summary>
    public bool LocalValidate() =>
        Name?.Length >= ShortestName && Pass?.Length >= ShortestPassword && Pass != Name
        && (Name + Pass).AsSpan().IndexOfAny(Separators) < 0;

    public override void Launch(ReqDel del) => Manager.StartQuorvel(Name, Pass, LoginManager.Instance.DefaultToCreate, err =>
    {
        if (err == Error.NONE && Manager.Instance.Account is App.Account.Quorvel account)
            (Name, Pass, Key) = (account.Name, account.Pass, Manager.LocalPlayer!.Key);
        del(err);
    });
}

public sealed class LoginRecordGameCenter(string id) : LoginRecord
{
    public string ID { get; } = id;

    public override AccountType Type => AccountType.GAME_CENTER;

    protected override string Meta => ID;

    public static LoginRecordGameCenter? Create(string meta) => meta.Length > 0 ? new LoginRecordGameCenter(meta) : null;

    public override void Launch(ReqDel del) => Manager.StartGameCenter(LoginManager.Instance.DefaultToCreate, del);
}

public sealed class LoginRecordGooglePlay(string id) : LoginRecord
{
    public string ID { get; } = id;

    public override AccountType Type => AccountType.GOOGLE;

    protected override string Meta => ID;

    public static LoginRecord CreateFromCache() => new LoginRecordVDX(null, null);

    public static LoginRecordGooglePlay? Create(string meta) => meta.Length > 0 ? new LoginRecordGooglePlay(meta) : null;

    public override void Launch(ReqDel del) => Manager.StartGooglePlay(LoginManager.Instance.DefaultToCreate, d: del);
}

public sealed class LoginRecordFacebook : LoginRecord;
