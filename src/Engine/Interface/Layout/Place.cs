namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Nine places in a rectangle, in reading order.</summary>
public enum Anchor
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>The side at which reading begins.</summary>
public enum ReadingSide
{
    AsAround,
    Left,
    Right,
}

/// <summary>
/// Which part of its parent a box holds on to, and with which point of its own. Set it before position and size:
/// <c>new Image { Place = Place.TopRight, Position = new(-12, -12), Size = new(56, 56) }</c>.
/// </summary>
public readonly record struct Place(Vector2 Min, Vector2 Max, Vector2 Pivot)
{
    public static readonly Place TopLeft = At(Anchor.TopLeft);
    public static readonly Place Top = At(Anchor.Top);
    public static readonly Place TopRight = At(Anchor.TopRight);
    public static readonly Place Left = At(Anchor.Left);
    public static readonly Place Center = At(Anchor.Center);
    public static readonly Place Right = At(Anchor.Right);
    public static readonly Place BottomLeft = At(Anchor.BottomLeft);
    public static readonly Place Bottom = At(Anchor.Bottom);
    public static readonly Place BottomRight = At(Anchor.BottomRight);

    /// <summary>Covers the parent. A size of (-24, 0) leaves 12 free left and right.</summary>
    public static readonly Place Fill = new(Vector2.Zero, Vector2.One, new(0.5f, 0.5f));

    /// <summary>As wide as the parent, along its upper edge.</summary>
    public static readonly Place FillTop = new(new(0, 1), new(1, 1), new(0.5f, 1));

    public static readonly Place FillBottom = new(new(0, 0), new(1, 0), new(0.5f, 0));

    /// <summary>As wide as the parent, at half its height.</summary>
    public static readonly Place FillMiddle = new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 0.5f));

    /// <summary>As high as the parent, along its left edge.</summary>
    public static readonly Place FillLeft = new(new(0, 0), new(0, 1), new(0, 0.5f));

    public static readonly Place FillRight = new(new(1, 0), new(1, 1), new(1, 0.5f));

    public static Place At(Anchor anchor) => new(anchor.Share(), anchor.Share(), anchor.Share());
}

public static class Anchors
{
    /// <summary>As shares of width and height from the lower left.</summary>
    public static Vector2 Share(this Anchor anchor) => new((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);
}

/// <summary>Distances from the four edges of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Edges(float sides, float ends) : this(sides, ends, sides, ends) { }

    public Vector2 Size => new(Left + Right, Top + Bottom);

    public static implicit operator Edges(float all) => new(all);
}

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct Area(Vector2 Min, Vector2 Max)
{
    public static readonly Area Everywhere = new(new(float.MinValue), new(float.MaxValue));

    public float Left => Min.X;

    public float Bottom => Min.Y;

    public float Right => Max.X;

    public float Top => Max.Y;

    public Vector2 Size => Max - Min;

    public Vector2 Center => (Min + Max) / 2;

    public float Width => Max.X - Min.X;

    public float Height => Max.Y - Min.Y;

    public bool IsEmpty => Max.X <= Min.X || Max.Y <= Min.Y;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X < Max.X && point.Y >= Min.Y && point.Y < Max.Y;

    public bool Overlaps(Area other) => Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

    public Area Inside(Edges edges) =>
        new(new(Min.X + edges.Left, Min.Y + edges.Bottom), new(Max.X - edges.Right, Max.Y - edges.Top));

    public Area Cut(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public Area Moved(Vector2 by) => new(Min + by, Max + by);

    public static Area Around(Vector2 a, Vector2 b) => new(Vector2.Min(a, b), Vector2.Max(a, b));
}
