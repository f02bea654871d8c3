namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// What all lists have in common: they are given items, and show a row for each. Given new ones, a row whose item is still there
/// stays what it is: pressed, moving, half read.
/// </summary>
public abstract class ItemsPart<TItem> : Element
{
    IReadOnlyList<TItem> items = [];
    EmptyNote? empty;

    public RowKinds<TItem> Rows { get; } = [];

    /// <summary>By what an item is known again when its data has changed.</summary>
    public Func<TItem, object> KeyOf { get; init; } = static item => item!;

    /// <summary>A tap on a row, with what it shows then.</summary>
    public Action<TItem>? Tapped { get; init; }

    /// <summary>Stands there when there is nothing to show.</summary>
    public EmptyNote? Empty
    {
        get => empty;
        init
        {
            empty = value;
            if (value is null)
                return;
            value.Active = false;
            value.Place = Place.Fill;
            value.Object.SetParent(Object);
        }
    }

    public IReadOnlyList<TItem> Items
    {
        get => items;
        set
        {
            items = value;
            Refresh();
        }
    }

    /// <summary>Items for which it is false are left out.</summary>
    public Func<TItem, bool>? Filter
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>How many are shown.</summary>
    public int Count => Shown.Count;

    /// <summary>The items that pass the filter.</summary>
    protected IReadOnlyList<TItem> Shown { get; private set; } = [];

    public void Clear() => Items = [];

    /// <summary>Fills the rows anew from their items.</summary>
    public void Refresh()
    {
        Shown = Filter is { } passes ? [.. items.Where(passes)] : items;
        if (empty is not null)
            empty.Active = Count == 0;
        Show();
    }

    public abstract void ToTop();

    protected abstract void Show();

    /// <summary>Makes a row that can be tapped, if taps are wanted.</summary>
    protected ItemRow<TItem> MakeRow(RowKinds<TItem>.Kind kind)
    {
        var row = new ItemRow<TItem>(kind);
        if (Tapped is { } tapped)
            (row.Part.Object.Find<Button>() ?? row.Part.Object.Add(new RowButton())).Clicked = () => tapped(row.Item);
        return row;
    }
}

/// <summary>A row, and what it shows now.</summary>
public sealed class ItemRow<TItem>(RowKinds<TItem>.Kind kind)
{
    public Element Part { get; } = kind.Make();

    public TItem Item { get; private set; } = default!;

    public void Fill(TItem item)
    {
        Item = item;
        kind.Fill(Part, item);
    }
}

/// <summary>Makes a button of a row that is none.</summary>
sealed class RowButton : Button
{
    readonly Image light = new()
    {
        Place = Place.Fill,
        IsFree = true,
        Colour = Colour.White.Fade(0.12f),
        TakesPointer = false,
        Active = false,
    };

    public RowButton() => StateChanged = state => light.Active = state == ControlState.Pressed;

    protected override void Created()
    {
        Object.Add(new ButtonSFXController());
        light.Object.SetParent(Object);
    }
}
