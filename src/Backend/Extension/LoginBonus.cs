namespace Quorvel.Extension.LoginBonus;

using Quorvel.App;

/// <summary>The reward for coming back each day. It comes as a mail.</summary>
public static class Daily
{
    const string tagKey = "lib_login_daily";

    public static InfoMailHead? FindFirstLoginMail() =>
        Manager.LocalMailbox?.Info.Mail.FirstOrDefault(head => head.Tags?.Contains(tagKey) == true);

    public static bool IsAvailable() => FindFirstLoginMail() is not null;

    public static void Claim<T>(ReqTypeDel<T>? callback)
    {
        if (FindFirstLoginMail() is { } mail)
            Manager.LocalMailbox!.Execute(mail.MailKey, callback);
        else
            callback?.Invoke(default, Error.NOT_FOUND);
    }
}
