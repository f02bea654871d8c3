/*
 * Creates groups, invites players, calls group scripts and follows a group's changes. Every
 * request names its group, and the messages table passes the reply's fields to the callback given
 * with the request. RequestSync fetches the state once, while RequestRegister asks for later
 * changes too, which then arrive as pushes at the IGroupDelegate listeners until
 * RequestUnregister.
 */
namespace Quorvel.Protocol;

using Quorvel.Transport;

public interface IGroupDelegate
{
    /// <summary>
    /// Everything but the name is null when the message carries no group.
    /// </summary>
    void OnGroupUpdate(string groupName, InfoGroup? info, byte[]? props, string? type, byte[]? profile);

    /// <summary>An event that a script of the group sends.</summary>
    void OnGroupDispatch(string groupName, string msg, byte[]? data);
}

/// <summary>Groups of players, such as alliances. Whoever listens to a group is told of its changes.</summary>
public sealed class Group(Manager manager) : ProtocolService<IGroupDelegate>(messages, manager)
{
    /// <summary>
    /// These entries use Reply, not ReplyWhenDone: a refusal that can be read still hands over what
    /// it holds beside the error. A refused RequestSync may thus bring a name and a group together
    /// with its error, so callbacks have to look at err first. When no reply came, or an unreadable
    /// one, everything but err is null.
    /// </summary>
    static readonly MessageTable<IGroupDelegate> messages =
        new MessageTable<IGroupDelegate>("Unhandled GroupProtocol Error: ", CommType.GROUP_START + 1, CommType.GROUP_END - 1)
            .Reply<RspGroupCreate, ReqGroupCreateDel>((del, rsp, err) => del(rsp?.Name, rsp?.Player, rsp?.Data, err))
            .Reply<RspGroupInvite, ReqDel>((del, _, err) => del(err))
            .Reply<RspGroupProfile, ReqByteDel>((del, rsp, err) => del(rsp?.Data, err))
            .Reply<RspGroupRequest, ReqGroupRequestDel>((del, rsp, err) => del(rsp?.Name, rsp?.Group, rsp?.Type, rsp?.Data, err))
            .Reply<RspGroupSync, ReqGroupProfileDel>((del, rsp, err) => del(rsp?.Name, rsp?.Group, err))
            .Reply<RspGroupListenerRegister, ReqGroupProfileDel>((del, rsp, err) => del(rsp?.Name, rsp?.Group, err))
            .Reply<RspGroupListenerUnregister, ReqGroupProfileDel>((del, rsp, err) => del(rsp?.Name, null, err))
            .Push<MsgGroupUpdate>((listener, msg) => listener.OnGroupUpdate(
                msg.Name, msg.Group?.Base, msg.Group?.Props, msg.Group?.Type, msg.Group?.Profile))
            .Push<MsgGroupDispatch>((listener, msg) => listener.OnGroupDispatch(msg.Name, msg.Type, msg.Data));

    public delegate void ReqGroupCreateDel(string? name, PayloadPlayer? player, byte[]? data, Error err);

    public delegate void ReqGroupProfileDel(string? name, PayloadGroup? group, Error err);

    /// <param name="type">The script's name.</param>
    public delegate void ReqGroupRequestDel(string? name, PayloadGroup? group, string? type, byte[]? data, Error err);

    public void RequestCreate(string name, string? type, byte[]? args, ReqGroupCreateDel? del) =>
        Send(new ReqGroupCreate(name, type, args), del);

    public void RequestScriptInvite(string name, long pKey, byte[]? args, ReqDel? del) =>
        Send(new ReqGroupInvite(name, pKey, args), del);

    /// <summary>
    /// Asks for the document named "public" through the overload below.
    /// </summary>
    public void RequestProfile(string name, ReqByteDel? del) => RequestProfile(name, "public", del);

    public void RequestProfile(string name, string type, ReqByteDel? del) => Send(new ReqGroupProfile(name, type), del);

    public void RequestScriptRequest(string name, string type, byte[]? args, ReqGroupRequestDel? del) =>
        Send(new ReqGroupRequest(name, type, args), del);

    /// <summary>
    /// Sent without a callback, so neither an answer nor an error comes back to the caller.
    /// </summary>
    public void RequestScriptMessage(string name, string type, byte[]? args) => Send(new ReqGroupMessage(name, type, args));

    /// <summary>How the group looks now.</summary>
    public void RequestSync(string name, ReqGroupProfileDel? del) => Send(new ReqGroupSync(name), del);

    /// <summary>From now on the service tells of the group's changes.</summary>
    public void RequestRegister(string name, ReqGroupProfileDel? del) => Send(new ReqGroupListenerRegister(name), del);

    /// <summary>
    /// The callback's group is null even on success, because the table passes null for it; go by
    /// err.
    /// </summary>
    public void RequestUnregister(string name, ReqGroupProfileDel? del) => Send(new ReqGroupListenerUnregister(name), del);
}
