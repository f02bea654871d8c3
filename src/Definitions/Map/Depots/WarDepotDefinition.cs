namespace Kelvarn.Definitions;

/// <summary>A kind of war depot.</summary>
/// <param name="WarDepotKey">A name with a level, like cobalt_depot_12.</param>
/// <param name="SceneAsset">Where one fights for it.</param>
/// <param name="LaneType">A row of <see cref="WarDepotLaneType"/>.</param>
/// <param name="MiningType">A row of <see cref="WarDepotMiningType"/>.</param>
/// <param name="RulesType">A row of <see cref="WarDepotRulesetType"/>.</param>
public sealed record WarDepotDefinition(
    string WarDepotKey,
    string LocalizationKey,
    int WarDepotLevel,
    string SceneAsset,
    string ThumbnailAsset,
    string TileNormalAsset,
    string TileDepletedAsset,
    int TileWidth,
    int TileHeight,
    string LaneType,
    string MiningType,
    string RulesType,
    string VictoryVO,
    string DefeatVO)
{
    /// <summary>The most lanes that a depot has, and the most places in a lane.</summary>
    public const int LANE_MAX = 4, SLOT_MAX = 3;

    public WarDepotDefinition(Row row) : this(
        row.Key,
        row.Text("Localization_Key"),
        row.Int("Level"),
        row.Art("Scene_Asset", AssetKinds.BattleTerrains),
        row.Art("Thumbnail_Asset", AssetKinds.EnemyCamps, AssetKinds.PointsOfInterest),
        row.Art("Tile_Normal_Asset", AssetKinds.MapBuildings),
        row.Art("Tile_Depleted_Asset", AssetKinds.DestroyedMapBuildings),
        row.Int("Tile_Width"),
        row.Int("Tile_Height"),
        row.Link("Lane_Type", "war_depots_lane_types"),
        row.Link("Mining_Type", "war_depots_mining_types"),
        row.Link("Rules_Type", "war_depots_ruleset_types"),
        row.Art("Victory_VO", AssetKinds.Sounds),
        row.Art("Defeat_VO", AssetKinds.Sounds))
    {
    }
}

/// <summary>How squads stand in a depot, and how often the enemy comes.</summary>
/// <param name="Lane">How many lanes it has.</param>
/// <param name="Slots">How many squads stand in each, one behind the other.</param>
public sealed record WarDepotLaneType(string LaneType, int Lane, int Slots, int ReinforcementTimeMinutes)
{
    public WarDepotLaneType(Row row) : this(row.Key, row.Int("Lanes"), row.Int("Slots"), row.Int("Reinforcement_Time_Minutes"))
    {
    }

    /// <summary>The field on which one fights for a place.</summary>
    public string BattleLayout => "arena_0";
}

/// <summary>What lies in a depot, and how fast a squad digs it out. The maps have an entry for each of <see cref="Resources"/>.</summary>
/// <param name="ReplenishTimeMinutes">How long an empty depot stays empty.</param>
/// <param name="LootTimeMinutes">How long one squad digs.</param>
/// <param name="ResourcesPerMinute">For a squad that digs alone.</param>
/// <param name="BonusDisplay">What screens say about a bonus on it.</param>
public sealed record WarDepotMiningType(
    string MiningType,
    int ReplenishTimeMinutes,
    int LootTimeMinutes,
    IReadOnlyDictionary<string, int> TotalResources,
    IReadOnlyDictionary<string, int> ResourcesPerMinute,
    IReadOnlyDictionary<string, float> BonusDisplay)
{
    public static readonly IReadOnlyList<string> Resources =
        ["oil", "silver", "steel", "uranium", "titanium", "cobalt", "chromium", "hydrogen"];

    public WarDepotMiningType(Row row) : this(
        row.Key,
        row.Int("Replenish_Time_Minutes"),
        row.Int("Loot_Time_Minutes"),
        Resources.ToDictionary(name => name, name => row.Int(FieldOf(name))),
        Resources.ToDictionary(name => name, name => row.Int($"{FieldOf(name)}_Per_Minute")),
        Resources.ToDictionary(name => name, name => row.Float($"{FieldOf(name)}_Bonus_Display")))
    {
    }

    static string FieldOf(string resource) => char.ToUpperInvariant(resource[0]) + resource[1..];
}

/// <summary>Who may fight for a depot, and whom it makes stronger or weaker.</summary>
/// <param name="MinHeroLevel">The least that heroes need there.</param>
/// <param name="BuildingLevelRequired">The building that a player needs, with its level.</param>
/// <param name="WarDepotBonuses">Rows of the bonuses of research, with what each adds.</param>
public sealed record WarDepotRulesetType(
    string RulesetType, int MinHeroLevel, string BuildingLevelRequired, IReadOnlyDictionary<string, float> WarDepotBonuses)
{
    /// <summary>What the tables call the two sorts of fighters, and what the bonuses call them.</summary>
    public static readonly IReadOnlyDictionary<string, string> UnitTypeKeys =
        new OrderedDictionary<string, string> { ["Hero"] = "hero", ["Mercenary"] = "mercenary" };

    /// <summary>The same for the factions.</summary>
    public static readonly IReadOnlyDictionary<string, string> FactionKeys =
        new OrderedDictionary<string, string> { ["AL"] = "arden_legion", ["NM"] = "new_militia", ["DR"] = "dune_raider" };

    public WarDepotRulesetType(Row row)
        : this(row.Key, row.Int("Hero_Min_Level"), row.Link("Building_Required", "building_levels"), ReadBonuses(row))
    {
    }

    /// <summary>A multiplier above 1 strengthens, one below 1 weakens by as much as its inverse would strengthen.</summary>
    static OrderedDictionary<string, float> ReadBonuses(Row row)
    {
        var bonuses = new OrderedDictionary<string, float>();
        foreach (var (factionField, faction) in FactionKeys)
        {
            foreach (var (unitField, unit) in UnitTypeKeys)
            {
                Add("health", row.Float($"Health_{unitField}_{factionField}_Percent"));
                Add("damage", row.Float($"Attack_{unitField}_{factionField}_Percent"));

                void Add(string what, float multiplier)
                {
                    if (multiplier > 1)
                        bonuses[$"war_depot_{what}_{unit}_{faction}_buff"] = multiplier - 1;
                    else if (multiplier is > 0 and < 1)
                        bonuses[$"war_depot_{what}_{unit}_{faction}_debuff"] = 1 / multiplier - 1;
                }
            }
        }
        return bonuses;
    }
}

/// <summary>How much faster all dig when so many lanes belong to the same alliance.</summary>
/// <param name="MiningBonusPercent">In percent.</param>
public sealed record WarDepotMemberBonus(string MemberBonusKey, int RequiredMembers, float MiningBonusPercent)
{
    public WarDepotMemberBonus(Row row) : this(row.Key, row.Int("Members"), row.Float("Mining_Bonus_Percent"))
    {
    }
}

/// <summary>What an event adds to what depots hold.</summary>
/// <param name="WarDepotEventKey">The event's id.</param>
/// <param name="ResourcesBonus">For each kind of depot, the multipliers of its resources.</param>
public sealed record WarDepotEvent(
    string WarDepotEventKey, IReadOnlyDictionary<string, IReadOnlyDictionary<string, float>> ResourcesBonus)
{
    public WarDepotEvent(Row row) : this(row.KeyIn("events"), row.Entries.ToDictionary(
        depot => depot.Key, IReadOnlyDictionary<string, float> (depot) => depot["resources_bonus_display"].Floats()))
    {
    }
}
