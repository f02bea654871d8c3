namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// Some rows that stand in a screen, as high as all of them together:
/// <code>
/// costs = new ItemList&lt;InventoryItem&gt;
/// {
///     KeyOf = item => item.ItemName,
///     Rows = { { () => new CostElement(), (row, item) => row.Load(item, 1) } },
///     Tapped = item => GoToSource(item),
/// };
/// ...
/// costs.Items = level.GetCostUpgrade();
/// </code>
/// </summary>
public sealed class ItemList<TItem> : ItemsPart<TItem>
{
    readonly Layout container;
    readonly ReusableList<RowKey, ItemRow<TItem>> rows;

    /// <param name="arrangement">How the rows stand: below each other, unless it says otherwise.</param>
    public ItemList(Layout? arrangement = null)
    {
        Object.Add(new VerticalLayout());
        container = arrangement ?? new VerticalLayout();
        container.Object.SetParent(Object);
        rows = new(Create, row => row.Part.Object.Destroy());
    }

    public override void ToTop()
    {
        if (Object.FindAbove<ScrollView>() is { } view)
            view.Share = default;
    }

    protected override void Show()
    {
        var wanted = new Dictionary<RowKey, TItem>(Count);
        foreach (var item in Shown)
        {
            var key = new RowKey(Rows.For(item), KeyOf(item), 0);
            while (!wanted.TryAdd(key, item))
                key = key with { Nth = key.Nth + 1 };
        }
        rows.UpdateList([.. wanted.Keys], (key, row) => row.Fill(wanted[key]));
        var place = 0;
        foreach (var key in wanted.Keys)
        {
            var row = rows.Items[key].Part.Object;
            if (container.Object.Children[place] != row)
                row.SiblingIndex = place;
            place++;
        }
    }

    ItemRow<TItem> Create(RowKey key)
    {
        var row = MakeRow(key.Kind);
        container.AddChildren(row.Part);
        return row;
    }

    /// <param name="Nth">Tells equal items apart.</param>
    readonly record struct RowKey(RowKinds<TItem>.Kind Kind, object Key, int Nth);
}
