namespace Kelvarn.Service.Players;

using Kelvarn.Documents;
using Kelvarn.Missions;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Kelvarn.Wire;
using Quorvel;

/// <summary>Tells players about each other, and takes their names.</summary>
sealed class PlayerRequests(
    Roster players, Renaming renaming, Rules rules, TimeProvider time, IEnumerable<IProfile> profiles) : IRequests
{
    readonly Dictionary<string, IProfile> profiles = profiles.ToDictionary(profile => profile.Type);

    public RspPlayerProfile Describe(Session session, ReqPlayerProfile request)
    {
        var key = request.PKey ?? session.Player!.Value;
        // His own client may know everything about him.
        if (request.Type is null && key == session.Player)
            return new RspPlayerProfile(Error.NONE, key, Data: Message.ToBytes(players.Get(key).Everything()));
        var type = request.Type ?? "public";
        if (!profiles.TryGetValue(type, out var profile))
            return new RspPlayerProfile(Error.INVALID_TYPE, key, type);
        return players.Find(key) is { } player
            ? new RspPlayerProfile(Error.NONE, key, type, Document.ToBytes(profile.Describe(player)))
            : new RspPlayerProfile(Error.NOT_FOUND, key, type);
    }

    public RspPlayerNameSet Rename(Session session, ReqPlayerNameSet request)
    {
        var player = players.Get(session.Player!.Value);
        var order = new SetPlayerName(request.Name, Renaming.Token, Buy: false);
        return renaming.Rename(new Turn(player, rules.Tables, time.Now), order).Refusal is null
            ? new RspPlayerNameSet(Error.NONE, player.Info.Name, player.TakeNews())
            : new RspPlayerNameSet(Error.REJECTED);
    }
}
