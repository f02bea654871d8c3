namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>The light that something leaves on its way out of a crate: bright behind it, gone where it came from.</summary>
/// <param name="leans">Whether it flies to the right, to the left, or straight up.</param>
sealed class LightTrail(int leans) : DrawnSprite
{
    static readonly (float Width, byte Light)[] layers = [(46, 40), (26, 64), (11, 110)];

    public static readonly LightTrail Left = new(-1), Up = new(0), Right = new(1);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        const int steps = 24;
        // The widest layer keeps within the picture.
        var room = layers[0].Width / 2;
        var reach = (size.X - 2 * room) * leans;
        var foot = leans switch { 0 => size.X / 2, > 0 => room, _ => size.X - room };
        using var builder = new SKPathBuilder();
        builder.MoveTo(foot, size.Y);
        for (var i = 1; i <= steps; i++)
        {
            var share = i / (float)steps;
            builder.LineTo(foot + reach * share * share, size.Y * (1 - share));
        }
        using var way = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, BlendMode = SKBlendMode.Plus };
        foreach (var (width, light) in layers)
        {
            using var shader = SKShader.CreateLinearGradient(
                new(0, 0), new(0, size.Y), [new(0xFF, 0xB2, 0x40, light), new(0xFF, 0x8A, 0x1C, 0)], SKShaderTileMode.Clamp);
            (paint.Shader, paint.StrokeWidth) = (shader, width);
            canvas.DrawPath(way, paint);
        }
    }
}

/// <summary>A coin in the air.</summary>
sealed class Coin(SKColor face, SKColor rim) : DrawnSprite
{
    public static readonly Coin Gold = new(new(0xFFFFC62E), new(0xFFC98A12)), Silver = new(new(0xFFE4E8EA), new(0xFF9AA4AA));

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = rim };
        canvas.DrawOval(size.X / 2, size.Y / 2, size.X / 2, size.Y / 2, paint);
        paint.Color = face;
        canvas.DrawOval(size.X * 0.46f, size.Y * 0.44f, size.X * 0.4f, size.Y * 0.4f, paint);
    }
}
