namespace Kelvarn.Player;

using System.Globalization;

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
        FromTroopKey(troopKey, out var name, out var level, out var tier);
        (TroopId, TroopName, Level, Tier, Count) = (troopKey, name, level, tier, count);
    }

    /// <summary>Their key: the name, level and tier, joined by "_".</summary>
    public string TroopId { get; init; }

    public string TroopName { get; init; }

    public int Tier { get; init; }

    public int Count { get; init; }

    public int Level { get; init; }

    public static string GetTroopKey(string troopName, int level, int tier) => $"{troopName}_{level}_{tier}";

    /// <summary>What a key tells. One that isn't a troop's has no name.</summary>
    public static void FromTroopKey(string troopKey, out string troopName, out int troopLevel, out int troopTier)
    {
        (troopName, troopLevel, troopTier) = troopKey.Split('_') is [var name, var level, var tier]
            ? (name, Number(level), Number(tier))
            : ("", 1, 1);

        static int Number(string text) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
