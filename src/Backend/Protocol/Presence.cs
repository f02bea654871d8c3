/*
 * Carries the client's questions about which players are online, and the service's unasked news of
 * them. A request goes out with its callback, and the message table turns the reply or the failure
 * into a call of it. The pushed messages go to the registered listeners instead.
 */
namespace Quorvel.Protocol;

using Quorvel.Transport;

public interface IPresenceDelegate
{
    void OnPlayerOnline(long key, byte[] data);

    void OnPlayerUpdate(long key, byte[] data);

    void OnPlayerOffline(long key);
}

/// <summary>Which players are online.</summary>
public sealed class Presence(Manager manager) : ProtocolService<IPresenceDelegate>(messages, manager)
{
    /// <summary>
    /// Send takes any delegate, so the compiler doesn't check that the callback type named here is
    /// the one that the request method passes; change both together. Without a reply the callback
    /// gets null and the error.
    /// </summary>
    static readonly MessageTable<IPresenceDelegate> messages =
        new MessageTable<IPresenceDelegate>(
            "Unhandled PresenceProtocol Error: ", CommType.PRESENCE_START + 1, CommType.PRESENCE_END - 1)
            .Reply<RspPresenceMonitor, ReqPresenceDel>((del, rsp, err) => del(rsp?.Entities, err))
            .Reply<RspPresenceUnmonitor, ReqDel>((del, _, err) => del(err))
            .Reply<RspPresenceFilter, ReqKeysDel>((del, rsp, err) => del(rsp?.PKeys, err))
            .Reply<RspPresenceLookup, ReqPresenceDel>((del, rsp, err) => del(rsp?.Entities, err))
            .Push<MsgPresencePlayerOnline>((listener, msg) => listener.OnPlayerOnline(msg.PKey, msg.Data))
            .Push<MsgPresencePlayerUpdate>((listener, msg) => listener.OnPlayerUpdate(msg.PKey, msg.Data))
            .Push<MsgPresencePlayerOffline>((listener, msg) => listener.OnPlayerOffline(msg.PKey));

    public delegate void ReqPresenceDel(IReadOnlyList<PresenceInfo>? objs, Error err);

    /// <summary>From now on the service tells when these players come, change and go.</summary>
    public void RequestMonitor(IReadOnlyList<long> keys, ReqPresenceDel? del) => Send(new ReqPresenceMonitor(keys), del);

    public void RequestUnmonitor(IReadOnlyList<long> keys, ReqDel? del) => Send(new ReqPresenceUnmonitor(keys), del);

    /// <summary>Which of these players are online.</summary>
    public void RequestFilter(IReadOnlyList<long> keys, ReqKeysDel? del) => Send(new ReqPresenceFilter(keys), del);

    /// <summary>
    /// The reply has PresenceInfo entries, where that of RequestFilter has only keys.
    /// </summary>
    public void RequestLookup(IReadOnlyList<long> keys, ReqPresenceDel? del) => Send(new ReqPresenceLookup(keys), del);
}
