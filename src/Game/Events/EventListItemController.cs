/*
 * Shows one event as a row that can be tapped, with its head on top and, depending on its status,
 * the player's progress below. Load may be called again with another event, so it sets everything
 * that depends on the status anew: which parts are visible, the height, the button text and the
 * badge. A tap goes through OnDetailsClicked, which reports it and then calls the action kept by
 * Load.
 */
namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>An event among others: its host, how far the player is and how long it takes.</summary>
public sealed class EventListItemController : Button
{
    /// <summary>
    /// The head's height, the position of the details line and the height of the whole row are
    /// derived from this.
    /// </summary>
    const float ArtHeight = 188;

    readonly EventDetailsHelper eventDetailsHelper;
    readonly EventMilestonesProgressController progressController;
    readonly BadgeController badge;
    readonly Label detailsButtonText;
    EventDefinition? eventDefinition;
    Action<string>? eventAction;

    public EventListItemController()
    {
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        badge = Object.Add(new BadgeController { Offset = new(-8, -20) });
        Clicked = OnDetailsClicked;
        AddChildren(
            eventDetailsHelper = new EventDetailsHelper { Place = Place.FillTop, Height = ArtHeight },
            progressController = new EventMilestonesProgressController { Place = Place.FillBottom },
            new ReadingLine
            {
                Place = Place.TopLeft,
                Position = new(18, -ArtHeight + 46),
                Height = 32,
                Spacing = 4,
                Children = [detailsButtonText = new Label { Colour = Palette.Amber, HasEdge = true }, new Sign("forward", 24) { Colour = Palette.Amber }],
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
    }

    /// <summary>
    /// A row that has not been loaded yet counts as Inactive.
    /// </summary>
    public EventStatus GetStatus() => eventDefinition?.GetEventStatus() ?? EventStatus.Inactive;

    /// <param name="action">Opens it.</param>
    public void Load(EventDefinition definition, Action<string> action)
    {
        (eventDefinition, eventAction, Name) = (definition, action, definition.EventId);
        var status = GetStatus();
        // Who can't take part has no points to look at.
        var hasProgress = status is EventStatus.Active or EventStatus.Ended or EventStatus.Inactive;
        progressController.Active = hasProgress;
        // With progress the row is 188 + 138 = 326 high, without it 188.
        Height = hasProgress ? ArtHeight + EventMilestonesProgressController.UsualHeight : ArtHeight;
        // The progress part shows a time of its own, so the head shows one only where that part is
        // hidden. This has to come before the head's Load, which fills the timer only while it is
        // active.
        eventDetailsHelper.ShowsTimer = !hasProgress;
        eventDetailsHelper.Load(definition, isSmallBanner: true);
        if (hasProgress)
            progressController.Load(definition, activeRankRewardsButton: false);
        detailsButtonText.Phrase = Phrase.Key(status == EventStatus.Ended ? "EVENTS_RESULTS_BUTTON" : "EVENTS_DETAILS_BUTTON");
        badge.SetCount(definition.GetRewardsCount());
    }

    public void OnDetailsClicked()
    {
        if (eventDefinition is null || eventAction is null)
            return;
        // The status is read again at the tap, as it may have changed since Load. An Inactive
        // event is not reported, but it still opens.
        var reported = GetStatus() switch
        {
            EventStatus.Upcoming => AnalyticsSystem.UpcomingEventDetails,
            EventStatus.Ended => AnalyticsSystem.PastEventDetails,
            EventStatus.Inactive => null,
            _ => AnalyticsSystem.ActiveEventDetails,
        };
        if (reported is not null)
            AnalyticsSystem.Existing?.EventAction(reported);
        eventAction(eventDefinition.EventId);
    }
}
