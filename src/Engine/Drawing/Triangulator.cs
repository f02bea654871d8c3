namespace Miravoll.Utility.Gamehost;

using System.Numerics;

/// <summary>
/// Cuts the area inside an outline into triangles: one corner after the other that sticks out with nothing in it.
/// </summary>
public sealed class Triangulator(params IEnumerable<Vector2> points)
{
    readonly Vector2[] points = [.. points];

    /// <summary>
    /// Three places in the outline for each triangle, clockwise. An outline that crosses itself gives those found
    /// before it shows.
    /// </summary>
    public int[] Triangulate()
    {
        if (points.Length < 3)
            return [];
        List<int> corners = [.. Enumerable.Range(0, points.Length)];
        if (Area() <= 0)
            corners.Reverse();
        List<int> triangles = [];
        var tip = corners.Count - 1;
        for (var tries = 2 * corners.Count; corners.Count > 2; tries--)
        {
            if (tries <= 0)
                return [.. triangles];
            var before = tip < corners.Count ? tip : 0;
            tip = (before + 1) % corners.Count;
            var after = (tip + 1) % corners.Count;
            if (!IsEar(corners, before, tip, after))
                continue;
            triangles.AddRange(corners[before], corners[tip], corners[after]);
            corners.RemoveAt(tip);
            tries = 2 * corners.Count + 1;
        }
        triangles.Reverse();
        return [.. triangles];
    }

    /// <summary>Twice of it, and negative when the outline runs clockwise.</summary>
    float Area()
    {
        var area = 0f;
        for (var i = 0; i < points.Length; i++)
            area += Cross(points[i], points[(i + 1) % points.Length]);
        return area;
    }

    bool IsEar(List<int> corners, int before, int tip, int after)
    {
        var (a, b, c) = (points[corners[before]], points[corners[tip]], points[corners[after]]);
        if (Cross(b - a, c - a) < float.Epsilon)
            return false;
        for (var i = 0; i < corners.Count; i++)
        {
            var point = points[corners[i]];
            if (i != before && i != tip && i != after
                && Cross(c - b, point - b) >= 0 && Cross(a - c, point - c) >= 0 && Cross(b - a, point - a) >= 0)
            {
                return false;
            }
        }
        return true;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
