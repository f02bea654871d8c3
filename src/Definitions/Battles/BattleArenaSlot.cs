namespace Kelvarn.Definitions;

/// <summary>What stands in one place of a battle.</summary>
/// <param name="Key">The place.</param>
/// <param name="Type">The key of a troop, hero or building.</param>
public sealed record BattleArenaSlot(string Key, string Type, int Level)
{
    public const string HERO_PREFIX = "Hero-";
    public const string GARRISON_PREFIX = "Garrison-";

    /// <summary>How many units a platoon has.</summary>
    public int Count { get; init; }

    /// <summary>The health that it has left, 0 to 1.</summary>
    public float Health { get; init; }

    public int Tier { get; init; }

    /// <summary>The level of a hero's set of parts.</summary>
    public int CollectionLevel { get; init; }

    /// <summary>Which of a hero's six parts it has; nothing without a set.</summary>
    public IReadOnlyList<bool>? Parts { get; init; }

    /// <summary>Reads a platoon's place from a table.</summary>
    public static BattleArenaSlot BuildArenaSlot(Row slot) =>
        Build(slot, slot.Link("type", "troops", "heroes"), tier: 0, collectionLevel: 1);

    /// <summary>Reads a building's place from a table.</summary>
    public static BattleArenaSlot BuildBuildingSlot(Row slot) =>
        Build(slot, slot.Link("type", "battle_buildings"), tier: 0, collectionLevel: 1);

    /// <summary>Reads a place from what the service says, where other numbers are left out.</summary>
    public static BattleArenaSlot BuildServerArenaSlot(Row slot) => Build(slot, slot.Text("type"), tier: 1, collectionLevel: 0);

    public bool IsHero() =>
        Type.StartsWith(HERO_PREFIX, StringComparison.Ordinal) || Type.StartsWith(GARRISON_PREFIX, StringComparison.Ordinal);

    static BattleArenaSlot Build(Row slot, string type, int tier, int collectionLevel)
    {
        var stands = new BattleArenaSlot(slot.Key, type, slot.Int("lvl", 1))
        {
            Count = slot.Int("count"),
            Tier = slot.Int("tier", tier),
            Health = slot.Float("hp", 1),
        };
        return slot.Find("collection") is { IsMap: true } collection
            ? stands with
            {
                CollectionLevel = collection.Int("level", collectionLevel),
                Parts = [.. Enumerable.Range(1, 6).Select(part => collection.Flag($"part_{part}"))],
            }
            : stands;
    }
}
