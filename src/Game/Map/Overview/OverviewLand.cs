/*
 * Turns the tiles and heights of a map into three meshes: the ground with its sea, the growth and
 * ways on it, and a tinted sheet for the zones. Build first lays a grid of shifted corners,
 * measures how far each is from land, and cuts each cell near enough into two coloured facets.
 * Then it adds the discs of rivers and roads, and the trees. HeightAt gives all of them their
 * height, so they sit on the same land. The three sheets are filled as Build goes and never
 * emptied, so an instance serves for one Build.
 */
namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Miravoll.Services.Mosaiq;

/// <summary>
/// Builds the model of the whole land: few large facets, and mountains, rivers, roads and woods large enough to be told apart. Its
/// measure is tiles. It may run on any thread.
/// </summary>
/// <param name="home">The trees there make room for the player's base.</param>
sealed class OverviewLand(TileMap map, byte[] heights, LOD3UncoveredFogController fog, Coord home)
{
    /// <summary>The height of a step in the file.</summary>
    public const float Step = 0.847f;

    /// <summary>
    /// Tiles along the side of a ground cell.
    /// </summary>
    const int Cell = 7;

    /// <summary>Cells from the coast to where the sea is one colour, that of the camera's background.</summary>
    const int Offshore = 15;

    /// <summary>
    /// Summit is the height that snow is measured by, Clearing the distance in tiles from the home
    /// within which no tree stands.
    /// </summary>
    const float Summit = 52, Clearing = 52;

    static readonly Colour shallow = Colour.Hex("4C97A2"), deep = Colour.Hex("2A5F80"), sea = Colour.Hex("1A3E5A");
    static readonly Colour beach = Colour.Hex("D9C89A"), snow = Colour.Hex("DDE3E5");
    static readonly Colour river = Colour.Hex("3E8FB4"), road = Colour.Hex("E3D5B0");

    static readonly Dictionary<string, GroundLook> looks = new()
    {
        ["meadow"] = new(Colour.Hex("7C973A"), Colour.Hex("94A03E"), Colour.Hex("85837B")),
        ["steppe"] = new(Colour.Hex("C9AE3E"), Colour.Hex("D6BC52"), Colour.Hex("85837B")),
        ["woodland"] = new(Colour.Hex("687A34"), Colour.Hex("748239"), Colour.Hex("75736B")),
        ["dunes"] = new(Colour.Hex("D9BC7C"), Colour.Hex("E3C98E"), Colour.Hex("B07C50")),
        ["copper"] = new(Colour.Hex("B97747"), Colour.Hex("C68A5C"), Colour.Hex("9C6445")),
        ["snow"] = new(Colour.Hex("D9DFE1"), Colour.Hex("C9D3D8"), Colour.Hex("8E959A")),
    };

    /// <summary>
    /// Zones count from 1, and the colours repeat: zone 7 has that of zone 1.
    /// </summary>
    static readonly Colour[] zones =
        [Colour.Hex("8CC63F"), Colour.Hex("2E8B6A"), Colour.Hex("F0A83C"), Colour.Hex("D0502F"), Colour.Hex("EAD03C"), Colour.Hex("7DB7F0")];

    readonly MeshSheet ground = new(), growth = new(), areas = new();
    /// <summary>
    /// The sea adds 15 cells on each side: a map 700 tiles wide has 100 + 30 = 130 columns.
    /// </summary>
    readonly int columns = map.Width / Cell + 2 * Offshore, rows = map.Height / Cell + 2 * Offshore;

    /// <param name="zoneOf">The number of a tile's zone.</param>
    /// <returns>The land with the sea around it, what stands and flows on it, and a sheet over it that tells the zones apart.</returns>
    public (Mesh Ground, Mesh Growth, Mesh Zones) Build(Func<Coord, int> zoneOf)
    {
        // Cells share their corners, one more each way than there are cells. Shifting a corner
        // once for all its cells keeps the ground free of gaps.
        var corners = new Vector3[columns + 1, rows + 1];
        for (var i = 0; i <= columns; i++)
        {
            for (var j = 0; j <= rows; j++)
            {
                // The sea goes on beyond the map.
                var at = new Vector2(i - Offshore + Noise.At(i, j) * 0.3f, j - Offshore + Noise.At(j, i + 9) * 0.3f) * Cell;
                corners[i, j] = new Vector3(at.X, HeightAt(at), at.Y);
            }
        }
        // Counted in corners from the nearest one above the sea; 0 on land.
        var offshore = DistanceField.To(columns + 1, rows + 1, (i, j) => corners[i, j].Y > 0);
        for (var i = 0; i < columns; i++)
        {
            for (var j = 0; j < rows; j++)
            {
                if (offshore[i, j] > Offshore)
                    continue;
                var (a, b, c, d) = (corners[i, j], corners[i, j + 1], corners[i + 1, j + 1], corners[i + 1, j]);
                // The diagonal changes from cell to cell like the colours of a chessboard: an even
                // cell is split into a-b-c and a-c-d, an odd one into a-b-d and b-c-d. So the
                // ground shows no long parallel creases.
                var isEven = (i + j) % 2 == 0;
                AddFacet(a, b, isEven ? c : d, offshore[i, j], zoneOf);
                AddFacet(isEven ? a : b, c, d, offshore[i, j], zoneOf);
            }
        }
        AddWays();
        AddWoods();
        return (ground.ToMesh(), growth.ToMesh(), areas.ToMesh());
    }

