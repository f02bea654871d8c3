/*
 * Shows one chat room and lets the player write in it. Load sets the room and calls ChatReset,
 * which sorts the history, puts day lines between and jumps to the newest line. After that
 * OnNewMessage appends what arrives and either follows it or shows the button for new messages.
 * Update runs alongside, marks lines as read once the end is reached, and fits the fire to the
 * free space. Each path to reading ends in HaveRead, which hides the button and clears the unread
 * count.
 */
namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

public sealed record ChatRoomPayload(ChatRoom ChatRoom, ChatFullscreenController FullscreenController);

/// <summary>
/// What is said in a room, the newest below. New lines of others don't move what the player reads: a button tells of them.
/// </summary>
public sealed class ChatRoomController : Content<ChatRoomPayload>, IUpdated
{
    const long MILLISECONDS_IN_A_DAY = 86_400_000;

    /// <summary>So few lines are all seen at once.</summary>
    const int Few = 10;

    /// <summary>
    /// Used for the foot itself, for the lower inset of the stream and for the place of the button
    /// above it, so the three move together.
    /// </summary>
    const float FootHeight = 94;

    readonly ChatSky sky;
    readonly PageTitle roomNameText;
    readonly BadgeController chatBadge;
    readonly Button newMessages;
    readonly TextField input;
    readonly Label hint;
    readonly CommanderFaces faces;
    readonly InfinityVerticalScrollRect scrollRect;
    readonly ScrollList<ChatMessage> stream;
    /// <summary>
    /// Holds the day lines as well as the messages. The list gets a fresh copy after each change,
    /// not this object.
    /// </summary>
    readonly List<ChatMessage> orderedChatMessages = [];
    ChatRoom? chatRoom;
    /// <summary>
    /// Null until Load has run. The row factories read it when they make a row, not when the
    /// constructor sets them up.
    /// </summary>
    ChatFullscreenController chatFullscreen = null!;

    /// <summary>
    /// The faces are made before the stream is assigned, hence the null check in Arrived. The row
    /// conditions overlap, so their order matters: own lines with coordinates stand before own
    /// lines in general, and the entry without a condition comes last to take what is left.
    /// </summary>
    public ChatRoomController()
    {
        PictureButton back;
        Children =
        [
            faces = new CommanderFaces { Arrived = () => stream?.Refresh() },
            new Holder
            {
                Inset = new(0, ChatFullscreenController.SkyHeight, 0, FootHeight),
                Children =
                [
                    stream = new ScrollList<ChatMessage>(scrollRect = new InfinityVerticalScrollRect(
                        new VerticalLayout { Padding = new Edges(12, 78, 12, 14), Spacing = 14 })
                    {
                        reverseDirection = true,
                    })
                    {
                        StaysAtStart = false,
                        Empty = new EmptyNote("chat", Phrase.Key("CHAT_EMPTY")),
                        Rows =
                        {
                            {
                                () => new TimestampMessageController(),
                                (row, day) => row.Load(DaysSince(day)),
                                line => line.IsTimestamp
                            },
                            {
                                () => new ChatLinkMessageController(chatFullscreen),
                                Load,
                                line => line is { IsMe: true, IsCoords: true }
                            },
                            { () => new ChatMessageController(), Load, line => line.IsMe },
                            { () => new GiftMessageController(), (row, gift) => row.Load(gift), line => line.IsGuildGift },
                            { () => new SystemMessageController(), (row, notice) => row.Load(notice), line => line.IsSystem },
                            {
                                () => new ChatLinkMessageController(chatFullscreen, faces) { AuthorClicked = OpenProfile },
                                Load,
                                line => line.IsCoords
                            },
                            { () => new ChatMessageController(faces) { AuthorClicked = OpenProfile }, Load },
                        },
                    },
                ],
            },
            sky = new ChatSky(),
            newMessages = new ActionButton
            {
                Name = "NewMessages",
                Icon = "down",
                Label = Phrase.Key("CHAT_NEW_MESSAGES"),
                Place = Place.Bottom,
                Size = new(230, 44),
                Position = new(0, FootHeight + 12),
                Active = false,
                Clicked = NewMessages,
            },
            new Holder
            {
                Place = Place.FillBottom,
                Height = FootHeight,
                Children =
                [
                    new Image(Plates.Navigation) { Inset = 0 },
                    input = new TextField(hint = new Label { Colour = Palette.Quiet })
                    {
                        Name = "Write",
                        Inset = new(12, 14, 12, 16),
                        Padding = new Edges(58, 4, 14, 4),
                        Limit = 200,
                        Submitted = SendMessage,
                    },
                    new Sign("keyboard", 32) { Place = Place.Left, Position = new(28, -1), Colour = Palette.Quiet },
                ],
            },
            back = new PictureButton("back") { Name = "Back", Place = Place.TopLeft, Position = new(12, -12), Clicked = OnBack },
            roomNameText = new PageTitle(),
        ];
        // The badge hangs on the back button since it counts what waits in the other rooms, to
        // which that button leads.
        chatBadge = back.Object.Add(new BadgeController { Offset = new(-6, -4) });
    }

    public override void Load(ChatRoomPayload payload)
    {
        (chatRoom, chatFullscreen) = (payload.ChatRoom, payload.FullscreenController);
        var isAlliance = chatRoom.RoomType == ChatRoomType.Alliance;
        roomNameText.Phrase = Phrase.Key(isAlliance ? "GUILD_CHAT_TITLE" : "WORLD_CHAT_TITLE");
        hint.Phrase = Phrase.Key(isAlliance ? "CHAT_WRITE_ALLIANCE" : "CHAT_WRITE_AREA");
        // Needs both fields set above: ChatReset ignores a room whose name differs from that of
        // chatRoom.
        ChatReset(chatRoom);
        UpdateChatBadge();
    }

