namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.UI;
using Quorvel.App;
using Area = Kelvarn.Engine.Area;

/// <summary>What the player sees of his base while it grows.</summary>
public sealed class HomeViewTests : HomeGame
{
    readonly LOD1Controller home = new();
    readonly Part world = new("World")
    {
        Children =
        [
            new Part("Buildings_Plots")
            {
                Children = [new Part("field_1"), new Part("yard_1"), new Part("moat_1"), new Part("field")],
            },
            new Part("Buildings_BasePlates") { Children = [new Part("field_BasePlate_1"), new Part("yard_BasePlate_1")] },
            new Part("Roads") { Children = [new Part("path"), new Part("street"), new Part("track")] },
        ],
    };

    public HomeViewTests()
    {
        Register("Models/Environments/LOD1_Grasslands/World_Prefab_0", () => world);
        foreach (var path in new[] { "Buildings_LOD1/pump", "Buildings_LOD1/pumps" })
            Register($"Models/{path}/Building_Prefab_0", () => new Part(path));
        Register("Models/Scaffolding/poles/Building_Prefab_0", () =>
        {
            var poles = new Part("poles");
            poles.Object.Add(new Animator([new MotionClip("Building", 5) { Loops = true }, new MotionClip("Outro", 0.5f)]));
            return poles;
        });
        Register("FX/Selection/Plot/frame", () => new Part("frame"));
        Stage.Instantiate(() => new Part("Scene") { Children = [new UISystem(), new AudioSystem(), home] });
        Until(() => Find("pump") is not null);
    }

    [Fact]
    public void A_base_whose_ground_can_not_be_had_says_so_and_tries_again()
    {
        using var log = Log.Capture();
        Stage.Instantiate(() => new PopupSystem());
        Quorvel.App.Assets.Instance.Release();
        Game.Set(new Engine.Assets("nowhere"));
        var desert = Stage.Instantiate(() => new LOD1Controller { FeatureZone = "desert" });
        Until(() => PopupSystem.Instance.IsShowingPopup(PopupType.Generic));
        Register("Models/Environments/LOD1_Desert/World_Prefab_0", () => new Part("Sand"));
        Stage.Roots.SelectMany(root => root.FindAll<GenericPopupController>()).Single().OkCallback!();
        Until(() => desert.Object.FindAll<Part>().Any(part => part.Kind == "Sand"));
    }

    [Fact]
    public void A_tap_on_the_label_of_a_building_is_one_on_the_building()
    {
        var camera = Stage.Instantiate(() => new Camera());
        camera.LookFrom(new(0, 60, -60), Vector3.Zero);
        Frames(3, seconds: 0.25);
        var label = Below<WorldBuildingInfoController>()!.Object;
        var text = label.FindAll<Label>().Last();
        var place = camera.PointOf(Vector3.Transform(new(text.Box.Area.Center, 0), text.Object.World));
        var touched = camera.Raycast(new(place.X, place.Y), Colliders.EveryLayer)!.Value.Object;
        Assert.Same(label, touched.Parent);
        Assert.Same(label.FindAbove<PlotController>(), touched.FindAbove<PlotController>());
    }

    [Fact]
    public void Signs_that_would_cover_each_other_hang_one_above_the_other()
    {
        Stage.Instantiate(() => new Camera()).LookFrom(new(0, 0, -50), Vector3.Zero);
        var room = Stage.Instantiate(() => new SignRoom());
        Paper bar = new(SignRank.Bar, new(0, 0, 0)), behind = new(SignRank.Label, new(3, 0.5f, 10)),
            further = new(SignRank.Label, new(-2, 2, 10)), aside = new(SignRank.Label, new(30, 0, 0));
        foreach (var sign in new[] { further, behind, aside, bar })
            room.Add(sign);
        Frames(60);
        Assert.True(behind.Low > bar.High);
        Assert.True(further.Low > behind.High);
        Assert.Equal((0, 0), (bar.Raised, aside.Raised));
    }

