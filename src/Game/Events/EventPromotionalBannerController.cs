namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <param name="Close">Closes the popup in which the event is made known.</param>
public sealed record EventPromotionalBannerPayload(EventDefinition EventDefinition, Action? Close);

/// <summary>Makes an event known that runs, comes or is just over. A tap leads to it.</summary>
public sealed class EventPromotionalBannerController : Content<EventPromotionalBannerPayload>
{
    readonly EventDetailsHelper head;
    EventPromotionalBannerPayload? payload;

    public EventPromotionalBannerController()
    {
        var button = new Button { Place = Engine.Place.Fill, Clicked = OnClick };
        button.AddChildren(head = new EventDetailsHelper { Place = Engine.Place.Fill });
        AddChildren(button);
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
