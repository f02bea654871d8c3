/*
 * Logs the player in and out, fetches profiles, sets the name, joins and leaves groups, and sends
 * script calls. The Request methods hand a message and its callback to the transport, and the
 * messages table unpacks the reply's player into base info, props, profile, groups and areas.
 * Pushed changes reach IPlayerDelegate in the same five pieces, either as an update to merge or as
 * a full reset. Login also reports the machine's time zone, found through NativeTimeZone.
 */
namespace Quorvel.Protocol;

using Kelvarn;
using Kelvarn.Wire;
using QVCore;
using Quorvel.Transport;

/// <summary>The player as a whole, and above all the scripts through which every action of the game travels.</summary>
public sealed class Player(Manager manager) : ProtocolService<IPlayerDelegate>(messages, manager)
{
    /// <summary>
    /// One table serves all instances, so its lambdas must work from their arguments alone. A type
    /// may stand once among the replies and once among the pushes; adding it twice to either throws
    /// while the class is being initialised. RspPlayerNameSet is in both: its callback gets the
    /// name first, then the listeners get the player.
    /// </summary>
    static readonly MessageTable<IPlayerDelegate> messages =
        new MessageTable<IPlayerDelegate>("Unhandled PlayerProtocol Error: ", CommType.PLAYER_START + 1, CommType.PLAYER_END - 1)
            .ReplyWhenDone<RspPlayerLogin, ReqPlayerLoginDel>((del, rsp, err) =>
            {
                // ReplyWhenDone makes rsp null on any error, so a refused login gives -1 and nulls
                // even if the service sent more.
                var (time, player) = (rsp?.Time ?? -1, rsp?.Player);
                del(time, player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas, rsp?.Mailbox, err);
            })
            .Reply<RspPlayerLogout, ReqDel>((del, _, err) => del(err))
            .Reply<RspPlayerProfile, ReqByteDel>((del, rsp, err) => del(rsp?.Data, err))
            .Reply<RspPlayerNameSet, ReqStringDel>((del, rsp, err) => del(rsp?.Name, err))
            .Reply<RspPlayerRequest, ReqPlayerRequestDel>((del, rsp, err) =>
            {
                // Rsp is null when no reply came or its body couldn't be read. The error is logged
                // then, and the callback still runs, with an empty type and the reason in err. A
                // refusal that can be read isn't logged here.
                if (rsp is null)
                    Log.Error("REQ_PLAYER_REQUEST cb was of type ReqPlayerRequestDel");
                var player = rsp?.Player;
                del(rsp?.Type ?? "", rsp?.Data, player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas, err);
            })
            .Reply<RspPlayerGroupJoin, ReqPlayerDataDel>((del, rsp, err) => del(rsp?.Name, rsp?.Player, rsp?.Data, err))
            .Reply<RspPlayerGroupLeave, ReqPlayerDataDel>((del, rsp, err) => del(rsp?.Name, rsp?.Player, rsp?.Data, err))
            .Push<MsgPlayerUpdate>((listener, msg) => Update(listener, msg.Player))
            // A new name may have had its price, which its callback doesn't tell.
            .Push<RspPlayerNameSet>((listener, rsp) => Update(listener, rsp.Player))
            .Push<MsgPlayerReset>((listener, msg) => listener.OnPlayerReset(
                msg.Player.Base, msg.Player.Props, msg.Player.Profile, msg.Player.Groups, msg.Player.Areas))
            .Push<MsgPlayerDispatch>((listener, msg) => listener.OnPlayerDispatch(msg.Type, msg.Data))
            .Push<MsgPlayerTerminate>((listener, msg) => listener.OnPlayerTerminate(msg.Reason))
            // The service doesn't say the player's name.
            .Push<MsgPlayerGroupJoined>((listener, msg) => listener.OnPlayerGroupJoined(msg.Name, msg.PKey, msg.Name))
            .Push<MsgPlayerGroupLeft>((listener, msg) => listener.OnPlayerGroupLeft(msg.Name, msg.PKey, msg.Name));

