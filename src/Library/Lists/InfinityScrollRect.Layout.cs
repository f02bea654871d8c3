namespace XKCore;

using System.Numerics;

/// <summary>How a list is laid out, and where its lines and items stand.</summary>
public abstract partial class InfinityScrollRect
{
    readonly int axis;
    FillingModes fillingMode;
    int totalCount;
    ContentPadding contentPadding = new(0, 0, 0, 0);
    CellSizeModes cellSizeMode;
    Vector2 cellSize = new(100);
    Vector2 cellsSpacing;
    StartCornerModes startCorner;
    ContentAlignmentModes contentAlignment;
    ConstraintModes constraintMode = ConstraintModes.Fixed;
    int constraintCount = 1;
    bool needToLayout;

    public FillingModes FillingMode
    {
        get => fillingMode;
        set
        {
            if (fillingMode == value)
                return;
            fillingMode = value;
            totalCount = value == FillingModes.Infinite ? -1 : itemTypeEnd;
            ResizeContent();
        }
    }

    /// <summary>How many items there are; below 0 while there is no end to them.</summary>
    public int TotalCount
    {
        get => totalCount;
        set
        {
            if (fillingMode == FillingModes.Fixed && value >= 0)
                totalCount = value;
        }
    }

    public ContentPadding ContentPadding
    {
        get => contentPadding;
        set => Change(ref contentPadding, value);
    }

    /// <summary>Items of their own sizes need a fixed number in each line.</summary>
    public CellSizeModes CellSizeMode
    {
        get => cellSizeMode;
        set
        {
            if (value != CellSizeModes.StretchCellToPrefab || constraintMode == ConstraintModes.Fixed)
                Change(ref cellSizeMode, value);
        }
    }

    /// <summary>The room of an item. A side below 0 stays as it is.</summary>
    public Vector2 CellSize
    {
        get => cellSize;
        set
        {
            if (cellSizeMode != CellSizeModes.StretchCellToPrefab)
                Change(ref cellSize, new(value.X < 0 ? cellSize.X : value.X, value.Y < 0 ? cellSize.Y : value.Y));
        }
    }

    public Vector2 CellsSpacing
    {
        get => cellsSpacing;
        set => Change(ref cellsSpacing, Vector2.Max(value, Vector2.Zero));
    }

    public StartCornerModes StartCorner
    {
        get => startCorner;
        set
        {
            if (startCorner == value)
                return;
            state ??= lines.Count > 0 ? GetScrollState() : null;
            Change(ref startCorner, value);
        }
    }

    public ContentAlignmentModes ContentAlignment
    {
        get => contentAlignment;
        set => Change(ref contentAlignment, value);
    }

    public ConstraintModes ConstraintMode
    {
        get => constraintMode;
        set
        {
            if (value == ConstraintModes.Flexible && cellSizeMode == CellSizeModes.StretchCellToPrefab)
                CellSizeMode = CellSizeModes.CellSizeFixed;
            constraintMode = value;
        }
    }

    /// <summary>Items in a line.</summary>
    public int ConstraintCount
    {
        get => constraintCount;
        set
        {
            if (constraintMode == ConstraintModes.Fixed && value >= 1)
                Change(ref constraintCount, value);
        }
    }

    /// <summary>All is laid out anew with the next frame, around the first item that it has.</summary>
    public void OnParametersChanged() => needToLayout = true;

