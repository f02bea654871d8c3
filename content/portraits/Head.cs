namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>
/// The skin of a head as a surface: places on it are named by the angle around it, 0 at the nose and positive to the right, and
/// by the height, 0 at the chin and 1 at the crown. It looks to -z. Hair, beards, caps and hoods are shells over it.
/// </summary>
sealed class Head
{
    const float Round = 0.85f, Flat = 0.72f;

    // Height, half width, depth in front and behind.
    // Few and large, like planes that a sculptor cuts: chin, jaw, mouth, cheek, eyes, brow, forehead, crown.
    static readonly (float Y, float W, float F, float B)[] rows =
    [
        (0.015f, 0.12f, 0.22f, 0.02f),
        (0.0f, 0.145f, 0.34f, 0.10f),
        (0.085f, 0.205f, 0.388f, 0.21f),
        (0.235f, 0.276f, 0.382f, 0.33f),
        (0.385f, 0.328f, 0.388f, 0.40f),
        (0.505f, 0.334f, 0.366f, 0.435f),
        (0.60f, 0.338f, 0.396f, 0.45f),
        (0.76f, 0.334f, 0.382f, 0.45f),
        (0.89f, 0.275f, 0.305f, 0.38f),
        (0.965f, 0.17f, 0.19f, 0.24f),
        (1.0f, 0.06f, 0.07f, 0.08f),
    ];

    static readonly float[] columns = [-165, -132, -98, -66, -41, -15, 15, 41, 66, 98, 132, 165];

    readonly Build build;

    public Head(Build build) => this.build = build;

    (float W, float F, float B) Row(float y)
    {
        y = Math.Clamp(y, 0, 1);
        var i = 1;
        while (i + 2 < rows.Length && rows[i + 1].Y < y)
            i++;
        var (low, high) = (rows[i], rows[i + 1]);
        var share = (y - low.Y) / (high.Y - low.Y);
        float Mix(float a, float b) => a + (b - a) * share;
        // How much of the jaw, the chin and the cheeks a height belongs to.
        var jaw = 1 + (build.Jaw - 1) * Bump(y, 0.14f, 0.24f);
        var chin = 1 + (build.Chin - 1) * Bump(y, 0, 0.16f);
        var cheeks = 1 + (build.Cheeks - 1) * Bump(y, 0.40f, 0.16f);
        var brow = 1 + (build.Brow - 1) * 0.6f * Bump(y, 0.60f, 0.08f);
        return (
            Mix(low.W, high.W) * jaw * chin * cheeks * build.Width,
            Mix(low.F, high.F) * brow * (1 + (build.Chin - 1) * 0.35f * Bump(y, 0.02f, 0.12f)),
            Mix(low.B, high.B));
    }

    static float Bump(float y, float at, float width) => MathF.Max(0, 1 - MathF.Abs(y - at) / width);

    public Vector3 At(float angle, float y)
    {
        var (w, f, b) = Row(y);
        return Place(angle, y, w, f, b);
    }

