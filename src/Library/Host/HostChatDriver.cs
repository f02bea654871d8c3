/*
 * Keeps the lines and the unread count of each joined room in memory, under the room's name. A
 * room enters the dictionary once the service confirms the join, and leaves it before the service
 * is told of the leaving. Messages for a room that isn't there are dropped.
 */
namespace XKCore;

using Kelvarn;
using Kelvarn.Alliance;
using Quorvel;
using Quorvel.App;

/// <summary>Keeps what is said in rooms while the player is there.</summary>
sealed class HostChatDriver : IChatSystemDriver
{
    const int KeptLines = 50;

    readonly Dictionary<string, Room> rooms = [];

    /// <summary>In the words of this service's game, whose players are in the same rooms.</summary>
    public void SendChatMessage(string chatName, string messageToSend) =>
        Chat.Room.Message(chatName, $"/commanderKey none /message {messageToSend.Replace("/", "")}", null, null);

    public IReadOnlyList<string> GetBadWords() => ["damn"];

    public void AddMessage(string chatName, ChatMsg msg)
    {
        if (!rooms.TryGetValue(chatName, out var room))
            return;
        room.Lines.Add(new ChatMessage(msg));
        room.Unread++;
    }

    public bool IsChatJoined(string chatName) => rooms.ContainsKey(chatName);

    public IReadOnlyList<T>? GetMessages<T>(string chatName) =>
        rooms.TryGetValue(chatName, out var room) ? [.. room.Lines.OfType<T>()] : null;

    public void JoinChat(string chatName, Event<ChatSystem> onMessagesReceivedEvent) => Chat.Room.Join(chatName, error =>
    {
        if (error != Error.NONE)
            return;
        // A second join of the same room starts with no lines and nothing unread.
        var room = rooms[chatName] = new Room();
        // Old lines go in front, because new ones may have come through AddMessage while this
        // answer was on its way. Reversed, an answer of 3, 2, 1 is kept as 1, 2, 3. A null answer
        // adds nothing, but the event is raised all the same.
        Chat.Room.LastMessages(chatName, KeptLines, (lines, _) =>
        {
            // The newest comes first.
            room.Lines.InsertRange(0, (lines ?? []).Reverse().Select(line => new ChatMessage(line)));
            onMessagesReceivedEvent.Raise(ChatSystem.Instance!);
        });
    });

    public void LeaveChat(string chatName)
    {
        if (rooms.Remove(chatName))
            Chat.Room.Leave(chatName, null);
    }

    /// <summary>
    /// The names are copied first, as LeaveChat takes each room out of the dictionary.
    /// </summary>
    public void LeaveRoomsOnUnregister() => rooms.Keys.ToList().ForEach(LeaveChat);

    public void LeaveChannelsOnUnregister() { }

    /// <summary>
    /// The room must be joined, otherwise the lookup throws.
    /// </summary>
    public void ResetPipNotifications(string chatName) => rooms[chatName].Unread = 0;

    public int GetPipNotifications(string chatName) => rooms[chatName].Unread;

    sealed class Room
    {
        public List<ChatMessage> Lines { get; } = [];

        public int Unread { get; set; }
    }
}
