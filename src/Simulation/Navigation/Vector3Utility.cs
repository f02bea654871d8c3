namespace Kelvarn.AI.AIMath;

using System.Numerics;

/// <summary>
/// Angles between directions, and directions from angles. Degrees everywhere; +Y is up, +Z is ahead.
/// <para>
/// A battle takes the same course on every machine, so what the platform rounds differently from one processor to another is
/// done here instead: its own cross products and interpolations multiply and add in one go where the processor can, and its
/// single-precision sines depend on the system. Nothing in a battle may use those.
/// </para>
/// </summary>
public static class Vector3Utility
{
    const float Smallest = 0.001f;
    const float DegreesPerRadian = 180f / MathF.PI;

    /// <summary>The angle between two directions, 0 to 180; 90 when one of them has no length.</summary>
    public static float Angle(Vector3 first, Vector3 second)
    {
        var lengths = ForceNonZero(first.Length() * second.Length());
        var cosine = Math.Clamp(Vector3.Dot(first, second) / lengths, -1f, 1f);
        return (float)Math.Acos(cosine) * DegreesPerRadian;
    }

    /// <summary>Keeps a divisor away from zero; zero itself counts as negative.</summary>
    public static float ForceNonZero(float value) => value switch
    {
        <= -Smallest or > Smallest => value,
        > 0 => Smallest,
        _ => -Smallest,
    };

    /// <summary>Turns a direction towards another by at most <paramref name="maxRotation"/> degrees. A turn that can
    /// be completed ends on exactly <paramref name="to"/>, so callers may test for equality.</summary>
    public static Vector3 RotateTowards(Vector3 from, Vector3 to, float maxRotation)
    {
        var angle = Angle(from, to);
        if (angle < maxRotation)
            return to;
        return angle > 0 ? Turn(from, to, maxRotation, maxRotation / angle) : from;
    }

    /// <summary>Reads <paramref name="v2"/> relative to the facing <paramref name="v1"/> and gives its direction in the
    /// world: the yaws of two level directions add up.</summary>
    public static Vector3 CombineYaw(Vector3 v1, Vector3 v2)
    {
        var facing = Facing.Towards(v1, Vector3.UnitY);
        return Vector3.Normalize(facing.ToWorld(v2 == Vector3.Zero ? Vector3.UnitZ : v2));
    }

    /// <summary>The same for a gun that is raised or lowered on a turning mount.</summary>
    public static Vector3 CombinePitch(Vector3 v1, Vector3 v2) => CombineYaw(v1, v2);

    public static Vector3 CreateVectorWithYaw(float yaw)
    {
        var (sin, cos) = SinCos(yaw);
        return new Vector3(sin, 0, cos);
    }

    /// <summary>A positive pitch points down.</summary>
    public static Vector3 CreateVectorWithPitch(float pitch)
    {
        var (sin, cos) = SinCos(pitch);
        return new Vector3(0, -sin, cos);
    }

    /// <summary>The length, give or take a fifth of a percent. How long missiles fly is counted with it.</summary>
    public static float FastLength(Vector3 v)
    {
        var square = v.LengthSquared();
        var inverse = BitConverter.Int32BitsToSingle(0x5F375A86 - (BitConverter.SingleToInt32Bits(square) >> 1));
        return 1 / (inverse * (1.5f - 0.5f * square * inverse * inverse));
    }

    public static void OrthoNormalize(ref Vector3 normal, ref Vector3 tangent)
    {
        normal = NormalizeOr(normal, Vector3.UnitX);
        tangent = NormalizeOr(tangent, Vector3.UnitY);
        var across = Cross(tangent, normal);
        if (!(across.LengthSquared() > 0))
            across = -Vector3.UnitZ;
        tangent = NormalizeOr(Cross(normal, across), -Vector3.UnitY);
    }

    /// <summary>The point at a fraction of the arc between two points that are <paramref name="omega"/> radians apart.</summary>
    public static Vector3 Slerp(Vector3 p0, Vector3 p1, float omega, float t)
    {
        var arc = ForceNonZero(MathF.Sin(omega));
        return p0 * MathF.Sin((1 - t) * omega) / arc + p1 * MathF.Sin(t * omega) / arc;
    }

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float fraction) => from * (1 - fraction) + to * fraction;

    public static float Lerp(float from, float to, float fraction) => from * (1 - fraction) + to * fraction;

    internal static Vector3 NormalizeOr(Vector3 v, Vector3 fallback) =>
        v.LengthSquared() > 0 ? Vector3.Normalize(v) : fallback;

    static (float Sin, float Cos) SinCos(float degrees)
    {
        var (sin, cos) = Math.SinCos(degrees / DegreesPerRadian);
        return ((float)sin, (float)cos);
    }

    // Turns in the plane of both directions while the length goes over from one to the other.
    static Vector3 Turn(Vector3 from, Vector3 to, float degrees, float fraction)
    {
        var (fromLength, toLength) = (from.Length(), to.Length());
        if (fromLength == 0 || toLength == 0)
            return Lerp(from, to, fraction);

        var ahead = from / fromLength;
        var aside = to / toLength;
        aside -= ahead * Vector3.Dot(ahead, aside);
        // Straight behind, every way round is equally short. What stands on the ground turns on the spot, to its right.
        if (aside.LengthSquared() < 1e-10f)
            aside = NormalizeOr(Cross(Vector3.UnitY, ahead), Vector3.UnitX);

        var (sin, cos) = SinCos(degrees);
        return (ahead * cos + Vector3.Normalize(aside) * sin) * Lerp(fromLength, toLength, fraction);
    }
}
