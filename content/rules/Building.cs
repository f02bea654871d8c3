namespace Kelvarn.Content.Rules;

/// <summary>What a building of the home base is for, in numbers of its first level.</summary>
/// <param name="Name">As the rules call it.</param>
/// <param name="Look">The model that shows it.</param>
/// <param name="Opens">The level of the command centre that its plots wait for.</param>
/// <param name="Effort">Its upgrades take this share of the command centre's time and cost.</param>
sealed record Building(string Name, string Look, string Category, int Opens, float Effort)
{
    public int Plots { get; init; } = 1;

    /// <summary>What its plots are called, before their numbers.</summary>
    public string Plot { get; init; } = Name;

    /// <summary>Stands on every new player's base.</summary>
    public bool IsStarter { get; init; }

    public string Faction { get; init; } = "";

    /// <summary>Shares of oil, steel and silver in its costs.</summary>
    public (float Oil, float Steel, float Silver) Mix { get; init; } = (0.3f, 0.4f, 0.3f);

    /// <summary>Fields that grow with its level.</summary>
    public IReadOnlyList<(string Field, Func<int, double> At)> Brings { get; init; } = [];

    /// <summary>What else has to stand first, besides the command centre.</summary>
    public string Needs { get; init; } = "";

    public const int LastLevel = 30;

    /// <summary>The category of what produces and keeps resources; the game knows it by this name.</summary>
    public const string Resource = "Resource";

    /// <summary>Up to this level the goods have the same shares in the costs.</summary>
    const int SameMix = 8;

    bool IsCenter => Category == "command" && Opens == 0;

    const int ProducersOfEach = 2;
    const double PerHour = 600;

    /// <summary>What work of a few seconds costs the command centre: little, but enough to be looked at.</summary>
    const double SmallestCost = 200;

    static readonly string[] resources = ["Oil", "Steel", "Silver"];
    static readonly (float, float, float)
        withoutOil = (0, 0.53f, 0.47f),
        withoutSteel = (0.6f, 0, 0.4f),
        withoutSilver = (0.45f, 0.55f, 0);

