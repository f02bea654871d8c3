namespace Kelvarn.News;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>A broad stroke across a picture, to be tinted.</summary>
sealed class Slash : DrawnSprite
{
    /// <summary>From the lower left to the upper right.</summary>
    public bool IsRising { get; init; }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (!IsRising)
            canvas.Scale(-1, 1, size.X / 2, 0);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        using var builder = new SKPathBuilder();
        builder.MoveTo(size.X * 0.1f, size.Y);
        builder.LineTo(size.X * 0.62f, 0);
        builder.LineTo(size.X * 0.98f, 0);
        builder.LineTo(size.X * 0.46f, size.Y);
        builder.Close();
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
    }
}
