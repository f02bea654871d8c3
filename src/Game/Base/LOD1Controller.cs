namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>The home base: its plots, the buildings on them, and what a tap on them opens.</summary>
public sealed class LOD1Controller : Component
{
    public PlotController? GetPlotByPlotId(string plotId) => null;

    /// <summary>All plots of a kind, by their ids up to the last "_"; none when there is no such kind.</summary>
    public IReadOnlyList<PlotController>? GetPlotsByPlotType(string plotType) => null;

    public BuildingController? GetBuildingControllerByPlotId(string plotId) => null;
}
