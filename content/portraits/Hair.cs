namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;
using static Kelvarn.Content.Models.Shapes;

/// <summary>What grows on heads.</summary>
static class Hair
{
    /// <summary>Above 0 where hair grows: over the forehead, at the temples, around the ears, down to the neck.</summary>
    public static Func<float, float, float> Scalp(float forehead = 0.80f, float neck = 0.12f, float sideburn = 0.42f) =>
        (angle, y) =>
    {
        ReadOnlySpan<(float Angle, float Y)> line =
            [
                (0, forehead), (30, forehead - 0.005f), (54, 0.70f), (62, 0.62f), (70, sideburn), (82, sideburn - 0.02f),
                (88, 0.54f), (102, 0.55f), (112, 0.34f), (124, neck), (181, neck)
            ];
        var at = MathF.Abs(angle);
        var i = 0;
        while (line[i + 1].Angle < at)
            i++;
        return y - (line[i].Y + (line[i + 1].Y - line[i].Y) * (at - line[i].Angle) / (line[i + 1].Angle - line[i].Angle));
    };

    public static Solid Crop(
        Head head, Colour colour, float thick = 0.035f, float top = 0.03f, float forehead = 0.80f, float rough = 0.35f,
        int seed = 1) =>
        head.Shell(
            colour, Scalp(forehead), (_, y) => thick + top * MathF.Max(0, y - 0.75f) * 4, rough, seed, 0.075f, 24, -0.018f);

    public static Solid Afro(Head head, Colour colour, float size = 0.2f) => head.Shell(
        colour, Scalp(0.80f, 0.1f), (a, y) =>
            size
                * (MathF.Abs(a) < 50 ? 0.62f + 0.4f * (y - 0.7f) * 3 : MathF.Abs(MathF.Abs(a) - 92) < 24 && y < 0.66f ? 0.4f : 1),
                0.14f, 3, 0.075f, 22);

    public static Solid Mohawk(Head head, Colour colour, Colour shaved, float height = 0.2f) =>
        head.Shell(shaved, Scalp(0.80f), (_, _) => 0.008f, 0, 1, 0.06f, 28, 0.006f)
        + Enumerable.Range(0, 7).Aggregate(Solid.Nothing, (all, i) =>
        {
            var angle = float.DegreesToRadians(-44 + i * 22);
            var (sin, cos) = MathF.SinCos(angle);
            var foot = new Vector3(0, 0.53f + 0.44f * cos, 0.02f + 0.43f * sin);
            var size = height * (i is 0 or 6 ? 0.75f : 1) * (1 + 0.12f * (i % 2));
            return all + Box(0.095f, size + 0.06f, 0.17f, Head.Toned(colour, 1 + 0.08f * Noise.At(i, 5)), 0.025f, 0.45f, 0.75f)
                .Turn(x: float.RadiansToDegrees(angle) + 8).At(foot);
        });

    /// <summary>Hair that hangs from the temples around the back down to a height.</summary>
    public static Solid Curtain(
        Colour colour, float from, float to, float wide = 0.38f, float open = 62, float flare = 0.03f, float thick = 0.09f,
        int seed = 1, float fold = 0.03f)
    {
        var faces = new List<Face>();
        const int count = 18, rows = 5;
        Vector3 P(int i, int r, float inner)
        {
            var angle = float.DegreesToRadians(open + (360 - 2 * open) * i / count);
            var share = (float)r / rows;
            var radius = wide - inner + flare * share + fold * Noise.At(i + seed * 5, 0) * (0.3f + share) * (inner > 0 ? 0 : 1);
            var y = from + (to - from) * share + (r == rows ? 0.035f * Noise.At(i + seed, 9) : 0);
            return new Vector3(-MathF.Sin(angle) * radius, y, -MathF.Cos(angle) * radius * 1.18f + 0.045f);
        }
        for (var i = 0; i < count; i++)
        {
            for (var r = 0; r < rows; r++)
            {
                var tone = Head.Toned(colour, 1 + 0.07f * Noise.At(i * 3 + seed, r / 2));
                faces.Add(new Face([P(i, r, 0), P(i, r + 1, 0), P(i + 1, r + 1, 0), P(i + 1, r, 0)], tone));
                faces.Add(
                    new Face(
                        [P(i, r, thick), P(i, r + 1, thick), P(i + 1, r + 1, thick), P(i + 1, r, thick)], colour.Dark(0.25f)));
            }
            faces.Add(new Face([P(i, rows, 0), P(i, rows, thick), P(i + 1, rows, thick), P(i + 1, rows, 0)], colour.Dark(0.1f)));
        }
        foreach (var i in new[] { 0, count })
        {
            for (var r = 0; r < rows; r++)
                faces.Add(new Face([P(i, r, 0), P(i, r + 1, 0), P(i, r + 1, thick), P(i, r, thick)], colour));
        }
        return new Solid(faces);
    }

