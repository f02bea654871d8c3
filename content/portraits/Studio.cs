namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>
/// The light in which people sit for their picture: a warm lamp from the upper right, soft light from all around, so that folds
/// are dark, and a lamp behind them whose colour edges what the first doesn't reach.
/// </summary>
sealed class Studio
{
    const int Skies = 32;

    static readonly Vector3 lamp = Vector3.Normalize(new(0.62f, 0.62f, -0.62f));
    static readonly Vector3 behind = Vector3.Normalize(new(-0.80f, 0.30f, 0.75f));
    static readonly Vector3 lampColour = new Vector3(1.0f, 0.88f, 0.70f) * 1.30f;

    readonly SunShadow lampShadow;
    readonly SunShadow rimShadow;
    readonly Vector3 rimColour;
    readonly (Vector3 Direction, Vector3 Colour, SunShadow Shadow)[] sky = new (Vector3, Vector3, SunShadow)[Skies];

    /// <param name="corners">Of all triangles that throw shadows.</param>
    /// <param name="height">Of the picture: a small one shows no fine shadows.</param>
    public Studio(Vector3[] corners, Colour rim, int height)
    {
        lampShadow = new SunShadow(corners, lamp, height * 2);
        rimShadow = new SunShadow(corners, behind, height);
        rimColour = rim.ToLight().AsVector3() * 2;
        Parallel.For(0, Skies, i =>
        {
            var y = 1 - 1.75f * (i + 0.5f) / Skies;
            // By the golden angle they spread evenly.
            var (sin, cos) = MathF.SinCos(i * 2.399963f);
            var flat = MathF.Sqrt(1 - y * y);
            var direction = new Vector3(cos * flat, y, sin * flat);
            var colour = Vector3.Lerp(new(0.36f, 0.27f, 0.21f), new(0.50f, 0.60f, 0.76f), y * 0.5f + 0.5f);
            // More of it comes from where the eye is.
            colour *= (direction.Z < 0.2f ? 1.15f : 0.75f) * 2.8f / Skies;
            sky[i] = (direction, colour, new SunShadow(corners, direction, height / 2));
        });
    }

    /// <summary>What arrives at a place of a surface.</summary>
    public Vector3 Light(Vector3 place, Vector3 normal)
    {
        var lifted = place + normal * 0.03f;
        var light = Vector3.Zero;
        var direct = Vector3.Dot(normal, lamp);
        if (direct > 0)
            light += lampColour * (direct * lampShadow.Light(lifted));
        var edge = Vector3.Dot(normal, behind);
        if (edge > 0)
            light += rimColour * (edge * rimShadow.Light(lifted));
        foreach (var (direction, colour, shadow) in sky)
        {
            var share = Vector3.Dot(normal, direction);
            if (share > 0 && shadow.IsLit(lifted))
                light += colour * share;
        }
        return light;
    }
}
