namespace Kelvarn.Definitions;

/// <summary>The defences that a camp on the map can have. The service chooses among them for each camp.</summary>
public sealed class BattleVariationDefinition(Row row)
{
    public string Key { get; } = row.Key;
    public string Arena { get; } = row.Link("arena", "battle_arenas");
    public int SlotCapacity { get; } = row.Int("battle_slot_capacity");

    /// <summary>What makes the defenders stronger, as research does for players.</summary>
    public IReadOnlyDictionary<string, float> DefenseBonuses { get; } =
        row.Has("defense_bonuses") ? row["defense_bonuses"].Floats() : [];

    public IReadOnlyDictionary<string, BattleArenaSlot> DefenseBuildings { get; } =
        Slots(row.Find("defense_buildings"), BattleArenaSlot.BuildBuildingSlot);

    public IReadOnlyDictionary<string, BattleVariationSlot> DefenseSlots { get; } =
        Slots(row.Find("defense_slots"), BattleVariationSlot.BuildVariationSlot);

    /// <summary>The defence of one camp.</summary>
    /// <param name="variation">What was chosen for each place. One without a choice takes the first of everything.</param>
    public IReadOnlyDictionary<string, BattleArenaSlot> GetDefenseSlots(IReadOnlyDictionary<string, PVEDefenseSlot> variation)
    {
        var slots = new OrderedDictionary<string, BattleArenaSlot>();
        foreach (var (key, slot) in DefenseSlots)
            slots.Add(key, slot.ToBattleArenaSlot(variation.GetValueOrDefault(key, new PVEDefenseSlot(0, 0, 0, 0, 0))));
        return slots;
    }

    static OrderedDictionary<string, T> Slots<T>(Row slots, Func<Row, T> read)
    {
        var places = new OrderedDictionary<string, T>();
        foreach (var slot in slots.EntriesOrNone)
            places.Add(slot.Key, read(slot));
        return places;
    }
}

/// <summary>What was chosen for one place of a camp's defence: a place in each list of its row.</summary>
public sealed record PVEDefenseSlot(int TypeIndex, int LevelIndex, int CountIndex, int TierIndex, int CollectionIndex);

/// <summary>Who may stand in one place of a camp's defence.</summary>
public sealed record BattleVariationSlot(
    string Key,
    IReadOnlyList<string> Types,
    IReadOnlyList<int> Levels,
    IReadOnlyList<int> Counts,
    float Health,
    IReadOnlyList<int> Tiers,
    IReadOnlyList<SetOfParts> Collections)
{
    public static BattleVariationSlot BuildVariationSlot(Row slot) => new(
        slot.Key,
        slot.Links("types", "troops", "heroes"),
        Numbers(slot, "levels"),
        Numbers(slot, "counts"),
        slot.Float("health", 1),
        Numbers(slot, "tiers"),
        Array.ConvertAll(slot.Find("collections").ItemsOrNone, SetOfParts.Read));

    public BattleArenaSlot ToBattleArenaSlot(PVEDefenseSlot choice)
    {
        var parts = At(Collections, choice.CollectionIndex, SetOfParts.None);
        return new BattleArenaSlot(
            Key, At(Types, choice.TypeIndex, Types.FirstOrDefault("")), At(Levels, choice.LevelIndex, 1))
        {
            Count = At(Counts, choice.CountIndex, 1),
            Tier = At(Tiers, choice.TierIndex, 1),
            Health = Health,
            CollectionLevel = parts.Level,
            Parts = parts.Parts,
        };
    }

    static T At<T>(IReadOnlyList<T> list, int index, T otherwise) => index >= 0 && index < list.Count ? list[index] : otherwise;

    static int[] Numbers(Row slot, string field) => Array.ConvertAll(slot.Find(field).ItemsOrNone, item => item.Value.AsInt());
}

/// <summary>A level of a hero's collection, and which of its six parts he wears.</summary>
public sealed record SetOfParts(int Level, IReadOnlyList<bool> Parts)
{
    public static SetOfParts None { get; } = new(1, new bool[6]);

    public static SetOfParts Read(Row row) =>
        new(row.Int("level", 1), [.. Enumerable.Range(1, 6).Select(part => row.Flag($"part_{part}"))]);
}
