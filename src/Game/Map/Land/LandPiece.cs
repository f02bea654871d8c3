namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Miravoll.Services.Mosaiq;
using static LandForm;

/// <summary>Builds a square piece of the land: its ground, water and roads, and all that grows there. It may run on any thread.</summary>
sealed partial class LandPiece(TileMap map, LandForm form, Coord corner)
{
    /// <summary>Its side in tiles.</summary>
    public const int Size = 6;

    const int CellsPerTile = 4;
    /// <summary>Metres that trees keep from tiles on which something stands.</summary>
    const float Room = 1.6f;

    const float Cell = Tile / CellsPerTile, WaterLevel = -0.45f;

    static readonly Colour gravel = Colour.Hex("B3A277"), track = Colour.Hex("6E6C66"), line = Colour.Hex("D8D3C4");
    static readonly Colour shallow = Colour.Hex("5F93A6"), deep = Colour.Hex("31608C"), sea = Colour.Hex("1F4E78");

    /// <summary>Half of them are often out of sight.</summary>
    const int Quarter = Size / 2;

    readonly MeshSheet[] quarters = [new(), new(), new(), new()];
    readonly MeshSheet water = new();

    /// <summary>The one that is built on.</summary>
    MeshSheet solid = new();

    /// <summary>The tiles on which something stands, through which nothing may grow.</summary>
    public IReadOnlySet<Coord> Taken { get; init; } = new HashSet<Coord>();

    /// <summary>The land, and what flows over it when there is anything.</summary>
    public (IEnumerable<Mesh> Solid, Mesh? Water) Build()
    {
        // From the player away, and the ground at the end: what is hidden when its turn comes costs little.
        for (var y = corner.Y; y < corner.Y + Size; y++)
        {
            for (var x = corner.X + Size - 1; x >= corner.X; x--)
            {
                Enter(x - corner.X, y - corner.Y);
                var tile = map[x, y];
                switch (map.Ground.Entries[tile.Feature].AssetBundle)
                {
                    case "rock":
                        AddPeak(x, y, tile);
                        break;
                    case "road" or "bridge":
                        AddRoad(x, y);
                        break;
                    case "crops" when !Taken.Contains(new Coord(x, y)):
                        AddCrops(x, y);
                        break;
                }
                AddGrowth(x, y, tile.Prop == TileData.NoProp ? "" : map.Props.Entries[tile.Prop].AssetBundle);
            }
        }
        BuildGround();
        return (quarters.Where(sheet => !sheet.IsEmpty).Select(sheet => sheet.ToMesh()), water.IsEmpty ? null : water.ToMesh());
    }

    void Enter(int x, int y) => solid = quarters[x / Quarter + y / Quarter * 2];

    static Vector2 Middle(int x, int y) => new(x * Tile, y * Tile);

    Vector3 Raised(Vector2 at, float above = 0) => new(at.X, MathF.Max(form.Height(at), 0) + above, at.Y);

    void BuildGround()
    {
        const int count = Size * CellsPerTile;
        var start = new Vector2(corner.X - 0.5f, corner.Y - 0.5f) * Tile;
        var corners = new Vector3[count + 1, count + 1];
        var wet = new float[count + 1, count + 1];
        for (var i = 0; i <= count; i++)
        {
            for (var j = 0; j <= count; j++)
            {
                var (column, row) = (corner.X * CellsPerTile + i, corner.Y * CellsPerTile + j);
                var at = start + new Vector2(i, j) * Cell + new Vector2(Noise.At(column, row), Noise.At(row, column + 7)) * 0.5f;
                corners[i, j] = new Vector3(at.X, form.Height(at), at.Y);
                wet[i, j] = form.Water(at);
            }
        }
        for (var i = 0; i < count; i++)
        {
            for (var j = 0; j < count; j++)
            {
                var (a, b, c, d) = (corners[i, j], corners[i, j + 1], corners[i + 1, j + 1], corners[i + 1, j]);
                Enter(i / CellsPerTile, j / CellsPerTile);
                if ((i + j) % 2 == 0)
                {
                    AddFacet(a, b, c);
                    AddFacet(a, c, d);
                }
                else
                {
                    AddFacet(a, b, d);
                    AddFacet(b, c, d);
                }
                var most = MathF.Max(MathF.Max(wet[i, j], wet[i, j + 1]), MathF.Max(wet[i + 1, j], wet[i + 1, j + 1]));
                if (most > 0.4f)
                    AddWater(a, b, c, d, (wet[i, j] + wet[i + 1, j + 1]) / 2);
            }
        }
    }

    void AddFacet(Vector3 a, Vector3 b, Vector3 c)
    {
        // Under the sea nothing is seen.
        if (a.Y < -1.45f && b.Y < -1.45f && c.Y < -1.45f)
            return;
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var middle = (a + b + c) / 3;
        solid.Add(a, b, c, normal, form.ColourAt(new(middle.X, middle.Z), 1 - normal.Y));
    }

