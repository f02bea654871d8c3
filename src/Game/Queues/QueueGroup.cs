namespace Kelvarn.Queues;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;

/// <summary>A group of all that is under way, as the player knows it.</summary>
/// <param name="Key">Its name in the tables.</param>
/// <param name="Menu">What the statistics call it.</param>
public sealed record QueueGroup(string Key, string Menu, string Icon, Phrase Title)
{
    public static readonly IReadOnlyList<QueueGroup> All =
    [
        new(QueueManagerDefinition.TaskManager, "TaskManager", "objectives", Phrase.Key("QUEUE_TASK_MANAGER")),
        new(QueueManagerDefinition.BaseManager, "BaseManager", "build", Phrase.Key("QUEUE_BASE_MANAGER")),
        new(QueueManagerDefinition.SquadManager, "SquadManager", "squad", Phrase.Key("QUEUE_SQUAD_MANAGER")),
        new(QueueManagerDefinition.ExplorationManager, "ExplorationManager", "scout", Phrase.Key("QUEUE_EXPLORATION_MANAGER")),
        new(QueueManagerDefinition.OstrennManager, "OstrennManager", "convoy", Phrase.Key("QUEUE_OSTRENN_MANAGER")),
    ];

    /// <summary>How many things in it wait for the player. During lessons only his armies call him.</summary>
    /// <returns>Nothing when the badge stays as it is.</returns>
    public int? CountNews() =>
        Key == QueueManagerDefinition.OstrennManager || TutorialSystem.Existing?.HideBadgeNotification != true
            ? QueueManagerUtility.GetQueueCategoryCount(Key)
            : null;

    /// <summary>Tells the statistics that the player has chosen it.</summary>
    /// <param name="isOpen">Whether he was at its neighbours already.</param>
    public void Report(bool isOpen)
    {
        var count = Key == QueueManagerDefinition.TaskManager ? 0 : QueueManagerUtility.GetQueueCategoryCount(Key);
        AnalyticsSystem.Existing?.HudClicked(Menu, isOpen, count, true, true);
    }
}
