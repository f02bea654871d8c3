/*
 * Turns a combined view and projection matrix into six planes and tests boxes against them. A box
 * is rejected as soon as one plane has it wholly outside, so one near a corner may pass although
 * it is out of sight.
 */
namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>The part of the world that a view can show, between six planes.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 toPicture)
    {
        // Vectors are rows here, so the dot product of a column with (position, 1) is one clip
        // coordinate; inside means -w <= x <= w, likewise y, and 0 <= z <= w.
        var x = new Vector4(toPicture.M11, toPicture.M21, toPicture.M31, toPicture.M41);
        var y = new Vector4(toPicture.M12, toPicture.M22, toPicture.M32, toPicture.M42);
        var z = new Vector4(toPicture.M13, toPicture.M23, toPicture.M33, toPicture.M43);
        var w = new Vector4(toPicture.M14, toPicture.M24, toPicture.M34, toPicture.M44);
        (left, right, bottom, top, near, far) = (w + x, w - x, w + y, w - y, z, w - z);
    }

    /// <summary>False only for what certainly can't be seen.</summary>
    public bool Meets(in Bounds bounds)
    {
        var center = new Vector4(bounds.Center, 1);
        // The zero keeps a plane's offset from counting twice.
        var half = new Vector4(bounds.Size / 2, 0);
        return Reaches(left, center, half) && Reaches(right, center, half) && Reaches(bottom, center, half)
            && Reaches(top, center, half) && Reaches(near, center, half) && Reaches(far, center, half);
    }

    /// <summary>
    /// Adds the box's greatest reach along the plane's normal to its centre's value; only the sign
    /// counts, so planes need no unit length.
    /// </summary>
    static bool Reaches(Vector4 plane, Vector4 center, Vector4 half) =>
        Vector4.Dot(plane, center) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;
}
