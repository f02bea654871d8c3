namespace Kelvarn.Systems;

/// <summary>All that takes time, in the groups of <see cref="Definitions.QueueManagerDefinition"/>.</summary>
public static class QueueManagerUtility
{
    /// <summary>How many things of a group wait for the player.</summary>
    public static int GetQueueCategoryCount(string category) => 0;
}
