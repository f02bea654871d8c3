namespace Kelvarn.Queues;

/// <summary>How a card is laid out, by how many there are.</summary>
/// <param name="LeastHeight">It grows where there is room.</param>
/// <param name="Words">How much below the picture is left for them.</param>
public sealed record QueueShape(float LeastHeight, float Words, float HeadSize, float TextSize, float ButtonHeight, float ButtonSize)
{
    /// <summary>It has its row for itself, with the picture beside the words.</summary>
    public static readonly QueueShape Wide = new(224, 0, 30, 24, 54, 19);

    /// <summary>It stands beside others, the words below the picture.</summary>
    public static readonly QueueShape Narrow = new(330, 192, 17, 18, 54, 19);

    /// <summary>It is the only one on its page.</summary>
    public static readonly QueueShape Large = new(500, 230, 36, 26, 68, 24);
}
