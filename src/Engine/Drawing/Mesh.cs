namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Triangles with colours. Front faces run clockwise as seen, in the game's left-handed space. A display keeps its own copy and
/// takes a new one when <see cref="Version"/> has grown.
/// </summary>
public sealed class Mesh
{
    public Vector3[] Positions { get; private set; } = [];

    public Vector3[] Normals { get; private set; } = [];

    public Colour[] Colours { get; private set; } = [];

    /// <summary>
    /// Texture places. What is coloured by vertex only may say there how far a corner gives way to the wind and how much light is
    /// behind it at night, 0 to 1; or it has none.
    /// </summary>
    public Vector2[] Coordinates { get; private set; } = [];

    public int[] Triangles { get; private set; } = [];

    public int Version { get; private set; }

    public Bounds Bounds { get; private set; }

    /// <summary>For the display's own copy.</summary>
    public object? Uploaded { get; set; }

    public void Set(Vector3[] positions, Vector3[] normals, Colour[] colours, int[] triangles, Vector2[]? coordinates = null)
    {
        (Positions, Normals, Colours, Triangles, Coordinates) = (positions, normals, colours, triangles, coordinates ?? []);
        Bounds = Bounds.Around(positions);
        Version++;
    }
}

/// <summary>The smallest box along the axes that holds something.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return new Bounds(min, max);
    }

    public Bounds Union(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Transformed(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2;
        var reach = new Vector3(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y + MathF.Abs(matrix.M31) * half.Z,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y + MathF.Abs(matrix.M32) * half.Z,
            MathF.Abs(matrix.M13) * half.X + MathF.Abs(matrix.M23) * half.Y + MathF.Abs(matrix.M33) * half.Z);
        return new Bounds(center - reach, center + reach);
    }
}
