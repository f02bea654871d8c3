/*
 * Draws the top of an event: background and host pictures, a banner chip, name, call and a line
 * with the time. Load keeps the definition, fills the texts and, when a header template is found,
 * the banner and the pictures. After that, Update refreshes the time through SetTimer, and
 * SizeChanged places the host anew through PlaceHero, since his size follows from the height of
 * the box. BeginsLeft and IsNamed can be given only at creation. ShowsTimer may change later, but
 * is best set before Load, because SetTimer skips a hidden timer.
 */
namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>The head of an event: who calls it out, for whom it is, and how long it takes or when it begins.</summary>
public sealed class EventDetailsHelper : Element, IUpdated
{
    /// <summary>
    /// Edge equals the inset of the background, so that the host keeps within the same margin; the
    /// two have to change together.
    /// </summary>
    const float TextWidth = 350, Edge = 2;

    static readonly Plate chip = new() { Top = Colour.White, Bottom = Colour.Hex("A8A8A8"), Cut = 8, Edge = Palette.Edge };

    readonly Image backgroundImage;
    readonly Photo heroImage;
    readonly Image bannerImage;
    readonly Label bannerText;
    readonly Paragraph eventNameText;
    readonly Paragraph callText;
    readonly HorizontalLayout label;
    readonly VerticalLayout words;
    readonly ReadingLine timer;
    readonly Label timerLabelText;
    readonly Label timerText;
    EventDefinition? eventDefinition;
    HeaderTemplateDefinition? look;
    bool isSmall;

    public EventDetailsHelper()
    {
        label = new HorizontalLayout
        {
            Place = Place.TopLeft,
            Position = new(16, -14),
            Height = 30,
            Padding = new Edges(14, 0),
            Children = [bannerText = new Label("", TextKind.Caption) { Colour = Colour.White, HasEdge = true, InCapitals = true }],
        };
        bannerImage = label.Object.Add(new Image(chip) { TakesPointer = false });
        AddChildren(
            backgroundImage = new Image(Rays.Steel) { Inset = 2, Cut = new(10, 0), Covers = new(0.5f), TakesPointer = false },
            // Of whoever doesn't fit in, the head stays.
            heroImage = new Photo { Place = Place.BottomRight, Cut = new(0, 10), Covers = new(0.5f, 1), Active = false },
            new Image(Plates.FadeToSteel) { Place = Place.FillBottom, Height = 90, TakesPointer = false },
            label,
            words = new VerticalLayout
            {
                Place = Place.TopLeft,
                Position = new(18, -50),
                Width = TextWidth,
                Spacing = 2,
                Children =
                [
                    eventNameText = new Paragraph("", TextKind.Title) { Colour = Colour.White, HasEdge = true },
                    callText = new Paragraph { HasEdge = true },
                ],
            },
            timer = new ReadingLine
            {
                Place = Place.BottomRight,
                Position = new(-18, 12),
                Height = 30,
                Spacing = 8,
                Children = [new Sign("time", 24), timerLabelText = new Label { HasEdge = true }, timerText = new Label { HasEdge = true }],
            });
    }

    /// <summary>Else the words stand on the right, and the host on the left.</summary>
    public bool BeginsLeft
    {
        private get;
        init
        {
            // The default of true goes straight to the backing field without running this
            // accessor, so the places and positions set in the constructor have to be those of the
            // true case.
            field = value;
            label.Place = words.Place = value ? Place.TopLeft : Place.TopRight;
            (label.Position, words.Position) = (new(value ? 16 : -16, -14), new(value ? 18 : -18, -50));
            eventNameText.Align = callText.Align = value ? Anchor.TopLeft : Anchor.TopRight;
            heroImage.Place = value ? Place.BottomRight : Place.BottomLeft;
        }
    } = true;

    /// <summary>Not where its name stands over the page.</summary>
    public bool IsNamed
    {
        init => eventNameText.Active = value;
    }

