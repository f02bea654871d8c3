/*
 * Passes on what the chat protocol reports to the listeners of the app. The constructor registers
 * the object with the protocol, which from then on calls the OnChat methods. These pick the
 * listener method by the kind of message or event, and Notify runs that choice for the listeners.
 * No lines and no members are kept.
 */
namespace Quorvel.App;

using Quorvel.Protocol;
using Quorvel.Utils;

/// <summary>
/// What players say to each other. Lines said in a channel or room come back from the service to who said them; a private one is
/// shown to its writer at once.
/// </summary>
public sealed partial class Chat : Notifier<IChatDelegate>, Protocol.IChatDelegate
{
    public Chat(Protocol.Chat chat) => chat.Register(this);

    public void OnChatError(Error error) { }

    /// <summary>
    /// A private message goes on without its src. For channels and rooms a missing src becomes an
    /// empty name, as listeners take one that isn't null. A type without a case here reaches no
    /// listener.
    /// </summary>
    public void OnChatMessage(ChatSource type, string? src, ChatMsg msg) => Notify(listener =>
    {
        switch (type)
        {
            case ChatSource.Private:
                listener.OnChatPrivateMessage(msg);
                break;
            case ChatSource.Channel:
                listener.OnChatChannelMessage(src ?? "", msg);
                break;
            case ChatSource.Room:
                listener.OnChatRoomMessage(src ?? "", msg);
                break;
        }
    });

    public void OnChatEvent(ChatEvent type, string src, long pKey, string? name)
    {
        // Made once, before Notify, so all listeners get the same player. A missing name becomes
        // an empty one, and the key still tells who it is. The two Destroyed events leave the
        // player out.
        var player = new ChatPlayer(name ?? "", pKey);
        Notify(listener =>
        {
            switch (type)
            {
                case ChatEvent.ChannelJoined:
                    listener.OnChatChannelJoin(src, player);
                    break;
                case ChatEvent.ChannelLeft:
                    listener.OnChatChannelLeave(src, player);
                    break;
                case ChatEvent.ChannelDestroyed:
                    listener.OnChatChannelDestroy(src);
                    break;
                case ChatEvent.RoomJoined:
                    listener.OnChatRoomJoin(src, player);
                    break;
                case ChatEvent.RoomLeft:
                    listener.OnChatRoomLeave(src, player);
                    break;
                case ChatEvent.RoomDestroyed:
                    listener.OnChatRoomDestroy(src);
                    break;
            }
        });
    }
}
