namespace Kelvarn.Systems;

using Kelvarn.Alliance;
using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>
/// What the players say to each other: in the area where the player lives and in his alliance. It follows him when he moves or
/// changes his alliance.
/// </summary>
public sealed class ChatSystem : SystemComponent<ChatSystem>, IChatDelegate
{
    /// <summary>So many lines are kept of each conversation.</summary>
    public const int MaxMessageByChannel = 100;

    public const string AreaChatPrefix = "chat_";
    public const string AllianceRoomName = "Guild_";

    const int LongestText = 200;

    readonly Dictionary<string, ChatRoom> rooms = [];
    string currentAreaId = "";

    // Whose channel is open; empty when none is.
    string currentAlliance = "";

    public enum SystemMessageType
    {
        ROOMJOIN = 0,
        ROOMLEAVE = 1,
    }

    public readonly record struct NewMessage(string RoomName, ChatMessage Message);

    public readonly record struct NewSystemMessage(string RoomName, SystemMessageType Type, ChatPlayer Player);

    public Event<NewMessage> NewMessageEvent { get; } = new();

    public Event<NewSystemMessage> NewSystemMessageEvent { get; } = new();

    /// <summary>What was said earlier has come, and stands in place of what a room held.</summary>
    public Event<ChatRoom> HistoryEvent { get; } = new();

    /// <summary>The conversations that are open, by their names.</summary>
    public IReadOnlyDictionary<string, ChatRoom> Rooms => rooms;

    /// <summary>The one on which the chat opens: that of the alliance, if the player has one.</summary>
    public ChatRoom? MainChatRoom { get; private set; }

    /// <summary>Unread lines that the player should know of.</summary>
    public int TotalPipNotifications => Unread(currentAlliance.Length > 0 ? AllianceChannel : AreaRoom);

    /// <summary>Those of the area, while he has an alliance.</summary>
    public int OtherRoomPipNotifications => currentAlliance.Length > 0 ? Unread(AreaRoom) : 0;

    string AreaRoom => AreaChatPrefix + currentAreaId;

    string AllianceChannel => AllianceRoomName + currentAlliance;

    /// <summary>Begins to listen, and catches up with the rooms.</summary>
    public void Register()
    {
        Manager.LocalChat.Register(this);
        // What was said while nobody listened.
        if (rooms.GetValueOrDefault(AllianceChannel) is { } channel)
            RequestMessages(channel);
        Sync();
    }

    /// <summary>Leaves the rooms that aren't private, and stops listening.</summary>
    public void UnRegister()
    {
        foreach (var room in rooms.Values.Where(room => room.RoomType == ChatRoomType.Global).ToList())
            LeaveRoom(room.RoomName);
        currentAreaId = "";
        Manager.LocalChat.Unregister(this);
    }

    /// <summary>Opens and leaves rooms until they are those of the player's home and alliance.</summary>
    public void Sync()
    {
        if (!Manager.IsOnline)
        {
            Log.Warning("Ignore chat sync if manager is not ready");
            return;
        }
        var (location, alliance) = (PlayerSystem.Instance.PlayerLocation, PlayerSystem.Instance.PlayerAlliance);
        if (location.HomeAreaType != LocationType.Other)
        {
            if (location.HomeAreaId != currentAreaId)
                LeaveRoom(AreaRoom);
            currentAreaId = location.HomeAreaId;
            JoinRoom(AreaRoom);
        }
        var own = alliance.IsPlayerMemberGuild() ? Manager.LocalPlayer.Read<GuildTies>().GuildId ?? "" : "";
        if (own != currentAlliance)
        {
            if (currentAlliance.Length > 0)
                LeaveRoom(AllianceChannel);
            currentAlliance = own;
            if (own.Length > 0)
                OpenChannel(AllianceChannel);
        }
        SetMainChatRoom();
    }

    /// <summary>Says something. The player sees it when it has come back from the service, as everybody does.</summary>
    public void SendRoomMessage(string roomName, string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return;
        if (text.Length > LongestText)
            text = text[..(char.IsHighSurrogate(text[LongestText - 1]) ? LongestText - 1 : LongestText)];
        // With these the game's own words would begin.
        text = text.Replace("/", "");
        var line = $"/commanderKey {PlayerSystem.Instance.PlayerHeroes.CommanderHero?.Key} /message {text}";
        if (rooms.GetValueOrDefault(roomName) is { } room)
        {
            if (room.RoomType == ChatRoomType.Global)
            {
                Chat.Room.Message(roomName, line, null, null);
            }
            else
            {
                Log.Info("Sending Alliance Message to channel: ");
                Chat.Channel.Message(roomName, line, null, error =>
                {
                    if (error != Error.NONE)
                        Log.Error($"Eror: {error.Name()}");
                });
            }
        }
        AnalyticsSystem.Existing?.ChatMessageSent(roomName);
    }

