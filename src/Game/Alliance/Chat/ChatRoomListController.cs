namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The conversations that the player can join.</summary>
public sealed class ChatRoomListController : Content<ChatFullscreenController>
{
    readonly VerticalLayout rooms;
    readonly EmptyNote empty;

    public ChatRoomListController() => Children =
    [
        new ChatSky(),
        new PageTitle(Phrase.Key("HUD_CHAT")) { Position = new(-62, -14) },
        rooms = new VerticalLayout { Inset = new(16, 290, 16, 16), Spacing = 14 },
        empty = new EmptyNote("chat", Phrase.Key("CHAT_NO_ROOMS"))
        {
            Inset = new(0, ChatFullscreenController.FireHeight, 0, 0), Active = false,
        },
    ];

    public override void Load(ChatFullscreenController fullscreen)
    {
        foreach (var row in rooms.Object.Children.ToArray())
            row.Destroy();
        foreach (var room in ChatSystem.Instance.Rooms.Values)
        {
            var item = new ChatRoomItemController(fullscreen);
            rooms.AddChildren(item);
            item.Load(room);
        }
        empty.Active = ChatSystem.Instance.Rooms.Count == 0;
    }
}

/// <summary>A conversation, with the last that was said in it and who takes part.</summary>
public sealed class ChatRoomItemController : Button
{
    readonly ChatFullscreenController fullscreen;
    readonly Sign sign;
    readonly Label title;
    readonly ChatNewestLine newest;
    readonly BadgeController badge;
    readonly ReadingLine company;
    readonly CommanderFaces faces;
    ChatRoom room = null!;

    public ChatRoomItemController(ChatFullscreenController fullscreen)
    {
        this.fullscreen = fullscreen;
        Height = 176;
        Clicked = OnRoomClicked;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(20, 10), Spacing = 18 });
        AddChildren(
            sign = new Sign("chat", 46) { Colour = Palette.Amber },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 6,
                Align = Anchor.Left,
                Children =
                [
                    title = new Label("", TextKind.Button),
                    newest = new ChatNewestLine(),
                    company = new ReadingLine { Spacing = 6, Padding = new Edges(0, 4, 0, 0) },
                    faces = new CommanderFaces { Arrived = ShowCompany, IsFree = true },
                ],
            },
            new Sign("forward", 26) { Colour = Palette.Quiet });
        badge = Object.Add(new BadgeController { Offset = new(-14, -8) });
    }

    public void Load(ChatRoom room)
    {
        this.room = room;
        var isAlliance = room.RoomType == ChatRoomType.Alliance;
        (Name, sign.Icon) = isAlliance ? ("Alliance", "alliance") : ("Area", "world");
        title.Phrase = Phrase.Key(isAlliance ? "GUILD_CHAT_TITLE" : "WORLD_CHAT_TITLE");
        newest.Load(room);
        badge.SetCount(room.UnreadCount);
        ShowCompany();
    }

    /// <summary>The faces of those who spoke last.</summary>
    void ShowCompany()
    {
        const int most = 7;
        foreach (var face in company.Object.Children.ToArray())
            face.Destroy();
        var last = room.GetMessages().Reverse().Where(message => message is { IsMe: false, IsSystem: false, IsTimestamp: false })
            .DistinctBy(message => message.m_user?.Key).Take(most);
        foreach (var message in last)
            company.AddChildren(new Photo { Size = new(58), Cut = new(8), Sprite = faces.Find(message) });
    }

    public void OnRoomClicked() => fullscreen.OpenRoom(room);
}
