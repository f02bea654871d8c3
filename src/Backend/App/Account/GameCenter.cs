namespace Quorvel.App.Account;

using System.Text.Json;

/// <summary>An account of the platform's own game service. There is none here, so nobody can log in by it.</summary>
public sealed class GameCenter : Account
{
    public string PlayerID { get; init; } = "";

    public string BundleID { get; init; } = "";

    public string Salt { get; init; } = "";

    public long Timestamp { get; init; }

    public string Signature { get; init; } = "";

    public string PublicKeyURL { get; init; } = "";

    public override void Start(ReqDel del) => del(Error.ACCOUNT_EMPTY);

    public override AccountType GetAccountType() => AccountType.GAME_CENTER;

    public override string GetAccountKey() => PlayerID;

    public override string GetLinkInfo() => JsonSerializer.Serialize(new
    {
        type = (int)GetAccountType(),
        id = PlayerID,
        bundleID = BundleID,
        salt = Salt,
        time = Timestamp,
        pword = Signature,
        publicKeyUrl = PublicKeyURL,
    });
}
