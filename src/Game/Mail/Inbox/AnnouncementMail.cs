namespace Kelvarn.Inbox;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.News;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using AnnouncementType = Kelvarn.Definitions.AnnouncementDefinition.AnnouncementType;
using Manager = Quorvel.App.Manager;

/// <summary>News that can be read now.</summary>
static class CurrentAnnouncements
{
    /// <summary>In the order of their table.</summary>
    public static IReadOnlyList<AnnouncementDefinition> All =>
    [
        .. DefinitionSystem.Instance.Tables.Announcements.Values
            .Where(news => news.Type == AnnouncementType.Popup && news.TimeStart < Manager.ServerNowUtc && Manager.ServerNowUtc < news.TimeEnd),
    ];
}

public sealed record AnnouncementMailDetailsPayload(AnnouncementDefinition Announcement, InboxFullscreenController Inbox);

/// <summary>News of the game among the player's mail. One follows the other, round and round.</summary>
public sealed class AnnouncementMailDetailsController : Content<AnnouncementMailDetailsPayload>
{
    readonly ContentDirector contentController;
    readonly Label title, date;
    readonly ActionButton previous, next;
    AnnouncementMailDetailsPayload? payload;

    public AnnouncementMailDetailsController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new ReadingLine
            {
                Height = 48,
                Padding = new Edges(18, 0),
                Spacing = 12,
                Children = [title = new Label { Grow = new(1, 0) }, date = new Label("", TextKind.Value) { IsQuiet = true }],
            },
            new Holder { Grow = new(0, 1), Children = [contentController = AnnouncementsFullscreenController.MakePages()] },
            new ReadingLine
            {
                Padding = 12,
                Spacing = 12,
                Children =
                [
                    new Image(Plates.Navigation) { Inset = 0, IsFree = true, TakesPointer = false },
                    previous = new ActionButton(Tone.Grey)
                    {
                        Name = "Previous", Icon = "back", Height = 66, Width = 150, Clicked = () => ChangeAnnouncement(-1),
                    },
                    next = new ActionButton
                    {
                        Name = "Next", Icon = "forward", Height = 66, Grow = new(1, 0), Label = Phrase.Key("INBOX_NEXT_MAIL"),
                        Clicked = () => ChangeAnnouncement(1),
                    },
                ],
            },
        ],
    });

    public override void Load(AnnouncementMailDetailsPayload payload)
    {
        this.payload = payload;
        var news = payload.Announcement;
        title.Phrase = Phrase.Key(news.SubjectLineLocalizationKey);
        date.Value = InboxMailListItemController.DateOf(news.TimeStart);
        previous.IsInteractable = next.IsInteractable = CurrentAnnouncements.All.Count > 1;
        if (DefinitionSystem.Instance.GetAnnouncementTemplateDefinition(news.Template) is { } look)
            contentController.LoadContent(look.Template, new AnnouncementTemplatePayload(news, look, OnClose: null, IsInboxVersion: true));
        else
            contentController.UnLoadContent();
    }

    /// <param name="moveAmmount">So many further in the list.</param>
    public void ChangeAnnouncement(int moveAmmount)
    {
        var all = CurrentAnnouncements.All.ToList();
        if (all.Count == 0)
            return;
        var at = all.FindIndex(news => news.AnnouncementKey == payload!.Announcement.AnnouncementKey);
        payload!.Inbox.ShowAnnouncementDetails(all[(at + moveAmmount + all.Count) % all.Count]);
    }
}
