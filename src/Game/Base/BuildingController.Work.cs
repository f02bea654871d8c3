/*
 * Keeps the name sign and the work signs of a building up to date. Each change of the building's
 * data picks its activities out of the player's, and each step of the routine shows every sign the
 * activity of its kind, or null if there is none.
 */
namespace Kelvarn.Base;

using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;

// What stands over a building: its name, and what is being done in it.
public sealed partial class BuildingController
{
    /// <summary>
    /// The functions make a bar and a mark for finished work; gate repair is given no mark.
    /// </summary>
    readonly WorkSigns[] signs =
    [
        new(ActivityKind.Construction, static () => new ProgressBarController(), static () => new ReadyToCompleteMarker()),
        new(ActivityKind.HeroRepair, static () => new HeroProgressBarController(), static () => new HeroReadyToCompleteController()),
        new(ActivityKind.Research, static () => new ResearchProgressBarController(), static () => new ResearchReadyToCompleteController()),
        new(ActivityKind.GateRepair, static () => new GateProgressBarController()),
        new TrainingProgressController(),
    ];

    WorldBuildingInfoController? worldBuildingInfo;
    IReadOnlyList<Activity> activities = [];

    /// <summary>Fields of resources have names of their own, so their buildings show only their levels.</summary>
    static bool ShowsName(PlayerBuilding building) =>
        building.TuningBuilding is { IsCommandCenter: true } or not { Category: "Resource" };

    /// <summary>
    /// Made once and hung on the plot, not on the building's model, so it outlives a change of
    /// model.
    /// </summary>
    void LoadWorldBuildingInfo(PlayerBuilding building)
    {
        if (worldBuildingInfo is null)
            buildingPlot.AddChildren(worldBuildingInfo = new WorldBuildingInfoController());
        worldBuildingInfo.Load(building, ShowsName(building));
    }

    void UpdateWorldBuildingInfo(PlayerBuilding building) => worldBuildingInfo?.Load(building, ShowsName(building));

    /// <summary>
    /// A copy, which stays as it is until the building's data changes again.
    /// </summary>
    void UpdateActivities(PlayerBuilding building) =>
        activities = [.. PlayerSystem.Instance.Activities.Where(activity => activity.BuildingId == building.InstanceId)];

    void ShowActivities()
    {
        foreach (var sign in signs)
            sign.Show(Find(sign.Kind), this);
    }

    /// <summary>
    /// The first activity of the kind wins. Asking for research calls this once more for the gate,
    /// and no further; an expired repair doesn't hide research.
    /// </summary>
    Activity? Find(ActivityKind kind)
    {
        // At the gate the repair of its defenders goes first.
        if (kind == ActivityKind.Research && Find(ActivityKind.GateRepair)?.Timer.IsExpired() == false)
            return null;
        foreach (var activity in activities)
        {
            if (activity.Kind == kind)
                return activity;
        }
        return null;
    }
}
