namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The ground of a battle, in the measures of the battlefield: 50 by 50 metres, attackers below. Three worn lanes lead to the
/// defender's wall; what grows and lies about stands between them. Nothing that is higher than grass stands where somebody may drive,
/// but for the low walls, which keep ground free around them.
/// </summary>
sealed class Battleground(Land land, FieldPlan plan)
{
    const float Side = 50, Wall = 51.5f, Cell = 1.25f, RoadWidth = 6;

    internal const float StoneLength = 0.76f;

    /// <summary>Low walls between the lanes: where, how turned, and of how many stones.</summary>
    static readonly (float X, float Z, float Turn, int Stones)[] walls =
        [(18.2f, 21.6f, -12, 6), (32.4f, 23.2f, 10, 6), (44.6f, 24.5f, 64, 5), (5.2f, 18, 80, 5), (19.4f, 29.5f, 8, 5)];

    readonly Blocks blocks = new(14);
    readonly Greenery green = new(land);
    readonly Random random = new(3 + plan.Craters.Length);

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        from land in Land.All
        from plan in FieldPlan.All
        select (
            $"Models/Environments/Battle_{land.Name.ToLowerInvariant()}{plan.Name}/World_Prefab_0",
            (Func<byte[]>)(() => ModelWriter.Write(new Battleground(land, plan).Build())));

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
        foreach (var (at, radius) in plan.Craters)
            blocks.Add(Crater(radius), OnGround(at.X, at.Y));
        for (var lane = 0; lane < 3; lane++)
            blocks.Add(plan.IsPaved && lane == 1 ? Dashes() : Ruts(lane));
        Cover();
        // Armies make way for it, as for those that burn out in the fight itself.
        blocks.Add(Finished.Model("tank_wreck").Paint((_, own) => own.Dark(0.5f)), OnGround(plan.Wreck.X, plan.Wreck.Z, -0.05f), 102);
        Undergrowth();
        Woods();
        Stronghold();
        field.Add(blocks.Join("Cover"));
        field.Add(new Part("Gate", OnGround(Side / 2, Wall, -0.05f)) { Size = 1.15f }).Add(Gate());
        field.Add(new Part($"light_{plan.Light}"));
        field.Add(new Part("wreck", plan.Wreck));
        Mark(field);
        return new Sketch(field);
    }

    /// <summary>All that stands on the field itself and stops a vehicle.</summary>
    internal IEnumerable<Face> FindCover()
    {
        Cover();
        return blocks.Faces;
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
        return Noise.Waves(new(x, z), 9) * 0.1f + aside + MathF.Max(0, z - 70) * 0.16f;
    }

    static Vector3 OnGround(float x, float z, float above = 0) => new(x, Height(x, z) + above, z);

    static Vector3 Corner(int column, int row)
    {
        var x = column * Cell + Noise.At(column, row) * 0.36f;
        var z = row * Cell + Noise.At(row, column + 7) * 0.36f;
        return OnGround(x, z);
    }

    Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var (x, z) = (middle.X, middle.Z);
        var meadow = Colour.Mix(land.Meadow, land.Yard, 0.18f + 0.16f * Noise.Waves(new(x + 40, z), 12));
        var worn = Noise.Smooth(1.25f - FromLane(x, z) / 2.3f + Noise.Waves(new(x, z), 5) * 0.45f);
        // Before the wall everything is trodden down.
        worn = MathF.Max(worn, Noise.Smooth((z - 40) / 5) * Noise.Smooth((60 - z) / 4) * 0.9f);
        if (plan.IsFarmed && x is > 2 and < Side - 2 && z is > -8 and < 33)
            meadow = Colour.Mix(meadow, (int)MathF.Floor(z / Cell) % 2 == 0 ? Signal : Wood, land.IsGreen ? 0.34f : 0.2f);
        var colour = Colour.Mix(meadow, land.Yard.Light(0.08f), worn);
        if (plan.IsPaved && MathF.Abs(x - Lane(1, z)) < RoadWidth / 2 && z < 62)
            colour = Colour.Mix(Road.Light(0.12f), land.Yard, 0.2f + 0.2f * Noise.Waves(new(x, z + 30), 6));
        foreach (var (at, radius) in plan.Craters)
        {
            var share = Vector2.Distance(at, new(x, z)) / radius;
            if (share < 2)
                colour = Colour.Mix(colour, Colour.Mix(land.Yard, Wood.Dark(0.3f), 0.7f), 0.5f * (2 - share));
        }
        var tone = Noise.Waves(new(x + 90, z), 7) * 0.06f + Noise.At((int)(x * 3), (int)(z * 3)) * 0.03f;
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
                : own.Tone(0.09f * Noise.At((int)(place.X * 9), (int)(place.Z * 9))));
        return bank + new Solid([.. Enumerable.Range(0, 7).Select(i =>
        {
            var angle = i * 0.9f + Noise.At(i, 4) * 0.3f;
            return new Face(
                [Streak(angle + 0.11f, 1), Streak(angle, 1.6f + 0.45f * Noise.At(i, 9)), Streak(angle - 0.11f, 1)],
                earth.Dark(0.12f));
        })]);

        Vector3[] Ring(float width, float height, int seed) => [.. Circle(width * radius, 11).Select((point, i) =>
            new Vector3(point.X, height * radius, point.Y) * (1 + 0.13f * Noise.At(i, seed)))];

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
                if (Noise.At((int)(z * 9), lane * 7 + (int)side) <= 0.5f && !IsCrater(x, z, 1.25f))
                    faces.Add(new Face([Bar(-0.36f, 0), Bar(-0.36f, 0.2f), Bar(0.36f, 0.2f), Bar(0.36f, 0)], land.Yard.Dark(0.2f)));

                Vector3 Bar(float dx, float dz) => OnGround(x + dx, z + dz, 0.05f);
            }
        }
        return new Solid(faces);
    }

    bool IsCrater(float x, float z, float reach) =>
        plan.Craters.Any(crater => Vector2.Distance(crater.At, new(x, z)) < crater.Radius * reach);

    /// <summary>The line in the middle of a road, worn off here and there.</summary>
    static Solid Dashes()
    {
        var faces = new List<Face>();
        for (var z = -14f; z < 50; z += 3.2f)
        {
            if (Noise.At((int)z, 6) > 0.45f)
                continue;
            faces.Add(new Face([Corner(-0.13f, 0), Corner(-0.13f, 1.5f), Corner(0.13f, 1.5f), Corner(0.13f, 0)], Concrete.Light(0.35f)));

            Vector3 Corner(float dx, float dz) => OnGround(Lane(1, z + dz) + dx, z + dz, 0.06f);
        }
        return new Solid(faces);
    }

    /// <summary>Low walls between the lanes, rocks beside them, and traps before the defender's wall.</summary>
    void Cover()
    {
        foreach (var (x, z, turn, stones) in walls)
            blocks.Add(plan.Wall(land, stones, (int)(x + z)), OnGround(x, z, -0.05f), turn);
        foreach (var (i, (x, z)) in new (float X, float Z)[] { (-0.6f, 12), (50.8f, 15), (-0.8f, 27), (50.6f, 31), (-0.4f, 39) }.Index())
        {
            blocks.Add(Finished.Model(land.Stones[i % 2]).Scale(1.15f), OnGround(x, z, -0.1f), i * 70);
            blocks.Add(green.Shrub(i).Scale(1.3f), OnGround(x < 25 ? x - 1.2f : x + 1.2f, z + 1.3f), i * 40);
        }
        foreach (var (i, x) in new[] { 6.5f, 8.4f, 12.6f, 14.4f, 35.6f, 37.5f, 41.8f, 43.6f }.Index())
            blocks.Add(Finished.Model("hedgehog").Scale(1.1f), OnGround(x, 48.6f + i % 2 * 0.7f), i * 40);
    }

    /// <summary>Small plants wherever nobody drives every day.</summary>
    void Undergrowth()
    {
        for (var i = 0; i < 420; i++)
        {
            var (x, z) = (-2 + random.NextSingle() * 54, -12 + random.NextSingle() * 58);
            if (FromLane(x, z) > 2.6f && !IsCrater(x, z, 1.5f) && !IsForecourt(x, z))
                blocks.Add(Plant(i), OnGround(x, z), i * 37);
        }
    }

    /// <summary>Before the gate, where the winners stand in the end.</summary>
    static bool IsForecourt(float x, float z) => x is > 13 and < 37 && z > 31;

    Solid Plant(int seed) => (seed % 12) switch
    {
        0 or 6 => green.Shrub(seed),
        3 => green.Pebbles(seed),
        5 when land.IsGreen => green.Flowers(seed),
        _ => green.Tuft(seed).Scale(1.25f),
    };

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

    /// <summary>What the defender holds: a wall, and his camp behind it.</summary>
    void Stronghold()
    {
        for (var x = 6.7f; x <= Side / 2 + 8; x += 4)
        {
            blocks.Add(Finished.Model("wall_18"), OnGround(Side / 2 + x, Wall, -0.05f));
            blocks.Add(Finished.Model("wall_18"), OnGround(Side / 2 - x, Wall, -0.05f));
        }
        foreach (var side in (ReadOnlySpan<float>)[-4.2f, 4.2f])
            blocks.Add(Finished.Model("flag").Scale(1.5f), OnGround(Side / 2 + side, Wall - 1.7f));
        blocks.Add(Finished.Model("watch_tower_9"), OnGround(Side / 2 - 7.5f, Wall + 3.4f));
        foreach (var (model, x, z, turn) in plan.Camp)
            blocks.Add(Finished.Model(model), OnGround(x, Wall + z), turn);
    }

    /// <summary>Its door opens for whoever wins.</summary>
    static Part Gate()
    {
        var gate = Recipes.All["gate_18"]();
        Daylight.Finish(gate);
        return gate.Body;
    }
}
