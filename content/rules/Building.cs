namespace Kelvarn.Content.Rules;

/// <summary>What a building of the home base is for, in numbers of its first level.</summary>
/// <param name="Name">As the rules call it.</param>
/// <param name="Look">The model that shows it.</param>
/// <param name="Opens">The level of the command centre that its plots wait for.</param>
/// <param name="Effort">Its upgrades take this share of the command centre's time and cost.</param>
sealed record Building(string Name, string Look, string Category, int Opens, float Effort)
{
    public int Plots { get; init; } = 1;

    /// <summary>Stands on every new player's base.</summary>
    public bool IsStarter { get; init; }

    public string Faction { get; init; } = "";

    /// <summary>Shares of oil, steel and silver in its costs.</summary>
    public (float Oil, float Steel, float Silver) Mix { get; init; } = (0.3f, 0.5f, 0.2f);

    /// <summary>Fields that grow with its level.</summary>
    public IReadOnlyList<(string Field, Func<int, double> At)> Brings { get; init; } = [];

    /// <summary>What else has to stand first, besides the command centre.</summary>
    public string Needs { get; init; } = "";

    public const int LastLevel = 30;

    const double PerHour = 600;

    static readonly string[] resources = ["Oil", "Steel", "Silver"];

    public static IReadOnlyList<Building> All { get; } =
    [
        new("CommandCenter", "command_center", "command", 0, 1)
        {
            IsStarter = true,
            Brings =
            [
                .. resources.Select(resource => ($"{resource}_Cap", (Func<int, double>)(level => 4_000 + 500 * Math.Pow(level, 1.5)))),
                ("Battle_Slot_Capacity", level => 2 + level / 6),
            ],
        },
        Producer("OilRefinery", "oil_refinery", "Oil", (0, 0.7f, 0.3f)),
        Producer("SteelMill", "steel_mill", "Steel", (0.7f, 0, 0.3f)),
        Producer("SilverMine", "silver_mine", "Silver", (0.5f, 0.5f, 0)),
        Store("OilDepot", "warehouse", "Oil", 1),
        Store("SteelYard", "warehouse", "Steel", 1),
        Store("SilverVault", "vault", "Silver", 2),
        new("TroopQuarters", "barracks", "military", 1, 0.3f)
        {
            Brings = [("Troop_Capacity", level => 40 + 20 * level), ("Troop_Training_Queue_Capacity", level => 10 + 4 * level)],
        },
        new("Barracks", "operations_center", "military", 2, 0.4f)
        {
            Needs = "TroopQuarters",
            Brings = [("Troop_Training_Queue_Capacity", level => 20 + 5 * level)],
        },
        new("Armory", "research_lab", "military", 2, 0.45f) { Mix = (0.2f, 0.4f, 0.4f) },
        new("Garage", "repair_bay", "military", 3, 0.35f)
        {
            Brings = [("Repair_Health_Per_Second", level => 2 + 1.5 * level)],
        },
        new("Gate", "gate", "defence", 3, 0.4f) { Mix = (0.1f, 0.8f, 0.1f) },
        new("Workshop", "war_factory", "military", 4, 0.4f) { Needs = "Garage" },
        new("GuildsEmbassy", "embassy", "command", 4, 0.3f) { Mix = (0.2f, 0.2f, 0.6f) },
        new("StrategicCommand", "radar", "command", 5, 0.5f)
        {
            Needs = "Barracks",
            Brings = [("Battle_Slot_Capacity", level => 1 + level / 5)],
        },
        new("NewMilitiaComplex", "militia_complex", "faction", 6, 0.45f) { Faction = "NewMilitia" },
        new("DuneRaiderJunkyard", "junkyard", "faction", 7, 0.45f) { Faction = "DuneRaiders" },
        new("ArdentLegionHall", "legion_hall", "faction", 8, 0.45f) { Faction = "ArdentLegion" },
        new("ExcavationCommand", "excavation", "command", 9, 0.5f)
        {
            Needs = "StrategicCommand",
            Brings =
            [
                ("War_Depot_Player_Resource_Starting_Capacity", level => 2_000 * level),
                ("War_Depot_Player_Resource_Hero_Factor", level => 200 * level),
                ("War_Depot_Guild_Resource_Starting_Capacity", level => 500 * level),
                ("War_Depot_Guild_Resource_Hero_Factor", level => 50 * level),
            ],
        },
    ];

    /// <summary>Seconds to raise it to a level: moments at first, three weeks for the last level of the command centre.</summary>
    public long Seconds(int level) => Round(Effort * 8 * Math.Pow(level - 1, 3.66) + (level == 1 ? 5 : 0));

    /// <summary>What it takes of one resource to raise it to a level.</summary>
    public long Cost(int level, float share) => Round(share * Effort * 60 * Math.Pow(Math.Max(level - 1, 0.8), 3.2));

    /// <summary>Numbers that can be read at a glance: two or three digits that matter, then zeros.</summary>
    public static long Round(double value)
    {
        if (value < 100)
            return (long)Math.Round(value);
        var step = Math.Pow(10, Math.Floor(Math.Log10(value)) - 1) / 2;
        return (long)(Math.Round(value / step) * step);
    }

    static Building Producer(string name, string look, string resource, (float, float, float) mix) => new(name, look, "resources", 0, 0.25f)
    {
        Plots = 2,
        IsStarter = true,
        Mix = mix,
        Brings =
        [
            ($"{resource}_Per_Hr", level => Round(PerHour * Math.Pow(level, 1.5))),
            ($"Production_Capacity_{resource}", level => Round(8 * PerHour * Math.Pow(level, 1.5))),
        ],
    };

    // A store one level below the command centre always holds what the next level of that costs.
    static Building Store(string name, string look, string resource, int opens) => new(name, look, "resources", opens, 0.2f)
    {
        Brings =
        [
            ($"{resource}_Cap", level => Round(5_000 + 90 * Math.Pow(level + 1, 3.2))),
            ($"Protected_Amount_{resource}", level => Round(1_000 + 15 * Math.Pow(level + 1, 3.2))),
        ],
    };
}
