namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Items that help with something: what the player has as cards, and below them what he could buy. It is as high as they need
/// and scrolls where there is less room.
/// </summary>
public sealed class ConsumableList : Element
{
    const int Columns = 3;
    const float Gap = 7, ListGap = 8;

    readonly Scroller scroller;
    readonly ItemList<Consumable> owned;
    readonly ItemList<Consumable> offered;

    public ConsumableList()
    {
        Object.Add(new VerticalLayout());
        AddChildren(scroller = new Scroller
        {
            Shortest = OwnedItemCard.FullHeight,
            Children =
            [
                new VerticalLayout
                {
                    Spacing = ListGap,
                    Children =
                    [
                        owned = MakeList(OwnedItemCard.FullHeight, () => new OwnedItemCard { List = this }),
                        offered = MakeList(OfferedItemChip.FullHeight, () => new OfferedItemChip { List = this }),
                    ],
                },
            ],
        });
    }

    /// <summary>
    /// Leaves room for what lies behind it: two rows are seen, and that more follow. What can be bought right below them isn't cut off.
    /// </summary>
    public bool IsLow
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    public required Action<InventoryItemDefinition> UseClicked { get; init; }

    /// <summary>One of it shall be paid and used.</summary>
    public required Action<InventoryItemDefinition> BuyClicked { get; init; }

    /// <summary>The player goes to get gold.</summary>
    public required Action Close { get; init; }

    /// <param name="isMixed">Whether he has them or not makes no difference to how they are shown.</param>
    public void Load(IReadOnlyList<Consumable> items, bool isMixed = false)
    {
        owned.Items = [.. items.Where(item => isMixed || item.Quantity > 0)];
        offered.Items = [.. items.Where(item => !isMixed && item.Quantity <= 0)];
        (owned.Active, offered.Active) = (owned.Count > 0, offered.Count > 0);
        Fit();
    }

    void Fit()
    {
        const float two = OwnedItemCard.FullHeight * 2;
        var isFollowed = RowsOf(owned) == 2 && offered.Count > 0;
        scroller.Tallest = !IsLow ? float.PositiveInfinity
            : !isFollowed ? two * 1.1f
            : two + Gap + ListGap + OfferedItemChip.FullHeight * (RowsOf(offered) == 1 ? 1 : 1.5f);
    }

    static int RowsOf(ItemList<Consumable> list) => (list.Count + Columns - 1) / Columns;

    static ItemList<Consumable> MakeList(float height, Func<ConsumableInventoryItem> make) =>
        new(new GridLayout { Columns = Columns, Cell = new(0, height), Spacing = Gap })
        {
            KeyOf = item => item.Item.ItemKey,
            Rows = { { make, (row, item) => row.Load(item) } },
        };
}
