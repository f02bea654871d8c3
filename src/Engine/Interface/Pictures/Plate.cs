namespace Kelvarn.Engine;

using System.Numerics;
using SkiaSharp;

/// <summary>
/// A panel, button or badge: a shape with cut or round corners, filled from one colour to another, with edge, light upper rim and
/// soft shadow. It is drawn once at the real size of the window's points and stretched without blurring. Make one for each style
/// and share it.
/// </summary>
public sealed class Plate : Sprite
{
    /// <summary>Fills from this at the top.</summary>
    public Colour Top { get; init; } = Colour.White;

    /// <summary>To this at the bottom.</summary>
    public Colour Bottom { get; init; } = Colour.White;

    /// <summary>How much is cut off the upper left corner, and off the lower right one.</summary>
    public float Cut { get; init; }

    public bool CutsBelow { get; init; } = true;

    /// <summary>Rounds the corners that are not cut.</summary>
    public float Radius { get; init; }

    public Colour Edge { get; init; } = Colour.Clear;

    public float EdgeWidth { get; init; } = 2;

    /// <summary>A line of light below the upper edge.</summary>
    public Colour Rim { get; init; } = Colour.Clear;

    /// <summary>A line along the lower edge.</summary>
    public Colour Base { get; init; } = Colour.Clear;

    public float LineWidth { get; init; } = 2;

    /// <summary>How far the shadow reaches; 0 is none.</summary>
    public float Shadow { get; init; }

    bool HasLines => Edge.A > 0 || Rim.A > 0 || Base.A > 0 || Shadow > 0;

    float Border => Math.Max(Math.Max(Cut, Radius), EdgeWidth + LineWidth) + 1;

    protected internal override void Draw(Shape shape, Area area, Colour colour)
    {
        // In hundredths, as the patches are kept.
        var pixels = MathF.Max(MathF.Round(shape.PixelsPerUnit * 100), 1) / 100;
        var (top, bottom) = (Top.Tinted(colour), Bottom.Tinted(colour));
        if (top.A == 0 && bottom.A == 0)
        {
            // Only its lines are to be seen.
        }
        else if (Cut == 0 && Radius == 0)
        {
            Atlas.Current.DrawPlain(shape, area, top, bottom);
        }
        else
        {
            var border = (int)MathF.Ceiling(Border * pixels);
            var fill = Find(pixels, 0, border, DrawFill);
            Slices.Draw(shape, fill.Texture, AreaOf(fill), border, 1 / pixels, area, top, bottom);
        }
        if (!HasLines)
            return;
        var reach = (int)MathF.Ceiling(Shadow * pixels);
        var margin = (int)MathF.Ceiling(Border * pixels) + reach;
        var lines = Find(pixels, 1, margin, DrawLines);
        var around = new Vector2(reach / pixels);
        var outer = new Area(area.Min - around, area.Max + around);
        var white = Colour.White.Tinted(colour);
        Slices.Draw(shape, lines.Texture, AreaOf(lines), margin, 1 / pixels, outer, white, white, hollow: true);
    }

    Patch Find(float pixels, int kind, int border, Action<SKCanvas, Plate, int> draw) =>
        Atlas.Current.Get(this, (int)MathF.Round(pixels * 100), kind, border * 2 + 3, border * 2 + 3, draw);

    static Area AreaOf(Patch patch) => new(new(patch.X, patch.Y), new(patch.X + patch.Width, patch.Y + patch.Height));

    static void DrawFill(SKCanvas canvas, Plate plate, int scale)
    {
        var side = (int)MathF.Ceiling(plate.Border * (scale / 100f)) * 2 + 3;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        // Half under the edge, so that no light line is left between the two.
        using var outline = plate.Outline(side, scale / 100f, plate.Edge.A > 0 ? plate.EdgeWidth / 2 : 0);
        canvas.DrawPath(outline, paint);
    }

    static void DrawLines(SKCanvas canvas, Plate plate, int scale)
    {
        var pixels = scale / 100f;
        var side = (int)MathF.Ceiling(plate.Border * pixels) * 2 + 3;
        var reach = MathF.Ceiling(plate.Shadow * pixels);
        canvas.Translate(reach, reach);
        using var outline = plate.Outline(side, pixels, 0);
        using var paint = new SKPaint { IsAntialias = true };
        if (plate.Shadow > 0)
        {
            canvas.Save();
            canvas.ClipPath(outline, SKClipOperation.Difference, antialias: false);
            canvas.Translate(0, plate.Shadow * pixels / 4);
            paint.Color = new SKColor(0, 0, 0, 140);
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, plate.Shadow * pixels / 3);
            canvas.DrawPath(outline, paint);
            paint.MaskFilter = null;
            canvas.Restore();
        }
        var edge = plate.Edge.A > 0 ? MathF.Round(plate.EdgeWidth * pixels) : 0;
        var line = MathF.Max(MathF.Round(plate.LineWidth * pixels), 1);
        using var inner = plate.Outline(side, pixels, edge / pixels);
        canvas.Save();
        canvas.ClipPath(inner, antialias: true);
        paint.Color = ToSkia(plate.Rim);
        canvas.DrawRect(plate.Cut * pixels, edge, side, line, paint);
        paint.Color = ToSkia(plate.Base);
        canvas.DrawRect(0, side - edge - line, side, line, paint);
        canvas.Restore();
        if (edge == 0)
            return;
        canvas.ClipPath(inner, SKClipOperation.Difference, antialias: true);
        paint.Color = ToSkia(plate.Edge);
        canvas.DrawPath(outline, paint);
    }

    /// <summary>The shape in a square of so many points, shrunk by some units.</summary>
    SKPath Outline(float side, float pixels, float inset)
    {
        var (low, high) = (inset * pixels, side - inset * pixels);
        // Cut lines keep their distance to the edge all along.
        var cut = Cut > 0 ? Math.Max(Cut - inset * 0.586f, 0) * pixels : 0;
        var radius = Math.Max(Radius - inset, 0) * pixels;
        var below = CutsBelow ? cut : 0;
        using var path = new SKPathBuilder();
        path.MoveTo(low + (cut > 0 ? cut : radius), low);
        Corner(path, new(high, low), new(high, low + radius), radius);
        if (below > 0)
        {
            path.LineTo(high, high - below);
            path.LineTo(high - below, high);
        }
        else
        {
            Corner(path, new(high, high), new(high - radius, high), radius);
        }
        Corner(path, new(low, high), new(low, high - radius), radius);
        if (cut > 0)
            path.LineTo(low, low + cut);
        else
            Corner(path, new(low, low), new(low + radius, low), radius);
        path.Close();
        return path.Detach();
    }

    static void Corner(SKPathBuilder path, SKPoint corner, SKPoint next, float radius) => path.ArcTo(corner, next, radius);

    static SKColor ToSkia(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);
}
