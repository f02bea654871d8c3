namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A list that fills its place and scrolls, as fast with ten thousand items as with ten:
/// <code>
/// new ScrollList&lt;ChatLine&gt;(new VerticalLayout { Padding = 12, Spacing = 8 })
/// {
///     KeyOf = line => line.Id,
///     Rows =
///     {
///         { () => new OwnLine(), (row, line) => row.Load(line), line => line.IsMine },
///         { () => new OtherLine(), (row, line) => row.Load(line) },
///     },
///     Empty = new EmptyNote("chat", Phrase.Key("INFORMATION_EMPTY")),
/// };
/// ...
/// lines.Items = room.Lines;
/// </code>
/// Cards in columns stand in <c>new GridLayout { Columns = 3, Cell = new(0, 216) }</c>.
/// </summary>
public sealed class ScrollList<TItem> : ItemsPart<TItem>, ILateUpdated
{
    readonly InfinityScrollRect view;
    readonly Dictionary<SceneObject, ItemRow<TItem>> rows = [];
    readonly ToStartButton toStart;

    public ScrollList() : this(new VerticalLayout { Padding = 12, Spacing = 4 })
    {
    }

    /// <param name="arrangement">How the rows stand. Only those side by side scroll sideways, and without a bar.</param>
    public ScrollList(Layout arrangement) : this(
        arrangement is HorizontalLayout
            ? new InfinityHorizontalScrollRect(arrangement)
            : new InfinityVerticalScrollRect(arrangement) { Scrollbar = new ListBar() })
    {
    }

    /// <param name="view">For one that scrolls in a way of its own.</param>
    public ScrollList(InfinityScrollRect view)
    {
        Place = Place.Fill;
        this.view = view;
        view.Place = Place.Fill;
        view.interactedWithScroll = true;
        view.handler = new InfinityScrollHandlerDelegate { OnItemAddedEvent = Fill };
        AddChildren(
            view.IsHorizontal ? new ScrollForMoreArrowController(view) { Place = Place.Fill } : view,
            toStart = new ToStartButton(view) { Clicked = ToTop });
    }

    /// <summary>Moves on with what is new at its beginning when the player looks there; else it stays where it is.</summary>
    public bool StaysAtStart { get; init; } = true;

    /// <summary>Whether a button far down leads back; not where its first item isn't the beginning.</summary>
    public bool LeadsToStart { get; init; } = true;

    /// <summary>Where that button stands; else at the lower right.</summary>
    public Place WayBack
    {
        init => (toStart.Place, toStart.Position) = (value, new(0, 20));
    }

    /// <summary>Where it stands, to open it there again.</summary>
    public InfiniteScrollState State
    {
        get => view.GetScrollState();
        set
        {
            view.SetStartEnd(value);
            view.interactedWithScroll = true;
        }
    }

    /// <summary>To the newest item where the list begins with that.</summary>
    public override void ToTop() => view.RefillCells();

    public void LateUpdate()
    {
        if (LeadsToStart)
            toStart.Follow();
    }

    protected override void Show()
    {
        if (view.poolsDefinitions.Count == 0)
            view.poolsDefinitions = [.. Rows.Select(kind => new InfinityScrollPoolDefinition(kind.Name, () => Make(kind)))];
        var places = FindAgain();
        view.FollowItems(Count, cell => places.GetValueOrDefault(KeyOf(rows[cell.Object].Item), -1), StaysAtStart);
    }

    /// <summary>Where the items that have a row stand now.</summary>
    Dictionary<object, int> FindAgain()
    {
        var places = new Dictionary<object, int>();
        foreach (var cell in view.Cells)
            places[KeyOf(rows[cell.Object].Item)] = -1;
        var missing = places.Count;
        for (var i = 0; i < Count && missing > 0; i++)
        {
            var key = KeyOf(Shown[i]);
            if (places.TryGetValue(key, out var place) && place < 0)
            {
                places[key] = i;
                missing--;
            }
        }
        return places;
    }

    Element Make(RowKinds<TItem>.Kind kind)
    {
        var row = MakeRow(kind);
        rows.Add(row.Part.Object, row);
        return row.Part;
    }

    InfinityPoolObject Fill(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        var item = Shown[index];
        var cell = getObjectFromPool(Rows.For(item).Name);
        rows[cell.Object].Fill(item);
        return cell;
    }
}

/// <summary>The way back from far down a list.</summary>
sealed class ToStartButton : Button
{
    readonly InfinityScrollRect view;

    public ToStartButton(InfinityScrollRect view)
    {
        this.view = view;
        Name = "ToStart";
        Place = view.IsHorizontal ? Place.Left : Place.BottomRight;
        Position = view.IsHorizontal ? new(4, 0) : new(-20, 20);
        Size = new(52);
        Active = false;
        Object.Add(new Image(Plates.Card));
        AddChildren(new Sign(view.reverseDirection ? "down" : view.IsHorizontal ? "left" : "up", 30) { Colour = Palette.Amber });
    }

    /// <summary>There when more than a view full lies between here and there.</summary>
    public void Follow()
    {
        var (share, visible) = (view.Share, view.Visible);
        var axis = view.IsHorizontal ? 0 : 1;
        var passed = (view.reverseDirection ? 1 - share[axis] : share[axis]) * (1 - visible[axis]);
        Active = visible[axis] < 1 && passed > visible[axis];
    }
}

/// <summary>The narrow bar beside a list that shows how far it is scrolled, and can be dragged.</summary>
public sealed class ListBar : Slider
{
    public ListBar()
    {
        IsVertical = true;
        Place = Place.FillRight;
        Width = 12;
        Handle = new Image { Width = 4, Height = 60, Colour = Palette.Grey };
        AddChildren(new Image { Place = Place.Fill, Colour = Colour.Clear }, Handle);
    }
}
