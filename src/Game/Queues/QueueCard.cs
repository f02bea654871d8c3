namespace Kelvarn.Queues;

using Kelvarn.Definitions;

/// <summary>What shows an entry of the lists.</summary>
/// <param name="Category">The kind of work, by which the tables have the words for it.</param>
sealed record QueueCard(string Category, Func<QueueItem> Make, Func<QueueData, bool> Suits)
{
    public static readonly IReadOnlyList<QueueCard> All =
    [
        For<BuildingQueue, BuildingQueueItem>(CategoryQueueManager.BuildingQueue),
        For<ResearchBuildingQueue, ResearchQueueItem>(CategoryQueueManager.ResearchQueue),
        For<ResourceGenerationQueue, ResourceCollectionQueueItem>(CategoryQueueManager.ResourceCollectionQueue),
        For<HeroPromotionQueue, HeroPromotionQueueItem>(CategoryQueueManager.HeroPromotionQueue),
        For<TrainingQueue, TrainingQueueItem>(CategoryQueueManager.TrainingQueue),
        For<HeroRepairQueue, HeroRepairQueueItem>(CategoryQueueManager.RepairQueue),
        For<GateRepairQueue, GateRepairQueueItem>(CategoryQueueManager.RepairQueue),
        For<ResourceTruckQueue, ConvoyQueueItem>(CategoryQueueManager.ConvoyQueue),
        For<ScoutQueue, ScoutQueueItem>(CategoryQueueManager.ScoutingQueue),
        For<BattleConvoyQueue, BattleConvoyQueueItem>(CategoryQueueManager.BattleConvoyQueue),
        For<WarDepotQueue, WarDepotQueueItem>(CategoryQueueManager.WarDepotQueue),
        For<DailyMissionQueue, DailyMissionQueueItemController>(CategoryQueueManager.DailyMissionQueue),
        For<CampaignQueue, CampaignQueueItemController>(CategoryQueueManager.CampaignQueue),
        For<ObjectiveQueue, ObjectiveQueueItemController>(CategoryQueueManager.ObjectiveQueue),
    ];

    static QueueCard For<TEntry, TItem>(string category) where TItem : QueueItem<TEntry>, new() where TEntry : QueueData =>
        new(category, static () => new TItem(), static entry => entry is TEntry);
}
