namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<QueueManagerDefinition> QueueManagers { get; } =
        new("queue_manager", "GetQueueManagerDefinition", row => new(row));
}

/// <summary>A group of all that takes the player time, with the kinds of work in it.</summary>
public sealed class QueueManagerDefinition
{
    public const string TaskManager = "task_manager";
    public const string BaseManager = "base_manager";
    public const string SquadManager = "squad_manager";
    public const string ExplorationManager = "exploration_manager";

    /// <summary>The player's armies on the map.</summary>
    public const string OstrennManager = "ostrenn_manager";

    const string Asset = "asset";

    public QueueManagerDefinition(Row row)
    {
        Key = row.Key;
        AssetName = row.Art(Asset, AssetKinds.Icons);
        CategoryQueueManager = row.Entries
            .Where(entry => entry.Key != Asset)
            .ToDictionary(entry => entry.Key, entry => new CategoryQueueManager(entry));
    }

    public string Key { get; }

    public string AssetName { get; }

    public IReadOnlyDictionary<string, CategoryQueueManager> CategoryQueueManager { get; }
}

/// <summary>A kind of work, and what it is called in each state.</summary>
public sealed class CategoryQueueManager(Row row)
{
    public const string BuildingQueue = "building_queue";
    public const string ResearchQueue = "research_queue";
    public const string ResourceCollectionQueue = "resource_collection_queue";
    public const string RepairQueue = "repair_queue";
    public const string TrainingQueue = "training_queue";
    public const string ScoutingQueue = "scouting_queue";
    public const string ConvoyQueue = "convoy_queue";
    public const string HeroPromotionQueue = "hero_promotion_queue";
    public const string BattleConvoyQueue = "returning_queue";
    public const string DailyMissionQueue = "daily_mission_queue";
    public const string CampaignQueue = "campaign_queue";
    public const string ObjectiveQueue = "objective_queue";
    public const string WarDepotQueue = "war_depot_queue";

    public string Category { get; } = row.Key;

    public IReadOnlyDictionary<string, QueueState> QueueStates { get; } =
        row.Entries.ToDictionary(state => state.Key, state => new QueueState(state));
}

public sealed class QueueState(Row row)
{
    public const string IdleQueue = "idle_queue";
    public const string InProgressQueue = "inprogress_queue";
    public const string CompleteQueue = "complete_queue";
    public const string BuildInprogressQueue = "build_inprogress_queue";
    public const string BuildCompleteQueue = "build_complete_queue";
    public const string InProgressWarDepotQueue = "inprogress_war_depot_queue";
    public const string CompleteWarDepotQueue = "complete_war_depot_queue";

    public string State { get; } = row.Key;

    public string TitleLocalizationKey { get; } = row.Text("title_localization_key");
}

/// <summary>By what the player's armies on the map are listed: those that wait for him first, then by their names.</summary>
/// <param name="Name">The id of the convoy or of the depot.</param>
public sealed record OstRennQueueState(OstRennQueueState.OstRennQueuePriority Priority, string Name) : IComparable<OstRennQueueState>
{
    public enum OstRennQueuePriority
    {
        IdleQueue = 1,
        InProgressQueue = 2,
        CompleteQueue = 3,
    }

    public int CompareTo(OstRennQueueState? other) => other is null
        ? 1
        : (other.Priority, Name).CompareTo((Priority, other.Name));
}