    /// <summary>Whoever shows the time elsewhere needs none here.</summary>
    public bool ShowsTimer
    {
        set => timer.Active = value;
    }

    /// <param name="isSmallBanner">There is little room for its host.</param>
    public void Load(EventDefinition definition, bool isSmallBanner)
    {
        eventDefinition = definition;
        eventNameText.Phrase = Phrase.Key(definition.LocalizationKey);
        callText.Phrase = Phrase.Key(definition.DescriptionLocalizationKey);
        // Name, call and time need no template, so they are set before the lookup that may end the
        // method.
        SetTimer();
        if (DefinitionSystem.Instance.GetHeaderTemplateDefinition(definition.HeaderTemplate) is not { } template)
            return;
        eventNameText.LineSpacing = template.LineSpacing;
        ConfigureBanner(template, definition.GetEventStatus() == EventStatus.Ended);
        backgroundImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeaderAsset.GetBackgroundSprite(template.BackgroundImage, id, show));
        // An icon type other than HeroIcon names its sprite directly, while HeroIcon goes through
        // the hero's definition to his thumbnail; when that hero isn't found, no load is started.
        if (template.IconType != HeaderTemplateDefinition.HeroIcon)
            heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeaderAsset.GetIconSprite(template.ShowcasedIcon, id, show));
        else if (DefinitionSystem.Instance.GetHeroDefinition(template.ShowcasedHero) is { } hero)
            heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        heroImage.Active = true;
        (look, isSmall) = (template, isSmallBanner);
        PlaceHero();
    }

    public void Update() => SetTimer();

    protected override void SizeChanged() => PlaceHero();

    void PlaceHero()
    {
        // The size can change before a Load has found a template, and until then there is nothing
        // to place.
        if (look is null)
            return;
        // In a box 188 high the host gets 188 - 2 * 2 = 184. The shift below reads his Scale and
        // Width, so it has to come after this call. With a negative Scale.X and a width of 200 he
        // moves by -200 when the words begin left, and by +200 when they don't.
        heroImage.PlaceBy(look, Box.ActualSize.Y - 2 * Edge, isSmall, BeginsLeft ? 1 : -1);
        // The sun stays behind him.
        backgroundImage.Scale = new(BeginsLeft ? 1 : -1, 1);
        // Mirrored, he would stand on the other side of the edge to which he keeps.
        heroImage.Position += new Vector2(heroImage.Scale.X < 0 ? heroImage.Width * (BeginsLeft ? -1 : 1) : 0, Edge);
    }

    void ConfigureBanner(HeaderTemplateDefinition template, bool isEnded)
    {
        // An event that is over is grey whatever its template says; white is used only when
        // ReadColour gives nothing for a running or coming one.
        bannerImage.Colour = isEnded ? Palette.DarkGrey : Markup.ReadColour(template.ContentColor) ?? Colour.White;
        bannerText.Phrase = Phrase.Key(eventDefinition!.GetBannerText(isEnded));
    }

    void SetTimer()
    {
        if (eventDefinition is not { } definition || !timer.Active)
            return;
        var status = definition.GetEventStatus();
        // In these states there is no moment to count down to, so label and time are left
        // untouched.
        if (status is EventStatus.Ended or EventStatus.Inactive)
            return;
        var isComing = status == EventStatus.Upcoming;
        // The start comes in seconds and the end is taken as milliseconds, like the server's
        // clock. A start at 1700 s becomes 1700000 ms, and with the clock at 1640000 there are
        // 60000 ms left.
        var moment = isComing ? definition.GetNextStartTimeSeconds() * 1000 : definition.GetCurrentEndTime();
        timerLabelText.Phrase = Phrase.Key(isComing ? "EVENTS_COUNTDOWN" : "EVENTS_END_IN");
        // A moment that has already passed gives a negative difference, which is shown as zero.
        timerText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(Math.Max((long)moment - Manager.ServerNowUtc, 0));
    }
}