    [Fact]
    public void Icons_that_a_note_would_cover_hang_beside_it_and_cover_neither_each_other_nor_a_bar()
    {
        Stage.Instantiate(() => new Camera()).LookFrom(new(0, 0, -50), Vector3.Zero);
        var note = new Image { Place = Place.Center, Size = new(460, 120) };
        Stage.Instantiate(() => new Canvas { Children = [note] });
        HudRoom.Current.Add(note);
        var room = Stage.Instantiate(() => new SignRoom());
        room.Add(new Paper(SignRank.Bar, new(0, -5, 0)));
        var icons = Enumerable.Range(-1, 3).Select(i => new MapSign("gift", Tone.Amber) { Target = new(i * 2, -2, 0) }).ToList();
        foreach (var icon in icons)
        {
            icon.Attach(room);
            room.Add(icon);
        }
        Frames(90);
        var eye = Camera.Main!;
        var (low, high) = (eye.PointOf(new(-3, -6, 0)), eye.PointOf(new(3, -4, 0)));
        List<Area> taken = [AreaOf(note), new(new(low.X, low.Y), new(high.X, high.Y))];
        foreach (var icon in icons)
        {
            var area = AreaOf(icon).Inside(new Edges(1));
            Assert.DoesNotContain(taken, other => other.Overlaps(area));
            taken.Add(area);
        }

        static Area AreaOf(Element part)
        {
            var corners = new Vector3[4];
            part.Box.GetCorners(corners);
            return new(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
        }
    }

    [Fact]
    public void A_building_is_raised_behind_scaffolding_until_a_tap_takes_its_new_level()
    {
        var refinery = Player.PlayerHomebase.PlayerBuildingsByType["OilRefinery"][0].InstanceId;
        Assert.Equal("ok", Ask((done, failed) => Requests.UpgradeBuilding(refinery, done, failed)));
        Frames(3, seconds: 0.25);
        Until(() => Find("poles") is not null);
        // Little enough is left to finish it for nothing.
        Assert.Equal(["Complete"], Below<ProgressBarController>()!.Object.FindAll<Button>().Select(button => button.Name));

        Clock.Advance(60);
        Frames(3, seconds: 0.25);
        Assert.Null(Below<ProgressBarController>());
        // It takes its time to be taken down.
        Assert.NotNull(Find("poles"));
        Frames(10);
        Assert.Null(Find("poles"));
        Assert.NotNull(Below<ReadyToCompleteMarker>());
        Assert.NotNull(Find("pump"));

        home.GetPlotByPlotId("field_1")!.OnClick();
        Until(() => Player.PlayerHomebase.PlayerBuildingsByInstance[refinery].Level == 2);
        Frames(3, seconds: 0.25);
        Until(() => Find("pumps") is not null);
        Assert.Null(Find("pump"));
        Assert.Null(Below<ReadyToCompleteMarker>());
    }

    [Fact]
    public void A_research_at_an_undefended_gate_shows_its_time_until_it_is_done_and_the_next_takes_its_place()
    {
        Tell(("buildings", Buildings(("a", "Gate", 1, "yard_1"))));
        Research("pumps_1");
        Assert.Equal((1, 0), CountShown());
        // No alliance could help.
        Assert.Equal(["SpeedUp"], Below<ResearchProgressBarController>()!.Object.FindAll<Button>().Select(button => button.Name));

        Clock.Advance(601);
        Frames(3, seconds: 0.25);
        Assert.Equal((0, 1), CountShown());

        Research("pumps_2");
        Assert.Equal((1, 0), CountShown());

        Tell(("research_queue", Tuning.Map()));
        Frames(3, seconds: 0.25);
        Assert.Equal((0, 0), CountShown());

        void Research(string skill)
        {
            var now = Manager.ServerNowUtc;
            var state = Tuning.Map(
                ("id", "a"), ("name", "Researching"),
                ("initial_time", now), ("final_time", now + 600_000), ("duration", 600_000L));
            var research = Tuning.Map(("tree_key", "t"), ("skill_key", skill), ("state", state));
            Tell(("research_queue", Tuning.Map(("a", research))));
            Frames(3, seconds: 0.25);
        }

        (int Bars, int Icons) CountShown() => (
            home.Object.FindAll<ResearchProgressBarController>().Count,
            MainCanvas.Instance.Object.FindAll<ResearchReadyToCompleteController>().Count);
    }

    [Fact]
    public void Allies_are_asked_once_for_what_takes_long()
    {
        Tell(("guildName", "a"), ("buildings", Buildings(("1", "CommandCenter", 1, "field_1"))));
        // So little is left that it can be finished for nothing.
        Assert.Equal("Complete", ButtonWith(secondsLeft: 119));
        Assert.Equal("Help", ButtonWith(secondsLeft: 122));

        var asked = Tuning.Map(
            ("request_type", "construction"), ("final_time", Manager.ServerNowUtc + 600_000),
            ("action_key", "Another_1"), ("action_id", 2L));
        Tell(("help_requests", Tuning.Map(("active", Tuning.Map(("7", asked))))));
        Assert.Equal("SpeedUp", ButtonWith(secondsLeft: 122));

        string ButtonWith(int secondsLeft)
        {
            var now = Manager.ServerNowUtc;
            Tell(("upgrade_queue", Tuning.Map(("1", Tuning.Map(("state", Tuning.Map(
                ("id", "1"), ("name", "Upgrading"), ("initial_time", now),
                ("final_time", now + secondsLeft * 1000), ("duration", 600_000L))))))));
            Frames(3, seconds: 0.1);
            return Below<ProgressBarController>()!.Object.FindAll<Button>().Single().Name;
        }
    }

    [Fact]
    public void The_command_centre_paves_the_streets_and_opens_plots()
    {
        Assert.Equal(["yard_BasePlate_1"], Shown("Buildings_BasePlates"));
        // Of equal ones the first in the table.
        Assert.Equal(["track"], Shown("Roads"));
        Assert.Null(Find("frame"));

        Tell(("buildings", Buildings(("a", "CommandCenter", 2, "center_1"))));
        Until(() => Find("frame") is not null);
        Assert.Equal(["street"], Shown("Roads"));

        Tell(("buildings", Buildings(("a", "CommandCenter", 2, "center_1"), ("b", "Barracks", 1, "yard_1"))));
        Frames(2);
        Assert.Null(Find("frame"));
        Assert.Empty(Shown("Buildings_BasePlates"));
        Assert.Equal("Barracks", home.GetBuildingControllerByPlotId("yard_1")!.GetPlayerBuildingInstance()!.Type);
    }

    static object Buildings(params (string Id, string Type, int Level, string Plot)[] buildings) => Tuning.Map(
        [.. buildings.Select(each => (each.Id, (object?)Tuning.Map(
            ("instance_id", each.Id), ("type", each.Type), ("level", each.Level), ("plot_id", each.Plot))))]);

    static void Register(string path, Func<Component> make) => Engine.Assets.Current.Register(path, make);

    string[] Shown(string group) =>
        [.. world.Object.FindChild(group)!.Children.Where(part => part.IsActive).Select(part => part.Name)];

    T? Below<T>() where T : class => home.Object.FindBelow<T>();

    /// <summary>What was made of a registered thing.</summary>
    Part? Find(string kind) => home.Object.FindAll<Part>().Find(part => part.Kind.EndsWith(kind, StringComparison.Ordinal));

    sealed class Part : Component
    {
        public Part(string kind) => Name = Kind = kind;

        public string Kind { get; }
    }

    /// <summary>Six metres wide and two high, seen from 50 metres before the origin.</summary>
    sealed record Paper(SignRank Rank, Vector3 Place) : IBaseSign
    {
        public bool IsAlive => true;

        public (Vector3 Middle, Vector2 Size) Room => (Place, new(6, 2));

        public float Raised { get; set; }

        public float Low => (Place.Y + Raised - 1) / (Place.Z + 50);

        public float High => (Place.Y + Raised + 1) / (Place.Z + 50);
    }
}
