namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using static Palette;

/// <summary>The land of a campaign from above, with the road on which its missions lie.</summary>
sealed class RoutePicture
{
    const int Height = 1250;
    const float Zoom = 4.5f, Cell = 1.1f, RoadWidth = 2.1f;

    static readonly Vector3 eye = new(0, 112, -104);
    static readonly Vector3 forward = Vector3.Normalize(new Vector3(0, 0, 6) - eye);

    /// <summary>From the first mission to the last, the land changes once.</summary>
    /// <param name="Near">Where the road begins.</param>
    /// <param name="Trees">What grows in each half.</param>
    /// <param name="Master">Who waits at the end.</param>
    sealed record Land(
        Colour Near, Colour Far, string[][] Trees, string[] Hills, string Master, string[] Places, bool HasRiver = false);

    static readonly Dictionary<string, Land> lands = new()
    {
        ["campaign_1"] = new(
            Colour.Mix(Grass, Ally, 0.35f), Colour.Mix(Leaf, Ally, 0.1f).Dark(0.12f),
            [["tree_1", "tree_2", "bush_1", "tree_3"], ["pine_1", "pine_2", "tree_1", "pine_1"]],
            ["mountain", "rock_1"], "map_camp", ["map_base_3", "map_steel_field", "map_camp", "map_camp", "map_camp"]),
        ["campaign_2"] = new(
            Colour.Mix(Grass, Ally, 0.35f), Colour.Mix(Sand, Rust, 0.3f).Light(0.08f),
            [["tree_1", "bush_2", "tree_2", "tree_3"], ["cactus", "rock_sand", "palm", "bush_2"]],
            ["mountain_sand", "rock_sand"], "map_base_20", ["map_base_6", "map_oil_field", "map_base_9", "map_steel_field", "map_base_12"],
            HasRiver: true),
        ["campaign_3"] = new(
            Colour.Mix(Grass, Signal, 0.6f), Concrete.Light(0.72f),
            [["tree_3", "bush_1", "tree_bare", "tree_1"], ["pine_snow_1", "pine_snow_2", "rock_snow", "pine_snow_1"]],
            ["mountain_snow", "rock_snow"], "map_base_26", ["map_base_10", "map_silver_field", "map_base_14", "map_base_17", "map_base_14"]),
    };

    readonly Land land;
    readonly Vector3[] road;
    readonly List<Placed> things = [];
    readonly Dictionary<string, Model> models = [];

    RoutePicture(Land land)
    {
        this.land = land;
        road = Smooth([.. CampaignRoute.Stops.Select(stop => OnGround(stop.X, stop.Y)).Prepend(OnGround(0.02f, 0.84f))]);
    }

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        lands.Select(each => ($"Pictures/{each.Key}_route", (Func<byte[]>)(() => new RoutePicture(each.Value).Draw())));

    byte[] Draw()
    {
        Add("ground", MakeGround());
        Add("road", MakeRoad());
        // The master has a place of his own above the end of the road; others have settled beside it.
        Settle(land.Master, OnGround(0.5f, 0.085f), Enemy, 1.25f);
        (float X, float Y)[] places = [(0.2f, 0.60f), (0.78f, 0.71f), (0.78f, 0.43f), (0.22f, 0.33f), (0.3f, 0.19f)];
        for (var i = 0; i < places.Length; i++)
            Settle(land.Places[i], OnGround(places[i].X, places[i].Y), i < 2 ? Own : Enemy, 1);
        Plant();
        return new ModelPicture(things).Draw((int)(Height * CampaignRoute.Proportion), Height, eye, forward, Zoom);
    }

    void Plant()
    {
        var taken = things.Skip(2).Select(thing => thing.Place.Translation).ToList();
        for (var i = 0; i < 520; i++)
        {
            var place = OnGround(0.5f + Site.Noise(i, 11) * 0.56f, 0.45f + Site.Noise(i, 23) * 0.62f);
            if (DistanceToRoad(place) < 3.4f || RiverDepth(place) > -0.4f || taken.Exists(other => Vector3.Distance(place, other) < 6.5f))
                continue;
            var isFar = IsFar(place) > 0.5f;
            var isHill = i % 9 == 0 && DistanceToRoad(place) > 7.5f;
            var kinds = land.Trees[isFar ? 1 : 0];
            // Woods and clearings.
            if (!isHill && Waves(place, 9) < -0.15f)
                continue;
            Set(isHill ? land.Hills[0] : kinds[i % kinds.Length], place, Own, isHill ? 0.26f + i % 3 * 0.05f : 1.05f + Site.Noise(i, 5) * 0.3f, i * 47);
            if (isHill)
                taken.Add(place);
        }
    }

    void Settle(string model, Vector3 place, Colour owner, float size) => Set(model, place, owner, size, 0);

    void Set(string name, Vector3 place, Colour owner, float size, float turned)
    {
        if (!models.TryGetValue(name, out var model))
            models.Add(name, model = Read(name, Recipes.All[name]()));
        things.Add(new(
            model,
            Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(float.DegreesToRadians(turned))
                * Matrix4x4.CreateTranslation(place with { Y = GroundAt(place) }),
            owner));
    }

