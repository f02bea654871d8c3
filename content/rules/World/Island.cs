namespace Kelvarn.Content.Rules;

using System.Numerics;
using Kelvarn.Map;
using Miravoll.Services.Mosaiq;

/// <summary>
/// The island on which everybody lives, as one description: coast, zones, mountains, river and roads. The map file, the grid that
/// says where one can stand, the zones and the places of missions and monuments all come from here, so they always agree.
/// </summary>
/// <remarks>It is described in steps of <see cref="Scale"/> tiles; Greenfield, where players begin, lies in the middle of the map.</remarks>
sealed class Island
{
    public const int Size = 1260;

    public const float Scale = 4.4f;

    /// <summary>The metres that each elevation lies above the sea.</summary>
    public static readonly float[] Heights = [0, 0.5f, 1.1f, 1.8f, 2.8f, 4.2f, 6, 8];

    /// <summary>Ranges that part the zones, and lone heights: where, how wide, how high.</summary>
    public static readonly (Vector2 Place, float Radius, float High)[] Peaks =
    [
        (new(3, -29), 6, 8), (new(-5, -26), 5, 6), (new(-13, -27), 4.4f, 5), (new(9, -36), 4.6f, 5.4f), (new(10, -24), 5, 6.4f),
        (new(-2, -6), 5.4f, 7.5f), (new(-4, 4), 5.8f, 8.6f), (new(-1, 14), 4.6f, 6), (new(-9, 16), 4.8f, 6), (new(-20, 18), 4.4f, 5.4f),
        (new(35, 22), 6, 8), (new(28, 27), 5.4f, 7), (new(20, 31), 4.4f, 5.4f), (new(37, 8), 4.6f, 6), (new(36, -8), 4.4f, 5.4f),
        (new(-18, 57), 6, 8.6f), (new(-7, 60), 6.8f, 10), (new(4, 58), 5.4f, 7), (new(14, 54), 6, 8), (new(23, 57), 5, 6.6f),
        (new(18, 84), 6, 8), (new(-4, 84), 5.4f, 7), (new(-36, -26), 4.4f, 5.6f), (new(-33, -69), 4, 4.4f), (new(12, -72), 4, 4.6f),
    ];

    static readonly Vector2 greenfield = Zone.All[0].Middle, middle = new(Size / 2f);

    public static readonly Vector2[][] Roads =
    [
        // From the southern harbour over every zone of the west to the observatory.
        Curve(
            new(4, -84), new(-2, -70), greenfield, new(-18, -38), new(-22, -26), new(-24, -10), new(-14, 2), new(-16, 14),
            new(-24, 26), new(-14, 38), new(-26, 52), new(-18, 70), new(8, 74)),
        // Over the long bridge, and up the other bank.
        Curve(
            greenfield, new(0, -56), new(14, -56), new(26, -50), new(24, -36), new(22, -20), new(17, -4), new(22, 10), new(12, 24),
            new(10, 38), new(-14, 38)),
        // Lanes of Greenfield.
        Curve(greenfield, new(-24, -52), new(-31, -58), new(-27, -68), new(-14, -70), new(-2, -70)),
        Curve(new(-18, -38), new(-29, -42), new(-31, -58)),
        Curve(new(0, -56), new(-3, -44), new(-18, -38)),
        Curve(greenfield, new(-16.2f, -48.6f), new(-17.2f, -45), new(-21, -43), new(-29, -42)),
        Curve(new(-12, -55), new(-16, -56), new(-19, -53), new(-24, -52)),
    ];

    public static readonly Vector2[] River = Curve(
        new(8, 52), new(2, 46), new(2, 30), new(8, 20), new(5, 6), new(8, -8), new(10, -14), new(16, -28), new(11, -46),
        new(15, -64), new(22, -74), new(24, -82), new(25, -92));

