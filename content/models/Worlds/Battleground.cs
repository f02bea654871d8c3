namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The ground of a battle, in the measures of the battlefield: 50 by 50 metres, attackers below. Three worn lanes lead to the
/// defender's wall; what grows and lies about stands between them.
/// </summary>
sealed class Battleground(Land land)
{
    const float Side = 50, Wall = 51.5f, Cell = 1.25f;

    static readonly (Vector2 At, float Radius)[] craters =
    [
        (new(22.4f, 23.5f), 1.7f), (new(30.4f, 19.5f), 1.2f), (new(36.6f, 26.5f), 1.6f), (new(12.4f, 27), 1.4f),
        (new(26.4f, 30.5f), 1.0f), (new(39.6f, 14.5f), 1.2f), (new(15.0f, 17.2f), 1.0f), (new(9.5f, 34), 1.2f),
    ];

    const float StoneLength = 0.76f;

    /// <summary>Low walls between the lanes: where, how turned, and of how many stones.</summary>
    static readonly (float X, float Z, float Turn, int Stones)[] walls =
        [(18.2f, 21.6f, -12, 6), (32.4f, 23.2f, 10, 6), (44.6f, 24.5f, 64, 5), (5.2f, 18, 80, 5), (19.4f, 29.5f, 8, 5)];

    readonly Blocks blocks = new(14);
    readonly Greenery green = new(land);
    readonly Random random = new(11);

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets => Land.All.Select(land => (
        $"Models/Environments/Battle_{land.Name.ToLowerInvariant()}/World_Prefab_0",
        (Func<byte[]>)(() => ModelWriter.Write(new Battleground(land).Build()))));