    /// <summary>The player has read all of a room.</summary>
    public void ClearUnread(ChatRoom room)
    {
        if (room.UnreadCount == 0)
            return;
        room.ClearUnreadCount();
        UpdateHud();
    }

    public void OnChatRoomJoin(string room, ChatPlayer player) => TellOf(room, SystemMessageType.ROOMJOIN, player);

    public void OnChatRoomLeave(string room, ChatPlayer player) => TellOf(room, SystemMessageType.ROOMLEAVE, player);

    public void OnChatRoomMessage(string room, ChatMsg msg) => Hear(room, msg);

    public void OnChatRoomDestroy(string room) => Log.Info($"{room} OnChatRoomDestroy.");

    public void OnChatChannelJoin(string channel, ChatPlayer player)
    {
        Log.Info($"{player.Name} has joined the channel.");
        TellOf(channel, SystemMessageType.ROOMJOIN, player);
    }

    public void OnChatChannelLeave(string channel, ChatPlayer player)
    {
        Log.Info($"{player.Name} has left the channel.");
        TellOf(channel, SystemMessageType.ROOMLEAVE, player);
    }

    public void OnChatChannelMessage(string channel, ChatMsg msg) => Hear(channel, msg);

    public void OnChatChannelDestroy(string channel) => Log.Info($"{channel} OnChannelDestroy.");

    public void OnChatPrivateMessage(ChatMsg msg) => Log.Info("[Chat] private messages not supported");

    protected override void Started()
    {
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => Sync());
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Sync());
    }

    static void UpdateHud()
    {
        LOD1HudController.Instance?.UpdateChatBadges();
        LOD2HudController.Instance?.UpdateChatBadges();
    }

    int Unread(string roomName) => rooms.GetValueOrDefault(roomName)?.UnreadCount ?? 0;

    void TellOf(string room, SystemMessageType type, ChatPlayer player) =>
        NewSystemMessageEvent.Raise(new NewSystemMessage(room, type, player));

    void Hear(string roomName, ChatMsg msg)
    {
        var message = new ChatMessage(msg);
        rooms.GetValueOrDefault(roomName)?.AddMessage(message);
        // A screen that shows the room may have it read at once.
        NewMessageEvent.Raise(new NewMessage(roomName, message));
        UpdateHud();
    }

    void JoinRoom(string roomName)
    {
        if (rooms.ContainsKey(roomName))
            return;
        var room = Open(roomName, ChatRoomType.Global);
        Chat.Room.Join(roomName, error =>
        {
            // He may have moved on meanwhile.
            if (rooms.GetValueOrDefault(roomName) != room)
                return;
            if (error == Error.NONE)
            {
                RequestMessages(room);
                return;
            }
            rooms.Remove(roomName);
            SetMainChatRoom();
        });
    }

    void OpenChannel(string channelName)
    {
        if (!rooms.ContainsKey(channelName))
            RequestMessages(Open(channelName, ChatRoomType.Alliance));
    }

    ChatRoom Open(string roomName, ChatRoomType type) =>
        rooms[roomName] = new ChatRoom(roomName, type, MaxMessageByChannel);

    void LeaveRoom(string roomName)
    {
        if (!rooms.Remove(roomName))
            return;
        // Whoever isn't there any more has left already.
        if (Manager.IsOnline)
            Chat.Room.Leave(roomName, null);
        UpdateHud();
    }

    void RequestMessages(ChatRoom room)
    {
        var places = room.RoomType == ChatRoomType.Global ? Chat.Room : Chat.Channel;
        places.LastMessages(room.RoomName, MaxMessageByChannel, (lines, error) =>
        {
            if (lines is null)
            {
                if (room.RoomType == ChatRoomType.Alliance)
                    Log.Error($"Error Requesting messages: {error.Name()}");
                return;
            }
            // The newest comes first.
            room.SetHistory(lines.Reverse().Select(line => new ChatMessage(line)));
            HistoryEvent.Raise(room);
            UpdateHud();
        });
    }

    void SetMainChatRoom()
    {
        MainChatRoom = rooms.GetValueOrDefault(currentAlliance.Length > 0 ? AllianceChannel : AreaRoom);
        UpdateHud();
    }
}
