namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>A small inset field with an icon, a number and a quiet note below it.</summary>
public class Cell : ReadingLine
{
    readonly Sign sign;
    readonly Label amount;
    readonly Label note;

    public Cell(string icon = "")
    {
        (Height, Padding, Spacing, Grow) = (60, new Edges(11, 4, 8, 4), 9, new(1, 0));
        Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        AddChildren(
            sign = new Sign(icon, 30),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    amount = new Label { FontSize = 22, Height = 27 },
                    note = new Label("", TextKind.Caption) { IsQuiet = true, Height = 22, Active = false },
                ],
            });
    }

    public string Icon
    {
        get => sign.Icon;
        set => sign.Icon = value;
    }

    public Colour IconColour
    {
        set => sign.Colour = value;
    }

    public Phrase Amount
    {
        get => amount.Phrase;
        set => amount.Phrase = value;
    }

    public Colour AmountColour
    {
        set => amount.Colour = value;
    }

    public Phrase Note
    {
        get => note.Phrase;
        set
        {
            note.Phrase = value;
            note.Active = !value.IsEmpty;
        }
    }
}

/// <summary>One of the goods in a price: how much is needed of how much the player has. What he lacks is red.</summary>
public sealed class CostElement : Cell
{
    public InventoryItem? InventoryItem { get; private set; }

    /// <param name="numOfItems">How many times the price is to be paid.</param>
    public void Load(InventoryItem item, int numOfItems)
    {
        InventoryItem = item;
        Name = item.ItemName;
        var (needed, owned) = (item.Count * numOfItems, PlayerSystem.Instance.PlayerInventory.GetItemCount(item.ItemName));
        (Icon, IconColour) = (Goods.SignOf(item.ItemName), Goods.ColourOf(item.ItemName));
        Amount = StringUtility.FancyFormat(needed);
        AmountColour = owned >= needed ? Palette.Text : Palette.Red;
        Note = Phrase.Key("COST_OF_STOCK", StringUtility.FancyFormat(owned));
    }
}

/// <summary>How long something takes.</summary>
public sealed class TimeCell : Cell
{
    public TimeCell() : base("time") => Name = "Time";

    public long Milliseconds
    {
        get;
        set
        {
            field = value;
            Amount = TimeUtility.TimeToDisplayStringConverter(value, false);
        }
    }

    /// <summary>How long it takes somebody without bonuses; worth a word when that is longer.</summary>
    public long Usual
    {
        set
        {
            var isFaster = value > Milliseconds;
            Note = isFaster ? Phrase.Key("TIME_WITHOUT_BONUS", TimeUtility.TimeToDisplayStringConverter(value, false)) : "";
            AmountColour = isFaster ? Palette.Green : Palette.Text;
        }
    }
}

/// <summary>What something costs and how long it takes, in cells side by side.</summary>
public sealed class Price : Element
{
    const int MostInRow = 4;

    readonly GridLayout grid;
    readonly List<CostElement> goods = [];
    readonly TimeCell time = new();

    public Price()
    {
        grid = Object.Add(new GridLayout { Cell = new(0, 60), Spacing = 6 });
        AddChildren(time);
    }

    /// <summary>How long it takes somebody without bonuses.</summary>
    public long UsualTime
    {
        set => time.Usual = value;
    }

    /// <param name="count">How many times it is to be paid.</param>
    /// <param name="milliseconds">Without any, no time is shown.</param>
    public void Load(IReadOnlyList<InventoryItem> items, long milliseconds = 0, int count = 1)
    {
        while (goods.Count < items.Count)
        {
            goods.Add(new CostElement());
            AddChildren(goods[^1]);
        }
        for (var i = 0; i < goods.Count; i++)
        {
            goods[i].Active = i < items.Count;
            if (i < items.Count)
                goods[i].Load(items[i], count);
        }
        time.Milliseconds = milliseconds;
        time.Active = milliseconds > 0;
        time.Object.SiblingIndex = goods.Count;
        grid.Columns = Math.Clamp(items.Count + (time.Active ? 1 : 0), 1, MostInRow);
    }
}
