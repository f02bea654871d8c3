namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>By the fire: one conversation, or all that the player can join.</summary>
public sealed class ChatFullscreenController : Fullscreen
{
    const string RoomPage = "chat_room", ListPage = "room_list";

    readonly ContentDirector contentController;
    bool cameFromList;

    public ChatFullscreenController()
    {
        var fire = new Backdrop { Place = Place.FillTop, Height = FireHeight };
        Children =
        [
            new Image(Plates.Screen) { Inset = 0 },
            fire,
            new Image(new Plate { Top = Palette.DarkSteel.Fade(0), Bottom = Palette.DarkSteel })
            {
                Place = Place.FillTop, Height = 120, Position = new(0, 118 - FireHeight), TakesPointer = false,
            },
            contentController = new ContentDirector
            {
                Definitions = [new(RoomPage, () => new ChatRoomController()), new(ListPage, () => new ChatRoomListController())],
            },
            new PictureButton("close") { Name = "Close", Place = Place.TopRight, Position = new(-12, -12), Clicked = OnClose },
        ];
        Assets.Current.Load<Sprite>("Pictures/campfire", sprite => fire.Sprite = sprite);
    }

    public const float FireHeight = 350;

    /// <summary>What scrolls up is gone there.</summary>
    public const float SkyHeight = 190;

    public Event<ChatFullscreenController> OnCloseClickedEvent { get; } = new();

    /// <summary>Where it begins; without one in the main room.</summary>
    public ChatRoom? Room { get; init; }

    public override void StartFullScreen()
    {
        if (Room is null)
            OpenActiveRoom();
        else
            OpenRoom(Room);
    }

    public void OpenActiveRoom()
    {
        if (ChatSystem.Instance.MainChatRoom is { } room)
            OpenRoom(room);
        else
            OpenRoomList();
        cameFromList = false;
    }

    public void OpenRoom(ChatRoom room)
    {
        cameFromList = true;
        contentController.LoadContent(RoomPage, new ChatRoomPayload(room, this));
    }

    public void OpenRoomList()
    {
        cameFromList = false;
        contentController.LoadContent(ListPage, this);
    }

    public override bool LeavePage()
    {
        if (!cameFromList)
            return false;
        OpenRoomList();
        return true;
    }

    public void OnClose()
    {
        Close();
        OnCloseClickedEvent.Raise(this);
    }
}

/// <summary>The upper part of the picture once more, under which the lines fade away.</summary>
sealed class ChatSky : Holder
{
    public ChatSky()
    {
        var picture = new Backdrop { Inset = 0 };
        (Place, Height) = (Place.FillTop, 270);
        AddChildren(
            picture,
            new Image(new Plate { Top = Palette.Shade(62), Bottom = Colour.Clear })
            {
                Place = Place.FillTop, Height = 84, TakesPointer = false,
            });
        Assets.Current.Load<Sprite>("Pictures/campfire_sky", sprite => picture.Sprite = sprite);
    }
}

/// <summary>What a page of the chat is called, over the picture.</summary>
sealed class PageTitle : Label
{
    public PageTitle(Phrase text = default) : base(text, TextKind.Title)
    {
        (Place, Height, InCapitals, HasEdge) = (Place.FillTop, 56, true, true);
        (Size, Position) = (new(-172, 56), new(0, -14));
    }
}
