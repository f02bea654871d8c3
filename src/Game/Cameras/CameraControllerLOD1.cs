namespace Kelvarn.InputHandling;

using Kelvarn.Base;

/// <summary>The camera over the home base: it can also travel to a plot and open what stands there.</summary>
public sealed class CameraControllerLOD1 : CameraControllerBase
{
    /// <summary>The one of the current scene, if that is the home base.</summary>
    public static CameraControllerLOD1? Instance => Game.Current.Find<CameraControllerLOD1>();

    /// <summary>The scene that it shows; it enters itself when it starts.</summary>
    public LOD1Controller? Lod1Controller { get; set; }

    /// <summary>Travels to a plot and, on arriving, hands over the building that stands there.</summary>
    public void MoveCameraToPlotById(string plotId, Action<BuildingController>? buildingControllerInFocusAction = null) { }

    /// <summary>Travels to the first free plot of a kind and opens it.</summary>
    /// <param name="canBuild">Only if the command centre is high enough for it.</param>
    /// <returns>Whether there is such a plot.</returns>
    public bool MoveCameraToEmptyPlotByPlotType(string plotType, bool canBuild) => false;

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
