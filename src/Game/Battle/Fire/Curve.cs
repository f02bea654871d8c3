namespace Kelvarn.Battle;

using System.Numerics;

/// <summary>The way of a shot: it leaves to one side, crosses over and comes down on its target.</summary>
readonly record struct Curve(Vector3 From, Vector3 To, float Rise, Vector3 Swing)
{
    public Vector3 At(float share)
    {
        var rest = 1 - share;
        return Vector3.Lerp(From, To, share) + new Vector3(0, 4 * Rise * share * rest, 0)
            + Swing * (share * rest * (rest - share) * 6);
    }
}
