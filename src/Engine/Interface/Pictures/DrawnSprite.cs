namespace Kelvarn.Engine;

using System.Numerics;
using SkiaSharp;

/// <summary>
/// A picture painted by code at the size in which it is shown. It is painted once for all that are equal, so one made from values
/// should compare by them.
/// </summary>
public abstract class DrawnSprite : Sprite
{
    /// <summary>Paints it in an area of this size in units, y down from the upper left.</summary>
    protected abstract void Paint(SKCanvas canvas, Vector2 size);

    protected internal override void Draw(Shape shape, Area area, Colour colour)
    {
        var scale = Math.Min(shape.PixelsPerUnit, Atlas.LargestPatch / Math.Max(area.Width, area.Height));
        var points = new Vector2(MathF.Round(area.Width * scale), MathF.Round(area.Height * scale));
        if (points.X < 1 || points.Y < 1)
            return;
        var (width, height) = ((int)points.X, (int)points.Y);
        // Kinds from 2 up are heights, so that no other use of the same picture comes in between.
        var patch = Atlas.Current.Get(this, width, height + 2, width, height, (canvas, sprite, _) =>
        {
            canvas.Scale(points.X / area.Width, points.Y / area.Height);
            sprite.Paint(canvas, area.Size);
        });
        shape.Add(patch.Texture, area, patch.UpperLeft, patch.LowerRight, colour);
    }
}
