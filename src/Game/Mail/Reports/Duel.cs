namespace Kelvarn.Inbox;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>
/// What two commanders stand before in the report of their battle: rays for the winner, dusk and embers for the loser, and a slanting
/// border that leaves the winner more room.
/// </summary>
/// <param name="isBorder">The amber line between them alone, which lies over both.</param>
sealed class Duel(bool leftWins, bool leftIsOwn, bool isBorder = false) : DrawnSprite, IEquatable<Duel>
{
    const int Rays = 14, Embers = 90;

    (bool, bool, bool) Look => (leftWins, leftIsOwn, isBorder);

    public bool Equals(Duel? other) => other is not null && other.Look == Look;

    public override bool Equals(object? other) => Equals(other as Duel);

    public override int GetHashCode() => Look.GetHashCode();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var middle = size.X * (leftWins ? 0.56f : 0.44f);
        var (top, foot) = (new SKPoint(middle + size.Y * 0.12f, 0), new SKPoint(middle - size.Y * 0.12f, size.Y));
        if (isBorder)
        {
            DrawBorder(canvas, top, foot);
            return;
        }
        PaintHalf(canvas, size, isLeft: true);
        using var builder = new SKPathBuilder();
        builder.MoveTo(top);
        builder.LineTo(size.X, 0);
        builder.LineTo(size.X, size.Y);
        builder.LineTo(foot);
        builder.Close();
        using var half = builder.Detach();
        using var clipped = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(half, antialias: true);
        PaintHalf(canvas, size, isLeft: false);
    }

    static void DrawBorder(SKCanvas canvas, SKPoint top, SKPoint foot)
    {
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (colour, width) in new[] { (0xFF0F1215, 11f), (0xFFF3B63F, 5f) })
        {
            (paint.Color, paint.StrokeWidth) = (new SKColor(colour), width);
            canvas.DrawLine(top, foot, paint);
        }
    }

    void PaintHalf(SKCanvas canvas, Vector2 size, bool isLeft)
    {
        var (isOwn, hasWon) = (isLeft == leftIsOwn, isLeft == leftWins);
        var (near, far) = (isOwn, hasWon) switch
        {
            (true, true) => (0xFF6FB0EE, 0xFF1E3F72),
            (false, true) => (0xFFE0705A, 0xFF5E1D15),
            (true, false) => (0xFF3B4E66, 0xFF141C26),
            _ => (0xFF7E3A30, 0xFF2A1210),
        };
        var light = new SKPoint(size.X * (isLeft ? 0.25f : 0.75f), size.Y * 0.6f);
        using var paint = new SKPaint { IsAntialias = true };
        using (var wall = SKShader.CreateRadialGradient(light, hasWon ? 420 : 300, [new((uint)near), new((uint)far)], SKShaderTileMode.Clamp))
        {
            paint.Shader = wall;
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
        if (hasWon)
            Shine(canvas, light, paint);
        else
            Burn(canvas, size, paint);
    }

    static void Shine(SKCanvas canvas, SKPoint light, SKPaint paint)
    {
        using var glow = SKShader.CreateRadialGradient(light, 460, [new(0x60FFFFFF), new(0x00FFFFFF)], SKShaderTileMode.Clamp);
        paint.Shader = glow;
        using var builder = new SKPathBuilder();
        for (var i = 0; i < Rays; i++)
        {
            var angle = i * MathF.Tau / Rays + 0.1f;
            builder.MoveTo(light);
            builder.LineTo(light.X + 900 * MathF.Cos(angle), light.Y + 900 * MathF.Sin(angle));
            builder.LineTo(light.X + 900 * MathF.Cos(angle + 0.2f), light.Y + 900 * MathF.Sin(angle + 0.2f));
            builder.Close();
        }
        using var rays = builder.Detach();
        canvas.DrawPath(rays, paint);
    }

    /// <summary>What he has lost burns behind him.</summary>
    static void Burn(SKCanvas canvas, Vector2 size, SKPaint paint)
    {
        using (var glow = SKShader.CreateLinearGradient(
            new(0, size.Y - 170), new(0, size.Y), [new(0x00FF7A28), new(0x90FF7A28)], SKShaderTileMode.Clamp))
        {
            paint.Shader = glow;
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
        paint.Shader = null;
        var random = new Random(9);
        for (var i = 0; i < Embers; i++)
        {
            var (x, y) = (size.X * random.NextSingle(), size.Y * MathF.Sqrt(random.NextSingle()));
            var radius = 1.4f + 3 * random.NextSingle();
            using var turned = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x, y);
            canvas.RotateDegrees(random.Next(90));
            paint.Color = new SKColor(i % 3 == 0 ? 0xFFFFD75A : 0xFFFF8A30).WithAlpha((byte)(60 + 180 * y / size.Y));
            canvas.DrawRect(-radius, -radius, radius * 2, radius * 1.4f, paint);
        }
    }
}