    void Add(string name, Solid solid) => things.Add(new(Read(name, new Sketch(new Part("body").Add(solid))), Matrix4x4.Identity, Own));

    static Model Read(string name, Sketch sketch) => ModelFile.Read(name, ModelWriter.Write(sketch));

    Solid MakeGround()
    {
        var faces = new List<Face>();
        for (var x = -46f; x < 46; x += Cell)
        {
            for (var z = -44f; z < 80; z += Cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                faces.Add(Facet(a, b, c));
                faces.Add(Facet(a, c, d));
            }
        }
        return new Solid(faces);

        Vector3 Corner(float x, float z)
        {
            var place = new Vector3(x + Site.Noise((int)(x * 7), (int)(z * 5)) * 0.5f, 0, z + Site.Noise((int)(z * 7), (int)(x * 3)) * 0.5f);
            return place with { Y = GroundAt(place) };
        }

        Face Facet(params Vector3[] corners)
        {
            var middle = (corners[0] + corners[1] + corners[2]) / 3;
            var own = Colour.Mix(land.Near, land.Far, IsFar(middle)).Tone(
                Waves(middle, 6) * 0.07f + Site.Noise((int)(middle.X * 5), (int)(middle.Z * 5)) * 0.035f);
            var depth = RiverDepth(middle);
            var colour = depth > 0.35f ? Colour.Mix(Own, Ally, 0.3f).Tone(0.05f * Site.Noise((int)(middle.X * 9), (int)(middle.Z * 9)))
                : depth > 0 ? Colour.Mix(Own, Concrete, 0.6f)
                : depth > -0.3f ? Sand.Light(0.15f)
                : own;
            return new Face(corners, colour);
        }
    }

    /// <summary>A light ribbon with worn edges; over water it is a bridge.</summary>
    Solid MakeRoad()
    {
        var faces = new List<Face>();
        for (var i = 0; i < road.Length - 1; i++)
        {
            var (from, to) = (road[i], road[i + 1]);
            var isBridge = RiverDepth((from + to) / 2) > -0.5f;
            var colour = isBridge ? Wood.Light(0.1f).Tone(i % 2 * 0.12f) : Sand.Light(0.5f);
            Ribbon(from, to, i, RoadWidth + 0.55f, 0.16f, isBridge ? Wood.Dark(0.4f) : Sand.Light(0.18f));
            Ribbon(from, to, i, RoadWidth, 0.24f, colour);
        }
        return new Solid(faces);

        void Ribbon(Vector3 from, Vector3 to, int index, float width, float height, Colour colour)
        {
            var (one, other) = (Side(index) * width, Side(index + 1) * width);
            var up = new Vector3(0, height, 0);
            faces.Add(new Face([from + one + up, to + other + up, to - other + up, from - one + up], colour));
        }

        Vector3 Side(int index)
        {
            var along = road[Math.Min(index + 1, road.Length - 1)] - road[Math.Max(index - 1, 0)];
            return Vector3.Normalize(new Vector3(-along.Z, 0, along.X));
        }
    }

    float GroundAt(Vector3 place)
    {
        var depth = RiverDepth(place);
        if (depth > 0)
            return -0.5f;
        // Level where people drive, hilly beyond.
        var free = Math.Clamp((DistanceToRoad(place) - 4) / 8, 0, 1);
        return free * (0.7f + Waves(place, 11) * 1.1f) * Math.Clamp(-depth, 0, 1);
    }

    /// <summary>1 in the middle of the river, 0 at its banks, below that on land.</summary>
    float RiverDepth(Vector3 place) =>
        land.HasRiver ? 1 - MathF.Abs(place.Z - (9.5f + MathF.Sin(place.X * 0.11f) * 1.6f)) / 4.2f : -10;

    float IsFar(Vector3 place) => Math.Clamp((place.Z - 8 + Waves(place, 5) * 4) / 9 + 0.5f, 0, 1);

    float DistanceToRoad(Vector3 place)
    {
        var nearest = float.MaxValue;
        foreach (var stop in road)
            nearest = MathF.Min(nearest, new Vector2(stop.X - place.X, stop.Z - place.Z).LengthSquared());
        return MathF.Sqrt(nearest);
    }

    static float Waves(Vector3 place, float length) =>
        (MathF.Sin(place.X / length + 1.7f * MathF.Sin(place.Z / length)) + MathF.Sin(place.Z / length * 1.3f + place.X / length * 0.4f)) / 2;

    /// <summary>What lies at a place of the picture, in shares from its upper left.</summary>
    static Vector3 OnGround(float x, float y)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var above = Vector3.Cross(forward, right);
        var ray = forward + right * ((2 * x - 1) * CampaignRoute.Proportion / Zoom) + above * ((1 - 2 * y) / Zoom);
        return eye - ray * (eye.Y / ray.Y);
    }

    /// <summary>A curve through all of the points.</summary>
    static Vector3[] Smooth(Vector3[] points)
    {
        const int steps = 14;
        var curve = new List<Vector3>();
        for (var i = 0; i < points.Length - 1; i++)
        {
            var (a, b, c, d) = (points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Length - 1)]);
            for (var step = 0; step < steps; step++)
            {
                var t = step / (float)steps;
                curve.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t));
            }
        }
        curve.Add(points[^1]);
        return [.. curve];
    }
}
