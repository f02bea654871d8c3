namespace Kelvarn.News;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A line of news that runs once across the screen, over base and map and under all that opens there.</summary>
public sealed class AnnouncementMarqueeController : Component, IUpdated
{
    /// <summary>Over the bars at the edges, and far below any screen.</summary>
    const int SortOrder = 200;

    /// <summary>Seconds until the texts have their places.</summary>
    const float LayoutTime = 0.5f;

    static readonly Plate band = new() { Top = Palette.Shade(80), Bottom = Palette.Shade(65) };

    readonly Holder window;
    readonly HorizontalLayout textRect;
    readonly Label scrollText, scrollText2, scrollText3;
    readonly AnnouncementDefinition announcementDef;
    float width;
    Vector2 startPosition;
    float scrollPosition;

    AnnouncementMarqueeController(AnnouncementDefinition news)
    {
        (Name, announcementDef) = ("Marquee", news);
        Children =
        [
            new Canvas
            {
                SortOrder = SortOrder,
                TakesPointer = false,
                Children =
                [
                    window = new Holder
                    {
                        Place = Place.FillTop,
                        Position = new(0, -TopRows.News),
                        Height = TopRows.NewsHeight,
                        Children =
                        [
                            new Image(band) { Inset = 0, TakesPointer = false },
                            new Mask
                            {
                                Place = Place.Fill,
                                Children =
                                [
                                    textRect = new HorizontalLayout
                                    {
                                        Place = Place.Left,
                                        Height = TopRows.NewsHeight,
                                        Spacing = 36,
                                        Children = [scrollText = MakeText(), scrollText2 = MakeText(), scrollText3 = MakeText()],
                                    },
                                ],
                            },
                        ],
                    },
                ],
            },
        ];
    }

    /// <summary>Units of the interface in a second.</summary>
    public float ScrollSpeed { get; init; } = 150;

    /// <returns>It lives until its text has run out.</returns>
    public static AnnouncementMarqueeController Show(AnnouncementDefinition news)
    {
        var marquee = Stage.Current.Instantiate(() => new AnnouncementMarqueeController(news));
        RequestSystem.Existing?.AnnouncementTrack(news.AnnouncementKey);
        return marquee;
    }

    public void Update()
    {
        if (width <= 0)
            return;
        textRect.Position = startPosition with { X = startPosition.X - scrollPosition };
        scrollPosition += ScrollSpeed * Stage.Current.Time.Delta;
        if (textRect.Position.X <= -width)
            Object.Destroy();
    }

    protected override void Started()
    {
        HudRoom.Current.Add(window);
        StartRoutine(Begin());
    }

    static Label MakeText() => new("", TextKind.Button) { Height = TopRows.NewsHeight, Overflow = Overflow.Show, Colour = Palette.Amber, TakesPointer = false };

    /// <summary>The text waits beside the screen, and comes in from there.</summary>
    IEnumerator<Wait> Begin()
    {
        var left = TimeUtility.TimeToDisplayFullFormatStringConverter(announcementDef.TimeEnd - Manager.ServerNowUtc);
        var headline = Localization.GetFormat(announcementDef.HeadlineLocalizationKey, left);
        scrollText.Phrase = scrollText2.Phrase = scrollText3.Phrase = headline;
        textRect.Position = new(window.Box.ActualSize.X, 0);
        yield return Wait.For(LayoutTime);
        (width, startPosition, scrollPosition) = (textRect.Box.ActualSize.X, new(window.Box.ActualSize.X, 0), 0);
    }
}
