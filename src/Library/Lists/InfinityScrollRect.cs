namespace XKCore;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// A list of any length that only has the items near its view, in lines of one or more. It knows the room of each item and puts
/// them there itself. Its <see cref="handler"/> takes them from their pools and fills them.
/// </summary>
public abstract partial class InfinityScrollRect : ScrollView
{
    /// <summary>Only items without a size would ask for more.</summary>
    const int MostStepsAtOnce = 1000;

    /// <summary>How near the end of the content may come to that of the view before a line is added.</summary>
    const float Margin = 1;

    /// <summary>How many times its own extent a line is kept beyond the view, so that it isn't taken away and brought back.</summary>
    const float KeptBeyond = 1.1f;

    readonly Dictionary<string, InfinityScrollPool> prefabPool = [];
    readonly Func<string, InfinityPoolObject> getObjectFromPool;
    readonly List<ContentLine> lines = [];
    readonly Stack<ContentLine> spareLines = new();
    InfinityPoolObject? present;
    InfinityPoolObject? taken;
    float minThreshold;
    float maxThreshold;
    bool isFilling;

    private protected InfinityScrollRect(int axis) : base(new VerticalLayout { Enabled = false })
    {
        this.axis = axis;
        getObjectFromPool = name => taken = present ?? GetItemFromPool(name);
    }

    /// <summary>The kinds of items.</summary>
    public IReadOnlyList<InfinityScrollPoolDefinition> poolsDefinitions { get; init; } = [];

    public InfinityScrollHandler? handler { get; set; }

    /// <summary>The part of it in which its items are seen: all of it without one.</summary>
    public Element? viewRect
    {
        get;
        set
        {
            field = value;
            if (value is { Object.Parent: null })
                value.Object.SetParent(Object);
            SeeThrough(value ?? this);
            needToLayout = true;
        }
    }

    /// <summary>How hard it is to pull it past its ends.</summary>
    public float rubberDeltaCoef
    {
        get => RubberStiffness;
        init => RubberStiffness = value;
    }

    /// <summary>False until its owner wants it to be filled, and says so with <see cref="OnReady"/>.</summary>
    public bool isReady { get; set; } = true;

    /// <summary>Until then it doesn't run on or spring back, and shows nothing before the item at which it was opened.</summary>
    public bool interactedWithScroll { get; set; } = true;

    /// <summary>The item that stands first in it.</summary>
    public int itemTypeStart { get; private set; }

    /// <summary>The one after the last.</summary>
    public int itemTypeEnd { get; private set; }

    public IReadOnlyDictionary<string, InfinityScrollPool> PrefabPool => prefabPool;

    /// <summary>What it shows now, in order.</summary>
    public IEnumerable<InfinityPoolObject> Items => lines.SelectMany(line => line.Cells);

    /// <summary>How far the view's start lies behind that of the content.</summary>
    float PassedStart => StartsLow(axis) ? Passed[axis] : Extent - View - Passed[axis];

    float PassedEnd => Extent - View - PassedStart;

    float Extent => Content.Box.ActualSize[axis];

    float View => Frame.ActualSize[axis];

    protected override bool Settles => interactedWithScroll;

    /// <summary>Where it only hasn't made its lines yet is no end.</summary>
    protected override bool WheelLeadsBeyond => MovementType == MovementType.Elastic
        && (PassedStart < 0 ? itemTypeStart == 0 : PassedEnd >= 0 || IsEnd(itemTypeEnd));

    protected override void Touched() => interactedWithScroll = true;

    protected override void Created()
    {
        foreach (var (prefab, poolName, count) in poolsDefinitions)
            prefabPool.Add(poolName, new(poolName, prefab, Content.Object, count, InfinityScrollPoolExpansionType.One));
        ResizeContent();
    }

