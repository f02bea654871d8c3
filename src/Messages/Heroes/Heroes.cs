namespace Kelvarn.Heroes;

using Kelvarn.Documents;

/// <summary>The player's heroes by their ids, and the one that leads; nobody in particular when that is empty.</summary>
[Document]
public sealed partial record HeroCamp(
    [Key("inventory_heroes")] IReadOnlyDictionary<string, OwnedHero> Heroes, [Key("commander_hero")] string Commander = "");

[Document]
public sealed partial record OwnedHero(
    [Key("instance_id")] string InstanceId,
    // The key of its definition.
    [Key("type")] string Type,
    // From 0 to 1.
    [Key("hp")] float Health,
    [Key("gp")] float GasPoints,
    [Key("tier")] int Tier,
    [Key("xp")] int XP,
    [Key("collection")] HeroCollection? Collection = null,
    // What it does, as HeroStates names it.
    [Key("hero_state")] string State = HeroStates.Idle);

/// <summary>The set of parts that a hero wears: its level, and which of its six slots are filled.</summary>
[Document]
public sealed partial record HeroCollection(
    [Key("level")] int Level,
    [Key("part_1")] bool Part1 = false,
    [Key("part_2")] bool Part2 = false,
    [Key("part_3")] bool Part3 = false,
    [Key("part_4")] bool Part4 = false,
    [Key("part_5")] bool Part5 = false,
    [Key("part_6")] bool Part6 = false)
{
    public IReadOnlyList<bool> Parts => [Part1, Part2, Part3, Part4, Part5, Part6];

    public int EquippedPartsCount => Parts.Count(isFilled => isFilled);

    public bool IsComplete => Parts.All(isFilled => isFilled);

    public static HeroCollection GetDefaultHeroCollection(int level) => new(level);

    /// <summary>What requests call a slot.</summary>
    /// <param name="slot">From 0 to 5.</param>
    public static string SlotKey(int slot) => $"part_{slot + 1}";

    /// <summary>The slot that requests call so; -1 for none.</summary>
    public static int FindSlot(string slotKey) => Enumerable.Range(0, 6).Select(SlotKey).ToList().IndexOf(slotKey);

    /// <summary>The same with one more part.</summary>
    public HeroCollection Fill(int slot) => slot switch
    {
        0 => this with { Part1 = true },
        1 => this with { Part2 = true },
        2 => this with { Part3 = true },
        3 => this with { Part4 = true },
        4 => this with { Part5 = true },
        5 => this with { Part6 = true },
        _ => throw new ArgumentOutOfRangeException(nameof(slot)),
    };
}

public enum HeroState
{
    Idle = 0,

    /// <summary>It defends something on the map.</summary>
    Reinforcing = 1,

    Traveling = 2,
    Repairing = 3,
}

public static class HeroStates
{
    public const string Idle = "idle";
    public const string Reinforcing = "reinforcing";
    public const string Traveling = "traveling";
    public const string Repairing = "repairing";

    /// <summary>What nobody knows counts as idle.</summary>
    public static HeroState ParseHeroState(string name) => name switch
    {
        Reinforcing => HeroState.Reinforcing,
        Traveling => HeroState.Traveling,
        Repairing => HeroState.Repairing,
        _ => HeroState.Idle,
    };
}

/// <summary>The parts that the player has for his heroes, by their keys.</summary>
[Document]
public sealed partial record PartStock([Key("inventory_parts")] IReadOnlyDictionary<string, OwnedPart> Parts);

[Document]
public sealed partial record OwnedPart([Key("count")] int Count);

/// <summary>The heroes under repair, by the id of the building.</summary>
[Document]
public sealed partial record RepairBays([Key("repairs")] IReadOnlyDictionary<string, RepairBay> Bays);

/// <summary>Times are milliseconds since 1970; after a speed-up the duration is longer than what lies between them.</summary>
[Document]
public sealed partial record RepairBay(
    [Key("hero_id")] string HeroId,
    [Key("start_time")] long StartTime,
    [Key("end_time")] long EndTime,
    [Key("duration")] long Duration);
