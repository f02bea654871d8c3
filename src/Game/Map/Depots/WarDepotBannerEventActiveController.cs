/*
 * Stays hidden until Load gives it an event, and from then on a tap leads to the rewards of that
 * event. Load has to come before OnDetailClicked, which relies on the event being there.
 */
namespace Kelvarn.Map;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.UI;
using Lingrel;

/// <summary>Tells of the event that makes a war depot richer, and leads to it.</summary>
public sealed class WarDepotBannerEventActiveController : Button
{
    readonly Label warDepotActiveNameText;
    EventDefinition? eventDefinition;
    /// <summary>
    /// Replaced by each Load, so loading without an action also drops the one given before.
    /// </summary>
    Action? detailClicked;

    public WarDepotBannerEventActiveController()
    {
        (Name, Height, Active) = ("Event", 48, false);
        Object.Add(new Image(Plates.Ready));
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 10 });
        AddChildren(
            new Sign("events", 26),
            warDepotActiveNameText = new Label { Grow = new(1, 0), HasEdge = true },
            new Sign("forward", 24));
        Clicked = OnDetailClicked;
    }

    /// <param name="action">Closes what it stands on, if that can't stay open.</param>
    public void Load(EventDefinition definition, Action? action = null)
    {
        (eventDefinition, detailClicked, Active) = (definition, action, true);
        warDepotActiveNameText.Phrase = Phrase.Key("EVENT_BANNER_ACTIVE_TEXT", Phrase.Key(definition.LocalizationKey));
    }

    public void OnDetailClicked()
    {
        // Runs before the events open, so that what it closes is not the new screen.
        detailClicked?.Invoke();
        Destinations.Events(new EventFullscreenData(eventDefinition!.EventId, EventDetailsContentController.ContentType.Rewards));
    }
}
