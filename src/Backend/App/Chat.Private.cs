namespace Quorvel.App;

public sealed partial class Chat
{
    /// <summary>
    /// What two players say to each other. The history is asked for as a whole, by who wrote to
    /// the player, or by whom he talked with.
    /// </summary>
    public static class Player
    {
        public static void Message(ChatPlayer receiver, string? text, byte[]? data, long expires, ReqDel? callback) =>
            Message(receiver.Key, receiver.Name, text, data, expires, callback);

        public static void Message(long receiver, string? text, byte[]? data, long expires, ReqDel? callback) =>
            Message(receiver, null, text, data, expires, callback);

        public static void Messages(ReqChatMsgsDel callback) => Read(AnyTime, NoLimit, true, callback);

        public static void FirstMessages(int amount, ReqChatMsgsDel callback) => Read(AnyTime, amount, false, callback);

        public static void LastMessages(int amount, ReqChatMsgsDel callback) => Read(AnyTime, amount, true, callback);

        public static void MessagesAfter(long time, ReqChatMsgsDel callback) => Read(time, NoLimit, true, callback);

        public static void MessagesAfter(long time, int amount, ReqChatMsgsDel callback) => Read(time, amount, true, callback);

        public static void MessagesBefore(long time, ReqChatMsgsDel callback) => Read(time, NoLimit, false, callback);

        public static void MessagesBefore(long time, int amount, ReqChatMsgsDel callback) => Read(time, amount, false, callback);

        public static void MessagesFromPlayer(long player, ReqChatMsgsDel callback) =>
            ReadFrom(player, AnyTime, NoLimit, true, callback);

        public static void FirstMessagesFromPlayer(long player, int amount, ReqChatMsgsDel callback) =>
            ReadFrom(player, AnyTime, amount, false, callback);

        public static void LastMessagesFromPlayer(long player, int amount, ReqChatMsgsDel callback) =>
            ReadFrom(player, AnyTime, amount, true, callback);

        public static void MessagesAfterFromPlayer(long player, long time, ReqChatMsgsDel callback) =>
            ReadFrom(player, time, NoLimit, true, callback);

        public static void MessagesAfterFromPlayer(long player, long time, int amount, ReqChatMsgsDel callback) =>
            ReadFrom(player, time, amount, true, callback);

        public static void MessagesBeforeFromPlayer(long player, long time, ReqChatMsgsDel callback) =>
            ReadFrom(player, time, NoLimit, false, callback);

        public static void MessagesBeforeFromPlayer(long player, long time, int amount, ReqChatMsgsDel callback) =>
            ReadFrom(player, time, amount, false, callback);

        public static void MessagesBetweenPlayer(long player, ReqChatMsgsDel callback) =>
            ReadBetween(player, AnyTime, NoLimit, true, callback);

        public static void FirstMessagesBetweenPlayer(long player, int amount, ReqChatMsgsDel callback) =>
            ReadBetween(player, AnyTime, amount, false, callback);

        public static void LastMessagesBetweenPlayer(long player, int amount, ReqChatMsgsDel callback) =>
            ReadBetween(player, AnyTime, amount, true, callback);

        public static void MessagesAfterBetweenPlayer(long player, long time, ReqChatMsgsDel callback) =>
            ReadBetween(player, time, NoLimit, true, callback);

        public static void MessagesAfterBetweenPlayer(long player, long time, int amount, ReqChatMsgsDel callback) =>
            ReadBetween(player, time, amount, true, callback);

        public static void MessagesBeforeBetweenPlayer(long player, long time, ReqChatMsgsDel callback) =>
            ReadBetween(player, time, NoLimit, false, callback);

        public static void MessagesBeforeBetweenPlayer(long player, long time, int amount, ReqChatMsgsDel callback) =>
            ReadBetween(player, time, amount, false, callback);

        static void Read(long start, int amount, bool isForward, ReqChatMsgsDel callback) =>
            Protocol.RequestPrivateMessages(start, amount, isForward, callback);

        static void ReadFrom(long player, long start, int amount, bool isForward, ReqChatMsgsDel callback) =>
            Protocol.RequestPrivateMessagesFromPlayer(player, start, amount, isForward, callback);

        static void ReadBetween(long player, long start, int amount, bool isForward, ReqChatMsgsDel callback) =>
            Protocol.RequestPrivateMessagesBetweenPlayer(player, start, amount, isForward, callback);

        // The writer sees his line without waiting for the service, and goes on seeing it if that refuses it.
        static void Message(long receiver, string? name, string? text, byte[]? data, long expires, ReqDel? callback)
        {
            Protocol.RequestSendPrivateMessage(receiver, text, data, expires, callback);
            var echo = new ChatMsg
            {
                Player = new ChatPlayer(Manager.LocalPlayer?.Name ?? "", Manager.LocalPlayer?.Key ?? 0),
                IsEcho = true,
                EchoName = name,
                EchoKey = name is null ? (ulong)receiver : 0,
                Text = text,
                Data = data,
                Time = (ulong)Manager.ServerNowUtc,
                Expires = (ulong)expires,
            };
            Manager.LocalChat.Notify(listener => listener.OnChatPrivateMessage(echo));
        }
    }
}
