/*
 * Answers requests to join, leave, read, list and speak in rooms and channels. Apart from leaving,
 * each request is turned into a Conversation and must pass Hearers.MayTakePart first. Hearers
 * keeps a set of sessions for rooms alone; a channel's hearers follow from who is connected, so
 * joining or leaving a channel changes nothing. Lines stores and delivers what is said, while this
 * class pushes the comings and goings in rooms.
 */
namespace Kelvarn.Service.Chat;

using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Lets players talk in rooms and channels.</summary>
sealed class ChatRequests(Lines lines, Hearers hearers, Roster players) : IRequests
{
    public RspChatChannelJoin Join(Session session, ReqChatChannelJoin request)
    {
        var player = players.Get(session.Player!.Value);
        var place = new Conversation(request.Channel, request.IsRoom);
        if (!Hearers.MayTakePart(player, place))
            return new RspChatChannelJoin(Error.REJECTED, request.IsRoom);
        // Join is false for a session already in the room, so asking twice neither subscribes nor
        // announces twice.
        if (place.IsRoom && hearers.Join(place.Name, session))
        {
            session.Ended.Subscribe(this, ended => Leave(ended, place.Name));
            Tell(place, session, new MsgChatChannelJoin(place.Name, player.Key, player.Info.Name, true));
        }
        return new RspChatChannelJoin(Error.NONE, request.IsRoom);
    }

    public RspChatChannelLeave Leave(Session session, ReqChatChannelLeave request)
    {
        // A channel, or a request without a name, still gets NONE though nothing changes.
        if (request is { IsRoom: true, Channel: { } room })
            Leave(session, room);
        return new RspChatChannelLeave(Error.NONE, request.IsRoom);
    }

    public RspChatChannelMessages Read(Session session, ReqChatChannelMessages request)
    {
        var place = new Conversation(request.Channel, request.IsRoom);
        return Hearers.MayTakePart(players.Get(session.Player!.Value), place)
            ? new RspChatChannelMessages(Error.NONE, lines.Read(place, request.Start, request.Amount, request.IsForward))
            : new RspChatChannelMessages(Error.REJECTED);
    }

    public RspChatChannelMembers List(Session session, ReqChatChannelMembers request)
    {
        var place = new Conversation(request.Channel, request.IsRoom);
        if (!Hearers.MayTakePart(players.Get(session.Player!.Value), place))
            return new RspChatChannelMembers(Error.REJECTED);
        // Keys and names are taken from this one list, so that the same position in both means the
        // same player.
        var present = hearers.Of(place).Select(other => players.Get(other.Player!.Value)).ToList();
        return new RspChatChannelMembers(
            Error.NONE, [.. present.Select(player => player.Key)], [.. present.Select(player => player.Info.Name)], place.IsRoom);
    }

    public RspChatChannelSendMessage Say(Session session, ReqChatChannelSendMessage request)
    {
        var player = players.Get(session.Player!.Value);
        if (request.Msg is not { Channel: { } channel, Text: { } text } message || !Lines.IsShortEnough(text, message.Data))
            return new RspChatChannelSendMessage(Error.INVALID_DATA);
        var place = new Conversation(channel, message.IsRoom);
        if (!Hearers.MayTakePart(player, place))
            return new RspChatChannelSendMessage(Error.REJECTED);
        // Whoever may take part may speak in a room without having joined it, but then he doesn't
        // hear his own line.
        lines.Say(place, player.Key, player.Info.Name, text, message.Data);
        return new RspChatChannelSendMessage(Error.NONE);
    }

    /// <summary>Also whoever is no longer connected has left.</summary>
    void Leave(Session session, string room)
    {
        // A session that left on request still has its Ended handler; when that runs, nothing is
        // removed and nobody is told a second time.
        if (!hearers.Leave(room, session))
            return;
        var player = players.Get(session.Player!.Value);
        Tell(new Conversation(room, true), session, new MsgChatChannelLeave(room, true, player.Key, player.Info.Name));
    }

    void Tell(Conversation place, Session speaker, Kelvarn.Wire.IMessage message)
    {
        // Sessions are compared, not players: another session of the same player is told too.
        foreach (var session in hearers.Of(place).Where(session => session != speaker))
            session.Push(message);
    }
}
