namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Somebody aims at somebody on the other side.</summary>
/// <param name="From">Where he stands, as a share of the width.</param>
/// <param name="IsEnemy">He stands above and aims down; the player's own stand below.</param>
public readonly record struct Aim(float From, float To, bool IsEnemy);

/// <summary>Who will shoot at whom first: a golden arrow from each of the player's, a red dotted one from each enemy.</summary>
sealed class AimLines(IReadOnlyList<Aim> aims) : DrawnSprite, IEquatable<AimLines>
{
    /// <summary>Arrows of both sides between the same two don't cover each other.</summary>
    const float Aside = 15;

    static readonly SKColor gold = SKColor.Parse("FFB21E"), bed = SKColor.Parse("7A4E10"), red = SKColor.Parse("E8402C");

    IReadOnlyList<Aim> Aims => aims;

    public bool Equals(AimLines? other) => other is not null && other.Aims.SequenceEqual(aims);

    public override bool Equals(object? other) => Equals(other as AimLines);

    public override int GetHashCode() => aims.Aggregate(17, HashCode.Combine);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        foreach (var aim in aims.OrderBy(aim => aim.IsEnemy))
        {
            var aside = aim.IsEnemy ? Aside : -Aside;
            var (low, high) = (size.Y - 6, 6f);
            var from = new Vector2(aim.From * size.X + aside, aim.IsEnemy ? high : low);
            var to = new Vector2(aim.To * size.X + aside, aim.IsEnemy ? low : high);
            canvas.Save();
            canvas.Translate(from.X, from.Y);
            // From here on the arrow points upwards.
            canvas.RotateRadians(MathF.Atan2(to.X - from.X, from.Y - to.Y));
            if (aim.IsEnemy)
                PaintDots(canvas, Vector2.Distance(from, to));
            else
                PaintBand(canvas, Vector2.Distance(from, to));
            canvas.Restore();
        }
    }

    static void PaintBand(SKCanvas canvas, float length)
    {
        const float half = 9, head = 22, step = 13;
        using var paint = new SKPaint { IsAntialias = true, Color = bed };
        canvas.DrawRect(-half, head - length, 2 * half, length - head, paint);
        paint.Color = gold;
        for (var y = 0f; y > head - length + step; y -= step)
            Fill(canvas, paint, (-half + 1, y), (0, y - 8), (half - 1, y), (half - 1, y - 6), (0, y - 14), (-half + 1, y - 6));
        Fill(canvas, paint, (-half * 2, head - length), (0, -length), (half * 2, head - length));
    }

    static void PaintDots(SKCanvas canvas, float length)
    {
        const float half = 3.5f, head = 16, step = 14;
        using var paint = new SKPaint { IsAntialias = true, Color = red };
        for (var y = 0f; y > head - length + step / 2; y -= step)
            canvas.DrawRect(-half, y - 8, 2 * half, 8, paint);
        Fill(canvas, paint, (-10, head - length), (0, -length), (10, head - length));
    }

    static void Fill(SKCanvas canvas, SKPaint paint, params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(corners[0].X, corners[0].Y);
        foreach (var (x, y) in corners[1..])
            outline.LineTo(x, y);
        outline.Close();
        using var path = outline.Detach();
        canvas.DrawPath(path, paint);
    }
}
