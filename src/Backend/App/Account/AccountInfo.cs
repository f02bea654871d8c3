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

/// <summary>The accounts that this player can choose from. With no store in a cloud that is the one of this machine.</summary>
public static class IOSiCloudPlayerAccountHandler
{
    const string PlayerNameKey = "LOCAL_USERNAME_KEY";

    public static AccountInfo? GetCurrentQuorvelAccount()
    {
        if (!Manager.HasCachedAccount() || Manager.CachedAccountType() != AccountType.QUORVEL)
            return null;
        var account = new Quorvel.App.Account.Quorvel();
        if (string.IsNullOrEmpty(account.Name) || string.IsNullOrEmpty(account.Pass))
            return null;
        // The player's name is kept behind that of the account it belongs to.
        var known = Preferences.Current.GetString(PlayerNameKey);
        var playerName = known.StartsWith(account.Name, StringComparison.Ordinal) ? known[account.Name.Length..] : null;
        return new AccountInfo(account.Name, account.Pass, playerName) { AccType = AccountInfo.Type.LOCAL };
    }

    public static IReadOnlyList<AccountInfo> GetAccounts() => GetCurrentQuorvelAccount() is { } account ? [account] : [];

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
        Preferences.Current.SetString(PlayerNameKey, account.Name + name);
    }
}
