namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.InputHandling;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Leads the player to what he lacks: a building, its empty plot, or goods that wait to be collected.</summary>
public static class BuildingWays
{
    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    /// <summary>
    /// The player's building of a type that has come furthest, which is what others wait for; of equal ones the first by its plots.
    /// </summary>
    public static PlayerBuilding? FirstOf(string buildingType) => Home.PlayerBuildingsByType.GetValueOrDefault(buildingType)?
        .Order(new PlayerBuildingPlotSorter())
        .MaxBy(building => building.Level);

    /// <summary>Where the first building of a type is put; nothing when there is no such type.</summary>
    public static string PlotOf(string buildingType) => DefinitionSystem.Instance.Lod1Definitions.TuningBaseProgression.Values
        .FirstOrDefault(plot => plot.BuildingType == buildingType)?.PlotInstanceId ?? "";

    /// <summary>The type of building that makes a good.</summary>
    public static string MakerOf(string resource) => resource switch
    {
        PlayerInventory.Oil => BulkResourceCollectionController.OIL_BUILDING_TYPE,
        PlayerInventory.Steel => BulkResourceCollectionController.STEEL_BUILDING_TYPE,
        PlayerInventory.Silver => BulkResourceCollectionController.SILVER_BUILDING_TYPE,
        _ => "",
    };

    /// <summary>The type of building that keeps a good.</summary>
    public static string StoreOf(string resource) => resource switch
    {
        PlayerInventory.Oil => "OilDepot",
        PlayerInventory.Steel => "SteelYard",
        PlayerInventory.Silver => "SilverVault",
        _ => "",
    };

    /// <summary>How much of a good waits in the buildings that make it.</summary>
    public static long CountWaiting(string resource) => (Home.PlayerBuildingsByType.GetValueOrDefault(MakerOf(resource)) ?? [])
        .Sum(building => (long)(Home.GetResourceGenerationData(building.InstanceId)?.GetGeneratedResources() ?? 0));

    /// <summary>Shows a building with what can be done there. One that is finished waits for a tap on itself.</summary>
    public static void GoToBuilding(PlayerBuilding building) => GoHome(() =>
    {
        if (building.UpgradeCompleted())
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(building.PlotInstanceId);
        else
            BuildingInteractionPopupController.Open(building);
    });

    /// <summary>Shows the first building of a type, or the screen on which it is built.</summary>
    public static void GoToBuilding(string buildingType)
    {
        if (FirstOf(buildingType) is { } building)
        {
            GoToBuilding(building);
            return;
        }
        var plot = PlotOf(buildingType);
        GoHome(() =>
        {
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(plot);
            FullscreenSystem.Instance?.ShowFullscreen(new BuildingFullscreenController(), plot);
        });
    }

    /// <summary>Whether it is worth while to collect a good: at least half an hour's work of the base waits.</summary>
    public static bool IsWaiting(string resource) => CountWaiting(resource) > Home.GetResourceGeneratorRate(resource) / 2;

    /// <summary>
    /// Shows the icon with which a good is collected, or a camp that is full of it when hardly any waits. Where it isn't made yet, that
    /// comes first.
    /// </summary>
    public static void GoToGoods(string resource)
    {
        var maker = MakerOf(resource);
        if (FirstOf(maker) is null)
        {
            GoToBuilding(maker);
            return;
        }
        if (!IsWaiting(resource))
        {
            MapWays.Go("FindPVEBase", resource, () => FullscreenSystem.Instance?.DismissCurrentFullscreen());
            return;
        }
        GoHome(() =>
        {
            if (CameraControllerLOD1.Instance is not { } camera || camera.Lod1Controller?.CollectorOf(maker) is not { } collector)
                return;
            camera.PanTo(collector.Object.Position);
            collector.Icon.Beckon();
        });
    }

    /// <summary>There is no room for more of a good. The building that keeps it can be raised at once.</summary>
    public static void ShowStoreFull(string resource) => PopupSystem.Instance.ShowStandardPopup(
        "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_TITLE",
        "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_BODY",
        dualAction: true,
        "BUILDING_QUEUE_FULL_GO_LABEL",
        () => GoToBuilding(StoreOf(resource)),
        "GENERIC_NOT_ENOUGH_RESOURCE_CONTINUE");

    /// <summary>The base lies below all screens, and the player may be on the map.</summary>
    static void GoHome(Action arrived)
    {
        FullscreenSystem.Instance?.DismissCurrentFullscreen();
        if (StateSystem.Existing?.CurrentSceneState == SceneState.LOD2)
            ActionsSystem.GoHome(arrived);
        else
            arrived();
    }
}
