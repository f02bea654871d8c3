namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// No level of a building passes unseen: besides new storeys and towers, which come now and then, each one brings something to
/// the yard around it, to the next free place at the edge of its slab.
/// </summary>
sealed class Growth
{
    /// <summary>Looks at which a building is asked where its own parts will stand.</summary>
    static readonly int[] stages = [1, 6, 10, 14, 18, 22, 26, 30];

    static readonly Solid[] things =
    [
        Planter(), Site.Barrel(Rust).Scale(0.85f) + Site.Barrel(Olive).Scale(0.85f).At(0.6f, 0, 0.1f), Spotlight(),
        Site.Crate(0.75f) + Site.Crate(0.5f).Turn(y: 30).At(0, 0.6f, 0),
        Banner(), Generator(), Planter(), Antenna(), Boxes(), Spotlight(), Tank(), Banner(), Planter(), Panel(),
        Site.Barrel(Own.Dark(0.2f)).Scale(0.85f), Antenna(),
        Boxes(), Banner(), Spotlight(), Generator(), Planter(), Panel(), Tank(), Banner(), Antenna(), Boxes(), Planter(),
        Spotlight(), Banner(),
    ];

    readonly Func<int, Sketch> recipe;
    readonly Lazy<IReadOnlyList<Vector3>> places;

    public Growth(Func<int, Sketch> recipe) => (this.recipe, places) = (recipe, new Lazy<IReadOnlyList<Vector3>>(FindPlaces));

    public Sketch Build(int level)
    {
        var sketch = recipe(level);
        var count = places.Value.Count;
        for (var i = 0; i < Math.Min(level - 1, count); i++)
        {
            // Once every place is taken, the things there give way to larger ones.
            var round = (level - 2 - i) / count;
            sketch.Body.Add(things[(i + round * 3) % things.Length].Scale(1 + 0.14f * Math.Min(round, 3)).At(places.Value[i]));
        }
        return sketch;
    }

    /// <summary>Around the slab, wherever nothing stands at any level and nobody wants to go in or out.</summary>
    List<Vector3> FindPlaces()
    {
        var standing = stages.SelectMany(level => Boxes(recipe(level).Body, Matrix4x4.Identity)).ToList();
        var half = standing.Aggregate(Vector2.Zero, (all, box) => Vector2.Max(all, box.IsFloor ? box.To : all))
            - new Vector2(0.75f);
        var ring = new List<Vector2>();
        for (var x = -half.X; x <= half.X; x += 1.45f)
            ring.AddRange([new(x, -half.Y), new(-x, half.Y)]);
        for (var z = -half.Y + 1.45f; z < half.Y - 0.8f; z += 1.45f)
            ring.AddRange([new(half.X, z), new(-half.X, -z)]);
        return [.. ring
            .Where(place => place.Y > 0 || MathF.Abs(place.X) > 2)
            .Where(place => !standing.Exists(box => !box.IsFloor
                && place.X > box.From.X - 0.5f && place.X < box.To.X + 0.5f
                && place.Y > box.From.Y - 0.5f && place.Y < box.To.Y + 0.5f))
            // The front is seen best.
            .OrderBy(place => place.Y > -half.Y + 0.1f ? place.Y + 20 : MathF.Abs(place.X))
            .Select(place => new Vector3(place.X, Site.Floor, place.Y))];
    }

    static IEnumerable<(Vector2 From, Vector2 To, bool IsFloor)> Boxes(Part part, Matrix4x4 parent)
    {
        var place = part.Rest * parent;
        foreach (var face in part.Solid.Through(place).Faces)
        {
            var (from, to) = (new Vector2(99), new Vector2(-99));
            foreach (var corner in face.Corners)
                (from, to) = (Vector2.Min(from, new(corner.X, corner.Z)), Vector2.Max(to, new(corner.X, corner.Z)));
            // Under a roof or a crane there is room.
            if (face.Corners.Min(corner => corner.Y) < Site.Floor + 1.8f)
                yield return (from, to, face.Corners.Max(corner => corner.Y) < Site.Floor + 0.1f);
        }
        foreach (var box in part.Children.SelectMany(child => Boxes(child, place)))
            yield return box;
    }

    static Solid Planter() => Box(1, 0.4f, 0.6f, Concrete, 0.04f) + Dome(0.42f, 0.5f, Leaf.Light(0.1f), 6, 2).At(0, 0.36f, 0);

    static Solid Spotlight() =>
        Cylinder(0.05f, 2.6f, Steel.Dark(0.3f), 5)
        + Box(0.7f, 0.3f, 0.2f, DarkSteel, 0.03f).At(0, 2.5f, 0)
        + Box(0.6f, 0.2f, 0.04f, Signal.Light(0.65f), 0).At(0, 2.55f, -0.11f);

    static Solid Banner() =>
        Cylinder(0.05f, 3.6f, Steel.Light(0.2f), 5)
        + Beam(new(0, 3.5f, 0), new(0.75f, 3.5f, 0), 0.05f, Steel)
        + Box(0.62f, 1.8f, 0.04f, Side, 0).At(0.4f, 1.65f, 0);

    static Solid Generator() =>
        Box(1.1f, 0.8f, 0.7f, Olive, 0.05f)
        + Box(0.5f, 0.4f, 0.72f, DarkSteel, 0).At(-0.2f, 0.2f, 0)
        + Cylinder(0.06f, 0.4f, Steel, 5).At(0.4f, 0.8f, 0);

    static Solid Antenna() =>
        Cylinder(0.04f, 3.2f, DarkSteel, 4)
        + Box(0.8f, 0.04f, 0.04f, DarkSteel, 0).Row(3, y: 0.3f).At(0, 2.6f, 0)
        + Box(0.5f, 0.5f, 0.4f, Steel, 0.03f);

    static Solid Boxes() =>
        Box(1, 0.35f, 0.6f, Olive.Dark(0.1f), 0.03f)
        + Box(0.9f, 0.35f, 0.55f, Olive, 0.03f).Turn(y: 8).At(0, 0.35f, 0)
        + Box(0.3f, 0.06f, 0.57f, Signal, 0).Turn(y: 8).At(0, 0.5f, 0);

    static Solid Tank() =>
        Cylinder(0.42f, 1.3f, Steel.Light(0.15f), 9, chamfer: 0.08f) + Cylinder(0.44f, 0.16f, Rust, 9).At(0, 0.5f, 0);

    static Solid Panel() =>
        Box(1.1f, 0.06f, 0.8f, Own.Dark(0.5f), 0).Turn(x: 25).At(0, 0.5f, 0) + Box(0.08f, 0.5f, 0.08f, Steel, 0);
}
