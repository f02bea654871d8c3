namespace Quorvel.App;

using Kelvarn.Documents;
using Quorvel.Utils;

public interface IMailboxDelegate
{
    void OnMailReceived(InfoMailHead head);

    /// <summary>A mail was deleted, or lived its time.</summary>
    void OnMailRemoved(long mailKey);

    /// <summary>The whole mailbox came anew.</summary>
    void OnMailUpdated();
}

/// <summary>A mail that was opened. Its head is missing when it left the mailbox meanwhile.</summary>
/// <param name="Data">The document that came with it.</param>
public sealed record Mail(InfoMailHead? Header, string? Message, object? Data)
{
    public string? Subject => Header?.Title;
}

/// <summary>
/// The player's mail: the heads of all, in the order in which they came. What a mail says is fetched when it is opened.
/// </summary>
public sealed class Mailbox : Notifier<IMailboxDelegate>, Protocol.IMailboxDelegate
{
    // What the data driver is told that the documents of a mail are about.
    public const string ExecuteType = "execute";
    public const string BodyDataType = "body_data";

    public Mailbox(InfoMailbox info)
    {
        Info = info;
        Protocol.Register(this);
    }

    public delegate void MailReadDel(Mail? mail, Error err);

    public InfoMailbox Info { get; internal set; }

    static Protocol.Mailbox Protocol => Manager.Instance.ProtoMailbox;

    /// <summary>Fetches all heads anew. The listeners aren't told.</summary>
    public void Sync(ReqDel? callback) => Protocol.RequestLoad((box, err) =>
    {
        if (err == Error.NONE)
            Info = box ?? Info;
        callback?.Invoke(err);
    });

    public void Read(long mailKey, MailReadDel? callback) => ReadRaw(mailKey, (message, document, err) =>
        callback?.Invoke(err == Error.NONE ? new Mail(GetMail(mailKey), message, document) : null, err));

    /// <summary>Fetches what any mail says, and the document that came with it.</summary>
    public static void ReadRaw(long mailKey, Action<string?, object?, Error> callback) =>
        Protocol.RequestMailBody(mailKey, (message, data, err) =>
            callback(message, Manager.Driver.Deserialize(Category.MAILBOX, BodyDataType, data), err));

    // The answer takes the mail out of the list, and it only comes when somebody waits for it.
    public void Delete(long mailKey, ReqDel? callback) => Protocol.RequestDelete(mailKey, callback ?? (_ => { }));

    /// <param name="to">The key of the player who gets it.</param>
    public void Send(
        long to, string? title, string? message, byte[]? data, int expires, IReadOnlyList<string>? tags, ReqDel? callback) =>
        Protocol.RequestSend(to, title, message, data, expires, tags, callback);

    /// <summary>Has the service do what the mail is there for, such as handing over a reward. The mail is gone with it.</summary>
    public void Execute(long mailKey, IDocument? data = null) => Execute<object>(mailKey, data, null);

    public void Execute<T>(long mailKey, ReqTypeDel<T>? callback) => Execute(mailKey, null, callback);

    public void Execute<T>(long mailKey, IDocument? data, ReqTypeDel<T>? callback)
    {
        var head = GetMail(mailKey);
        RemoveMail(mailKey);
        ExecuteRaw<T>(mailKey, data, (result, err) =>
        {
            if (head is not null && err is not (Error.NONE or Error.NOT_FOUND))
                PutBack(head);
            callback?.Invoke(result, err);
        });
    }

    /// <summary>Executes a mail without a look at the mailbox, and takes over what that changes about the player.</summary>
    public static void ExecuteRaw<T>(long mailKey, IDocument? data, ReqTypeDel<T> callback) =>
        Protocol.RequestExecute(mailKey, Manager.Driver.Serialize(data), (player, props, profile, groups, areas, result, err) =>
        {
            if (err != Error.NONE)
            {
                callback(default, err);
                return;
            }
            var isChanged = Manager.LocalPlayer?.Update(player, props, profile, groups, areas) == true;
            callback(Manager.Driver.Deserialize<T>(Category.MAILBOX, ExecuteType, result), Error.NONE);
            if (isChanged)
                Manager.LocalPlayer?.OnNotifyUpdate();
        });

    public InfoMailHead? GetMail(long mailKey) => Info.Mail.FirstOrDefault(head => head.MailKey == mailKey);

    /// <summary>Takes a head out of the list. Nobody is told.</summary>
    public void RemoveMail(long mailKey)
    {
        if (GetMail(mailKey) is { } gone)
            Info = Info with { Mail = [.. Info.Mail.Where(head => !ReferenceEquals(head, gone))] };
    }

    public void OnMailReceived(InfoMailHead header)
    {
        Info = Info with { Mail = [.. Info.Mail, header] };
        Notify(listener => listener.OnMailReceived(header));
    }

    public void OnMailExpired(long mailKey)
    {
        RemoveMail(mailKey);
        Notify(listener => listener.OnMailRemoved(mailKey));
    }

    public void OnMailDeleted(long mailKey) => OnMailExpired(mailKey);

    /// <summary>A mail that did nothing is there again, among those of its time.</summary>
    void PutBack(InfoMailHead head)
    {
        if (GetMail(head.MailKey) is not null)
            return;
        var earlier = Info.Mail.TakeWhile(other => other.Received <= head.Received).Count();
        Info = Info with { Mail = [.. Info.Mail.Take(earlier), head, .. Info.Mail.Skip(earlier)] };
    }
}