    void Change<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;
        setting = value;
        needToLayout = true;
    }

    /// <summary>In a view that is too narrow for one item they stand in a line all the same.</summary>
    void CalculateConstraintCount()
    {
        if (constraintMode != ConstraintModes.Flexible)
            return;
        var across = 1 - axis;
        var room = Frame.ActualSize[across] - PaddingAt(across, low: true) - PaddingAt(across, low: false) + cellsSpacing[across];
        var each = Math.Max(cellSize[across] + cellsSpacing[across], 1);
        Change(ref constraintCount, Math.Max((int)MathF.Floor(room / each), 1));
    }

    /// <summary>Whether it begins on the left, or at the top.</summary>
    bool StartsLow(int along) => along == 0
        ? startCorner is StartCornerModes.UpperLeft or StartCornerModes.LowerLeft
        : startCorner is StartCornerModes.UpperLeft or StartCornerModes.UpperRight;

    /// <param name="low">On the left or at the top, else on the right or at the bottom.</param>
    int PaddingAt(int along, bool low) => along == 0
        ? low ? contentPadding.Left : contentPadding.Right
        : low ? contentPadding.Top : contentPadding.Bottom;

    Vector2 RoomOf(InfinityPoolObject item) =>
        cellSizeMode == CellSizeModes.StretchCellToPrefab ? item.RectComponent.ActualSize : cellSize;

    /// <summary>Makes the content as large as its lines, and puts those in their places that aren't there.</summary>
    void ResizeContent()
    {
        var (across, start, last) = (1 - axis, 0f, 0f);
        var breadth = lines.Count == 0 ? 0 : Content.Box.ActualSize[across];
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            last = start;
            if (i == 0 && itemTypeStart == 0)
                start += PaddingAt(axis, StartsLow(axis));
            if (!line.IsPlaced)
                Measure(line);
            if (!line.IsPlaced || line.Start != start)
                PutInPlace(line, start);
            start += line.Size[axis]
                + (i < lines.Count - 1 ? cellsSpacing[axis] : IsEnd(itemTypeEnd) ? PaddingAt(axis, !StartsLow(axis)) : 0);
            if (i == 0)
                minThreshold = start;
            breadth = Math.Max(breadth, line.Size[across]);
        }
        maxThreshold = start - last + cellsSpacing[axis];
        (Content.Width, Content.Height) = axis == 0 ? (start, breadth) : (breadth, start);
        UpdateContentAnchors();
        TellAnew();
    }

    void Measure(ContentLine line)
    {
        var across = 1 - axis;
        var size = Vector2.Zero;
        size[across] = PaddingAt(across, low: true) + PaddingAt(across, low: false) + cellsSpacing[across] * (line.Cells.Count - 1);
        foreach (var item in line.Cells)
        {
            var room = RoomOf(item);
            size[across] += room[across];
            size[axis] = Math.Max(size[axis], room[axis]);
        }
        line.Size = size;
    }

    /// <summary>
    /// Counted from the left and the top. Items hang on the side where the list begins, so that they stay when it grows at its end.
    /// </summary>
    void PutInPlace(ContentLine line, float start)
    {
        (line.Start, line.IsPlaced) = (start, true);
        var across = 1 - axis;
        Vector2 hold = default, place = default;
        hold[axis] = StartsLow(axis) ? 0 : 1;
        hold[across] = ShareOfAlignment(across) == 0.5f ? 0.5f : StartsLow(across) ? 0 : 1;
        var next = PaddingAt(across, low: true) - hold[across] * line.Size[across];
        for (var i = 0; i < line.Cells.Count; i++)
        {
            var item = line.Cells[StartsLow(across) ? i : line.Cells.Count - 1 - i];
            var (box, room) = (item.RectComponent, RoomOf(item));
            var size = box.ActualSize;
            var slack = Math.Max(line.Size[axis] - size[axis], 0) / 2;
            place[axis] = StartsLow(axis) ? start + slack : slack - start - line.Size[axis];
            place[across] = next + (room[across] - size[across]) / 2;
            next += room[across] + cellsSpacing[across];
            var anchor = new Vector2(hold.X, 1 - hold.Y);
            box.Place = new(anchor, anchor, new(0, 1));
            box.Position = new(place.X, -place.Y);
        }
    }

    /// <summary>0 is the left or the top.</summary>
    float ShareOfAlignment(int along) => along == 0 ? (int)contentAlignment % 3 / 2f : (int)contentAlignment / 3 / 2f;

    /// <summary>The content hangs where the list begins, or where it is aligned while it doesn't fill the view.</summary>
    void UpdateContentAnchors()
    {
        var hold = new Vector2(ShareOfAlignment(0), ShareOfAlignment(1));
        if (Extent >= View)
            hold[axis] = StartsLow(axis) ? 0 : 1;
        hold.Y = 1 - hold.Y;
        Content.Place = new(hold, hold, hold);
    }
}
