namespace Kelvarn.Definitions;

/// <summary>A defence of the computer: who stands where on which field.</summary>
public sealed record BattleDefinition
{
    static readonly Dictionary<string, BattleArenaSlot> noSlots = [];

    public string Key { get; init; } = "";

    /// <summary>The field of battle.</summary>
    public string Arena { get; init; } = "";

    /// <summary>The most units that a platoon can have.</summary>
    public int SlotCapacity { get; init; }

    public string Name { get; init; } = "";
    public string GuildName { get; init; } = "";
    public string CommanderKey { get; init; } = "";
    public int CommandCenterLevel { get; init; } = 1;
    public int Level { get; init; } = 1;

    /// <summary>What makes the defenders stronger, as research does for players.</summary>
    public IReadOnlyDictionary<string, float> DefenseBonuses { get; init; } = new Dictionary<string, float>();

    public IReadOnlyDictionary<string, BattleArenaSlot> DefenseBuildings { get; init; } = noSlots;
    public IReadOnlyDictionary<string, BattleArenaSlot> DefenseSlots { get; init; } = noSlots;

    public static BattleDefinition Read(Row row) =>
        Read(row, BattleArenaSlot.BuildArenaSlot, BattleArenaSlot.BuildBuildingSlot);

    /// <summary>Reads how a player's base is defended from what the service tells of him.</summary>
    public static BattleDefinition ReadProfile(MsgPackMap profile) =>
        Read(new Row("PvP", new MsgPackValue(profile)), BattleArenaSlot.BuildServerArenaSlot, BattleArenaSlot.BuildServerArenaSlot);

    static BattleDefinition Read(Row row, Func<Row, BattleArenaSlot> buildPlatoon, Func<Row, BattleArenaSlot> buildBuilding)
    {
        var capacity = row.Int("battle_slot_capacity");
        return new BattleDefinition
        {
            Key = row.Key,
            Arena = row.Link("arena", "battle_arenas"),
            SlotCapacity = capacity,
            Name = row.Text("player_name"),
            GuildName = row.Text("player_guild"),
            CommanderKey = row.Link("commander_key", "heroes"),
            CommandCenterLevel = row.Int("command_center_level"),
            Level = row.Int("player_lvl"),
            DefenseBonuses = row.Has("defense_bonuses") ? row["defense_bonuses"].Floats() : new(),
            DefenseBuildings = Slots("defense_buildings", buildBuilding),
            DefenseSlots = Slots("defense_slots", row =>
            {
                var slot = buildPlatoon(row);
                return slot with { Count = Math.Max(0, Math.Min(capacity, slot.Count)) };
            }),
        };

        OrderedDictionary<string, BattleArenaSlot> Slots(string field, Func<Row, BattleArenaSlot> build)
        {
            var places = new OrderedDictionary<string, BattleArenaSlot>();
            foreach (var slot in row.Find(field).EntriesOrNone)
                places.Add(slot.Key, build(slot));
            return places;
        }
    }

    /// <summary>The defence alone, without the name and the levels of whoever commands it.</summary>
    public BattleDefinition Instance() => new()
    {
        Key = Key,
        Arena = Arena,
        SlotCapacity = SlotCapacity,
        DefenseBonuses = DefenseBonuses,
        DefenseBuildings = DefenseBuildings,
        DefenseSlots = DefenseSlots,
    };
}
