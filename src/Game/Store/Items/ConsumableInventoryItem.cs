namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// An item to use or, when the player has none, to buy and use at once: what it grants, how many there are or what one costs.
/// </summary>
public abstract class ConsumableInventoryItem : Element
{
    private protected ConsumableInventoryItem() => Button = new ActionButton(Tone.Grey) { Clicked = Choose };

    protected Photo Picture { get; } = new();

    protected Label Value { get; } = new() { Align = Anchor.Center };

    protected Label Waste { get; } = new("", TextKind.Caption) { Align = Anchor.Center, Colour = Palette.Amber, Wraps = true };

    protected ActionButton Button { get; }

    protected Consumable? Shown { get; private set; }

    internal ConsumableList List { private get; init; } = null!;

    public virtual void Load(Consumable item)
    {
        Shown = item;
        Name = item.Item.ItemKey;
        Picture.ShowItem(item.Item);
        Value.Value = item.Item.GetValueText();
        Waste.Phrase = item.Waste;
        Waste.Active = !item.Waste.IsEmpty;
        var isOwned = item.Quantity > 0;
        Button.Name = isOwned ? "Use" : "Buy";
        Button.Icon = isOwned ? "" : "gold";
        Button.Label = isOwned ? Phrase.Key("SPEEDUP_POPUP_SPEEDUP_ACTION")
            : item.CostInGold is { } cost ? PriceButton.Write(cost, !IsTooDear(item))
            : "";
        Button.Tone = item.IsSuggested ? Tone.Amber : Tone.Grey;
        Button.IsDim = !isOwned && IsTooDear(item);
        Button.IconColour = IsTooDear(item) ? Palette.Red : Palette.Amber;
        Button.IsInteractable = isOwned || item.CostInGold is not null;
    }

    static bool IsTooDear(Consumable item) => item.CostInGold > PlayerSystem.Instance.PlayerInventory.GetPremiumCurrency();

    void Choose()
    {
        if (Shown is not { } item)
            return;
        if (item.Quantity > 0)
            List.UseClicked(item.Item);
        else if (IsTooDear(item))
            GoToGoldStore();
        else
            List.BuyClicked(item.Item);
    }

    void GoToGoldStore()
    {
        List.Close();
        StoreWays.Open(StoreMainDefinition.Gold);
    }
}

/// <summary>Something that the player has, large and in light.</summary>
public sealed class OwnedItemCard : ConsumableInventoryItem
{
    public const float FullHeight = 190;

    static readonly Plate light = new() { Top = Colour.Hex("5A6970"), Bottom = Colour.Hex("2E383D") };

    readonly Label count;
    readonly Sign queue;

    public OwnedItemCard()
    {
        Object.Add(new Image(Plates.Card));
        (Value.FontSize, Value.Height) = (38, 46);
        (Button.Place, Button.Position, Button.Size) = (Place.FillBottom, new(0, 6), new(-12, 56));
        AddChildren(
            new Image(light) { Place = Place.FillTop, Position = new(0, -2), Size = new(-4, 124), Cut = new(10, 0), TakesPointer = false },
            Picture,
            new VerticalLayout
            {
                Place = Place.TopRight,
                Position = new(-6, -12),
                Size = new(86, 110),
                Children =
                [
                    Value,
                    new HorizontalLayout
                    {
                        Height = 28,
                        Spacing = 5,
                        Align = Anchor.Center,
                        Children = [queue = new Sign("", 21) { Colour = Palette.Amber }, count = new Label()],
                    },
                    Waste,
                ],
            },
            Button);
        (Picture.Place, Picture.Position, Picture.Size) = (Place.TopLeft, new(2, -8), new(104, 112));
    }

    public override void Load(Consumable item)
    {
        base.Load(item);
        count.Value = $"x{StringUtility.FancyFormat(item.Quantity)}";
        count.Active = item.Quantity > 0;
        queue.Icon = SignOf(item.Item.Type);
        queue.Active = queue.Icon.Length > 0;
    }

    static string SignOf(string queue) => queue switch
    {
        "building" => "build",
        "research" => "research",
        "training" => "troops",
        "repair" => "repair",
        _ => "",
    };
}

/// <summary>Something that the player could buy, small.</summary>
public sealed class OfferedItemChip : ConsumableInventoryItem
{
    public const float FullHeight = 74;

    static readonly Plate plate = new() { Top = Palette.Shade(28), Bottom = Palette.Shade(20), Cut = 8 };

    public OfferedItemChip()
    {
        Object.Add(new Image(plate) { TakesPointer = false });
        Object.Add(new ReadingLine { Padding = new Edges(8, 0, 6, 0), Spacing = 2 });
        (Button.Size, Button.FontSize) = (new(82, 56), 21);
        (Value.Height, Value.Grow) = (26, new(1, 0));
        (Waste.Height, Waste.FontSize, Waste.Wraps) = (18, 16, false);
        // Pictures of items have room around the thing.
        Picture.Inset = new(-10, -9);
        (Button.Layout!.Padding, Button.Layout.Spacing) = (new Edges(5, 0), 4);
        AddChildren(
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Center,
                Children = [new ReadingLine { Children = [new Holder { Size = new(44, 48), Children = [Picture] }, Value] }, Waste],
            },
            Button);
    }
}
