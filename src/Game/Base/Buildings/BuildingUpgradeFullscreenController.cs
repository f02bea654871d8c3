namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The screen on which a building is raised by one level.</summary>
public sealed class BuildingUpgradeFullscreenController : BuildingFullscreenGenericController<PlayerBuilding>
{
    PlayerBuilding playerBuilding = null!;

    protected override Phrase MissingGoods => Phrase.Key("NOT_ENOUGH_RESOURCES_UPGRADE_BUILDING");

    public override void StartFullScreen() => Load(Data);

    public override void Reload(PlayerBuilding newData) => Load(newData);

    protected override void ShowUpgrade(PlayerBuilding building) => Load(building);

    protected override void ShowBuild(string plotId) =>
        FullscreenSystem.Instance?.ShowFullscreen(new BuildingFullscreenController(), plotId);

    protected override void Begin(TuningBuildingLevel next)
    {
        RequestSystem.Instance.UpgradeBuilding(
            playerBuilding.InstanceId, Begun(next, analytics => analytics.BuildingUpgraded));
        Close();
    }

    void Load(PlayerBuilding building)
    {
        playerBuilding = building;
        Show(
            building.TuningBuilding,
            building.TuningBuildingLevel,
            building.GetNextLevel(),
            building.PlotInstanceId,
            Phrase.Key("UPGRADE_CAPS"),
            isFree: !building.IsResearching() && !building.IsTraining());
    }
}
