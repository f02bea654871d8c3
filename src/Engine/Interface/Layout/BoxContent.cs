namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>How much room something wants along one axis.</summary>
/// <param name="Min">It may be squeezed down to this when room is short.</param>
/// <param name="Preferred">What it takes when there is enough.</param>
public readonly record struct Extents(float Min, float Preferred)
{
    public Extents(float size) : this(size, size) { }

    public static Extents Larger(Extents a, Extents b) => new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred));
}

/// <summary>A component that knows how large its box should be: a text, a picture, a layout.</summary>
public interface IMeasured
{
    Extents MeasureWidth();

    /// <summary>The height it wants when it is this wide.</summary>
    Extents MeasureHeight(float width);
}

/// <summary>A component that places the boxes below its own.</summary>
public interface IArranger : IMeasured
{
    void Arrange();
}

/// <summary>What layouts ask of a box, and what they tell it.</summary>
public sealed partial class Box
{
    Vector2 preferred = new(-1);
    Vector2 min = new(-1);
    Vector2 grow;
    Extents widths;
    Extents heights;
    float heightsFor = float.NaN;
    bool hasWidths;
    bool isArranged;
    bool needsVisit = true;
    Area told = new(new(float.NaN), default);
    Vector2 arrangedFor = new(float.NaN);

    /// <summary>Overrides on each axis what its content or its given size asks of a layout; -1 leaves it to them.</summary>
    public Vector2 Preferred
    {
        get => preferred;
        set { if (preferred != value) { preferred = value; MarkAsked(); } }
    }

    /// <summary>What a layout must leave it on each axis; -1 leaves that to the content.</summary>
    public Vector2 Min
    {
        get => min;
        set { if (min != value) { min = value; MarkAsked(); } }
    }

    /// <summary>Its part of the room that is left over in a layout, on each axis; 0 takes none.</summary>
    public Vector2 Grow
    {
        get => grow;
        set { if (grow != value) { grow = value; MarkAsked(); } }
    }

    /// <summary>Layouts pass it by; it hangs on its anchors.</summary>
    public bool IsFree
    {
        get;
        set { if (field != value) { field = value; Parent?.MarkContent(); } }
    }

    /// <summary>For the layout around it: the size it is about to get.</summary>
    internal Vector2 Planned;

    /// <summary>Its children are not seen outside it.</summary>
    internal bool CutsOff
    {
        get;
        set { if (field != value) { field = value; MarkDrawing(); } }
    }

    internal bool TakesRoom => Owner.Active && !IsFree;

    /// <summary>A size was given on this axis, so layouts don't stretch it across.</summary>
    internal bool IsGiven(int axis) => preferred[axis] >= 0 || given[axis] >= 0;

    public Extents Widths
    {
        get
        {
            if (!hasWidths)
            {
                hasWidths = true;
                widths = Asked(0, default);
            }
            return widths;
        }
    }

    public Extents HeightsAt(float width)
    {
        if (heightsFor != width)
        {
            heightsFor = width;
            heights = Asked(1, width);
        }
        return heights;
    }

    Extents Asked(int axis, float width)
    {
        Extents asked;
        if (preferred[axis] >= 0)
        {
            asked = new(preferred[axis]);
        }
        else if (given[axis] >= 0 && anchorMin[axis] == anchorMax[axis])
        {
            asked = new(given[axis]);
        }
        else
        {
            asked = default;
            for (var i = 0; i < Owner.Components.Count; i++)
            {
                if (Owner.Components[i] is IMeasured measured && Owner.Components[i].Enabled)
                    asked = Extents.Larger(asked, axis == 0 ? measured.MeasureWidth() : measured.MeasureHeight(width));
            }
        }
        if (min[axis] >= 0)
            asked = new(min[axis], Math.Max(min[axis], asked.Preferred));
        return asked;
    }

    /// <summary>What it contains may want another size now, or stand in another order.</summary>
    public void MarkContent()
    {
        if (IsGiven(0) && IsGiven(1))
        {
            (isArranged, heightsFor) = (false, float.NaN);
            MarkVisit();
        }
        else
        {
            MarkAsked();
        }
    }

    /// <summary>What it asks of a layout has changed, and with it perhaps all that lies around it.</summary>
    void MarkAsked()
    {
        (isArranged, hasWidths, heightsFor) = (false, false, float.NaN);
        if (float.IsNaN(arranged.X))
            MarkSize();
        else
            MarkVisit();
        if (!IsFree && Parent is { HasArranger: true } parent)
            parent.MarkContent();
    }

    /// <summary>The children must be arranged anew before the next picture.</summary>
    public void MarkArranged()
    {
        MarkContent();
        MarkDrawing();
    }

    bool HasArranger
    {
        get
        {
            for (var i = 0; i < Owner.Components.Count; i++)
            {
                if (Owner.Components[i] is IArranger)
                    return true;
            }
            return false;
        }
    }

    /// <summary>For layouts: puts it this far right and below the parent's upper left corner.</summary>
    public void Arrange(Vector2 fromTopLeft, Vector2 size)
    {
        if (arranged != size || anchorMin != new Vector2(0, 1) || anchorMax != new Vector2(0, 1))
        {
            (arranged, anchorMin, anchorMax) = (size, new(0, 1), new(0, 1));
            MarkPlace();
            Loosen();
        }
        Position = new(fromTopLeft.X + pivot.X * size.X, -fromTopLeft.Y - (1 - pivot.Y) * size.Y);
    }

    /// <summary>Brings everything below into its place now instead of before the next picture.</summary>
    public void Rebuild()
    {
        Parent?.RebuildPath();
        for (var round = 0; needsVisit && round < 8; round++)
            Visit();
    }

    void RebuildPath()
    {
        Parent?.RebuildPath();
        ArrangeOwn();
    }

    void ArrangeOwn()
    {
        var size = ActualSize;
        // What is drawn begins at the pivot, so another pivot is told like another size.
        if (!told.Equals(Area))
        {
            told = Area;
            for (var i = 0; i < Owner.Components.Count; i++)
            {
                if ((Owner.Components[i].Stages & Stages.Created) != 0)
                    Stage.Guard(Owner.Components[i], static component => component.SizeChanged());
            }
        }
        if (isArranged && arrangedFor.Equals(size))
            return;
        (isArranged, arrangedFor) = (true, size);
        for (var i = 0; i < Owner.Components.Count; i++)
        {
            if (Owner.Components[i] is IArranger arranger && Owner.Components[i].Enabled)
                arranger.Arrange();
        }
    }

    /// <summary>Goes down only where something has changed.</summary>
    internal void Visit()
    {
        needsVisit = false;
        ArrangeOwn();
        for (var i = 0; i < Owner.Children.Count; i++)
        {
            if (Owner.Children[i].Active && Owner.Children[i].Box is { needsVisit: true } child)
                child.Visit();
        }
    }

    void MarkVisit()
    {
        needsVisit = true;
        for (var each = Parent; each is { needsVisit: false }; each = each.Parent)
            each.needsVisit = true;
    }

    /// <summary>Its object was switched on or off.</summary>
    internal void ActivityChanged()
    {
        MarkVisit();
        Parent?.MarkArranged();
    }

    /// <summary>The picture of the canvas it lies on is no longer true.</summary>
    public void MarkDrawing()
    {
        for (var each = Owner; each is not null; each = each.Parent)
        {
            if (each.Box is { Canvas: { } canvas } && canvas.MarkDrawing())
                return;
        }
    }

    /// <summary>The canvas component that stands on this very object.</summary>
    internal Canvas? Canvas { get; set; }
}
