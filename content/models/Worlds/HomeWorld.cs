/*
 * Gathers the ground, water, plants, roads and empty lots of a base under one nameless root, and
 * Assets offers the result as a model for each Land. Build calls the other builders in turn and
 * takes the places from HomeLayout. Marks and Routes turn such places into Parts that hold only a
 * name and a position. Lot and the methods after it model what lies on a plot without a building,
 * chosen by the plot's index, so the same layout gives the same lots.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// The world in which a base stands: its ground, streets and wall, what grows around it, and marks where buildings belong. The
/// game finds them by their names.
/// </summary>
sealed class HomeWorld(Land land)
{
    /// <summary>
    /// The name is made while the list is walked, the model only when Make is called. Calling Make
    /// again builds and writes it anew.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets => Land.All.Select(land => (
        $"Models/Environments/LOD1_{land.Name}/World_Prefab_0",
        (Func<byte[]>)(() => ModelWriter.Write(new HomeWorld(land).Build()))));

    public Sketch Build()
    {
        var terrain = new Terrain(land);
        var world = new Part("");
        world.Add(terrain.Ground());
        world.Add(terrain.Water());
        world.Add(new Outskirts(land, Finished.Model).Build());
        world.Add(new Banks(land, Finished.Model).Build());
        world.Add(new Yards(land, Finished.Model).Build());
        world.Add(Marks("Buildings_Plots", HomeLayout.Plots));
        world.Add(Marks("InWorldUI", HomeLayout.Labels));
        world.Add(Marks("Crossings", HomeLayout.Crossings));
        world.Add(Marks("ParkingBays", HomeLayout.ParkingBays));
        world.Add(Marks("Platforms", HomeLayout.Platforms));
        var posts = world.Add(new Part("Posts"));
        // Layout points are flat: their Y becomes the world's Z, and the height is 0. Posts of the
        // same model share a name.
        foreach (var (model, place, turned) in HomeLayout.Posts)
            posts.Add(new Part(model, new(place.X, 0, place.Y)) { Turned = turned });
        world.Add(Routes("Ways", HomeLayout.Ways));
        world.Add(new Part("Boats")).Add(Marks("boat", Downstream()));
        world.Add(Routes("Patrols", HomeLayout.Patrols));
        world.Add(Routes("Rounds", HomeLayout.Rounds));
        world.Add(Routes("Paths", HomeLayout.Paths.Select((points, i) => ($"{i}", points))));
        var roads = world.Add(new Part("Roads"));
        for (var stage = 1; stage <= Streets.Stages; stage++)
            roads.Add(new Streets(stage, land, Finished.Model).Build());
        var plates = world.Add(new Part("Buildings_BasePlates"));
        // The index counts the Gate plots too, although they get no plate. Adding or moving a plot
        // in the layout therefore changes what lies on the plots after it.
        foreach (var (i, (id, place)) in HomeLayout.Plots.Index())
        {
            // The first two pieces of the id are joined anew: "A_3" gives "A_BasePlate_3", and
            // whatever follows a second underscore is dropped. An id without an underscore throws,
            // because the range asks for two pieces.
            if (!id.StartsWith("Gate", StringComparison.Ordinal))
                plates.Add(new Part(string.Join("_BasePlate_", id.Split('_')[..2]), place)).Add(Lot(i));
        }
        return new Sketch(world);
    }

    /// <summary>Up the river on its far side, and back before the jetties.</summary>
    static IEnumerable<(string Name, Vector3 Place)> Downstream()
    {
        float[] along = [.. Enumerable.Range(0, 24).Select(i => i * 9 - 80f)];
        // Points 0 to 23 run from z -80 to 127 on one side of the river's middle, points 24 to 47
        // come back on the other, so the numbers alone give the round. Both halves bend with
        // Terrain.River.
        return along.Select(z => (z, Side: 5.5f)).Concat(along.Reverse().Select(z => (z, Side: -0.5f)))
            .Select((spot, i) => ($"{i}", new Vector3(Terrain.River(spot.z) + spot.Side, Terrain.Surface - 0.35f, spot.z)));
    }

    /// <summary>Each with its points in their order.</summary>
    static Part Routes(string name, IEnumerable<(string Name, Vector2[] Points)> routes)
    {
        var all = new Part(name);
        foreach (var (route, points) in routes)
            all.Add(Marks(route, points.Select((point, i) => ($"{i}", new Vector3(point.X, 0, point.Y)))));
        return all;
    }

    static Part Marks(string name, IEnumerable<(string Name, Vector3 Place)> places)
    {
        var marks = new Part(name);
        foreach (var (mark, place) in places)
            marks.Add(new Part(mark, place));
        return marks;
    }

    /// <summary>Where a building may come one day: measured out, and more or less ready for it.</summary>
    Solid Lot(int number)
    {
        var post = Box(0.12f, 0.75f, 0.12f, Wood.Dark(0.1f), 0) + Box(0.16f, 0.16f, 0.16f, Signal, 0).At(0, 0.6f, 0);
        var earth = Engine.Colour.Mix(land.Yard, Wood, 0.2f);
        var trench = Box(7.5f, 0.03f, 0.5f, earth.Dark(0.4f), 0).At(0, 0.02f, 3.5f).Around(4)
            + Box(7.4f, 0.2f, 0.5f, earth, 0.08f).At(0, 0, 4.1f).Around(4);
        // The remainder picks the state, so it repeats every five plots: plot 7 gives 2, the
        // pipes, and plot 9 gives 4, the allotment. Corner post and beam share the offset 5.4,
        // without which they would not meet.
        return post.At(5.4f, 0, 5.4f).Around(4)
            + Beam(new(-5.4f, 0.55f, 5.4f), new(5.4f, 0.55f, 5.4f), 0.035f, Concrete.Light(0.4f)).Around(4)
            + (number % 5) switch
            {
                0 => trench + Timber().At(-1.6f, 0.04f, 0.6f) + Site.Crate(0.9f).At(1.8f, 0.04f, -1.2f),
                1 => Thicket(number),
                2 => Cylinder(4.1f, 0.02f, earth, 9).At(0, 0.02f, 0) + Pipes().At(-1, 0.04f, 1.2f)
                    + Site.Barrel(Rust).At(2, 0.04f, -1.6f) + Heap(earth.Dark(0.1f)).At(2.2f, 0.02f, 1.6f),
                3 => trench + Bricks().At(1.4f, 0.04f, 1) + Heap(land.Rock.Light(0.15f)).At(-1.5f, 0.02f, -0.6f),
                _ => Allotment(number),
            };
    }

    /// <summary>Nobody has cleared it yet.</summary>
    Solid Thicket(int seed)
    {
        var green = new Greenery(land);
        // Thickets come five numbers apart, so their shrubs use separate seeds, such as 1 to 3 and
        // 6 to 8. An empty land.Stones would throw here.
        return green.Shrub(seed).Scale(1.5f).At(-2.6f, 0, 1.8f)
            + green.Shrub(seed + 1).At(2.4f, 0, -2.2f)
            + green.Shrub(seed + 2).At(3, 0, 2.6f)
            + Finished.Model(land.Stones[0]).At(0.6f, 0, 0.8f)
            + Finished.Model(land.Stones[^1]).At(-2.2f, 0, -2.4f)
            + green.Pebbles(seed).At(1.2f, 0, -0.8f)
            + green.Tuft(seed).Row(3, x: 1.7f, z: 0.9f).At(0, 0, -3.4f);
    }

    /// <summary>Meanwhile the cook grows something there.</summary>
    Solid Allotment(int seed)
    {
        var green = new Greenery(land);
        var bed = Box(6.6f, 0.16f, 0.9f, Wood.Dark(0.5f), 0.06f);
        var beds = bed.Row(4, z: 1.8f);
        // The plants must hit the beds: (row - 1.5) * 1.8 gives -2.7, -0.9, 0.9 and 2.7, the
        // spacing used in Row above. At 0.14 they sink a little into beds 0.16 high.
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 7; i++)
                beds += (row % 2 == 0 ? Dome(0.28f, 0.34f, land.Leaves.Light(0.08f), 5, 2) : green.Tuft(seed + i).Scale(0.9f))
                    .At(i * 0.92f - 2.76f, 0.14f, (row - 1.5f) * 1.8f);
        }
        return beds.At(-0.6f, 0, 0)
            + Site.Barrel(Own.Dark(0.2f)).At(3.9f, 0, 2.4f)
            + Site.Crate(0.7f).Turn(y: 20).At(3.8f, 0, -1.6f);
    }

    static Solid Timber() =>
        Box(0.3f, 0.2f, 3.4f, Wood.Light(0.12f), 0.02f).Row(5, x: 0.34f)
        + Box(0.3f, 0.2f, 3.3f, Wood, 0.02f).Row(4, x: 0.34f).At(0, 0.21f, 0)
        + Box(0.3f, 0.2f, 3.4f, Wood.Light(0.18f), 0.02f).Row(2, x: 0.34f).Turn(y: 5).At(0.1f, 0.42f, 0);

    static Solid Bricks() =>
        Box(1.5f, 0.14f, 1.2f, Wood.Dark(0.2f), 0)
        + Box(1.4f, 0.8f, 1.1f, Rust.Light(0.06f), 0.03f).At(0, 0.14f, 0)
        + Box(0.7f, 0.3f, 1, Rust.Light(0.14f), 0.03f).At(0.2f, 0.94f, 0);

    /// <summary>
    /// The dark inner cylinder is 0.02 longer than the outer one, so its end stands clear of it and
    /// looks like the opening.
    /// </summary>
    static Solid Pipes() =>
        (Cylinder(0.34f, 3.4f, Concrete.Light(0.1f), 9) + Cylinder(0.24f, 3.42f, DarkSteel, 9))
            .Turn(x: 90).At(0, 0.34f, -1.7f).Row(3, x: 0.7f)
        + (Cylinder(0.34f, 3.4f, Concrete.Light(0.18f), 9) + Cylinder(0.24f, 3.42f, DarkSteel, 9))
            .Turn(x: 90).At(0, 0.94f, -1.7f).Row(2, x: 0.7f);

    static Solid Heap(Engine.Colour colour) =>
        Dome(1.5f, 0.95f, colour, 8, 3) + Dome(0.9f, 0.6f, colour.Light(0.06f), 7, 2).At(1.1f, 0, -0.6f);
}
