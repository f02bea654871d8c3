namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What lies nearest at each point of a picture: how far away, and which triangle. Smaller is nearer.</summary>
sealed class DepthMap(int width, int height)
{
    readonly float[] depths = Filled(width * height, float.MaxValue);
    readonly int[] triangles = Filled(width * height, -1);

    public int Width { get; } = width;

    public int Height { get; } = height;

    public float Depth(int x, int y) => depths[y * Width + x];

    public int Triangle(int x, int y) => triangles[y * Width + x];

    /// <summary>From the world to the points of a square map that shows all of it from a far side.</summary>
    public static Matrix4x4 LookFrom(Vector3 direction, Bounds bounds, int size)
    {
        var forward = -Vector3.Normalize(direction);
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(forward.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, forward));
        var up = Vector3.Cross(forward, right);
        var half = size / 2f;
        var scale = half / (bounds.Size.Length() / 2 + 0.1f);
        return Matrix4x4.CreateTranslation(-bounds.Center) * new Matrix4x4(
            right.X * scale, up.X * scale, forward.X, 0,
            right.Y * scale, up.Y * scale, forward.Y, 0,
            right.Z * scale, up.Z * scale, forward.Z, 0,
            half, half, 0, 1);
    }

    public void Clear()
    {
        Array.Fill(depths, float.MaxValue);
        Array.Fill(triangles, -1);
    }

    /// <summary>The farthest of the points around a place, so that an edge beside it is not in the way.</summary>
    public float DepthNear(float x, float y)
    {
        var (left, top) = (Math.Clamp((int)(x - 0.5f), 0, Width - 2), Math.Clamp((int)(y - 0.5f), 0, Height - 2));
        return MathF.Max(
            MathF.Max(Depth(left, top), Depth(left + 1, top)), MathF.Max(Depth(left, top + 1), Depth(left + 1, top + 1)));
    }

    /// <summary>Marks all triangles that can be seen.</summary>
    public void MarkSeen(bool[] seen)
    {
        foreach (var triangle in triangles)
        {
            if (triangle >= 0)
                seen[triangle] = true;
        }
    }

    /// <summary>Corners lie in points of the picture, three for each triangle, with their depth in z.</summary>
    public void Draw(Vector3[] corners, int fromRow = 0, int toRow = int.MaxValue)
    {
        toRow = Math.Min(toRow, Height);
        for (var i = 0; i + 2 < corners.Length; i += 3)
            Draw(i / 3, corners[i], corners[i + 1], corners[i + 2], fromRow, toRow);
    }

    /// <summary>The same, a band of rows on each core.</summary>
    public void DrawInParallel(Vector3[] corners)
    {
        var bands = Environment.ProcessorCount * 2;
        Parallel.For(0, bands, band => Draw(corners, Height * band / bands, Height * (band + 1) / bands));
    }

    public void Draw(int number, Vector3 a, Vector3 b, Vector3 c) => Draw(number, a, b, c, 0, Height);

    void Draw(int number, Vector3 a, Vector3 b, Vector3 c, int fromRow, int toRow)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (area == 0)
            return;
        var top = Math.Max(fromRow, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
        var bottom = Math.Min(toRow - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f));
        // The shares of b and c at a point grow evenly along a row, and so does the depth.
        var (stepOfB, stepOfC) = ((c.Y - a.Y) / area, (a.Y - b.Y) / area);
        var step = stepOfB * (b.Z - a.Z) + stepOfC * (c.Z - a.Z);
        for (var y = top; y <= bottom; y++)
        {
            var (px, py) = (0.5f - a.X, y + 0.5f - a.Y);
            var ofB = (px * (c.Y - a.Y) - py * (c.X - a.X)) / area;
            var ofC = ((b.X - a.X) * py - (b.Y - a.Y) * px) / area;
            var (from, to) = (0f, Width - 1f);
            Cut(ofB, stepOfB, ref from, ref to);
            Cut(ofC, stepOfC, ref from, ref to);
            Cut(1 - ofB - ofC, -stepOfB - stepOfC, ref from, ref to);
            var (left, right) = ((int)MathF.Ceiling(from), (int)MathF.Floor(to));
            if (left > right)
                continue;
            var depth = a.Z + ofB * (b.Z - a.Z) + ofC * (c.Z - a.Z);
            var row = depths.AsSpan(y * Width + left, right - left + 1);
            for (var x = 0; x < row.Length; x++)
            {
                var own = depth + (left + x) * step;
                if (own >= row[x])
                    continue;
                row[x] = own;
                triangles[y * Width + left + x] = number;
            }
        }
    }

    /// <summary>Narrows a stretch of a row to where a value that grows evenly is not below zero.</summary>
    static void Cut(float start, float step, ref float from, ref float to)
    {
        if (step > 0)
            from = MathF.Max(from, -start / step);
        else if (step < 0)
            to = MathF.Min(to, -start / step);
        else if (start < 0)
            to = -1;
    }

    static T[] Filled<T>(int count, T value)
    {
        var array = new T[count];
        Array.Fill(array, value);
        return array;
    }
}
