/*
 * Builds the land of a campaign from its missions and sites. The constructor lays the road as a
 * row of points, and ground, track, marks and plants are all placed by it. Solids then makes the
 * fixed pieces, and Grow strews plants over what is left free. River, FromRoad and Height are the
 * common measure: the ground takes its corners from Height and the plants their footing, so a
 * change there moves both.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>The land of a campaign: a road from the south to the north, fields where it begins, a river, and cliffs where it ends.</summary>
sealed class Valley
{
    const float Cell = 2.2f, Surface = -0.75f;

    /// <summary>Of the road from one bend to the next.</summary>
    const int Steps = 14;

    /// <summary>Crops behind fences: their middle, width, depth and how they are turned.</summary>
    static readonly (float X, float Z, float Width, float Depth, float Turned)[] fields =
        [(-1.5f, 29.6f, 7.6f, 3.6f, -14), (-8.4f, 30.4f, 4.6f, 4.2f, -14), (18.5f, 25, 4.5f, 5, 12), (3, 16.5f, 6, 2.6f, 8)];

    readonly Land land;
    readonly Vector2[] missions;
    /// <summary>
    /// Holds at least the (0, 89) that the constructor adds, so Min in Height never meets an empty
    /// list. A site with Y over 85 counts as a large one: it keeps plants 13 away instead of 4.8.
    /// </summary>
    readonly Vector2[] sites;
    /// <summary>
    /// Holds Steps points for each span. Mission k, counted from 0, is at (k + 1) * Steps, so the
    /// first one is point 14; Road and Marks count on that.
    /// </summary>
    readonly List<Vector2> road = [];

    /// <param name="missions">Where the road leads through.</param>
    /// <param name="sites">Level ground for what stands beside it.</param>
    public Valley(Land land, Vector2[] missions, Vector2[] sites)
    {
        (this.land, this.missions, this.sites) = (land, missions, [.. sites, new(0, 89)]);
        // The curve between two bends also needs the one before and the one after, so the first
        // and the last here only shape the road and are not on it. With no missions there is still
        // one span, from (-13, 8) towards (0, 84).
        Vector2[] bends = [new(-12, -12), new(-13, 8), .. missions, new(0, 84), new(0, 90)];
        for (var i = 1; i + 2 < bends.Length; i++)
        {
            // Stops at 13/14, since 14/14 would be the first point of the next span and the bend
            // would be in the road twice.
            for (var step = 0; step < Steps; step++)
                road.Add(Bends.Between(bends[i - 1], bends[i], bends[i + 1], bends[i + 2], step / (float)Steps));
        }
    }

    /// <summary>A stretch of the way.</summary>
    /// <param name="Growth">The models of what grows there.</param>
    public sealed record Belt(Colour Ground, Colour Rock, string[] Growth);

    /// <summary>
    /// The belts follow each other from low Z to high Z. Their borders are set twice, in Grow for
    /// the plants and in Facet for the colours, so a border that moves has to move in both.
    /// </summary>
    public sealed record Land(Belt Near, Belt Middle, Belt Far)
    {
        public IEnumerable<string> Growth => Near.Growth.Concat(Middle.Growth).Concat(Far.Growth).Distinct();
    }

    public IEnumerable<Solid> Solids => [Ground(), Water(), Road(), Marks(), Fields()];

    /// <summary>
    /// Runs only while it is read. It needs a model for each name it picks, or the lookup throws,
    /// and no belt it reaches may have an empty Growth, as the remainder by its length would fail.
    /// </summary>
    public IEnumerable<Prop> Grow(Dictionary<string, Func<Sketch>> models)
    {
        for (var i = 0; i < 2600; i++)
        {
            // Spreads X over -40 to 40 and Y over -6 to 118. Even numbers serve X and odd ones Y,
            // so no number is used twice.
            var place = new Vector2(Random(i * 2) * 40, 56 + Random(i * 2 + 1) * 62);
            if (!IsFree(place) || (Noise.Waves(new(place.X + 20, place.Y + 5), 9) < -0.12f && i % 9 != 0))
                continue;
            var bend = Noise.Waves(new(place.X, place.Y), 9) * 4;
            var (belt, thin) = place.Y > 67 + bend ? (land.Far, 3) : place.Y > 52 + bend ? (land.Middle, 3) : (land.Near, 1);
            if (i % thin > 0)
                continue;
            // In the thinned belts only i = 0, 3, 6 and so on get here, and a third of that is 0,
            // 1, 2, which goes through all the names. Taken from i itself, a belt with three names
            // would show the first one every time.
            var name = belt.Growth[i / 3 % belt.Growth.Length];
            var size = name.StartsWith("rock", StringComparison.Ordinal) ? 0.8f : 0.66f;
            // Sunk by 0.1, as the ground is made of flat facets between its corners and can lie a
            // little below Height.
            yield return new(models[name], place.X, place.Y, size * (1 + 0.2f * Noise.At(i, 7)), i * 37) { Y = Height(place.X, place.Y) - 0.1f };
        }
    }

    /// <summary>The middle of the river.</summary>
    static float River(float x) => 46.8f + 2.6f * MathF.Sin(x * 0.13f + 0.6f) + 0.9f * MathF.Sin(x * 0.31f);

    /// <summary>
    /// A scrambled but repeatable value from -1 to 1: the same number gives the same result on
    /// every run. The low 16 bits, 0 to 65535, are divided by 32767.5 and lowered by 1. Random(0)
    /// stays 0 through every mixing step and so gives -1.
    /// </summary>
    static float Random(int number)
    {
        var mixed = (uint)number * 2654435769u;
        mixed = (mixed ^ mixed >> 15) * 2246822519u;
        mixed = (mixed ^ mixed >> 13) * 3266489917u;
        return ((mixed ^ mixed >> 16) & 0xFFFF) / 32767.5f - 1;
    }

    bool IsFree(Vector2 place) =>
        FromRoad(place.X, place.Y) > 3.4f && MathF.Abs(place.Y - River(place.X)) > 5.6f
        && missions.All(mission => Vector2.Distance(mission, place) > 4.2f)
        && sites.All(site => Vector2.Distance(site, place) > (site.Y > 85 ? 13 : 4.8f))
        && fields.All(field => MathF.Abs(place.X - field.X) > field.Width / 2 + 0.9f || MathF.Abs(place.Y - field.Z) > field.Depth / 2 + 0.9f);

    /// <summary>
    /// Measures to the nearest point of the road, not to the line between two, so fewer Steps would
    /// make it coarser midway. Squares are compared, and one root is taken at the end.
    /// </summary>
    float FromRoad(float x, float z)
    {
        var best = float.MaxValue;
        foreach (var place in road)
            best = MathF.Min(best, Vector2.DistanceSquared(place, new(x, z)));
        return MathF.Sqrt(best);
    }

    /// <summary>Level where people live and drive, hilly beyond, and steep at both sides where the valley ends.</summary>
    float Height(float x, float z)
    {
        var river = MathF.Abs(z - River(x));
        // The bed goes before all else, so a road or site here cannot lift it. The argument of the
        // dip is down to 0 at 4.8 from the middle, and the factor that ends the last line starts
        // from 0 at 6, so the two meet level.
        if (river < 6)
            return -2.2f * Noise.Smooth(1 - (river - 1.6f) / 3.2f);
        var away = MathF.Min(FromRoad(x, z), sites.Min(site => Vector2.Distance(site, new(x, z)) - (site.Y > 85 ? 8 : 0)));
        // Takes Width / 2 - 2.5 off the distance, so the side edge of a field counts as 2.5 away,
        // which is less than the 4.5 where hills begin.
        away = MathF.Min(away, fields.Min(field => Vector2.Distance(new(field.X, field.Z), new(x, z)) - field.Width / 2 + 2.5f));
        var hills = 3.2f + Noise.Waves(new(x, z), 11) * 3.6f + Noise.Waves(new(x + 50, z), 5) * 1.1f;
        var wild = Noise.Smooth((z - 54) / 26);
        // The sides begin to rise at 15 from the middle in the south, but at 11 where wild is 1,
        // at Z 80. They need 12 more to reach their full height.
        var walls = Noise.Smooth((MathF.Abs(x) - 15 + wild * 4) / 12) * (6 + wild * 15 + Noise.Waves(new(x, z), 8) * (2 + wild * 5));
        return (MathF.Max(0, hills) * Noise.Smooth((away - 4.5f) / 9) + walls * Noise.Smooth((away - 6) / 7)) * Noise.Smooth((river - 6) / 7);
    }

    Solid Ground()
    {
        var faces = new List<Face>();
        for (var x = -44f; x < 44; x += Cell)
        {
            for (var z = -8.8f; z < 132; z += Cell)
            {
                // The corners go round in the order that makes the cross product in Facet point
                // up. The other way round, level ground would count as steep and turn to rock.
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                faces.Add(Facet(a, b, c));
                faces.Add(Facet(a, c, d));
            }
        }
        return new Solid(faces);

        Vector3 Corner(float x, float z)
        {
            // Rounded, because a cast alone would cut -3.9999 to -3. Cells that share a corner
            // must get the same numbers here, or cracks would open between them.
            var (column, row) = ((int)MathF.Round(x / Cell), (int)MathF.Round(z / Cell));
            var place = new Vector2(x + Noise.At(column, row) * 0.6f, z + Noise.At(row, column + 7) * 0.6f);
            return new(place.X, Height(place.X, place.Y), place.Y);
        }
    }

    Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        // 0 for level ground and 1 for an upright wall. Rock begins to show at 0.16, a slope of
        // some 33 degrees, and takes over at 0.38, some 52 degrees.
        var steep = 1 - Vector3.Normalize(Vector3.Cross(b - a, c - a)).Y;
        var bend = Noise.Waves(new(middle.X, middle.Z), 13) * 3.5f + MathF.Max(0, MathF.Abs(middle.X) - 14) * 0.35f;
        var (first, second) = (Noise.Smooth((middle.Z + bend - 50) / 8), Noise.Smooth((middle.Z + bend - 60.5f) / 7));
        var ground = Colour.Mix(Colour.Mix(land.Near.Ground, land.Middle.Ground, first), land.Far.Ground, second);
        var rock = Colour.Mix(Colour.Mix(land.Near.Rock, land.Middle.Rock, first), land.Far.Rock, second);
        var worn = Noise.Smooth(1.1f - FromRoad(middle.X, middle.Z) / 4.2f + Noise.Waves(new(middle.X, middle.Z), 4) * 0.5f) * 0.55f;
        var colour = middle.Y < -0.15f ? Sand.Dark(0.08f) : Colour.Mix(ground, Sand.Light(0.1f), worn);
        colour = Colour.Mix(colour, rock, Noise.Smooth((steep - 0.16f) / 0.22f)).Light(Noise.Smooth((middle.Y - 2) / 16) * 0.12f);
        var tone = Noise.Waves(new(middle.X + 90, middle.Z), 7) * 0.08f + Noise.At((int)(middle.X * 3), (int)(middle.Z * 3)) * 0.03f;
        return new Face([a, b, c], colour.Tone(tone));
    }

    /// <summary>Deep in its middle, with pale ripples along the banks.</summary>
    static Solid Water()
    {
        var deep = Colour.Hex("225877");
        var faces = new List<Face>();
        ReadOnlySpan<(float Across, float Light)> depths = [(-5.5f, 0.3f), (-4, 0.16f), (-2.4f, 0.05f), (0, 0), (2.4f, 0.05f), (4, 0.16f), (5.5f, 0.3f)];
        for (var x = -44f; x < 44; x += 2)
        {
            for (var i = 1; i < depths.Length; i++)
            {
                var (near, far) = (depths[i - 1].Across, depths[i].Across);
                faces.Add(new Face(
                    [new(x, Surface, River(x) + near), new(x, Surface, River(x) + far), new(x + 2, Surface, River(x + 2) + far),
                        new(x + 2, Surface, River(x + 2) + near)],
                    deep.Light(MathF.Max(depths[i].Light, depths[i - 1].Light)).Tone(Noise.At((int)x, i) * 0.05f)));
            }
        }
        var water = new Solid(faces);
        // The offsets 100, 300 and 500 are further apart than the 90 ripples, so that place, turn
        // and length each draw on different numbers.
        for (var i = 0; i < 90; i++)
        {
            var x = Random(i) * 40;
            water += Box(1.1f + 0.5f * Random(i + 500), 0.02f, 0.09f, deep.Light(0.42f), 0).Turn(y: 24 * Random(i + 300))
                .At(x, Surface, River(x) + Random(i + 100) * 4.2f);
        }
        return water;
    }

    /// <summary>A worn track with darker edges, and a bridge where it meets the river.</summary>
    Solid Road()
    {
        // The sixth mission lies on the other bank.
        const int beforeRiver = 5 * Steps;
        var all = new List<Face>();
        for (var i = 0; i + 1 < road.Count; i++)
        {
            var (from, to) = (road[i], road[i + 1]);
            if (i >= beforeRiver && i < beforeRiver + Steps && (IsWet(from) || IsWet(to)))
            {
                all.AddRange(Bridge(from, to, i).Faces);
                continue;
            }
            var earth = Colour.Mix(Sand.Light(0.34f), DarkConcrete.Light(0.1f), Noise.Smooth((from.Y - 66) / 20)).Tone(Noise.At(i, 4) * 0.03f);
            all.Add(Strip(i, 1.55f, 0.08f, earth.Dark(0.16f)));
            all.Add(Strip(i, 1.2f, 0.13f, earth));
        }
        return new Solid(all);

        static bool IsWet(Vector2 place) => MathF.Abs(place.Y - River(place.X)) < 5.6f;
    }

    /// <summary>Pale arrow heads that point onwards, from the first mission to the last.</summary>
    Solid Marks()
    {
        var faces = new List<Face>();
        var colour = Colour.Hex("F8F4E8");
        // Begins two points after the first mission. The road runs one span beyond the last
        // mission, so road[i + 1] is there.
        for (var i = Steps + 2; i < missions.Length * Steps; i += 2)
        {
            var along = road[i + 1] - road[i];
            var place = Matrix4x4.CreateRotationY(MathF.Atan2(along.X, along.Y)) * Matrix4x4.CreateTranslation(road[i].X, 0.42f, road[i].Y);
            faces.Add(new([At(0, 0.5f), At(0.6f, -0.1f), At(0.6f, -0.42f), At(0, 0.18f)], colour));
            faces.Add(new([At(0, 0.5f), At(0, 0.18f), At(-0.6f, -0.42f), At(-0.6f, -0.1f)], colour));

            Vector3 At(float x, float z) => Vector3.Transform(new(x, 0, z), place);
        }
        return new Solid(faces);
    }

    static Solid Bridge(Vector2 from, Vector2 to, int number)
    {
        var middle = (from + to) / 2;
        var length = Vector2.Distance(from, to) + 0.08f;
        return (Box(3.2f, 0.28f, length, number % 2 == 0 ? Wood : Wood.Light(0.1f), 0.04f)
            + Box(0.16f, 0.55f, 0.16f, Wood.Dark(0.3f), 0).At(1.55f, 0.2f, 0).Both()
            + Box(0.12f, 0.12f, length, Wood.Light(0.15f), 0).At(1.55f, 0.68f, 0).Both()
            + Box(0.3f, 2.6f, 0.3f, Wood.Dark(0.35f), 0).At(1.2f, -2.5f, 0).Both())
            .Turn(y: float.RadiansToDegrees(MathF.Atan2(to.X - from.X, to.Y - from.Y))).At(middle.X, 0.02f, middle.Y);
    }

    Face Strip(int number, float half, float height, Colour colour)
    {
        var (one, other) = (Side(number) * half, Side(number + 1) * half);
        var (from, to) = (road[number], road[number + 1]);
        return new([At(from - one), At(to - other), At(to + other), At(from + one)], colour);

        Vector3 At(Vector2 place) => new(place.X, height, place.Y);

        Vector2 Side(int at)
        {
            // Looks from the point before to the point after, so two strips that meet share the
            // same side and join without a gap. At either end of the road the point itself stands
            // in for the missing neighbour.
            var along = Vector2.Normalize(road[Math.Min(at + 1, road.Count - 1)] - road[Math.Max(at - 1, 0)]);
            return new(along.Y, -along.X);
        }
    }

    static Solid Fields()
    {
        var all = Solid.Nothing;
        foreach (var (i, (x, z, width, depth, turned)) in fields.Index())
        {
            var crop = i % 2 == 0 ? Colour.Mix(Colour.Mix(Signal, Grass, 0.25f), Sand, 0.5f) : Colour.Mix(Ally, Grass, 0.35f);
            // The first field, 7.6 wide and 3.6 deep, gets 7 rows and 6 posts, 7.6 / 5 = 1.52
            // apart. A field must be at least 2.4 wide, as the spacing of a single post would
            // divide by zero.
            var (rows, posts) = ((int)(depth / 0.5f), (int)(width / 1.2f));
            var fence = Box(0.09f, 0.42f, 0.09f, Wood.Light(0.1f), 0).Row(posts, x: width / (posts - 1f))
            + Box(width, 0.06f, 0.05f, Wood.Light(0.15f), 0).At(0, 0.28f, 0);
            all += (Box(width, 0.06f, depth, Colour.Mix(Sand, Rust, 0.25f).Dark(0.15f), 0)
                + Box(width - 0.3f, 0.3f, 0.28f, crop, 0.08f).Row(rows, z: (depth - 0.35f) / rows)
                + fence.At(0, 0, depth / 2 + 0.2f) + fence.At(0, 0, -depth / 2 - 0.2f)).Turn(y: turned).At(x, 0.05f, z);
        }
        return all;
    }
}
