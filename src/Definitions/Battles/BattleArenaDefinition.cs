namespace Kelvarn.Definitions;

/// <summary>A field of battle: where buildings, defenders and attackers stand.</summary>
public sealed class BattleArenaDefinition(Row row)
{
    public string Key { get; } = row.Key;

    public IReadOnlyDictionary<string, BuildingSlot> DefenseBuildingSlots { get; } = Slots(row["defense_buildings"], slot =>
        new BuildingSlot(slot.Key, slot.Float("pos_x"), slot.Float("pos_y"), slot.Int("layer")));

    public IReadOnlyDictionary<string, PlatoonSlot> DefenseSlots { get; } = Slots(row["defense_slots"], PlatoonSlot.Read);

    public IReadOnlyDictionary<string, PlatoonSlot> OffenseSlots { get; } = Slots(row["offense_slots"], PlatoonSlot.Read);

    static OrderedDictionary<string, T> Slots<T>(Row slots, Func<Row, T> read)
    {
        var places = new OrderedDictionary<string, T>();
        foreach (var slot in slots.Entries.Where(slot => slot.IsMap))
            places.Add(slot.Key, read(slot));
        return places;
    }
}

/// <summary>A place for one platoon.</summary>
/// <param name="Layer">The columns of the field that it belongs to, one bit each.</param>
/// <param name="Type">One of <see cref="PlatoonSlotType"/>.</param>
public sealed record PlatoonSlot(string Slot, int PosX, int PosY, int Layer, string Type)
{
    public static PlatoonSlot Read(Row slot) =>
        new(slot.Key, slot.Int("pos_x"), slot.Int("pos_y"), slot.Int("layer"), slot.Text("type"));
}
