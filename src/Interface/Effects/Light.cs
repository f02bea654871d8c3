namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>White light in a shape; whoever shows it gives it its colour.</summary>
public sealed class Light : DrawnSprite
{
    /// <summary>A soft round glow.</summary>
    public static readonly Light Halo = new((canvas, size, paint) =>
    {
        using var shader = Fading(size, 0xE6FFFFFF, 0x66FFFFFF, 0x00FFFFFF);
        paint.Shader = shader;
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    });

    /// <summary>Beams to all sides, of two widths in turn.</summary>
    public static readonly Light Beams = new((canvas, size, paint) =>
    {
        const int count = 18;
        using var shader = Fading(size, 0xB0FFFFFF, 0x50FFFFFF, 0x00FFFFFF);
        paint.Shader = shader;
        var (middle, reach) = (new SKPoint(size.X / 2, size.Y / 2), size.Length() / 2);
        using var builder = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var (angle, half) = (i * MathF.Tau / count, MathF.PI / count * (i % 2 == 0 ? 0.62f : 0.3f));
            builder.MoveTo(middle);
            builder.LineTo(middle.X + reach * MathF.Cos(angle - half), middle.Y + reach * MathF.Sin(angle - half));
            builder.LineTo(middle.X + reach * MathF.Cos(angle + half), middle.Y + reach * MathF.Sin(angle + half));
            builder.Close();
        }
        using var beams = builder.Detach();
        canvas.DrawPath(beams, paint);
    });

    /// <summary>A ring like that of a wave.</summary>
    public static readonly Light Ring = new((canvas, size, paint) =>
    {
        var width = size.X * 0.06f;
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, width, SKColors.White);
        canvas.DrawOval(size.X / 2, size.Y / 2, size.X / 2 - width, size.Y / 2 - width, paint);
    });

    readonly Action<SKCanvas, Vector2, SKPaint> paint;

    Light(Action<SKCanvas, Vector2, SKPaint> paint) => this.paint = paint;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var white = new SKPaint { IsAntialias = true };
        paint(canvas, size, white);
    }

    static SKShader Fading(Vector2 size, params uint[] colours) => SKShader.CreateRadialGradient(
        new(size.X / 2, size.Y / 2),
        Math.Min(size.X, size.Y) / 2,
        [.. colours.Select(colour => new SKColor(colour))],
        SKShaderTileMode.Clamp);
}
