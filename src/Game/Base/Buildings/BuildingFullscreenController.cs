namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The screen on which a building is put on an empty plot. It is opened with the id of the plot.</summary>
public sealed class BuildingFullscreenController : BuildingFullscreenGenericController<string>
{
    string plotKey = "";
    TuningBuildingLevel? firstLevel;

    public BuildingFullscreenController() => InfoClicked = OnBuildingInfoClicked;

    protected override Phrase MissingGoods => Phrase.Key("NOT_ENOUGH_RESOURCES_BUILD");

    public override void StartFullScreen() => Load(Data);

    public override void Reload(string newData) => Load(newData);

    public override void OnComplete()
    {
        base.OnComplete();
        LOD1Controller.UnSelect();
    }

    protected override void ShowUpgrade(PlayerBuilding building) =>
        FullscreenSystem.Instance?.ShowFullscreen(new BuildingUpgradeFullscreenController(), building);

    protected override void ShowBuild(string plotId) => Load(plotId);

    protected override void Begin(TuningBuildingLevel next)
    {
        RequestSystem.Instance.BuildBuilding(plotKey, Begun(next, analytics => analytics.BuildingUnlocked));
        Close();
    }

    /// <summary>Whoever has read what the building is for comes back to build it.</summary>
    void OnBuildingInfoClicked()
    {
        if (firstLevel is null)
            return;
        var plot = plotKey;
        FullscreenSystem.Instance?.ShowFullscreen(
            new BuildingInfoFullscreenController
            {
                Back = () => FullscreenSystem.Instance?.ShowFullscreen(new BuildingFullscreenController(), plot),
            },
            firstLevel);
    }

    void Load(string plot)
    {
        plotKey = plot;
        var name = Definitions.GetTuningBuildingProgression(plot)?.BuildingType ?? "";
        firstLevel = Definitions.GetTuningBuildingLevel($"{name}_1");
        Show(
            Definitions.GetTuningBuilding(name),
            null,
            firstLevel,
            plot,
            Phrase.Key("BUILD_CAPS"),
            isFree: true);
    }
}
