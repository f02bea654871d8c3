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
public sealed class ResourceCollectionQueueItem : QueueItem
{
    public void Load(CategoryQueueManager category, string instanceId)
    {
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(instanceId) is not { } building
            || Home.GetResourceGenerationData(instanceId) is not { } generation
            || Definitions.GetInventoryItemDefinition(building.TuningBuildingLevel.GetResourceGenerationType()) is not { } goods)
            return;
        Name = instanceId;
        Introduce(building);
        ShowPicture(goods.ItemKey, Rays.Sand, (id, show) => InventoryAsset.GetInventoryItemSprite(goods.IconId, id, show));
        SetDialog(category, QueueState.CompleteQueue, Phrase.Key(goods.LocalizationKey));
        if (generation.ResourceGenerationFull(building.TuningBuildingLevel))
            OfferReward("collect", Phrase.Key("QUEUE_COLLECT"), () => Collect(building));
        else
            OfferWay("check", Phrase.Key("QUEUE_COLLECTED"), static () => { }, isPossible: false);
    }

    /// <summary>At home the player goes there and sees the goods fly; from elsewhere they come at once.</summary>
    void Collect(PlayerBuilding building)
    {
        if (StateSystem.Instance.CurrentSceneState == SceneState.LOD1)
        {
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(building.PlotInstanceId, null);
            Close?.Invoke();
            return;
        }
        BulkResourceCollectionController.CollectAll(building.Type, static (_, _) => { });
    }
}
