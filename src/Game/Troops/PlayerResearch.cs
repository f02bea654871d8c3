namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>What the player has researched, and what is being researched.</summary>
public sealed class PlayerResearch
{
    public IReadOnlyList<Tickable> GetTickableStates() => [];

    public void UpdatePlayerResearch() { }
}
