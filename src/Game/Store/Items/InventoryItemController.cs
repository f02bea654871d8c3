namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>An item that the player has, on its shelf, with what he can do with it.</summary>
public sealed class InventoryItemController : Element
{
    public const float FullHeight = 268;

    /// <summary>Between two of them; the shelf runs on behind it.</summary>
    public const float Gap = 6;

    const float ShelfHeight = 196, BoardHeight = 44;

    static readonly Plate wall = new() { Top = Colour.Hex("333D41"), Bottom = Colour.Hex("566468") };
    static readonly Plate board = new() { Top = Colour.Hex("A88658"), Bottom = Colour.Hex("8C6C48") };

    readonly RewardItemUI itemUI;
    readonly Photo stock;
    readonly Label name;
    readonly Ribbon newBanner;
    readonly ShelfButton left;
    readonly ShelfButton right;
    Action? refreshAction;

    public InventoryItemController()
    {
        AddChildren(
            new Image(wall) { Place = Place.FillTop, Size = new(Gap, ShelfHeight), TakesPointer = false },
            new Image
            {
                Place = Place.TopLeft, Position = new(62, 0), Size = new(2, ShelfHeight - BoardHeight),
                Colour = Palette.Shade(14), TakesPointer = false,
            },
            new Image
            {
                Place = Place.TopRight, Position = new(-62, 0), Size = new(2, ShelfHeight - BoardHeight),
                Colour = Palette.Shade(14), TakesPointer = false,
            },
            new Image(board) { Place = Place.FillTop, Position = new(0, BoardHeight - ShelfHeight), Size = new(Gap, BoardHeight), TakesPointer = false },
            new Image { Place = Place.FillTop, Position = new(0, 8 - ShelfHeight), Size = new(Gap, 8), Colour = Colour.Hex("5E472D"), TakesPointer = false },
            new Image { Place = Place.FillTop, Position = new(0, 10 - ShelfHeight), Size = new(Gap, 2), Colour = Colour.Hex("E3C08A"), TakesPointer = false },
            itemUI = new RewardItemUI
            {
                Place = Place.FillTop,
                Position = new(0, -14),
                Size = new(Gap, ShelfHeight - 20),
                IsBare = true,
                Children = [stock = new Photo { Inset = 0 }],
            },
            name = new Label("", TextKind.Caption) { Place = Place.FillTop, Position = new(0, -4), Size = new(-16, 24), IsQuiet = true },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Height = FullHeight - ShelfHeight - 10,
                Spacing = 4,
                Position = new(0, 6),
                Children =
                [
                    left = new ShelfButton { Name = "Primary", Grow = new(1, 0) },
                    right = new ShelfButton("gold") { Name = "Secondary", Width = 72, IsNarrow = true },
                ],
            },
            newBanner = new Ribbon
            {
                Place = Place.TopRight,
                Position = new(-4, 24 - ShelfHeight),
                Size = new(64, 28),
                Text = Phrase.Key("INVENTORY_NEW"),
            });
    }

    public string ItemKey { get; private set; } = "";

    /// <param name="itemInfo">Without an item the shelf stands empty here.</param>
    /// <param name="refreshAction">Called when what the player has of it has changed by what he did here.</param>
    public void Load(InventoryItemInfo itemInfo, Action? refreshAction)
    {
        this.refreshAction = refreshAction;
        newBanner.Active = itemInfo.IsNew;
        itemUI.Active = name.Active = left.Active = right.Active = itemInfo.ItemDefinition is not null;
        if (itemInfo is not { ItemDefinition: { } item, Item: { } owned })
            return;
        Name = ItemKey = item.ItemKey;
        name.Phrase = Phrase.Key(item.LocalizationKey);
        // Packs of the same goods stand beside them.
        stock.Active = item.ItemKey is PlayerInventory.Oil or PlayerInventory.Steel or PlayerInventory.Silver;
        if (stock.Active)
            stock.Load(AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite($"{item.IconId}_stock", id, show));
        itemUI.Load(new InventoryItemInfo(null, stock.Active ? null : item));
        // What it is good for isn't on its picture.
        itemUI.Clicked = item.IsSpeedUp() || item.HasDescription() ? () => ShowItemTooltip(itemInfo) : null;
        Show(left, item.PrimaryInventoryAction, item.PrimaryInventoryActionLocalizationKey);
        Show(right, item.SecondaryInventoryAction, item.SecondaryInventoryActionLocalizationKey);
        left.ShowStock(item, owned.Count);
        left.IsNarrow = right.Active;

        void Show(ShelfButton button, string action, string caption)
        {
            button.Active = action.Length > 0
                && !(action == InventoryItemDefinition.PurchaseAction && PlayerSystem.Instance.PlayerVIP.IsNeedless(item));
            button.Label = caption.Length > 0 ? Phrase.Key(caption) : "";
            button.Clicked = ActionOf(action, item);
        }
    }

    public void Clear() => itemUI.Clear();

    Action? ActionOf(string action, InventoryItemDefinition item) => action switch
    {
        InventoryItemDefinition.UseAction => () => Use(item),
        InventoryItemDefinition.PurchaseAction => () => Buy(item),
        // Of gold the map has none.
        InventoryItemDefinition.FindMoreAction when item.ItemKey == "gold" => () => StoreWays.Open(StoreMainDefinition.Gold),
        InventoryItemDefinition.FindMoreAction => () =>
            PopupSystem.Instance.ShowCustomPopup(new InventoryFindMorePopupController(), item),
        InventoryItemDefinition.ActivateAction => item.IsShield()
            ? () => ShieldActivation.Ask(item, () => ShieldActivation.Activate(item, refreshAction))
            : () => Use(item),
        _ => null,
    };

    /// <summary>Whoever can't pay one is led to where he gets gold.</summary>
    void Buy(InventoryItemDefinition item)
    {
        if (item.GetPrice(DefinitionSystem.Instance.Tables) is { } price && StoreWays.CanPay(new(StoreCost.Gold, price, 0)))
            PopupSystem.Instance.ShowCustomPopup(
                new InventoryBuyConfirmationPopup(), new InventoryBuyConfirmationPopupInfo(item.ItemKey, Bought: refreshAction));
    }

    void ShowItemTooltip(InventoryItemInfo info) => PopupSystem.Instance.ShowCustomPopup(
        new RewardItemInspectorPopupController(),
        new RewardItemInspectorPopupData(info) { ArrowPosition = new(itemUI.Object.Position.X, itemUI.Object.Position.Y) });

    void Use(InventoryItemDefinition item)
    {
        if (ItemWays.Find(item) is { } way)
        {
            way();
            return;
        }
        if (item.ItemKey == PlayerInventory.Scrap)
        {
            Object.FindAbove<InventoryFullscreenController>()?.Show(InventoryCategoryDefinition.PARTS_CATEGORY);
            return;
        }
        RequestSystem.Instance.UseInventoryItem(item.ItemKey, item.ItemType, 1, false, () =>
        {
            if (IsAlive && item.IsPack())
                PlayCollectResourcesFX(item);
            refreshAction?.Invoke();
        });
    }

    /// <summary>What a pack held rises from it.</summary>
    void PlayCollectResourcesFX(InventoryItemDefinition pack)
    {
        var resource = pack.ValueType.ToLowerInvariant();
        if (resource is PlayerInventory.Oil or PlayerInventory.Steel or PlayerInventory.Silver)
            AudioSystem.Existing?.PlaySFX($"Home_Resource_Collection_{pack.ValueType}");
        var amount = new Label($"+{StringUtility.FancyFormatCompact(pack.Value)}", TextKind.Title)
        {
            Colour = Palette.Green,
            HasEdge = true,
            IsFree = true,
            Size = new(180, 50),
            Align = Anchor.Center,
        };
        AddChildren(amount);
        var life = Tweens.Run(amount, 1.1f, share =>
            (amount.Position, amount.Colour) = (new(0, 20 + 90 * share), Palette.Green.Fade(Math.Min(1, (1 - share) * 3))));
        life.Completed = amount.Object.Destroy;
    }
}

