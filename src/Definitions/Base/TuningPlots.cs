/*
 * Reads the two kinds of rows behind the plots of the base: what a plot type looks like and may
 * hold, and which building belongs on one particular plot. Lod1Definitions.Load creates both,
 * drops those that aren't enabled and keys them by PlotId and PlotInstanceId.
 */
namespace Kelvarn.Definitions;

using Miravoll.Utility;

/// <summary>A kind of plot, and what may stand on it.</summary>
public sealed class TuningPlotType(Row row)
{
    public string PlotId { get; } = row.Key;
    /// <summary>
    /// A row without this field counts as enabled, so a plot type has to be switched off
    /// explicitly.
    /// </summary>
    public bool Enabled { get; } = row.Flag("Enabled", absent: true);
    public int Width { get; } = row.Int("Width");
    public int Lenght { get; } = row.Int("Lenght");
    public int Height { get; } = row.Int("Height");
    public int CenterX { get; } = row.Int("CenterX");
    public int CenterZ { get; } = row.Int("CenterZ");
    public int LabelHeight { get; } = row.Int("LabelHeight");
    public int LabelLength { get; } = row.Int("LabelLength");
    public int CompleteLabelHeight { get; } = row.Int("CompleteLabelHeight");
    public string CompleteUpgradeFX { get; } = row.Art("CompleteUpgradeFX", AssetKinds.CompletedUpgrades);
    public string BuildablePlotFX { get; } = row.Art("BuildablePlotFX", AssetKinds.BuildablePlots);
    public IReadOnlyList<string> BuildingNames { get; } = row.Links("Buildings", "buildings");
}

/// <summary>A plot of the base: which building stands there, and from when on.</summary>
public sealed class TuningBuildingProgression(Row row)
{
    /// <summary>The kind of the plot and its number.</summary>
    public string PlotInstanceId { get; } = row.Text("Plot_Id");

    /// <summary>
    /// Empty when the text can't be split.
    /// </summary>
    public string PlotId { get; } = StringUtility.TrySplitKey(row.Text("Plot_Id"), out var plot, out _) ? plot : "";
    public string BuildingType { get; } = row.Link("Building_Type", "buildings");
    public bool Enabled { get; } = row.Flag("Enabled", absent: true);
    public int BuildingLevel { get; } = row.Int("Building_Level");
    /// <summary>
    /// With 5 here, a command centre of level 4 blocks upgrades on this plot.
    /// GetBuildingRequirements takes the higher of this and what the next level itself asks of the
    /// command centre: 5 and 7 give 7.
    /// </summary>
    public int CommandCenterLevelRequired { get; } = row.Int("CC_Level_Required");
    public float StartingResources { get; } = row.Float("Default_Resource_Generated");
    public bool IsStarterBuilding { get; } = row.Flag("Starter");
}
