namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>How a page about an event begins: what that asks of the player, what it is about, and what he has done for it. Its own parts follow.</summary>
sealed class EventPage : VerticalLayout
{
    readonly VerticalLayout body;
    readonly EventRequirements requirements = new();
    readonly Paragraph helpText = new() { IsQuiet = true };
    readonly Label yourPointsText = new() { Colour = Palette.Amber };

    public EventPage()
    {
        (Place, Padding, Spacing) = (Place.Fill, 12, 10);
        body = new VerticalLayout { Spacing = 10, Children = [requirements, helpText, yourPointsText] };
        new Scroller { Grow = new(0, 1), Children = [body] }.Object.SetParent(Object);
    }

    /// <summary>Pictures come first, and the words about them at the end.</summary>
    public bool EndsWithWords { private get; init; }

    /// <summary>Leads on, and stays in sight.</summary>
    public ActionButton Way
    {
        init => value.Object.SetParent(Object);
    }

    protected override SceneObject Inside => body.Object;

    public void Load(EventDefinition contest)
    {
        requirements.Load(contest);
        helpText.Phrase = Phrase.Key(contest.HelpLocalizationKey);
        if (EndsWithWords)
            helpText.Object.SiblingIndex = body.Object.Children.Count - 1;
        // In one's own events the bar above says as much.
        yourPointsText.Active = !contest.IsSolo && contest.GetEventStatus() == EventStatus.Active;
        yourPointsText.Phrase = Phrase.Key("EVENTS_POINTS_COLLECTION", contest.FindStanding()?.Points ?? 0);
    }
}