    /// <summary>Adds and takes away lines at both ends until all is covered.</summary>
    protected override void Fill()
    {
        if (handler is null || !isReady || isFilling || !Object.IsActive || View <= 0)
            return;
        isFilling = true;
        CalculateConstraintCount();
        if (needToLayout)
            Layout();
        if (totalCount >= 0 && totalCount < itemTypeEnd)
            DeleteExcessItemsAtEnd();
        // What was added at an end is not taken away again at once, nor the other way round.
        var (start, end) = (0, 0);
        for (var steps = 0; steps < MostStepsAtOnce && UpdateItems(ref start, ref end); steps++) { }
        UpdateContentAnchors();
        isFilling = false;
    }

    bool UpdateItems(ref int start, ref int end)
    {
        var isOpen = PassedEnd < Margin || (lines.Count > 0 && lines[^1].Cells.Count < constraintCount && !IsEnd(itemTypeEnd));
        var atEnd = isOpen ? end >= 0 && FillAtEnd() ? 1 : 0
            : PassedEnd > KeptBeyond * maxThreshold && end <= 0 && DeleteLineAtEnd() ? -1 : 0;
        var atStart = PassedStart < Margin ? start >= 0 && NewLineAtStart() ? 1 : 0
            : PassedStart > KeptBeyond * minThreshold && start <= 0 && DeleteLineAtStart() ? -1 : 0;
        (start, end) = (start + atStart, end + atEnd);
        return atStart != 0 || atEnd != 0;
    }

    bool IsEnd(int item) => totalCount >= 0 && item >= totalCount;

    /// <summary>Completes the last line, or adds one.</summary>
    bool FillAtEnd()
    {
        if (IsEnd(itemTypeEnd))
            return false;
        if (lines.Count == 0 || lines[^1].Cells.Count >= constraintCount)
            AddLine(lines.Count);
        while (lines[^1].Cells.Count < constraintCount && !IsEnd(itemTypeEnd))
            lines[^1].Cells.Add(InstantiateNextItem(itemTypeEnd++));
        lines[^1].IsPlaced = false;
        ResizeContent();
        return true;
    }

    /// <summary>Adds a line before the others, which stay where they are on the screen.</summary>
    bool NewLineAtStart()
    {
        if (itemTypeStart == 0 || !interactedWithScroll)
            return false;
        var (passed, extent) = (PassedStart, Extent);
        AddLine(0);
        do
            lines[0].Cells.Insert(0, InstantiateNextItem(--itemTypeStart));
        while (itemTypeStart % constraintCount != 0);
        ResizeContent();
        KeepStart(passed + Extent - extent);
        return true;
    }

    /// <summary>A list that shows its last item keeps all before it that it has.</summary>
    bool DeleteLineAtStart()
    {
        if (lines.Count < 2 || IsEnd(itemTypeEnd))
            return false;
        var (passed, extent) = (PassedStart, Extent);
        itemTypeStart += lines[0].Cells.Count;
        RemoveLine(0);
        ResizeContent();
        KeepStart(passed + Extent - extent);
        return true;
    }

    /// <summary>A list that shows its first item keeps all after it that it has.</summary>
    bool DeleteLineAtEnd()
    {
        if (lines.Count < 2 || (totalCount >= 0 && itemTypeStart == 0))
            return false;
        var passed = PassedStart;
        itemTypeEnd -= lines[^1].Cells.Count;
        RemoveLine(lines.Count - 1);
        ResizeContent();
        KeepStart(passed);
        return true;
    }

    /// <summary>There are fewer items than it shows.</summary>
    void DeleteExcessItemsAtEnd()
    {
        if (totalCount == 0)
        {
            ClearCells();
            return;
        }
        while (itemTypeEnd > totalCount && lines.Count > 0)
        {
            var line = lines[^1];
            ReturnObjectAndSendMessage(line.Cells[^1]);
            line.Cells.RemoveAt(line.Cells.Count - 1);
            line.IsPlaced = false;
            itemTypeEnd--;
            if (line.Cells.Count == 0)
                RemoveLine(lines.Count - 1);
        }
        (itemTypeStart, itemTypeEnd) = (Math.Min(itemTypeStart, totalCount), totalCount);
        ResizeContent();
        interactedWithScroll = true;
        Cover(NewLineAtStart);
    }

