/*
 * Opens the overview, a LOD3System, over a small scene and checks what it shows and what it leaves
 * behind. The constructor tells the home location, registers for the area and sets up camera,
 * interface and gestures; each test then calls Load with a coordinate, after which
 * LOD3Map.Instance is there to turn tiles into places on the model. Pins and labels are attached
 * to the open overview and need some frames before their position or scale can be read.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;

public class OverviewTests : HomeGame
{
    readonly LOD3System overview = new();
    readonly InputHandlerManager gestures;
    readonly Camera sceneCamera = new();

    public OverviewTests()
    {
        var map = Stage.Instantiate(() => new MapSystem());
        // The home is told before the area listener is registered, so that the map already has a
        // place to listen at.
        Tell(("locations", Tuning.Map(("1", Tuning.Map(("type", "home"), ("area_type", "map_0"), ("x", 5), ("y", 5))))));
        map.RegisterAreaListener(() => { }, _ => { });
        Stage.Instantiate(() => new PopupSystem());
        var scene = new Scene { Children = [sceneCamera, new UISystem(), overview] };
        // The scene's gestures start with one handler, that of the overview's camera work. The
        // first test counts from there.
        gestures = scene.Object.Add(new InputHandlerManager { InputHandlersGOs = [overview.Camerawork.Object] });
        Stage.Instantiate(() => scene);
        Frames(1);
    }

    [Fact]
    public void It_opens_as_often_as_one_likes_and_leaves_everything_as_it_was()
    {
        using var log = Log.Capture();
        for (var i = 0; i < 2; i++)
        {
            overview.Load(new Coord(5, 5));
            // A second Load while open must change nothing, nor may TryClose after Close. A
            // handler added twice or left behind would show as a count other than 2 when open and
            // 1 when closed, at the latest in the second round.
            overview.Load(new Coord(5, 5));
            Assert.Equal((true, false, 2), (overview.IsLod3Active(), sceneCamera.Active, gestures.InputHandlers.Count));
            overview.Close();
            overview.TryClose();
            Assert.Equal((false, true, 1), (overview.IsLod3Active(), sceneCamera.Active, gestures.InputHandlers.Count));
        }
    }

    [Fact]
    public void A_place_on_the_model_is_that_of_its_tile()
    {
        overview.Load(new Coord(5, 5));
        var (map, size) = (LOD3Map.Instance!, DefinitionSystem.Instance.GetMapDefinition(MapSystem.Instance.MapType)!);
        var model = map.Bounds();
        // Tile (0, 0) is the model's lowest corner, put at height 0 whatever the model's own
        // lowest point is.
        Assert.Equal(model.Min with { Y = 0 }, map.GameCoordToWorldPos(default));
        var tile = new Coord(size.Width / 3, size.Height / 5);
        Assert.Equal(tile, map.WorldPosToGameCoord(map.GameCoordToWorldPos(tile)));
        // A point beyond the model is brought back to its border: 9 too far right gives Width
        // itself, not Width - 1, and 9 below the lower edge gives 0.
        Assert.Equal(new Coord(size.Width, 0), map.WorldPosToGameCoord(new Vector3(model.Max.X + 9, 0, model.Min.Z - 9)));
    }

    [Theory]
    [InlineData(9, 3, "base_guild")]
    [InlineData(3, 3, "war_depot")]
    public void Pins_of_places_close_together_stand_apart_and_still(int count, int inOnePlace, string kind)
    {
        overview.Load(new Coord(5, 5));
        var pins = Enumerable.Range(0, count).Select(i =>
        {
            // Whole division sets how many share a tile: nine pins by three stand at x 40, 41 and
            // 42, three pins by three all at 40. The second pin is of another kind, so that kinds
            // are mixed in one crowd.
            var pin = new PointOfInterestController(new Coord(40 + i / inOnePlace, 40), i == 1 ? "battle_convoy" : kind, () => { });
            pin.Target = LOD3Map.Instance!.GameCoordToWorldPos(pin.Location);
            pin.Attach(overview);
            return pin;
        }).ToList();
        Frames(2);
        var places = pins.ConvertAll(pin => pin.Position);
        // For two pins of equal width the centres must be at least 0.94 of a width apart, so they
        // may overlap by a trifle, and at most five widths, so that they stay near their places.
        Assert.All(pins, pin => Assert.All(pins.Where(other => other != pin), other =>
            Assert.InRange(Vector2.Distance(pin.Position, other.Position), (pin.Size.X + other.Size.X) * 0.47f, pin.Size.X * 5)));
        Frames(1);
        // Compared exactly: pushing the pins apart must come to rest, or they would tremble from
        // frame to frame.
        Assert.Equal(places, pins.ConvertAll(pin => pin.Position));
    }

    [Fact]
    public void What_got_its_name_while_the_overview_was_open_has_it_when_one_is_back()
    {
        sceneCamera.LookFrom(new(0, 50, -50), Vector3.Zero);
        overview.Load(new Coord(5, 5));
        var name = new MapLabel("Supply depot", Colour.White, level: 4);
        name.Attach(overview);
        Frames(2);
        // The label is hidden by a scale of zero while the overview is open, and must get its full
        // size back though it never was on the scene before.
        Assert.Equal(Vector2.Zero, name.Scale);
        overview.Close();
        Frames(2);
        Assert.Equal(Vector2.One, name.Scale);
    }

    [Fact]
    public void A_chosen_pin_rises_above_what_is_told_of_it_and_goes_back()
    {
        const float panel = 500;
        overview.Load(new Coord(5, 5));
        var pin = new PointOfInterestController(new Coord(5, 5), "base_guild", () => { });
        pin.Target = LOD3Map.Instance!.GameCoordToWorldPos(pin.Location);
        pin.Attach(overview);
        Frames(2);
        var before = pin.Position.Y;
        // Makes sure that the pin starts below the panel's edge; otherwise its rise would prove
        // nothing.
        Assert.True(before < panel);
        overview.ShowAbove(panel, pin);
        // The view glides, so it gets sixty frames to arrive, here and on the way back.
        Frames(60);
        Assert.True(pin.Position.Y > panel + pin.Size.Y / 2);
        overview.EndVisit();
        Frames(60);
        Assert.Equal(before, pin.Position.Y, 3f);
    }

    // Between both distances the picture doesn't flicker.
    [Fact]
    public void Details_come_nearer_than_they_go()
    {
        overview.Load(new Coord(5, 5));
        List<LOD3Map.MapDetailLevel> levels = [];
        // At 5.5 the level depends on where one comes from: still World on the way in from 6.1,
        // still Regional on the way out from 4.9.
        foreach (var zoom in new[] { 6.1f, 5.5f, 4.9f, 5.5f, 6.1f })
        {
            CameraControllerBase.ZoomEvent.Raise(zoom);
            levels.Add(LOD3Map.Instance!.DetailLevel);
        }
        const LOD3Map.MapDetailLevel far = LOD3Map.MapDetailLevel.World, near = LOD3Map.MapDetailLevel.Regional;
        Assert.Equal([far, far, near, near, far], levels);
    }

    sealed class Scene : Component;
}
