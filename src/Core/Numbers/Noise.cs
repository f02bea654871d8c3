namespace Kelvarn;

using System.Numerics;

/// <summary>Chance that is always the same.</summary>
public static class Noise
{
    /// <summary>From -1 to 1.</summary>
    public static float At(int x, int y)
    {
        var mixed = (uint)(x * 374761393 + y * 668265263);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return ((mixed ^ mixed >> 16) & 0xFFFF) / 32767.5f - 1;
    }

    /// <summary>Soft hills and hollows from -1 to 1, each about so wide.</summary>
    public static float Waves(Vector2 at, float width)
    {
        at /= width;
        var (x, y) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        var (u, v) = (Smooth(at.X - x), Smooth(at.Y - y));
        return float.Lerp(
            float.Lerp(At(x, y), At(x + 1, y), u), float.Lerp(At(x, y + 1), At(x + 1, y + 1), u), v);
    }

    /// <summary>From 0 to 1 without a jolt at either end.</summary>
    public static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
