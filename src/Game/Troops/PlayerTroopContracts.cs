namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The troops that the player hires.</summary>
public sealed class PlayerTroopContracts
{
    public void UpdateTroops() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
