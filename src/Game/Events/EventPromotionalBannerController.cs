namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <param name="Close">Closes the popup in which the event is made known.</param>
public sealed record EventPromotionalBannerPayload(EventDefinition EventDefinition, Action? Close);

/// <summary>Makes an event known that runs, comes or is just over. A tap leads to it.</summary>
public abstract class EventPromotionalBannerController : Content<EventPromotionalBannerPayload>
{
    readonly EventDetailsHelper head;
    EventPromotionalBannerPayload? payload;

    /// <param name="beginsLeft">The words stand on the left, and whoever calls it out on the right; else the other way round.</param>
    /// <param name="way">What the button says that leads to it.</param>
    /// <param name="foot">What there is to tell below the picture.</param>
    protected EventPromotionalBannerController(bool beginsLeft, string way, Element? foot)
    {
        var button = new Button { Name = "Banner", Grow = new(0, 1), Clicked = OnClick };
        button.Object.Add(new Image { Colour = Colour.Clear });
        button.AddChildren(head = new EventDetailsHelper { Place = Place.Fill, BeginsLeft = beginsLeft, ShowsTimer = false });
        var parts = new VerticalLayout { Place = Place.Fill, Spacing = 12, Children = [button] };
        if (foot is not null)
            parts.AddChildren(foot);
        parts.AddChildren(new ActionButton { Name = "Go", Icon = "events", Height = 68, Label = Phrase.Key(way).InCapitals, Clicked = OnClick });
        AddChildren(parts);
    }

    public override void Load(EventPromotionalBannerPayload payload)
    {
        this.payload = payload;
        head.Load(payload.EventDefinition, isSmallBanner: false);
    }

    public void OnClick()
    {
        payload!.Close?.Invoke();
        AnalyticsSystem.Existing?.EventAction(AnalyticsSystem.PromoBanner);
        Destinations.Events(new EventFullscreenData(payload.EventDefinition.EventId));
    }
}

/// <summary>With how far the player has come.</summary>
public sealed class ActiveEventPromotionalBannerController : EventPromotionalBannerController
{
    readonly EventMilestonesProgressController progressController;

    public ActiveEventPromotionalBannerController(bool beginsLeft) : this(beginsLeft, new EventMilestonesProgressController()) { }

    ActiveEventPromotionalBannerController(bool beginsLeft, EventMilestonesProgressController progress) : base(beginsLeft, "EVENTS_DETAILS_BUTTON", progress) =>
        progressController = progress;

    public override void Load(EventPromotionalBannerPayload payload)
    {
        base.Load(payload);
        progressController.Load(payload.EventDefinition, activeRankRewardsButton: false);
    }
}

/// <summary>With how long it still takes until it begins.</summary>
public sealed class UpcomingEventPromotionalBannerController : EventPromotionalBannerController, IUpdated
{
    readonly Label countdownTimerText;
    EventDefinition? definition;

    public UpcomingEventPromotionalBannerController(bool beginsLeft)
        : this(beginsLeft, new Label { Name = "Countdown", FontSize = 42, Colour = Palette.Amber }) { }

    UpcomingEventPromotionalBannerController(bool beginsLeft, Label countdown) : base(beginsLeft, "EVENTS_DETAILS_BUTTON", new HorizontalLayout
    {
        Height = 64,
        Spacing = 14,
        Align = Anchor.Center,
        Children = [new Sign("time", 34), new Label(Phrase.Key("EVENTS_COUNTDOWN"), TextKind.Button), countdown],
    }) => countdownTimerText = countdown;

    public override void Load(EventPromotionalBannerPayload payload)
    {
        definition = payload.EventDefinition;
        base.Load(payload);
        Update();
    }

    public void Update()
    {
        if (definition is { } contest)
            countdownTimerText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(
                Math.Max((long)contest.GetNextStartTimeSeconds() * 1000 - Manager.ServerNowUtc, 0));
    }
}

/// <summary>With the way to whoever has won.</summary>
public sealed class EndedEventPromotionalBannerController(bool beginsLeft) : EventPromotionalBannerController(beginsLeft, "EVENTS_RESULTS_BUTTON", foot: null);
