namespace Kelvarn.Engine;
/// <summary>
/// A list of any length that has cells only for what can be seen, and a little beyond. It asks its <see cref="handler"/> for the
/// cell of an item when that comes near, and gives the cell back to its pool when the item has gone far enough.
/// </summary>
public abstract partial class InfinityScrollRect : ScrollView
{
    /// <summary>Only a handler whose cells have no size would ask for more.</summary>
    const int MostRowsAtOnce = 1000;

    /// <summary>The kind of cell for items that the handler has none for.</summary>
    static readonly InfinityScrollPoolDefinition blank = new("", () => new Holder());

    readonly int axis;
    readonly List<InfinityPoolObject> cells = [];
    readonly Dictionary<string, InfinityScrollPool> templatePool = [];
    readonly SceneObject parked = new("Parked") { Active = false };
    readonly Func<string, InfinityPoolObject> getItem;
    InfinityPoolObject? present;
    InfinityPoolObject? taken;
    bool isArranged;
    bool isFilling;

    private protected InfinityScrollRect(Layout content, int axis) : base(content)
    {
        this.axis = axis;
        parked.SetParent(Object);
        getItem = GetItem;
    }

    /// <summary>The kinds of cells.</summary>
    public IReadOnlyList<InfinityScrollPoolDefinition> poolsDefinitions { get; set; } = [];

    public InfinityScrollHandler? handler { get; set; }

    /// <summary>How many items there are; below 0 there is no end to them, nor a beginning.</summary>
    public int totalCount { get; set; }

    /// <summary>How far beyond the view a row is kept. It grows with the rows, so that none is taken away and brought back.</summary>
    public float threshold { get; set; } = 100;

    /// <summary>Begins with the last item, at the far end, and grows backwards: a chat.</summary>
    public bool reverseDirection
    {
        get => StartsAtEnd;
        init => StartsAtEnd = value;
    }

    /// <summary>The item in the first cell.</summary>
    public int itemTypeStart { get; private set; }

    /// <summary>The item after that in the last cell.</summary>
    public int itemTypeEnd { get; private set; }

    /// <summary>The player has moved it. Until then it doesn't look for anything before the item at which it was opened.</summary>
    public bool interactedWithScroll { get; set; }

    /// <summary>The cells in the order of their items.</summary>
    public IReadOnlyList<InfinityPoolObject> Cells => cells;

    /// <summary>Cells side by side in a row.</summary>
    public int contentConstraintCount => Math.Max(1, Content is not GridLayout grid ? 1
        : grid.Rows > 0 ? grid.Rows
        : axis == 0 ? grid.Columns
        : grid.ColumnsIn(Content.Width));

    /// <summary>How near the end of the content may come to the edge of the view before a row is added.</summary>
    protected abstract float Margin { get; }

    protected override bool Settles => interactedWithScroll || reverseDirection;

    float Extent => Content.Box.ActualSize[axis];

    float View => Box.ActualSize[axis];

    protected override void Touched() => interactedWithScroll = true;

    /// <summary>Adds and takes away rows at both ends until all is covered.</summary>
    protected override void Fill()
    {
        if (handler is null || isFilling || !Object.IsActive)
            return;
        if (!isArranged)
        {
            isArranged = true;
            Canvases.Current.Arrange();
        }
        if (View <= 0)
            return;
        isFilling = true;
        if (RowStart(itemTypeStart) != itemTypeStart)
            Show(cells.Count, RowStart(itemTypeStart));
        // What was added at an end is not taken away again at once, nor the other way round.
        var (start, end) = (0, 0);
        for (var rows = 0; rows < MostRowsAtOnce && UpdateItems(ref start, ref end); rows++) { }
        isFilling = false;
    }

    bool UpdateItems(ref int start, ref int end)
    {
        var after = Extent - View - Passed[axis];
        var atEnd = after < Margin ? end >= 0 && NewItemAtEnd() ? 1 : 0
            : after > threshold && end <= 0 && DeleteItemAtEnd() ? -1 : 0;
        var before = Passed[axis];
        var atStart = before < Margin ? start >= 0 && NewItemAtStart() ? 1 : 0
            : before > threshold && start <= 0 && DeleteItemAtStart() ? -1 : 0;
        (start, end) = (start + atStart, end + atEnd);
        return atStart != 0 || atEnd != 0;
    }

    /// <summary>Completes the last row, or adds one.</summary>
    bool NewItemAtEnd()
    {
        if (totalCount >= 0 && itemTypeEnd >= totalCount)
            return false;
        var (passed, extent, across) = (Passed[axis], Extent, contentConstraintCount);
        for (var missing = across - cells.Count % across; missing > 0 && !IsLast(itemTypeEnd); missing--)
            InstantiateNextItem(itemTypeEnd++, cells.Count);
        Remember(Extent - extent);
        Keep(axis, passed);
        return true;
    }

