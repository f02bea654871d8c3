namespace Kelvarn.Service.Chat;

using Kelvarn.Service.Players;
using Kelvarn.Wire;
using Quorvel;

/// <summary>
/// Tells those who hear an alliance's channel who comes and goes, and when it ends. Nobody joins it: its members are there as long as they
/// are connected.
/// </summary>
public sealed class Channels : IPart
{
    readonly Hearers hearers;

    public Channels(Online online, Hearers hearers, Roster players)
    {
        this.hearers = hearers;
        online.Came.Subscribe(this, key => Come(players.Get(key)));
        online.Left.Subscribe(this, key => Go(players.Get(key), players.Get(key).Alliance));
    }

    /// <summary>A member is there who wasn't.</summary>
    public void Come(Player member)
    {
        if (member.Alliance is { } alliance)
            Tell(alliance, new MsgChatChannelJoin(Lines.ChannelOf(alliance).Name, member.Key, member.Info.Name, false), except: member.Key);
    }

    /// <summary>Somebody isn't there any more.</summary>
    public void Go(Player member, string? alliance)
    {
        if (alliance is not null)
            Tell(alliance, new MsgChatChannelLeave(Lines.ChannelOf(alliance).Name, false, member.Key, member.Info.Name), except: member.Key);
    }

    /// <summary>The alliance is about to end.</summary>
    public void End(string alliance) => Tell(alliance, new MsgChatChannelDestroy(Lines.ChannelOf(alliance).Name, false));

    void Tell(string alliance, IMessage message, long except = 0)
    {
        foreach (var session in hearers.Of(Lines.ChannelOf(alliance)).Where(session => session.Player != except))
            session.Push(message);
    }
}
