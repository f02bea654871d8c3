namespace Quorvel.App;

/// <summary>Hears what players say, and who comes into channels and rooms and leaves them.</summary>
public interface IChatDelegate
{
    void OnChatRoomJoin(string room, ChatPlayer player);

    void OnChatRoomLeave(string room, ChatPlayer player);

    void OnChatRoomMessage(string room, ChatMsg msg);

    void OnChatRoomDestroy(string room);

    void OnChatChannelJoin(string channel, ChatPlayer player);

    void OnChatChannelLeave(string channel, ChatPlayer player);

    void OnChatChannelMessage(string channel, ChatMsg msg);

    void OnChatChannelDestroy(string channel);

    void OnChatPrivateMessage(ChatMsg msg);
}
