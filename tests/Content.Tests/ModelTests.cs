/*
 * Checks models after a trip through their file format, and checks that the recipes offer what the
 * rest of the game asks of them by name. Read writes a Sketch with ModelWriter and parses the
 * bytes with ModelFile, so those tests see what a reader of the file gets. The roster tests go
 * through troops, heroes and buildings and look up each one's recipe by its Look.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;
using Building = Kelvarn.Content.Rules.Building;
using Heroes = Kelvarn.Content.Rules.Heroes;
using Troop = Kelvarn.Content.Rules.Troop;

public sealed class ModelTests
{
    [Fact]
    public void A_model_keeps_its_places_colours_and_movements_through_its_file()
    {
        var body = new Part("body");
        body.Add(Shapes.Box(2, 1, 4, Palette.Olive, 0).At(3, 0, 0), Shapes.Box(1, 1, 1, Palette.Side, 0).At(3, 1, 0));
        // Add returns the new part when it is given one, so this box belongs to the turret and
        // Rust doesn't show among the body's colours.
        body.Add(new Part("turret", new Vector3(3, 1, -1)) { Turned = 90 }).Add(Shapes.Box(1, 1, 1, Palette.Rust, 0));
        // Each key is a time followed by x, y and z, with turns in degrees.
        var aim = new Movement("aim", 2, loops: false)
            .Turn("body/turret", (0, 0, 0, 0), (2, 0, 90, 0))
            .Move("body", (0, 0, 0, 0), (2, 5, 0, 1))
            .Call(0.5f, "Locked", "left");
        var model = Read(new Sketch(body, aim));

        Assert.Equal(["body", "turret"], model.Groups.Select(group => group.Name));
        var mesh = model.Groups[0].Surfaces[0].Mesh;
        // Boxes stand on their position and are centred in x and z. The first covers x 2 to 4, y 0
        // to 1 and z -2 to 2; the second lies within that but reaches up to y 2.
        Assert.Equal((new Vector3(2, 0, -2), new Vector3(4, 2, 2)), (mesh.Bounds.Min, mesh.Bounds.Max));
        Assert.Equal([Palette.Olive, Palette.Side], mesh.Colours.Distinct());
        Assert.Equal(new Vector3(3, 1, -1), model.Groups[1].Position);
        // Turned to the right, what looked ahead looks along x.
        Assert.Equal(1, Vector3.Transform(Vector3.UnitZ, model.Groups[1].Rotation).X, 0.001f);

        var clip = Assert.Single(model.Clips);
        Assert.Equal(("aim", 2f, false), (clip.Name, clip.Length, clip.Loops));
        Assert.Equal([new ClipEvent(0.5f, "Locked", "left")], clip.Events);
        var turning = clip.Tracks.Single(track => track.Value == TrackValue.Rotation);
        // A track names its target by the path from the root, while the group's own name is only
        // "turret".
        Assert.Equal("body/turret", turning.Target);
        var ahead = Vector3.Transform(Vector3.UnitZ, MotionTrack.ToQuaternion(turning.At(1)));
        // After one of two seconds the turret has turned 45 of its 90 degrees, and the sine of 45
        // degrees is the root of 0.5. The body has likewise moved 2.5 of 5.
        Assert.Equal(MathF.Sqrt(0.5f), ahead.X, 0.001f);
        Assert.Equal(2.5f, clip.Tracks.Single(track => track.Value == TrackValue.Position).At(1).X);
    }

    /// <summary>
    /// Of names with an underscore only those ending in _1 or _30 are tried, which leaves out the
    /// levels between them.
    /// </summary>
    public static TheoryData<string> Names =>
        [.. Recipes.All.Keys.Where(name => !name.Contains('_')
            || name.EndsWith("_1", StringComparison.Ordinal) || name.EndsWith("_30", StringComparison.Ordinal))];

    /// <summary>Faces that look inwards vanish in the game, and a model without a floor under it floats.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_recipe_is_closed_and_stands_on_the_ground(string name)
    {
        var model = Read(Recipes.All[name]());
        Assert.InRange(model.Bounds.Min.Y, -0.45f, 0.1f);
        // Each triangle spans a tetrahedron with the origin, and a · (b × c) / 6 is its signed
        // volume. Over a closed mesh these add up to the volume inside: 1 for a unit cube, -1 if
        // its faces look inwards. Where the mesh stands makes no difference, so group positions
        // can be ignored.
        var volume = 0f;
        foreach (var mesh in model.Groups.SelectMany(group => group.Surfaces).Select(surface => surface.Mesh))
        {
            var corners = mesh.Triangles.Select(corner => mesh.Positions[corner]).ToArray();
            for (var i = 0; i < corners.Length; i += 3)
                volume += Vector3.Dot(corners[i], Vector3.Cross(corners[i + 1], corners[i + 2])) / 6;
        }
        Assert.True(volume >= 0);
    }

    /// <summary>Nothing happens when the game calls for a movement that a model lacks.</summary>
    [Fact]
    public void Every_fighter_can_do_what_battles_call_for()
    {
        string[] inArmour = ["Idle", "Aim", "Fire", "Hit", "Death"],
            onFoot = ["Idle", "Walk", "Aim", "Shoot", "Hit", "Death_1", "Death_2"];
        var troops = Troop.All.Select(troop => (troop.Look, Moves: troop.Body.Kind == "Biped" ? onFoot : inArmour));
        // The cast gives the collection a type, which a member of an anonymous type can't supply.
        var heroes = Heroes.All.Select(hero => (Look: hero.Ride, Moves: (string[])[.. inArmour, "SpecialIn", "SpecialOut"]));
        // Except leaves the movements that the recipe lacks; a recipe may have more than is asked
        // for.
        Assert.All(
            [.. troops, .. heroes, ("truck", ["Idle", "Walk", "Parked"])],
            fighter => Assert.Empty(fighter.Moves.Except(Recipes.All[fighter.Look]().Movements.Select(move => move.Clip.Name))));
    }

    [Fact]
    public void Every_upgrade_of_a_building_can_be_seen() => Assert.All(
        Building.All.Where(building => building.Name != "Gate").Select(building => building.Look).Distinct().AsParallel(),
        look =>
        {
            // Arrays compare by reference, so the bytes become text for Distinct to compare by
            // content.
            var looks = Enumerable.Range(1, Building.LastLevel)
                .Select(level => Convert.ToBase64String(ModelWriter.Write(Recipes.All[$"{look}_{level}"]())));
            // All levels must differ from one another, not just from the one before.
            Assert.Equal(Building.LastLevel, looks.Distinct().Count());
        });

    [Fact]
    public void A_wall_darkens_under_its_roof_and_what_nobody_sees_is_left_out()
    {
        // The roof is 7 wide on walls 4 wide, so it juts out 1.5 on each side, and its upper side
        // lies at 2.3. The rust box, from 0.5 to 1.5 high, is wholly inside.
        var hut = Shapes.Box(4, 2, 4, Palette.Concrete, 0) + Shapes.Box(7, 0.3f, 7, Palette.Roof, 0).At(0, 2, 0);
        var sketch = new Sketch(new Part("body").Add(hut, Shapes.Box(1, 1, 1, Palette.Rust, 0).At(0, 0.5f, 0)));
        Daylight.Finish(sketch);
        var faces = sketch.Body.Solid.Faces;
        // Four walls, four edges of the roof and its upper side; nothing of the box inside, nothing from below.
        Assert.Equal(9, faces.Count);
        var wall = faces.First(face => face.Colour == Palette.Concrete);
        var corners = wall.Corners.Index();
        // ColourAt takes the index of a corner, so each corner is paired with its index before the
        // lowest and highest are picked.
        var (low, high) = (corners.MinBy(corner => corner.Item.Y).Index, corners.MaxBy(corner => corner.Item.Y).Index);
        Assert.True(wall.ColourAt(high).G < wall.ColourAt(low).G);
        // Only the upper side lies wholly above 2.2, as the edges begin at 2. Nothing stands over
        // it, so it keeps its plain colour.
        Assert.Equal(Palette.Roof, faces.Single(face => face.Corners.All(corner => corner.Y > 2.2f)).ColourAt(0));
    }

    static Model Read(Sketch sketch) => ModelFile.Read("model", ModelWriter.Write(sketch));
}
