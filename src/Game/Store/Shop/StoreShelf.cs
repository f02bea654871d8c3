namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The goods of a shop, three side by side.</summary>
public sealed class StoreShelf : Element
{
    readonly ScrollList<StoreOffer> list;

    /// <param name="makeCell">A place for one of them.</param>
    public StoreShelf(Func<GenericStoreItemController> makeCell)
    {
        Place = Place.Fill;
        AddChildren(list = new ScrollList<StoreOffer>(
            new GridLayout { Columns = 3, Cell = new(0, GenericStoreItemController.FullHeight), Spacing = 8, Padding = 12 })
        {
            KeyOf = offer => offer.Bundle.Id,
            Rows = { { makeCell, (cell, offer) => cell.Load(offer) } },
            Empty = new EmptyNote("store", Phrase.Key("STORE_SHELF_EMPTY")),
        });
    }

    public IReadOnlyList<StoreOffer> Items
    {
        set => list.Items = value;
    }

    /// <summary>Before the goods of another shop are shown: they begin at the top.</summary>
    public void Clear() => list.Clear();
}
