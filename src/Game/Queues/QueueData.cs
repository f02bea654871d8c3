namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;

/// <summary>One entry of the lists that tell what is under way and what waits.</summary>
public abstract record QueueData;

/// <param name="UpgradeQueueId">The building that is being built; empty for builders who are free.</param>
public sealed record BuildingQueue(string UpgradeQueueId) : QueueData;

public sealed record ResearchBuildingQueue(PlayerBuilding PlayerBuilding) : QueueData;

/// <summary>A building that is full of what it has produced.</summary>
public sealed record ResourceGenerationQueue(string BuildingInstanceId) : QueueData;

public sealed record HeroPromotionQueue(HeroDefinition Hero, string HeroInstanceId) : QueueData;

public sealed record TrainingQueue(string BuildingId) : QueueData;

/// <param name="BuildingId">A building that repairs.</param>
public sealed record HeroRepairQueue(string BuildingId) : QueueData;

/// <summary>The defenders of the base are being repaired.</summary>
/// <param name="BuildingId">The gate.</param>
public sealed record GateRepairQueue(string BuildingId) : QueueData;

/// <param name="FogScout">None for one who is free.</param>
public sealed record ScoutQueue(FogScout? FogScout) : QueueData;

/// <param name="ResourceTruck">None for one that is free.</param>
public sealed record ResourceTruckQueue(ResourceTruck? ResourceTruck) : QueueData;

public sealed record DailyMissionQueue : QueueData;

public sealed record CampaignQueue(CampaignsDefinition CampaignsDefinition) : QueueData;

public sealed record ObjectiveQueue(ObjectiveDefinition ObjectiveDefinition) : QueueData;

/// <summary>One of the player's squads away from home.</summary>
/// <param name="State">By which they are sorted.</param>
public abstract record OstRennQueueData(OstRennQueueState State) : QueueData;

public sealed record BattleConvoyQueue(Convoy Convoy) : OstRennQueueData(new OstRennQueueState(
    Convoy.IsExpired() ? OstRennQueueState.OstRennQueuePriority.CompleteQueue : OstRennQueueState.OstRennQueuePriority.InProgressQueue,
    Convoy.Id));

/// <summary>One of the player's squads in a war depot.</summary>
public sealed record WarDepotQueue(string WarDepotId, WarDepotOccupant Occupant) : OstRennQueueData(new OstRennQueueState(
    Occupant.GetCurrentState()?.Name == WarDepotOccupantState.Mining
        ? OstRennQueueState.OstRennQueuePriority.InProgressQueue
        : OstRennQueueState.OstRennQueuePriority.IdleQueue,
    WarDepotId));
