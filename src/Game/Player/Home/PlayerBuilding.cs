namespace Kelvarn.Player;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Miravoll.Utility;

public enum BuildingUpgradeState
{
    Upgrading,

    /// <summary>Nothing is being done to the building.</summary>
    Available,
}

/// <summary>A building of the player.</summary>
public sealed class PlayerBuilding
{
    public PlayerBuilding(
        string instanceId,
        string buildingType,
        string plotInstanceId,
        string plotType,
        State<BuildingUpgradeState> state,
        TuningBuildingLevel tuningBuildingLevel,
        bool isLevelZero)
    {
        InstanceId = instanceId;
        Type = buildingType;
        PlotInstanceId = plotInstanceId;
        TuningPlotType = plotType;
        (UpgradingState, TuningBuildingLevel, IsLevelZero) = (state, tuningBuildingLevel, isLevelZero);
        TuningBuilding = Definitions.GetTuningBuilding(buildingType);
        TuningPlot = Definitions.GetTuningPlots(plotType);
    }

    public string InstanceId { get; }

    /// <summary>Such as "CommandCenter".</summary>
    public string Type { get; }

    public string PlotInstanceId { get; }

    /// <summary>What kind of plot it stands on.</summary>
    public string TuningPlotType { get; }

    /// <summary>The building and its level, by which the tables know it.</summary>
    public string TuningKey => TuningBuildingLevel.Key;

    /// <summary>At least 1, also for a building that isn't built yet.</summary>
    public int Level => TuningBuildingLevel.Level;

    /// <summary>Its plot is still empty.</summary>
    public bool IsLevelZero { get; private set; }

    public TuningBuildingLevel TuningBuildingLevel { get; private set; }

    public TuningBuilding? TuningBuilding { get; }

    public TuningPlotType? TuningPlot { get; }

    public State<BuildingUpgradeState> UpgradingState { get; private set; }

    static Lod1Definitions Definitions => DefinitionSystem.Instance.Lod1Definitions;

    /// <summary>None for a building of which the tables know nothing.</summary>
    public static PlayerBuilding? Decode(string instanceId, Building encoded, State<BuildingUpgradeState> upgradingState)
    {
        if (Definitions.GetTuningBuildingLevelOrDefault(encoded.Type, encoded.Level) is not { } level)
            return null;
        var plotType = StringUtility.TrySplitKey(encoded.PlotId, out var name, out _) ? name : "";
        return new PlayerBuilding(instanceId, encoded.Type, encoded.PlotId, plotType, upgradingState, level, encoded.Level == 0);
    }

    /// <summary>Whether the player may raise the building to this level's next.</summary>
    public static bool IsUpgradable(string buildingName, int buildingLevel, string plotId)
    {
        var player = PlayerSystem.Instance;
        return Definitions.IsUpgradable(
            buildingName, buildingLevel, plotId, player.PlayerHomebase.BuildingLevels, player.PlayerPower.PlayerLevel);
    }

    public bool IsUpgradable() => IsUpgradable(Type, Level, PlotInstanceId);

    public bool IsUpgrading() => UpgradingState.Name == BuildingUpgradeState.Upgrading && !UpgradingState.IsExpired();

    /// <summary>The time is over, but nobody has had the building take its new level.</summary>
    public bool UpgradeCompleted() => UpgradingState.Name == BuildingUpgradeState.Upgrading && UpgradingState.IsExpired();

    public void UpdatePlayerBuilding(TuningBuildingLevel level, State<BuildingUpgradeState> state, bool isLevelZero) =>
        (TuningBuildingLevel, UpgradingState, IsLevelZero) = (level, state, isLevelZero);
}

/// <summary>The upgrade of a building, from its start until somebody has completed it.</summary>
public sealed class BuildingUpgradeQueue(string instanceId, State<BuildingUpgradeState> state)
{
    public string InstanceId { get; } = instanceId;

    public State<BuildingUpgradeState> State { get; private set; } = state;

    public void UpdateBuildingUpgradeQueue(State<BuildingUpgradeState> state) => State = state;
}

/// <summary>Sorts buildings by their plots, as the player's language sorts.</summary>
public sealed class PlayerBuildingPlotSorter : IComparer<PlayerBuilding>
{
    public int Compare(PlayerBuilding? buildingA, PlayerBuilding? buildingB) =>
        string.Compare(buildingA?.PlotInstanceId, buildingB?.PlotInstanceId, StringComparison.CurrentCulture);
}
