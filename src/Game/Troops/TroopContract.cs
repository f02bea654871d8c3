namespace Kelvarn.Player;

using Kelvarn.Definitions;

/// <summary>Some troops of one kind, level and tier.</summary>
public sealed record TroopContract
{
    public TroopContract(string troopName, int level, int tier, int count)
    {
        TroopId = GetTroopKey(troopName, level, tier);
        (TroopName, Level, Tier, Count) = (troopName, level, tier, count);
    }

    public TroopContract(string troopKey, int count)
    {
        (TroopId, Count) = (troopKey, count);
        (TroopName, Level, Tier) = TroopKey.Parse(troopKey);
    }

    /// <summary>Their key: the name, level and tier, joined by "_".</summary>
    public string TroopId { get; init; }

    public string TroopName { get; init; }

    public int Tier { get; init; }

    public int Count { get; init; }

    public int Level { get; init; }

    public static string GetTroopKey(string troopName, int level, int tier) => new TroopKey(troopName, level, tier).ToString();

    /// <summary>What a key tells. One that isn't a troop's has no name.</summary>
    public static void FromTroopKey(string troopKey, out string troopName, out int troopLevel, out int troopTier) =>
        (troopName, troopLevel, troopTier) = TroopKey.Parse(troopKey);
}
