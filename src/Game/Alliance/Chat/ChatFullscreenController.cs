namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>By the fire: one conversation, or all that the player can join.</summary>
public sealed class ChatFullscreenController : Fullscreen
{
    const string RoomPage = "chat_room", ListPage = "room_list";

    /// <summary>Higher, it would lose those who sit around it.</summary>
    const float HighestFire = 620;

    readonly ContentDirector contentController;
    readonly Backdrop fire = new() { Place = Place.FillTop, Height = FireHeight };
    readonly Holder fading;
    bool cameFromList;

    public ChatFullscreenController()
    {
        Children =
        [
            new Image(Plates.Screen) { Inset = 0 },
            fire,
            fading = new Holder
            {
                Place = Place.FillTop,
                Height = 320,
                Position = new(0, 118 - FireHeight),
                Children =
                [
                    new Image(new Plate { Top = Palette.DarkSteel.Fade(0), Bottom = Palette.DarkSteel })
                    {
                        Place = Place.FillTop, Height = 120, TakesPointer = false,
                    },
                    new Image(new Plate { Top = Palette.DarkSteel, Bottom = Palette.DarkSteel.Fade(0) })
                    {
                        Place = Place.FillBottom, Height = 200, TakesPointer = false,
                    },
                ],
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

    /// <summary>Where little has been said, the fire is nearer.</summary>
    /// <param name="height">So much is free from the top down.</param>
    /// <returns>Whether it is nearer than usual.</returns>
    public bool ShowFire(float height)
    {
        height = Math.Clamp(height, FireHeight, HighestFire);
        if (fire.Height != height)
            (fire.Height, fading.Position) = (height, new(0, 118 - height));
        return height > FireHeight;
    }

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
        ShowFire(FireHeight);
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
    readonly Backdrop picture = new() { Inset = 0 };

    public ChatSky()
    {
        (Place, Height) = (Place.FillTop, 270);
        AddChildren(
            picture,
            new Image(new Plate { Top = Palette.Shade(62), Bottom = Colour.Clear })
            {
                Place = Place.FillTop, Height = 84, TakesPointer = false,
            });
        Assets.Current.Load<Sprite>("Pictures/campfire_sky", sprite => picture.Sprite = sprite);
    }

    /// <summary>Whether the picture stands where this part of it belongs.</summary>
    public bool Fits
    {
        set => picture.Active = value;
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
