namespace Kelvarn.Systems;

using Kelvarn.Engine;

/// <summary>What the players say to each other.</summary>
public sealed class ChatSystem : SystemComponent<ChatSystem>
{
    /// <summary>Unread messages that the player should know of.</summary>
    public int TotalPipNotifications => 0;
}
