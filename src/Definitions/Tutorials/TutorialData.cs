namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>How the game stands for a player at a checkpoint of a lesson. What isn't mentioned stays as it is.</summary>
public sealed class TutorialData(Row row)
{
    public IReadOnlyList<TutorialBuildingData> Buildings { get; } = List(row, "InventoryBuildings", "Buildings", TutorialBuildingData.Read);

    public IReadOnlyList<TutorialHeroData> Heroes { get; } = List(row, "InventoryHeroes", "Heroes", TutorialHeroData.Read);

    /// <summary>Regions of the map that lie open.</summary>
    public IReadOnlyList<Coord> UncoveredRegions { get; } =
        List(row, "UncoveredRegions", "Regions", region => new Coord(region.Int("X"), region.Int("Y")));

    public IReadOnlyList<InventoryItem> Items { get; } = List(row, "InventoryItems", "Items", ReadItem);

    /// <summary>Parts for heroes.</summary>
    public IReadOnlyList<InventoryItem> Parts { get; } = List(row, "InventoryParts", "Items", ReadItem);

    public IReadOnlyList<TutorialTroop> Troops { get; } = List(row, "InventoryTroops", "Troops", TutorialTroop.Read);

    public IReadOnlyList<TutorialScout> Scouts { get; } = List(row, "FogScouts", "Scouts", TutorialScout.Read);

    /// <summary>Trucks that gather on the map.</summary>
    public int Convoys { get; } = Section(row, "InventoryConvoys").Int("Convoys");

    public int Level { get; } = Section(row, "PlayerExperience").Int("Level", 1);

    public int Experience { get; } = Section(row, "PlayerExperience").Int("Experience");

    /// <summary>What the lesson hands out.</summary>
    public IReadOnlyList<TutorialReward> CrateReward { get; } = List(row, "Crate", "Rewards", TutorialReward.Read);

    public IReadOnlyList<TutorialState> BuildingStates { get; } = List(row, "BuildingState", "States", TutorialState.Read);

    /// <summary>Squads on their way home from the battle.</summary>
    public IReadOnlyList<TutorialBattleConvoyState> BattleConvoys { get; } =
        List(row, "InventoryBattleConvoys", "Convoys", TutorialBattleConvoyState.Read);

    public TutorialBattleTroops BattleTroops { get; } = TutorialBattleTroops.Read(Section(row, "BattleTroops"));

    static Row Section(Row row, string name) => row.IsMap && row.Find(name) is { IsMap: true } section
        ? section
        : new Row(name, new MsgPackValue(new MsgPackMap()));

    static IReadOnlyList<T> List<T>(Row row, string section, string list, Func<Row, T> read) =>
        [.. Section(row, section).Find(list).ItemsOrNone.Select(read)];

    static InventoryItem ReadItem(Row item) =>
        new(item.Link("ItemKey", "inventoryItems", "heroes_parts"), item.Int("Count"), item.Int("Max"));
}

/// <summary>A building as a lesson wants it.</summary>
/// <param name="Key">The building and its level; in the lesson also its id.</param>
/// <param name="Generated">What waits in it.</param>
public sealed record TutorialBuildingData(string Key, string PlotId, int Generated = 0, int Capacity = 0, int Rate = 0)
{
    public static TutorialBuildingData Read(Row row)
    {
        var building = new TutorialBuildingData(row.Link("Key", "building_levels"), row.Link("PlotId", "base_progression Plot_Id"));
        return row.Find("Generation") is { IsMap: true } generation
            ? building with { Generated = generation.Int("Generated"), Capacity = generation.Int("Capacity"), Rate = generation.Int("Rate") }
            : building;
    }
}

/// <summary>A hero as a lesson wants it.</summary>
/// <param name="Key">The key of its definition; in the lesson also its id.</param>
/// <param name="NormalizedHP">The health that it has left, from 0 to 1.</param>
/// <param name="State">Such as "idle".</param>
public sealed record TutorialHeroData(
    string Key, float NormalizedHP, int Level, int Tier, int XP = 0, float GasPoints = 0, string State = "")
{
    public static TutorialHeroData Read(Row row) => new(
        row.Link("Key", "heroes"), row.Float("HP"), row.Int("Level"), row.Int("Tier"), row.Int("XP"), row.Float("GasPoints"), row.Text("State"));
}

