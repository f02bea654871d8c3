namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>Whether the player is a VIP now, and of which level.</summary>
public sealed class PlayerVIP
{
    public int Level { get; set; }

    public IReadOnlyList<Tickable> GetTickableStates() => [];

    public bool IsVIPActive() => false;

    public void UpdatePlayerVIP() { }
}