    /// <summary>The height of the model over a tile.</summary>
    public float HeightAt(Vector2 tile)
    {
        // A sample stands for the middle of its square, hence the half. With 4 tiles to a square,
        // tile 2 falls right on sample 0, and tile 4 halfway between samples 0 and 1.
        var at = tile * HeightMap.Size / new Vector2(map.Width, map.Height) - new Vector2(0.5f);
        // Floor and not a bare cast, which would round -0.3 up to 0 and take a point outside for
        // one inside.
        var (x, y) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        if (x < 0 || y < 0 || x >= HeightMap.Size || y >= HeightMap.Size)
            return 0;
        return Step * float.Lerp(
            float.Lerp(At(x, y), At(x + 1, y), at.X - x), float.Lerp(At(x, y + 1), At(x + 1, y + 1), at.X - x), at.Y - y);

        // In the last column or row the neighbour would lie outside, so the edge sample is used
        // twice.
        float At(int column, int row) =>
            heights[HeightMap.OffsetOf(Math.Min(column, HeightMap.Size - 1), Math.Min(row, HeightMap.Size - 1))];
    }

    void AddFacet(Vector3 a, Vector3 b, Vector3 c, float offshore, Func<Coord, int> zoneOf)
    {
        // The corners come in an order that makes the normal point up. Its Y is 1 on flat ground
        // and falls with the slope, which the rock below relies on.
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var middle = (a + b + c) / 3;
        var at = new Vector2(middle.X, middle.Z);
        var tone = Noise.At((int)at.X, (int)at.Y) * 0.05f;
        // Sea facets end here: they get neither veil nor zone.
        if (middle.Y < 0.3f)
        {
            // Both the mix towards the last colour and the loss of the random tone are complete at
            // a distance of 14, from (14 - 6) / 8 and (14 - 9) / 5. That is short of Offshore,
            // where the cells stop, so no edge shows against the background.
            var far = Colour.Mix(deep, sea, Noise.Smooth((offshore - 6) / 8));
            ground.Add(a, b, c, normal, Toned(Colour.Mix(shallow, far, Noise.Smooth(offshore / 5)), tone * (1 - Noise.Smooth((offshore - 9) / 5))));
            return;
        }
        var look = LookAt(at);
        var colour = Colour.Mix(look.Main, look.Second, Noise.Smooth(0.5f + Noise.Waves(at, 35) * 1.3f));
        // Rock begins where the normal's Y drops below 0.9, about 26 degrees, and is strongest
        // from 0.76, about 40 degrees.
        colour = Colour.Mix(colour, look.Rock, Noise.Smooth((1 - normal.Y - 0.1f) / 0.14f) * 0.85f);
        // Snow comes in between heights 20.8 and 31.2, which are 0.4 and 0.6 of Summit. Dunes and
        // copper stay bare.
        if (look.Main != looks["dunes"].Main && look.Main != looks["copper"].Main)
            colour = Colour.Mix(colour, snow, Noise.Smooth((middle.Y / Summit - 0.4f) / 0.2f));
        // The facet's middle is above the sea but a corner is not, so it is shore.
        if (MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) < 0.3f)
            colour = Colour.Mix(colour, look.Main == looks["snow"].Main ? snow : beach, 0.8f);
        ground.Add(a, b, c, normal, fog.Veil(Toned(colour, tone), at));
        // The zone sheet floats 0.9 above the ground, or the two would flicker through each other.
        // Zone 0 means none and leaves a hole.
        var (up, zone) = (new Vector3(0, 0.9f, 0), zoneOf(new Coord((int)at.X, (int)at.Y)));
        if (zone > 0)
            areas.Add(a + up, b + up, c + up, normal, zones[(zone - 1) % zones.Length]);
    }

    /// <summary>What covers the land around a tile, whatever runs through it.</summary>
    GroundLook LookAt(Vector2 tile)
    {
        // Roads, rivers and other kinds without a look take that of the nearest ground that has
        // one: first the tile itself, then eight directions in steps of 3, up to 57 tiles away.
        for (var reach = 0; reach < 60; reach += 3)
        {
            for (var side = 0; side < (reach == 0 ? 1 : 8); side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / 8);
                var ground = map.GroundAt((int)(tile.X + cos * reach), (int)(tile.Y + sin * reach));
                if (looks.TryGetValue(ground.AssetBundle, out var look))
                    return look;
            }
        }
        return looks["meadow"];
    }

    /// <summary>Rivers and roads are drawn much wider than they are, each as discs in a row.</summary>
    void AddWays()
    {
        // The tiles drawn form a chessboard. Neighbours lie diagonally, 1.41 apart, so even the
        // road's discs of radius 1.7 overlap into a band.
        for (var y = 0; y < map.Height; y++)
        {
            // Every second tile is close enough.
            for (var x = y % 2; x < map.Width; x += 2)
            {
                var kind = map.GroundAt(x, y).AssetBundle;
                // A bridge gets both discs, its road 0.4 above its river.
                if (kind is "river" or "bridge")
                    AddDisc(x, y, 2.9f, 0.5f, river);
                if (kind is "road" or "bridge")
                    AddDisc(x, y, 1.7f, 0.9f, road);
            }
        }
    }

    void AddDisc(int x, int y, float radius, float above, Colour colour)
    {
        const int sides = 6;
        var at = new Vector2(x, y);
        var shade = fog.Veil(colour, at);
        var middle = At(Vector2.Zero);
        // The rim is taken backwards so that the triangles face up, like the ground's. Each rim
        // point has its own height, so a disc follows the slope.
        for (var side = 0; side < sides; side++)
            growth.Add(middle, At(Rim(side + 1)), At(Rim(side)), Vector3.UnitY, shade);

        Vector2 Rim(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return new Vector2(cos, sin) * radius;
        }

        Vector3 At(Vector2 off) => new(at.X + off.X, HeightAt(at + off) + above, at.Y + off.Y);
    }

    void AddWoods()
    {
        const int space = 9;
        for (var i = 0; i < map.Width / space; i++)
        {
            for (var j = 0; j < map.Height / space; j++)
            {
                var at = new Vector2(i + 0.5f + Noise.At(i, j) * 0.28f, j + 0.5f + Noise.At(j + 5, i) * 0.28f) * space;
                // A wood is drawn as wide as it reaches.
                var prop = map[(int)at.X, (int)at.Y].Prop;
                // An empty spot borrows a prop from the four tiles 3 away on the diagonals: (-3,
                // -3), (3, -3), (-3, 3), (3, 3). The first found wins, and the waves leave gaps in
                // the edge of a wood.
                for (var side = 0; side < 4 && prop == TileData.NoProp && Noise.Waves(at, 40) > -0.15f; side++)
                    prop = map[(int)at.X + (side % 2 * 2 - 1) * 3, (int)at.Y + (side / 2 * 2 - 1) * 3].Prop;
                if (prop == TileData.NoProp || Vector2.Distance(at, new(home.X, home.Y)) < Clearing || HidesRiver(at))
                    continue;
                AddTree(map.Props.Entries[prop].AssetBundle, new Vector3(at.X, HeightAt(at) - 0.3f, at.Y), i * 31 + j);
            }
        }
    }

    /// <summary>Whoever looks from the south sees nothing of the water right behind a tree.</summary>
    bool HidesRiver(Vector2 tree)
    {
        // Three columns by five rows, 3 tiles apart: from 3 west to 3 east, and from 3 south to 9
        // north of the tree.
        for (var i = 0; i < 15; i++)
        {
            if (map.GroundAt((int)tree.X + (i % 3 - 1) * 3, (int)tree.Y + (i / 3 - 1) * 3).AssetBundle is "river")
                return true;
        }
        return false;
    }

    void AddTree(string kind, Vector3 foot, int seed)
    {
        var size = 1.25f + Noise.At(seed, 3) * 0.22f;
        var at = new Vector2(foot.X, foot.Z);
        // Three in five groves are green; the seed gives the other two their yellower tones.
        var (low, high) = kind switch
        {
            "pines" => (Colour.Hex("3F5F33"), Colour.Hex("5F8540")),
            "snowy_pines" => (Colour.Hex("6B8276"), Colour.Hex("D3DCDE")),
            "grove" => (seed % 5) switch
            {
                0 => (Colour.Hex("A08A2E"), Colour.Hex("C7AE45")),
                1 => (Colour.Hex("7F9136"), Colour.Hex("A0AE48")),
                _ => (Colour.Hex("58782F"), Colour.Hex("82A040")),
            },
            _ => (Colour.Hex("7A7B3A"), Colour.Hex("9C9A4E")),
        };
        (low, high) = (fog.Veil(low, at), fog.Veil(high, at));
        // A kind without a case here gets no shape, though it has colours.
        switch (kind)
        {
            case "pines" or "snowy_pines":
                growth.AddRing(foot, 4.2f * size, 0, 10.5f * size, 5, seed, low, high);
                break;
            case "grove":
                // The second ring begins at the height and width where the first ends, 2.6 and 4.4
                // times the size, so the crown closes.
                growth.AddRing(foot, 3.2f * size, 4.4f * size, 2.6f * size, 5, seed, low, high);
                growth.AddRing(foot + new Vector3(0, 2.6f * size, 0), 4.4f * size, 0, 4.6f * size, 5, seed, low, high);
                break;
            case "bushes" or "cactus":
                growth.AddRing(foot, 2.4f * size, 0, 3 * size, 5, seed, low, high);
                break;
        }
    }

    /// <summary>
    /// The sign picks white or black, the size how much: -0.05 mixes in 5% black.
    /// </summary>
    static Colour Toned(Colour colour, float tone) => Colour.Mix(colour, tone > 0 ? Colour.White : Colour.Black, MathF.Abs(tone));
}