    /// <summary>Streams that join the river or the sea.</summary>
    public static readonly Vector2[][] Streams =
    [
        Curve(new(-24, -30), new(-27, -40), new(-20, -47), new(-21, -58), new(-12, -63), new(-16, -74), new(-20, -84)),
        Curve(new(-4, -28), new(-6, -38), new(2, -47), new(10, -48)),
        // Around the middle of Greenfield, where most players begin.
        Curve(new(-6, -38), new(-10, -42.5f), new(-9.5f, -46), new(-13, -48), new(-17, -47), new(-20.3f, -49.5f)),
        Curve(new(-9.5f, -46), new(-8.5f, -50.5f), new(-10.5f, -54), new(-14.5f, -53), new(-17, -56), new(-20.6f, -58)),
        Curve(new(-36, 6), new(-30, -2), new(-20, -8), new(-8, -13), new(4, -14), new(9, -12)),
        Curve(new(-20, 55), new(-22, 44), new(-10, 44), new(-6, 34), new(3, 32)),
        Curve(new(22, 28), new(16, 20), new(15, 12), new(6, 10)),
    ];

    readonly TileData[] tiles = new TileData[Size * Size];

    Island()
    {
        var river = Near(River, 4);
        foreach (var stream in Streams)
            Near(stream, 4, river, 0.25f);
        var roads = new float[Size * Size];
        Array.Fill(roads, float.MaxValue);
        foreach (var road in Roads)
            Near(road, 2, roads);
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
                tiles[y * Size + x] = Make(x, y, river[y * Size + x], roads[y * Size + x]);
        });
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
                Outline(x, y);
        });
    }

    public static Island Current => made.Value;

    static readonly Lazy<Island> made = new(() => new Island());

    public TileData this[int x, int y] => tiles[Math.Clamp(y, 0, Size - 1) * Size + Math.Clamp(x, 0, Size - 1)];

    /// <summary>The tile of a place in the description.</summary>
    public static Vector2 TileOf(Vector2 place) => middle + (place - greenfield) * Scale;

    /// <summary>The place in the description of a tile.</summary>
    public static Vector2 PlaceOf(float x, float y) => greenfield + (new Vector2(x, y) - middle) / Scale;

    public static Zone ZoneAt(float x, float y)
    {
        var at = PlaceOf(x, y);
        at += new Vector2(Noise.Waves(at, 9), Noise.Waves(at + new Vector2(50, 0), 9)) * 6;
        return Zone.All.MinBy(zone => Vector2.DistanceSquared(zone.Middle, at))!;
    }

    /// <summary>Where a base could stand.</summary>
    public bool IsFree(int x, int y) => CollisionAt(x, y) is var flags && (flags & MapCollision.Flags.NotHabitableAny) == 0;

    /// <summary>The free place nearest to a tile, for something that covers a square.</summary>
    public (int X, int Y) FindFree(Vector2 near, int size = 1)
    {
        var (left, bottom) = ((int)near.X, (int)near.Y);
        for (var reach = 0; ; reach++)
        {
            for (var y = bottom - reach; y <= bottom + reach; y++)
            {
                // Only the rim: what lies within was looked at before.
                var step = Math.Abs(y - bottom) == reach ? 1 : Math.Max(1, 2 * reach);
                for (var x = left - reach; x <= left + reach; x += step)
                {
                    if (Enumerable.Range(0, size * size).All(i => IsFree(x + i % size, y + i / size)))
                        return (x, y);
                }
            }
        }
    }

    public MapCollision.Flags CollisionAt(int x, int y)
    {
        var tile = this[x, y];
        var ground = MapPalette.Ground.Entries[tile.Feature];
        var flags = tile.FeatureZone switch
        {
            0 => MapCollision.Flags.Grasslands,
            1 => MapCollision.Flags.Desert,
            _ => MapCollision.Flags.Arctic,
        };
        if (ground.IsWater)
            return flags | MapCollision.Flags.Water;
        if (!ground.IsHabitable)
            flags |= MapCollision.Flags.Land;
        if (tile.Contour != ContourType.Center)
            flags |= MapCollision.Flags.Contour;
        if (tile.Prop != TileData.NoProp)
            flags |= MapCollision.Flags.Prop;
        return flags;
    }

    static TileData Make(int x, int y, float river, float road)
    {
        var at = PlaceOf(x, y);
        var inland = Inland(at) * Scale;
        var zone = ZoneAt(x, y);
        var climate = (byte)Array.IndexOf(Climates, zone.Climate);
        if (inland < 0)
            return new TileData(Ground("sea"), FeatureZone: climate);
        if (river < 0.95f)
            return new TileData(Ground(road < 0.55f ? "bridge" : "river"), FeatureZone: climate);
        var here = new Vector2(x, y);
        var range = Range(at) + Noise.Waves(here, 4) * 0.22f + Noise.Waves(here, 9) * 0.2f;
        if (road < 0.55f)
            return new TileData(Ground("road"), FeatureZone: climate, Elevation: 1);
        // A range is a row of peaks with valleys between them, and nobody builds a road over one.
        range = MathF.Max(range, Crag(here));
        if (range > 0.42f && road > 2 && river > 3 && inland > 4)
            return new TileData(Ground("rock"), FeatureZone: climate, Elevation: (byte)Math.Clamp(3 + (range - 0.42f) * 7, 4, 7));
        if (inland < 1.6f)
            return new TileData(Ground("beach"), FeatureZone: climate);
        var hills = Noise.Waves(here + new Vector2(31, 7), 11) + MathF.Max(0, range) * 1.5f;
        var elevation = (byte)(road < 2.5f || river < 2.5f ? 1 : Math.Clamp(1 + hills * 2.2f, 1, 4));
        var tile = new TileData(Ground(zone.Ground), FeatureZone: climate, Elevation: elevation);
        var field = tile with { Feature = Ground("crops"), Elevation = 1 };
        var isFarmed = road > 1 && zone.Number is 1 or 5 && river > 2;
        if (isFarmed && road < 7 && IsField(x, y))
            return field;
        if (road < 1.2f || river < 1.6f)
            return tile;
        var growth = Growth(zone, here);
        return isFarmed && growth == TileData.NoProp && range < 0.2f && IsPlot(x, y)
            ? field
            : tile with { Prop = growth, PropRot = TileData.AnyRotation };
    }

    /// <summary>Lone rocks of a few tiles, everywhere.</summary>
    static float Crag(Vector2 here) => (Noise.Waves(here + new Vector2(230, 510), 6) - 0.55f) * 2.2f + Noise.Waves(here, 2) * 0.1f;

    /// <summary>Fields lie together, a few tiles each.</summary>
    static bool IsField(int x, int y) =>
        Noise.At(x / 3 + 7, y / 3) > 0.35f && Noise.Waves(new Vector2(x, y) + new Vector2(400, 90), 17) > 0.05f;

    /// <summary>A small field in each square of the land, wherever the woods leave room.</summary>
    static bool IsPlot(int x, int y)
    {
        const int space = 6;
        var (column, row) = (x / space, y / space);
        var (left, low) = (Chance(column, row) * (space - 2), Chance(row + 70, column) * (space - 2));
        var (wide, high) = (1 + Chance(column, row + 31), 1 + Chance(column + 31, row));
        return x % space >= MathF.Floor(left) && x % space < left + wide && y % space >= MathF.Floor(low) && y % space < low + high;

        static float Chance(int i, int j) => (Noise.At(i, j) + 1) / 2;
    }

    static sbyte Growth(Zone zone, Vector2 here)
    {
        var (prop, share) = zone.Growth;
        // Woods close their ranks: few lone trees, and clearings wide enough for a base.
        var thick = (Noise.Waves(here + new Vector2(11, 83), 8) + Noise.Waves(here + new Vector2(5, 200), 3) * 0.6f) / 1.6f;
        if (thick > 0.62f - share * 1.25f)
            return (sbyte)MapPalette.Props.IndexOf(prop);
        var chance = Noise.At((int)here.X + 31, (int)here.Y + 17);
        return chance > 0.975f ? (sbyte)MapPalette.Props.IndexOf("boulders")
            : chance < -0.995f ? (sbyte)MapPalette.Props.IndexOf("ruins")
            : TileData.NoProp;
    }

    /// <summary>How far inside a range, from 0 at its foot to 1 at the top.</summary>
    static float Range(Vector2 at)
    {
        var best = 0f;
        foreach (var (place, radius, high) in Peaks)
            best = MathF.Max(best, (1 - Vector2.Distance(at, place) / (radius * 1.25f)) * (0.7f + high / 22));
        return best;
    }

    /// <summary>Steps from the coast; negative at sea.</summary>
    public static float Inland(Vector2 at)
    {
        var round = MathF.Sqrt(at.X * at.X / (45 * 45) + at.Y * at.Y / (at.Y < 0 ? 84 * 84 : 90 * 90));
        var inside = (1 - round) * 44 + Noise.Waves(at + new Vector2(13, 5), 27) * 8 + Noise.Waves(at + new Vector2(60, 0), 11) * 3
            + Noise.Waves(at + new Vector2(9, 70), 3) * 0.8f;
        // A bay in the east and one in the west give the island its outline.
        inside = MathF.Min(inside, Vector2.Distance(at, new(50, -12)) - 13);
        inside = MathF.Min(inside, Vector2.Distance(at, new(-50, 22)) - 15);
        // A small island beside it.
        return MathF.Max(inside, 8.5f - Vector2.Distance(at, new(39, -78)) + Noise.Waves(at, 6) * 2);
    }

    /// <summary>Land ends at the water: the edge is a piece of its own.</summary>
    void Outline(int x, int y)
    {
        if (IsWater(x, y))
            return;
        var (north, east, south, west) = (IsWater(x, y + 1), IsWater(x + 1, y), IsWater(x, y - 1), IsWater(x - 1, y));
        var (contour, side) = (north, east, south, west) switch
        {
            (true, true, _, _) => (ContourType.OuterCorner, Adjacency.Northeast),
            (true, _, _, true) => (ContourType.OuterCorner, Adjacency.Northwest),
            (_, true, true, _) => (ContourType.OuterCorner, Adjacency.Southeast),
            (_, _, true, true) => (ContourType.OuterCorner, Adjacency.Southwest),
            (true, _, _, _) => (ContourType.Straight, Adjacency.North),
            (_, true, _, _) => (ContourType.Straight, Adjacency.East),
            (_, _, true, _) => (ContourType.Straight, Adjacency.South),
            (_, _, _, true) => (ContourType.Straight, Adjacency.West),
            _ when IsWater(x + 1, y + 1) => (ContourType.InnerCorner, Adjacency.Northeast),
            _ when IsWater(x - 1, y + 1) => (ContourType.InnerCorner, Adjacency.Northwest),
            _ when IsWater(x + 1, y - 1) => (ContourType.InnerCorner, Adjacency.Southeast),
            _ when IsWater(x - 1, y - 1) => (ContourType.InnerCorner, Adjacency.Southwest),
            _ => (ContourType.Center, Adjacency.Central),
        };
        if (contour != ContourType.Center)
            tiles[y * Size + x] = this[x, y] with { Contour = contour, Adjacency = side, Prop = TileData.NoProp };
    }

    bool IsWater(int x, int y) => MapPalette.Ground.Entries[this[x, y].Feature].IsWater;

    public static readonly string[] Climates =
        [MapCollision.GrasslandsTerrainName, MapCollision.DesertTerrainName, MapCollision.ArcticTerrainName];

    static byte Ground(string name) => MapPalette.Ground.IndexOf(name);

    /// <summary>How many tiles away a line passes, for the tiles that it comes near.</summary>
    /// <param name="narrower">So much farther it seems than it is.</param>
    static float[] Near(Vector2[] line, int reach, float[]? distances = null, float narrower = 0)
    {
        if (distances is null)
            Array.Fill(distances = new float[Size * Size], float.MaxValue);
        reach += 4;
        foreach (var point in line.Select(TileOf))
        {
            for (var y = (int)point.Y - reach; y <= point.Y + reach; y++)
            {
                for (var x = (int)point.X - reach; x <= point.X + reach; x++)
                {
                    if (x is < 0 or >= Size || y is < 0 or >= Size)
                        continue;
                    ref var known = ref distances[y * Size + x];
                    known = MathF.Min(known, Vector2.Distance(point, new(x, y)) + narrower);
                }
            }
        }
        return distances;
    }

    /// <summary>A line through all the points, dense enough to leave no tile out.</summary>
    static Vector2[] Curve(params Vector2[] through)
    {
        var line = new List<Vector2>();
        for (var i = 0; i + 1 < through.Length; i++)
        {
            var (a, b) = (through[Math.Max(0, i - 1)], through[i]);
            var (c, d) = (through[i + 1], through[Math.Min(through.Length - 1, i + 2)]);
            var steps = (int)(Vector2.Distance(b, c) * Scale * 3) + 1;
            for (var step = 0; step < steps; step++)
            {
                var point = Bends.Between(a, b, c, d, (float)step / steps);
                // No road and no river runs straight.
                line.Add(point + new Vector2(Noise.Waves(point * Scale, 13), Noise.Waves(point * Scale + new Vector2(70, 30), 13)) * 0.55f);
            }
        }
        return [.. line, through[^1]];
    }
}
