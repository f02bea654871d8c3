namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Place = Kelvarn.Engine.Place;

/// <summary>An item that the player has, on its shelf, with what he can do with it.</summary>
public sealed class InventoryItemController : Element
{
    public const float FullHeight = 268;

    const float ShelfHeight = 190;

    static readonly Plate wall = new() { Top = Colour.Hex("3A4549"), Bottom = Colour.Hex("566468") };
    static readonly Plate board = new() { Top = Colour.Hex("A88658"), Bottom = Colour.Hex("7E6040") };

    readonly RewardItemUI itemUI;
    readonly Label name;
    readonly Ribbon newBanner;
    readonly ActionButton left;
    readonly ActionButton right;
    Action? refreshAction;

    public InventoryItemController()
    {
        AddChildren(
            new Image(wall) { Place = Place.FillTop, Height = ShelfHeight, TakesPointer = false },
            new Image(board) { Place = Place.FillTop, Position = new(0, -ShelfHeight + 40), Height = 40, TakesPointer = false },
            itemUI = new RewardItemUI
            {
                Place = Place.FillTop,
                Position = new(0, -26),
                Size = new(-8, ShelfHeight - 30),
                IsBare = true,
            },
            name = new Label("", TextKind.Caption) { Place = Place.FillTop, Position = new(0, -4), Size = new(-16, 24), IsQuiet = true },
            newBanner = new Ribbon
            {
                Place = Place.TopRight,
                Position = new(-4, -4),
                Size = new(64, 28),
                Text = Phrase.Key("INVENTORY_NEW"),
            },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Height = FullHeight - ShelfHeight - 10,
                Spacing = 4,
                Position = new(0, 6),
                Children =
                [
                    left = new ActionButton(Tone.Grey) { Name = "Primary", Grow = new(1, 0), Height = 62, FontSize = 21 },
                    right = new ActionButton(Tone.Grey) { Name = "Secondary", Grow = new(1, 0), Height = 62, FontSize = 21 },
                ],
            });
    }

    public string ItemKey { get; private set; } = "";

    /// <param name="refreshAction">Called when what the player has of it has changed by what he did here.</param>
    public void Load(InventoryItemInfo itemInfo, Action? refreshAction)
    {
        this.refreshAction = refreshAction;
        itemUI.Load(itemInfo);
        newBanner.Active = itemInfo.IsNew;
        if (itemInfo.ItemDefinition is not { } item)
            return;
        Name = ItemKey = item.ItemKey;
        name.Phrase = Phrase.Key(item.LocalizationKey);
        // What it is good for isn't on its picture.
        itemUI.Clicked = item.IsSpeedUp() || item.HasDescription() ? () => ShowItemTooltip(itemInfo) : null;
        Show(left, item.PrimaryInventoryAction, item.PrimaryInventoryActionLocalizationKey);
        Show(right, item.SecondaryInventoryAction, item.SecondaryInventoryActionLocalizationKey);

        void Show(ActionButton button, string action, string caption)
        {
            button.Active = action.Length > 0;
            button.Label = caption.Length > 0 ? Phrase.Key(caption) : "";
            button.Clicked = ActionOf(action, item);
        }
    }

    public void Clear() => itemUI.Clear();

    Action? ActionOf(string action, InventoryItemDefinition item) => action switch
    {
        InventoryItemDefinition.UseAction => () => Use(item),
        InventoryItemDefinition.PurchaseAction => () => PopupSystem.Instance.ShowCustomPopup(
            new InventoryBuyConfirmationPopup(), new InventoryBuyConfirmationPopupInfo(item.ItemKey, Bought: refreshAction)),
        InventoryItemDefinition.FindMoreAction => () =>
            PopupSystem.Instance.ShowCustomPopup(new InventoryFindMorePopupController(), item),
        InventoryItemDefinition.ActivateAction => item.IsShield() ? () => ShieldActivation.Ask(item, () => ShieldActivation.Activate(item, refreshAction)) : () => Use(item),
        _ => null,
    };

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
