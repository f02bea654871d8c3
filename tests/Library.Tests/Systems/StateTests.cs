/*
 * Checks how the state system moves between scenes: when a transition starts, what it waits for,
 * and what sends the player back to the startup scene. The class is the driver and notes the
 * system's calls in heard, while each scene made from the template calls Enter when it starts,
 * which notes its name and may ask the preloader for callbacks. Tests hold a transition back
 * through isReady or by leaving those callbacks in asked unanswered, then run frames and compare
 * the list. Popups and the HUD are started before the state system.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Quorvel.App;
using XKCore;

public sealed class StateTests : InterfaceFixture, IStateSystemDriver
{
    static readonly SceneState startup = new("Startup"), world = new("World"), battle = new("Battle");

    readonly StateSystem system;
    readonly List<string> heard = [];
    readonly Log.Captured log = Log.Capture();
    /// <summary>
    /// The preloader's callbacks in the order in which scenes asked for them; the tests call them
    /// to say that something has arrived.
    /// </summary>
    readonly List<Action<string?>> asked = [];
    NetworkReachability network = NetworkReachability.ReachableViaLocalAreaNetwork;
    /// <summary>
    /// How many callbacks the next scene to start will ask for; Enter counts it down.
    /// </summary>
    int preloads;
    bool isReady = true;

    public StateTests()
    {
        Start(new PopupSystem(), new PopupSystemDriverDefault());
        Start(new HudSystem(), new HudSystemDriverDefault());
        // Network is a function and not a value, so a test can change the field later and the
        // system sees it at its next look.
        system = Start<StateSystem, IStateSystemDriver>(
            new StateSystem { Network = () => network, Templates = name => () => new Scene(Enter) { Name = name } }, this);
        Frames(1);
        // Drops what starting up has noted, so that each test's list begins with its own events.
        heard.Clear();
    }

    int IStateSystemDriver.ForceRestartTimeMinutes => 10;

    bool IStateSystemDriver.IsReadyForSceneTransition => isReady;

    SceneState IStateSystemDriver.StartupSceneState => startup;

    void IStateSystemDriver.ConfigureUI(Component loadingPrefab) => heard.Add(loadingPrefab.GetType().Name);

    void IStateSystemDriver.BeginSceneStateTransition() => heard.Add("begin");

    void IStateSystemDriver.EndSceneStateTransition() => heard.Add("end");

    void IStateSystemDriver.OnSceneStateChanged(SceneState oldState, SceneState newState) =>
        heard.Add($"from {oldState} to {newState}");

    void IStateSystemDriver.OnBackButtonClicked(SceneState currentSceneState) => heard.Add($"back from {currentSceneState}");

    void IStateSystemDriver.OnDisconnected() => heard.Add("disconnected");

    void IStateSystemDriver.OnReconnectStart() { }

    void IStateSystemDriver.OnReconnectComplete() { }

    [Fact]
    public void A_scene_is_shown_when_the_screen_is_covered_and_all_is_there_that_its_parts_asked_for()
    {
        (isReady, preloads) = (false, 2);
        system.LoadSceneState(world, () => heard.Add("shown"));
        // A load asked for while another is on its way is dropped together with its callback.
        system.LoadSceneState(battle, () => heard.Add("never"));
        Frames(3);
        // The driver is not ready yet, so the transition has begun but the new scene has not been
        // entered.
        Assert.Equal(["begin"], heard);
        isReady = true;
        Frames(3);
        asked[0]("art");
        Frames(3);
        Assert.Equal(["begin", "enter World"], heard);
        // Null is an answer too: the scene waits for the callback to be called, not for something
        // to be there.
        asked[1](null);
        Frames(2);
        Assert.Equal(["begin", "enter World", "end", "from Startup to World", "shown"], heard);
        Assert.Equal((world, startup), (system.CurrentSceneState, system.PreviousSceneState));
    }

    [Fact]
    public void What_never_comes_is_not_waited_for_for_ever_and_counts_for_no_other_scene()
    {
        preloads = 1;
        system.LoadSceneState(world);
        // The one callback stays unanswered for 32 seconds of frames, and the transition ends all
        // the same.
        Frames(32, 1);
        Assert.Equal(world, system.CurrentSceneState);
        system.LoadSceneState(battle);
        Frames(3);
        // This callback belongs to World, which is already shown. It must not count for Battle,
        // which still waits for its own.
        asked[0]("late");
        Frames(3);
        Assert.Equal(world, system.CurrentSceneState);
        asked[1]("art");
        Frames(3);
        Assert.Equal(battle, system.CurrentSceneState);
    }

    /// <summary>
    /// What matters is whether the package name contains tuning, wherever it stands in the name.
    /// </summary>
    [Theory]
    [InlineData("tuning", true)]
    [InlineData("atuning", true)]
    [InlineData("and-scriptableobject-tuning-ab", true)]
    [InlineData("models", false)]
    [InlineData("", false)]
    public void New_rules_lead_back_to_the_start_once_nothing_is_on_its_way(string package, bool restarts)
    {
        Manager.OnAssetUpdate.Raise(package);
        Assert.Empty(heard);
        system.LoadSceneState(world, () => heard.Add("shown"));
        // This time a load is under way. It is finished first, with its callback, and only then
        // does the system go back to the start.
        Manager.OnAssetUpdate.Raise(package);
        Frames(8);
        Assert.Contains("shown", heard);
        Assert.Equal(restarts ? startup : world, system.CurrentSceneState);

        system.LoadSceneState(startup);
        heard.Clear();
        Manager.OnAssetUpdate.Raise(package);
        Frames(8);
        // With a tuning package the startup scene is entered twice, once for the load and once for
        // the restart that waited for it; otherwise only the load enters it.
        Assert.Equal(restarts ? 2 : 1, heard.Count(each => each == "enter Startup"));
    }

    [Fact]
    public void A_restart_during_a_load_keeps_what_it_was_for()
    {
        system.LoadSceneState(world);
        system.Restart(true);
        // The weaker request comes last and must not take back the wish to reconnect.
        system.Restart(false);
        Frames(8);
        Assert.Equal((startup, true), (system.CurrentSceneState, system.RequiresReconnection));
        // On the way to the start there is nothing more to do.
        system.Restart(false);
        heard.Clear();
        system.Restart(true);
        Frames(8);
        // A single transition, although a second restart was asked for while the first was on its
        // way.
        Assert.Equal(["begin", "enter Startup", "end", "from Startup to Startup"], heard);
    }

    /// <summary>
    /// The limit is the driver's 10 minutes and is inclusive: 600 seconds restart, 599.999 do not.
    /// From the startup scene there is no restart, however long the absence.
    /// </summary>
    [Theory]
    [InlineData("World", 10 * 60, true)]
    [InlineData("World", 10 * 60 - 0.001, false)]
    [InlineData("Startup", 3600, false)]
    public void Whoever_was_away_for_long_begins_anew(string scene, double seconds, bool restarts)
    {
        system.LoadSceneState(new(scene));
        Frames(5);
        heard.Clear();
        Stage.Pause();
        Clock.Advance(seconds);
        Stage.Resume();
        // Nobody was away.
        Stage.Resume();
        Assert.Equal(restarts, system.CurrentSceneState != startup && IsLeaving());

        // The current state changes only at the end of a transition, so leaving is recognised by
        // the begin note, which needs a frame to appear.
        bool IsLeaving()
        {
            Frames(1);
            return heard.Contains("begin");
        }
    }

    [Fact]
    public void Only_another_kind_of_network_breaks_the_session()
    {
        system.LoadSceneState(world);
        Frames(5);
        heard.Clear();
        // The counts add up, since the list is not cleared in between. Losing the network and
        // getting the same kind back breaks nothing; going from local to carrier is the first
        // break and going back the second.
        foreach (var (next, times) in new[]
        {
            (NetworkReachability.NotReachable, 0),
            (NetworkReachability.ReachableViaLocalAreaNetwork, 0),
            (NetworkReachability.ReachableViaCarrierDataNetwork, 1),
            (NetworkReachability.ReachableViaLocalAreaNetwork, 2),
        })
        {
            network = next;
            Frames(2);
            Assert.Equal(times, heard.Count);
        }
    }

    [Fact]
    public void The_way_back_leads_through_the_popups()
    {
        PopupSystem.Instance.StandardPopup().SetPositiveButtonRaw("OK").Show();
        Frames(5);
        // The open popup takes the first press and closes, so the driver hears only of the second.
        Press(Key.Escape);
        Assert.Empty(heard);
        Assert.False(PopupSystem.Instance.IsShowingPopupOfAnyType());
        Press(Key.Escape);
        Assert.Equal(["back from Startup"], heard);
    }

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Keeps the order the systems need: initialise, then set the driver, then start, since
    /// starting already calls on the driver.
    /// </summary>
    T Start<T, TDriver>(T made, TDriver driver) where T : Component, IPersistSystem<TDriver>
    {
        Stage.Instantiate(() => made).Object.IsPersistent = true;
        made.InitSystem();
        made.SetDriver(driver);
        made.StartSystem();
        return made;
    }

    void Enter(string name)
    {
        heard.Add($"enter {name}");
        // Asks for as many callbacks as preloads says. The second condition gives Battle one of
        // its own when exactly one was asked for before it: with preloads at 0 and one entry in
        // asked, the loop runs once, asked grows to two and the loop ends.
        for (; preloads > 0 || asked.Count == 1 && name == "Battle"; preloads--)
            asked.Add(system.Preloader.GetPreloadCallback<string>(_ => { }));
    }

    sealed class Scene(Action<string> enter) : Component
    {
        protected override void Started() => enter(Name);
    }
}
