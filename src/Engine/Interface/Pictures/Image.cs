namespace Kelvarn.Engine;

using System.Numerics;

public enum Fill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock, from the top around the centre.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>Shows a picture in one tint; without a picture, a plain colour.</summary>
public class Image : Graphic, IMeasured
{
    Sprite? sprite;
    Fill fill;
    float amount = 1;

    public Image() { }

    public Image(Sprite? sprite) => this.sprite = sprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value)
                return;
            sprite = value;
            Box.MarkContent();
            MarkLook();
        }
    }

    public Fill Fill
    {
        get => fill;
        set { if (fill != value) { fill = value; MarkLook(); } }
    }

    /// <summary>How much of it is there when it is filled from somewhere, 0 to 1.</summary>
    public float Amount
    {
        get => amount;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (amount != value)
            {
                amount = value;
                MarkLook();
            }
        }
    }

    /// <summary>
    /// How much is cut off the upper left (X) and the lower right corner (Y), to fit into a plate with cut corners.
    /// </summary>
    public Vector2 Cut
    {
        get;
        set { if (field != value) { field = value; MarkLook(); } }
    }

    /// <summary>Keeps the picture's proportions and leaves the rest of the box free.</summary>
    public bool KeepsProportions { get; init; }

    /// <summary>
    /// Keeps the picture's proportions and fills the whole box. What is too much is left away around this point of the picture, in
    /// shares of width and height from the lower left.
    /// </summary>
    public Vector2? Covers { get; init; }

    /// <summary>Leads somewhere, so it looks the other way where the other side comes first.</summary>
    protected bool IsPointing
    {
        get;
        set { if (field != value) { field = value; MarkLook(); } }
    }

    /// <summary>A clock runs the same way everywhere.</summary>
    protected internal override bool IsAlwaysUpright =>
        fill is Fill.Clockwise or Fill.CounterClockwise || sprite?.IsAlwaysUpright == true && !IsPointing;

    public Extents MeasureWidth() => new(sprite?.NaturalSize.X ?? 0);

    public Extents MeasureHeight(float width)
    {
        var size = sprite?.NaturalSize ?? Vector2.Zero;
        return new(KeepsProportions && size.X > 0 ? size.Y * width / size.X : size.Y);
    }

    protected internal override void Build(Shape shape)
    {
        var area = Box.Area;
        var picture = area;
        if (sprite?.NaturalSize is { X: > 0, Y: > 0 } size)
        {
            var scales = area.Size / size;
            if (Covers is { } kept)
            {
                size *= Math.Max(scales.X, scales.Y);
                var corner = area.Min + (area.Size - size) * kept;
                picture = new(corner, corner + size);
            }
            else if (KeepsProportions)
            {
                size *= Math.Min(scales.X, scales.Y);
                area = picture = new(area.Center - size / 2, area.Center + size / 2);
            }
        }
        if (area.IsEmpty || (fill != Fill.Whole && amount <= 0))
            return;
        shape.SnapsCorners = true;
        if (sprite is null)
            Atlas.Current.DrawPlain(shape, area, Colour, Colour);
        else
            sprite.Draw(shape, picture, Colour);
        if (picture != area)
            shape.Keep(area);
        if (fill != Fill.Whole && amount < 1)
            shape.Keep(fill, amount, area);
        shape.CutCorners(Cut, area);
    }
}
