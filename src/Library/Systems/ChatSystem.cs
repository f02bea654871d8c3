/*
 * Passes chat requests from the game on to a driver, and what the chat service reports on to the
 * game. ChatSystem itself keeps neither lines nor memberships: joining, leaving, sending, earlier
 * lines and pip counts all go through IChatSystemDriver. After Register, lines from rooms and
 * channels arrive in the delegate callbacks, and Hear gives them first to the driver and then to
 * the subscribers of NewMessageEvent. ChatSystemDriverDefault sends and stores nothing and answers
 * as if no chat were joined.
 */
namespace XKCore;

using Kelvarn;
using Quorvel;
using Quorvel.App;

public interface IChatSystemDriver
{
    /// <summary>
    /// ChatSystem calls this only with text that is neither null nor blank.
    /// </summary>
    void SendChatMessage(string chatName, string messageToSend);

    /// <summary>What nobody should have to read.</summary>
    IReadOnlyList<string> GetBadWords();

    /// <summary>Keeps a line that was said in a room or channel.</summary>
    void AddMessage(string chatName, ChatMsg msg);

    /// <summary>
    /// Decides whether ChatSystem asks about pips at all: while it is false, neither pip method
    /// below is called through the system.
    /// </summary>
    bool IsChatJoined(string chatName);

    /// <summary>The lines of a chat that were kept; nothing when it isn't known.</summary>
    IReadOnlyList<T>? GetMessages<T>(string chatName);

    /// <param name="onMessagesReceivedEvent">To be raised when the chat's earlier lines have come.</param>
    void JoinChat(string chatName, Event<ChatSystem> onMessagesReceivedEvent);

    void LeaveChat(string chatName);

    /// <summary>
    /// Called before LeaveChannelsOnUnregister, while the system is still registered with the chat.
    /// </summary>
    void LeaveRoomsOnUnregister();

    void LeaveChannelsOnUnregister();

    /// <summary>The player has seen what is new in a chat.</summary>
    void ResetPipNotifications(string chatName);

    int GetPipNotifications(string chatName);
}

public sealed class ChatSystemDriverDefault : IChatSystemDriver
{
    public void SendChatMessage(string chatName, string messageToSend) => Note("SendRoomMessage");

    /// <summary>
    /// With an empty list FilterBadWords has no word to cover.
    /// </summary>
    public IReadOnlyList<string> GetBadWords() => [];

    public void AddMessage(string chatName, ChatMsg msg) => Note("AddMessages");

    /// <summary>
    /// Being false for every name, it makes ChatSystem.GetPipNotifications give 0 without reaching
    /// the method below.
    /// </summary>
    public bool IsChatJoined(string chatName)
    {
        Note("IsChatExistsAndJoined {0}", chatName);
        return false;
    }

    public IReadOnlyList<T>? GetMessages<T>(string chatName)
    {
        Note("GetChatMessages {0}", chatName);
        return null;
    }

    /// <summary>
    /// The event isn't raised, so with this driver a caller that waits for earlier lines gets no
    /// signal.
    /// </summary>
    public void JoinChat(string chatName, Event<ChatSystem> onMessagesReceivedEvent) => Note("JoinChat {0}", chatName);

    public void LeaveChat(string chatName) => Note("LeaveChat {0}", chatName);

    public void LeaveRoomsOnUnregister() => Note("LeaveRoomsOnUnregister");

    public void LeaveChannelsOnUnregister() => Note("LeaveChannelsOnUnregister");

    public void ResetPipNotifications(string chatName) => Note("RemovePipNotifications");

    public int GetPipNotifications(string chatName)
    {
        Note("GetPipNotifications");
        return 0;
    }

    static void Note(string text, params ReadOnlySpan<object?> args) => XKDebug.LogFormat(ChatSystem.ChatSystemTag, text, args);
}

/// <summary>Hears what is said in rooms and channels. What is kept of it, and where the player takes part, is the game's choice.</summary>
public sealed class ChatSystem : StudioSystem<ChatSystem, IChatSystemDriver>, IChatDelegate
{
    public static readonly LogTag ChatSystemTag = new(nameof(ChatSystem));

    /// <summary>
    /// ChatName is the name of a room or of a channel; the record doesn't say which.
    /// </summary>
    public readonly record struct NewMessage(string ChatName, ChatMsg Message);

