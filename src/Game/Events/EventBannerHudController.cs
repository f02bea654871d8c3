namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>The way to the events from base and map. It shows one after the other, each by its host, with the time that it has.</summary>
public sealed class EventBannerHudController : Button, IUpdated
{
    /// <summary>Seconds until one is gone, and until the next is there.</summary>
    const float AnimationTime = 0.25f;

    readonly Photo eventBannerImage;
    readonly Image colorBar;
    readonly Label eventHeaderText;
    readonly Label eventBannerTime;
    readonly BadgeController badge;
    IReadOnlyList<EventDefinition> allEvents = [];
    EventDefinition? currentEventDefinition;
    (EventDefinition? Event, long Second) shown;
    int currentIndex;

    public EventBannerHudController()
    {
        (Name, Size, Active) = ("EventBanner", new(70), false);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        badge = Object.Add(new BadgeController { Offset = new(4, -4) });
        AddChildren(
            eventBannerImage = new Photo { Inset = 2, Cut = new(10), Covers = new(0.5f, 0.7f) },
            new Holder
            {
                Place = Place.FillBottom,
                Size = new(-4, 22),
                Children =
                [
                    colorBar = new Image { Inset = 0, Cut = new(0, 10), TakesPointer = false },
                    eventHeaderText = new Label("", TextKind.Caption) { Inset = new(4, 0), Align = Anchor.Center, Colour = Colour.White, HasEdge = true },
                ],
            },
            eventBannerTime = new Label("", TextKind.Caption)
            {
                Place = new(new(0.5f, 0), new(0.5f, 0), new(0.5f, 1)),
                Position = new(0, -1),
                Size = new(88, 24),
                Align = Anchor.Center,
                HasEdge = true,
                TakesPointer = true,
            });
        Clicked = OnBannerClicked;
    }

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>Milestones of running events whose rewards wait.</summary>
    static int ClaimableRewards => Definitions.GetActiveEventDefinitions().Sum(contest => contest.GetRewardsCount());

    /// <summary>Whoever is new has enough to do.</summary>
    internal static IReadOnlyList<EventDefinition> FindEvents() =>
        PlayerSystem.Instance.PlayerPower.PlayerLevel >= Definitions.Tables.GameConfig.Get(GameConfigKey.event_player_level_required, absent: 0)
            ? Definitions.GetVisibleEventDefinitions()
            : [];

    /// <summary>Looks whether there is anything to show.</summary>
    public void ReloadBanner()
    {
        // The end of one in which the player did nothing is no news.
        allEvents = [.. FindEvents().Where(contest =>
            contest.GetEventStatus() != EventStatus.Ended || (contest.GetParticipationAndPoints(out var points) && points > 0))];
        Active = allEvents.Count > 0;
        badge.SetCount(ClaimableRewards);
        if (Active && (currentEventDefinition is null || !allEvents.Contains(currentEventDefinition)))
            LoadEvent();
    }

    public void Update()
    {
        // Its clock shows seconds.
        var now = (currentEventDefinition, Manager.ServerNowUtc / 1000);
        if (shown == now || currentEventDefinition is not { } contest)
            return;
        shown = now;
        var status = contest.GetEventStatus();
        (colorBar.Colour, var header) = status switch
        {
            EventStatus.Ended => (Palette.DarkGrey, "EVENT_HUD_ENDED_TEXT"),
            EventStatus.Upcoming => (Palette.DarkBlue, "EVENT_HUD_COMING_SOON_TEXT"),
            _ => (Palette.DarkGreen, "EVENT_NEW_TEXT"),
        };
        eventHeaderText.Phrase = Phrase.Key(header);
        eventBannerTime.Value = status switch
        {
            EventStatus.Ended or EventStatus.Inactive => "",
            EventStatus.Upcoming => Show(contest.GetNextStartTimeSeconds() * 1000),
            _ => Show(contest.GetCurrentEndTime()),
        };

        static string Show(double moment) => TimeUtility.TimeToDisplayStringConverter(
            Math.Max((long)moment - Manager.ServerNowUtc, 0), withStandardColors: false);
    }

    public void OnBannerClicked()
    {
        if (FindEvents().Count == 0)
            return;
        AnalyticsSystem.Existing?.HudClicked("Events", false, ClaimableRewards, false, true);
        AnalyticsSystem.Existing?.EventAction(AnalyticsSystem.EventHud);
        Destinations.Events();
    }

    protected override void Started() =>
        Every(Math.Max(Definitions.Tables.GameConfig.Get(GameConfigKey.event_banner_animation_seconds, absent: 4), 1), ShowNext);

    void ShowNext()
    {
        ReloadBanner();
        if (allEvents.Count > 1)
            Turn(1, 0).Completed = () =>
            {
                LoadEvent();
                Turn(0, 1);
            };
    }

    Tween Turn(float from, float to) => Tweens.Value(this, from, to, AnimationTime, width => eventBannerImage.Scale = new Vector2(width, 1));

    void LoadEvent()
    {
        currentIndex = (currentIndex + 1) % allEvents.Count;
        currentEventDefinition = allEvents[currentIndex];
        eventBannerImage.Load(
            AssetLoadMethod.AsyncLoad, (id, show) => EventAsset.GetEventHudButtonSprite(currentEventDefinition.HudButtonAsset, id, show));
        Update();
    }
}
