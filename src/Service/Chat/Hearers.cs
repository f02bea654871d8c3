namespace Kelvarn.Service.Chat;

using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;

/// <summary>Who hears what is said: in a room whoever joined it, in a channel every member of the alliance.</summary>
public sealed class Hearers(Online online, Roster players) : IPart
{
    readonly Dictionary<string, HashSet<Session>> rooms = [];

    public IEnumerable<Session> Of(Conversation place) => place.IsRoom
        ? rooms.GetValueOrDefault(place.Name) ?? []
        : online.All.Where(session => MayTakePart(players.Get(session.Player!.Value), place));

    /// <summary>Players talk where they live and in their own alliance.</summary>
    public static bool MayTakePart(Player player, Conversation place) => place.IsRoom
        ? player.Areas.Any(area => Lines.RoomOf(area) == place)
        : player.Alliance is { } alliance && Lines.ChannelOf(alliance) == place;

    /// <summary>False for whoever was there already.</summary>
    public bool Join(string room, Session session)
    {
        if (!rooms.TryGetValue(room, out var sessions))
            rooms.Add(room, sessions = []);
        return sessions.Add(session);
    }

    /// <summary>False for who wasn't there.</summary>
    public bool Leave(string room, Session session) => rooms.GetValueOrDefault(room)?.Remove(session) == true;
}
