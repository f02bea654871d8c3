/*
 * Asks the service for the game's shared state, calls its global scripts and tells listeners of
 * news about the game. The Request methods send a message, and the messages table later unpacks
 * the reply for the callback, splitting its Game into base info, props and profile. The same three
 * pieces reach IGameDelegate.OnGameUpdate when the service pushes a change.
 */
namespace Quorvel.Protocol;

using Quorvel.Transport;

public interface IGameDelegate
{
    /// <summary>
    /// Time is 0 when the message brings none.
    /// </summary>
    void OnGameShuttingDown(string msg, long time);

    void OnGameAnnouncement(string msg);

    /// <summary>An event that a script sends to all players.</summary>
    void OnGameDispatch(string type, byte[]? data);

    /// <param name="data">The game's profile.</param>
    void OnGameUpdate(InfoGame? info, byte[]? props, byte[]? data);
}

/// <summary>The state that all players share, and the scripts that serve them all.</summary>
public sealed class Game(Manager manager) : ProtocolService<IGameDelegate>(messages, manager)
{
    /// <summary>
    /// The replies use ReplyWhenDone, so beside an error a callback gets null for everything else.
    /// Nulls can also come with Error.NONE, when the reply has no Game.
    /// </summary>
    static readonly MessageTable<IGameDelegate> messages =
        new MessageTable<IGameDelegate>("Unhandled GameProtocol Error: ", CommType.GAME_START, CommType.GAME_END - 1)
            .ReplyWhenDone<RspGameProfile, ReqByteDel>((del, rsp, err) => del(rsp?.Data, err))
            .ReplyWhenDone<RspGameRequest, ReqGameScriptRequestDel>((del, rsp, err) =>
                del(rsp?.Type, rsp?.Data, rsp?.Game?.Base, rsp?.Game?.Props, rsp?.Game?.Profile, err))
            .ReplyWhenDone<RspGameInfo, ReqGameInfoDel>((del, rsp, err) =>
                del(rsp?.Game?.Base, rsp?.Game?.Props, rsp?.Game?.Profile, err))
            .Push<MsgGameDispatch>((listener, msg) => listener.OnGameDispatch(msg.Type, msg.Data))
            .Push<MsgGameUpdate>((listener, msg) => listener.OnGameUpdate(msg.Game?.Base, msg.Game?.Props, msg.Game?.Profile))
            .Push<MsgGameShutdown>((listener, msg) => listener.OnGameShuttingDown(msg.Reason, msg.Time ?? 0))
            .Push<MsgGameAnnouncement>((listener, msg) => listener.OnGameAnnouncement(msg.Announcement));

    /// <summary>
    /// Goes out with RequestProfile; callers can't choose another.
    /// </summary>
    const short ProfileVersion = 1;

    public delegate void ReqGameInfoDel(InfoGame? game, byte[]? props, byte[]? profile, Error err);

    /// <param name="type">The script's name.</param>
    public delegate void ReqGameScriptRequestDel(
        string? type, byte[]? results, InfoGame? game, byte[]? props, byte[]? profile, Error err);

    public void RequestInfo(ReqGameInfoDel? del) => Send(new ReqGameInfo(), del);

    public void RequestProfile(string type, ReqByteDel? del) => Send(new ReqGameProfile(type, ProfileVersion), del);

    public void RequestScriptRequest(string type, byte[]? data, ReqGameScriptRequestDel? del) =>
        Send(new ReqGameRequest(type, data), del);

    /// <summary>
    /// No callback goes along, so the caller isn't told how it went; RequestScriptRequest is the
    /// one that answers.
    /// </summary>
    public void RequestScriptMessage(string type, byte[]? data) => Send(new ReqGameMessage(type, data));
}
