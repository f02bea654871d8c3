/*
 * Keeps a table of online players, from key to decoded document, and tells listeners about each
 * change. The constructor registers the object with the protocol, whose events arrive in the
 * OnPlayer methods. Successful replies to monitor and unmonitor requests are sent through those
 * same methods on Manager.LocalPresence, so the table and the listeners follow both routes alike.
 * Filter and lookup requests only answer their callback and leave the table alone.
 */
namespace Quorvel.App;

using Quorvel.Utils;

public interface IPresenceDelegate
{
    void OnPresenceOnline(long key);

    void OnPresenceUpdated(long key);

    void OnPresenceOffline(long key);
}

/// <summary>Which players are online among those whom the client watches, with the documents that they show to others.</summary>
public sealed class Presence : Notifier<IPresenceDelegate>, Protocol.IPresenceDelegate
{
    /// <summary>
    /// A null value is a player who is online but whose document gave nothing, so presence is
    /// judged by the key alone.
    /// </summary>
    readonly Dictionary<long, object?> online = [];

    public Presence(Protocol.Presence presence) => presence.Register(this);

    static Protocol.Presence Protocol => Manager.Instance.ProtoPresence;

    public static void RequestMonitor(long key, ReqDel? callback) => RequestMonitor([key], callback);

    /// <summary>From now on it is known when these players come, change and go.</summary>
    public static void RequestMonitor(IReadOnlyList<long> keys, ReqDel? callback) =>
        Protocol.RequestMonitor(keys, (players, err) =>
        {
            if (err == Error.NONE)
            {
                // Players are entered before the callback runs, so it can already ask IsOnline
                // about them.
                foreach (var player in players ?? [])
                    Manager.LocalPresence?.OnPlayerOnline(player.Key, player.Data);
            }
            callback?.Invoke(err);
        });

    public static void RequestUnmonitor(long key, ReqDel? callback) => RequestUnmonitor([key], callback);

    public static void RequestUnmonitor(IReadOnlyList<long> keys, ReqDel? callback) =>
        Protocol.RequestUnmonitor(keys, err =>
        {
            if (err == Error.NONE)
            {
                // The list is walked when the reply comes, so it must stay unchanged until then.
                // Listeners are told of each key, even one that wasn't online.
                foreach (var key in keys)
                    Manager.LocalPresence?.OnPlayerOffline(key);
            }
            callback?.Invoke(err);
        });

    /// <summary>Which of these players are online.</summary>
    public static void RequestFilter(IReadOnlyList<long> keys, ReqKeysDel? callback)
    {
        if (callback is not null)
            Protocol.RequestFilter(keys, callback);
    }

    /// <summary>Asks once for what these players show to others.</summary>
    public static void RequestLookup(IReadOnlyList<long> keys, ReqKeyObjectDel? callback)
    {
        if (callback is null)
            return;
        Protocol.RequestLookup(keys, (players, err) =>
        {
            var found = new Dictionary<long, object?>();
            // If a key comes twice, the later document wins.
            foreach (var player in players ?? [])
                found[player.Key] = Read(player.Data);
            callback(err == Error.NONE ? found : null, err);
        });
    }

    /// <summary>
    /// A copy, so the caller may walk it while players come and go.
    /// </summary>
    public List<long> OnlineKeys() => [.. online.Keys];

    public bool IsOnline(long key) => online.ContainsKey(key);

    /// <summary>
    /// The default value comes back for an offline player and also for a document of another type;
    /// IsOnline tells the two apart.
    /// </summary>
    public T? Info<T>(long key) => online.GetValueOrDefault(key) is T info ? info : default;

    public void OnPlayerOnline(long key, byte[] data)
    {
        // Stored before the listeners are told, so that they can read the new document with Info.
        online[key] = Read(data);
        Notify(listener => listener.OnPresenceOnline(key));
    }

    public void OnPlayerUpdate(long key, byte[] data)
    {
        online[key] = Read(data);
        Notify(listener => listener.OnPresenceUpdated(key));
    }

    public void OnPlayerOffline(long key)
    {
        online.Remove(key);
        Notify(listener => listener.OnPresenceOffline(key));
    }

    static object? Read(byte[] data) => Manager.Driver.Deserialize(Category.PRESENCE, "player", data);
}
