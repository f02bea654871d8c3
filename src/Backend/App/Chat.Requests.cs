/*
 * Sends what is said and asks for joins, leaves, members and past lines, through two shared
 * objects of one class. The flag that each of them is built with picks between the room and the
 * channel request of the protocol. The ways to ask for past lines all end in Read, which they give
 * a start, an amount and a direction. Nothing is kept here: answers go to the caller's callback.
 */
namespace Quorvel.App;

// What is said and read. The first lines are the oldest, the last ones the newest; times are the service's, in seconds
// since 1970.
public sealed partial class Chat
{
    /// <summary>
    /// Goes out as the amount when the caller names none.
    /// </summary>
    const int NoLimit = -1;
    /// <summary>
    /// Goes out as the start when no time is named. It lies below all times from 1970 on, so 0
    /// remains a time that can be asked for.
    /// </summary>
    const long AnyTime = -1;

    public static Places Channel { get; } = new(isRoom: false);

    public static Places Room { get; } = new(isRoom: true);

    /// <summary>
    /// Looked up at each use, so Channel and Room can be created before there is a Manager.
    /// </summary>
    static Protocol.Chat Protocol => Manager.Instance.ProtoChat;

    /// <summary>All channels, or all rooms.</summary>
    public sealed class Places(bool isRoom)
    {
        public void Message(string name, string? text, byte[]? data, ReqDel? callback)
        {
            if (isRoom)
                Protocol.RequestSendRoomMessage(name, text, data, callback);
            else
                Protocol.RequestSendChannelMessage(name, text, data, callback);
        }

        public void Join(string name, ReqDel? callback)
        {
            if (isRoom)
                Protocol.RequestRoomJoin(name, callback);
            else
                Protocol.RequestChannelJoin(name, callback);
        }

        public void Leave(string name, ReqDel? callback)
        {
            if (isRoom)
                Protocol.RequestRoomLeave(name, callback);
            else
                Protocol.RequestChannelLeave(name, callback);
        }

        public void Members(string name, ReqChatPlayersDel callback) => Protocol.RequestChannelMembers(name, callback);

        public void Messages(string name, ReqChatMsgsDel callback) => Read(name, AnyTime, NoLimit, true, callback);

        public void FirstMessages(string name, int amount, ReqChatMsgsDel callback) =>
            Read(name, AnyTime, amount, false, callback);

        public void LastMessages(string name, int amount, ReqChatMsgsDel callback) => Read(name, AnyTime, amount, true, callback);

        public void MessagesAfter(string name, long time, ReqChatMsgsDel callback) => Read(name, time, NoLimit, true, callback);

        /// <summary>
        /// With time 1000 and amount 20 this sends start 1000, amount 20 and isForward true;
        /// MessagesBefore with the same values differs only in sending false.
        /// </summary>
        public void MessagesAfter(string name, long time, int amount, ReqChatMsgsDel callback) =>
            Read(name, time, amount, true, callback);

        public void MessagesBefore(string name, long time, ReqChatMsgsDel callback) => Read(name, time, NoLimit, false, callback);

        public void MessagesBefore(string name, long time, int amount, ReqChatMsgsDel callback) =>
            Read(name, time, amount, false, callback);

        /// <summary>
        /// Start and amount go out unchecked, so a caller's own amount of -1 means the same as
        /// NoLimit.
        /// </summary>
        void Read(string name, long start, int amount, bool isForward, ReqChatMsgsDel callback)
        {
            if (isRoom)
                Protocol.RequestRoomMessages(name, start, amount, isForward, callback);
            else
                Protocol.RequestChannelMessages(name, start, amount, isForward, callback);
        }
    }
}
