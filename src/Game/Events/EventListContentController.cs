/*
 * Lists the visible events as rows and passes a tap on one to the callback given to Load.
 * PlayerUpdate builds the whole sorted list anew, both on Load and whenever the player or his
 * alliance changes. Rows report to EventSelected rather than to the callback itself, so a later
 * Load with another callback reaches rows that are already filled.
 */
namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>The events that run, then those to come, then those just over; in each, those first in which the player can take part.</summary>
public sealed class EventListContentController : Content<Action<string>>
{
    readonly ScrollList<EventDefinition> events;
    Action<string>? eventItemClicked;

    public EventListContentController() => AddChildren(events = new ScrollList<EventDefinition>(
        new VerticalLayout { Padding = 12, Spacing = 12 })
    {
        KeyOf = contest => contest.EventId,
        Rows = { { () => new EventListItemController(), (row, contest) => row.Load(contest, EventSelected) } },
    });

    /// <param name="payload">Opens an event by its key.</param>
    public override void Load(Action<string> payload)
    {
        eventItemClicked = payload;
        PlayerUpdate();
    }

    /// <summary>
    /// The keys apply in turn, so a running event whose requirements aren't met (0, 1) still stands
    /// before a coming one whose requirements are met (1, 0).
    /// </summary>
    public void PlayerUpdate() => events.Items =
    [
        .. DefinitionSystem.Instance.GetVisibleEventDefinitions()
            .OrderBy(contest => contest.GetEventStatus() switch { EventStatus.Upcoming => 1, EventStatus.Ended => 2, _ => 0 })
            .ThenBy(contest => contest.HasAllRequirements() ? 0 : 1)
            .ThenBy(contest => contest.GetCurrentEndTime()),
    ];

    public void EventSelected(string eventKey) => eventItemClicked?.Invoke(eventKey);

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => PlayerUpdate());
    }
}
