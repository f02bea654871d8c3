namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Player;

/// <summary>A building of the player on its plot: it shows how high it is, and what is being done there.</summary>
public sealed class BuildingController : Component
{
    PlotController buildingPlot = null!;
    PlayerBuilding? buildingInstance;
    ModelView? buildingAsset;
    string shown = "";

    /// <summary>How high above the ground its bars and marks are.</summary>
    public int InWorldUIHeight { get; private set; }

    public void Load(PlotController plot) => (buildingPlot, InWorldUIHeight) = (plot, plot.TuningPlotType.CompleteLabelHeight);

    /// <summary>The player's buildings have changed, maybe this one.</summary>
    public void BuildingDataUpdated(PlayerBuilding building)
    {
        buildingInstance = building;
        LoadBuildingAsset(building.TuningBuildingLevel.AssetName);
    }

    public PlayerBuilding? GetPlayerBuildingInstance() => buildingInstance;

    public SceneObject? GetBuildingAsset() => buildingAsset?.Object;

    void LoadBuildingAsset(string name)
    {
        if (shown == name)
            return;
        shown = name;
        Assets.Current.Load<Template>($"Models/{name}", template =>
        {
            if (!IsAlive || shown != name)
                return;
            buildingAsset?.Object.Destroy();
            buildingAsset = template?.Make() as ModelView;
            if (buildingAsset is null)
                return;
            buildingAsset.Paint = UI.Palette.DarkBlue;
            AddChildren(buildingAsset);
        });
    }
}
