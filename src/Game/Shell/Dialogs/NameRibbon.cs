namespace Kelvarn.Shell;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;
using SkiaSharp;

/// <summary>The ground of a speaker's name: amber, and slanted where it ends.</summary>
sealed class NameRibbon(bool isLeft) : DrawnSprite
{
    const float Slant = 34;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (!isLeft)
            canvas.Scale(-1, 1, size.X / 2, 0);
        using var paint = new SKPaint { IsAntialias = true };
        using var amber = SKShader.CreateLinearGradient(
            new(0, 0), new(0, size.Y), [Of(Palette.Amber), Of(Palette.DarkAmber)], SKShaderTileMode.Clamp);
        paint.Shader = amber;
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, 0);
        builder.LineTo(size.X - Slant, 0);
        builder.LineTo(size.X, size.Y);
        builder.LineTo(0, size.Y);
        builder.Close();
        using var ribbon = builder.Detach();
        canvas.DrawPath(ribbon, paint);
    }

    static SKColor Of(Colour colour) => new(colour.R, colour.G, colour.B);
}
