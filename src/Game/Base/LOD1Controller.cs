namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.ResourceArea;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;
using Sonnvik;

/// <summary>The home base: its plots, the buildings on them, and what a tap on them opens.</summary>
public sealed partial class LOD1Controller : Component, ISceneItem
{
    static readonly Dictionary<string, string> groupNames = new()
    {
        ["OilDepot_UI"] = "BUILDING_OILDEPOT_GROUP",
        ["OilRefinery_UI"] = "BUILDING_OILREFINERY_GROUP",
        ["SilverMine_UI"] = "BUILDING_SILVERMINE_GROUP",
        ["SilverVault_UI"] = "BUILDING_SILVERVAULT_GROUP",
        ["SteelMill_UI"] = "BUILDING_STEELMILL_GROUP",
        ["SteelYard_UI"] = "BUILDING_STEELYARD_GROUP",
    };

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, PlotController> plots = [];
    readonly Dictionary<string, List<PlotController>> plotGroupedByType = [];
    readonly Dictionary<string, BuildingController> buildings = [];

    /// <summary>What lies on a plot until something is built there.</summary>
    readonly Dictionary<string, SceneObject> basePlate = [];
    readonly Dictionary<string, SceneObject> roads = [];

    /// <summary>The world has come, or never will.</summary>
    bool isSettled;

    public LOD1Controller() => Object.Add(new SignRoom());

    /// <summary>Nobody shall see how his buildings appear one after the other.</summary>
    public bool HasPreload => true;

    /// <summary>Travels to the plot that the player taps.</summary>
    public CameraControllerLOD1? CameraController { get; init; }

    /// <summary>The land that it shows; none is where the player's base stands.</summary>
    public string? FeatureZone { get; set; }

    // Each collects what all buildings of a kind have produced.
    public BulkResourceCollectionController? OilCollector { get; private set; }

    public BulkResourceCollectionController? SteelCollector { get; private set; }

    public BulkResourceCollectionController? SilverCollector { get; private set; }

    /// <summary>The one that takes in what buildings of a type have made.</summary>
    public BulkResourceCollectionController? CollectorOf(string buildingType) => buildingType switch
    {
        BulkResourceCollectionController.OIL_BUILDING_TYPE => OilCollector,
        BulkResourceCollectionController.STEEL_BUILDING_TYPE => SteelCollector,
        BulkResourceCollectionController.SILVER_BUILDING_TYPE => SilverCollector,
        _ => null,
    };

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    public void StartPreload(Action completed) => SonnRoutine.StartRoutine(Object, Await(completed));

    public PlotController? GetPlotByPlotId(string plotId) => plots.GetValueOrDefault(plotId);

    /// <summary>All plots of a kind, by their ids up to the last "_"; none when there is no such kind.</summary>
    public IReadOnlyList<PlotController>? GetPlotsByPlotType(string plotType) => plotGroupedByType.GetValueOrDefault(plotType);

    public BuildingController? GetBuildingControllerByPlotId(string plotId) => buildings.GetValueOrDefault(plotId);

    /// <summary>The player has changed: his buildings and streets may have grown.</summary>
    public void UpdateLod1()
    {
        UpdateBuildings();
        UpdateRoads();
    }

    protected override void Started()
    {
        CameraControllerLOD1.Instance?.Lod1Controller = this;
        TutorialSystem.Existing?.LOD1ControllerInstance = this;
        SetUpBulkResourceCollectors();
        LoadWorld();
        AudioSystem.Existing?.FadeInBGM("LOD1");
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateLod1());
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void SetUpBulkResourceCollectors()
    {
        SteelCollector = Add(BulkResourceCollectionController.STEEL_BUILDING_TYPE);
        SilverCollector = Add(BulkResourceCollectionController.SILVER_BUILDING_TYPE);
        OilCollector = Add(BulkResourceCollectionController.OIL_BUILDING_TYPE);

        BulkResourceCollectionController Add(string type)
        {
            var collector = new BulkResourceCollectionController { Name = type };
            AddChildren(collector);
            collector.Load(type);
            return collector;
        }
    }

    void LoadWorld()
    {
        var zone = FeatureZone ?? PlayerSystem.Instance.PlayerLocation.HomeType;
        var land = LOD2MapCollision.GetTerrainPathByFeatureZone(zone);
        loadedAssets.Add(LOD1TerrainAsset.GetSceneObject(land, (isLoaded, template) =>
        {
            isSettled = true;
            if (!IsAlive)
                return;
            if (isLoaded && template is not null)
            {
                Enter(template.Make());
                return;
            }
            Log.Error("Cannot load LOD1 prefab! Path: " + zone);
            PopupSystem.Existing?.ShowStandardPopup(
                "STARTUP_GAME_ERROR_TITLE",
                "STARTUP_GAME_ERROR_CMS_LOAD_BODY",
                dualAction: false,
                "GENERIC_TRY_AGAIN_CAPS",
                LoadWorld);
        }));
    }

    IEnumerator<Wait> Await(Action completed)
    {
        while (!isSettled || buildings.Values.Any(building => !building.IsSettled))
            yield return Wait.Frame;
        completed();
    }

    void Enter(Component world)
    {
        HomeLife.Bring(world);
        AddChildren(world);
        foreach (var plate in PartsOf("Buildings_BasePlates"))
            basePlate.TryAdd(plate.Name, plate);
        foreach (var road in PartsOf("Roads"))
            roads.Add(road.Name, road);
        AddChildren(new ResourceAreaController { ParkingBays = PartsOf("ParkingBays") });
        foreach (var place in PartsOf("Platforms"))
            place.Add(new SupplyDropPlatformController());
        foreach (var anchor in PartsOf("Buildings_Plots"))
            ReadPlot(anchor);
        foreach (var group in PartsOf("InWorldUI"))
        {
            if (groupNames.TryGetValue(group.Name, out var key) && group.FindBelow<Lingrel.LocalizedText>() is { } label)
                label.Phrase = Lingrel.Phrase.Key(key);
        }
        plots.GetValueOrDefault(LOD1InWordUIController.ArmoryPlotId)?.AddChildren(new LOD1InWordUIController());
        UpdateLod1();

        IReadOnlyList<SceneObject> PartsOf(string name) => world.Object.FindChild(name)?.Children ?? [];
    }

    void ReadPlot(SceneObject anchor)
    {
        var id = anchor.Name;
        if (!id.Contains('_'))
            return;
        if (Definitions.Lod1Definitions.GetTuningPlots(id.Split('_')[0]) is not { } type || plots.ContainsKey(id))
        {
            Log.Error("couldn't find  " + id);
            return;
        }
        var plot = new PlotController { Name = id };
        plot.Load(id, type, () => OnPlotClick(plot));
        plots.Add(id, plot);
        plot.Object.SetParent(anchor);
        var group = id[..id.LastIndexOf('_')];
        if (!plotGroupedByType.TryGetValue(group, out var sameType))
            plotGroupedByType.Add(group, sameType = []);
        sameType.Add(plot);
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
        foreach (var kind in buildings.Values.GroupBy(building => building.Name))
            CollectorOf(kind.Key)?.HangOver(kind);
    }

    static BuildingController Build(PlotController plot, PlayerBuilding building)
    {
        var view = new BuildingController { Name = building.Type };
        if (building.TuningBuilding?.IsGarage == true)
            view.Object.Add(new MechanicBayController { BuildingControllerInstance = view });
        view.Load(plot);
        view.BuildingDataUpdated(building);
        plot.AddChildren(view);
        return view;
    }

    /// <summary>Shows the best road that the command centre's level allows.</summary>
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
