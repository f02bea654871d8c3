namespace Kelvarn.Service.Players;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Tells players which others are there, and when they come and go.</summary>
sealed class PresenceRequests : IRequests, IFollower
{
    /// <summary>More than anybody has friends.</summary>
    const int MostAtOnce = 1000;

    readonly Dictionary<long, HashSet<Session>> watchers = [];
    readonly HashSet<Session> watching = [];

    // As they were told last.
    readonly Dictionary<long, string> names = [];
    readonly Online online;
    readonly Roster players;

    public PresenceRequests(Online online, Roster players)
    {
        (this.online, this.players) = (online, players);
        online.Came.Subscribe(this, player => Tell(player, new MsgPresencePlayerOnline(player, Describe(player).Data)));
        online.Left.Subscribe(this, player => Tell(player, new MsgPresencePlayerOffline(player)));
    }

    public RspPresenceMonitor Watch(Session session, ReqPresenceMonitor request)
    {
        if (request.PKeys.Count > MostAtOnce)
            return new RspPresenceMonitor(Error.INVALID_DATA);
        if (watching.Add(session))
            session.Ended.Subscribe(this, Forget);
        foreach (var player in request.PKeys.Where(key => players.Find(key) is not null))
        {
            if (!watchers.TryGetValue(player, out var sessions))
                watchers.Add(player, sessions = []);
            sessions.Add(session);
        }
        return new RspPresenceMonitor(Error.NONE, [.. Present(request.PKeys).Select(Describe)]);
    }

    /// <summary>Whoever watches somebody hears of his new name.</summary>
    void IFollower.Follow(Player player)
    {
        if (!watchers.ContainsKey(player.Key) || online.Find(player.Key) is null || names.GetValueOrDefault(player.Key) == player.Info.Name)
            return;
        Tell(player.Key, new MsgPresencePlayerUpdate(player.Key, Describe(player.Key).Data));
    }

    public RspPresenceUnmonitor Unwatch(Session session, ReqPresenceUnmonitor request)
    {
        Unwatch(session, request.PKeys);
        return new RspPresenceUnmonitor(Error.NONE);
    }

    public RspPresenceFilter Filter(Session session, ReqPresenceFilter request) => new(Error.NONE, [.. Present(request.PKeys)]);

    public RspPresenceLookup LookUp(Session session, ReqPresenceLookup request) =>
        new(Error.NONE, [.. Present(request.PKeys).Select(Describe)]);

    IEnumerable<long> Present(IEnumerable<long> keys) => keys.Distinct().Where(key => online.Find(key) is not null);

    PresenceInfo Describe(long player)
    {
        names[player] = players.Get(player).Info.Name;
        return new(player, Document.ToBytes(new PublicProfile(player, names[player])));
    }

    void Forget(Session session)
    {
        watching.Remove(session);
        Unwatch(session, [.. watchers.Keys]);
    }

    void Unwatch(Session session, IEnumerable<long> keys)
    {
        foreach (var key in keys)
        {
            if (watchers.TryGetValue(key, out var sessions) && sessions.Remove(session) && sessions.Count == 0)
                watchers.Remove(key);
        }
    }

    void Tell(long player, Kelvarn.Wire.IMessage message)
    {
        foreach (var session in watchers.GetValueOrDefault(player) ?? [])
            session.Push(message);
    }
}
