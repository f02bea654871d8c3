/*
 * Lets the player choose an amount and hands it to Bought; it buys nothing by itself. Load takes
 * the thing and its price, fills in what stays the same for them, and ends in Refresh. Refresh
 * works out anew what depends on the inventory, the chosen amount or IsAsking, and it runs after a
 * change in any of the three. The owner sets IsAsking while a purchase is under way.
 */
namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How many of a thing the player buys: what it is, how many he has, what he can pay, and what it comes to.</summary>
public sealed class PurchaseForm : VerticalLayout
{
    readonly RewardItemUI itemUI;
    readonly Paragraph descriptionText;
    readonly Label ownedAmountText;
    readonly Sign currencyImage;
    readonly Label balanceText;
    readonly AmountChooser chooser;
    readonly ActionButton buyButton;
    /// <summary>
    /// Null until Load; Refresh takes that as the sign that there is nothing to show yet.
    /// </summary>
    RecipeComponent? thing;
    InventoryItem? price;

    public PurchaseForm()
    {
        Spacing = 14;
        AddChildren(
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
            chooser = new AmountChooser { Changed = Refresh },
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
                        Children = [currencyImage = new Sign("", 26), balanceText = new Label("", TextKind.Value) { IsQuiet = true, Grow = new(1, 0) }],
                    },
                    buyButton = new ActionButton
                    {
                        Name = "Buy", Height = 72, Grow = new(1, 0), Clicked = () => Bought?.Invoke(chooser!.Amount),
                    },
                ],
            });
    }

    /// <summary>The player wants so many.</summary>
    public Action<int>? Bought { get; init; }

    /// <summary>The service hasn't answered yet.</summary>
    public bool IsAsking
    {
        get;
        set
        {
            // Refresh has to follow the new value, as it is what locks or frees the buy button.
            field = value;
            Refresh();
        }
    }

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <param name="offered">One of it.</param>
    /// <param name="one">What one costs; nothing when it isn't for sale.</param>
    public void Load(RecipeComponent offered, InventoryItem? one)
    {
        (thing, price) = (offered, one);
        itemUI.Load(offered);
        var item = DefinitionSystem.Instance.Tables.InventoryItems.Find(offered.Id);
        descriptionText.Phrase = item is { DescriptionLocalizationKey: { Length: > 0 } key } ? Phrase.Key(key) : "";
        // A thing without an inventory definition has no owned count to show, so that line is
        // hidden.
        ownedAmountText.Active = item is not null;
        currencyImage.Icon = buyButton.Icon = one is null ? "" : Goods.SignOf(one.ItemName);
        currencyImage.Colour = one is null ? Palette.Quiet : Goods.ColourOf(one.ItemName);
        // Each load starts again at one, whatever was chosen for the thing before.
        chooser.Show(1, CountAffordable());
        Refresh();
    }

    /// <summary>
    /// A changed balance moves the limit of the chooser as well as the numbers, so the whole form
    /// is refreshed.
    /// </summary>
    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());

    void Refresh()
    {
        // The player's changes and IsAsking can reach the form before Load has given it a thing.
        if (thing is null)
            return;
        // The amount is kept and only the limit is renewed. The chooser's Changed leads back into
        // this method, so Show must not raise it on every call, or the two would call each other
        // without end.
        chooser.Show(chooser.Amount, CountAffordable());
        ownedAmountText.Phrase = Phrase.Key("STORE_CONFIRMATION_OWNED_TEXT", StringUtility.FancyFormat(Inventory.GetItemCount(thing.Id)));
        var balance = price is null ? 0 : Inventory.GetItemCount(price.ItemName);
        balanceText.Value = price is null ? "" : StringUtility.FancyFormat(balance);
        // With a balance of 30 and a price of 50 this is red. Without a price the comparison with
        // null is false, and the colour stays quiet.
        balanceText.Colour = balance < price?.Count ? Palette.Red : Palette.Quiet;
        // Who can't pay one sees what he has to get.
        buyButton.Label = price is null ? "" : StringUtility.FancyFormat(price.Count * Math.Max(chooser.Amount, 1));
        // An amount of zero can't be bought, and no second purchase can start while the first is
        // unanswered.
        buyButton.IsInteractable = chooser.Amount > 0 && !IsAsking;
    }

    /// <summary>
    /// Whole division gives what the balance covers: 250 at a price of 100 makes 2. No price, or
    /// one of zero, gives 0, which also keeps the division from a zero divisor. The cap comes
    /// before the cast, so a huge balance can't wrap into a negative amount.
    /// </summary>
    int CountAffordable() =>
        price is { Count: > 0 } one ? (int)Math.Min(Inventory.GetItemCount(one.ItemName) / one.Count, int.MaxValue) : 0;
}
