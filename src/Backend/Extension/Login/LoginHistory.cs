namespace Quorvel.Extension;

using Kelvarn.Engine;

/// <summary>
/// The accounts that have logged in on this machine, the latest last. They are kept with the other credentials.
/// </summary>
public sealed class LoginHistory
{
    const string Key = "TAVRIN_VDX_LOGIN_HISTORY";

    List<LoginRecord> log = [];

    public IReadOnlyList<LoginRecord> Log
    {
        get => log;
        set => Store(log = [.. value]);
    }

    /// <summary>Setting it moves the account to the end, or adds it there.</summary>
    public LoginRecord? Last
    {
        get => log.LastOrDefault();
        set => Log = [.. log.Where(record => record != value), value!];
    }

    public static bool HasCachedHistory() => SecureStorage.Current.Get(Key) is not null;

    public static LoginHistory Load() => new() { log = LoginRecord.DecodeList(SecureStorage.Current.Get(Key)) };

    public static void Store(List<LoginRecord> records) => Store(LoginRecord.EncodeList(records));

    public static void Store(string records) => SecureStorage.Current.Set(Key, records);
}
