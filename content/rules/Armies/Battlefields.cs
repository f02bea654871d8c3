namespace Kelvarn.Content.Rules;

/// <summary>
/// The fields of battle, and the computer's defences on them. A field is 50 by 50 cells; attackers come from below.
/// </summary>
static class Battlefields
{
    public const int MissionsInCampaign = 10;

    /// <summary>
    /// Two heroes and two troops stand before one that supports them. Layer 1 is the left column, 2 the right, 3 both.
    /// </summary>
    static readonly (string Type, int Column, int Row, int Layer)[] line =
    [
        ("hero", 20, 3, 1), ("hero", 30, 3, 2), ("front", 14, 5, 1), ("front", 36, 5, 2), ("support", 25, 0, 3),
    ];

    /// <summary>The worth from which on each place is taken.</summary>
    static readonly int[] opens = [6, 13, 1, 2, 4];

    /// <summary>
    /// The gate of a player's base stands at the back. What guards others stands between the lines, where whoever has won reaches it at once.
    /// </summary>
    static readonly (string Name, (string Slot, float X, float Y)[] Buildings)[] arenas =
    [
        ("arena_0", [("building_0", 24, 42), ("building_1", 23, 29)]),
        ("arena_1", [("building_0", 24, 32)]),
    ];

    /// <summary>Buildings that stand only in battles.</summary>
    public static IReadOnlyList<string> Posts { get; } = ["Watchtower", "Barricade"];

    /// <summary>
    /// What guards a line of this worth. It doesn't shoot: guns that do are troops. And it is alone, as every building more would keep
    /// the winners busy when the battle is long decided.
    /// </summary>
    public static Rows Guards(int worth)
    {
        var (slot, type) = ArenaOf(worth) == "arena_0" ? ("building_1", "Barricade") : ("building_0", "Watchtower");
        return new Rows().With(slot, new Rows().With("type", type).With("lvl", LevelOf(worth)));
    }

    /// <summary>Only the strong hold a broad field.</summary>
    public static string ArenaOf(int worth) => worth < 16 ? "arena_1" : "arena_0";

    public static object Arenas() => BaseTables.Table(arenas, arena => arena.Name, arena => new Rows()
        .With("defense_buildings", BaseTables.Table(arena.Buildings, slot => slot.Slot, slot => new Rows()
            .With("pos_x", slot.X).With("pos_y", slot.Y)
            // Buildings lie in no column: soldiers come first.
            .With("layer", 0)))
        .With("defense_slots", Slots(row => 38 - row))
        .With("offense_slots", Slots(row => 6 + row)));

    static Rows Slots(Func<int, int> across) => BaseTables.Table(line.Index(), slot => $"slot_{slot.Index}", slot => new Rows()
        .With("pos_x", slot.Item.Column)
        .With("pos_y", across(slot.Item.Row))
        .With("layer", slot.Item.Layer)
        .With("type", slot.Item.Type));

    /// <summary>Who may stand in each place of a camp of this level.</summary>
    public static Rows Choices(int level, string faction)
    {
        var slots = new Rows();
        foreach (var (place, slot) in line.Index())
        {
            if (level < opens[place])
                continue;
            slots.Add($"slot_{place}", new Rows
            {
                ["types"] = slot.Type == "hero"
                    ? Heroes.All.Where(hero => hero.Faction == faction && !hero.IsGarrison && hero.Name != "Crow" && !IsFriend(hero))
                        .Select(hero => hero.Key).ToArray()
                    : Troop.All.Where(troop => troop.Faction == faction && troop.Slot == slot.Type && !troop.IsCalled && !troop.IsGarrison)
                        .Select(troop => troop.Name).ToArray(),
                ["levels"] = new[] { LevelOf(level), LevelOf(level) + 1 },
                ["counts"] = new[] { 1 },
                ["tiers"] = new[] { TierOf(level) },
            });
        }
        return slots;
    }

    /// <summary>Whoever lives next door has left the farm to fight for the player.</summary>
    static bool IsFriend(Hero hero) => hero is { Faction: "NewMilitia", IsCollectible: true };

    /// <summary>Nothing for missions that no hero leads.</summary>
    public static string? LeaderOf(int number) =>
        MissionDefence.All[number - 1].Fighters.Select(fighter => fighter.Type).FirstOrDefault(type => type.StartsWith("Hero-", StringComparison.Ordinal));

    /// <summary>Each land has three fields; whoever goes from one fight to the next finds another.</summary>
    public static string FieldIn(string climate, int number) => (number - 1) % 3 is > 0 and var other ? $"{climate}_{other + 1}" : climate;

    static int LevelOf(int worth) => 1 + worth * 3 / 5;

    static int TierOf(int worth) => 1 + worth / 15;

    public static string Mission(int number) => $"mission_{number}";

    /// <summary>The same mission as players know it: its campaign, and its place there.</summary>
    public static string CampaignMission(int number) =>
        $"campaign_{(number - 1) / MissionsInCampaign + 1}_{(number - 1) % MissionsInCampaign + 1}";

    /// <summary>The defences of the campaigns, each under the eyes of whoever has sent them.</summary>
    public static object Defences() => BaseTables.Table(MissionDefence.All.Index(), each => Mission(each.Index + 1), each =>
    {
        var (number, defence) = (each.Index + 1, each.Item);
        return new Rows()
            .With("arena", ArenaOf(number))
            .With("battle_slot_capacity", 1)
            .With("commander_key", $"Hero-{MasterOf(number)}")
            .With("command_center_level", Math.Min(defence.Level, Building.LastLevel))
            .With("player_lvl", number)
            .With("defense_buildings", Guards(number))
            .With("defense_slots", BaseTables.Table(defence.Fighters, fighter => fighter.Slot, fighter => new Rows()
                .With("type", fighter.Type)
                .With("lvl", defence.Level)
                .With("count", 1)
                .With("tier", defence.Tier)));
    });

    /// <summary>The general changes sides in the third campaign.</summary>
    static string MasterOf(int mission) => mission switch
    {
        <= 10 => "Jackal",
        > 20 and <= 27 => "Halberd",
        _ => "Crow",
    };
}
