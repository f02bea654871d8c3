namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The missions of the day, the campaigns and the next step.</summary>
public sealed class TaskManagerListController : QueueListController
{
    public TaskManagerListController() : base(QueueManagerDefinition.TaskManager, "objectives", Phrase.Key("QUEUE_TASKS_EMPTY"))
    {
        Add<DailyMissionQueue, DailyMissionQueueItemController>(
            CategoryQueueManager.DailyMissionQueue,
            group => PlayerSystem.Instance.PlayerDailyMissions.IsClaimed ? [] : QueueManagerUtility.GetDailyMissionQueue(group),
            (item, _, _) => item.Load());
        Add<CampaignQueue, CampaignQueueItemController>(
            CategoryQueueManager.CampaignQueue,
            QueueManagerUtility.GetCampaignQueue,
            (item, _, entry) => item.Load(entry));
        Add<ObjectiveQueue, ObjectiveQueueItemController>(
            CategoryQueueManager.ObjectiveQueue,
            QueueManagerUtility.GetObjectiveQueue,
            (item, _, entry) => item.Load(entry));
    }
}

/// <summary>What is built, what is researched and what can be collected.</summary>
public sealed class BaseManagerListController : QueueListController
{
    public BaseManagerListController() : base(QueueManagerDefinition.BaseManager, "build")
    {
        Add<BuildingQueue, BuildingQueueItem>(
            CategoryQueueManager.BuildingQueue,
            QueueManagerUtility.GetBuildingUpgradeQueue,
            (item, words, entry) => item.Load(words, entry.UpgradeQueueId));
        Add<ResearchBuildingQueue, ResearchQueueItem>(
            CategoryQueueManager.ResearchQueue,
            QueueManagerUtility.GetResearchBuildings,
            (item, words, entry) => item.Load(words, entry.PlayerBuilding));
        Add<ResourceGenerationQueue, ResourceCollectionQueueItem>(
            CategoryQueueManager.ResourceCollectionQueue,
            QueueManagerUtility.GetResourceGeneration,
            (item, words, entry) => item.Load(words, entry.BuildingInstanceId));
    }
}

/// <summary>Who can be promoted, who is trained and who is repaired.</summary>
public sealed class SquadManagerListController : QueueListController
{
    public SquadManagerListController() : base(QueueManagerDefinition.SquadManager, "squad", Phrase.Key("QUEUE_SQUADS_EMPTY"))
    {
        Add<HeroPromotionQueue, HeroPromotionQueueItem>(
            CategoryQueueManager.HeroPromotionQueue,
            QueueManagerUtility.GetHeroPromotionList,
            (item, words, entry) => item.Load(words, entry.HeroInstanceId, entry.Hero));
        Add<TrainingQueue, TrainingQueueItem>(
            CategoryQueueManager.TrainingQueue,
            QueueManagerUtility.GetTrainBuildingList,
            (item, words, entry) => item.Load(words, entry.BuildingId));
        Add<HeroRepairQueue, HeroRepairQueueItem>(
            CategoryQueueManager.RepairQueue,
            QueueManagerUtility.GetHeroRepairList,
            (item, words, entry) => item.Load(words, entry.BuildingId));
    }
}

/// <summary>The player's trucks and scouts, those who are away and those who are free.</summary>
public sealed class ExplorationManagerListController : QueueListController
{
    public ExplorationManagerListController() : base(QueueManagerDefinition.ExplorationManager, "scout")
    {
        Add<ResourceTruckQueue, ConvoyQueueItem>(
            CategoryQueueManager.ConvoyQueue,
            QueueManagerUtility.GetResourceTruckQueue,
            (item, words, entry) => item.Load(words, entry.ResourceTruck));
        Add<ScoutQueue, ScoutQueueItem>(
            CategoryQueueManager.ScoutingQueue,
            QueueManagerUtility.GetScoutQueue,
            (item, words, entry) => item.Load(words, entry.FogScout));
    }
}

/// <summary>The player's squads away from home; those who are back stand first.</summary>
public sealed class OstRennManagerListController : QueueListController
{
    public OstRennManagerListController() : base(QueueManagerDefinition.OstrennManager, "convoy", Phrase.Key("QUEUE_ARMIES_EMPTY"))
    {
        Add<BattleConvoyQueue, BattleConvoyQueueItem>(
            CategoryQueueManager.BattleConvoyQueue,
            group => [.. QueueManagerUtility.GetBattleConvoyQueue(group).OrderBy(entry => entry.State)],
            (item, words, entry) => item.Load(words, entry.Convoy));
        Add<WarDepotQueue, WarDepotQueueItem>(
            CategoryQueueManager.WarDepotQueue,
            group => [.. QueueManagerUtility.GetWarDepotQueue(group).OrderBy(entry => entry.State)],
            (item, words, entry) => item.Load(words, entry.WarDepotId, entry.Occupant));
    }

    protected override void Started()
    {
        base.Started();
        PlayerSystem.Instance.PlayerWarDepots.WarDepotChangedEvent.Subscribe(this, _ => Refresh());
    }
}
