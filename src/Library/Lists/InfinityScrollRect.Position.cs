namespace XKCore;

using System.Numerics;

/// <summary>How a list is taken to a place, and tells where it stands.</summary>
public abstract partial class InfinityScrollRect
{
    InfiniteScrollState? state;

    public ScrollbarVisibility ScrollbarVisibility
    {
        init => KeepsScrollbar = value == ScrollbarVisibility.Permanent;
    }

    /// <summary>
    /// 0 with the left or the upper end in the view, 1 with the other. Lines that aren't there count as large as those that are.
    /// </summary>
    public override Vector2 Share
    {
        get
        {
            var share = Vector2.Zero;
            share[axis] = 0.5f;
            if (totalCount < 1 || lines.Count == 0)
                return share;
            var (passed, room) = (PassedStart + Each * (itemTypeStart / constraintCount), Each * LineCount - View);
            var way = room > 0 ? passed / room : passed > 0 ? 1 : 0;
            share[axis] = StartsLow(axis) ? way : 1 - way;
            return share;
        }
        set
        {
            if (totalCount < 1 || lines.Count == 0)
                return;
            var way = StartsLow(axis) ? value[axis] : 1 - value[axis];
            var passed = way * Math.Max(Each * LineCount - View, 0);
            var line = Math.Clamp((int)(passed / Each), 0, LineCount - 1);
            StopMovement();
            if (line * constraintCount < itemTypeStart || line * constraintCount >= itemTypeEnd)
                SetScrollState(new(line * constraintCount, passed - Each * line));
            else
                KeepStart(passed - Each * (itemTypeStart / constraintCount));
            Fill();
            Move(Inner(Content.Position));
        }
    }

    public override Vector2 Visible
    {
        get
        {
            var visible = Vector2.One;
            var pulled = MathF.Abs(Inner(Content.Position)[axis] - Content.Position[axis]);
            if (totalCount > 0 && lines.Count > 0)
                visible[axis] = Math.Clamp((View - pulled) / (Each * LineCount), 0, 1);
            return visible;
        }
    }

    private protected bool IsScrollingNeeded => Extent > View + 0.01f;

    /// <summary>How much room a line takes, about.</summary>
    float Each => Math.Max(Extent / lines.Count, 0.01f);

    int LineCount => (totalCount + constraintCount - 1) / constraintCount;

    /// <summary>It may be filled now.</summary>
    public void OnReady() => isReady = true;

    public void StopMovement() => Speed = Vector2.Zero;

    public void GoToCell(int index) => SetScrollState(new(index, 0));

    public void SetNormalizedPosition(float value, int alongAxis)
    {
        if (alongAxis == axis)
            Share = new(value);
    }

    /// <summary>Empties it, and it has no items any more unless they are without end.</summary>
    public void ClearCells()
    {
        totalCount = Math.Min(totalCount, 0);
        Empty(0);
    }

    /// <summary>What the items show has changed, not their order: fills those that are there anew.</summary>
    public void RefreshCells()
    {
        StopMovement();
        var index = itemTypeStart;
        foreach (var line in lines)
        {
            foreach (var item in line.Cells)
                InstantiateNextItem(index++, item);
            line.IsPlaced = false;
        }
        ResizeContent();
    }

    /// <summary>Lays all out anew now.</summary>
    public new void Layout()
    {
        needToLayout = false;
        var kept = state ?? GetScrollState();
        state = null;
        SetScrollState(kept);
    }

    public InfiniteScrollState GetScrollState() => new(itemTypeStart, Math.Max(PassedStart, 0));

    /// <summary>Goes where it stood. Where too few items are left for that, it shows the last ones.</summary>
    public void SetScrollState(InfiniteScrollState wanted)
    {
        if (totalCount == 0 || handler is null)
            return;
        var index = totalCount > 0 ? Math.Clamp(wanted.Index, 0, totalCount - 1) : Math.Max(wanted.Index, 0);
        var first = index / constraintCount * constraintCount;
        Empty(first);
        interactedWithScroll = true;
        Cover(FillAtEnd);
        var isFilled = Extent >= View;
        Cover(NewLineAtStart);
        var farthest = Math.Max(Extent - View, 0);
        var offset = !isFilled ? farthest : first == wanted.Index ? wanted.Offset : 0;
        KeepStart(IsEnd(itemTypeEnd) ? Math.Min(offset, farthest) : offset);
    }

    void Empty(int first)
    {
        StopMovement();
        while (lines.Count > 0)
            RemoveLine(0);
        itemTypeStart = itemTypeEnd = first;
        ResizeContent();
    }
}