    public static IReadOnlyList<Building> All { get; } =
    [
        new("CommandCenter", "command_center", "command", 0, 1)
        {
            IsStarter = true,
            Mix = (0.335f, 0.335f, 0.33f),
            Brings =
            [
                .. resources.Select(resource =>
                    ($"{resource}_Cap", (Func<int, double>)(level => 4_000 + 500 * Math.Pow(level, 1.5)))),
                ("Troop_Capacity", _ => 8),
            ],
        },
        // What brings or keeps a resource is paid with the other two, so a player who lacks one can always do something about it.
        Producer("OilRefinery", "oil_refinery", "Oil", withoutOil),
        Producer("SteelMill", "steel_mill", "Steel", withoutSteel),
        Producer("SilverMine", "silver_mine", "Silver", withoutSilver),
        Store("OilDepot", "oil_depot", "Oil", 1, withoutOil),
        Store("SteelYard", "steel_yard", "Steel", 1, withoutSteel),
        Store("SilverVault", "vault", "Silver", 2, withoutSilver),
        new("TroopQuarters", "quarters", "military", 1, 0.3f)
        {
            Mix = (0.4f, 0.3f, 0.3f),
            Brings = [("Troop_Capacity", level => 2 + level)],
        },
        // Each faction trains its own troops, so the first one changes how a player fights from the second level on.
        FactionHome("NewMilitiaComplex", "militia_complex", "NewMilitia", 2, (0.3f, 0.3f, 0.4f)),
        FactionHome("DuneRaiderJunkyard", "junkyard", "DuneRaiders", 3, (0.6f, 0.2f, 0.2f)),
        FactionHome("ArdentLegionHall", "legion_hall", "ArdentLegion", 4, (0.2f, 0.5f, 0.3f)),
        new("Barracks", "barracks", "military", 2, 0.4f)
        {
            Needs = "TroopQuarters",
            Mix = (0.4f, 0.3f, 0.3f),
            Brings = [("Troop_Capacity", level => 2 + level / 3)],
        },
        new("Armory", "research_lab", "military", 2, 0.45f) { Mix = (0.35f, 0.3f, 0.35f) },
        new("Garage", "repair_bay", "military", 3, 0.35f)
        {
            Mix = (0.4f, 0.4f, 0.2f),
            Brings = [("Repair_Health_Per_Second", level => 2 + 1.5 * level)],
        },
        new("Gate", "gate", "defence", 3, 0.4f) { Mix = (0.2f, 0.6f, 0.2f) },
        new("Workshop", "war_factory", "military", 4, 0.4f) { Needs = "Garage", Mix = (0.4f, 0.4f, 0.2f) },
        new("GuildsEmbassy", "embassy", "command", 4, 0.3f) { Mix = (0.3f, 0.3f, 0.4f) },
        new("StrategicCommand", "radar", "command", 12, 0.5f)
        {
            Plot = "Strategic_Command",
            Needs = "Barracks",
            Mix = (0.35f, 0.35f, 0.3f),
            Brings = [("Troop_Capacity", level => 2 + level / 4)],
        },
        new("OperationsCenter", "operations_center", "military", 11, 0.4f)
        {
            Needs = "Barracks",
            Mix = (0.3f, 0.3f, 0.4f),
            Brings = [("Troop_Capacity", level => 2 + level / 4)],
        },
        new("SpecialOpsAgency", "agency", "military", 14, 0.45f) { Needs = "OperationsCenter", Mix = (0.35f, 0.3f, 0.35f) },
        new("ExcavationCommand", "excavation", "command", 16, 0.5f)
        {
            Needs = "StrategicCommand",
            Mix = (0.35f, 0.35f, 0.3f),
            Brings =
            [
                // With a hero of the same level a squad brings a quarter of an hour's work of the whole base.
                ("War_Depot_Player_Resource_Starting_Capacity", level => Round(HourlyIncome(level) / 8)),
                ("War_Depot_Player_Resource_Hero_Factor", level => Round(HourlyIncome(level) / 8 / level)),
                ("War_Depot_Guild_Resource_Starting_Capacity", level => 10 * level),
                ("War_Depot_Guild_Resource_Hero_Factor", level => 1 + level / 4),
            ],
        },
    ];

    /// <summary>Seconds to raise it to a level: moments at first, three weeks for the last level of the command centre.</summary>
    public long Seconds(int level) => Round(Effort * CenterSeconds(level) + 5 * level);

    /// <summary>What it takes of each resource to raise it to a level. What opens late isn't had for a beginner's price.</summary>
    public IEnumerable<(string Item, long Count)> Cost(int level)
    {
        var price = Effort * CenterCost(Math.Max(level, Opens * 2 / 3));
        // Beginners have enough for all. Later one saves for many things in turn rather than for days for a single one.
        price = IsCenter
            ? price + HourlyIncome(level - 1) * ExtraHours(level)
            : price * (1 + Math.Clamp(0.22 * (level - 5), 0, Category == Resource ? 0.6 : 1.4));
        return MixAt(level).Select(part => (part.Item, Round(part.Share * price)));
    }

    /// <summary>
    /// Each level takes most of another good in turn, or the same one would lack for ever. Beginners needn't think of that yet.
    /// </summary>
    IEnumerable<(string Item, double Share)> MixAt(int level)
    {
        (string Item, double Share)[] mix = [("oil", Mix.Oil), ("steel", Mix.Steel), ("silver", Mix.Silver)];
        if (Plots > 1 || level <= SameMix)
            return mix;
        // Those that need no oil begin with another good than those that need no steel.
        var used = mix.SkipWhile(part => part.Share > 0).Concat(mix.TakeWhile(part => part.Share > 0)).Where(part => part.Share > 0).ToList();
        var (most, times) = IsCenter ? (mix[(level + 2) % mix.Length], 1.1) : (used[level % used.Count], 1.7);
        var weighed = Array.ConvertAll(mix, part => part == most ? part with { Share = part.Share * times } : part);
        var sum = weighed.Sum(part => part.Share);
        return weighed.Select(part => part with { Share = part.Share / sum });
    }

