namespace Kelvarn.Alliance;

public enum ChatRoomType
{
    /// <summary>All who live in an area.</summary>
    Global = 0,

    Alliance = 1,
}

/// <summary>A conversation, with the latest that was said.</summary>
/// <param name="maxMessages">So many lines are kept.</param>
public sealed class ChatRoom(string name, ChatRoomType type, int maxMessages)
{
    readonly Queue<ChatMessage> messages = [];

    /// <summary>As the service calls it.</summary>
    public string RoomName => name;

    public ChatRoomType RoomType => type;

    /// <summary>What others have said since the player looked.</summary>
    public int UnreadCount { get; private set; }

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<ChatMessage> GetMessages() => messages;

    public void AddMessage(ChatMessage message)
    {
        messages.Enqueue(message);
        if (messages.Count > maxMessages)
            messages.Dequeue();
        if (!message.IsMe)
            UnreadCount++;
    }

    /// <summary>Puts what the service remembers in the place of what was heard. That holds the new lines too.</summary>
    public void SetHistory(IEnumerable<ChatMessage> history)
    {
        messages.Clear();
        foreach (var message in history.TakeLast(maxMessages))
            messages.Enqueue(message);
    }

    public void ClearUnreadCount() => UnreadCount = 0;
}
