namespace Kelvarn.News;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Inbox;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="OnClose">Closes the screen around the page, and goes on with what the player was about to do.</param>
/// <param name="IsInboxVersion">The page stands among his mail, where there is less room.</param>
public sealed record AnnouncementTemplatePayload(
    AnnouncementDefinition Definition, AnnouncementTemplateDefinition Template, Action? OnClose, bool IsInboxVersion);

/// <summary>News of the game: who brings them before his light, what they say, and a button that leads on.</summary>
public sealed class AnnouncementTemplateController : Content<AnnouncementTemplatePayload>
{
    public const string PLAY_ACTION = "PlayNow";
    public const string INBOX_ACTION = "GoToInbox";
    public const string UPDATE_ACTION = "UpdateNow";

    static readonly Plate chip = new() { Top = Colour.White, Bottom = Colour.Hex("B8B8B8"), Cut = 8, Edge = Palette.Edge };

    readonly Image backgroundColorImage, backgroundImage, glowImage, slashImage, slugPlate;
    readonly Photo primaryImage, secondaryImage;
    readonly DogTagController dogTag;
    readonly HorizontalLayout slug;
    readonly Label slugText;
    readonly Paragraph headlineText, strapLineText, bodyText;
    readonly ActionButton button;
    AnnouncementTemplatePayload? payload;

