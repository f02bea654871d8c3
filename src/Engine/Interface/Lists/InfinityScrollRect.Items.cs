namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Where a list stood, so that it can be opened there again.</summary>
/// <param name="Index">Its first item.</param>
/// <param name="Offset">How far it was scrolled from there.</param>
public sealed record InfiniteScrollState(int Index, float Offset);

/// <summary>What screens ask of the list when they open and when its items change.</summary>
public abstract partial class InfinityScrollRect
{
    readonly List<InfinityPoolObject?> arranged = [];

    /// <summary>Measured by the rows that there are now, as the others have no size yet.</summary>
    public override Vector2 Share
    {
        get
        {
            var share = Vector2.Zero;
            if (totalCount < 1 || cells.Count == 0)
                return new(0.5f);
            var each = Extent / cells.Count;
            var (passed, room) = (Passed[axis] + each * itemTypeStart, each * totalCount - View);
            share[axis] = room > 0 ? passed / room : passed < 0 ? 1 : 0;
            return share;
        }
        set
        {
            if (totalCount <= 0 || cells.Count == 0)
                return;
            var each = Extent / cells.Count;
            var passed = value[axis] * Math.Max(each * totalCount - View, 0);
            var first = Math.Clamp(RowStart((int)(passed / each)), 0, totalCount - 1);
            (Speed, interactedWithScroll) = (Vector2.Zero, true);
            if (first < itemTypeStart || first >= itemTypeEnd)
                Show(cells.Count, first);
            Keep(axis, passed - each * itemTypeStart);
            Fill();
            Move(Inner(Content.Position));
        }
    }

    public override Vector2 Visible
    {
        get
        {
            var visible = Vector2.One;
            if (totalCount > 0 && Extent > 0)
                visible[axis] = Math.Clamp(View / Extent * cells.Count / totalCount, 0, 1);
            return visible;
        }
    }

    public void ClearCells()
    {
        totalCount = 0;
        Show(0, 0);
    }

    /// <summary>Opens the list at an item; counted from the last one when it begins there.</summary>
    public void RefillCells(int startIdx = 0)
    {
        Speed = Vector2.Zero;
        var first = reverseDirection ? Math.Max(totalCount - startIdx, 0) : startIdx;
        Show(cells.Count, RowStart(first));
        // A list that begins at its end shows the whole last row, however few stand in it.
        while (itemTypeEnd < first && !IsLast(itemTypeEnd))
            InstantiateNextItem(itemTypeEnd++, cells.Count);
        MoveToStart();
    }

    /// <summary>The items' data has changed, not their order: fills the cells anew where they are.</summary>
    public void RefreshCells()
    {
        if (IsLast(itemTypeStart))
            RefillCells();
        else
            Show(cells.Count, itemTypeStart);
    }

    /// <summary>Gives all cells back, so that they are chosen anew.</summary>
    public void RefillVisibleCells()
    {
        Speed = Vector2.Zero;
        Show(0, itemTypeStart);
    }

    /// <summary>
    /// Items have come, gone and changed places. Each cell goes along with its item and keeps what happens in it, and what the
    /// player looks at stays in its place. A list that stands at its beginning stays there, so that he sees what is new.
    /// </summary>
    /// <param name="indexNow">Where the item of a cell is now; -1 when it has gone.</param>
    /// <param name="staysAtStart">False keeps it in its place there too.</param>
    public void FollowItems(int count, Func<InfinityPoolObject, int> indexNow, bool staysAtStart = true)
    {
        if (cells.Count == 0 || count <= 0)
        {
            totalCount = count;
            RefillCells();
            return;
        }
        Content.Box.Rebuild();
        var passed = Passed[axis];
        // Nothing moves away under a finger. A list that doesn't fill its view yet has no other place than its beginning.
        var isAtStart = (staysAtStart || Extent < View) && Pointers.Current.PressedCount == 0 && (reverseDirection
            ? itemTypeEnd >= totalCount && Extent - View - passed < 1
            : itemTypeStart == 0 && passed < 1);
        var looked = isAtStart ? null : cells.Find(cell => EndOf(cell) > passed && indexNow(cell) >= 0);
        var was = looked is null ? 0 : StartOf(looked);
        var first = looked is not null ? indexNow(looked) - cells.IndexOf(looked)
            : !isAtStart ? itemTypeStart
            : reverseDirection ? count : 0;
        first = RowStart(Math.Clamp(first, 0, Math.Max(count - cells.Count, 0)));
        totalCount = count;
        for (var left = Math.Min(cells.Count, count - first); left > 0; left--)
            arranged.Add(null);
        foreach (var cell in cells)
        {
            var place = indexNow(cell) - first;
            if (place >= 0 && place < arranged.Count)
                arranged[place] = cell;
        }
        ShowArranged(first);
        Content.Box.Rebuild();
        if (isAtStart)
            MoveToStart();
        else if (looked is not null)
            Keep(axis, passed + StartOf(looked) - was);
        Fill();
    }

    /// <summary>These items are gone from the list.</summary>
    public void ClearAndRefillCellsFromIndex(IReadOnlyCollection<int> deletedIndexes) => FollowItems(
        totalCount - deletedIndexes.Count,
        cell => deletedIndexes.Contains(cell.index) ? -1 : cell.index - deletedIndexes.Count(deleted => deleted < cell.index));

    public InfiniteScrollState GetScrollState() => new(itemTypeStart, Content.Position[axis]);

    /// <summary>Goes back to where the list stood. If it has become too short for that, it begins anew.</summary>
    public void SetStartEnd(InfiniteScrollState state)
    {
        interactedWithScroll = false;
        if (IsLast(state.Index))
        {
            RefillCells();
            return;
        }
        Show(cells.Count, RowStart(state.Index));
        MoveToStart(state.Offset);
    }

    void MoveToStart(float offset = 0)
    {
        var by = Vector2.Zero;
        by[axis] = offset - Content.Position[axis];
        Shift(by);
    }

    float StartOf(InfinityPoolObject cell)
    {
        var box = cell.Object.Box!;
        return axis == 0
            ? box.Position.X - box.Pivot.X * box.ActualSize.X
            : -box.Position.Y - (1 - box.Pivot.Y) * box.ActualSize.Y;
    }

    float EndOf(InfinityPoolObject cell) => StartOf(cell) + cell.Object.Box!.ActualSize[axis];

    /// <summary>Shows the items from one on in the first cells that there are, and gives back those that are left.</summary>
    void Show(int count, int first)
    {
        for (var i = 0; i < count && !IsLast(first + i); i++)
            arranged.Add(cells[i]);
        ShowArranged(first);
    }

    /// <summary>Shows the items from one on, each in the cell that was chosen for it or in a new one.</summary>
    void ShowArranged(int first)
    {
        for (var i = cells.Count - 1; i >= 0; i--)
        {
            if (!arranged.Contains(cells[i]))
                ReturnObjectAndSendMessage(i);
        }
        cells.Clear();
        itemTypeStart = itemTypeEnd = first;
        foreach (var cell in arranged)
            InstantiateNextItem(itemTypeEnd++, cells.Count, cell);
        arranged.Clear();
    }
}
