namespace Kelvarn.Service.Players;

using Kelvarn.Service.Sessions;
using Kelvarn.Wire;

/// <summary>The players who are connected, each by his one session.</summary>
public sealed class Online : IPart
{
    readonly Dictionary<long, Session> sessions = [];

    public Session? Find(long player) => sessions.GetValueOrDefault(player);

    /// <summary>Tells the player, if he is there to hear it.</summary>
    public void Push(long player, IMessage message) => Find(player)?.Push(message);

    /// <summary>Makes this the player's session and gives back the one before.</summary>
    public Session? Enter(long player, Session session)
    {
        var before = Find(player);
        sessions[player] = session;
        session.Player = player;
        session.Ended.Subscribe(this, ended => Leave(player, ended));
        return before;
    }

    void Leave(long player, Session session)
    {
        // A player who came back elsewhere stays.
        if (Find(player) == session)
            sessions.Remove(player);
    }
}