    void AddWater(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float wet)
    {
        var colour = Colour.Mix(Colour.Mix(shallow, deep, Noise.Smooth((wet - 0.5f) / 0.35f)), sea, Noise.Smooth((wet - 0.85f) / 0.15f) * 0.7f);
        water.AddFlat(a with { Y = WaterLevel }, b with { Y = WaterLevel }, c with { Y = WaterLevel }, d with { Y = WaterLevel }, colour);
    }

    /// <summary>
    /// A rock for each tile; those of a range stand so close that they become one, with a summit here and there. Towards open land
    /// they are lower and keep to their tiles, or they would hide what stands there.
    /// </summary>
    void AddPeak(int x, int y, TileData tile)
    {
        var isSummit = (x + y * 2) % 5 is 0 or 3;
        var place = Middle(x, y) + new Vector2(Noise.At(x, y), Noise.At(y, x)) * 2;
        var high = (map.ElevationHeights[tile.Elevation] + 1.5f) * (isSummit ? 1.75f : 1) * (1 + Noise.At(x + 3, y) * 0.2f);
        var (radius, turn) = ((isSummit ? 5.8f : 4.7f) + high * 0.12f, Noise.At(x, y + 5) * 3);
        var open = Enumerable.Range(0, 9).Select(i => new Vector2(i % 3 - 1, i / 3 - 1))
            .Where(way => map.GroundAt(x + (int)way.X, y + (int)way.Y).AssetBundle != "rock").ToList();
        if (open.Count > 0)
        {
            place = Middle(x, y) - open.Aggregate(Vector2.Add) / open.Count * 2.2f;
            (high, radius) = (MathF.Min(high * 0.75f, 6 - open.Count * 0.35f), 4.2f - open.Count * 0.15f);
        }
        var rock = GroundLook.Of(map.Ground.Entries[NeighbourGround(x, y)]).Rock;
        var dark = Colour.Mix(rock, Colour.Black, 0.3f);
        var light = Colour.Mix(rock, Colour.White, map.FeatureZones[tile.FeatureZone] == "desert" ? 0.15f : 0.5f);
        var foot = Raised(place, -0.5f);
        const int sides = 8;
        ReadOnlySpan<(float Wide, float Up)> rings = [(1.12f, -0.1f), (0.68f, 0.22f), (0.34f, 0.62f), (0, 1)];
        Span<Vector3> below = stackalloc Vector3[sides], above = stackalloc Vector3[sides];
        for (var ring = 0; ring < rings.Length; ring++)
        {
            var (wide, up) = rings[ring];
            for (var side = 0; side < sides; side++)
            {
                // Ridges run down from the top, with gullies between them.
                var (sin, cos) = MathF.SinCos(turn + (side + Noise.At(x + side, y + ring) * 0.25f) * MathF.Tau / sides);
                var far = radius * wide * (1 + Noise.At(x * 31 + y, side) * 0.24f + (side % 2 - 0.5f) * 0.2f);
                // Small as it is there, it would stand alone if it didn't reach for the next rocks.
                if (open.Count > 0 && !open.Contains(new Vector2(MathF.Round(cos), MathF.Round(sin))))
                    far *= 1.8f;
                above[side] = foot + new Vector3(cos * far, high * (up + Noise.At(y + side, x + ring) * 0.18f * wide), sin * far);
            }
            for (var side = 0; side < sides && ring > 0; side++)
            {
                var next = (side + 1) % sides;
                AddRock(below[side], above[side], below[next]);
                if (ring < rings.Length - 1)
                    AddRock(below[next], above[side], above[next]);
            }
            above.CopyTo(below);
        }

        void AddRock(Vector3 a, Vector3 b, Vector3 c)
        {
            // The meadow climbs their feet, and only their tops are pale.
            var middle = (a + b + c) / 3;
            var rise = (middle.Y - foot.Y) / high;
            var stone = Colour.Mix(dark, light, Noise.Smooth((rise - 0.3f) * 1.8f + Noise.At((int)(middle.X * 7), (int)(middle.Z * 7)) * 0.2f));
            if (rise < 0.3f)
                stone = Colour.Mix(form.ColourAt(new(middle.X, middle.Z), steep: 0), stone, Noise.Smooth((rise - 0.02f) / 0.28f));
            solid.Add(a, b, c, stone);
        }
    }

