namespace Kelvarn.Backend;

using Kelvarn.Engine;
using Quorvel;
using Quorvel.App;

/// <summary>An account as players choose among several.</summary>
public sealed class AccountInfo(string accountName, string password, string? playerName)
{
    public enum Type
    {
        UNKNOWN = 0,
        LOCAL = 1,
        ICLOUD = 2,
        LOCAL_AND_ICLOUD = 3,
    }

    public string AccountName { get; } = accountName;

    public string Password { get; } = password;

    public string PlayerName { get; } = string.IsNullOrEmpty(playerName) ? "Anonymous" : playerName;

    public Type AccType { get; init; }
}

/// <summary>Texts that all devices of a player share. No platform of this game has a place for them, so it keeps none.</summary>
public static class ICloudKV
{
    public static bool Enabled() => false;

    public static IReadOnlyList<string> GetKeys() => [];

    public static IReadOnlyDictionary<string, string>? GetDictionary() => null;

    public static string? GetString(string key) => null;

    public static void SetString(string key, string value) { }

    public static void DeleteKey(string key) { }

    public static void Clear() { }
}

/// <summary>The accounts that this player can choose from: the one of this machine, and those of his other devices.</summary>
public static class IOSiCloudPlayerAccountHandler
{
    const string ACCOUNT_DATA_PREFIX = "account:", ACCOUNT_NAME_PREFIX = "username:", PlayerNameKey = "LOCAL_USERNAME_KEY";

    public static AccountInfo? GetCurrentQuorvelAccount()
    {
        if (!Manager.HasCachedAccount() || Manager.CachedAccountType() != AccountType.QUORVEL)
            return null;
        var account = new Quorvel.App.Account.Quorvel();
        if (string.IsNullOrEmpty(account.Name) || string.IsNullOrEmpty(account.Pass))
            return null;
        // The player's name is kept behind that of the account it belongs to.
        var known = Preferences.Current.GetString(PlayerNameKey);
        var playerName = known.StartsWith(account.Name, StringComparison.Ordinal) ? known[account.Name.Length..] : GetAccountPlayerName(account.Name);
        return new AccountInfo(account.Name, account.Pass, playerName) { AccType = AccountInfo.Type.LOCAL };
    }

    public static IReadOnlyList<AccountInfo> GetAccounts() =>
    [
        .. GetCurrentQuorvelAccount() is { } account ? [account] : Array.Empty<AccountInfo>(),
        .. from key in ICloudKV.GetKeys()
           where key.StartsWith(ACCOUNT_DATA_PREFIX, StringComparison.Ordinal)
           let name = key[ACCOUNT_DATA_PREFIX.Length..]
           select new AccountInfo(name, ICloudKV.GetString(key) ?? "", GetAccountPlayerName(name)) { AccType = AccountInfo.Type.ICLOUD },
    ];

    public static void SaveAccount(string name, string pass) => ICloudKV.SetString(ACCOUNT_DATA_PREFIX + name, pass);

    public static void SaveAccountPlayerName(string accountName, string playerName) =>
        ICloudKV.SetString(ACCOUNT_NAME_PREFIX + accountName, playerName);

    public static string? GetAccountPlayerName(string accountName) => ICloudKV.GetString(ACCOUNT_NAME_PREFIX + accountName);

    /// <summary>Notes the player's name, so that he knows his account by it.</summary>
    public static void PlayerChanged()
    {
        Log.Warning("[iCloud] On Player Changed");
        if (Manager.LocalPlayer is not { IsNameSet: true, Name: { Length: > 0 } name })
            return;
        if (Manager.Instance.Account is not Quorvel.App.Account.Quorvel account)
        {
            Log.Warning("[iCloud] Wrong account type!!!");
            return;
        }
        Log.Warning($"[iCloud] Saving Player Name: {name}");
        SaveAccount(account.Name ?? "", account.Pass ?? "");
        Preferences.Current.SetString(PlayerNameKey, account.Name + name);
        SaveAccountPlayerName(account.Name ?? "", name);
    }
}
