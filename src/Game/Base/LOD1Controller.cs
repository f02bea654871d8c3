namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;

/// <summary>The home base: its plots, the buildings on them, and what a tap on them opens.</summary>
public sealed class LOD1Controller : Component
{
    readonly Dictionary<string, PlotController> plots = [];
    readonly Dictionary<string, List<PlotController>> plotGroupedByType = [];
    readonly Dictionary<string, BuildingController> buildings = [];
    readonly Dictionary<string, SceneObject> basePlate = [];
    readonly Dictionary<string, SceneObject> roads = [];
    PlotController? selectedPlot;

    /// <summary>Travels to the plot that the player taps.</summary>
    public CameraControllerLOD1? CameraController { get; init; }

    /// <summary>The land that it shows; none is where the player's base stands.</summary>
    public string? FeatureZone { get; set; }

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public PlotController? GetPlotByPlotId(string plotId) => plots.GetValueOrDefault(plotId);

    /// <summary>All plots of a kind, by their ids up to the last "_"; none when there is no such kind.</summary>
    public IReadOnlyList<PlotController>? GetPlotsByPlotType(string plotType) => plotGroupedByType.GetValueOrDefault(plotType);

    public BuildingController? GetBuildingControllerByPlotId(string plotId) => buildings.GetValueOrDefault(plotId);

    public void OnPlotClick(PlotController plot)
    {
        if (plot != selectedPlot)
            UnSelect();
        selectedPlot = plot;
        CameraController?.PanTo(plot.Object.Position, CameraController.ZoomDist);
    }

    public void UpdateLod1()
    {
        UpdateBuildings();
        UpdateRoads();
    }

    public void UnSelect() => GameContextSystem.Existing?.BuildingSelected("");

    protected override void Started()
    {
        CameraControllerLOD1.Instance?.Lod1Controller = this;
        TutorialSystem.Existing?.LOD1ControllerInstance = this;
        LoadWorld();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateLod1());
    }

    void LoadWorld()
    {
        var zone = FeatureZone ?? PlayerSystem.Instance.PlayerLocation.HomeType;
        var land = zone switch { "desert" => "Desert", "arctic" => "Arctic", _ => "Grasslands" };
        Assets.Current.Load<Template>($"Models/Environments/LOD1_{land}/World_Prefab_0", template =>
        {
            if (template is null)
            {
                Log.Error($"Cannot load LOD1 prefab! Path: {zone}");
                return;
            }
            if (!IsAlive)
                return;
            var world = template.Make();
            AddChildren(world);
            foreach (var plate in world.Object.FindChild("Buildings_BasePlates")?.Children ?? [])
                basePlate.TryAdd(plate.Name, plate);
            foreach (var road in world.Object.FindChild("Roads")?.Children ?? [])
                roads.Add(road.Name, road);
            ReadPlots(world.Object);
            UpdateLod1();
        });
    }

    void ReadPlots(SceneObject world)
    {
        foreach (var anchor in world.FindChild("Buildings_Plots")?.Children ?? [])
        {
            var id = anchor.Name;
            if (!id.Contains('_'))
                continue;
            if (Definitions.Lod1Definitions.GetTuningPlots(id.Split('_')[0]) is not { } type || plots.ContainsKey(id))
            {
                Log.Error("couldn't find  " + id);
                continue;
            }
            var plot = new PlotController { Name = id };
            plot.Load(id, type, () => OnPlotClick(plot));
            plots.Add(id, plot);
            Stage.Current.Place(plot.Object, anchor);
            var group = id[..id.LastIndexOf('_')];
            if (!plotGroupedByType.TryGetValue(group, out var sameType))
                plotGroupedByType.Add(group, sameType = []);
            sameType.Add(plot);
        }
    }

    void UpdateBuildings()
    {
        foreach (var (id, building) in Home.PlayerBuildingsByPlot)
        {
            if (buildings.TryGetValue(id, out var view))
                view.BuildingDataUpdated(building);
            else if (plots.TryGetValue(id, out var plot))
                buildings.Add(id, Build(plot, building));
            if (id.Split('_') is [var type, var number, ..] && basePlate.TryGetValue($"{type}_BasePlate_{number}", out var plate))
                plate.Active = false;
        }
    }

    static BuildingController Build(PlotController plot, PlayerBuilding building)
    {
        var view = new BuildingController { Name = building.Type };
        view.Load(plot);
        Stage.Current.Place(view.Object, plot.Object);
        view.BuildingDataUpdated(building);
        return view;
    }

    /// <summary>The best road that the command centre's level allows.</summary>
    void UpdateRoads()
    {
        var (level, best, chosen) = (Home.GetCommandCenterLevel(), 0, "");
        foreach (var (key, road) in Definitions.GetRoadDefinitions())
        {
            if (road.CommandCenterLevel <= level && road.CommandCenterLevel > best)
                (best, chosen) = (road.CommandCenterLevel, key);
        }
        foreach (var (name, road) in roads)
            road.Active = name == chosen;
    }
}
