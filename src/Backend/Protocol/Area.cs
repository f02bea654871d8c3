/*
 * Turns calls about areas into request messages, and what comes back into calls of delegates. Each
 * Request method sends one message, mostly along with the caller's delegate, and the table decides
 * by the type of the reply how that delegate is filled. Messages that the service sends unasked go
 * to the listener instead. The Tell overloads spread a payload over the delegate's arguments.
 */
namespace Quorvel.Protocol;

using Quorvel.Transport;

/// <summary>
/// Parts of the world. Places and regions travel as the bytes of a <see cref="Point"/>, or as a 0 and a document; arguments and
/// replies of scripts as documents.
/// </summary>
public sealed class Area(Manager manager) : ProtocolService<IAreaDelegate>(messages, manager)
{
    /// <summary>
    /// One table serves all instances, so its handlers keep no state and work only with what they
    /// are handed. A reply may be missing, hence the null-conditional reads: the delegate is then
    /// still called, with nulls and the error. The reply type must be paired with the delegate type
    /// that the matching Request method passes to Send. An update of the watched region hands over
    /// only the error, even when it succeeds. MsgAreaUpdate and MsgAreaListenerUpdate both end in
    /// OnAreaUpdate, so a listener can't tell them apart.
    /// </summary>
    static readonly MessageTable<IAreaDelegate> messages =
        new MessageTable<IAreaDelegate>("Unhandled AreaProtocol Error: ", CommType.AREAS_START + 1, CommType.AREAS_END)
            .Reply<RspAreas, ReqStringsDel>((del, rsp, err) => del(rsp?.Areas, err))
            .Reply<RspAreaListenerRegister, ReqAreaInfoDel>((del, rsp, err) => Tell(del, rsp?.Area, err))
            .Reply<RspAreaListenerUnregister, ReqDel>((del, _, err) => del(err))
            .Reply<RspAreaListenerUpdate, ReqAreaInfoDel>((del, _, err) => Tell(del, null, err))
            .Reply<RspAreaEnter, ReqAreaPlayerDel>((del, rsp, err) => Tell(del, rsp?.Data, rsp?.Player, err))
            .Reply<RspAreaExit, ReqAreaPlayerDel>((del, rsp, err) => Tell(del, rsp?.Data, rsp?.Player, err))
            .Reply<RspAreaMove, ReqAreaPlayerDel>((del, rsp, err) => Tell(del, rsp?.Data, rsp?.Player, err))
            .Reply<RspAreaSync, ReqAreaInfoDel>((del, rsp, err) => Tell(del, rsp?.Area, err))
            .Reply<RspAreaRequest, ReqAreaDataDel>((del, rsp, err) =>
                del(rsp?.Area?.Base, rsp?.Area?.Props, rsp?.Area?.Profile, rsp?.Data, err))
            .Push<MsgAreaUpdate>((listener, msg) => listener.OnAreaUpdate(msg.Name, msg.Payload))
            .Push<MsgAreaListenerUpdate>((listener, msg) => listener.OnAreaUpdate(msg.Name, msg.Payload))
            .Push<MsgAreaDispatch>((listener, msg) => listener.OnAreaDispatch(msg.Name, msg.Type, msg.Data))
            .Push<MsgAreaDestroy>((listener, msg) => listener.OnAreaDestroy(msg.Name))
            .Push<MsgAreaEntityEnter>((listener, msg) => listener.OnAreaEntityEnter(msg.Name, msg.Layer, msg.Data))
            .Push<MsgAreaEntityExit>((listener, msg) => listener.OnAreaEntityExit(msg.Name, msg.Layer, msg.Data))
            .Push<MsgAreaEntityMove>((listener, msg) => listener.OnAreaEntityMove(msg.Name, msg.Layer, msg.SrcLoc, msg.Data))
            .Push<MsgAreaEntityUpdate>((listener, msg) => listener.OnAreaEntityUpdate(msg.Name, msg.Layer, msg.Data));

    /// <param name="response">What the area's script answered.</param>
    public delegate void ReqAreaPlayerDel(
        byte[]? response, InfoPlayer? infoPlayer, byte[]? propsPlayer, byte[]? profilePlayer, IReadOnlyList<string>? groups,
        IReadOnlyList<string>? areas, Error err);