    /// <summary>
    /// May be null, so callers have to be ready for a game without a chat system.
    /// </summary>
    public static ChatSystem? Instance => Existing;

    public Event<ChatSystem> OnChatLeftEvent { get; } = new();

    public Event<NewMessage> NewMessageEvent { get; } = new();

    /// <summary>The earlier lines of a chat have come.</summary>
    public Event<ChatSystem> OnMessagesReceivedEvent { get; } = new();

    /// <summary>Puts a character in the place of each that belongs to a bad word.</summary>
    public static string FilterBadWords(string text, char profaneCharacter) =>
        WordFilter.Cover(text, Existing!.Driver.GetBadWords(), profaneCharacter);

    /// <summary>Begins to listen.</summary>
    public void Register() => Manager.LocalChat.Register(this);

    /// <summary>
    /// Rooms and channels are left first, while this object is still registered for the chat's
    /// callbacks; the registration ends last.
    /// </summary>
    public void UnRegister()
    {
        Driver.LeaveRoomsOnUnregister();
        Driver.LeaveChannelsOnUnregister();
        Manager.LocalChat.Unregister(this);
    }

    /// <summary>
    /// LeaveChat only hands the wish to the driver and raises nothing itself; subscribers hear of
    /// it through a call to this.
    /// </summary>
    public void OnChatLeft() => OnChatLeftEvent.Raise(this);

    public bool IsChatJoined(string chatName) => Driver.IsChatJoined(chatName);

    public IReadOnlyList<T>? GetMessages<T>(string chatName) => Driver.GetMessages<T>(chatName);

    /// <summary>
    /// The driver gets the event itself and has to raise it, since nothing in this class does. It
    /// carries the system but no chat name, so a subscriber can't tell from it whose lines have
    /// come.
    /// </summary>
    public void JoinChat(string chatName) => Driver.JoinChat(chatName, OnMessagesReceivedEvent);

    public void LeaveChat(string chatName) => Driver.LeaveChat(chatName);

    /// <summary>
    /// Null, empty or blank text is dropped without a word to the caller. Anything else goes on as
    /// it is, with the spaces around it.
    /// </summary>
    public void SendChatMessage(string chatName, string? message)
    {
        if (!string.IsNullOrWhiteSpace(message))
            Driver.SendChatMessage(chatName, message);
    }

    public void ResetPipNotifications(string chatName)
    {
        if (IsChatJoined(chatName))
            Driver.ResetPipNotifications(chatName);
    }

    /// <summary>
    /// A chat that isn't joined counts as 0, so callers needn't ask IsChatJoined first.
    /// </summary>
    public int GetPipNotifications(string chatName) => IsChatJoined(chatName) ? Driver.GetPipNotifications(chatName) : 0;

    public void OnChatRoomJoin(string room, ChatPlayer player) => Note("{0} has joined the room {1}.", player.Name, room);

    public void OnChatRoomLeave(string room, ChatPlayer player) => Note("{0} has left the room {1}.", player.Name, room);

    public void OnChatRoomMessage(string room, ChatMsg msg) => Hear(room, msg);

    public void OnChatRoomDestroy(string room) => Note("{0} OnChatRoomDestroy.", room);

    public void OnChatChannelJoin(string channel, ChatPlayer player) => Note("{0} has joined the channel.", player.Name);

    public void OnChatChannelLeave(string channel, ChatPlayer player) => Note("{0} has left the channel.", player.Name);

    public void OnChatChannelMessage(string channel, ChatMsg msg) => Hear(channel, msg);

    public void OnChatChannelDestroy(string channel) => Note("{0} OnChannelDestroy.", channel);

    /// <summary>
    /// Only logged: a private message reaches neither the driver nor NewMessageEvent.
    /// </summary>
    public void OnChatPrivateMessage(ChatMsg msg) => Note("private messages not supported");

    /// <summary>
    /// Rooms and channels both end here, so the log says "room" for either. The driver comes before
    /// the event, so that a subscriber who calls GetMessages asks a driver that has already been
    /// given the line.
    /// </summary>
    void Hear(string chat, ChatMsg msg)
    {
        Note("room messages received at: {0} chat message: {1}", chat, msg.Text);
        Driver.AddMessage(chat, msg);
        NewMessageEvent.Raise(new(chat, msg));
    }

    static void Note(string text, params ReadOnlySpan<object?> args) => XKDebug.LogFormat(ChatSystemTag, text, args);
}
