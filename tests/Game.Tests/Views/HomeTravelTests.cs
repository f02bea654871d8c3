/*
 * Checks how the home camera travels to a plot, asked for by id or by type, and what it does on
 * arrival. The constructor builds a world with field_1 at x 20 and yard_1 at x 40 and waits until
 * its buildings are known. Each test then orders a journey, lets frames pass, and reads the look
 * position together with the building handed over or the plot selected in the context.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Tutorial;

public sealed class HomeTravelTests : HomeGame
{
    readonly CameraControllerLOD1 view = new() { NearestZoom = 40, FurthestZoom = 80, StartingZoom = 60 };
    readonly GameContextSystem context = new();

    public HomeTravelTests()
    {
        Engine.Assets.Current.Register("Models/Environments/LOD1_Grasslands/World_Prefab_0", () => new Part("World")
        {
            Children = [new Part("Buildings_Plots") { Children = [new Part("field_1", 20), new Part("yard_1", 40)] }],
        });
        var eye = new Camera();
        eye.LookFrom(new(0, 60, -40), Vector3.Zero);
        eye.Object.Add(view);
        var home = new LOD1Controller { CameraController = view };
        Stage.Instantiate(() => new Part("Scene") { Children = [eye, new UISystem(), new AudioSystem(), context, home] });
        Until(() => home.GetBuildingControllerByPlotId("field_1") is not null);
    }

    [Fact]
    public void It_travels_to_a_building_and_hands_it_over()
    {
        BuildingController? found = null;
        view.MoveCameraToPlotById("field_7", building => found = building);
        // No plot is named field_7, so the camera must stay at x 0. That no building came of it
        // either is seen by the Null check below, which covers both orders.
        Frames(10);
        Assert.Equal(0, view.LookPosition.X, 0.1f);

        view.MoveCameraToPlotById("field_1", building => found = building);
        // Four frames are too few to arrive, which shows that the building is handed over at the
        // journey's end and not at its start.
        Frames(4);
        Assert.Null(found);
        Frames(20);
        Assert.Equal(20, view.LookPosition.X, 0.1f);
        Assert.Equal("field_1", found?.Object.Parent!.Name);
    }

    [Fact]
    public void It_opens_a_free_plot_only_where_that_may_be_built_on()
    {
        // field_1 already has a building, and yard_1 is found only with canBuild false. A refused
        // order must leave the selection empty.
        Assert.False(view.MoveCameraToEmptyPlotByPlotType("field", canBuild: false));
        Assert.False(view.MoveCameraToEmptyPlotByPlotType("yard", canBuild: true));
        Frames(10);
        Assert.Equal("", context.BuildingSelectionContext);

        Assert.True(view.MoveCameraToEmptyPlotByPlotType("yard", canBuild: false));
        Frames(20);
        Assert.Equal("yard_1", context.BuildingSelectionContext);
        Assert.Equal(40, view.LookPosition.X, 0.1f);
    }

    sealed class Part : Component
    {
        public Part(string name, float x = 0) => (Name, Object.LocalPosition) = (name, new(x, 0, 0));
    }
}
