/*
 * Draws a square part of the current island as a PNG: each tile is a block in the colour of its
 * ground, with a darker patch on it if it has a prop. The given x and y are the lower left corner.
 */
namespace Kelvarn.Content;

using Kelvarn.Content.Rules;
using Kelvarn.Map;
using SkiaSharp;

/// <summary>The island from above, a few dots for each tile, for those who change it.</summary>
static class LandPicture
{
    /// <summary>
    /// Keyed by AssetBundle of the ground palette; a ground without a colour here makes Draw throw.
    /// </summary>
    static readonly Dictionary<string, SKColor> colours = new()
    {
        ["meadow"] = new(0x8F, 0xB5, 0x3C), ["steppe"] = new(0xD0, 0xBC, 0x45), ["woodland"] = new(0x5C, 0x82, 0x36),
        ["dunes"] = new(0xE2, 0xC0, 0x7A), ["copper"] = new(0xC5, 0x7B, 0x49), ["snow"] = new(0xE6, 0xEC, 0xEE),
        ["beach"] = new(0xEC, 0xDC, 0xA8), ["crops"] = new(0xC9, 0xA2, 0x2E), ["rock"] = new(0x7D, 0x7F, 0x82),
        ["road"] = new(0x5A, 0x58, 0x55), ["river"] = new(0x3E, 0x8F, 0xB4), ["sea"] = new(0x2A, 0x5F, 0x80), ["bridge"] = new(0xB0, 0x40, 0x30),
    };

    /// <param name="across">How many tiles it shows.</param>
    public static byte[] Draw(int x, int y, int across)
    {
        var island = Island.Current;
        // Whole dots only: 100 tiles get 12 each, so 1200 across. Beyond 1260 tiles the division
        // gives 0, hence the minimum.
        var scale = Math.Max(1, 1260 / across);
        using var picture = new SKBitmap(across * scale, across * scale);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint();
        for (var row = 0; row < across; row++)
        {
            for (var column = 0; column < across; column++)
            {
                var tile = island[x + column, y + row];
                paint.Color = colours[MapPalette.Ground.Entries[tile.Feature].AssetBundle];
                // Rows count upwards and dots downwards, so row 0 goes to the bottom.
                var (left, top) = (column * scale, (across - 1 - row) * scale);
                canvas.DrawRect(left, top, scale, scale, paint);
                if (tile.Prop < 0)
                    continue;
                paint.Color = new SKColor(0x2E, 0x50, 0x24, 0xB0);
                canvas.DrawRect(left + scale * 0.2f, top + scale * 0.2f, scale * 0.6f, scale * 0.6f, paint);
            }
        }
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }
}