    /// <summary>Adds lines until there are enough for the view.</summary>
    void Cover(Func<bool> addLine)
    {
        for (var steps = 0; steps < MostStepsAtOnce && Extent < View && addLine(); steps++) { }
    }

    void KeepStart(float passed) => Keep(axis, StartsLow(axis) ? passed : Extent - View - passed);

    void AddLine(int place) => lines.Insert(place, spareLines.Count > 0 ? spareLines.Pop() : new ContentLine());

    void RemoveLine(int place)
    {
        var line = lines[place];
        lines.RemoveAt(place);
        foreach (var item in line.Cells)
            ReturnObjectAndSendMessage(item);
        line.Cells.Clear();
        line.IsPlaced = false;
        spareLines.Push(line);
    }

    /// <param name="shows">Shows the item already, and is only to be filled anew.</param>
    InfinityPoolObject InstantiateNextItem(int itemIndex, InfinityPoolObject? shows = null)
    {
        (present, taken) = (shows, null);
        try
        {
            taken = handler!.OnItemAdded(getObjectFromPool, itemIndex) ?? taken;
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] item {itemIndex} could not be shown on \"{Object}\"", error);
        }
        // One that nobody knows leaves its room empty.
        var item = taken ?? shows ?? GetItemFromPool("");
        item.Index = itemIndex;
        if (cellSizeMode == CellSizeModes.StretchPrefabToCell)
            (item.RectComponent.Width, item.RectComponent.Height) = (cellSize.X, cellSize.Y);
        item.IsShown = true;
        return item;
    }

    InfinityPoolObject GetItemFromPool(string poolName)
    {
        if (poolName.Length == 0 && !prefabPool.ContainsKey(""))
            prefabPool.Add("", new("", () => new InfinityPoolObject(), Content.Object, 0, InfinityScrollPoolExpansionType.One));
        return prefabPool.TryGetValue(poolName, out var pool)
            ? pool.GetObject()
            : throw new InvalidOperationException($"The list has no items of the kind \"{poolName}\".");
    }

    void ReturnObjectAndSendMessage(InfinityPoolObject item)
    {
        item.IsShown = false;
        try
        {
            handler?.OnItemRemoved(item);
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] item {item.Index} could not be taken away on \"{Object}\"", error);
        }
        prefabPool[item.PoolName].ReturnObject(item);
    }

    /// <summary>Items beside each other, across the way in which the list is scrolled.</summary>
    sealed class ContentLine
    {
        public List<InfinityPoolObject> Cells { get; } = [];

        public Vector2 Size { get; set; }

        /// <summary>How far from the start of the content it stands.</summary>
        public float Start { get; set; }

        /// <summary>Its items are where they belong.</summary>
        public bool IsPlaced { get; set; }
    }
}

/// <summary>Items below each other, or lines of some side by side.</summary>
public sealed class InfinityVerticalScrollRect() : InfinityScrollRect(1)
{
    public float VerticalNormalizedPosition => Share.Y;

    public bool IsVerticalScrollingNeeded => IsScrollingNeeded;

    public void SetVerticalNormalizedPosition(float value) => Share = new(0, value);
}

/// <summary>Items side by side, or columns of some below each other.</summary>
public sealed class InfinityHorizontalScrollRect : InfinityScrollRect
{
    public InfinityHorizontalScrollRect() : base(0) => (IsHorizontal, IsVertical) = (true, false);

    public float HorizontalNormalizedPosition => Share.X;

    public bool IsHorizontalScrollingNeeded => IsScrollingNeeded;

    public void SetHorizontalNormalizedPosition(float value) => Share = new(value, 0);
}
