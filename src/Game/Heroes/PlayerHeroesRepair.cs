namespace Kelvarn.Heroes;

using Kelvarn.Server;

/// <summary>A hero who is being repaired.</summary>
/// <param name="BuildingId">The building that does it.</param>
public sealed record HeroRepair(string HeroId, string BuildingId, State<HeroRepair.RepairState> State)
{
    public enum RepairState
    {
        Repairing,
    }
}

/// <summary>The heroes that are being repaired.</summary>
public sealed class PlayerHeroesRepair
{
    /// <summary>By the id of the building. A repair stays here until the player has taken the hero back.</summary>
    public IReadOnlyDictionary<string, HeroRepair> RepairBays { get; } = new Dictionary<string, HeroRepair>();

    public void UpdatePlayerRepairBays() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
