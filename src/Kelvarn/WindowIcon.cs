/*
 * Paints the game's icon from two vector paths, once for each size in a fixed list, and hands the
 * pixels over as textures.
 */
namespace Kelvarn;

using Kelvarn.Engine;
using SkiaSharp;

/// <summary>What stands for the game in a task bar: the shield with the star, painted anew for each size.</summary>
static class WindowIcon
{
    /// <summary>
    /// Both paths are drawn in a box of 24 by 24 units, which Paint scales to the pixel size.
    /// </summary>
    const string Shield = "M12 1 L21.5 4.5 V11 C21.5 17 17.5 21 12 23 C6.5 21 2.5 17 2.5 11 V4.5 Z";
    const string Star = "M12 5.2 L13.9 9.6 L18.7 10 L15 13.1 L16.2 17.8 L12 15.2 L7.8 17.8 L9 13.1 L5.3 10 L10.1 9.6 Z";

    /// <summary>
    /// Nothing is kept: each read paints the whole list again.
    /// </summary>
    public static IReadOnlyList<Texture> Sizes => [.. ((int[])[16, 24, 32, 48, 64, 128, 256]).Select(Paint)];

    static Texture Paint(int size)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            // One unit becomes size / 24 pixels: at 48 the factor is 2, and the edge of 1.6 units
            // is 3.2 pixels wide.
            canvas.Scale(size / 24f);
            using var blue = SKShader.CreateLinearGradient(
                new(0, 1), new(0, 23), [new(0xFF4A92D8), new(0xFF1F4F86)], SKShaderTileMode.Clamp);
            using var ground = new SKPaint { IsAntialias = true, Shader = blue };
            using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = new(0xFFECE7D8) };
            using var amber = new SKPaint { IsAntialias = true, Color = new(0xFFF3B63F) };
            using var shield = SKPath.ParseSvgPathData(Shield);
            using var star = SKPath.ParseSvgPathData(Star);
            canvas.DrawPath(shield, ground);
            // Half of the stroke lies inside the outline, so the edge comes after the ground,
            // which would otherwise cover that half.
            canvas.DrawPath(shield, edge);
            canvas.DrawPath(star, amber);
        }
        return new Texture(size, size, bitmap.Bytes);
    }
}
