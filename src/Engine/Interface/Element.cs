namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A part of the interface. It lies in a <see cref="Engine.Box"/>, whose settings it repeats for object initialisers.
/// </summary>
public abstract class Element : Component
{
    public Box Box => Object.Box!;

    /// <summary>Which part of the parent it holds on to: its centre, unless said otherwise.</summary>
    public Place Place
    {
        get => Box.Place;
        set => Box.Place = value;
    }

    public Vector2 Position
    {
        get => Box.Position;
        set => Box.Position = value;
    }

    /// <summary>An axis without a size takes that of the content, or of the parent where it is spread over that.</summary>
    public Vector2 Size
    {
        get => Box.Size;
        set => Box.Size = value;
    }

    public float Width
    {
        get => Box.Width;
        set => Box.Width = value;
    }

    public float Height
    {
        get => Box.Height;
        set => Box.Height = value;
    }

    /// <summary>Covers the parent but for these edges.</summary>
    public Edges Inset
    {
        set
        {
            Box.Place = Place.Fill;
            Box.Size = -value.Size;
            Box.Position = new Vector2(value.Left - value.Right, value.Bottom - value.Top) / 2;
        }
    }

    /// <summary>Its part of the room left over in the layout around it: (1, 0) takes all there is across.</summary>
    public Vector2 Grow
    {
        get => Box.Grow;
        set => Box.Grow = value;
    }

    /// <summary>Points of the display for each unit, where it now lies.</summary>
    public float PixelsPerUnit => Canvases.Current.Above(Box)?.Resolution ?? 1;

    /// <summary>The layout around it passes it by.</summary>
    public bool IsFree
    {
        get => Box.IsFree;
        set => Box.IsFree = value;
    }

    /// <summary>How its children are arranged.</summary>
    public Layout? Layout
    {
        get => Object.Find<Layout>();
        init
        {
            if (value is not null)
                Object.Add(value);
        }
    }

    /// <summary>Turned and enlarged around the pivot; a negative scale mirrors.</summary>
    public Vector2 Scale
    {
        get => new(Object.LocalScale.X, Object.LocalScale.Y);
        set => Object.LocalScale = new(value, 1);
    }
}

/// <summary>A part without a look of its own that holds others.</summary>
public class Holder : Element;

/// <summary>An element that can be seen and touched.</summary>
public abstract class Graphic : Element
{
    Colour colour = Colour.White;

    public Colour Colour
    {
        get => colour;
        set { if (colour != value) { colour = value; MarkLook(); } }
    }

    /// <summary>The pointer meets it and does not reach what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Can't be read when it is turned over: letters, and signs that don't point anywhere.</summary>
    protected internal virtual bool IsAlwaysUpright => false;

    internal Shape Shape { get; } = new();

    protected internal override void SizeChanged() => MarkLook();

    /// <summary>Has its shape built anew before the next picture.</summary>
    protected void MarkLook()
    {
        Shape.IsStale = true;
        Box.MarkDrawing();
    }

    /// <summary>Puts its triangles into the empty shape, in the space of its box.</summary>
    protected internal abstract void Build(Shape shape);

    /// <summary>Whether a place inside its box really is on it, for parts that are not rectangles.</summary>
    protected internal virtual bool Meets(Vector2 place) => true;
}
