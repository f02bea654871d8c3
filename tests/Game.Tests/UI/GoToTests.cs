/*
 * Sends the player off with pairs of action and target, as a task does, and checks which screen he
 * ends up on. The constructor puts the interface systems and a stub world on the stage. A test
 * then loads a scene with `Enter`, sets out with `Go`, lets loading and sliding end with `Arrive`,
 * and takes the screen from `Open`. `Go` has to come after `Enter`, and a screen can be read only
 * after `Arrive`.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Missions;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>Tasks lead the player to where they are done, wherever he is.</summary>
public sealed class GoToTests : HomeGame
{
    readonly ActionsSystem ways = new();
    readonly StateSystem state;
    /// <summary>
    /// Counts how often `ways` called back the function that `Go` hands it: 1 after a way that led
    /// to a building, 0 after ways that lead nowhere.
    /// </summary>
    int closed;

    public GoToTests()
    {
        // Only LOD1 gets a camera and a controller. Other scenes are an empty holder, so a way
        // that starts in LOD2 finds no home view there.
        state = new() { Templates = scene => scene == SceneState.LOD1 ? MakeHome : () => new Holder() };
        Engine.Assets.Current.Register("Models/Environments/LOD1_Grasslands/World_Prefab_0", () => new Holder
        {
            Children =
            [
                new Holder
                {
                    // The plots carry the names under which the tests look them up, such as
                    // "field_1" in `PlayerBuildingsByPlot`.
                    Name = "Buildings_Plots",
                    Children = [new Holder { Name = "center_1" }, new Holder { Name = "field_1" }, new Holder { Name = "yard_1" }],
                },
            ],
        });
        Stage.Instantiate(() => new Holder
        {
            Children =
            [
                new AudioSystem(), new DialogSystem(), new TutorialSystem(), new GameContextSystem(), new TopHudSystem(),
                new BottomHudSystem(), new PopupSystem(), new FullscreenSystem(), ways, state,
            ],
        });
        // The systems are used after `LoadScene`, so they must outlast the change of scene. What a
        // scene brings comes later and is not marked.
        foreach (var root in Stage.Roots)
            root.IsPersistent = true;
    }

    [Theory]
    [InlineData(SceneState.LOD1)]
    [InlineData(SceneState.LOD2)]
    public void To_a_building_that_is_to_be_raised(SceneState from)
    {
        Enter(from);
        Go("Upgrade", "CommandCenter");
        Assert.Equal(1, closed);
        Arrive();
        Assert.Equal("CommandCenter", Open<BuildingUpgradeFullscreenController>().Data.Type);
    }

    [Fact]
    public void To_a_building_that_is_almost_raised_to_finish_it_for_free()
    {
        Enter(SceneState.LOD1);
        var refinery = Player.PlayerHomebase.PlayerBuildingsByPlot["field_1"].InstanceId;
        // The upgrade is begun by a direct request, so that the building is already under way when
        // the task leads to it. Then no screen may open, and the upgrade has to end.
        Ask((done, failed) => Requests.UpgradeBuilding(refinery, done, failed));
        Go("Upgrade", "OilRefinery");
        Arrive();
        Assert.False(FullscreenSystem.Instance!.IsShowingFullscreen);
        Until(() => !Player.PlayerHomebase.PlayerBuildingsByPlot["field_1"].IsUpgrading());
    }

    /// <summary>The player has no oil depot and can't build one, but a command centre holds oil, too.</summary>
    [Theory]
    [InlineData(100, "OilRefinery")]
    [InlineData(1100, "CommandCenter")]
    public void To_what_brings_oil_or_to_what_holds_more_of_it(int oil, string building)
    {
        Enter(SceneState.LOD1);
        // With 100 oil the way leads to the refinery, with 1100 to the command centre. Where
        // between the two it changes is not pinned here.
        Tell(("inv_oil", oil));
        Go("ResourceGeneration", "oil");
        Arrive();
        Assert.Equal(building, Open<BuildingUpgradeFullscreenController>().Data.Type);
    }

    [Fact]
    public void To_a_plot_on_which_to_build()
    {
        Enter(SceneState.LOD2);
        Go("Build", "yard");
        Arrive();
        // The target names a kind, "yard", and the screen must get a plot of that kind, "yard_1".
        Assert.Equal("yard_1", Open<BuildingFullscreenController>().Data);
    }

    [Fact]
    public void To_the_campaigns_also_from_another_page_of_the_missions()
    {
        Enter(SceneState.LOD1);
        // The missions are open before the way begins, so it has to turn their page. A second
        // missions screen would make `Open` fail.
        FullscreenSystem.Instance!.ShowFullscreen(new MissionsFullscreenController(), null);
        Arrive();
        Go("LOD2", "Campaign");
        Arrive();
        Assert.Equal("campaigns", Open<MissionsFullscreenController>().Object.FindAll<ContentDirector>()[0].CurrentSelectionId);
    }

    [Fact]
    public void A_way_that_leads_nowhere_leaves_the_player_where_he_is()
    {
        Enter(SceneState.LOD1);
        // An unknown unit, an unknown action and a screen that needs a building first: none may
        // call back, and a text must tell of the missing armoury.
        Go("TrainUnit", "nobody");
        Go("Dance", "");
        Go("ResearchFullscreen", "");
        Assert.Equal(0, closed);
        Assert.Contains(
            "[ARMORY_REQUIRED_POPUP_BODY]", Stage.Roots.SelectMany(root => root.FindAll<Text>()).Select(text => text.Value));
    }

    static Component MakeHome()
    {
        var eye = new Camera();
        eye.LookFrom(new(0, 60, -40), Vector3.Zero);
        // The controller sits on the camera's own object, and `LOD1Controller` gets the same one,
        // so both move one view. The starting zoom has to lie between nearest and furthest.
        var view = eye.Object.Add(new CameraControllerLOD1 { NearestZoom = 40, FurthestZoom = 80, StartingZoom = 60 });
        return new Holder { Children = [eye, new UISystem(), new LOD1Controller { CameraController = view }] };
    }

    void Enter(SceneState scene)
    {
        state.LoadScene(scene);
        Arrive();
    }

    void Go(string action, string target) => ways.Action(action, target, () => closed++);

    void Arrive()
    {
        // Loading has no fixed length, so it is awaited in small steps. The 30 frames after it
        // give 1.5 seconds for whatever still slides or opens.
        Until(() => !state.Loading, seconds: 0.01);
        Frames(30, seconds: 0.05);
    }

    /// <summary>
    /// Fails when no screen of the type is there and also when there are two. Screens of other
    /// types do not count.
    /// </summary>
    T Open<T>() => Assert.Single(Stage.Roots.SelectMany(root => root.FindAll<Fullscreen>()).OfType<T>());
}
