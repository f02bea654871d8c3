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
                    Spacing = 8,
                    Children =
                    [
                        owned = MakeList(OwnedItemCard.FullHeight, () => new OwnedItemCard { List = this }),
                        offered = MakeList(OfferedItemChip.FullHeight, () => new OfferedItemChip { List = this }),
                    ],
                },
            ],
        });
    }

    /// <summary>Leaves room for what lies behind it: two rows are seen, and that more follow.</summary>
    public bool IsLow
    {
        set => scroller.Tallest = value ? OwnedItemCard.FullHeight * 2.2f : float.PositiveInfinity;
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
    }

    static ItemList<Consumable> MakeList(float height, Func<ConsumableInventoryItem> make) =>
        new(new GridLayout { Columns = Columns, Cell = new(0, height), Spacing = 7 })
        {
            KeyOf = item => item.Item.ItemKey,
            Rows = { { make, (row, item) => row.Load(item) } },
        };
}
