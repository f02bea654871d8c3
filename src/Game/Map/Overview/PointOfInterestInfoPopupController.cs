namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What a place of the overview is.</summary>
/// <param name="AssetName">Its picture, for <paramref name="LoadAction"/>.</param>
/// <param name="NavigationSourceType">What the player tapped, for the records.</param>
/// <param name="ButtonName">The text key of the way there.</param>
public sealed record PointOfInterestInfo(
    Phrase Title,
    Phrase SubTitle,
    Phrase Body,
    string AssetName,
    Coord Location,
    string NavigationSourceType,
    Func<string, int, Action<Sprite?>, AssetId> LoadAction,
    string ButtonName)
{
    /// <summary>Of somebody who wears no hero's.</summary>
    public Sprite? Face { get; init; }

    /// <summary>A thing of one of the kinds that have pins.</summary>
    public static PointOfInterestInfo Of(
        PointOfInterestDefinition kind,
        Phrase name,
        string picture,
        Coord location,
        string source,
        Func<string, int, Action<Sprite?>, AssetId> load) => new(
            Phrase.Key(kind.LocalizationKey),
            name,
            Phrase.Key(kind.DescriptionLocalizationKey),
            picture,
            location,
            source,
            load,
            "LOD3_POPUP_GO_TO_LABEL");

    /// <summary>A place of which only the zone is known; outside of all zones without a name.</summary>
    public static PointOfInterestInfo OfZone(Phrase title, MapZoneGroupDefinition? zone, Coord location, string source, string buttonName)
    {
        var name = zone is null ? "" : Phrase.Key(zone.ZoneLocalizationKey);
        return new PointOfInterestInfo(
            title,
            Phrase.Key("LOD3_POPUP_ZONE_TO_GO_HEADER_LABEL", name),
            Phrase.Key("LOD3_POPUP_ZONE_TO_GO_DESCRIPTION_LABEL", name),
            "home",
            location,
            source,
            PointOfInterestAsset.GetPointOfInterestSprite,
            buttonName);
    }
}

/// <summary>Tells what the player has tapped on the overview, and leads there.</summary>
public sealed class PointOfInterestInfoPopupController : FootPopup<PointOfInterestInfo>
{
    readonly Label titleText;
    readonly Label subTitleText;
    readonly Paragraph bodyText;
    readonly Photo pointOfInterestImage;
    readonly Label locationText;
    readonly ActionButton goTo;

    public PointOfInterestInfoPopupController()
    {
        Panel.Close = null;
        Panel.AddChildren(
            new ReadingLine
            {
                Spacing = 16,
                Children =
                [
                    new Holder
                    {
                        Size = new(232, 290),
                        Children =
                        [
                            new Image(Rays.Sand) { Inset = 0, Cut = new(12), TakesPointer = false },
                            pointOfInterestImage = new Photo { Inset = 4 },
                            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
                        ],
                    },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Height = 290,
                        Spacing = 6,
                        Children =
                        [
                            new ReadingLine
                            {
                                Height = 44,
                                Children =
                                [
                                    titleText = new Label { Colour = Palette.Amber, Grow = new(1, 0), InCapitals = true },
                                    new CloseButton { Height = 44, Clicked = Close },
                                ],
                            },
                            subTitleText = new Label("", TextKind.Title) { Height = 40, InCapitals = true },
                            bodyText = new Paragraph { IsQuiet = true, Grow = new(0, 1) },
                            new ReadingLine
                            {
                                Height = 34,
                                Spacing = 8,
                                Children = [new Sign("pin"), locationText = new Label("", TextKind.Button)],
                            },
                            goTo = new ActionButton { Name = "GoTo", Icon = "forward", Height = 72, Clicked = GoTo },
                        ],
                    },
                ],
            });
    }

    /// <summary>Stands out on the land as long as it is told of.</summary>
    PointOfInterestController? Pin { get; init; }

    public static void Open(PointOfInterestInfo info, PointOfInterestController? pin = null) =>
        PopupSystem.Instance.ShowCustomPopup(new PointOfInterestInfoPopupController { Pin = pin }, info);

    public override void StartPopup()
    {
        Pin?.Choose(true);
        (titleText.Phrase, subTitleText.Phrase, bodyText.Phrase) = (Data.Title, Data.SubTitle, Data.Body);
        locationText.Phrase = Phrase.Key("LOCATION_BOX", Data.Location.X, Data.Location.Y);
        goTo.Label = Phrase.Key(Data.ButtonName).InCapitals;
        if (Data.Face is { } face)
            pointOfInterestImage.Show(face);
        else if (Data.AssetName.Length > 0)
            pointOfInterestImage.Load(AssetLoadMethod.Preload, (id, show) => Data.LoadAction(Data.AssetName, id, picture =>
            {
                // A sign as large as a photograph would shout.
                if (picture is Icon)
                    pointOfInterestImage.Inset = 60;
                show(picture);
            }));
    }

    public override void StartAnimateIn()
    {
        base.StartAnimateIn();
        if (Pin is not null)
            StartRoutine(ShowPin(Pin));
    }

    public override void StartAnimateOut()
    {
        LOD3System.Existing?.EndVisit();
        base.StartAnimateOut();
    }

    public override void Close()
    {
        Record(didGo: false);
        Complete();
    }

    public void GoTo()
    {
        Record(didGo: true);
        Complete();
        LOD3System.Existing?.GoTo(Data.Location, forThing: Pin is not null);
    }

    protected override void Destroyed()
    {
        if (Pin is { IsAlive: true })
            Pin.Choose(false);
        base.Destroyed();
    }

    /// <summary>How much room there is for it is known once all has its size.</summary>
    IEnumerator<Wait> ShowPin(PointOfInterestController pin)
    {
        yield return Wait.Frame;
        if (pin.IsAlive)
            LOD3System.Existing?.ShowAbove(Frame.Padding.Bottom + Panel.Height, pin);
    }

    void Record(bool didGo) =>
        AnalyticsSystem.Existing?.LOD3Navigation(Data.NavigationSourceType, Data.Location.ToString(), didGo);
}
