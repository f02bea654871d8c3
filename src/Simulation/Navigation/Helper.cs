namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.AIMath;

/// <summary>Geometry on the battlefield. All but the ranges is measured on the ground.</summary>
public static partial class Helper
{
    /// <summary>The heading, one of <see cref="TileNeighbor"/>, of a direction rounded to whole cells.</summary>
    public static int GetDirectionFromXZ(int x, int z) => (x, z) switch
    {
        (-1, -1) => TileNeighbor.SouthWest,
        (-1, 0) => TileNeighbor.West,
        (-1, _) => TileNeighbor.NorthWest,
        (0, -1) => TileNeighbor.South,
        (0, _) => TileNeighbor.North,
        (_, -1) => TileNeighbor.SouthEast,
        (_, 0) => TileNeighbor.East,
        _ => TileNeighbor.NorthEast,
    };

    public static void GetXZFromDirection(int direction, out int x, out int z) =>
        (x, z) = direction is >= 0 and < TileNeighbor.Count ? (TileNeighbor.X[direction], TileNeighbor.Z[direction]) : (0, 0);

    public static bool IsWithinRange(Vector3 position, ITarget target, float range, float innerRange) =>
        IsWithinRange(position, target.Position, target.Radius, range, innerRange);

    /// <summary>Whether the rim of a target is in reach, and its centre no closer than the inner range.</summary>
    public static bool IsWithinRange(Vector3 position, Vector3 targetPosition, float radius, float range, float innerRange)
    {
        var distance = Vector3.DistanceSquared(position, targetPosition);
        return distance <= (radius + range) * (radius + range) && distance >= innerRange * innerRange;
    }

    /// <summary>A level facing, turned towards a point by at most so many degrees.</summary>
    public static Vector3 RotateTowardsTarget(
        Vector3 currentPosition, Vector3 currentDir, Vector3 target, float maxRotationDegrees)
    {
        var facing = OnGround(currentDir);
        var wanted = OnGround(target - currentPosition);
        return wanted.LengthSquared() <= 1e-6f
            ? facing
            : Vector3Utility.RotateTowards(facing, Vector3.Normalize(wanted), maxRotationDegrees);
    }

    /// <summary>Where the lines through a, b and through c, d cross.</summary>
    /// <returns>Whether they cross between a and b and between c and d.</returns>
    public static bool LinesIntersect(Vector3 a, Vector3 b, Vector3 c, Vector3 d, out Vector3 crossing)
    {
        var (toC, first, second) = (c - a, b - a, d - c);
        var offset = Cross(toC, first);
        if (offset == 0)
        {
            crossing = c;
            return c.X - a.X < 0 != c.X - b.X < 0 || c.Z - a.Z < 0 != c.Z - b.Z < 0;
        }
        crossing = Vector3.Zero;
        var slant = Cross(first, second);
        if (slant == 0)
            return false;

        var along = Cross(toC, second) * (1 / slant);
        crossing = a + first * along;
        return along is >= 0 and <= 1 && 1 / slant * offset is >= 0 and <= 1;

        static float Cross(Vector3 v, Vector3 w) => v.X * w.Z - v.Z * w.X;
    }

    public static bool IsThereCircleIntersect(float r0, float r1, float distance) =>
        distance <= r0 + r1 && distance >= MathF.Abs(r0 - r1) && distance > 0;

    /// <summary>The two points that circles around (x0, z0) and (x1, z1) have in common.</summary>
    public static bool FindCircleCircleIntersect(
        float x0, float z0, float r0, float x1, float z1, float r1, out Vector3 first, out Vector3 second)
    {
        var (dx, dz) = (x1 - x0, z1 - z0);
        var distance = MathF.Sqrt(dx * dx + dz * dz);
        if (!IsThereCircleIntersect(r0, r1, distance))
        {
            (first, second) = (Vector3.Zero, Vector3.Zero);
            return false;
        }
        var toChord = (r0 * r0 - r1 * r1 + distance * distance) / (2 * distance);
        var halfChord = MathF.Sqrt(MathF.Max(0, r0 * r0 - toChord * toChord));
        var middle = new Vector3(x0 + toChord * dx / distance, 0, z0 + toChord * dz / distance);
        var aside = new Vector3(halfChord * dz / distance, 0, -halfChord * dx / distance);
        (first, second) = (middle + aside, middle - aside);
        return true;
    }

    internal static Vector3 OnGround(Vector3 v) => v with { Y = 0 };

    /// <summary>A direction on the ground; none for something straight above or below.</summary>
    internal static Vector3 DirectionOnGround(Vector3 v) => Vector3Utility.NormalizeOr(OnGround(v), Vector3.Zero);
}
