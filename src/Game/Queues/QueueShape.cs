namespace Kelvarn.Queues;

/// <summary>How a card is laid out, by how many there are.</summary>
/// <param name="LeastHeight">It grows where there is room.</param>
/// <param name="MostHeight">Up to so much.</param>
/// <param name="Art">How wide the thing is where the words stand beside it.</param>
/// <param name="Words">How much is left for them where they stand below it.</param>
public sealed record QueueShape(
    float LeastHeight, float MostHeight, float Art, float Words, float HeadSize, float TextSize, float ButtonHeight, float ButtonSize)
{
    /// <summary>What waits for the player first: no other card has an amber button.</summary>
    public static readonly QueueShape First = new(236, 300, 300, 0, 40, 22, 66, 24);

    /// <summary>It has its row for itself.</summary>
    public static readonly QueueShape Wide = new(244, 380, 300, 0, 30, 22, 54, 19);

    /// <summary>Two stand side by side.</summary>
    public static readonly QueueShape Half = new(340, 480, 0, 192, 17, 18, 54, 19);

    /// <summary>Three stand side by side.</summary>
    public static readonly QueueShape Third = new(350, 480, 0, 192, 17, 18, 54, 19);

    /// <summary>Nothing happens there.</summary>
    public static readonly QueueShape Small = new(158, 236, 132, 0, 17, 17, 46, 17);

    /// <summary>It is the only one on its page.</summary>
    public static readonly QueueShape Large = new(500, 850, 0, 230, 36, 26, 68, 24);

    public bool IsBeside => Art > 0;
}