    public void OnBack() => chatFullscreen.OpenRoomList();

    /// <summary>Goes to the newest line.</summary>
    public void NewMessages()
    {
        stream.ToTop();
        HaveRead();
    }

    public void UpdateChatBadge() => chatBadge.SetCount(ChatSystem.Instance.OtherRoomPipNotifications);

    public void Update()
    {
        // Scrolling down by hand thus counts as reading, just like a tap on the button.
        if (newMessages.Active && IsAtEnd)
            HaveRead();
        // The first line lies in the dark, and the day above it as well.
        var free = scrollRect.Box.ActualSize.Y - scrollRect.Content.Box.ActualSize.Y;
        // With a view 600 high and lines of 400, 200 are free and the fire is asked for 190 + 200
        // + 60 = 450. ShowFire limits this to 350 up to 620, so up to 100 free units change
        // nothing and from 370 on it grows no further. The sky fits just the usual height, so it
        // is hidden while the fire is nearer.
        sky.Fits = !chatFullscreen.ShowFire(free > 0 ? ChatFullscreenController.SkyHeight + free + 60 : 0);
    }

    protected override void Started()
    {
        ChatSystem.Instance.NewMessageEvent.Subscribe(this, OnNewMessage);
        ChatSystem.Instance.HistoryEvent.Subscribe(this, ChatReset);
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => LeaveClosedRoom());
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => LeaveClosedRoom());
    }

    /// <summary>
    /// The second test covers a conversation that fits into the view as a whole, where there is
    /// nothing to scroll.
    /// </summary>
    bool IsAtEnd => scrollRect.Share.Y >= 0.999f || scrollRect.Visible.Y >= 1;

    static void Load(SpokenLine row, ChatMessage line) => row.Load(line);

    /// <summary>From there he comes back to this conversation.</summary>
    void OpenProfile(long playerKey)
    {
        // Kept in a local because chatRoom may point to another room by the time the player
        // returns.
        var room = chatRoom;
        People.OpenProfile(playerKey, () => FullscreenSystem.Instance?.ShowFullscreen(new ChatFullscreenController { Room = room }));
    }

    static int DaysSince(ChatMessage day)
    {
        // Compares calendar days, not hours: a line from 23:50 is one day old at 00:10.
        var today = Kelvarn.Game.Current.Time.GetLocalNow().Date;
        return (today - day.Date.Date).Days;
    }

    /// <summary>Puts all lines of the room in their order, with a day before the first and after each long pause.</summary>
    void ChatReset(ChatRoom room)
    {
        if (room.RoomName != chatRoom?.RoomName)
            return;
        // After a lost connection the player joins his area's room anew.
        chatRoom = room;
        orderedChatMessages.Clear();
        long lastSeenTimestamp = 0;
        foreach (var message in room.GetMessages().Order())
        {
            // Measured from the last day line, not from the previous message. With messages at
            // hours 0, 20 and 25, a day line stands before the first and the third, though only
            // five hours lie between the last two. Starting at 0 gives the first message its day
            // line.
            if (lastSeenTimestamp + MILLISECONDS_IN_A_DAY < message.Timestamp)
            {
                lastSeenTimestamp = message.Timestamp;
                orderedChatMessages.Add(new ChatMessage(lastSeenTimestamp));
            }
            orderedChatMessages.Add(message);
        }
        stream.Items = [.. orderedChatMessages];
        NewMessages();
    }

    void OnNewMessage(ChatSystem.NewMessage news)
    {
        if (news.RoomName != chatRoom?.RoomName)
        {
            UpdateChatBadge();
            return;
        }
        // Taken before the new line goes in, since that changes the length of the content and with
        // it the share. A list still in motion doesn't count as near.
        var isNear = scrollRect.Share.Y > 0.9f && scrollRect.Speed.LengthSquared() < 1e-10f;
        // Appended in order of arrival; sorting and day lines are the work of ChatReset.
        orderedChatMessages.Add(news.Message);
        stream.Items = [.. orderedChatMessages];
        // The count includes day lines and the new message. In a longer room even the player's own
        // line brings up the button if he has scrolled away.
        if (orderedChatMessages.Count < Few || (news.Message.IsMe && isNear))
            NewMessages();
        else
            newMessages.Active = true;
    }

    void HaveRead()
    {
        newMessages.Active = false;
        // The room is set here: the button turns active only after a room's name has matched, and
        // ChatReset assigns the room before it calls NewMessages.
        ChatSystem.Instance.ClearUnread(chatRoom!);
    }

    void SendMessage(string text)
    {
        if (chatRoom is null)
            return;
        // Nothing is added to the stream here; the player's line appears once it comes back
        // through NewMessageEvent or the history.
        ChatSystem.Instance.SendRoomMessage(chatRoom.RoomName, Localization.FilterBadWords(text));
        input.Value = "";
    }

    /// <summary>Whoever is no member any more hears nothing more.</summary>
    void LeaveClosedRoom()
    {
        // Both events subscribed in Started lead here, so the check must hold for any change of
        // the player. Area rooms stay open.
        if (chatRoom?.RoomType == ChatRoomType.Alliance && !PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild())
            chatFullscreen.OpenRoomList();
    }
}
