namespace Kelvarn.Content.Models;

using System.Numerics;

/// <summary>What lies nearest at each point of a picture: how far away, and which triangle. Smaller is nearer.</summary>
sealed class DepthMap(int width, int height)
{
    readonly float[] depths = [.. Enumerable.Repeat(float.MaxValue, width * height)];
    readonly int[] triangles = [.. Enumerable.Repeat(-1, width * height)];

    public int Width { get; } = width;

    public int Height { get; } = height;

    public float Depth(int x, int y) => depths[y * Width + x];

    public int Triangle(int x, int y) => triangles[y * Width + x];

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

    void Draw(int number, Vector3 a, Vector3 b, Vector3 c, int fromRow, int toRow)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (area == 0)
            return;
        var top = Math.Max(fromRow, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
        var bottom = Math.Min(toRow - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f));
        var left = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - 0.5f));
        var right = Math.Min(Width - 1, (int)MathF.Floor(MathF.Max(a.X, MathF.Max(b.X, c.X)) - 0.5f));
        for (var y = top; y <= bottom; y++)
        {
            for (var x = left; x <= right; x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                var ofB = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                var ofC = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                if (ofB < 0 || ofC < 0 || ofB + ofC > 1)
                    continue;
                var depth = a.Z + ofB * (b.Z - a.Z) + ofC * (c.Z - a.Z);
                var place = y * Width + x;
                if (depth >= depths[place])
                    continue;
                depths[place] = depth;
                triangles[place] = number;
            }
        }
    }
}