    /// <summary>Numbers that can be read at a glance: two or three digits that matter, then zeros.</summary>
    public static long Round(double value)
    {
        if (value < 100)
            return (long)Math.Round(value);
        var step = Math.Pow(10, Math.Floor(Math.Log10(value)) - 1) / 2;
        return (long)(Math.Round(value / step) * step);
    }

    static double CenterSeconds(int level) => 5 * Math.Pow(level - 1, 1.2) + 1.7 * Math.Pow(level - 1, 4.1);

    // What the base produces while the builders work, less what research and the army take, so that a player with one queue always has
    // to choose. The first levels are paid from what everybody starts with.
    static double CenterCost(int level)
    {
        var before = Math.Max(level - 1, 0.8);
        return SmallestCost + HourlyIncome(before) * (SpentOnBuilding(level) * CenterSeconds(level) / 3600 + SavedHours(level));
    }

    /// <summary>
    /// The share of what their base produces that players put into its command centre. It grows with what their army brings home.
    /// </summary>
    static double SpentOnBuilding(int level) => Math.Clamp(0.45 + 0.04 * (level - 14), 0.45, 0.65);

    /// <summary>
    /// Works that take minutes cost what a base brings while its player is away, or nobody would ever have to choose. Beginners, who
    /// stay, are spared, and grow into it: what a level costs is never more than six times the one before.
    /// </summary>
    static double SavedHours(int level) => level switch
    {
        <= 6 => 0,
        7 => 0.35,
        8 => 2.4,
        _ => 8.2,
    };

    /// <summary>
    /// What the command centre costs besides, in hours of the whole base: when its works still take less than a day, there would be
    /// enough of everything. Later its own price grows, and nobody is to save for the same good all week.
    /// </summary>
    static double ExtraHours(int level) => Math.Clamp(3 * (level - 10), 0, 10) - Math.Clamp(2 * (level - 17), 0, 6);

    /// <summary>What all producers of a base bring together when they have a level.</summary>
    public static double HourlyIncome(double level) => resources.Length * ProducersOfEach * PerHour * Math.Pow(level, 1.5);

    static Building FactionHome(string name, string look, string faction, int opens, (float, float, float) mix) =>
        new(name, look, "faction", opens, 0.45f)
        {
            Faction = faction,
            Mix = mix,
            // As many places as its screen has room for.
            Brings = [("Troop_Training_Queue_Capacity", level => Math.Min(2 + level / 4, 5))],
        };

    static Building Producer(string name, string look, string resource, (float, float, float) mix) =>
        new(name, look, Resource, 0, 0.25f)
        {
            Plots = ProducersOfEach,
            IsStarter = true,
            Mix = mix,
            Brings =
            [
                ($"{resource}_Per_Hr", level => Round(PerHour * Math.Pow(level, 1.5))),
                // What they make in a night.
                ($"Production_Capacity_{resource}", level => Round(9 * PerHour * Math.Pow(level, 1.5))),
            ],
        };

    // A store one level below the command centre always holds what the next level of that costs.
    static Building Store(string name, string look, string resource, int opens, (float, float, float) mix) =>
        new(name, look, Resource, opens, 0.2f)
        {
            Mix = mix,
            Brings =
            [
                ($"{resource}_Cap", level => Round(5_000 + 0.7 * CenterCost(level + 2) + 10 * ProducersOfEach * PerHour * Math.Pow(level, 1.5))),
                ($"Protected_Amount_{resource}", level => Round(1_000 + 0.1 * CenterCost(level + 2))),
            ],
        };
}
