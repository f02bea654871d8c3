/*
 * Paints thirteen overlapping rays from the middle of the lower edge, each a narrow shape whose
 * radial gradient fades to nothing, blended additively so that they are brighter where they cross.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Rays that widen upwards out of a crate and lose themselves.</summary>
sealed class LightFan : DrawnSprite
{
    const int Count = 13;

    public static readonly LightFan Amber = new();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        // The fixed seed gives the same rays at every painting; changing the order of the draws
        // below changes the pattern.
        var random = new Random(11);
        var mouth = new SKPoint(size.X / 2, size.Y);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Plus };
        for (var i = 0; i < Count; i++)
        {
            // Count / 2 is the whole number 6, so i = 0 leans -0.9 and i = 12 leans 0.9, each
            // shifted by up to 0.04.
            var lean = (i - Count / 2) * 0.15f + (random.NextSingle() - 0.5f) * 0.08f;
            var reach = size.Y * (0.75f + 0.25f * random.NextSingle());
            var wide = 0.03f + 0.05f * random.NextSingle();
            var light = (byte)(50 + random.Next(60));
            using var shader = SKShader.CreateRadialGradient(
                mouth, reach, [new(0xFF, 0xB0, 0x40, light), new(0xFF, 0x80, 0x10, 0)], SKShaderTileMode.Clamp);
            paint.Shader = shader;
            using var builder = new SKPathBuilder();
            builder.MoveTo(mouth.X + lean * 60 - 8, mouth.Y);
            builder.LineTo(mouth.X + lean * 60 + 8, mouth.Y);
            // Multiplied by the height, so a wider picture doesn't change the slant.
            builder.LineTo(mouth.X + (lean + wide) * size.Y, 0);
            builder.LineTo(mouth.X + (lean - wide) * size.Y, 0);
            builder.Close();
            using var ray = builder.Detach();
            canvas.DrawPath(ray, paint);
        }
    }
}
