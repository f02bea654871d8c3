/*
 * Sets up a scene with the systems for settings, sound, full screens, popups and both bars, and a
 * column of buttons to drive them. The column stays inactive until Begin runs, which also calls up
 * the two generic bars. The demo bars at the end animate themselves: AnimateIn and AnimateOut both
 * go through a Move method, which raises the matching completion event once the bar has arrived.
 * Each Move cancels earlier motion first, so a bar can be turned round halfway.
 */
namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>Full screens between the bars, bars that come and go, and the sounds of a battle.</summary>
public sealed class HudDemoScene : Component
{
    /// <summary>
    /// Both bar systems register their demo bar under this one key, so BarsDemo can call it at
    /// either edge.
    /// </summary>
    const string Demo = "demoHud";

    readonly Element controls;
    readonly Image ground;

    public HudDemoScene() => Children =
    [
        new FPSDisplayTemp(),
        new SettingsSystem(),
        new AudioSystem(),
        new SampleBase(Begin),
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem
        {
            HUDs = [new(TopHudSystem.genericHud, () => new GenericTopHudController()), new(Demo, () => new TopHudDemoHudController())],
        },
        new BottomHudSystem
        {
            HUDs =
            [
                new(BottomHudSystem.genericHud, () => new GenericBottomHudController()), new(Demo, () => new BottomHudDemoHUDController()),
            ],
        },
        new Canvas
        {
            Name = "Demo",
            Children =
            [
                ground = new Image(Plates.Screen) { Place = Place.Fill },
                new Column
                {
                    Children =
                    [
                        controls = new VerticalLayout
                        {
                            Place = Place.FillMiddle,
                            Size = new(-60, 0),
                            Spacing = 18,
                            Active = false,
                            Children =
                            [
                                new FullscreenSystemDemoController(),
                                new BarsDemo(
                                    "UPPER BAR",
                                    name => TopHudSystem.Instance.ShowHUD(name),
                                    () => TopHudSystem.Instance.HideCurrentHUD()),
                                new BarsDemo(
                                    "LOWER BAR",
                                    name => BottomHudSystem.Instance.ShowHUD(name),
                                    () => BottomHudSystem.Instance.HideCurrentHUD()),
                                new ActionButton(Tone.Grey) { Name = "Extra", Label = "Extra scene", Clicked = LoadExtraScene },
                                new AudioTestController(),
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    /// <summary>
    /// Handed to SampleBase as a callback and called nowhere else here. It looks up the bar systems
    /// through their Instance, so both must exist by the time it runs.
    /// </summary>
    void Begin()
    {
        controls.Active = true;
        TopHudSystem.Instance.ShowHUD(TopHudSystem.genericHud);
        BottomHudSystem.Instance.ShowHUD(BottomHudSystem.genericHud);
    }

    /// <summary>Another scene beside this one, whose own ground gives way.</summary>
    void LoadExtraScene()
    {
        // The ground doubles as the mark that the extra scene is loaded: the first click hides it
        // and adds a WorldScene, and later clicks end here instead of adding a second one.
        if (!ground.Active)
            return;
        ground.Active = false;
        AddChildren(new WorldScene());
    }

    /// <summary>Calls the bars of one edge by their names.</summary>
    sealed class BarsDemo : DemoPart
    {
        public BarsDemo(string title, Action<string> call, Action hide) : base(title) => AddChildren(Line(
            Button("Game", () => call(TopHudSystem.genericHud)), Button("Demo", () => call(Demo)), Button("Hide", hide)));
    }
}

sealed class FullscreenSystemDemoController : DemoPart
{
    public FullscreenSystemDemoController() : base("FULL SCREENS") =>
        AddChildren(Line(Button("Profile", ShowPlayerProfile), Button("Heroes", ShowHeroes)));

    /// <summary>
    /// Does nothing while there is no FullscreenSystem; without a local player the profile is
    /// opened with key 0.
    /// </summary>
    public static void ShowPlayerProfile() => FullscreenSystem.Instance?.ShowFullscreen(
        new PlayerProfileFullscreenController(), Manager.LocalPlayer?.Key ?? 0);

    public static void ShowHeroes() => FullscreenSystem.Instance?.ShowFullscreen(new HeroesFullscreenController(), null);
}

/// <summary>Two halves that come from both sides and swing into their places.</summary>
sealed class TopHudDemoHudController : TopHud
{
    /// <summary>
    /// Distance each half travels to leave. The left one goes from 10 to 10 - 220 = -210, which
    /// takes its width of 200 past the edge with 10 to spare.
    /// </summary>
    const float Way = 220;

    readonly Image left = new(Plates.Card) { Place = Place.TopLeft, Position = new(10, -10), Size = new(200, 80) };
    readonly Image right = new(Plates.Card) { Place = Place.TopRight, Position = new(-10, -10), Size = new(200, 80) };
    /// <summary>
    /// Current distance of both halves from their resting places: 0 is fully in, Way is fully out.
    /// Only the local Place function writes it, together with the positions, so the three stay in
    /// step.
    /// </summary>
    float away;

    public TopHudDemoHudController()
    {
        (Place, Height) = (Place.FillTop, Full);
        AddChildren(left, right);
    }

    public override void AnimateIn(bool skipAnimation) =>
        Move(0, skipAnimation ? 0 : AnimationDuration, Eases.OutElastic, OnAnimateInComplete);

    /// <summary>
    /// Leaves in 0.6 of the time that arriving takes.
    /// </summary>
    public override void AnimateOut(bool skipAnimation) =>
        Move(Way, skipAnimation ? 0 : AnimationDuration * 0.6f, Eases.In, OnAnimateOutComplete);

    /// <summary>
    /// Brings both halves to the given distance and raises the event on arrival, either at once or
    /// when the motion ends.
    /// </summary>
    void Move(float to, float time, Ease ease, Event<HudBar> completed)
    {
        // Without this, an arrival still under way would go on writing the same positions as the
        // departure that replaces it.
        Tweens.Cancel(this);
        // Reached when the animation is skipped, and also when AnimationDuration itself is 0. The
        // event is still raised, so a caller waiting for it is answered on both paths.
        if (time == 0)
        {
            Place(to);
            completed.Raise(this);
            return;
        }
        // Starts from the present distance, not from an end point: a bar sent away while at 100
        // runs from 100 to 220 without a jump.
        var motion = Tweens.Value(this, away, to, time, Place);
        (motion.Ease, motion.Completed) = (ease, () => completed.Raise(this));

        // Mirrors the halves: at distance 100 the left one stands at x = -90 and the right one at
        // x = 90. An elastic ease can overshoot below 0, which carries both a little inwards past
        // their resting places.
        void Place(float distance)
        {
            away = distance;
            (left.Position, right.Position) = (new(10 - distance, -10), new(distance - 10, -10));
        }
    }
}

/// <summary>Four parts that fall into their places one after the other, and leave in the other order.</summary>
sealed class BottomHudDemoHUDController : BottomHud
{
    const float Way = 350;

    /// <summary>
    /// Factors on AnimationDuration, one for each part from left to right. Arrivals grow, so the
    /// leftmost lands first; departures shrink, so the rightmost is gone first. Each array needs as
    /// many entries as there are parts.
    /// </summary>
    static readonly float[] arrivals = [0.7f, 0.9f, 1.1f, 1.3f], departures = [0.6f, 0.5f, 0.4f, 0.3f];

    /// <summary>
    /// The parts are 150 wide and 156 apart, at x = 10, 166, 322 and 478. They begin lowered by
    /// Way, at y = 10 - 350 = -340, so the first arrival has a way to go.
    /// </summary>
    readonly Image[] parts = [.. Enumerable.Range(0, 4).Select(place => new Image(Plates.Card)
    {
        Place = Place.BottomLeft, Position = new(10 + place * 156, 10 - Way), Size = new(150, 100),
    })];

    public BottomHudDemoHUDController()
    {
        (Place, Height) = (Place.FillBottom, 120);
        AddChildren(parts);
    }

    /// <summary>
    /// Part 3 has the longest arrival, 1.3, so its end is the end of the whole movement.
    /// </summary>
    public override void AnimateIn(bool skipAnimation) =>
        Move(10, skipAnimation, arrivals, Eases.OutBounce, last: 3, OnAnimateInComplete);

    /// <summary>
    /// Here part 0 takes longest, 0.6, and so reports the end. If the times are changed, last must
    /// still point to the longest one.
    /// </summary>
    public override void AnimateOut(bool skipAnimation) =>
        Move(10 - Way, skipAnimation, departures, Eases.InBack, last: 0, OnAnimateOutComplete);

    /// <summary>
    /// Moves the height of all parts to one value, each in its own time, and raises the event once
    /// for the whole bar.
    /// </summary>
    void Move(float to, bool skipAnimation, float[] times, Ease ease, int last, Event<HudBar> completed)
    {
        foreach (var (index, part) in parts.Index())
        {
            // Motions are tied to the single part, not to the bar, so each part has to be
            // cancelled by itself.
            Tweens.Cancel(part);
            if (skipAnimation)
            {
                // Only the height changes; the column that was set at construction is kept.
                part.Position = part.Position with { Y = to };
                continue;
            }
            var motion = Tweens.Value(
                part, part.Position.Y, to, AnimationDuration * times[index], height => part.Position = part.Position with { Y = height });
            motion.Ease = ease;
            if (index == last)
                motion.Completed = () => completed.Raise(this);
        }
        // Raised after the loop, so that all four parts are in place and the event comes once
        // instead of once per part.
        if (skipAnimation)
            completed.Raise(this);
    }
}
