namespace Kelvarn.Definitions;

/// <summary>The home base: its plots, the buildings and their levels.</summary>
public sealed class Lod1Definitions : ITuningTable
{
    readonly OrderedDictionary<string, TuningBuildingProgression> progression = [];
    readonly OrderedDictionary<string, TuningPlotType> plots = [];
    readonly OrderedDictionary<string, TuningBuildingLevel> levels = [];
    readonly TableIndex<string, TuningBuildingLevel> maxLevels = new(nameof(GetTuningBuildingMaxLevel));
    readonly OrderedDictionary<string, TuningBuilding> buildings = [];
    readonly Dictionary<string, TuningBuilding> factionBuildings = [];
    readonly Dictionary<string, TuningBattleBuilding> battleBuildings = [];

    /// <summary>The plots of the base by kind and number.</summary>
    public IReadOnlyDictionary<string, TuningBuildingProgression> TuningBaseProgression => progression;

    public IReadOnlyDictionary<string, TuningPlotType> TuningPlots => plots;

    /// <summary>By building and level.</summary>
    public IReadOnlyDictionary<string, TuningBuildingLevel> TuningBuildingLevels => levels;

    public IReadOnlyDictionary<string, TuningBuildingLevel> TuningBuildingMaxLevels => maxLevels.All;

    public IReadOnlyDictionary<string, TuningBuilding> TuningBuildings => buildings;

    /// <summary>The building of each faction; the last one, should it have several.</summary>
    public IReadOnlyDictionary<string, TuningBuilding> FactionBuildings => factionBuildings;

    /// <summary>By building and level.</summary>
    public IReadOnlyDictionary<string, TuningBattleBuilding> TuningBattleBuildings => battleBuildings;

    public TuningBuilding? GetTuningBuilding(string tuningId) => buildings.GetValueOrDefault(tuningId);

    public TuningBuildingLevel? GetTuningBuildingLevel(string tuningId) => levels.GetValueOrDefault(tuningId);

    public TuningBuildingLevel? GetTuningBuildingLevel(string buildingType, int buildingLevel) =>
        GetTuningBuildingLevel(TuningBuildingLevel.GetKey(buildingType, buildingLevel));

    public TuningBuildingLevel? GetTuningBuildingMaxLevel(string tuningId) => maxLevels.Find(tuningId);

    public TuningBattleBuilding? GetTuningBattleBuilding(string buildingKey) => battleBuildings.GetValueOrDefault(buildingKey);

    /// <summary>What a building is in battles, where all its levels are equally strong; nothing for one that a table lacks.</summary>
    public (TuningBuilding Building, TuningBuildingLevel Level, TuningBattleBuilding Strength)? FindBattleBuilding(
        string type, int level) =>
        GetTuningBuilding(type) is { } building
        && GetTuningBuildingLevel(type, level) is { } raised
        && GetTuningBattleBuilding(TuningBuildingLevel.GetKey(type, 1)) is { } strength
            ? (building, raised, strength)
            : null;

    public TuningPlotType? GetTuningPlots(string tuningId) => plots.GetValueOrDefault(tuningId);

    public TuningBuildingProgression? GetTuningBuildingProgression(string tuningId) => progression.GetValueOrDefault(tuningId);

    /// <summary>The level, or what stands for a building that isn't built yet.</summary>
    public TuningBuildingLevel? GetTuningBuildingLevelOrDefault(string buildingType, int buildingLevel)
    {
        if (GetTuningBuildingLevel(buildingType, buildingLevel) is { } level)
            return level;
        return buildingLevel == 0 && GetTuningBuildingLevel(buildingType, 1) is { } first
            ? TuningBuildingLevel.CreateDefault(buildingType, first)
            : null;
    }

    /// <summary>Whether a player may raise a building by one level.</summary>
    /// <param name="buildingLevels">The highest level that he has of each building.</param>
    public bool IsUpgradable(
        string buildingName, int buildingLevel, string plotId, IReadOnlyDictionary<string, int> buildingLevels, int playerLevel)
    {
        if (GetTuningBuildingLevel(buildingName, buildingLevel + 1) is not { } next)
            return false;
        if (GetTuningBuildingLevel(next.BuildingRequired) is { } required
            && buildingLevels.GetValueOrDefault(required.TuningBuildingKey) < required.Level)
            return false;
        // A base without a command centre has no gate yet that could hold its plots back.
        var commandCenterLevel = buildingLevels.GetValueOrDefault("CommandCenter", int.MaxValue);
        return commandCenterLevel >= (GetTuningBuildingProgression(plotId)?.CommandCenterLevelRequired ?? 0)
            && playerLevel >= next.PlayerLevelRequired;
    }

    /// <summary>The buildings that must have a level before a plot's building gets its next one.</summary>
    public IEnumerable<BuildingRequirement> GetBuildingRequirements(
        TuningBuildingLevel next, string plotId, IReadOnlyDictionary<string, int> buildingLevels)
    {
        const string center = "CommandCenter";
        var centerLevel = GetTuningBuildingProgression(plotId)?.CommandCenterLevelRequired ?? 0;
        if (GetTuningBuildingLevel(next.BuildingRequired) is { } required)
        {
            var building = required.TuningBuildingKey;
            if (building == center)
                centerLevel = Math.Max(centerLevel, required.Level);
            else
                yield return new(building, required.Level, buildingLevels.GetValueOrDefault(building));
        }
        if (centerLevel > 0 && buildingLevels.TryGetValue(center, out var level))
            yield return new(center, centerLevel, level);
    }

    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var row in tuning.Read("base_progression").Items)
        {
            var plot = new TuningBuildingProgression(row);
            if (plot.Enabled)
                progression.Add(plot.PlotInstanceId, plot);
        }
        foreach (var row in tuning.ReadRows("plot_types"))
        {
            var plot = new TuningPlotType(row);
            if (plot.Enabled)
                plots.Add(plot.PlotId, plot);
        }
        foreach (var row in tuning.ReadRows("building_levels"))
        {
            var level = new TuningBuildingLevel(row);
            levels.Add(level.Key, level);
            maxLevels.KeepHighest(level.TuningBuildingKey, level, other => other.Level);
        }
        foreach (var row in tuning.ReadRows("buildings"))
        {
            var building = new TuningBuilding(row);
            buildings.Add(building.Name, building);
            factionBuildings[building.Faction] = building;
        }
        foreach (var row in tuning.ReadRows("battle_buildings").Where(row => row.Has("Levels")))
        {
            foreach (var level in row["Levels"].EntriesOrNone)
                battleBuildings[level.Key] = new TuningBattleBuilding(row, level);
        }
    }
}

/// <summary>A level that has to be reached first.</summary>
/// <param name="BuildingType">Whose level; none when it is the player's own.</param>
/// <param name="Reached">The highest that the player has; 0 without such a building.</param>
public readonly record struct BuildingRequirement(string BuildingType, int Level, int Reached)
{
    public bool IsMet => Reached >= Level;
}
