namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Arranges the children of its object. On an object of its own it is a part like any other.</summary>
public abstract class Layout : Element, IArranger
{
    Edges padding;
    float spacing;
    Anchor align = Anchor.TopLeft;

    public Edges Padding
    {
        get => padding;
        set { if (padding != value) { padding = value; Box.MarkContent(); } }
    }

    /// <summary>Between neighbours.</summary>
    public float Spacing
    {
        get => spacing;
        set { if (spacing != value) { spacing = value; Box.MarkContent(); } }
    }

    /// <summary>Where the children stand when there is more room than they take.</summary>
    public Anchor Align
    {
        get => align;
        set { if (align != value) { align = value; Box.MarkContent(); } }
    }

    public abstract Extents MeasureWidth();

    public abstract Extents MeasureHeight(float width);

    public abstract void Arrange();

    protected internal override void Activated() => Box.MarkContent();

    protected internal override void Deactivated() => Box.MarkContent();
}

/// <summary>Children one below the other, as wide as the layout unless a width was given.</summary>
public class VerticalLayout() : LineLayout(1);

/// <summary>Children side by side, as high as the layout unless a height was given.</summary>
public class HorizontalLayout() : LineLayout(0);

/// <summary>Children in a line, along one axis.</summary>
public class LineLayout : Layout
{
    internal LineLayout(int along) => Along = along;

    /// <summary>0 is across, 1 is down.</summary>
    internal int Along { get; set; }

    /// <summary>Children without a given size fill the layout across.</summary>
    public bool Stretches { get; init; } = true;

    /// <summary>Left and right change places, for languages that are read from the right.</summary>
    protected bool IsMirrored
    {
        get;
        set { if (field != value) { field = value; Box.MarkContent(); } }
    }

    public override Extents MeasureWidth()
    {
        float min = 0, preferred = 0;
        var count = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var widths = box.Widths;
            (min, preferred) = Along == 0
                ? (min + widths.Min, preferred + widths.Preferred)
                : (Math.Max(min, widths.Min), Math.Max(preferred, widths.Preferred));
            count++;
        }
        var around = Padding.Size.X + (Along == 0 ? Spacing * Math.Max(count - 1, 0) : 0);
        return new(min + around, preferred + around);
    }

    public override Extents MeasureHeight(float width)
    {
        Share(0, width);
        float min = 0, preferred = 0;
        var count = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var heights = box.HeightsAt(box.Planned.X);
            (min, preferred) = Along == 1
                ? (min + heights.Min, preferred + heights.Preferred)
                : (Math.Max(min, heights.Min), Math.Max(preferred, heights.Preferred));
            count++;
        }
        var around = Padding.Size.Y + (Along == 1 ? Spacing * Math.Max(count - 1, 0) : 0);
        return new(min + around, preferred + around);
    }

    public override void Arrange()
    {
        var size = Box.ActualSize;
        Share(0, size.X);
        Share(1, size.Y);
        var room = size - Padding.Size;
        var (taken, count) = (0f, 0);
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is { TakesRoom: true } box)
                (taken, count) = (taken + box.Planned[Along], count + 1);
        }
        taken += Spacing * Math.Max(count - 1, 0);
        var share = Align.Share();
        share.Y = 1 - share.Y;
        // Where all is turned over, the line is as well.
        var isMirrored = IsMirrored && !Box.BeginsRight;
        var start = new Vector2(Padding.Left, Padding.Top);
        var next = start[Along] + Math.Max(room[Along] - taken, 0) * share[Along];
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var place = start + (room - box.Planned) * share;
            place[Along] = next;
            next += box.Planned[Along] + Spacing;
            if (isMirrored)
                place.X = size.X - place.X - box.Planned.X;
            box.Arrange(place, box.Planned);
        }
    }

    /// <summary>Plans the children's sizes on one axis for a layout of this size.</summary>
    void Share(int axis, float size)
    {
        var room = size - Padding.Size[axis];
        if (axis == Along)
        {
            ShareAlong(axis, room);
            return;
        }
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var wanted = Wanted(box, axis);
            var fills = (Stretches && !box.IsGiven(axis)) || box.Grow[axis] > 0;
            box.Planned[axis] = fills ? Math.Max(room, wanted.Min) : Math.Min(wanted.Preferred, Math.Max(room, wanted.Min));
        }
    }

    void ShareAlong(int axis, float room)
    {
        float min = 0, preferred = 0, grow = 0;
        var count = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var wanted = Wanted(box, axis);
            box.Planned[axis] = wanted.Preferred;
            (min, preferred, grow) = (min + wanted.Min, preferred + wanted.Preferred, grow + box.Grow[axis]);
            count++;
        }
        room -= Spacing * Math.Max(count - 1, 0);
        if (preferred > room && preferred > min)
            Squeeze(axis, Math.Clamp((room - min) / (preferred - min), 0, 1));
        else if (preferred < room && grow > 0)
            Spread(axis, room);
    }

    void Squeeze(int axis, float share)
    {
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var wanted = Wanted(box, axis);
            box.Planned[axis] = wanted.Min + (wanted.Preferred - wanted.Min) * share;
        }
    }

    /// <summary>
    /// Those that grow divide what the others leave, so that equal ones become equally large. One that needs more than its part
    /// keeps what it prefers, and the rest divide anew.
    /// </summary>
    void Spread(int axis, float room)
    {
        var unit = float.MaxValue;
        for (var isSettled = false; !isSettled;)
        {
            isSettled = true;
            var (left, grow) = (room, 0f);
            foreach (var child in Object.ChildSpan)
            {
                if (child.Box is not { TakesRoom: true } box)
                    continue;
                if (box.Grow[axis] > 0 && unit * box.Grow[axis] >= box.Planned[axis])
                    grow += box.Grow[axis];
                else
                    left -= box.Planned[axis];
            }
            var next = grow > 0 ? left / grow : 0;
            // It only gets smaller, as those that keep their size leave less to the rest.
            if (next < unit - 0.001f)
                (unit, isSettled) = (next, false);
        }
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is { TakesRoom: true } box && box.Grow[axis] > 0)
                box.Planned[axis] = Math.Max(box.Planned[axis], unit * box.Grow[axis]);
        }
    }

    static Extents Wanted(Box box, int axis) => axis == 0 ? box.Widths : box.HeightsAt(box.Planned.X);
}
