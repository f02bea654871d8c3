namespace Kelvarn.Queues;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.InputHandling;
using Kelvarn.Player;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A building into which no more fits of what it produces.</summary>
public sealed class ResourceCollectionQueueItem : QueueItem<ResourceGenerationQueue>
{
    /// <summary>What the player got when he emptied it from here.</summary>
    long collected;
    bool isCollecting;

    protected override void Show(ResourceGenerationQueue entry)
    {
        var instanceId = entry.BuildingInstanceId;
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(instanceId) is not { } building
            || Home.GetResourceGenerationData(instanceId) is not { } generation
            || Definitions.GetInventoryItemDefinition(building.TuningBuildingLevel.GetResourceGenerationType()) is not { } goods)
            return;
        Name = instanceId;
        Introduce(building);
        ShowPicture(goods.ItemKey, Rays.Sand, (id, show) => InventoryAsset.GetInventoryItemSprite(goods.IconId, id, show));
        if (generation.ResourceGenerationFull(building.TuningBuildingLevel))
        {
            SetDialog(QueueState.CompleteQueue, Phrase.Key(goods.LocalizationKey));
            OfferReward("collect", Phrase.Key("QUEUE_COLLECT"), () => Collect(building, entry), !isCollecting);
            return;
        }
        Say(Phrase.Key(goods.LocalizationKey));
        ShowDone(Phrase.Key("QUEUE_COLLECTED"));
        if (collected > 0)
            Introduce(Phrase.Key(building.TuningBuilding?.LocalizationKey ?? ""), $"+{StringUtility.FancyFormat(collected)}");
    }

    /// <summary>At home the player goes there and sees the goods fly; from elsewhere they come at once.</summary>
    void Collect(PlayerBuilding building, ResourceGenerationQueue entry)
    {
        if (StateSystem.Instance.CurrentSceneState == SceneState.LOD1)
        {
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(building.PlotInstanceId, null);
            CameraControllerLOD1.Instance?.Lod1Controller?.CollectorOf(building.Type)?.Icon.Beckon();
            Close?.Invoke();
            return;
        }
        isCollecting = true;
        Show(entry);
        BulkResourceCollectionController.CollectAll(building.Type, (_, amount) =>
        {
            (isCollecting, collected) = (false, amount);
            if (IsAlive)
                Show(entry);
        });
    }
}
