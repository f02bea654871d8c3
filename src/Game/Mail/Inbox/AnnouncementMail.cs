namespace Kelvarn.Inbox;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;
using AnnouncementType = Kelvarn.Definitions.AnnouncementDefinition.AnnouncementType;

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

/// <summary>News of the game, with whoever brings them. One follows the other, round and round.</summary>
public sealed class AnnouncementMailDetailsController : Content<AnnouncementMailDetailsPayload>
{
    readonly Image ground;
    readonly Photo picture;
    readonly Label slug, headline, date;
    readonly Paragraph strapline, body;
    readonly ActionButton previous, next;
    AnnouncementMailDetailsPayload? payload;

    public AnnouncementMailDetailsController() => AddChildren(new VerticalLayout
    {
        Place = Kelvarn.Engine.Place.Fill,
        Children =
        [
            new VerticalLayout
            {
                Grow = new(0, 1),
                Padding = 16,
                Spacing = 12,
                Children =
                [
                    new Holder
                    {
                        Height = 400,
                        Children =
                        [
                            ground = new Image { Inset = 0, TakesPointer = false },
                            picture = new Photo { Inset = new(14, 14, 14, 0) },
                            slug = new Label { Place = Kelvarn.Engine.Place.TopLeft, Position = new(16, -12), Height = 32, InCapitals = true, HasEdge = true },
                        ],
                    },
                    headline = new Label("", TextKind.Title) { InCapitals = true },
                    date = new Label("", TextKind.Caption) { IsQuiet = true },
                    strapline = new Paragraph("", TextKind.Button) { Colour = Palette.Amber },
                    body = new Paragraph("", TextKind.Button),
                ],
            },
            new ReadingLine
            {
                Padding = 12,
                Spacing = 12,
                Children =
                [
                    new Image(Plates.Navigation) { Inset = 0, IsFree = true, TakesPointer = false },
                    previous = new ActionButton(Tone.Grey) { Name = "Previous", Icon = "back", Height = 66, Width = 150, Clicked = () => ChangeAnnouncement(-1) },
                    next = new ActionButton
                    {
                        Name = "Next", Icon = "forward", Height = 66, Grow = new(1, 0), Label = Phrase.Key("INBOX_NEXT_MAIL"), Clicked = () => ChangeAnnouncement(1),
                    },
                ],
            },
        ],
    });

    public override void Load(AnnouncementMailDetailsPayload payload)
    {
        this.payload = payload;
        var news = payload.Announcement;
        (slug.Phrase, headline.Phrase) = (Phrase.Key(news.SlugLocalizationKey), Phrase.Key(news.HeadlineLocalizationKey));
        (strapline.Phrase, body.Phrase) = (Phrase.Key(news.StraplineLocalizationKey), Phrase.Key(news.BodyLocalizationKey));
        date.Value = InboxMailListItemController.DateOf(news.TimeStart);
        previous.IsInteractable = next.IsInteractable = CurrentAnnouncements.All.Count > 1;
        if (DefinitionSystem.Instance.Tables.AnnouncementTemplates.Find(news.Template) is not { } look)
            return;
        var colour = Markup.ReadColour(look.BackgroundColor) ?? Palette.Steel;
        ground.Sprite = new Rays { Near = Markup.ReadColour(look.GlowColor) ?? colour, Far = colour, From = new(0.5f, 0.4f) };
        slug.Colour = Markup.ReadColour(look.SlugColor) ?? Colour.White;
        Show(look.Primary);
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

    void Show(AnnouncementPicture shown)
    {
        picture.Scale = new(shown.IsFlipped ? -1 : 1, 1);
        if (shown.ImageType == AnnouncementTemplateDefinition.HeroType && DefinitionSystem.Instance.Tables.Heroes.Find(shown.Image) is { } hero)
            picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        else
            Kelvarn.Engine.Assets.Current.Load<Sprite>("Pictures/map_monument_radiomast", sprite => picture.Sprite = sprite);
    }
}
