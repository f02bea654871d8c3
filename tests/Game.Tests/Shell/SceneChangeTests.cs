/*
 * Checks how StateSystem leads from one scene to the next: queued requests, what closes on the
 * way, scenes that fail and items that never get ready. The constructor sets up the systems and
 * enters LOD1, and tests swap in scenes of their own through a dictionary. Go requests a scene and
 * waits until loading is over.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>The way from one scene to the next.</summary>
public sealed class SceneChangeTests : ScreenFixture
{
    /// <summary>
    /// Looked up at the moment a scene is built, so a test can still add an entry after the
    /// constructor; scenes without one are an empty Holder.
    /// </summary>
    readonly Dictionary<SceneState, Func<Component>> scenes = [];
    readonly List<string> told = [];
    readonly StateSystem state;

    public SceneChangeTests()
    {
        Stage.Instantiate(() => new Holder
        {
            Children =
            [
                new DefinitionSystem(),
                new PlayerSystem(),
                new AudioSystem(),
                new DialogSystem(),
                new TutorialSystem(),
                new GameContextSystem(),
                new TopHudSystem(),
                new BottomHudSystem(),
            ],
        });
        state = Stage.Instantiate(() => new StateSystem
        {
            Templates = target => scenes.GetValueOrDefault(target) ?? (() => new Holder()),
        });
        // Marks the systems as persistent before the first change of scene, so that they outlast
        // it.
        foreach (var root in Stage.Roots)
            root.IsPersistent = true;
        // Subscribed before the first Go, so the list starts with "LOD1" in each test.
        state.SceneStateChanged.Subscribe(this, scene => told.Add(scene.ToString()));
        Go(SceneState.LOD1);
    }

    [Fact]
    public void A_scene_asked_for_while_another_is_on_its_way_follows_it()
    {
        state.LoadScene(SceneState.LOD2, () => told.Add("the map"));
        Frames(1);
        // LOD2 is already on its way, so this joins that load: the scene is announced once and
        // both callbacks run in the order of the calls. LOD1 follows after them.
        state.LoadScene(SceneState.LOD2, () => told.Add("a place on it"));
        state.LoadScene(SceneState.LOD1, () => told.Add("home"));
        Arrive();
        Assert.Equal(["LOD1", "LOD2", "the map", "a place on it", "LOD1", "home"], told);
    }

    [Fact]
    public void All_that_was_open_closes_with_its_scene_but_for_what_the_system_has_to_say()
    {
        // Neither this screen nor the second note lets itself be dismissed, yet a change of scene
        // closes them. The system's popup stays, although it can't be left either.
        Fullscreens.ShowFullscreen(new Stubborn());
        Note[] notes = [Open(new Note()), Open(new Note { CanBeLeft = false }), Open(new Note())];
        var system = Popups.ShowSystemPopup(new Note { CanBeLeft = false });
        Go(SceneState.LOD2);
        Assert.All(notes, note => Assert.False(note.IsAlive));
        Assert.False(Fullscreens.IsShowingFullscreen);
        Assert.True(system.IsOpen);
    }

    [Theory]
    [InlineData(SceneState.LOD2, false)]
    [InlineData(SceneState.LOD1, true)]
    public void From_a_scene_that_fails_the_way_leads_home_or_where_that_fails_to_a_new_start(SceneState failing, bool isTold)
    {
        // Starts from the scene that doesn't fail. If LOD2 breaks, the way leads back to LOD1
        // without a word; if LOD1 itself breaks, the state stays at LOD2 and a popup tells the
        // player.
        Go(isTold ? SceneState.LOD2 : SceneState.LOD1);
        scenes[failing] = () => throw new InvalidOperationException("no ground");
        using var log = Log.Capture();
        Go(failing);
        Assert.Contains(log.Lines, line => line.Message.Contains("no ground"));
        Assert.Equal(isTold ? SceneState.LOD2 : SceneState.LOD1, state.CurrentSceneState);
        Assert.Equal(isTold, Popups.IsShowingPopup(PopupType.Generic));
        // The loading canvas must be off after a failure too, or it would stay over the game.
        Assert.False(Stage.Roots.SelectMany(root => root.FindAll<Canvas>()).Single(canvas => canvas.Name == "Loading").Enabled);
    }

    [Fact]
    public void What_never_gets_ready_in_a_scene_is_named_and_passed_over()
    {
        // One item reports and one never does. The scene is entered all the same, and a single log
        // line names the silent one.
        scenes[SceneState.LOD2] = () => new Holder { Children = [new Ready(true), new Ready(false)] };
        using var log = Log.Capture();
        Go(SceneState.LOD2);
        Assert.Equal(SceneState.LOD2, state.CurrentSceneState);
        Assert.Single(log.Lines, line => line.Message.Contains(nameof(Ready)));
    }

    void Go(SceneState target)
    {
        state.LoadScene(target);
        Arrive();
    }

    /// <summary>
    /// Gives loading at most 60 steps of one second, so a load that hangs fails the check below
    /// instead of blocking the run.
    /// </summary>
    void Arrive()
    {
        for (var seconds = 0; state.Loading && seconds < 60; seconds++)
            Wait(1);
        Assert.False(state.Loading);
        Wait(Arrival);
    }

    /// <summary>
    /// With false it announces a preload but never calls back, like an item that is stuck.
    /// </summary>
    sealed class Ready(bool reports) : Component, ISceneItem
    {
        public bool HasPreload => true;

        public void StartPreload(Action completed)
        {
            if (reports)
                completed();
        }
    }

    sealed class Stubborn : Fullscreen
    {
        public override bool CanDismiss() => false;
    }
}
