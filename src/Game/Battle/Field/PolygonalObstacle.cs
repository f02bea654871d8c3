namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Ground that nobody can cross. It stays where its corners were when it was made.</summary>
public sealed class PolygonalObstacle(IReadOnlyList<Waypoint> corners) : Component
{
    readonly Vector2[] points = [.. corners.Select(corner => corner.Point)];

    public bool Contains2DPoint(Vector2 point)
    {
        var isInside = false;
        for (var (i, before) = (0, points.Length - 1); i < points.Length; before = i++)
        {
            var (a, b) = (points[i], points[before]);
            if (point.Y >= a.Y != point.Y >= b.Y && point.X < a.X + (point.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y))
                isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>The shortest way to where one is as far from it as he needs; none from there. Its corners go around it.</summary>
    public Vector2 WayOut(Vector2 point, float reach)
    {
        var (nearest, away) = (float.MinValue, Vector2.Zero);
        for (var i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            var outwards = Vector2.Normalize(new(a.Y - b.Y, b.X - a.X));
            if (Vector2.Dot(points[(i + 2) % points.Length] - a, outwards) > 0)
                outwards = -outwards;
            var distance = Vector2.Dot(point - a, outwards);
            if (distance > nearest)
                (nearest, away) = (distance, outwards);
        }
        return nearest < reach ? away * (reach - nearest) : default;
    }
}
