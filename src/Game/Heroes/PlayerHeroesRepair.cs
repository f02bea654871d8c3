namespace Kelvarn.Heroes;

using Kelvarn.Server;

/// <summary>The heroes that are being repaired.</summary>
public sealed class PlayerHeroesRepair
{
    public void UpdatePlayerRepairBays() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
