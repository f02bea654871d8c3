/*
 * Opens and deletes mail, singly or in bulk. A single mail goes through the mailbox: OpenMail
 * picks ReadMail or ExecuteMail by the mail's Read flag, and DeleteMail removes it there before it
 * sends a request about the cache. Bulk work is one request for the whole list, followed by
 * Reload, which syncs the local mailbox before the caller hears of success. The combined methods
 * chain these steps, so deletion starts only after opening has succeeded. Any failing step ends
 * the chain and reports the error's text.
 */
namespace Kelvarn.Systems;

using System.Globalization;
using Kelvarn.Mail;
using Quorvel;
using Quorvel.App;
using Mail = Kelvarn.Player.Mail;

/// <summary>Opening and deleting mail.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Reads what a mail says that was opened before.</summary>
    public void ReadMail<T>(long mailKey, ReqTypeDel<T> del) => Manager.Instance.ProtoMailbox.RequestMailBody(
        mailKey,
        (_, data, error) => del(
            error == Error.NONE ? Manager.Driver.Deserialize<T>(Category.MAILBOX, "body_data", data) : default, error));

    /// <summary>Opens a mail for the first time. What it brings is the player's from then on.</summary>
    public void ExecuteMail<T>(long mailKey, ReqTypeDel<T> del) => Manager.Instance.ProtoMailbox.RequestExecute(
        mailKey, (player, props, profile, groups, areas, result, error) =>
        {
            if (error != Error.NONE)
            {
                // Returns before the player is touched, so a failed opening changes nothing here.
                del(default, error);
                return;
            }
            // Takes over the player documents that came with the reply. Comparing with true makes
            // a missing local player count as unchanged.
            var isChanged = Manager.LocalPlayer?.Update(player, props, profile, groups, areas) == true;
            var content = Manager.Driver.Deserialize<T>(Category.MAILBOX, "execute", result);
            if (isChanged)
                Manager.LocalPlayer?.OnNotifyUpdate();
            // Comes last, so listeners to the player's update are told before the caller gets the
            // content.
            del(content, Error.NONE);
        });

    public void OpenMail(Mail mail, Action<MsgPackMap?> successCallback, Action<string> errorCallback)
    {
        // The flag decides whether the mail is executed: a read mail only has its body fetched, an
        // unread one is executed and may change the player.
        if (mail.Read)
            ReadMail<MsgPackMap>(mail.MailKey, Answer);
        else
            ExecuteMail<MsgPackMap>(mail.MailKey, Answer);

        // Shared by both ways of opening; it splits the one content-and-error callback into the
        // caller's two. Content can be null even on success.
        void Answer(MsgPackMap? content, Error error)
        {
            if (error == Error.NONE)
                successCallback(content);
            else
                errorCallback(error.Name());
        }
    }

    public void DeleteMail(Mail mail, Action successCallback, Action<string> errorCallback)
    {
        if (Manager.LocalMailbox is not { } mailbox)
        {
            errorCallback(Error.NOT_FOUND.Name());
            return;
        }
        // The mailbox goes first, by MailKey; only when it succeeds does the request go out, by
        // MailId. An error from that second step therefore reaches the caller after the mailbox
        // has deleted the mail.
        mailbox.Delete(mail.MailKey, error =>
        {
            if (error == Error.NONE)
                SendRequest(new DeleteMailFromCache(mail.MailId), _ => successCallback(), errorCallback);
            else
                errorCallback(error.Name());
        });
    }

    /// <summary>
    /// The content is held back until the mail is deleted, so successCallback means that both were
    /// done.
    /// </summary>
    public void OpenAndDeleteMail(Mail mail, Action<MsgPackMap?> successCallback, Action<string> errorCallback) =>
        OpenMail(mail, content => DeleteMail(mail, () => successCallback(content), errorCallback), errorCallback);

    /// <param name="successCallback">Gets what each mail says, by its key.</param>
    public void OpenMails(
        IReadOnlyList<Mail> mails, Action<IReadOnlyDictionary<long, MsgPackMap>> successCallback, Action<string> errorCallback) =>
        SendRequest(
            new OpenMails([.. KeysOf(mails, isRead: true)], [.. KeysOf(mails, isRead: false)]),
            contents => Reload(
                () => successCallback(contents
                    .Select(content => (
                        IsKey: long.TryParse(content.Key, CultureInfo.InvariantCulture, out var key), Key: key,
                        Content: content.Value.ToObject() as MsgPackMap))
                    .Where(content => content is { IsKey: true, Content: not null })
                    .ToDictionary(content => content.Key, content => content.Content!)),
                errorCallback),
            errorCallback);

    /// <summary>
    /// Pairs each MailKey with its MailId. The same mail twice in the list makes ToDictionary throw
    /// before anything is sent.
    /// </summary>
    public void DeleteMails(IReadOnlyList<Mail> mails, Action successCallback, Action<string> errorCallback) => SendRequest(
        new DeleteMails(mails.ToDictionary(mail => mail.MailKey, mail => mail.MailId)),
        _ => Reload(successCallback, errorCallback),
        errorCallback);

    /// <summary>
    /// Syncs the mailbox twice, once after opening and once after deleting.
    /// </summary>
    public void OpenAndDeleteMails(
        IReadOnlyList<Mail> mails, Action<IReadOnlyDictionary<long, MsgPackMap>> successCallback, Action<string> errorCallback) =>
        OpenMails(mails, contents => DeleteMails(mails, () => successCallback(contents), errorCallback), errorCallback);

    /// <summary>
    /// OpenMails calls this with true and with false, which puts each mail in just one list. Keys
    /// 5, 6 and 7 with Read true, false, true give 5 and 7, then 6.
    /// </summary>
    static IEnumerable<long> KeysOf(IEnumerable<Mail> mails, bool isRead) =>
        mails.Where(mail => mail.Read == isRead).Select(mail => mail.MailKey);

    /// <summary>The mailbox isn't told of what happens to many mails at once.</summary>
    static void Reload(Action successCallback, Action<string> errorCallback)
    {
        if (Manager.LocalMailbox is not { } mailbox)
        {
            // The service has already done its work by now; the error only says that there is no
            // local mailbox to sync.
            errorCallback(Error.NOT_FOUND.Name());
            return;
        }
        mailbox.Sync(error =>
        {
            if (error != Error.NONE)
            {
                errorCallback(error.Name());
                return;
            }
            // The caller goes first and PlayerSystem is told of the mail afterwards. Neither
            // happens when the sync fails.
            successCallback();
            PlayerSystem.Instance.OnMailUpdated();
        });
    }
}
