namespace Kelvarn.Heroes;

/// <summary>The parts that the player has for his heroes.</summary>
public sealed class PlayerHeroParts
{
    readonly Dictionary<string, long> heroParts = [];

    /// <summary>How many he has of each.</summary>
    public IReadOnlyDictionary<string, long> GetAllAvailableParts() => heroParts;

    public long GetAvailableHeroPartsCount(string partType) => heroParts.GetValueOrDefault(partType);

    public void UpdateHeroParts() { }
}