    Vector3 Place(float angle, float y, float w, float f, float b)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector3(
            w * MathF.Sign(sin) * MathF.Pow(MathF.Abs(sin), Round),
            y * build.Length,
            -(cos > 0 ? f : b) * MathF.Sign(cos) * MathF.Pow(MathF.Abs(cos), cos > 0 ? Flat : Round));
    }

    /// <summary>A place on the face as seen from in front, on the very planes of the skin.</summary>
    public Vector3 On(float x, float y, float above = 0)
    {
        var height = Math.Clamp(y, rows[1].Y, 1);
        var r = 1;
        while (r + 2 < rows.Length && rows[r + 1].Y < height)
            r++;
        var share = (height - rows[r].Y) / (rows[r + 1].Y - rows[r].Y);
        Vector3 Edge(float angle) => Vector3.Lerp(At(angle, rows[r].Y), At(angle, rows[r + 1].Y), share);
        var i = 3;
        while (i + 2 < columns.Length - 2 && Edge(columns[i + 1]).X < x)
            i++;
        var (left, right) = (Edge(columns[i]), Edge(columns[i + 1]));
        var z = left.Z + (right.Z - left.Z) * Math.Clamp((x - left.X) / (right.X - left.X), -0.2f, 1.2f);
        return new Vector3(x, y * build.Length, z - above);
    }

    public Solid Skin(Colour colour)
    {
        var rings = rows.Select(row =>
        {
            var (w, f, b) = row == rows[0] ? (row.W * build.Jaw, row.F, row.B) : Row(row.Y);
            return columns.Select(angle => Place(angle, row.Y, w, f, b)).ToArray();
        }).ToArray();
        return Skinned(colour, rings);
    }

    static Solid Skinned(Colour colour, Vector3[][] rings)
    {
        var faces = new List<Face>();
        for (var r = 0; r + 1 < rings.Length; r++)
        {
            for (var i = 0; i < rings[r].Length; i++)
            {
                var next = (i + 1) % rings[r].Length;
                faces.Add(new Face([rings[r][i], rings[r + 1][i], rings[r + 1][next], rings[r][next]], colour));
            }
        }
        faces.Add(new Face(rings[^1], colour));
        return new Solid(faces);
    }

    /// <summary>
    /// What covers the part of the head where a field is above 0, as thick as a function says at an angle and a height. Its
    /// border is cut exactly, so that hairlines run smooth.
    /// </summary>
    public Solid Shell(
        Colour colour, Func<float, float, float> field, Func<float, float, float> thickness, float rough = 0, int seed = 1,
        float step = 0.07f, int count = 20,
        float edge = 0.014f)
    {
        var heights = Enumerable.Range(0, (int)MathF.Ceiling(1 / step) + 1).Select(i => MathF.Min(1, i * step)).ToArray();
        var angles = Enumerable.Range(0, count).Select(i => -180 + 360f * (i + 0.5f) / count).ToArray();
        var middle = new Vector3(0, 0.52f * build.Length, 0.03f);
        var faces = new List<Face>();
        for (var r = 0; r + 1 < heights.Length; r++)
        {
            for (var i = 0; i < count; i++)
            {
                var next = (i + 1) % count;
                (float Field, Vector3 Skin, Vector3 Out, float Thick)[] corners =
                [
                    Corner(r, i), Corner(r + 1, i), Corner(r + 1, next), Corner(r, next)
                ];
                if (corners.All(corner => corner.Field <= 0))
                    continue;
                var outline = new List<Vector3>();
                for (var j = 0; j < 4; j++)
                {
                    var (here, there) = (corners[j], corners[(j + 1) % 4]);
                    if (here.Field > 0)
                        outline.Add(here.Skin + here.Out * here.Thick);
                    if (here.Field > 0 == there.Field > 0)
                        continue;
                    var share = here.Field / (here.Field - there.Field);
                    outline.Add(
                        Vector3.Lerp(here.Skin, there.Skin, share) + Vector3.Lerp(here.Out, there.Out, share)
                            * MathF.Min(edge, MathF.Max(here.Thick, there.Thick)));
                }
                if (outline.Count < 3)
                    continue;
                var tone = 1 + 0.07f * Noise.At(i * 3 + seed, r * 5 + seed * 3) * MathF.Min(1, rough * 4);
                faces.Add(new Face([.. outline], rough > 0 ? Toned(colour, tone) : colour));
            }
        }
        if (Corner(heights.Length - 1, 0).Field > 0)
            faces.Add(
                new Face(
                    [
                        .. Enumerable.Range(0, count).Select(
                            i => Corner(heights.Length - 1, i)).Select(c => c.Skin + c.Out * c.Thick)
                    ],
                    colour));
        return new Solid(faces);

        (float Field, Vector3 Skin, Vector3 Out, float Thick) Corner(int r, int i)
        {
            var skin = At(angles[i], heights[r]);
            var away = skin - middle;
            away.Y *= heights[r] < 0.5f ? 0.35f : 1;
            var thick = thickness(angles[i], heights[r])
                * (1 + rough * (heights[r] > 0.88f ? 0.25f : 1) * Noise.At(i * 7 + seed * 31, r * 13 + seed * 17));
            return (field(angles[i], heights[r]), skin, Vector3.Normalize(away), thick);
        }
    }

    /// <summary>A flat patch on the face; its corners are seen from in front.</summary>
    public Solid Patch(Colour colour, float above, params ReadOnlySpan<(float X, float Y)> corners)
    {
        var places = new Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i++)
            places[i] = On(corners[i].X, corners[i].Y, above);
        return new Solid([new Face(places, colour)]);
    }

    /// <summary>A raised line on the face: brows, lips, lids, moustaches. Each place has half its height there.</summary>
    public Solid Ridge(Colour colour, float thickness, params ReadOnlySpan<(float X, float Y, float Half)> line)
    {
        var faces = new List<Face>();
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var (a, b) = (Edges(line[i]), Edges(line[i + 1]));
            faces.Add(new Face([a.Top, b.Top, b.Middle, a.Middle], colour));
            faces.Add(new Face([a.Middle, b.Middle, b.Low, a.Low], colour));
        }
        return new Solid(faces);

        (Vector3 Top, Vector3 Middle, Vector3 Low) Edges((float X, float Y, float Half) at)
        {
            // Where it runs out it sinks into the skin.
            var (foot, ridge) = at.Half > 0 ? (0.002f, thickness) : (-0.006f, -0.006f);
            return (
                On(at.X, at.Y + at.Half, foot),
                On(at.X, at.Y + at.Half * 0.15f, ridge),
                On(at.X, at.Y - at.Half, foot));
        }
    }

    public static Colour Toned(Colour colour, float by) => by < 1
        ? colour.Dark(1 - by)
        : colour.Light(by - 1);
}
