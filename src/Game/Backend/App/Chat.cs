namespace Quorvel.App;

/// <summary>What players say to each other.</summary>
public sealed class Chat(Protocol.Chat chat)
{
    internal Protocol.Chat Protocol { get; } = chat;
}