    /// <summary>A chain of thick locks: braids, buns. Each knot has its place and radius.</summary>
    public static Solid Braid(Colour colour, int seed, params ReadOnlySpan<(float X, float Y, float Z, float R)> knots)
    {
        var result = Solid.Nothing;
        for (var i = 0; i < knots.Length; i++)
        {
            var (x, y, z, r) = knots[i];
            result += Ball(
                r, Head.Toned(colour, 1 + 0.08f * Noise.At(i, seed)), 8, 5).At(0, -r, 0).Turn(x: 20 * i, y: 35 * i).At(x, y, z);
        }
        return result;
    }

    /// <summary>Loose hair tied behind the head. Each place along it has its thickness; it ends in a point.</summary>
    public static Solid Tail(Colour colour, int seed, params ReadOnlySpan<(float X, float Y, float Z, float R)> line)
    {
        const int sides = 7;
        Vector3[] places = new Vector3[line.Length];
        for (var i = 0; i < line.Length; i++)
            places[i] = new(line[i].X, line[i].Y, line[i].Z);
        var rings = new Vector3[line.Length][];
        for (var i = 0; i < line.Length; i++)
        {
            var along = Vector3.Normalize(places[Math.Min(i + 1, places.Length - 1)] - places[Math.Max(i - 1, 0)]);
            var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ));
            var up = Vector3.Cross(side, along);
            rings[i] = new Vector3[sides];
            for (var j = 0; j < sides; j++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * j / sides);
                rings[i][j] = places[i] + (side * cos + up * sin) * line[i].R * (1 + 0.16f * Noise.At(j * 5 + seed, i / 2));
            }
        }
        var faces = new List<Face>();
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            for (var j = 0; j < sides; j++)
            {
                var next = (j + 1) % sides;
                // Strands, not rings: each side keeps its tone all along.
                faces.Add(
                    new Face(
                        [rings[i][j], rings[i][next], rings[i + 1][next], rings[i + 1][j]],
                        Head.Toned(colour, 1 + 0.12f * Noise.At(j, seed))));
            }
        }
        return new Solid(faces);
    }

    public static Solid Beard(
        Head head, Colour colour, float thick = 0.06f, float sides = 0.45f, float length = 0.06f, float rough = 0.3f,
        int seed = 1) =>
        head.Shell(
            colour, (a, y) =>
            {
                ReadOnlySpan<(float Angle, float Y)> line =
                [
                    (0, 0.120f), (14, 0.125f), (24, 0.215f), (34, 0.285f), (58, 0.30f), (74, sides), (90, sides + 0.02f),
                    (181, sides)
                ];
                var at = MathF.Abs(a);
                var i = 0;
                while (line[i + 1].Angle < at)
                    i++;
                var upper = line[i].Y + (line[i + 1].Y - line[i].Y) * (at - line[i].Angle) / (line[i + 1].Angle - line[i].Angle);
                return MathF.Min(upper - y, (94 - at) / 90);
            },
            (a, y) => thick * (MathF.Abs(a) > 60 ? 0.55f : 1) + (MathF.Abs(a) < 45 ? length * MathF.Max(0, 1 - y / 0.14f) : 0),
            rough, seed, 0.04f, 30, 0.03f);

    public static Solid Goatee(Head head, Colour colour, float thick = 0.05f, float length = 0.08f) => head.Shell(
        colour, (a, y) =>
            MathF.Min(0.125f - y, (20 - MathF.Abs(a)) / 110), (_, y) =>
                thick + length * MathF.Max(0, 1 - y / 0.14f), 0.15f, 2, 0.04f, 45, 0.02f);

    public static Solid Moustache(Head head, Colour colour, float size = 1, float droop = -0.03f, float wide = 0.16f)
    {
        var result = Solid.Nothing;
        foreach (var side in new[] { -1, 1 })
            result += head.Ridge(
                colour, 0.055f * size,
                (side * 0.002f, 0.245f, 0.018f * size), (side * 0.055f, 0.240f, 0.030f * size),
                (side * 0.110f, 0.222f + droop * 0.4f, 0.024f * size),
                (side * wide, 0.215f + droop, 0.004f));
        return result;
    }
}
