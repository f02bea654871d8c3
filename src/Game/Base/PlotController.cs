namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Miravoll.Utility;

/// <summary>A place in the home base where one building can stand. It can be tapped, and shows when it can be built on.</summary>
public sealed class PlotController : Component
{
    readonly BoxCollider boxCollider = new();
    Func<bool>? clickAction;

    /// <summary>Shows that something can be built here.</summary>
    Component? plot;

    public PlotController() => Object.Add(boxCollider);

    /// <summary>The kind of the plot and its number, "SteelMill_1".</summary>
    public string PlotId { get; private set; } = "";

    public TuningPlotType TuningPlotType { get; private set; } = null!;

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    /// <param name="action">Opens what can be done with it, and tells whether there was anything to open.</param>
    public void Load(string plotId, TuningPlotType tuningPlotType, Func<bool> action) =>
        (PlotId, TuningPlotType, clickAction) = (plotId, tuningPlotType, action);

    /// <summary>The player taps it. It counts as chosen only when a page about it opens.</summary>
    public void OnClick()
    {
        if (clickAction?.Invoke() != false)
            GameContextSystem.Existing?.BuildingSelected(PlotId);
    }

    /// <summary>The plot is empty, and the player has all that its first building needs.</summary>
    public bool CanBuildOnPlot()
    {
        if (Home.PlayerBuildingsByPlot.ContainsKey(PlotId))
            return false;
        var tables = DefinitionSystem.Instance.Lod1Definitions;
        var first = tables.GetTuningBuildingLevel($"{TuningPlotType.BuildingNames[0]}_1");
        var required = first is null ? null : tables.GetTuningBuildingLevel(first.BuildingRequired);
        return (required is null || Has(required.TuningBuildingKey, required.Level))
            && (tables.GetTuningBuildingProgression(PlotId) is not { CommandCenterLevelRequired: >= 1 and var level }
                || Has("CommandCenter", level));
    }

    public void UpdatePlotFX()
    {
        if (!CanBuildOnPlot())
        {
            DestroyPlotVFX();
        }
        else if (plot is null)
        {
            BuildingAsset.GetBuildablePlotFX(TuningPlotType.BuildablePlotFX, template =>
            {
                if (!IsAlive || !CanBuildOnPlot())
                    DestroyPlotVFX();
                else if (plot is null && template is not null)
                    AddChildren(plot = Raised(template.Make()));
            });
        }
    }

    public void DestroyPlotVFX()
    {
        plot?.Object.Destroy();
        plot = null;
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Update());
        Update();
    }

    static bool Has(string building, int level) => Home.BuildingLevels.TryGetValue(building, out var own) && own >= level;

    static Component Raised(Component effect)
    {
        effect.Object.LocalPosition = new(0, 0.2f, 0);
        return effect;
    }

    void Update()
    {
        FitBox();
        UpdatePlotFX();
    }

    /// <summary>A building is touched wherever it can be seen, an empty plot at the ground.</summary>
    void FitBox()
    {
        var type = TuningPlotType;
        var height = Home.PlayerBuildingsByPlot.ContainsKey(PlotId) ? type.Height : 1;
        boxCollider.Center = new Vector3(type.CenterX, height * 0.5f, type.CenterZ);
        boxCollider.Size = new Vector3(type.Width, height, type.Lenght);
    }
}
