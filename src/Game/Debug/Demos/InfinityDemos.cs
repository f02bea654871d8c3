/*
 * Shows lists that build rows only as they are wanted, by way of pools of row templates. A button
 * makes a new list through List or Grid, both of which use Fill to set its handler, count and
 * pools; Show then swaps it in and refills it. From then on the list calls OnItemAdded on its
 * handler, which takes a row from a named pool and usually loads it for the index. The popup at
 * the end shows the picture list outside this page.
 */
namespace Kelvarn.Debug;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Endless lists: of equal rows, of rows of two sizes, of cards, and with pictures that are loaded as they come.</summary>
sealed class InfinityDemos : VerticalLayout
{
    const int Count = 1000;

    /// <summary>
    /// Holds the one list on show; Show empties it before putting in the next.
    /// </summary>
    readonly Holder shown = new() { Grow = new(0, 1) };

    public InfinityDemos()
    {
        (Place, Padding, Spacing) = (Place.Fill, 12, 8);
        AddChildren(
            new HorizontalLayout
            {
                Spacing = 8,
                Children =
                [
                    Opener("Simple", () => List(new SimpleInfinityDemoController())),
                    Opener("Sizes", () => List(new VariableSizeInfinityDemoController())),
                    Opener("Grid", Grid),
                    Opener("Sprites", () => List(new CMSInfinityDemoController(), CMSInfinityDemoController.Count)),
                    Opener("Popup", () => PopupSystem.Instance.ShowCustomPopup(new CMSInfinityDemoPopupController())),
                ],
            },
            shown);
    }

    protected override void Started() => Show(List(new SimpleInfinityDemoController()));

    /// <summary>
    /// Also used by the popup, which is why it is open to other classes. The count defaults to 1000
    /// rows; the picture list passes its own 100.
    /// </summary>
    public static InfinityScrollRect List(InfinityScrollHandler handler, int count = Count) =>
        Fill(new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 4 }), handler, count);

    static InfinityScrollRect Grid()
    {
        var grid = Fill(
            new InfinityVerticalScrollRect(new GridLayout { Columns = 3, Cell = new(0, 120), Spacing = 8 }),
            new GridInfinityDemoController(), Count);
        // Runs before the list is refilled, because Grid is evaluated first and its result is then
        // given to Show.
        grid.SetStartEnd(new InfiniteScrollState(18, 100));
        return grid;
    }

    /// <summary>
    /// Sets up what a list needs before RefillCells: who fills the rows, how many there are, and
    /// how each pool makes a new one.
    /// </summary>
    static InfinityScrollRect Fill(InfinityScrollRect list, InfinityScrollHandler handler, int count)
    {
        list.Place = Place.Fill;
        list.Object.Add(handler);
        (list.handler, list.totalCount) = (handler, count);
        // Handlers ask for rows by these names, so a name used in OnItemAdded needs its entry
        // here. The number is the height of the row.
        list.poolsDefinitions =
        [
            new("item", () => new InfinityDemoItemController(56)), new("normal", () => new InfinityDemoItemController(96)),
            new("simple", () => new InfinityDemoItemController(44)), new("slots", () => new InfinityDemoItemController(56, "Slot")),
        ];
        return list;
    }

    /// <summary>
    /// Takes a maker instead of a finished list, so each click gets a fresh one. The inner lambda
    /// returns nothing and therefore binds to the overload with Action, not back to this one.
    /// </summary>
    ActionButton Opener(string name, Func<InfinityScrollRect> make) => Opener(name, () => Show(make()));

    static ActionButton Opener(string name, Action clicked) =>
        new(Tone.Grey) { Name = name, Label = name, Clicked = clicked, Grow = new(1, 0) };

    void Show(InfinityScrollRect list)
    {
        // Works on a copy, so the loop does not depend on Children staying unchanged while its
        // entries are destroyed.
        foreach (var old in shown.Object.Children.ToArray())
            old.Destroy();
        shown.AddChildren(list);
        // Comes after the list has been added to the holder, and begins at the list's own
        // itemTypeStart instead of a fixed 0.
        list.RefillCells(list.itemTypeStart);
    }
}

sealed class InfinityDemoItemController : Element
{
    readonly Image image = new() { Place = Place.Left, Size = new(40), Position = new(8, 0), KeepsProportions = true };
    readonly Label text = new() { Inset = new(60, 0, 8, 0) };

