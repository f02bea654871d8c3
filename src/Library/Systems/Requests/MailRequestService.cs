/*
 * Executes, reads, deletes and syncs the player's mail. The ordinary methods work on the local
 * mailbox and first fetch it with FindMailbox, which reports an error itself when there is none.
 * The raw ones call static methods of Mailbox and need no local mailbox. Answers come back through
 * handlers made by End, named after the mail's key.
 */
namespace XKCore;

using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Kelvarn;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;

public interface IMailRequestService
{
    void ExecuteMail(long mailKey, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void ReadMail(long mailKey, Action<Mail?>? successCallback, Action<string>? errorCallback);

    void ExecuteMailRaw(long mailKey, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void ReadMailRaw(long mailKey, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void DeleteMail(long mailKey, Action? successCallback, Action<string>? errorCallback);

    void SyncMail(Action? successCallback, Action<string>? errorCallback);
}

/// <summary>What is done with the player's mail. The raw requests leave the mailbox of this client as it is.</summary>
public sealed class MailRequestService(RequestSystem.QuorvelErrorHandler errorHandler)
    : RequestService(RequestServiceType.Mail, errorHandler), IMailRequestService
{
    /// <summary>
    /// Both names are taken from Mailbox, so they can't drift apart from what the library uses.
    /// </summary>
    public const string MAIL_REQUEST_EXECUTE_KEY = Mailbox.ExecuteType;
    public const string MAIL_REQUEST_BODY_DATA_KEY = Mailbox.BodyDataType;

    /// <summary>Has the service do what the mail is there for.</summary>
    public void ExecuteMail(
        long mailKey, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // No else is needed: when FindMailbox returns false, it has already dealt with
        // errorCallback.
        if (FindMailbox(Name(mailKey), errorCallback, out var mailbox))
            mailbox.Execute(mailKey, args, End(Name(mailKey), "", successCallback, errorCallback));
    }

    public void ReadMail(long mailKey, Action<Mail?>? successCallback, Action<string>? errorCallback)
    {
        if (FindMailbox(Name(mailKey), errorCallback, out var mailbox))
            mailbox.Read(mailKey, End(Name(mailKey), "", successCallback, errorCallback).Invoke);
    }

    /// <summary>
    /// Goes without FindMailbox, so a missing local mailbox doesn't stop it here.
    /// </summary>
    public void ExecuteMailRaw(
        long mailKey, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback) =>
        Mailbox.ExecuteRaw(mailKey, args, End(Name(mailKey), "", successCallback, errorCallback));

    /// <summary>
    /// The data arrives untyped. Anything but a map turns into null through the cast, and without
    /// an error successCallback has to expect that.
    /// </summary>
    public void ReadMailRaw(long mailKey, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback) =>
        Mailbox.ReadRaw(mailKey, (_, data, error) =>
            End<MsgPackMap>(Name(mailKey), "", successCallback, errorCallback)(data as MsgPackMap, error));

    public void DeleteMail(long mailKey, Action? successCallback, Action<string>? errorCallback)
    {
        if (FindMailbox(Name(mailKey), errorCallback, out var mailbox))
            mailbox.Delete(mailKey, End(Name(mailKey), "", successCallback, errorCallback));
    }

    /// <summary>Fetches the heads of all mails anew.</summary>
    public void SyncMail(Action? successCallback, Action<string>? errorCallback)
    {
        // This concerns no single mail, so the request has no key to be named by.
        if (FindMailbox("", errorCallback, out var mailbox))
            mailbox.Sync(End("", "", successCallback, errorCallback));
    }

    /// <summary>
    /// The invariant culture keeps the name the same on each machine: the key -42 gives "-42"
    /// whatever minus sign the local settings use.
    /// </summary>
    static string Name(long mailKey) => mailKey.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// True means that mailbox is set. On false the failure has been reported as
    /// GAME_SERVER_UNAVAILABLE, so callers just stop and must not report it again.
    /// </summary>
    bool FindMailbox(string request, Action<string>? errorCallback, [NotNullWhen(true)] out Mailbox? mailbox)
    {
        mailbox = Manager.LocalMailbox;
        if (mailbox is null)
            Fail(request, Error.GAME_SERVER_UNAVAILABLE, errorCallback);
        return mailbox is not null;
    }
}
