namespace Kelvarn.Systems;

/// <summary>All that takes time, in five groups.</summary>
public static class QueueManagerUtility
{
    public const string TaskManager = "task_manager";
    public const string BaseManager = "base_manager";
    public const string SquadManager = "squad_manager";
    public const string ExplorationManager = "exploration_manager";

    /// <summary>The player's armies on the map.</summary>
    public const string OstrennManager = "ostrenn_manager";

    /// <summary>How many things of a group wait for the player.</summary>
    public static int GetQueueCategoryCount(string category) => 0;
}
