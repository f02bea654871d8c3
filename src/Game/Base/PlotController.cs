namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;

/// <summary>A place in the home base where one building can stand. It can be tapped, and shows when it can be built on.</summary>
public sealed class PlotController : Component
{
    readonly BoxCollider boxCollider = new();
    Action? clickAction;

    public PlotController() => Object.Add(boxCollider);

    /// <summary>The kind of the plot and its number, "SteelMill_1".</summary>
    public string PlotId { get; private set; } = "";

    public TuningPlotType TuningPlotType { get; private set; } = null!;

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    public void Load(string plotId, TuningPlotType tuningPlotType, Action action) =>
        (PlotId, TuningPlotType, clickAction) = (plotId, tuningPlotType, action);

    /// <summary>The player taps it.</summary>
    public void OnClick()
    {
        clickAction?.Invoke();
        GameContextSystem.Existing?.BuildingSelected(PlotId);
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => FitBox());
        FitBox();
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
