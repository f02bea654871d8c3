namespace Kelvarn.InputHandling;

using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The camera over the home base: it can also travel to a plot and open what stands there.</summary>
public sealed class CameraControllerLOD1 : CameraControllerBase
{
    /// <summary>Seconds after which the plot is near enough to open it.</summary>
    const float TravelTime = 0.5f;

    /// <summary>How near it comes to a building that the player asks about.</summary>
    const float VisitZoom = 90;

    /// <summary>Metres beyond its bounds: buildings at the edge of the base, too, are seen above their popups.</summary>
    const float VisitLeeway = 30;

    /// <summary>As high in the window a plot may stay after a visit: the time that its builders need is written above it.</summary>
    const float HighestLeft = 0.66f;

    float? zoomBeforeVisit;
    (string Plot, float Height) visited;

    /// <summary>The one of the current scene, if that is the home base.</summary>
    public static CameraControllerLOD1? Instance => Game.Current.Find<CameraControllerLOD1>();

    /// <summary>The scene that it shows; it enters itself when it starts.</summary>
    public LOD1Controller? Lod1Controller { get; set; }

    /// <summary>Travels to a plot and, on arriving, hands over the building that stands there.</summary>
    public void MoveCameraToPlotById(string plotId, Action<BuildingController>? buildingControllerInFocusAction = null)
    {
        if (Lod1Controller?.GetPlotByPlotId(plotId) is not { } plot)
            return;
        PanTo(plot.Object.Position, ZoomToBe);
        if (buildingControllerInFocusAction is not null
            && Lod1Controller.GetBuildingControllerByPlotId(plot.PlotId) is { } building)
            Tweens.After(this, TravelTime, () => buildingControllerInFocusAction(building));
    }

    /// <inheritdoc cref="CameraControllerBase.ShowAt"/>
    public void ShowPlotAt(string plotId, float height, float? zoom = null)
    {
        if (Lod1Controller?.GetPlotByPlotId(plotId) is { } plot)
            ShowAt(plot.Object.Position, height, zoom);
    }

    /// <summary>Comes near to a plot until <see cref="EndVisit"/>.</summary>
    /// <inheritdoc cref="CameraControllerBase.ShowAt"/>
    public void VisitPlot(string plotId, float height)
    {
        zoomBeforeVisit ??= ZoomToBe;
        visited = (plotId, height);
        Leeway = VisitLeeway;
        ShowPlotAt(plotId, height, MathF.Min(zoomBeforeVisit.Value, VisitZoom));
    }

    /// <summary>Comes near to a plot, which then stands in the middle of what a panel at the foot of the window leaves free.</summary>
    public void VisitPlotAbove(string plotId, Element panel, Canvas window) =>
        VisitPlot(plotId, (NavigationBar.Full + panel.Height + window.Height - TopHud.Full) / 2 / window.Height);

    /// <summary>Back to where the player has been looking from.</summary>
    public void EndVisit()
    {
        if (zoomBeforeVisit is not { } zoom)
            return;
        (zoomBeforeVisit, Leeway) = (null, 0);
        if (visited.Height > HighestLeft)
            ShowPlotAt(visited.Plot, HighestLeft, zoom);
        else
            PanTo(LookPosition, zoom);
    }

    /// <summary>Travels to the first free plot of a kind and opens it.</summary>
    /// <param name="canBuild">Only if the command centre is high enough for that plot.</param>
    /// <returns>Whether it goes there.</returns>
    public bool MoveCameraToEmptyPlotByPlotType(string plotType, bool canBuild)
    {
        var home = PlayerSystem.Instance.PlayerHomebase;
        var plot = Lod1Controller?.GetPlotsByPlotType(plotType)?
            .FirstOrDefault(plot => !home.PlayerBuildingsByPlot.ContainsKey(plot.PlotId));
        if (plot is null || canBuild && !IsOpen(plot.PlotId))
            return false;
        PanTo(plot.Object.Position, ZoomToBe);
        Tweens.After(this, TravelTime, plot.OnClick);
        return true;

        bool IsOpen(string plotId) =>
            DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingProgression(plotId) is { } progression
            && home.GetCommandCenterLevel() >= progression.CommandCenterLevelRequired;
    }

    protected override void Created()
    {
        base.Created();
        Game.Current.Set(this);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Game.Current.Remove(this);
    }
}
