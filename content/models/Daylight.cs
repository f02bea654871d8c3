namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Finishes a recipe: corners that see little of the sky grow darker, which ties the parts of a model together, and faces that
/// can't be seen from above are left out, which makes room for others. Both look at the model from many sides of the sky.
/// </summary>
sealed class Daylight
{
    const int Size = 288;
    const int Sides = 32;

    /// <summary>How dark a corner grows that sees no sky at all.</summary>
    const float Depth = 0.55f;

    static readonly Vector3[] sky = [.. Enumerable.Range(0, Sides).Select(i =>
    {
        // Even steps in height and the golden angle around spread them evenly.
        var height = 0.06f + 0.93f * i / (Sides - 1);
        var (sin, cos) = MathF.SinCos(i * 2.399963f);
        var flat = MathF.Sqrt(1 - height * height);
        return new Vector3(cos * flat, height, sin * flat);
    })];

    readonly List<(Part Part, int First)> parts = [];
    readonly List<Spot> spots = [];
    readonly DepthMap map = new(Size, Size);
    readonly Bounds bounds;
    readonly bool[] seen;

    Daylight(Part body)
    {
        Add(body, Matrix4x4.Identity);
        bounds = Bounds.Around([.. spots.SelectMany(spot => spot.Corners)]);
        seen = new bool[spots.Count];
    }

    public static void Finish(Sketch sketch)
    {
        var daylight = new Daylight(sketch.Body);
        foreach (var direction in sky)
            daylight.Look(direction);
        foreach (var (part, first) in daylight.parts)
        {
            part.Replace(new Solid([.. part.Solid.Faces
                .Select((face, i) => daylight.spots[first + i].Finish(face, part.OpensUp || daylight.seen[first + i]))
                .OfType<Face>()]));
        }
    }

    void Add(Part part, Matrix4x4 parent)
    {
        var place = part.Rest * parent;
        parts.Add((part, spots.Count));
        spots.AddRange(part.Solid.Through(place).Faces.Select(face => new Spot(face.Corners)));
        foreach (var child in part.Children)
            Add(child, place);
    }

    void Look(Vector3 direction)
    {
        var look = DepthMap.LookFrom(direction, bounds, Size);
        map.Clear();
        for (var i = 0; i < spots.Count; i++)
        {
            var spot = spots[i];
            if (Vector3.Dot(spot.Normal, direction) <= 0)
                continue;
            for (var j = 0; j < spot.Corners.Length; j++)
                spot.Seen[j] = Vector3.Transform(spot.Corners[j], look);
            for (var j = 2; j < spot.Corners.Length; j++)
                map.Draw(i, spot.Seen[0], spot.Seen[j - 1], spot.Seen[j]);
        }
        foreach (var spot in spots)
            spot.Judge(direction, look, map);
        map.MarkSeen(seen);
    }

    /// <summary>A face where it stands in the finished model.</summary>
    sealed class Spot
    {
        /// <summary>
        /// Two for each corner: right at it, and farther in, where an edge above or beside no longer covers all.
        /// </summary>
        readonly Vector3[] samples;
        readonly float[] open;
        float all;

        public Spot(Vector3[] corners)
        {
            Corners = corners;
            Seen = new Vector3[corners.Length];
            open = new float[corners.Length * 2];
            Normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
            var middle = corners.Aggregate(Vector3.Add) / corners.Length;
            samples = [.. corners.SelectMany(corner => new[] { Inwards(corner, 0.08f), Inwards(corner, 0.8f) })];
            Vector3 Inwards(Vector3 corner, float way) =>
                corner + (middle - corner) * MathF.Min(0.35f, way / Vector3.Distance(middle, corner)) + Normal * 0.06f;
        }

        public Vector3[] Corners { get; }

        public Vector3[] Seen { get; }

        public Vector3 Normal { get; }

        public void Judge(Vector3 direction, in Matrix4x4 look, DepthMap map)
        {
            var weight = Vector3.Dot(Normal, direction);
            if (weight <= 0)
                return;
            all += weight;
            for (var i = 0; i < samples.Length; i++)
            {
                var seen = Vector3.Transform(samples[i], look);
                if (map.DepthNear(seen.X, seen.Y) >= seen.Z - 0.05f)
                    open[i] += weight;
            }
        }

        public Face? Finish(Face face, bool seen)
        {
            if (!seen && open.All(light => light == 0))
                return null;
            return face with
            {
                Light = [.. Enumerable.Range(0, Corners.Length).Select(i =>
                {
                    var light = MathF.Max(open[i * 2], open[i * 2 + 1] * 0.85f) / all;
                    return MathF.Round((1 - Depth * (1 - light)) * 32) / 32;
                })],
            };
        }
    }
}
