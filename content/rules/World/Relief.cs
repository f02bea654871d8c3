namespace Kelvarn.Content.Rules;

using System.Numerics;
using Kelvarn.Map;

/// <summary>
/// The island as a model on a table: mountains that one would hardly notice from so high up are several times as high as they are.
/// </summary>
static class Relief
{
    /// <summary>Tiles for each step of a byte.</summary>
    const float Step = 0.847f;

    public static byte[] Draw()
    {
        const float tiles = (float)Island.Size / HeightMap.Size;
        var heights = new byte[HeightMap.Size * HeightMap.Size];
        Parallel.For(0, HeightMap.Size, row =>
        {
            for (var column = 0; column < HeightMap.Size; column++)
            {
                var place = Island.PlaceOf((column + 0.5f) * tiles, (row + 0.5f) * tiles);
                heights[HeightMap.OffsetOf(column, row)] = (byte)Math.Clamp(Height(place) * Island.Scale / Step, 0, 255);
            }
        });
        return heights;
    }

    /// <summary>In the measure of <see cref="Island"/>; 0 is the sea.</summary>
    static float Height(Vector2 at)
    {
        var inland = Island.Inland(at);
        if (inland < 0)
            return 0;
        var hills = MathF.Max(0, Noise.Waves(at + new Vector2(31, 7), 13)) * 1.2f;
        var mountain = 0f;
        foreach (var (place, radius, high) in Island.Peaks)
        {
            var away = Vector2.Distance(place, at) / (radius * 1.3f) + Noise.Waves(at, 2.6f) * 0.2f;
            mountain = MathF.Max(mountain, high * 1.3f * MathF.Pow(Math.Clamp(1 - away, 0, 1), 1.3f));
        }
        return 0.6f + MathF.Min(inland, 4) * 0.3f + (hills + mountain) * Noise.Smooth(inland / 4);
    }
}
