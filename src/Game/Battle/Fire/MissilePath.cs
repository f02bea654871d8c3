namespace Kelvarn.Battle;

using System.Numerics;

/// <summary>A way that leaves the muzzle along its line of fire and bends towards its end.</summary>
/// <param name="origin">Where the gun stands.</param>
/// <param name="muzzleDirection">Of length 1.</param>
/// <param name="inactiveTime">Seconds before the missile has power of its own.</param>
public sealed class MissilePath(Vector3 origin, Vector3 muzzlePosition, Vector3 muzzleDirection, Vector3 end, float inactiveTime)
{
    public float ActivationTime { get; } = inactiveTime;

    /// <summary>The point on the line of fire that pulls the way aside.</summary>
    public Vector3 GetThirdPoint()
    {
        var cosine = Vector3.Dot(muzzleDirection, Vector3.Normalize(end - origin));
        return muzzlePosition + muzzleDirection * (Vector3.Distance(muzzlePosition, end) * 0.5f / cosine);
    }

    public Vector3 GetPoint(float share)
    {
        var (bend, along) = (GetThirdPoint(), Math.Clamp(share, 0, 1));
        return Vector3.Lerp(Vector3.Lerp(muzzlePosition, bend, along), Vector3.Lerp(bend, end, along), along);
    }

    public Vector3 GetDirection(float share)
    {
        var bend = GetThirdPoint();
        return Vector3.Normalize(2 * (1 - share) * (bend - muzzlePosition) + 2 * share * (end - bend));
    }
}
