/*
 * Offers one shield in a row, with its picture, its name, how many the player has, and a button to
 * use or to buy it. Load takes the offer and works out whether the gold is enough; ShowButtons
 * then picks the button by the number owned. Both buttons pass through Ask, which has the player
 * confirm when a shield is already up. A purchase sets isBuying until Finish is called.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A shield to put up or, when the player has none of these, to buy and put up at once.</summary>
public sealed class ShieldStoreItem : Element
{
    const float FullHeight = 132;

    readonly Photo itemImage;
    readonly Label itemName;
    readonly Label ownedQuantityText;
    readonly PriceButton buyButton;
    readonly ActionButton useButton;
    StoreOffer? offer;
    bool isBuying;
    /// <summary>
    /// Worked out in Load and only read on a click, so a changed balance counts from the next Load
    /// on.
    /// </summary>
    bool hasEnoughGold;

    public ShieldStoreItem()
    {
        Height = FullHeight;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ReadingLine { Padding = new Edges(3, 3, 14, 3), Spacing = 16 });
        AddChildren(
            new Holder
            {
                Size = new(150, FullHeight - 6),
                Children = [new Image(Plates.Stage) { Inset = 0, Cut = new(10, 0) }, itemImage = new Photo { Inset = 4 }],
            },
            itemName = new Label("", TextKind.Button) { Grow = new(1, 0) },
            ownedQuantityText = new Label("", TextKind.Button) { Colour = Palette.Amber },
            buyButton = new PriceButton(Tone.Grey) { Size = new(190, 64), Clicked = OnBuyClicked },
            useButton = new ActionButton { Name = "Use", Label = Phrase.Key("ACTIVATE"), Size = new(190, 64), Clicked = OnUseClicked });
    }

    /// <summary>The player can't pay it.</summary>
    public required Action NotEnoughGoldAction { private get; init; }

    /// <summary>Asks before a shield that lasts so many seconds takes the place of another one.</summary>
    public required Action<Action, int> ShowConfirmation { private get; init; }

    static PlayerSystem Player => PlayerSystem.Instance;

    public void Load(StoreOffer loaded)
    {
        // A row that is given another shield must not stay closed for the purchase of the last
        // one. With the same bundle the flag is kept, so a reload during a purchase doesn't open
        // the button. Compared before offer is replaced.
        if (loaded.Bundle != offer?.Bundle)
            isBuying = false;
        offer = loaded;
        Name = loaded.Bundle.Id;
        buyButton.Name = $"Buy_{Name}";
        itemImage.ShowItem(loaded.Item!);
        itemName.Phrase = Phrase.Key(loaded.Item!.LocalizationKey);
        var price = loaded.Price;
        // No price counts as not enough; 100 in hand for a price of 100 is enough.
        hasEnoughGold = price is not null && Player.PlayerInventory.GetItemCount(price.ItemName) >= price.Count;
        buyButton.Price = price;
        ShowButtons();
    }

    public void OnBuyClicked()
    {
        if (offer is not { } wanted)
            return;
        // The offer is held in wanted, so a Load while the question is open doesn't change what is
        // bought.
        if (hasEnoughGold)
            Ask(wanted, () => PurchaseItem(wanted));
        else
            NotEnoughGoldAction();
    }

    public void OnUseClicked()
    {
        if (offer is { } owned)
            Ask(owned, () => ShieldActivation.Activate(owned.Item!));
    }

    void Ask(StoreOffer shield, Action go)
    {
        if (Player.PlayerShield.HasActiveShield())
            ShowConfirmation(go, shield.Item!.Value);
        else
            go();
    }

    void PurchaseItem(StoreOffer wanted)
    {
        isBuying = true;
        ShowButtons();
        wanted.BuyAndUse(Finish);
    }

    void Finish()
    {
        isBuying = false;
        if (IsAlive)
            ShowButtons();
    }

    /// <summary>What he has just bought is put up by itself.</summary>
    void ShowButtons()
    {
        // Counts as none during a purchase, so that a shield that reaches the inventory before it
        // is put up doesn't bring the use button for a moment.
        var owned = isBuying ? 0 : Player.PlayerInventory.GetItemCount(offer!.Item!.ItemKey);
        ownedQuantityText.Value = $"x{owned}";
        ownedQuantityText.Active = useButton.Active = owned > 0;
        buyButton.Active = owned <= 0;
        useButton.IsInteractable = !Player.PlayerShield.HasActiveShieldPenalty();
        // A penalty closes both buttons; a running purchase or a missing price closes only this
        // one.
        buyButton.IsInteractable = useButton.IsInteractable && !isBuying && offer!.Price is not null;
    }
}
