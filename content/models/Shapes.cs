namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// The solids that models are made of. Each stands on the ground in the middle, ready to be moved. The chamfer is the width of
/// the cut edge that catches the light.
/// </summary>
static class Shapes
{
    /// <summary>A box; with a taper below 1 it grows narrower towards its top.</summary>
    public static Solid Box(
        float width, float height, float depth, Colour colour, float chamfer = 0.03f, float taper = 1, float? taperDepth = null)
    {
        chamfer = MathF.Min(chamfer, MathF.Min(width, MathF.Min(height, depth)) * 0.45f);
        var (topWidth, topDepth) = (width * taper, depth * (taperDepth ?? taper));
        if (chamfer <= 0)
            return Loft(colour, Level(0, Rectangle(width, depth, 0)), Level(height, Rectangle(topWidth, topDepth, 0)));
        var share = chamfer / height;
        return Loft(
            colour,
            Level(0, Rectangle(width, depth, chamfer)),
            Level(height - chamfer, Rectangle(Mix(topWidth, width, share), Mix(topDepth, depth, share), chamfer)),
            Level(height, Rectangle(topWidth - 2 * chamfer, topDepth - 2 * chamfer, 0, corners: 8)));
    }

    /// <summary>An upright cylinder, or a cone when its top is narrower.</summary>
    public static Solid Cylinder(float radius, float height, Colour colour, int sides = 14, float? top = null, float chamfer = 0)
    {
        var upper = top ?? radius;
        if (chamfer <= 0)
            return Loft(colour, Level(0, Circle(radius, sides)), Level(height, Circle(upper, sides)));
        return Loft(
            colour,
            Level(0, Circle(radius, sides)),
            Level(height - chamfer, Circle(Mix(upper, radius, chamfer / height), sides)),
            Level(height, Circle(upper - chamfer, sides)));
    }

    public static Solid Cone(float radius, float height, Colour colour, int sides = 12) =>
        Cylinder(radius, height, colour, sides, top: 0);

    /// <summary>The upper part of a ball, pressed to a height.</summary>
    public static Solid Dome(float radius, float height, Colour colour, int sides = 14, int steps = 4) => Loft(
        colour,
        [.. Enumerable.Range(0, steps + 1).Select(i =>
        {
            var angle = MathF.PI / 2 * i / steps;
            return Level(height * MathF.Sin(angle), Circle(radius * MathF.Cos(angle), sides));
        })]);

    public static Solid Ball(float radius, Colour colour, int sides = 12, int steps = 8) => Loft(
        colour,
        [.. Enumerable.Range(0, steps + 1).Select(i =>
        {
            var angle = MathF.PI * i / steps;
            return Level(radius * (1 - MathF.Cos(angle)), Circle(radius * MathF.Sin(angle), sides));
        })]);

    /// <summary>A side view, given as (forward, up) and convex, drawn out to a width: hulls, roofs, ramps.</summary>
    public static Solid Profile(float width, Colour colour, float chamfer, params Vector2[] outline)
    {
        var around = Area(outline) < 0 ? outline : [.. outline.Reverse()];
        var half = width / 2;
        Vector3[] Slice(float x, Vector2[] points) => [.. points.Select(point => new Vector3(x, point.Y, point.X))];
        return chamfer <= 0
            ? Loft(colour, Slice(-half, around), Slice(half, around))
            : Loft(
                colour,
                Slice(-half, Inset(around, chamfer)),
                Slice(-half + chamfer, around),
                Slice(half - chamfer, around),
                Slice(half, Inset(around, chamfer)));
    }

    /// <summary>A view from above, given as (right, forward) and convex, drawn up to a height and narrowed by a taper.</summary>
    public static Solid Plan(float height, Colour colour, float chamfer, float taper, params Vector2[] outline)
    {
        var around = Area(outline) < 0 ? outline : [.. outline.Reverse()];
        Vector2[] upper = [.. around.Select(point => point * Mix(taper, 1, chamfer / height))];
        return chamfer <= 0
            ? Loft(colour, Level(0, around), Level(height, upper))
            : Loft(colour, Level(0, around), Level(height - chamfer, upper), Level(height, Inset(upper, chamfer)));
    }