/// <summary>
/// Tells how much of an item there is, and what can be done with it. Beside another one it is narrow, and the word stands below.
/// </summary>
sealed class ShelfButton : Button
{
    readonly ReadingLine line;
    readonly Sign sign;
    readonly Label value, count, action, actionBelow;

    public ShelfButton(string icon = "")
    {
        Height = 62;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Object.Add(new VerticalLayout { Padding = new Edges(8, 4), Align = Anchor.Center });
        AddChildren(
            line = new ReadingLine
            {
                Height = 28,
                Spacing = 6,
                Children =
                [
                    sign = new Sign(icon, 24) { Colour = Palette.Amber, Active = icon.Length > 0 },
                    value = new Label("", TextKind.Button) { Active = false },
                    count = new Label { IsQuiet = true, Active = false },
                    action = new Label { Grow = new(1, 0), Align = Anchor.Right, Colour = Palette.Amber, InCapitals = true },
                ],
            },
            actionBelow = new Label("", TextKind.Value) { Height = 24, Align = Anchor.Center, Colour = Palette.Amber, InCapitals = true });
    }

    public Phrase Label
    {
        set => action.Phrase = actionBelow.Phrase = value;
    }

    public bool IsNarrow
    {
        set => (action.Active, actionBelow.Active, line.Align) = (!value, value, value ? Anchor.Center : Anchor.Left);
    }

    /// <summary>What one brings and how many there are; of goods that are worth one each only how many.</summary>
    public void ShowStock(InventoryItemDefinition item, long owned)
    {
        value.Value = item.Value > 1 ? item.GetValueText() : StringUtility.FancyFormatCompact(owned);
        count.Value = $"x{StringUtility.FancyFormatCompact(owned)}";
        (value.Active, count.Active) = (true, item.Value > 1);
    }
}
