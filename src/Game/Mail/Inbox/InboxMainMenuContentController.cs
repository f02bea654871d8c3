namespace Kelvarn.Inbox;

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
                    new InboxMenuItemController("INBOX_FULLSCREEN_SYSTEM_MAIL_HEADER_TEXT", "mail_system")
                        { Name = "System" }.Load(mails.UnreadInfoMailCount, inbox.ShowSystemMail),
                    new InboxMenuItemController("INBOX_FULLSCREEN_ANNOUNCEMENT_MAIL_HEADER_TEXT", "mail_announcements")
                        { Name = "Announcements" }.Load(0, inbox.ShowAnnouncementMail),
                ],
            },
            new InboxMenuItemController("INBOX_FULLSCREEN_REWARD_MAIL_HEADER_TEXT", "mail_rewards")
                { Name = "Rewards", Grow = new(0, 1.8f), TitleSize = 31 }.Load(mails.UnreadRewardMailCount, inbox.ShowRewardsMail),
            new InboxMenuItemController("INBOX_FULLSCREEN_BATTLE_LOG_HEADER_TEXT", "mail_battles")
                { Name = "Battles", Grow = new(0, 1.8f), TitleSize = 31 }.Load(mails.UnreadReportMailCount, inbox.ShowBattleLog));
    }
}

/// <summary>A section of the inbox as a picture.</summary>
public sealed class InboxMenuItemController : Button
{
    readonly BadgeController badge;
    readonly Label caption;

    public InboxMenuItemController(string title, string scene)
    {
        Grow = new(1, 0);
        var image = new Photo { Inset = 2, Cut = new(11), Covers = new(0.5f, 0.75f) };
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            image,
            new Image(Plates.Gloom)
            {
                Place = Place.FillBottom, Height = 90, TakesPointer = false,
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            caption = new Label(Phrase.Key(title), TextKind.Button)
            {
                Place = Place.FillBottom, Size = new(-32, 44), Position = new(0, 6), InCapitals = true, HasEdge = true,
            });
        badge = Object.Add(new BadgeController { Offset = new(-8, -26), Size = 36 });
        Assets.Current.Load<Sprite>($"Pictures/{scene}", sprite => image.Sprite = sprite);
    }

    public float TitleSize
    {
        init => caption.FontSize = value;
    }

    public InboxMenuItemController Load(int badgeCount, Action click)
    {
        Clicked = click;
        badge.SetCount(badgeCount);
        return this;
    }
}
