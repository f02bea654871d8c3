namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Children in rows of equal cells, filled from the upper left; in columns when it has a number of rows.</summary>
public sealed class GridLayout : Layout
{
    Vector2 cell = new(100);
    int columns;
    int rows;

    /// <summary>Size of a cell. With a width of 0 the columns share the width there is.</summary>
    public Vector2 Cell
    {
        get => cell;
        set { if (cell != value) { cell = value; Box.MarkContent(); } }
    }

    /// <summary>0 puts as many side by side as fit.</summary>
    public int Columns
    {
        get => columns;
        set { if (columns != value) { columns = value; Box.MarkContent(); } }
    }

    /// <summary>Without a width of their own, cells share the room: as many side by side as are at least so wide.</summary>
    public float Narrowest { get; init; }

    /// <summary>Fills downwards, with so many in each column. A cell height of 0 shares the height there is.</summary>
    public int Rows
    {
        get => rows;
        set { if (rows != value) { rows = value; Box.MarkContent(); } }
    }

    /// <summary>Between rows, where that is not <see cref="Layout.Spacing"/>.</summary>
    public float? RowSpacing { get; init; }

    public override Extents MeasureWidth()
    {
        var count = rows > 0 ? (Count() + rows - 1) / rows : columns > 0 ? columns : Math.Max(Count(), 1);
        if (rows > 0)
            return new(count == 0 ? Padding.Size.X : count * (cell.X + Spacing) - Spacing + Padding.Size.X);
        var around = Padding.Size.X + Spacing * (count - 1);
        return new(columns > 0 ? cell.X * columns + around : cell.X + Padding.Size.X, cell.X * count + around);
    }

    public override Extents MeasureHeight(float width)
    {
        var across = ColumnsIn(width);
        var down = rows > 0 ? rows : (Count() + across - 1) / across;
        return new(down == 0 ? Padding.Size.Y : down * (cell.Y + Gap) - Gap + Padding.Size.Y);
    }

    public override void Arrange()
    {
        if (rows > 0)
        {
            ArrangeDown();
            return;
        }
        var width = Box.ActualSize.X;
        var across = ColumnsIn(width);
        var room = width - Padding.Size.X;
        var size = cell.X > 0 ? cell : new((room - Spacing * (across - 1)) / across, cell.Y);
        var spare = room - (size.X + Spacing) * Math.Min(across, Math.Max(Count(), 1)) + Spacing;
        var left = Padding.Left + Math.Max(spare, 0) * Align.Share().X;
        var index = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var (row, column) = Math.DivRem(index++, across);
            box.Arrange(new(left + column * (size.X + Spacing), Padding.Top + row * (size.Y + Gap)), size);
        }
    }

    void ArrangeDown()
    {
        var height = (Box.ActualSize.Y - Padding.Size.Y - Gap * (rows - 1)) / rows;
        var size = cell.Y > 0 ? cell : new(cell.X, height);
        var index = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is not { TakesRoom: true } box)
                continue;
            var (column, row) = Math.DivRem(index++, rows);
            box.Arrange(new(Padding.Left + column * (size.X + Spacing), Padding.Top + row * (size.Y + Gap)), size);
        }
    }

    float Gap => RowSpacing ?? Spacing;

    /// <summary>How many lie side by side in a layout of this width.</summary>
    internal int ColumnsIn(float width) => columns > 0 ? columns
        : Math.Max(cell.X, Narrowest) is > 0 and var least
            ? Math.Max(1, (int)((width - Padding.Size.X + Spacing + 0.01f) / (least + Spacing)))
            : 1;

    int Count()
    {
        var count = 0;
        foreach (var child in Object.ChildSpan)
        {
            if (child.Box is { TakesRoom: true })
                count++;
        }
        return count;
    }
}