    bool NewItemAtStart()
    {
        var across = contentConstraintCount;
        if ((totalCount >= 0 && itemTypeStart - across < 0) || !Settles)
            return false;
        var (passed, extent) = (Passed[axis], Extent);
        for (var i = 0; i < across; i++)
            InstantiateNextItem(--itemTypeStart, 0);
        Remember(Extent - extent);
        Keep(axis, passed + Extent - extent);
        return true;
    }

    /// <summary>A short list keeps all its cells: none goes at the end while the first is there.</summary>
    bool DeleteItemAtEnd()
    {
        var across = contentConstraintCount;
        if (cells.Count == 0 || (totalCount >= 0 && itemTypeStart < across))
            return false;
        var passed = Passed[axis];
        do
        {
            ReturnObjectAndSendMessage(cells.Count - 1);
            itemTypeEnd--;
        }
        while (itemTypeEnd % across != 0 && cells.Count > 0);
        Keep(axis, passed);
        return true;
    }

    bool DeleteItemAtStart()
    {
        if (cells.Count == 0 || (totalCount >= 0 && itemTypeEnd >= totalCount))
            return false;
        var (passed, extent) = (Passed[axis], Extent);
        for (var left = contentConstraintCount; left > 0 && cells.Count > 0; left--)
        {
            ReturnObjectAndSendMessage(0);
            itemTypeStart++;
        }
        Keep(axis, passed + Extent - extent);
        return true;
    }

    bool IsLast(int end) => totalCount >= 0 && end >= totalCount;

    /// <summary>The first item of the row in which an item stands.</summary>
    int RowStart(int item)
    {
        var across = contentConstraintCount;
        return item - ((item % across + across) % across);
    }

    void Remember(float row)
    {
        if (row > threshold)
            threshold = row * 1.1f;
    }

    void InstantiateNextItem(int item, int place, InfinityPoolObject? shows = null)
    {
        (present, taken) = (shows, null);
        try
        {
            taken = handler!.OnItemAdded(getItem, item) ?? taken;
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] item {item} could not be shown on \"{Object}\"", error);
        }
        var cell = taken ?? GetItem(blank.poolName);
        if (shows is not null && cell != shows)
            Return(shows);
        cell.index = item;
        cells.Insert(place, cell);
        cell.Object.SetParent(Content.Object);
        if (Content.Object.Children[place] != cell.Object)
            cell.Object.SiblingIndex = place;
    }

    /// <summary>The cell that shows the item already, if it is of the right kind.</summary>
    InfinityPoolObject GetItem(string poolName) =>
        taken = present?.poolName == poolName ? present : PoolOf(poolName).GetObject();

    InfinityScrollPool PoolOf(string poolName)
    {
        if (!templatePool.TryGetValue(poolName, out var pool))
            templatePool[poolName] = pool = new InfinityScrollPool(Define(poolName), parked);
        return pool;
    }

    InfinityScrollPoolDefinition Define(string poolName) => poolName == blank.poolName
        ? blank
        : poolsDefinitions.FirstOrDefault(each => each.poolName == poolName)
            ?? throw new InvalidOperationException($"The list has no cells of the kind \"{poolName}\".");

    void ReturnObjectAndSendMessage(int place)
    {
        var cell = cells[place];
        cells.RemoveAt(place);
        Return(cell);
    }

    void Return(InfinityPoolObject cell)
    {
        try
        {
            handler?.OnItemRemoved(cell.Object);
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] item {cell.index} could not be taken away on \"{Object}\"", error);
        }
        PoolOf(cell.poolName).ReturnObject(cell);
    }
}

/// <summary>Items below each other, or in a grid with a number of columns.</summary>
public sealed class InfinityVerticalScrollRect : InfinityScrollRect
{
    public InfinityVerticalScrollRect(Layout? content = null) : base(content ?? new VerticalLayout(), 1)
    {
        if (content is GridLayout { Rows: > 0 })
            Log.Error("[LoopHorizontalList] unsupported GridLayoutGroup constraint");
    }

    protected override float Margin => 1;
}

/// <summary>Items side by side, or in a grid with a number of rows.</summary>
public sealed class InfinityHorizontalScrollRect : InfinityScrollRect
{
    public InfinityHorizontalScrollRect(Layout? content = null) : base(content ?? new HorizontalLayout(), 0)
    {
        (IsHorizontal, IsVertical) = (true, false);
        if (content is GridLayout { Rows: 0 })
            Log.Error("[LoopHorizontalList] unsupported GridLayoutGroup constraint");
    }

    protected override float Margin => 0;
}