    /// <param name="time">The service's clock, in milliseconds since 1970; -1 when the player wasn't let in.</param>
    public delegate void ReqPlayerLoginDel(
        long time, InfoPlayer? player, byte[]? props, byte[]? playerProfile, IReadOnlyList<string>? groups,
        IReadOnlyList<string>? areas, InfoMailbox? mailbox, Error err);

    public delegate void ReqPlayerInfoDel(
        InfoPlayer? infoPlayer, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups, IReadOnlyList<string>? areas,
        Error err);

    /// <param name="type">The script's name.</param>
    /// <param name="data">The script's reply, as a document.</param>
    public delegate void ReqPlayerRequestDel(
        string type, byte[]? data, InfoPlayer? player, byte[]? props, byte[]? profile, IReadOnlyList<string>? groups,
        IReadOnlyList<string>? areas, Error err);

    /// <summary>The one in which the player lives.</summary>
    public static string GetTimeZone()
    {
        var here = "";
        // This works only because RetrieveCurrentTimeZoneID runs the callback before it returns;
        // if it answered later, the empty start value would be returned. The first use also
        // creates the component and places it on the current stage.
        NativeTimeZone.Instance.RetrieveCurrentTimeZoneID(zone => here = zone);
        return here;
    }

    /// <summary>
    /// The time zone is looked up before the request goes out, on the calling thread.
    /// NativeTimeZone.ReadAhead, run earlier, takes the slow part out of this call.
    /// </summary>
    public void RequestLogin(long gKey, long pKey, string token, string account, ReqPlayerLoginDel? del) =>
        Send(new ReqPlayerLogin(gKey, pKey, token, GetTimeZone(), account), del);

    public void RequestLogout(string token, ReqDel? del) => Send(new ReqPlayerLogout(token), del);

    /// <summary>Everything that the player's own client may know of him.</summary>
    public void RequestProfile(long pKey, ReqPlayerInfoDel? del) => RequestProfile(pKey, null, (data, err) =>
    {
        PayloadPlayer? player = null;
        // A null type brings the player as bytes, which are decoded here. Bytes that can't be read
        // turn a successful answer into INVALID_DATA, while an earlier error is kept and the bytes
        // are left alone.
        if (err == Error.NONE && !Message.TryRead(data, out player))
            err = Error.INVALID_DATA;
        // The lambda is passed on even when del is null, so the request is sent and its answer
        // decoded all the same; only this call is skipped.
        del?.Invoke(player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas, err);
    });

    /// <summary>One of the documents about a player that others may see, such as "public".</summary>
    public void RequestProfile(long pKey, string? type, ReqByteDel? del) => Send(new ReqPlayerProfile(pKey, type), del);

    public void RequestSetName(string name, ReqStringDel? del) => Send(new ReqPlayerNameSet(name), del);

    /// <summary>
    /// Calls the script without arguments, as null data.
    /// </summary>
    public void RequestScriptRequest(string type, ReqPlayerRequestDel? del) => RequestScriptRequest(type, null, del);

    public void RequestScriptRequest(string type, byte[]? data, ReqPlayerRequestDel? del) =>
        Send(new ReqPlayerRequest(type, data), del);

    /// <summary>
    /// Carries no callback, so use RequestScriptRequest when the outcome matters.
    /// </summary>
    public void RequestScriptMessage(string type, byte[]? data) => Send(new ReqPlayerMessage(type, data));

    public void RequestGroupJoin(string name, byte[]? args, ReqPlayerDataDel? del) =>
        Send(new ReqPlayerGroupJoin(name, args), del);

    public void RequestGroupLeave(string name, byte[]? args, ReqPlayerDataDel? del) =>
        Send(new ReqPlayerGroupLeave(name, args), del);

    /// <summary>
    /// Without a player in the message the listener is still called, with five nulls, which by the
    /// rule of OnPlayerUpdate leave everything as it was.
    /// </summary>
    static void Update(IPlayerDelegate listener, PayloadPlayer? player) =>
        listener.OnPlayerUpdate(player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas);
}