    /// <summary>A ring of stone whose corners all stand a little apart from where they would.</summary>
    void AddRough(Vector3 foot, float radius, float top, float height, float turn, Colour colour, int seed)
    {
        const int sides = 8;
        Vector3 Corner(int side, float wide, float up)
        {
            side %= sides;
            var (sin, cos) = MathF.SinCos(turn + side * MathF.Tau / sides);
            var share = wide * (1 + Noise.At(seed, side) * 0.28f);
            return foot + new Vector3(cos * share, up, sin * share);
        }

        for (var side = 0; side < sides; side++)
        {
            var (a, b) = (Corner(side, radius, 0), Corner(side + 1, radius, 0));
            var (c, d) = (Corner(side, top, height), Corner(side + 1, top, height));
            var tone = Colour.Mix(colour, Noise.At(seed + side, 4) > 0 ? Colour.White : Colour.Black, MathF.Abs(Noise.At(seed + side, 4)) * 0.09f);
            solid.Add(a, c, b, tone);
            solid.Add(b, c, d, Colour.Mix(tone, Colour.White, 0.03f));
        }
    }

    byte NeighbourGround(int x, int y)
    {
        for (var reach = 1; reach < 12; reach++)
        {
            foreach (var (i, j) in new[] { (x + reach, y), (x - reach, y), (x, y + reach), (x, y - reach) })
            {
                if (map.GroundAt(i, j) is { IsHabitable: true })
                    return map[i, j].Feature;
            }
        }
        return map[x, y].Feature;
    }

    bool IsRoad(int x, int y) => map.GroundAt(x, y).AssetBundle is "road" or "bridge";

    /// <summary>Roads run through the middles of their tiles, but cut the corners.</summary>
    Vector2 RoadPoint(int x, int y)
    {
        var ways = RoadsFrom(x, y).Select(next => Middle(next.X, next.Y)).ToList();
        return ways.Count == 0 ? Middle(x, y) : Middle(x, y) * 0.5f + ways.Aggregate(Vector2.Zero, (sum, way) => sum + way) / ways.Count * 0.5f;
    }

    IEnumerable<Coord> RoadsFrom(int x, int y)
    {
        foreach (var (i, j) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
        {
            if (IsRoad(x + i, y + j))
                yield return new Coord(x + i, y + j);
        }
        foreach (var (i, j) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            if (IsRoad(x + i, y + j) && !IsRoad(x + i, y) && !IsRoad(x, y + j))
                yield return new Coord(x + i, y + j);
        }
    }

    void AddRoad(int x, int y)
    {
        var here = RoadPoint(x, y);
        foreach (var next in RoadsFrom(x, y))
        {
            var half = (here + RoadPoint(next.X, next.Y)) / 2;
            AddStrip(here, half, 1.35f, 0.1f, gravel);
            AddStrip(here, half, 0.95f, 0.14f, track);
            AddStrip(Vector2.Lerp(here, half, 0.3f), Vector2.Lerp(here, half, 0.75f), 0.08f, 0.18f, line);
        }
        AddDisc(here, 1.35f, 0.1f, gravel);
        AddDisc(here, 0.95f, 0.14f, track);
    }

    void AddStrip(Vector2 from, Vector2 to, float half, float above, Colour colour)
    {
        if (Vector2.DistanceSquared(from, to) < 0.01f)
            return;
        var way = Vector2.Normalize(to - from);
        var side = new Vector2(way.Y, -way.X) * half;
        var isBridge = form.Water(from) > 0.45f || form.Water(to) > 0.45f;
        // Over water it lies on piles, on land on the ground.
        var over = above + (isBridge ? 0.35f : 0);
        const int steps = 3;
        for (var i = 0; i < steps; i++)
        {
            var (a, b) = (Vector2.Lerp(from, to, i / (float)steps), Vector2.Lerp(from, to, (i + 1f) / steps));
            solid.AddFlat(Raised(a - side, over), Raised(a + side, over), Raised(b + side, over), Raised(b - side, over), colour);
        }
        if (!isBridge || half < 1.2f)
            return;
        foreach (var rail in new[] { side, -side })
            AddWall(Raised(from + rail, over - 0.8f), Raised(to + rail, over - 0.8f), 1.4f);
    }

    void AddWall(Vector3 from, Vector3 to, float height)
    {
        var up = new Vector3(0, height, 0);
        var stone = Colour.Hex("C9C4B4");
        solid.Add(from, from + up, to, stone);
        solid.Add(to, from + up, to + up, stone);
        solid.Add(from, to, from + up, stone);
        solid.Add(to, to + up, from + up, stone);
    }

    void AddDisc(Vector2 at, float radius, float above, Colour colour)
    {
        var middle = Raised(at, above + (form.Water(at) > 0.45f ? 0.35f : 0));
        for (var side = 0; side < 8; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / 8);
            var (nextSin, nextCos) = MathF.SinCos((side + 1) * MathF.Tau / 8);
            solid.Add(
                middle,
                middle + new Vector3(nextCos * radius, 0, nextSin * radius),
                middle + new Vector3(cos * radius, 0, sin * radius),
                Vector3.UnitY,
                colour);
        }
    }
}
