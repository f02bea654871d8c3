/*
 * Builds rotations from axes or angles, measures and limits the turn between two, and applies one
 * to a vector; radians stay inside.
 */
namespace Kelvarn.AI.AIMath;

using System.Numerics;

/// <summary>Rotations from directions and angles, in degrees.</summary>
public static class QuaternionUtility
{
    const float Pi = MathF.PI;

    /// <summary>Takes the forward axis to <paramref name="forward"/> and keeps <paramref name="up"/> up.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        var (x, y, z) = Facing.Towards(forward, up);
        // Each sum is four times a component's square; the differences give the signs that go with
        // a W kept at or above zero.
        return new Quaternion(
            Part(1 + x.X - y.Y - z.Z, y.Z - z.Y),
            Part(1 - x.X + y.Y - z.Z, z.X - x.Z),
            Part(1 - x.X - y.Y + z.Z, x.Y - y.X),
            Part(1 + x.X + y.Y + z.Z, 1));

        static float Part(float square, float sign)
        {
            // Rounding can leave a sum just below 0, whose root would be NaN.
            var size = MathF.Sqrt(MathF.Max(0, square)) / 2;
            return sign < 0 ? -size : size;
        }
    }

    /// <summary>Rolls about Z, then pitches about X, then yaws about Y. An angle that is no number spoils the whole.</summary>
    public static Quaternion Euler(float x, float y, float z)
    {
        if (!float.IsFinite(x) || !float.IsFinite(y) || !float.IsFinite(z))
            return new Quaternion(float.NaN, float.NaN, float.NaN, float.NaN);
        return About(Vector3.UnitY, y) * About(Vector3.UnitX, x) * About(Vector3.UnitZ, z);

        static Quaternion About(Vector3 axis, float degrees) =>
            Quaternion.CreateFromAxisAngle(axis, ConvertDegreesToRadians(degrees));
    }

    public static float ConvertDegreesToRadians(float degree) => degree * Pi / 180;

    public static float Angle(Quaternion a, Quaternion b)
    {
        var cosine = Math.Clamp(Quaternion.Dot(a, b) / (a.Length() * b.Length()), -1f, 1f);
        var angle = 2 * MathF.Acos(cosine);
        // Since q and -q are one rotation, a cosine of -0.5 gives 240 degrees and comes back as
        // 120.
        return (angle >= Pi ? 2 * Pi - angle : angle) * 180 / Pi;
    }

    public static Quaternion RotateTowards(float maxDegreesDelta, Quaternion from, Quaternion to)
    {
        var angle = Angle(from, to);
        // With 90 degrees between and 30 allowed it goes a third of the way; no angle means no
        // division.
        return angle > 0 ? Quaternion.Slerp(from, to, Math.Clamp(maxDegreesDelta / angle, 0, 1)) : to;
    }

    public static Vector3 Rotate(Quaternion q, Vector3 v)
    {
        // The conjugate is the inverse only at length 1; a q of length 2 would stretch v fourfold.
        var turned = q * new Quaternion(v, 0) * Quaternion.Conjugate(q);
        return new Vector3(turned.X, turned.Y, turned.Z);
    }
}
