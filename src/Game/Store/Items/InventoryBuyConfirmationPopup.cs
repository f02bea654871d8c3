namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="UseAfterBuying">What he buys is used at once.</param>
/// <param name="Bought">Comes when he has it.</param>
public sealed record InventoryBuyConfirmationPopupInfo(string ItemKey, bool UseAfterBuying = false, Action? Bought = null);

/// <summary>The player chooses how many of an item he buys. It offers no more than he can pay.</summary>
public sealed class InventoryBuyConfirmationPopup : Popup<InventoryBuyConfirmationPopupInfo>
{
    readonly Panel panel;
    readonly RewardItemUI itemUI;
    readonly Paragraph descriptionText;
    readonly Label ownedAmountText;
    readonly Label goldBalanceText;
    readonly AmountChooser chooser;
    readonly ActionButton buyButton;
    InventoryItemDefinition? inventoryItemDefinition;
    long? skuAmount;
    bool isAsking;

    public InventoryBuyConfirmationPopup() => Children =
    [
        panel = new Panel
        {
            Close = Complete,
            Children =
            [
                new ReadingLine
                {
                    Spacing = 16,
                    Children =
                    [
                        itemUI = new RewardItemUI { Size = new(176, 150), IsInteractable = false },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 6,
                            Children =
                            [
                                descriptionText = new Paragraph("", TextKind.Value),
                                ownedAmountText = new Label("", TextKind.Value) { Height = 26, Colour = Palette.Amber },
                            ],
                        },
                    ],
                },
                chooser = new AmountChooser { Changed = UpdateView },
                new ReadingLine
                {
                    Spacing = 12,
                    Children =
                    [
                        new ReadingLine
                        {
                            Name = "Balance",
                            Spacing = 8,
                            Width = 150,
                            Children =
                            [
                                new Sign("gold", 26) { Colour = Palette.Amber },
                                goldBalanceText = new Label("", TextKind.Value) { IsQuiet = true, Grow = new(1, 0) },
                            ],
                        },
                        buyButton = new ActionButton { Name = "Buy", Icon = "gold", Height = 72, Grow = new(1, 0), Clicked = Purchase },
                    ],
                },
            ],
        },
    ];

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    public override void StartPopup()
    {
        inventoryItemDefinition = DefinitionSystem.Instance.GetInventoryItemDefinition(Data.ItemKey);
        skuAmount = inventoryItemDefinition?.GetPrice(DefinitionSystem.Instance.Tables);
        panel.Title = Phrase.Key(inventoryItemDefinition?.LocalizationKey ?? Data.ItemKey);
        itemUI.Load(new RecipeComponent(Data.ItemKey, RecipeComponent.Key_type_item, 1));
        descriptionText.Phrase = inventoryItemDefinition is { DescriptionLocalizationKey: { Length: > 0 } key } ? Phrase.Key(key) : "";
        chooser.Show(1, GetTotalAvailable());
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateView());
        UpdateView();
    }

    /// <summary>How many he can pay; none of what isn't for sale.</summary>
    public int GetTotalAvailable() =>
        skuAmount is > 0 and var price ? (int)Math.Min(Inventory.GetPremiumCurrency() / price, int.MaxValue) : 0;

    public void UpdateView()
    {
        chooser.Show(chooser.Amount, GetTotalAvailable());
        var gold = Inventory.GetPremiumCurrency();
        goldBalanceText.Value = StringUtility.FancyFormat(gold);
        goldBalanceText.Colour = gold < skuAmount ? Palette.Red : Palette.Quiet;
        ownedAmountText.Phrase = Phrase.Key("STORE_CONFIRMATION_OWNED_TEXT", StringUtility.FancyFormat(Inventory.GetItemCount(Data.ItemKey)));
        // Without enough gold the price of one is what he has to get.
        buyButton.Label = skuAmount is { } price ? StringUtility.FancyFormat(price * Math.Max(chooser.Amount, 1)) : "";
        buyButton.IsInteractable = chooser.Amount > 0 && !isAsking;
    }

    /// <summary>It stays open until the service has agreed, and closes once.</summary>
    void Purchase()
    {
        if (isAsking || inventoryItemDefinition is not { } item)
            return;
        isAsking = true;
        UpdateView();
        if (Data.UseAfterBuying)
            RequestSystem.Instance.UseInventoryItem(item.ItemKey, item.ItemType, chooser.Amount, true, Finish, Fail);
        else
            RequestSystem.Instance.BuyInventoryItem(item.ItemKey, chooser.Amount, Finish, Fail);
    }

    void Finish()
    {
        if (IsAlive)
            Complete();
        Data.Bought?.Invoke();
    }

    void Fail(string error)
    {
        Refusal.Show(error, Data.UseAfterBuying ? "inventory_apply_item" : "inventory_buy_item");
        isAsking = false;
        if (IsAlive)
            UpdateView();
    }
}
