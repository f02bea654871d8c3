/*
 * Paints a landscape from back to front, each layer over the last: sky, sun, far hills, near
 * hills, grass. All measures are shares of the given size, so one instance serves any size, and
 * only the horizon differs between the two shared ones. PaintHills draws a chain of peaks with the
 * paint that Paint lends it.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>A morning sky over hills and a meadow.</summary>
/// <param name="horizon">Where the meadow begins, as a share of the height from above.</param>
sealed class Meadow(float horizon) : DrawnSprite
{
    /// <summary>Gifts come down on it.</summary>
    public static readonly Meadow Landing = new(0.86f);

    /// <summary>Somebody stands before it.</summary>
    public static readonly Meadow Portrait = new(0.74f);

    static readonly SKColor skyTop = new(0xFF2A78C8);
    static readonly SKColor skyLow = new(0xFFD4EEF4);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        // The canvas counts downwards: with a horizon of 0.86 and a height of 500, the meadow
        // begins at 430.
        var line = size.Y * horizon;
        using var paint = new SKPaint { IsAntialias = true };
        using (var sky = SKShader.CreateLinearGradient(new(0, 0), new(0, line), [skyTop, skyLow], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
        using (var sun = SKShader.CreateRadialGradient(
            new(size.X * 0.5f, size.Y * horizon * 0.93f), size.X * 0.5f, [new(0xE0FFF4C0), new(0x00FFF4C0)], SKShaderTileMode.Clamp))
        {
            paint.Shader = sun;
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
        // A shader would override the plain colours that the hills set.
        paint.Shader = null;
        // The far chain is taller and goes first, so that the near one covers its lower part.
        PaintHills(canvas, paint, size, 0.24f, new(0xFFAECBD2), new(0xFF9DBBC4), 3);
        PaintHills(canvas, paint, size, 0.13f, new(0xFF8FB2BA), new(0xFF7E9FA8), 8);
        using var grass = SKShader.CreateLinearGradient(
            new(0, line), new(0, size.Y), [new(0xFF9CB868), new(0xFF6A8A3E)], SKShaderTileMode.Clamp);
        paint.Shader = grass;
        canvas.DrawRect(0, line, size.X, size.Y - line, paint);
    }

    /// <summary>Peaks with a light and a dark side.</summary>
    void PaintHills(SKCanvas canvas, SKPaint paint, Vector2 size, float height, SKColor light, SKColor dark, int seed)
    {
        // A fixed seed gives the same hills at each painting.
        var random = new Random(seed);
        // One point below the horizon, so that the grass painted later covers the feet and no gap
        // shows.
        var line = size.Y * horizon + 1;
        for (var left = -size.X * 0.1f; left < size.X;)
        {
            var wide = size.X * (0.16f + 0.14f * random.NextSingle());
            var peak = new SKPoint(
                left + wide * (0.4f + 0.2f * random.NextSingle()), line - size.Y * height * (0.6f + 0.6f * random.NextSingle()));
            var foot = new SKPoint(peak.X + wide * 0.06f, line);
            Face(light, new(left, line), peak, foot);
            Face(dark, peak, new(left + wide, line), foot);
            // Less than a full width, so neighbours overlap: a hill 100 wide is followed by one
            // that begins 62 further on.
            left += wide * 0.62f;
        }

        void Face(SKColor colour, SKPoint a, SKPoint b, SKPoint c)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(a);
            builder.LineTo(b);
            builder.LineTo(c);
            builder.Close();
            using var path = builder.Detach();
            paint.Color = colour;
            canvas.DrawPath(path, paint);
        }
    }
}
