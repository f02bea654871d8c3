namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What fire, smoke and shots are made of: small faceted things, white, to be tinted. A game makes them once.</summary>
sealed class FireShapes
{
    /// <summary>Lit by the sun.</summary>
    public Material Matter { get; } = new() { CastsShadow = false };

    /// <summary>As bright in the shade as in the sun.</summary>
    public Material Light { get; } = new(Shading.Unlit) { CastsShadow = false };

    /// <summary>Old smoke, through which one sees.</summary>
    public Material Haze { get; } = new() { CastsShadow = false, Transparent = true };

    /// <summary>Balls of smoke and fire, a little darker below.</summary>
    public Mesh[] Lumps { get; } = [.. Enumerable.Range(1, 4).Select(Lump)];

    /// <summary>One metre up from its foot, a metre wide.</summary>
    public Mesh Spike { get; } = Ring(5, (0, 0.5f, Colour.White), (1, 0, Colour.White));

    public Mesh Clod { get; } = Ring(4, (-0.35f, 0.4f, Colour.White), (0.2f, 0.55f, Colour.White), (0.4f, 0.2f, Colour.White));

    /// <summary>A burnt hole with a rim of earth, a metre from its middle to the rim.</summary>
    public Mesh Crater { get; } = Ring(
        9,
        (0, 1.5f, Colour.White),
        (0.16f, 1.02f, Colour.Hex("C9BFB4")),
        (0.05f, 0.8f, Colour.Hex("5C5048")),
        (0.02f, 0, Colour.Hex("4A4038")));

    /// <summary>A metre square, seen from z below 0.</summary>
    public Mesh Board { get; } = Flat(
        [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(-0.5f, -0.5f, 0), new(0.5f, 0.5f, 0),
            new(0.5f, -0.5f, 0)],
        static _ => Colour.White);

    /// <summary>Rings of corners one above the other, from the foot to the tip, joined by flat faces.</summary>
    static Mesh Ring(int sides, params (float Height, float Radius, Colour Colour)[] rings) => Join(
        rings.Length,
        sides,
        (ring, side) =>
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return new(cos * rings[ring].Radius, rings[ring].Height, sin * rings[ring].Radius);
        },
        (ring, _) => rings[ring].Colour);

    static Mesh Lump(int seed)
    {
        const int sides = 7;
        float[] heights = [-1, -0.62f, 0.05f, 0.68f, 1];
        return Join(heights.Length, sides, At, (_, corner) =>
        {
            var shade = (byte)(255 * (0.87f + 0.13f * Math.Clamp(corner.Y, -1, 1)));
            return new Colour(shade, shade, shade);
        });

        Vector3 At(int ring, int side)
        {
            // Uneven, but the same for all faces that meet in a corner.
            var reach = 1 + 0.16f * MathF.Sin(seed * 7.3f + ring * 4.1f + side * 2.6f);
            var around = (side + ring % 2 * 0.5f) * MathF.Tau / sides;
            var wide = MathF.Sqrt(1 - heights[ring] * heights[ring]) * reach;
            return new(MathF.Cos(around) * wide, heights[ring], MathF.Sin(around) * wide);
        }
    }

    static Mesh Join(int rings, int sides, Func<int, int, Vector3> at, Func<int, Vector3, Colour> colour)
    {
        var corners = new List<Vector3>();
        var colours = new List<Colour>();
        for (var ring = 1; ring < rings; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                var next = (side + 1) % sides;
                var (a, b, c, d) = (at(ring - 1, side), at(ring - 1, next), at(ring, next), at(ring, side));
                foreach (var corner in new[] { a, c, b, a, d, c })
                {
                    corners.Add(corner);
                    colours.Add(colour(ring - 1, corner));
                }
            }
        }
        return Flat([.. corners], corner => colours[corner]);
    }

    static Mesh Flat(Vector3[] corners, Func<int, Colour> colour)
    {
        var normals = new Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i += 3)
        {
            var normal = Vector3.Cross(corners[i + 1] - corners[i], corners[i + 2] - corners[i]);
            normal = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.UnitY;
            normals.AsSpan(i, 3).Fill(normal);
        }
        var mesh = new Mesh();
        mesh.Set(
            corners, normals, [.. Enumerable.Range(0, corners.Length).Select(colour)], [.. Enumerable.Range(0, corners.Length)]);
        return mesh;
    }
}
