namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Leads from the middle of a sign that had to make way to the place where it belongs.</summary>
public sealed class Stalk : Holder
{
    readonly Image line;

    public Stalk()
    {
        Place = Place.Center;
        AddChildren(line = new Image(StalkShape.Instance)
        {
            Place = Place.Center with { Pivot = new(0.5f, 1) }, Size = StalkShape.Usual, TakesPointer = false, Active = false,
        });
    }

    /// <param name="way">How far the sign has gone, in units of the interface.</param>
    /// <param name="hidden">So much of it lies under the sign.</param>
    public void Follow(Vector2 way, float hidden)
    {
        var length = way.Length();
        line.Active = length > hidden;
        if (!line.Active)
            return;
        line.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));
        // Its picture is stretched: another for every length would have to be drawn anew in each frame.
        line.Scale = new(1, length / StalkShape.Usual.Y);
    }
}

/// <summary>From a pin that had to make way to the place that it marks.</summary>
public sealed class StalkShape : DrawnSprite
{
    public static readonly StalkShape Instance = new();

    public static readonly Vector2 Usual = new(9, 32);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (share, fill) in new[] { (0.72f, Palette.Night), (0.34f, Colour.White) })
        {
            paint.Color = new SKColor(fill.R, fill.G, fill.B);
            canvas.DrawRect(size.X * (1 - share) / 2, 0, size.X * share, size.Y - 1, paint);
        }
    }
}
