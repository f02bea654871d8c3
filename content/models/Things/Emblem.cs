namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Shapes;

/// <summary>The sign of an alliance: a winged shield with a star under a crown.</summary>
static class Emblem
{
    static readonly Colour gold = Colour.Hex("E0A93C"), silver = Colour.Hex("C9CED2");

    /// <summary>The shield from its top on, as one sees it.</summary>
    static readonly Vector2[] outline =
    [
        new(0, 1.28f), new(0.34f, 1.13f), new(0.98f, 1.16f), new(1.06f, 0.35f), new(0.86f, -0.42f), new(0, -1.32f),
        new(-0.86f, -0.42f), new(-1.06f, 0.35f), new(-0.98f, 1.16f), new(-0.34f, 1.13f),
    ];

    /// <summary>Stands upright around the origin and faces the viewer, two metres and a half high.</summary>
    public static Solid Build(Colour field)
    {
        var wings = Solid.Nothing;
        // The upper feathers are the longest: an outline that is known from afar.
        for (var i = 0; i < 5; i++)
        {
            var shade = i % 2 * 0.11f;
            var feather = Feather(2.35f - i * 0.33f, 0.19f, 0.16f, silver.Dark(shade))
                + Feather(1.27f - i * 0.18f, 0.17f, 0.2f, gold.Dark(shade)).At(0, 0, -0.06f);
            wings += feather.Turn(z: 30 - i * 15).At(0.62f, 0.42f - i * 0.25f, 0.12f + i * 0.05f);
        }
        var crown = Slab(
            0.3f, gold, new(-0.42f, 0), new(-0.52f, 0.42f), new(-0.24f, 0.2f), new(0, 0.52f), new(0.24f, 0.2f), new(0.52f, 0.42f),
            new(0.42f, 0));
        return wings.Both()
            + Slab(0.42f, gold, outline).At(0, 0, 0.05f)
            + Slab(0.5f, Colour.Hex("23303F"), Shrunk(0.87f)).At(0, 0, 0.04f)
            + Ridge(Shrunk(0.8f), 0.26f, field).At(0, 0, -0.24f)
            + Star(0.66f, 0.3f).At(0, 0.1f, -0.44f)
            + crown.At(0, 1.26f, 0.02f);
    }

    /// <summary>What keeps a base from being attacked.</summary>
    public static Sketch Shield() => Stand(
        Slab(0.42f, silver, outline).At(0, 0, 0.05f)
        + Slab(0.5f, Colour.Hex("23303F"), Shrunk(0.87f)).At(0, 0, 0.04f)
        + Ridge(Shrunk(0.8f), 0.26f, Palette.Own).At(0, 0, -0.24f)
        + Star(0.7f, 0.3f).At(0, 0.1f, -0.44f));

    /// <summary>For very important players.</summary>
    public static Sketch Crown()
    {
        var point = Cone(0.3f, 0.9f, gold, 4).At(0, 0.5f, -0.95f) + Ball(0.13f, silver, 8, 6).At(0, 1.32f, -0.95f);
        return new(new Part("body").Add(
            Cylinder(1.08f, 0.6f, gold, 16, chamfer: 0.04f) + Cylinder(1.14f, 0.16f, gold.Dark(0.2f), 16)
            + Cylinder(0.9f, 0.02f, Colour.Hex("8E2430"), 16).At(0, 0.6f, 0)
            + Enumerable.Range(0, 8).Select(i => point.Turn(y: i * 45)).Aggregate((one, other) => one + other)));
    }

    static Sketch Stand(Solid upright) => new(new Part("body").Add(upright.Turn(x: 24).Turn(y: -26).At(0, 1.35f, 0)));

    /// <summary>Each of its points lies half in the light.</summary>
    public static Solid Star(float radius, float high)
    {
        return Outward(Enumerable.Range(0, 10).Select(i =>
            new Face([At(i), At(i + 1), new(0, 0, -high)], Colour.Hex(i % 2 == 0 ? "FFD56A" : "C98A22"))));

        Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / 10);
            return new Vector3(sin, cos, 0) * (step % 2 == 0 ? radius : radius * 0.42f);
        }
    }

    static Solid Feather(float length, float wide, float thick, Colour colour) => Slab(
        thick,
        colour,
        new(0, wide),
        new(length * 0.8f, wide * 1.26f),
        new(length, 0.02f),
        new(length * 0.86f, -wide * 0.9f),
        new(0, -wide * 0.9f));

    static Vector2[] Shrunk(float share) => [.. outline.Select(point => point * share)];

    /// <summary>An upright plate with a chamfer towards the viewer.</summary>
    static Solid Slab(float depth, Colour colour, params Vector2[] seen)
    {
        const float chamfer = 0.04f;
        // All other corners can be seen from the lowest, which the fan of triangles needs.
        var lowest = Array.IndexOf(seen, seen.MinBy(point => point.Y));
        seen = [.. seen[lowest..], .. seen[..lowest]];
        var middle = seen.Aggregate(Vector2.Add) / seen.Length;
        Vector2[] inner = [.. seen.Select(point => point - Vector2.Normalize(point - middle) * chamfer * 1.4f)];
        var faces = new List<Face>
        {
            new([.. inner.Select(point => new Vector3(point, -depth / 2))], colour),
            new([.. seen.Select(point => new Vector3(point, depth / 2))], colour.Dark(0.2f)),
        };
        for (var i = 0; i < seen.Length; i++)
        {
            var j = (i + 1) % seen.Length;
            var (from, to) = (-depth / 2 + chamfer, depth / 2);
            faces.Add(new(
                [new(inner[i], -depth / 2), new(seen[i], from), new(seen[j], from), new(inner[j], -depth / 2)], colour.Light(0.12f)));
            faces.Add(new([new(seen[i], from), new(seen[i], to), new(seen[j], to), new(seen[j], from)], colour.Dark(0.1f)));
        }
        return Outward(faces);
    }

    /// <summary>Rises to a line in its middle, so that one half lies in the shade.</summary>
    static Solid Ridge(Vector2[] seen, float high, Colour colour)
    {
        var (top, foot) = (seen.Max(point => point.Y), seen.Min(point => point.Y));
        return Outward(seen.Select((a, i) =>
        {
            var b = seen[(i + 1) % seen.Length];
            return new Face([new(a, 0), new(b, 0), Up(b), Up(a)], a.X + b.X > 0 ? colour.Light(0.16f) : colour);
        }));

        Vector3 Up(Vector2 point) => new(0, Math.Clamp(point.Y * 0.8f, foot * 0.6f, top * 0.75f), -high);
    }

    /// <summary>Turns each face so that it is seen from the front or from outside.</summary>
    static Solid Outward(IEnumerable<Face> faces) => new([.. faces.Select(face =>
    {
        var middle = face.Corners.Aggregate(Vector3.Add) / face.Corners.Length;
        var normal = Vector3.Zero;
        for (var i = 0; i < face.Corners.Length; i++)
            normal += Vector3.Cross(face.Corners[i] - middle, face.Corners[(i + 1) % face.Corners.Length] - middle);
        var outside = MathF.Abs(normal.Z) < 1e-4f * normal.Length()
            ? new Vector3(middle.X, middle.Y, 0)
            : new Vector3(middle.X * 0.2f, middle.Y * 0.2f, middle.Z > 0 ? 0.3f : -1);
        return Vector3.Dot(normal, outside) < 0 ? face with { Corners = [.. face.Corners.Reverse()] } : face;
    })]);
}