    public Sketch Build()
    {
        var field = new Part("");
        var ground = new Blocks(20);
        for (var x = -28; x < 68; x++)
        {
            for (var z = -24; z < 84; z++)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + 1), Corner(x + 1, z + 1), Corner(x + 1, z));
                ground.Add((x + z) % 2 == 0
                    ? new Solid([Facet(a, b, c), Facet(a, c, d)])
                    : new Solid([Facet(a, b, d), Facet(b, c, d)]));
            }
        }
        field.Add(ground.Join("Ground"));
        foreach (var (at, radius) in craters)
            blocks.Add(Crater(radius), OnGround(at.X, at.Y));
        for (var lane = 0; lane < 3; lane++)
            blocks.Add(Ruts(lane));
        Cover();
        Woods();
        Stronghold();
        field.Add(blocks.Join("Cover"));
        Mark(field);
        return new Sketch(field);
    }

    /// <summary>Tells where armies can go: points along each lane, and the corners of what stands in their way.</summary>
    static void Mark(Part field)
    {
        for (var lane = 0; lane < 3; lane++)
        {
            for (var i = 0; i < 5; i++)
                field.Add(new Part($"lane_{lane}_{i}", OnGround(Lane(lane, i * 12), i * 12)));
        }
        foreach (var (i, (x, z, turn, stones)) in walls.Index())
        {
            // Wider than it is, so that nobody scrapes along it, or cuts its corner.
            var (ahead, aside) = (StoneLength * stones / 2 + 1.4f, 1.2f);
            var direction = Matrix4x4.CreateRotationY(float.DegreesToRadians(turn));
            Vector3[] corners = [new(-ahead, 0, -aside), new(ahead, 0, -aside), new(ahead, 0, aside), new(-ahead, 0, aside)];
            foreach (var (corner, place) in corners.Index())
                field.Add(new Part($"obstacle_{i}_{corner}", new Vector3(x, 0, z) + Vector3.Transform(place, direction)));
        }
    }

    /// <summary>Where a lane runs at a depth of the field.</summary>
    static float Lane(int lane, float z) => Side / 2 + (lane - 1) * (14.5f - 0.05f * z) + MathF.Sin(z * 0.11f + lane * 2) * 0.8f;

    static float FromLane(float x, float z) => Enumerable.Range(0, 3).Min(lane => MathF.Abs(x - Lane(lane, z)));

    static float Height(float x, float z)
    {
        var aside = MathF.Max(0, MathF.Abs(x - Side / 2) - 28) * 0.2f;
        return Terrain.Waves(x, z, 9) * 0.1f + aside + MathF.Max(0, z - 70) * 0.16f;
    }

    static Vector3 OnGround(float x, float z, float above = 0) => new(x, Height(x, z) + above, z);

    static Vector3 Corner(int column, int row)
    {
        var x = column * Cell + Site.Noise(column, row) * 0.36f;
        var z = row * Cell + Site.Noise(row, column + 7) * 0.36f;
        return OnGround(x, z);
    }

    static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var (x, z) = (middle.X, middle.Z);
        var meadow = Colour.Mix(land.Meadow, land.Yard, 0.18f + 0.16f * Terrain.Waves(x + 40, z, 12));
        var worn = Smooth(1.25f - FromLane(x, z) / 2.3f + Terrain.Waves(x, z, 5) * 0.45f);
        // Before the wall everything is trodden down.
        worn = MathF.Max(worn, Smooth((z - 40) / 5) * Smooth((60 - z) / 4) * 0.9f);
        var colour = Colour.Mix(meadow, land.Yard.Light(0.08f), worn);
        foreach (var (at, radius) in craters)
        {
            var share = Vector2.Distance(at, new(x, z)) / radius;
            if (share < 2)
                colour = Colour.Mix(colour, Colour.Mix(land.Yard, Wood.Dark(0.3f), 0.7f), 0.5f * (2 - share));
        }
        var tone = Terrain.Waves(x + 90, z, 7) * 0.06f + Site.Noise((int)(x * 3), (int)(z * 3)) * 0.03f;
        return new Face([a, b, c], colour.Tone(tone));
    }

    /// <summary>A bank of thrown-up earth around a dark hole, with streaks that point away from it.</summary>
    Solid Crater(float radius)
    {
        var earth = Colour.Mix(land.Yard, Wood, 0.45f).Dark(0.1f);
        var hole = earth.Dark(0.55f);
        var bank = Loft(earth, Ring(1.15f, -0.02f, 1), Ring(0.86f, 0.2f, 2), Ring(0.72f, 0.2f, 3), Ring(0.45f, 0.03f, 4))
            .Paint((place, own) => new Vector2(place.X, place.Z).Length() < 0.64f * radius
                ? hole
                : own.Tone(0.09f * Site.Noise((int)(place.X * 9), (int)(place.Z * 9))));
        return bank + new Solid([.. Enumerable.Range(0, 7).Select(i =>
        {
            var angle = i * 0.9f + Site.Noise(i, 4) * 0.3f;
            return new Face(
                [Streak(angle + 0.11f, 1), Streak(angle, 1.6f + 0.45f * Site.Noise(i, 9)), Streak(angle - 0.11f, 1)],
                earth.Dark(0.12f));
        })]);

        Vector3[] Ring(float width, float height, int seed) => [.. Circle(width * radius, 11).Select((point, i) =>
            new Vector3(point.X, height * radius, point.Y) * (1 + 0.13f * Site.Noise(i, seed)))];

        Vector3 Streak(float angle, float away) =>
            new(MathF.Cos(angle) * away * radius, 0.05f, MathF.Sin(angle) * away * radius);
    }

    /// <summary>What tracks have pressed into a lane: dark bars, two and two.</summary>
    Solid Ruts(int lane)
    {
        var faces = new List<Face>();
        for (var z = -10f; z < 48; z += 0.42f)
        {
            foreach (var side in (ReadOnlySpan<float>)[-1.25f, 1.25f])
            {
                var x = Lane(lane, z) + side;
                if (Site.Noise((int)(z * 9), lane * 7 + (int)side) <= 0.5f && !IsCrater(x, z, 1.25f))
                    faces.Add(new Face([Bar(-0.36f, 0), Bar(-0.36f, 0.2f), Bar(0.36f, 0.2f), Bar(0.36f, 0)], land.Yard.Dark(0.2f)));

                Vector3 Bar(float dx, float dz) => OnGround(x + dx, z + dz, 0.05f);
            }
        }
        return new Solid(faces);
    }

    static bool IsCrater(float x, float z, float reach) =>
        craters.Any(crater => Vector2.Distance(crater.At, new(x, z)) < crater.Radius * reach);

    /// <summary>Hedges, walls and rocks between the lanes, and small plants wherever nobody drives.</summary>
    void Cover()
    {
        foreach (var (x, z, turn, stones) in walls)
        {
            blocks.Add(StoneWall(stones, (int)(x + z)), OnGround(x, z, -0.05f), turn);
        }
        foreach (var (i, (x, z)) in new (float X, float Z)[] { (18.4f, 12), (32, 13.5f), (31.6f, 31.5f), (4.4f, 26), (45.4f, 34) }.Index())
        {
            blocks.Add(Finished.Model(land.Stones[i % 2]).Scale(1.15f), OnGround(x, z, -0.1f), i * 70);
            blocks.Add(green.Shrub(i).Scale(1.3f), OnGround(x + 1.2f, z + 1.3f), i * 40);
        }
        foreach (var (x, z, turn) in (ReadOnlySpan<(float, float, float)>)
            [(20.5f, 40.6f, 176), (29.5f, 40.8f, 184), (4.8f, 38.8f, 170), (45.2f, 39.2f, 188)])
        {
            blocks.Add(Finished.Model("sandbags"), OnGround(x, z), turn);
        }
        foreach (var (i, x) in new[] { 20.2f, 21.8f, 28.6f, 30.2f }.Index())
            blocks.Add(Finished.Model("hedgehog").Scale(1.1f), OnGround(x, 35.6f + i % 2), i * 40);
        for (var i = 0; i < 420; i++)
        {
            var (x, z) = (-2 + random.NextSingle() * 54, -12 + random.NextSingle() * 58);
            if (FromLane(x, z) > 2.6f && !IsCrater(x, z, 1.5f))
                blocks.Add(Plant(i), OnGround(x, z), i * 37);
        }
    }

    Solid Plant(int seed) => (seed % 12) switch
    {
        0 or 6 => green.Shrub(seed),
        3 => green.Pebbles(seed),
        5 when land.IsGreen => green.Flowers(seed),
        _ => green.Tuft(seed).Scale(1.25f),
    };

    /// <summary>A low wall of field stones along x, broken where it was hit.</summary>
    Solid StoneWall(int stones, int seed)
    {
        var wall = Solid.Nothing;
        for (var i = 0; i < stones; i++)
        {
            for (var row = 0; row < (Site.Noise(i / 2, seed) > 0.1f ? 1 : 2); row++)
            {
                wall += Box(
                    0.78f + 0.16f * Site.Noise(i, seed + 4), 0.5f + 0.12f * Site.Noise(i, seed + 5), 0.62f,
                    land.Rock.Light(0.2f).Tone(Site.Noise(i, row + seed) * 0.16f), 0.13f, 0.9f)
                    .Turn(y: Site.Noise(i, seed + row) * 11)
                    .At((i - stones / 2f) * StoneLength + row * 0.35f, row * 0.46f, Site.Noise(seed, i) * 0.07f);
            }
        }
        return wall;
    }

    /// <summary>Beside and behind the field nobody gets through.</summary>
    void Woods()
    {
        for (var i = 0; i < 420; i++)
        {
            var (x, z) = (-24 + random.NextSingle() * 98, -18 + random.NextSingle() * 110);
            var isBeside = x < -3 || x > Side + 3;
            if (!isBeside && z < 66)
                continue;
            var plant = i % 7 == 0 ? Finished.Model(land.Stones[i % land.Stones.Length]) : Finished.Model(land.Forest[i % land.Forest.Length]);
            blocks.Add(plant.Scale(0.95f + random.NextSingle() * 0.4f), OnGround(x, z, -0.05f), i * 50);
        }
    }

    /// <summary>What the defender holds: a wall with an open gate, and his camp behind it.</summary>
    void Stronghold()
    {
        for (var x = -6f; x <= Side + 6; x += 4)
        {
            if (MathF.Abs(x - Side / 2) > 4)
                blocks.Add(Finished.Model("wall_9"), OnGround(x, Wall, -0.05f));
        }
        foreach (var side in (ReadOnlySpan<float>)[-5.5f, 5.5f])
            blocks.Add(Finished.Model("watch_tower_9"), OnGround(Side / 2 + side, Wall + 2.4f));
        foreach (var (i, name) in new[] { "tent", "tent", "barracks_5", "tent", "radar_5", "tent" }.Index())
            blocks.Add(Finished.Model(name), OnGround(3 + i * 9, Wall + 8 + i % 2 * 3), i * 25 % 60 - 30);
    }
}
