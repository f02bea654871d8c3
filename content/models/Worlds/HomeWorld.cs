namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// The world in which a base stands: its ground, streets and wall, what grows around it, and marks where buildings belong. The game
/// finds them by their names.
/// </summary>
sealed class HomeWorld(Land land)
{
    static readonly ConcurrentDictionary<string, Lazy<Solid>> finished = new();

    public static IEnumerable<Asset> Assets => Land.All.Select(land =>
        new Asset($"Models/Environments/LOD1_{land.Name}/World_Prefab_0", () => ModelWriter.Write(new HomeWorld(land).Build())));

    public Sketch Build()
    {
        var terrain = new Terrain(land);
        var world = new Part("");
        world.Add(terrain.Ground());
        world.Add(terrain.Water());
        world.Add(new Outskirts(land, Make).Build());
        world.Add(new Yards(land, Make).Build());
        world.Add(Marks("Buildings_Plots", HomeLayout.Plots));
        world.Add(Marks("InWorldUI", HomeLayout.Labels));
        world.Add(Marks("Crossings", HomeLayout.Crossings));
        var ways = world.Add(new Part("Ways"));
        foreach (var (model, points) in HomeLayout.Ways)
            ways.Add(Marks(model, points.Select((point, i) => ($"{i}", new Vector3(point.X, 0, point.Y)))));
        var roads = world.Add(new Part("Roads"));
        for (var stage = 1; stage <= Streets.Stages; stage++)
            roads.Add(new Streets(stage, land, Make).Build());
        var plates = world.Add(new Part("Buildings_BasePlates"));
        foreach (var (id, place) in HomeLayout.Plots)
        {
            if (!id.StartsWith("Gate", StringComparison.Ordinal))
                plates.Add(new Part(id.Replace("_", "_BasePlate_"), place)).Add(Lot());
        }
        return new Sketch(world);
    }

    /// <summary>A finished model in one piece, to be joined with others.</summary>
    static Solid Make(string name) => finished.GetOrAdd(name, _ => new Lazy<Solid>(() =>
    {
        var sketch = Recipes.All[name]();
        Daylight.Finish(sketch);
        return Flatten(sketch.Body, Matrix4x4.Identity);
    })).Value;

    static Solid Flatten(Part part, Matrix4x4 parent)
    {
        var place = part.Rest * parent;
        return part.Children.Aggregate(part.Solid.Through(place), (all, child) => all + Flatten(child, place));
    }

    static Part Marks(string name, IEnumerable<(string Name, Vector3 Place)> places)
    {
        var marks = new Part(name);
        foreach (var (mark, place) in places)
            marks.Add(new Part(mark, place));
        return marks;
    }

    /// <summary>Where a building may come one day: measured out, and otherwise left alone.</summary>
    Solid Lot()
    {
        var post = Box(0.12f, 0.75f, 0.12f, Wood.Dark(0.1f), 0) + Box(0.16f, 0.16f, 0.16f, Signal, 0).At(0, 0.6f, 0);
        return Site.Plates(10.6f, 10.6f, 2.6f, Engine.Colour.Mix(land.Yard, DarkConcrete, 0.35f), 0.16f).At(0, 0.03f, 0)
            + post.At(5.4f, 0, 5.4f).Around(4)
            + Beam(new(-5.4f, 0.55f, 5.4f), new(5.4f, 0.55f, 5.4f), 0.035f, Concrete.Light(0.4f)).Around(4);
    }
}
