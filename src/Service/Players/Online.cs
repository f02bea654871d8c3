namespace Kelvarn.Service.Players;

using Kelvarn.Service.Sessions;
using Kelvarn.Wire;

/// <summary>The players who are connected, each by his one session.</summary>
public sealed class Online : IPart
{
    readonly Dictionary<long, Session> sessions = [];

    /// <summary>A player, by his key, is there who wasn't before.</summary>
    public Event<long> Came { get; } = new();

    /// <summary>A player, by his key, is gone.</summary>
    public Event<long> Left { get; } = new();

    public IReadOnlyCollection<Session> All => sessions.Values;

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
        if (before is null)
            Came.Raise(player);
        return before;
    }

    void Leave(long player, Session session)
    {
        // A player who came back elsewhere stays.
        if (Find(player) != session)
            return;
        sessions.Remove(player);
        Left.Raise(player);
    }
}
