/*
 * Sends chat requests and turns what comes back into ChatMsg and ChatPlayer values. Each Request
 * method builds one wire message and passes it on with its callback; the static messages table
 * later reads the reply and calls that callback, or splits a pushed message and tells the
 * IChatDelegate listeners. Both ways run through the ToChatMsg overloads, so history and live
 * lines look alike. Channels and rooms share their message types and are told apart by the IsRoom
 * flag.
 */
namespace Quorvel.Protocol;

using Kelvarn;
using Quorvel.Transport;

/// <summary>
/// What players say to each other: in channels, in rooms and in private. Pages of history begin at the time of a message, or at
/// -1 for the end.
/// </summary>
public sealed class Chat(Manager manager) : ProtocolService<IChatDelegate>(messages, manager)
{
    /// <summary>
    /// A failed request finds its entry under its own number plus one, so a reply's number must
    /// directly follow its request's. History and member replies give null beside an error; sends,
    /// joins, leaves and commands hand over the error alone. In pushes an absent message list
    /// counts as empty, and an absent IsRoom on a join, leave or destroy means a channel. Channel
    /// lines travel paired with the message they came from, because the ChatMsg built here holds
    /// neither the channel's name nor the room flag.
    /// </summary>
    static readonly MessageTable<IChatDelegate> messages =
        new MessageTable<IChatDelegate>("[Quorvel.Protocol.Chat] Unhandled error: ", CommType.CHAT_START, CommType.CHAT_END - 1)
            .ReplyWhenDone<RspChatPrivateMessages, ReqChatMsgsDel>((del, rsp, err) => Tell(del, rsp?.Messages, err))
            .ReplyWhenDone<RspChatPrivateMessagesFromPlayer, ReqChatMsgsDel>((del, rsp, err) => Tell(del, rsp?.Messages, err))
            .ReplyWhenDone<RspChatPrivateMessagesBetweenPlayer, ReqChatMsgsDel>((del, rsp, err) => Tell(del, rsp?.Messages, err))
            .ReplyWhenDone<RspChatChannelMessages, ReqChatMsgsDel>((del, rsp, err) =>
                del(rsp?.Messages?.Select(ToChatMsg).ToArray(), err))
            .ReplyWhenDone<RspChatChannelMembers, ReqChatPlayersDel>((del, rsp, err) =>
                del(rsp is { PKeys: { } keys, PNames: { } names } ? ToPlayers(keys, names) : null, err))
            .Reply<RspChatPrivateSendMessage, ReqDel>((del, _, err) => del(err))
            .Reply<RspChatChannelSendMessage, ReqDel>((del, _, err) => del(err))
            .Reply<RspChatChannelJoin, ReqDel>((del, _, err) => del(err))
            .Reply<RspChatChannelLeave, ReqDel>((del, _, err) => del(err))
            .Reply<RspChatCommand, ReqDel>((del, _, err) => del(err))
            .Push<MsgChatPrivateMessages, ChatMsg>(
                msg => (msg.Messages ?? []).Select(ToChatMsg),
                (listener, line) => listener.OnChatMessage(ChatSource.Private, line.Player.Name, line))
            .Push<MsgChatChannelMessages, (ChatChannelMessage Sent, ChatMsg Line)>(
                msg => (msg.Messages ?? []).Select(sent => (sent, ToChatMsg(sent))),
                (listener, said) => listener.OnChatMessage(
                    said.Sent.IsRoom ? ChatSource.Room : ChatSource.Channel, said.Sent.Channel, said.Line))
            .Push<MsgChatChannelJoin>((listener, msg) => listener.OnChatEvent(
                msg.IsRoom == true ? ChatEvent.RoomJoined : ChatEvent.ChannelJoined, msg.Channel, msg.PKey, msg.PName))
            .Push<MsgChatChannelLeave>((listener, msg) => listener.OnChatEvent(
                msg.IsRoom == true ? ChatEvent.RoomLeft : ChatEvent.ChannelLeft, msg.Channel, msg.PKey ?? 0, msg.PName))
            .Push<MsgChatChannelDestroy>((listener, msg) => listener.OnChatEvent(
                msg.IsRoom == true ? ChatEvent.RoomDestroyed : ChatEvent.ChannelDestroyed, msg.Channel, 0, null));

    /// <summary>
    /// Leaves the work to the base and adds only a log line; the caller gets the base's result
    /// unchanged.
    /// </summary>
    public override bool OnReceive(CommType type, byte[] raw, int offset, Delegate? args)
    {
        var isKnown = base.OnReceive(type, raw, offset, args);
        // Covers limits the error to numbers from CHAT_START to CHAT_END - 1, both included, so a
        // message of another subject gives false without being logged here.
        if (!isKnown && messages.Covers(type))
            Log.Error($"[Tavrin Chat Protocol] Unhandled response: {NumberNames<CommType>.Of(type)}");
        return isKnown;
    }

