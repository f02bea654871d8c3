namespace Quorvel.Protocol;

public interface IChatDelegate
{
    void OnChatError(Error error);

    /// <param name="src">The channel or room; for a private line, who wrote it.</param>
    void OnChatMessage(ChatSource type, string? src, ChatMsg msg);

    /// <param name="src">The channel or room.</param>
    /// <param name="pKey">The player who came or left; 0 when the channel or room is gone.</param>
    void OnChatEvent(ChatEvent type, string src, long pKey, string? name);
}

public enum ChatSource
{
    Private = 0,
    Channel = 1,
    Room = 2,
}

public enum ChatEvent
{
    ChannelJoined = 0,
    ChannelLeft = 1,
    ChannelDestroyed = 2,
    RoomJoined = 3,
    RoomLeft = 4,
    RoomDestroyed = 5,
}