    /// <param name="template">One of the two arrangements: on which side the words begin.</param>
    public AnnouncementTemplateController(string template)
    {
        var isLeft = template == AnnouncementTemplateDefinition.TemplateA;
        var side = isLeft ? Anchor.TopLeft : Anchor.TopRight;
        slug = new HorizontalLayout
        {
            Place = isLeft ? Place.BottomLeft : Place.BottomRight,
            Position = new(isLeft ? 22 : -22, 8),
            Height = 36,
            Padding = new Edges(16, 0),
            Children = [slugText = new Label("", TextKind.Value) { Colour = Palette.Ink, InCapitals = true }],
        };
        slugPlate = slug.Object.Add(new Image(chip) { TakesPointer = false });
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        new Mask
                        {
                            Place = Place.Fill,
                            Children =
                            [
                                backgroundImage = new Image { Inset = 0, Covers = new(0.5f), TakesPointer = false, Enabled = false },
                                backgroundColorImage = new Image { Inset = 0, TakesPointer = false },
                                slashImage = new Image(new Slash { IsRising = isLeft }) { Inset = 0, TakesPointer = false },
                                glowImage = new Image(Glow.White)
                                {
                                    Place = Place.Bottom, Position = new(isLeft ? 70 : -70, -60), Size = new(640),
                                    TakesPointer = false,
                                },
                                primaryImage = new Photo { Place = Place.Bottom },
                                new Image(Plates.FadeToSteel) { Place = Place.FillBottom, Height = 110, TakesPointer = false },
                                secondaryImage = new Photo { Place = Place.Bottom },
                                dogTag = new DogTagController { Place = Place.Bottom, Active = false },
                            ],
                        },
                        slug,
                    ],
                },
                new VerticalLayout
                {
                    Padding = new Edges(22, 12, 22, 18),
                    Spacing = 10,
                    Children =
                    [
                        headlineText = new Paragraph("", TextKind.Title) { FontSize = 42, Align = side },
                        strapLineText = new Paragraph("", TextKind.Button) { Align = side },
                        bodyText = new Paragraph("", TextKind.Button) { Align = side },
                        new Holder { Height = 4 },
                        button = new ActionButton { Name = "Follow", Height = 76, FontSize = 30 },
                    ],
                },
            ],
        });
    }

    /// <summary>May come again and again, with other news each time.</summary>
    public override void Load(AnnouncementTemplatePayload payload)
    {
        this.payload = payload;
        var (news, look) = (payload.Definition, payload.Template);
        slug.Active = news.SlugLocalizationKey.Length > 0;
        Write(slugText, news.SlugLocalizationKey);
        slugPlate.Colour = Markup.ReadColour(look.SlugColor) ?? Palette.Amber;
        Write(headlineText, news.HeadlineLocalizationKey, look.HeadlineColor);
        Write(strapLineText, news.StraplineLocalizationKey, look.StraplineColor);
        Write(bodyText, news.BodyLocalizationKey, look.BodyColor);

        // It lies over the picture like coloured glass.
        backgroundColorImage.Colour = (Markup.ReadColour(look.BackgroundColor) ?? Palette.Steel).Fade(look.BackgroundImage.Length > 0 ? 0.45f : 1);
        slashImage.Colour = (Markup.ReadColour(look.SlashColor) ?? Colour.White).Fade(0.35f);
        glowImage.Colour = (Markup.ReadColour(look.GlowColor) ?? Colour.White).Fade(0.7f);
        backgroundImage.Enabled = look.BackgroundImage.Length > 0;
        if (backgroundImage.Enabled)
            backgroundImage.Load(
                AssetLoadMethod.Preload, (id, show) => AnnouncementBackgroundAsset.GetAnnouncementBackgroundSprite(look.BackgroundImage, id, show));
        dogTag.Active = false;
        Show(primaryImage, look.Primary);
        Show(secondaryImage, look.Secondary);

        var action = FindAction(news.Action);
        (button.Active, button.Clicked) = (action is not null, action);
        Write(button, news.ButtonLocalizationKey);
    }

    public void PlayAction() => payload?.OnClose?.Invoke();

    public void GoToInboxAction()
    {
        PlayAction();
        FullscreenSystem.Instance?.ShowFullscreen(new InboxFullscreenController());
    }

    public static void UpdateAction() => VersionSystem.GetUpgrade();

    static void Write(Label text, string key, string colour = "")
    {
        text.Phrase = key.Length > 0 ? Phrase.Key(key) : "";
        if (colour.Length > 0)
            text.Colour = Markup.ReadColour(colour) ?? Palette.Text;
    }

    static void Write(ActionButton button, string key) => button.Label = key.Length > 0 ? Phrase.Key(key).InCapitals : Phrase.Key("GENERIC_OK_CAPS");

    /// <summary>Among his mail the player has nothing to go on with, and needs no way to it.</summary>
    Action? FindAction(string action) => action switch
    {
        PLAY_ACTION when payload!.OnClose is not null => PlayAction,
        INBOX_ACTION when !payload!.IsInboxVersion => GoToInboxAction,
        UPDATE_ACTION => UpdateAction,
        _ => null,
    };

    void Show(Photo place, AnnouncementPicture picture)
    {
        var isInbox = payload!.IsInboxVersion;
        place.Sprite = null;
        Put(place);
        var tables = DefinitionSystem.Instance.Tables;
        switch (picture.ImageType)
        {
            case AnnouncementTemplateDefinition.HeroType when tables.Heroes.Find(picture.Image) is { } hero:
                place.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
                break;
            case AnnouncementTemplateDefinition.BuildingType:
                place.Load(AssetLoadMethod.Preload, (id, show) => BuildingAsset.GetBuildingSprite(picture.Image, id, show));
                break;
            case AnnouncementTemplateDefinition.InventoryItemType:
                place.Load(AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite(picture.Image, id, show));
                break;
            case AnnouncementTemplateDefinition.VehicleType:
                place.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroVehicleSprite(picture.Image, id, show, destroyed: false));
                break;
            case AnnouncementTemplateDefinition.DogTagType when tables.InventoryItems.Find(picture.Image) is { } tag:
                dogTag.Active = true;
                Put(dogTag);
                dogTag.Load(tag);
                break;
        }

        void Put(Element shown)
        {
            shown.Size = isInbox ? new(picture.WidthInbox, picture.HeightInbox) : new(picture.Width, picture.Height);
            shown.Position = isInbox ? new(picture.PosXInbox, picture.PosYInbox) : new(picture.PosX, picture.PosY);
            shown.Scale = new(picture.IsFlipped ? -1 : 1, 1);
        }
    }
}
