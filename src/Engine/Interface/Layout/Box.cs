namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Where an interface part lies in its parent. Anchors are shares of the parent's box; the part keeps its distance to them. With
/// equal anchors <see cref="Size"/> is its size, and when none was given it is as large as its content; with spread anchors it is
/// what the part is larger than the space between them. Units are those of the canvas, y up.
/// </summary>
public sealed partial class Box(SceneObject owner)
{
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 position;
    Vector2 given = new(float.NaN);
    Vector2 arranged = new(float.NaN);
    Vector2 actual;

    // A box that is not sized has no sized box below it. One that is not placed is settled before anyone reads where it or
    // anything below it stands, so until then nobody needs to hear again that it moves.
    bool isSized;
    bool isPlaced = true;

    public SceneObject Owner { get; internal set; } = owner;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set { if (anchorMin != value) { anchorMin = value; MarkSize(); } }
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set { if (anchorMax != value) { anchorMax = value; MarkSize(); } }
    }

    /// <summary>
    /// The point of the box, in shares of its size, that <see cref="Position"/> puts and around which it turns and grows.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set { if (pivot != value) { pivot = value; MarkSize(); } }
    }

    /// <summary>Anchors and pivot together.</summary>
    public Place Place
    {
        get => new(anchorMin, anchorMax, pivot);
        set => (AnchorMin, AnchorMax, Pivot) = (value.Min, value.Max, value.Pivot);
    }

    /// <summary>From the anchors' middle (by the pivot) to the own pivot.</summary>
    public Vector2 Position
    {
        get => position;
        set { if (position != value) { position = value; MarkPlace(); } }
    }

    /// <summary>A zero gives no size on that axis; <see cref="Width"/> and <see cref="Height"/> give any, zero too.</summary>
    public Vector2 Size
    {
        get => ActualSize - (anchorMax - anchorMin) * ParentSize;
        set => Give(new(value.X == 0 ? float.NaN : value.X, value.Y == 0 ? float.NaN : value.Y));
    }

    public float Width
    {
        get => ActualSize.X;
        set => Give(given with { X = value });
    }

    public float Height
    {
        get => ActualSize.Y;
        set => Give(given with { Y = value });
    }

    /// <summary>How large it really is now.</summary>
    public Vector2 ActualSize
    {
        get
        {
            if (!isSized)
                Measure();
            return actual;
        }
    }

    /// <summary>What it covers in its own space, whose origin is the pivot.</summary>
    public Area Area
    {
        get
        {
            var size = ActualSize;
            return new(-pivot * size, (Vector2.One - pivot) * size);
        }
    }

    /// <summary>
    /// The four corners in the world, from the lower left clockwise. For a canvas on the screen that is the window, in its points
    /// from the lower left.
    /// </summary>
    public void GetCorners(Span<Vector3> corners)
    {
        var area = Area;
        var (left, right) = BeginsRight ? (area.Right, area.Left) : (area.Left, area.Right);
        ref readonly var world = ref Owner.World;
        corners[0] = Vector3.Transform(new Vector3(left, area.Bottom, 0), world);
        corners[1] = Vector3.Transform(new Vector3(left, area.Top, 0), world);
        corners[2] = Vector3.Transform(new Vector3(right, area.Top, 0), world);
        corners[3] = Vector3.Transform(new Vector3(right, area.Bottom, 0), world);
    }

    /// <summary>
    /// Where reading begins in it and all below it. Parts that begin at the other side than what is around them are turned over as
    /// a whole: places, bars that fill, lists that scroll and what the pointer does there. Letters and signs stay as they are.
    /// </summary>
    public ReadingSide Side
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Owner.MarkMoved();
            MarkDrawing();
        }
    }

    /// <summary>Whether left and right have changed places here.</summary>
    public bool BeginsRight => Side == ReadingSide.AsAround ? Parent?.BeginsRight ?? false : Side == ReadingSide.Right;

    /// <summary>Begins at the other side than what is around it.</summary>
    internal bool IsTurned => Side != ReadingSide.AsAround && BeginsRight != (Parent?.BeginsRight ?? false);

    /// <summary>The most it may be wide, as a share of the parent's height; 0 sets no bound.</summary>
    public float WidestShare { get; set; }

    internal Box? Parent => Owner.Parent?.Box;

    Vector2 ParentSize => Parent?.ActualSize ?? Vector2.Zero;

    void Give(Vector2 size)
    {
        if (given.Equals(size) && float.IsNaN(arranged.X))
            return;
        (given, arranged) = (size, new(float.NaN));
        MarkAsked();
    }

    void Measure()
    {
        var parent = ParentSize;
        isSized = true;
        actual.X = Extent(0, parent.X);
        if (WidestShare > 0)
            actual.X = Math.Min(actual.X, parent.Y * WidestShare);
        actual.Y = Extent(1, parent.Y);
    }

    float Extent(int axis, float parent)
    {
        if (!float.IsNaN(arranged[axis]))
            return arranged[axis];
        var spread = anchorMax[axis] - anchorMin[axis];
        if (!float.IsNaN(given[axis]))
            return spread * parent + given[axis];
        if (spread != 0)
            return spread * parent;
        return axis == 0 ? Widths.Preferred : HeightsAt(actual.X).Preferred;
    }

    /// <summary>Gives the owner its local place, when the box has a parent that it hangs on.</summary>
    internal void Settle(ref Vector3 local)
    {
        if (isPlaced)
            return;
        isPlaced = true;
        if (Parent is not { } parent)
            return;
        var hold = anchorMin + (anchorMax - anchorMin) * pivot;
        var place = (hold - parent.pivot) * parent.ActualSize + position;
        (local.X, local.Y) = (place.X, place.Y);
    }

    /// <summary>The owner was put somewhere by its local place: keeps the distance to the anchors in step.</summary>
    internal void Follow(Vector2 moved)
    {
        if (Parent is not null)
            position += moved;
        Parent?.MarkDrawing();
    }

    internal void EnterParent()
    {
        MarkSize();
        Parent?.MarkArranged();
    }

    void MarkPlace()
    {
        if (isPlaced)
        {
            isPlaced = false;
            Owner.MarkMoved();
        }
        MarkDrawing();
    }

    void MarkSize()
    {
        // First, while it still says whether anyone has looked since the last change.
        MarkPlace();
        Loosen();
        MarkVisit();
    }

    void Loosen()
    {
        isPlaced = false;
        needsVisit = true;
        if (!isSized)
            return;
        isSized = false;
        for (var i = 0; i < Owner.Children.Count; i++)
            Owner.Children[i].Box?.Loosen();
    }
}
