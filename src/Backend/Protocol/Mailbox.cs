/*
 * Loads, sends, deletes and executes the player's mail, and tells listeners when mail comes,
 * expires or goes. Requests get their answers through the callbacks registered in the messages
 * table. A delete has two effects: its callback hears the result, and then WhatIsGone decides
 * whether the listeners hear of it too. Other news comes as mailbox updates, which TellUpdate
 * sorts.
 */
namespace Quorvel.Protocol;

using System.Text;
using Quorvel.Transport;

public interface IMailboxDelegate
{
    void OnMailReceived(InfoMailHead header);

    void OnMailExpired(long mailKey);

    /// <summary>
    /// Also called when the service answers a delete with NOT_FOUND, as the mail is gone either
    /// way.
    /// </summary>
    void OnMailDeleted(long mailKey);
}

/// <summary>The player's mail.</summary>
public sealed class Mailbox(Manager manager) : ProtocolService<IMailboxDelegate>(messages, manager)
{
    /// <summary>
    /// RspMailDelete stands here twice, as a reply and as a push, and Receive serves the callback
    /// first. If deleting mail 42 gives NOT_FOUND, the callback gets that error and the listeners
    /// still get OnMailDeleted(42); after another error they hear nothing. The listeners are told
    /// even when the request had no callback.
    /// </summary>
    static readonly MessageTable<IMailboxDelegate> messages =
        new MessageTable<IMailboxDelegate>("Unhandled MailboxProtocol Error: ", CommType.MAILBOX_START + 1, CommType.MAILBOX_END)
            .Reply<RspMailbox, ReqMailLoadDel>((del, rsp, err) => del(rsp?.Mailbox, err))
            .ReplyWhenDone<RspMailBody, ReqMailBodyDel>((del, rsp, err) => del(rsp?.Body?.Message, rsp?.Body?.Data, err))
            .Reply<RspMailSend, ReqDel>((del, _, err) => del(err))
            .Reply<RspMailDelete, ReqDel>((del, _, err) => del(err))
            .ReplyWhenDone<RspMailExecute, ReqMailExecDel>((del, rsp, err) =>
            {
                // Null when the request failed or the reply has no player; in the second case Data
                // can still be there.
                var player = rsp?.Player;
                del(player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas, rsp?.Data, err);
            })
            .Push<RspMailDelete, long>(WhatIsGone, (listener, mailKey) => listener.OnMailDeleted(mailKey))
            .Push<MsgMailboxUpdate>(TellUpdate);

    public delegate void ReqMailLoadDel(InfoMailbox? box, Error err);

    public delegate void ReqMailBodyDel(string? message, byte[]? data, Error err);

    /// <param name="data">What the mail's action answered, as a document.</param>
    public delegate void ReqMailExecDel(
        InfoPlayer? infoPlayer, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas,
        byte[]? data, Error err);

    public void RequestLoad(ReqMailLoadDel? del) => Send(new ReqMailbox(), del);

    public void RequestMailBody(long mailKey, ReqMailBodyDel? del) => Send(new ReqMailBody(mailKey), del);

    public void RequestSend(
        long to, string? title, string? message, byte[]? data, int expires, IReadOnlyList<string>? tags, ReqDel? del) =>
        Send(new ReqMailSend(to, title, message, data, expires, tags), del);

    /// <summary>
    /// The text goes out as UTF-8 bytes and must not be null, or GetBytes throws before anything is
    /// sent. A bare null for data fits both overloads and doesn't compile without a cast.
    /// </summary>
    public void RequestSend(
        long to, string? title, string? message, string data, int expires, IReadOnlyList<string>? tags, ReqDel? del) =>
        RequestSend(to, title, message, Encoding.UTF8.GetBytes(data), expires, tags, del);

    public void RequestDelete(long mailKey, ReqDel? del) => Send(new ReqMailDelete(mailKey), del);

    /// <summary>Has the service do what the mail is there for, such as handing over a reward.</summary>
    public void RequestExecute(long mailKey, ReqMailExecDel? del) => Send(new ReqMailExecute(mailKey), del);

    public void RequestExecute(long mailKey, byte[]? data, ReqMailExecDel? del) => Send(new ReqMailExecute(mailKey, data), del);

    /// <summary>
    /// Needs a text that isn't null, like the RequestSend that takes one.
    /// </summary>
    public void RequestExecute(long mailKey, string data, ReqMailExecDel? del) =>
        RequestExecute(mailKey, Encoding.UTF8.GetBytes(data), del);

    // A refused mail stays; one that the service doesn't have is gone too.
    static IEnumerable<long> WhatIsGone(RspMailDelete reply) =>
        reply is { Results: Error.NONE or Error.NOT_FOUND, MailKey: { } mailKey } ? [mailKey] : [];

    static void TellUpdate(IMailboxDelegate listener, MsgMailboxUpdate update)
    {
        // An update without a type counts as NEW.
        switch (update.Type ?? MailboxUpdateType.NEW)
        {
            // A NEW update without a head matches no case and is dropped, as are types not listed
            // here.
            case MailboxUpdateType.NEW when update.Head is { } head:
                listener.OnMailReceived(head);
                break;
            case MailboxUpdateType.EXPIRED:
                listener.OnMailExpired(update.MailKey);
                break;
        }
    }
}
