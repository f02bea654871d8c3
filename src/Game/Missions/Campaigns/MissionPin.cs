namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Points from above at the mission that comes next, and shines.</summary>
sealed class MissionPin : DrawnSprite
{
    public static readonly MissionPin Amber = new();

    /// <summary>Of the whole picture with its light, and of the pin itself.</summary>
    public static readonly Vector2 Size = new(112, 140), Solid = new(78, 110);

    /// <summary>From the middle of the picture to the point of the pin, and to the middle of its head.</summary>
    public const float Tip = 52, Head = 19;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / 240, size.Y / 300);
        using var paint = new SKPaint { IsAntialias = true };
        var middle = new SKPoint(120, 110);
        using (var glow = SKShader.CreateRadialGradient(
            middle, 120, [new(0x00FFC24A), new(0x90FFC24A), new(0x00FFC24A)], [0.6f, 0.76f, 1], SKShaderTileMode.Clamp))
        {
            paint.Shader = glow;
            canvas.DrawCircle(middle, 120, paint);
        }
        paint.Shader = null;
        paint.Color = new(0xFFFFF3D0);
        PaintTail(canvas, paint, 54, 262);
        canvas.DrawCircle(middle, 82, paint);
        paint.Color = new(0xFFD98A1C);
        PaintTail(canvas, paint, 42, 246);
        using var amber = SKShader.CreateLinearGradient(new(0, 30), new(0, 190), [new(0xFFF9C24C), new(0xFFD98A1C)], SKShaderTileMode.Clamp);
        paint.Shader = amber;
        canvas.DrawCircle(middle, 73, paint);
    }

    static void PaintTail(SKCanvas canvas, SKPaint paint, float half, float tip)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(120 - half, 160);
        builder.LineTo(120, tip);
        builder.LineTo(120 + half, 160);
        builder.Close();
        using var tail = builder.Detach();
        canvas.DrawPath(tail, paint);
    }
}
