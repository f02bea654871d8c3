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
}
