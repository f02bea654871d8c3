namespace Quorvel.Extension.Chat;

using System.Globalization;
using Kelvarn.Engine;

public enum ChatCacheType
{
    Channel = 0,
    Room = 1,
    Private = 2,
}

/// <summary>Remembers up to which line the player has read each channel, each room and his private lines.</summary>
public sealed class ChatCache
{
    const string ChannelKey = "QuorvelChatCacheChannel-";
    const string RoomKey = "QuorvelChatCacheRoom-";
    const string PrivateKey = "QuorvelChatCachePrivate";

    // Times of lines on the service's clock.
    Dictionary<string, ulong> mCacheRoom = [], mCacheChannel = [];
    ulong mCachePM;

    // Two settings for whoever uses this.

    public bool CacheMessages { get; set; }

    public int CacheHistoryLimit { get; set; }

    static Preferences Store => Preferences.Current;

    public void Init() => (CacheMessages, mCacheRoom, mCacheChannel, mCachePM) = (true, [], [], 0);

    /// <summary>Reads what earlier games stored. What is known already stays.</summary>
    public void LoadChatCache(IEnumerable<string> rooms, IEnumerable<string> channels)
    {
        foreach (var channel in channels)
            mCacheChannel.TryAdd(channel, Load(ChannelKey + channel));
        foreach (var room in rooms)
            mCacheRoom.TryAdd(room, Load(RoomKey + room));
        mCachePM = Load(PrivateKey);
    }

    public void SaveChatCache()
    {
        foreach (var (channel, time) in mCacheChannel)
            Save(ChannelKey + channel, time);
        foreach (var (room, time) in mCacheRoom)
            Save(RoomKey + room, time);
        Save(PrivateKey, mCachePM);
    }

    /// <summary>Deletes what is stored, not what is known.</summary>
    public void ClearChatCache(IEnumerable<string> rooms, IEnumerable<string> channels)
    {
        foreach (var key in channels.Select(channel => ChannelKey + channel).Concat(rooms.Select(room => RoomKey + room)))
            Store.Delete(key);
        Store.Delete(PrivateKey);
    }

    /// <summary>The player has been shown a line.</summary>
    public void CacheMessage(ChatMsg? msg, ChatCacheType type, string name)
    {
        if (msg is null)
            return;
        if (type == ChatCacheType.Private)
            mCachePM = Math.Max(mCachePM, msg.Time);
        else if (Positions(type) is { } positions)
            positions[name] = Math.Max(positions.GetValueOrDefault(name), msg.Time);
    }

    /// <summary>Whether the player has been shown a line already, or a later one.</summary>
    public bool CacheStatus(ChatMsg msg, ChatCacheType type, string name) => type == ChatCacheType.Private
        ? mCachePM >= msg.Time
        : Positions(type)?.TryGetValue(name, out var time) == true && time >= msg.Time;

    static ulong Load(string key) =>
        ulong.TryParse(Store.GetString(key), NumberStyles.None, CultureInfo.InvariantCulture, out var time) ? time : 0;

    static void Save(string key, ulong time) => Store.SetString(key, time.ToString(CultureInfo.InvariantCulture));

    Dictionary<string, ulong>? Positions(ChatCacheType type) => type switch
    {
        ChatCacheType.Room => mCacheRoom,
        ChatCacheType.Channel => mCacheChannel,
        _ => null,
    };
}