/// <summary>Troops that a lesson gives the player.</summary>
/// <param name="Key">Their name, without level and tier.</param>
public sealed record TutorialTroop(string Key, int Level, int Tier, int Count)
{
    public static TutorialTroop Read(Row row) => new(row.Link("type", "troops"), row.Int("level"), row.Int("tier"), row.Int("count"));
}

/// <summary>How far a scout is. All times are milliseconds.</summary>
/// <param name="IsScouting">Otherwise he waits at home.</param>
public sealed record TutorialScout(string ScoutId, bool IsScouting, long RemainingTime, long BonusTime, long Duration)
{
    public static TutorialScout Read(Row row) => row.Find("State") is { IsMap: true } state
        ? new(row.Text("ScoutId"), state.Text("Name") == "Scouting", state.Long("RemainingTime"), state.Long("BonusTime"), state.Long("Duration"))
        : new(row.Text("ScoutId"), false, 0, 0, 0);
}

public sealed record TutorialReward(string RewardItem, int Quantity, string RewardType)
{
    public static TutorialReward Read(Row row) =>
        new(row.Link("id", RecipeComponent.TableOf(row.Text("type"))), row.Int("count"), RecipeComponent.TypeOf(row));
}

/// <summary>How far a lesson wants the work on a building to be.</summary>
/// <param name="RemainingTime">In milliseconds, from the start of the work.</param>
public sealed record TutorialState(string PlotId, bool IsUpgrading, long RemainingTime)
{
    public static TutorialState Read(Row row) =>
        new(row.Link("PlotId", "base_progression Plot_Id"), row.Text("Name") == "Upgrading", row.Long("RemainingTime"));
}

/// <summary>A squad that comes home. Its times are milliseconds.</summary>
/// <param name="StateName">A phase of its journey.</param>
public sealed record TutorialBattleConvoyState(string ConvoyId, int Version, string StateName, long RemainingTime, long Duration)
{
    public static TutorialBattleConvoyState Read(Row row) =>
        new(row.Text("ConvoyId"), row.Int("Version"), row.Text("State"), row.Long("RemainingTime"), row.Long("Duration"));
}

/// <summary>With whom the player fights the battle of a lesson, whatever he has himself.</summary>
public sealed record TutorialBattleTroops(
    IReadOnlyList<string> Heroes, IReadOnlyList<TutorialTroop> FrontTroops, IReadOnlyList<TutorialTroop> SupportTroops)
{
    public static TutorialBattleTroops None { get; } = new([], [], []);

    public static TutorialBattleTroops Read(Row row) => new(
        [.. row.Find("Heroes").ItemsOrNone.Select(hero => hero.Link("Key", "heroes"))],
        [.. row.Find("FrontTroops").ItemsOrNone.Select(TutorialTroop.Read)],
        [.. row.Find("SupportTroops").ItemsOrNone.Select(TutorialTroop.Read)]);
}

/// <summary>What the lessons prepare, by the names of their assets and of their checkpoints.</summary>
public sealed class TutorialStateTable : ITuningTable
{
    readonly Dictionary<string, IReadOnlyDictionary<string, TutorialData>> states = [];

    public TutorialData? Find(string dataKey, string? checkpoint) =>
        checkpoint is null ? null : states.GetValueOrDefault(dataKey)?.GetValueOrDefault(checkpoint);

    /// <summary>The armies of a lesson.</summary>
    public IEnumerable<TutorialBattleTroops> GetArmies(string dataKey) =>
        states.GetValueOrDefault(dataKey)?.Values.Select(state => state.BattleTroops) ?? [];

    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var asset in tables.Tutorials.All.Select(tutorial => tutorial.DataKey).Where(key => key.Length > 0).Distinct())
        {
            var whole = tuning.Read(asset);
            states[asset] = whole.IsMap
                ? whole.Find("Checkpoints").EntriesOrNone.ToDictionary(entry => entry.Key, entry => new TutorialData(entry))
                : new Dictionary<string, TutorialData>();
        }
    }
}
