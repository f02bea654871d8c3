namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The scouts that the player sent into the fog.</summary>
public sealed class PlayerScout
{
    public void UpdatePlayerScout() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