    /// <param name="caption">Stands there until it is filled.</param>
    public InfinityDemoItemController(float height, string caption = "")
    {
        text.Value = caption;
        Height = height;
        Object.Add(new Image(Plates.Row));
        AddChildren(image, text);
    }

    /// <summary>
    /// Sets both caption and colour, so a row used before for another index keeps neither. The
    /// colours run through once in 50 rows: row 25 is cyan, and from row 50 on all are red because
    /// the share is clamped.
    /// </summary>
    public void Load(int index) => (text.Value, image.Colour) = ($"Cell {index}", Rainbow(index / 50f));

    /// <summary>The text stands there at once; the picture is the one that was wished for last.</summary>
    public void Load(string item, int index)
    {
        // Joins id and index without a space, as in "gold5".
        text.Value = $"{item}{index}";
        image.Load(AssetLoadMethod.AsyncLoad, (id, show) => InventoryAsset.GetInventoryItemSprite(item, id, show));
    }

    /// <summary>Once around all colours, from red to red.</summary>
    static Colour Rainbow(float share)
    {
        // Spreads the share over six stretches of colour. A share of 0.25 gives 1.5: stretch 1,
        // half way through, so up and down are both 127 and the colour is (127, 255, 0).
        var hue = Math.Clamp(share, 0, 1) * 6;
        var (up, down) = ((byte)(hue % 1 * 255), (byte)(255 - hue % 1 * 255));
        // A share of 1 gives exactly 6, which the remainder brings back to stretch 0 and so to
        // red.
        return ((int)hue % 6) switch
        {
            0 => new(255, up, 0),
            1 => new(down, 255, 0),
            2 => new(0, 255, up),
            3 => new(0, down, 255),
            4 => new(up, 0, 255),
            _ => new(255, 0, down),
        };
    }
}

sealed class SimpleInfinityDemoController : InfinityScrollHandler
{
    public override InfinityPoolObject OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        var row = getObjectFromPool("item");
        row.Object.Find<InfinityDemoItemController>()!.Load(index);
        return row;
    }
}

sealed class VariableSizeInfinityDemoController : InfinityScrollHandler
{
    static readonly string[] items = ["normal", "simple"];

    public override InfinityPoolObject OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        // Draws the height, 96 or 44, anew on each call and remembers nothing, so the same index
        // may come back in another size.
        var row = getObjectFromPool(items[Random.Shared.Next(items.Length)]);
        row.Object.Find<InfinityDemoItemController>()!.Load(index);
        return row;
    }
}

/// <summary>Its cells keep the look of their template, unless there is only one kind of them.</summary>
sealed class GridInfinityDemoController : InfinityScrollHandler
{
    static readonly string[] items = ["slots", "test"];

    public override InfinityPoolObject OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        // The "slots" pool makes its rows with the caption "Slot", which is what an unfilled cell
        // shows.
        var cell = getObjectFromPool(items[0]);
        if (items[0] == items[1])
            cell.Object.Find<InfinityDemoItemController>()!.Load(index);
        return cell;
    }
}

sealed class CMSInfinityDemoController : InfinityScrollHandler
{
    public const int Count = 100;

    /// <summary>The last one is spare.</summary>
    const int Shown = 4;

    static readonly string[] itemIds = ["blueprint", "gold", "oil", "silver", "steel"];

    public override InfinityPoolObject OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        var row = getObjectFromPool("item");
        // The remainder repeats the first four ids: index 6 gives 6 % 4 = 2, so the row reads
        // "oil6" and asks for the picture of oil.
        row.Object.Find<InfinityDemoItemController>()!.Load(itemIds[index % Shown], index);
        return row;
    }
}

/// <summary>The same list inside a popup.</summary>
sealed class CMSInfinityDemoPopupController : Popup
{
    public CMSInfinityDemoPopupController()
    {
        var list = InfinityDemos.List(new CMSInfinityDemoController(), CMSInfinityDemoController.Count);
        // The list fills its parent, so the fixed height of 400 on the holder decides how much of
        // it is seen. Complete is passed on so that the buttons can end the popup.
        Children = [new DemoQuestion("Pictures come as they are needed.", Complete) { Children = [new Holder { Height = 400, Children = [list] }] }];
    }
}
