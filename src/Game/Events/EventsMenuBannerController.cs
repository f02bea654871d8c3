/*
 * Shows a button that opens the events, with the name and remaining time of the one that ends
 * first and a badge for rewards. Load decides whether the button is visible, picks that event and
 * counts the rewards; Update only rewrites the time of the event already picked. When that event
 * ends, the time stays at zero until Load is called again.
 */
namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Leads from the missions to the events, and tells which one ends next.</summary>
public sealed class EventsMenuBannerController : Button, IUpdated
{
    readonly Label title;
    readonly Label time;
    readonly BadgeController badge;
    EventDefinition? next;

    public EventsMenuBannerController()
    {
        (Name, Height, Clicked) = ("Events", 72, () => Destinations.Events());
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        badge = Object.Add(new BadgeController { Offset = new(-8, -14) });
        AddChildren(new ReadingLine
        {
            Inset = 0,
            Padding = new Edges(18, 0, 44, 0),
            Spacing = 12,
            Children =
            [
                new Sign("events", 34) { Colour = Palette.Amber },
                new Label(Phrase.Key("EVENTS_TITLE"), TextKind.Button) { InCapitals = true },
                title = new Label { IsQuiet = true, Grow = new(1, 0) },
                new Sign("time", 24),
                time = new Label(),
            ],
        });
    }

    public void Load()
    {
        Active = EventBannerHudController.FindEvents().Count > 0;
        // MinBy gives null when no active event has its requirements met; title and time are then
        // empty, though the button itself may still be visible.
        next = DefinitionSystem.Instance.GetActiveEventDefinitions()
            .Where(contest => contest.HasAllRequirements())
            .MinBy(contest => contest.GetCurrentEndTime());
        title.Phrase = next is null ? "" : Phrase.Key(next.LocalizationKey);
        // Counts the rewards of all active events, also of those left out above because their
        // requirements aren't met.
        badge.SetCount(DefinitionSystem.Instance.GetActiveEventDefinitions().Sum(contest => contest.GetRewardsCount()));
        Update();
    }

    public void Update() => time.Value =
        next is null ? "" : TimeUtility.TimeToDisplayStringConverter(
            Math.Max((long)next.GetCurrentEndTime() - Manager.ServerNowUtc, 0), withStandardColors: false);
}
