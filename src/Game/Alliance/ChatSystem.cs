namespace Kelvarn.Systems;

using Kelvarn.Engine;

/// <summary>What the players say to each other.</summary>
public sealed class ChatSystem : SystemComponent<ChatSystem>
{
    /// <summary>Unread messages that the player should know of.</summary>
    public int TotalPipNotifications => 0;

    /// <summary>Begins to listen, and catches up with the rooms.</summary>
    public void Register() { }

    /// <summary>Leaves the rooms that aren't private, and stops listening.</summary>
    public void UnRegister() { }
}
