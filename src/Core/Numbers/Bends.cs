namespace Kelvarn;

using System.Numerics;

/// <summary>Roads and rivers lead through all of their points without a corner.</summary>
public static class Bends
{
    /// <summary>A place on the way from the second point to the third.</summary>
    /// <param name="share">How much of that way lies behind it.</param>
    public static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float share) =>
        0.5f * (2 * b + (c - a) * share + (2 * a - 5 * b + 4 * c - d) * share * share + (3 * b - a - 3 * c + d) * share * share * share);
}
