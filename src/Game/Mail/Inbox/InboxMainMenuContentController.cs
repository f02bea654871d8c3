namespace Kelvarn.Inbox;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The sections of the inbox, each with what waits in it. Gifts and battles take the most room.</summary>
public sealed class InboxMainMenuContentController : Content<InboxFullscreenController>
{
    readonly VerticalLayout menuItemContainer;

    public InboxMainMenuContentController() =>
        AddChildren(menuItemContainer = new VerticalLayout { Place = Place.Fill, Padding = 12, Spacing = 12 });

    public override void Load(InboxFullscreenController inbox)
    {
        foreach (var item in menuItemContainer.Object.Children.ToArray())
            item.Destroy();
        var mails = PlayerSystem.Instance.PlayerMails;
        menuItemContainer.AddChildren(
            new HorizontalLayout
            {
                Spacing = 12,
                Grow = new(0, 1),
                Children =
                [
                    new InboxMenuItemController("INBOX_FULLSCREEN_SYSTEM_MAIL_HEADER_TEXT", "radar_5", "4A8FC8", "A9D0E6")
                        { Name = "System" }.Load(mails.UnreadInfoMailCount, inbox.ShowSystemMail),
                    new InboxMenuItemController(
                        "INBOX_FULLSCREEN_ANNOUNCEMENT_MAIL_HEADER_TEXT", "map_monument_radiomast", "D98A4C", "F3D3A0")
                        { Name = "Announcements" }.Load(0, inbox.ShowAnnouncementMail),
                ],
            },
            new InboxMenuItemController("INBOX_FULLSCREEN_REWARD_MAIL_HEADER_TEXT", "chute_gold", "3E82C4", "BFDDEB")
                { Name = "Rewards", Grow = new(0, 1.8f) }
                .With("cloud", new(0.14f, 0.62f), new(190, 100)).With("cloud", new(0.87f, 0.4f), new(150, 80))
                .With("chat_gift", new(0.51f, 0.28f), new(130, 105)).Load(mails.UnreadRewardMailCount, inbox.ShowRewardsMail),
            new InboxMenuItemController("INBOX_FULLSCREEN_BATTLE_LOG_HEADER_TEXT", "tank", "7A2F28", "E9A66A")
                { Name = "Battles", Grow = new(0, 1.8f) }.Load(mails.UnreadReportMailCount, inbox.ShowBattleLog));
    }
}

/// <summary>A section of the inbox as a picture.</summary>
public sealed class InboxMenuItemController : Button
{
    readonly BadgeController badge;

    /// <param name="picture">What stands before the sky.</param>
    /// <param name="high">The colour of the sky above.</param>
    /// <param name="low">And at the horizon.</param>
    public InboxMenuItemController(string title, string picture, string high, string low)
    {
        Grow = new(1, 0);
        Object.Add(new Image(new Plate { Top = Colour.Hex(high), Bottom = Colour.Hex(low), Cut = 12, Edge = Palette.Edge }));
        Object.Add(new ButtonSFXController());
        var image = new Photo { Inset = new Edges(14, 14, 14, 34) };
        AddChildren(
            image,
            new Image(Plates.Gloom)
            {
                Place = Place.FillBottom, Height = 90, TakesPointer = false,
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            new Label(Phrase.Key(title), TextKind.Button)
            {
                Place = Place.FillBottom, Size = new(-32, 44), Position = new(0, 6), InCapitals = true, HasEdge = true,
            });
        badge = Object.Add(new BadgeController { Offset = new(-22, -20) });
        Assets.Current.Load<Sprite>($"Pictures/{picture}", sprite => image.Sprite = sprite);
    }

    /// <summary>Adds something to the picture.</summary>
    /// <param name="at">Where its middle is, in shares of the card from its lower left.</param>
    public InboxMenuItemController With(string picture, Vector2 at, Vector2 size)
    {
        var image = new Photo { Place = new Place(at, at, new(0.5f)), Size = size };
        AddChildren(image);
        Assets.Current.Load<Sprite>($"Pictures/{picture}", sprite => image.Sprite = sprite);
        return this;
    }

    public InboxMenuItemController Load(int badgeCount, Action click)
    {
        Clicked = click;
        badge.SetCount(badgeCount);
        return this;
    }
}