    /// <summary>
    /// IsRoom stays at its default here; RequestSendRoomMessage sends the same request with the
    /// flag set.
    /// </summary>
    public void RequestSendChannelMessage(string channel, string? message, byte[]? data, ReqDel? del) =>
        Send(new ReqChatChannelSendMessage(new ChatChannelMessage(Channel: channel, Text: message, Data: data)), del);

    public void RequestSendRoomMessage(string room, string? message, byte[]? data, ReqDel? del) =>
        Send(new ReqChatChannelSendMessage(new ChatChannelMessage(Channel: room, IsRoom: true, Text: message, Data: data)), del);

    public void RequestChannelJoin(string channel, ReqDel? del) => Send(new ReqChatChannelJoin(channel), del);

    public void RequestRoomJoin(string room, ReqDel? del) => Send(new ReqChatChannelJoin(room, IsRoom: true), del);

    public void RequestChannelLeave(string channel, ReqDel? del) => Send(new ReqChatChannelLeave(Channel: channel), del);

    public void RequestRoomLeave(string room, ReqDel? del) => Send(new ReqChatChannelLeave(Channel: room, IsRoom: true), del);

    public void RequestChannelMessages(string channel, long start, int amount, bool isForward, ReqChatMsgsDel? del) =>
        Send(new ReqChatChannelMessages(channel, start, amount, IsForward: isForward), del);

    public void RequestRoomMessages(string room, long start, int amount, bool isForward, ReqChatMsgsDel? del) =>
        Send(new ReqChatChannelMessages(room, start, amount, IsRoom: true, IsForward: isForward), del);

    /// <summary>
    /// The callback gets null, even with Error.NONE, when the reply lacks either the keys or the
    /// names.
    /// </summary>
    public void RequestChannelMembers(string channel, ReqChatPlayersDel? del) => Send(new ReqChatChannelMembers(channel), del);

    /// <summary>The player's whole private history.</summary>
    public void RequestPrivateMessages(long start, int amount, bool isForward, ReqChatMsgsDel? del) =>
        Send(new ReqChatPrivateMessages(start, amount, isForward), del);

    public void RequestPrivateMessagesFromPlayer(long from, long start, int amount, bool isForward, ReqChatMsgsDel? del) =>
        Send(new ReqChatPrivateMessagesFromPlayer(from, start, amount, isForward), del);

    /// <param name="from">The other player.</param>
    public void RequestPrivateMessagesBetweenPlayer(long from, long start, int amount, bool isForward, ReqChatMsgsDel? del) =>
        Send(new ReqChatPrivateMessagesBetweenPlayer(from, start, amount, isForward), del);

    /// <summary>
    /// Sender and time aren't filled in here, though ToChatMsg reads both from the private lines
    /// that come in.
    /// </summary>
    public void RequestSendPrivateMessage(long pKeyReceiver, string? message, byte[]? data, long expires, ReqDel? del) =>
        Send(new ReqChatPrivateSendMessage(
            new ChatPrivateMessage(PKeyReceiver: pKeyReceiver, Text: message, Data: data, Expires: expires)), del);

    /// <summary>
    /// Null lines stay null, so a callback can tell a missing list from an empty page, which
    /// arrives as an empty array.
    /// </summary>
    static void Tell(ReqChatMsgsDel del, IReadOnlyList<ChatPrivateMessage>? lines, Error err) =>
        del(lines?.Select(ToChatMsg).ToArray(), err);

    /// <summary>
    /// Zip pairs by position and stops at the shorter list: three names with two keys give two
    /// players.
    /// </summary>
    static ChatPlayer[] ToPlayers(IReadOnlyList<long> keys, IReadOnlyList<string> names) =>
        [.. names.Zip(keys, (name, key) => new ChatPlayer(name, key))];

    static ChatMsg ToChatMsg(ChatPrivateMessage line) =>
        ToChatMsg(line.PNameSender, line.PKeySender, line.Text, line.Data, line.Timestamp, line.Expires);

    static ChatMsg ToChatMsg(ChatChannelMessage line) =>
        ToChatMsg(line.PName, line.PKey, line.Text, line.Data, line.Timestamp, line.Expires);

    /// <summary>
    /// Both kinds of line end here, so absent fields get the same defaults: an empty name, and 0
    /// for the key and both times, while text and data stay null. IsEcho compares the sender's key
    /// with that of the local player: with local key 7, a line from 7 is an echo and one from 9
    /// isn't. Without a local player it is false.
    /// </summary>
    static ChatMsg ToChatMsg(string? sender, long? key, string? text, byte[]? data, long? time, long? expires) => new()
    {
        Player = new ChatPlayer(sender ?? "", key ?? 0),
        IsEcho = App.Manager.LocalPlayer is { } player && player.Key == (key ?? 0),
        Text = text,
        Data = data,
        Time = (ulong)(time ?? 0),
        Expires = (ulong)(expires ?? 0),
    };
}