    /// <summary>A square bar between two points: masts, struts, rails.</summary>
    public static Solid Beam(Vector3 from, Vector3 to, float thickness, Colour colour) =>
        Pipe(thickness * MathF.Sqrt(0.5f), colour, 4, from, to);

    /// <summary>A pipe along points, with mitred bends.</summary>
    public static Solid Pipe(float radius, Colour colour, int sides, params Vector3[] points)
    {
        var first = Vector3.Normalize(points[1] - points[0]);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(first.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, first));
        var rings = new Vector3[points.Length][];
        var along = first;
        for (var i = 0; i < points.Length; i++)
        {
            var next = i + 1 < points.Length ? Vector3.Normalize(points[i + 1] - points[i]) : along;
            var cut = Vector3.Normalize(along + next);
            var up = Vector3.Cross(along, side);
            rings[i] = [.. Enumerable.Range(0, sides).Select(corner =>
            {
                // Half a step, so that a square bar lies flat.
                var angle = MathF.Tau * (corner + 0.5f) / sides;
                var rim = (side * MathF.Cos(angle) + up * MathF.Sin(angle)) * radius;
                return points[i] + rim - along * (Vector3.Dot(rim, cut) / Vector3.Dot(along, cut));
            })];
            side -= cut * (2 * Vector3.Dot(side, cut));
            along = next;
        }
        return Loft(colour, rings);
    }

    /// <summary>Skins the space between outlines with equally many corners and closes both ends.</summary>
    public static Solid Loft(Colour colour, params Vector3[][] rings)
    {
        var faces = new List<Face>();
        for (var ring = 0; ring + 1 < rings.Length; ring++)
        {
            var (low, high) = (rings[ring], rings[ring + 1]);
            for (var i = 0; i < low.Length; i++)
            {
                var next = (i + 1) % low.Length;
                Add(low[i], low[next], high[next], high[i]);
            }
        }
        Add([.. rings[0].Reverse()]);
        Add(rings[^1]);
        return new Solid(faces);

        void Add(params Vector3[] corners)
        {
            Vector3[] distinct = [.. corners.Where((corner, i) =>
                Vector3.DistanceSquared(corner, corners[(i + 1) % corners.Length]) > 1e-8f)];
            if (distinct.Length > 2)
                faces.Add(new Face(distinct, colour));
        }
    }

    public static Vector3[] Level(float y, Vector2[] outline) => [.. outline.Select(point => new Vector3(point.X, y, point.Y))];

    public static Vector2[] Circle(float radius, int sides) => [.. Enumerable.Range(0, sides).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * (0.5f - i) / sides);
        return new Vector2(cos, sin) * radius;
    })];

    /// <summary>Clockwise from above, with cut corners when there is a chamfer or when it must match such an outline.</summary>
    public static Vector2[] Rectangle(float width, float depth, float chamfer, int corners = 0)
    {
        var (x, z) = (width / 2, depth / 2);
        if (chamfer <= 0 && corners < 8)
            return [new(x, -z), new(-x, -z), new(-x, z), new(x, z)];
        return
        [
            new(x, -z + chamfer), new(x - chamfer, -z), new(-x + chamfer, -z), new(-x, -z + chamfer),
            new(-x, z - chamfer), new(-x + chamfer, z), new(x - chamfer, z), new(x, z - chamfer),
        ];
    }

    /// <summary>Moves the sides of a convex outline inwards; it runs clockwise.</summary>
    static Vector2[] Inset(Vector2[] outline, float by)
    {
        var result = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var here = outline[i];
            var before = Vector2.Normalize(here - outline[(i + outline.Length - 1) % outline.Length]);
            var after = Vector2.Normalize(outline[(i + 1) % outline.Length] - here);
            var inward = new Vector2(before.Y + after.Y, -before.X - after.X);
            result[i] = here + inward * (by / (1 + Vector2.Dot(before, after)));
        }
        return result;
    }

    static float Area(Vector2[] outline)
    {
        var sum = 0f;
        for (var i = 0; i < outline.Length; i++)
        {
            var (here, next) = (outline[i], outline[(i + 1) % outline.Length]);
            sum += here.X * next.Y - next.X * here.Y;
        }
        return sum / 2;
    }

    static float Mix(float from, float to, float share) => from + (to - from) * share;
}
