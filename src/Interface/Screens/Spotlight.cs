namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Darkness with a soft lit place in the middle of its upper edge.</summary>
static class Spotlight
{
    const int Side = 64;

    /// <summary>Distances from the lit place, in shares of half the width, between which it becomes dark.</summary>
    const float Bright = 0.45f, Dark = 1.1f;

    public static TextureSprite Make()
    {
        var pixels = new byte[Side * Side * 4];
        for (var i = 0; i < Side * Side; i++)
        {
            var (across, down) = ((i % Side + 0.5f) / Side * 2 - 1, (i / Side + 0.5f) / Side * 2);
            var share = Math.Clamp((MathF.Sqrt(across * across + down * down) - Bright) / (Dark - Bright), 0, 1);
            // The strip above is lit, so it begins without an edge.
            var dark = share * share * (3 - 2 * share) * Math.Min(down * 3, 1);
            pixels[i * 4 + 3] = (byte)(255 * dark);
        }
        return new TextureSprite(new Texture(Side, Side, pixels));
    }
}
