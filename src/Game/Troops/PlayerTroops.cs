namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The troops that the player has, and those in training.</summary>
public sealed class PlayerTroops
{
    public void UpdateTroops() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