    /// <summary>The lists of entities have one list for each layer.</summary>
    public delegate void ReqAreaInfoDel(
        InfoArea? area, byte[]? propsArea, byte[]? profileArea, IReadOnlyList<IReadOnlyList<AreaEntity>>? incoming,
        IReadOnlyList<IReadOnlyList<AreaEntity>>? outgoing, IReadOnlyList<IReadOnlyList<AreaEntity>>? updated, Error err);

    /// <param name="data">What the area's script answered.</param>
    public delegate void ReqAreaDataDel(InfoArea? area, byte[]? propsArea, byte[]? profileArea, byte[]? data, Error err);

    /// <summary>The names of all areas.</summary>
    public void RequestList(ReqStringsDel? del) => Send(new ReqAreas(), del);

    /// <summary>From now on the service tells of the changes in a region.</summary>
    public void RequestListenerRegister(string areaName, byte[]? options, ReqAreaInfoDel? del) =>
        Send(new ReqAreaListenerRegister(areaName, options), del);

    /// <summary>
    /// The reply brings nothing but the error, so a plain ReqDel is enough.
    /// </summary>
    public void RequestListenerUnregister(string areaName, ReqDel? del) => Send(new ReqAreaListenerUnregister(areaName), del);

    /// <summary>Moves the watched region.</summary>
    public void RequestListenerUpdate(string areaName, byte[]? info, ReqAreaInfoDel? del) =>
        Send(new ReqAreaListenerUpdate(areaName, info), del);

    /// <summary>
    /// The reply holds the script's answer and the player's data, which reach the delegate as
    /// separate arguments.
    /// </summary>
    public void RequestEnter(string area, sbyte layer, byte[]? loc, byte[]? args, ReqAreaPlayerDel? del) =>
        Send(new ReqAreaEnter(area, layer, loc, args), del);

    /// <summary>
    /// Takes no place, unlike entering and moving, but is answered in the same form as they are.
    /// </summary>
    public void RequestExit(string area, sbyte layer, byte[]? args, ReqAreaPlayerDel? del) =>
        Send(new ReqAreaExit(area, layer, args), del);

    /// <summary>
    /// Sends only the new place; the one that was left isn't part of the request.
    /// </summary>
    public void RequestMove(string area, sbyte layer, byte[]? loc, byte[]? args, ReqAreaPlayerDel? del) =>
        Send(new ReqAreaMove(area, layer, loc, args), del);

    /// <summary>How a region looks now.</summary>
    public void RequestSync(string area, byte[]? args, ReqAreaInfoDel? del) => Send(new ReqAreaSync(area, args), del);

    /// <summary>
    /// The same request without data: the message then carries null, not an empty array.
    /// </summary>
    public void RequestScriptRequest(string name, string type, ReqAreaDataDel? del) =>
        RequestScriptRequest(name, type, null, del);

    /// <summary>
    /// The delegate gets the area's base, props and profile beside the script's data, but none of
    /// the lists of entities, which come with registering and syncing.
    /// </summary>
    public void RequestScriptRequest(string name, string type, byte[]? data, ReqAreaDataDel? del) =>
        Send(new ReqAreaRequest(name, type, data), del);

    /// <summary>
    /// Sent without a delegate, so the caller learns neither of an answer nor of a failure here.
    /// Use RequestScriptRequest where the outcome matters.
    /// </summary>
    public void RequestScriptMessage(string name, string type, byte[]? data) => Send(new ReqAreaMessage(name, type, data));

    /// <summary>
    /// The script's response is passed on by itself, so it can arrive even when there is no player;
    /// the five player arguments are then null.
    /// </summary>
    static void Tell(ReqAreaPlayerDel del, byte[]? response, PayloadPlayer? player, Error err) =>
        del(response, player?.Base, player?.Props, player?.Profile, player?.Groups, player?.Areas, err);

    /// <summary>
    /// Without a payload, all six arguments before the error are null, so null lists don't mean
    /// that a region is empty.
    /// </summary>
    static void Tell(ReqAreaInfoDel del, PayloadArea? area, Error err) =>
        del(area?.Base, area?.Props, area?.Profile, area?.Incoming, area?.Outgoing, area?.Updated, err);
}
