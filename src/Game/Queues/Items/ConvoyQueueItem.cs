namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.ResourceArea;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A truck that gathers on the map, or one that is free.</summary>
public sealed class ConvoyQueueItem : QueueItem<ResourceTruckQueue>
{
    protected override void Show(ResourceTruckQueue entry)
    {
        var resourceTruck = entry.ResourceTruck;
        Name = resourceTruck?.InstanceId ?? "Truck";
        var journey = Player.PlayerConvoys.Convoys.GetValueOrDefault(resourceTruck?.MobilizationId ?? "");
        var goods = JourneyArt.GoodsOf(journey);
        Introduce(Phrase.Key("CONVOY_TRUCK"));
        ShowPicture(goods, Rays.Sand, () => JourneyArt.Truck(goods));
        if (resourceTruck is null || journey is null)
        {
            SetDialog(QueueState.IdleQueue);
            Offer("world", Phrase.Key("QUEUE_GO_GATHER"), () => ActionsSystem.Instance?.Action("LOD2", "", Close));
        }
        else if (Player.FindActivity(ActivityKind.Convoy, journey.Id) is { } way)
        {
            SetDialog(QueueState.InProgressQueue);
            Follow(way);
        }
        else
        {
            Introduce(Phrase.Key("CONVOY_TRUCK"), $"+{StringUtility.FancyFormat((long)journey.GetGatheredResources())}");
            SetDialog(QueueState.CompleteQueue);
            OfferReward("collect", Phrase.Key("TILE_OPTION_POPUP_COLLECT"), () => ResourceAreaController.Unload(resourceTruck, journey));
        }
    }
}
