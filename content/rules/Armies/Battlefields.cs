namespace Kelvarn.Content.Rules;

/// <summary>The fields of battle, and the computer's defences on them. A field is 50 by 50 cells; attackers come from below.</summary>
static class Battlefields
{
    const int Missions = 50;

    /// <summary>Two heroes and two troops stand before one that supports them. Layer 1 is the left column, 2 the right, 3 both.</summary>
    static readonly (string Type, int Column, int Row, int Layer)[] line =
    [
        ("hero", 19, 3, 1), ("hero", 31, 3, 2), ("front", 14, 5, 1), ("front", 36, 5, 2), ("support", 25, 0, 3),
    ];

    static readonly (string Name, (string Slot, float X, float Y, int Layer)[] Buildings)[] arenas =
    [
        ("arena_0", [("building_0", 25, 46, 3), ("building_1", 8, 42, 1), ("building_2", 42, 42, 2)]),
        ("arena_1", [("building_0", 25, 46, 3)]),
    ];

    public static object Arenas() => BaseTables.Table(arenas, arena => arena.Name, arena => new Rows()
        .With("defense_buildings", BaseTables.Table(arena.Buildings, slot => slot.Slot, slot => new Rows()
            .With("pos_x", slot.X).With("pos_y", slot.Y).With("layer", slot.Layer)))
        .With("defense_slots", Slots(row => 38 - row))
        .With("offense_slots", Slots(row => 6 + row)));

    static Rows Slots(Func<int, int> across) => BaseTables.Table(line.Index(), slot => $"slot_{slot.Index}", slot => new Rows()
        .With("pos_x", slot.Item.Column)
        .With("pos_y", across(slot.Item.Row))
        .With("layer", slot.Item.Layer)
        .With("type", slot.Item.Type));

    /// <summary>The defences of the campaign, from two lone riflemen to the whole Iron Order.</summary>
    public static object Defences() => BaseTables.Table(Enumerable.Range(1, Missions), mission => $"mission_{mission}", mission =>
    {
        var level = 1 + mission * 3 / 5;
        var troops = Troop.All.Where(troop => !troop.IsCalled && troop.Body.Speed > 0).ToArray();
        var (front, support) = (troops.Where(troop => troop.Slot == "front").ToArray(), troops.Where(troop => troop.Slot == "support").ToArray());
        var slots = new Rows().With("slot_2", Stand(front[mission % front.Length].Name, 1));
        if (mission > 1)
            slots.Add("slot_3", Stand(front[mission * 5 % front.Length].Name, 1));
        if (mission > 3)
            slots.Add("slot_4", Stand(support[mission % support.Length].Name, 1));
        if (mission > 5)
            slots.Add("slot_0", Stand(Hero.All[^(1 + mission % 5)].Key, 1));
        if (mission > 12)
            slots.Add("slot_1", Stand(Hero.All[mission % 9].Key, 1));
        return new Rows()
            .With("arena", "arena_1")
            .With("battle_slot_capacity", 1)
            .With("commander_key", "Hero-Crow")
            .With("command_center_level", level)
            .With("player_lvl", mission)
            .With("defense_slots", slots);

        Rows Stand(string type, int count) => new Rows()
            .With("type", type).With("lvl", level).With("count", count).With("tier", 1 + mission / 15);
    });
}
