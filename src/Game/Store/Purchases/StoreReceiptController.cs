namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Shows the one thing that the player has bought.</summary>
public class StoreReceiptController : Popup<StoreItem>
{
    readonly Label itemName;

    public StoreReceiptController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("STORE_RECEIPT_TITLE"),
            Close = OnCloseClicked,
            Children =
            [
                Item = new RewardItemUI { Size = new(0, 250), IsInteractable = false, CountSize = 40 },
                itemName = new Label("", TextKind.Title) { Height = 44, Align = Anchor.Center },
                new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Height = 72, Clicked = OnCloseClicked },
            ],
        },
    ];

    protected RewardItemUI Item { get; }

    public override void StartPopup()
    {
        var bought = Data.ParseAsRecipeComponent();
        itemName.Phrase = Phrase.Key(RewardItemUI.GetDisplayInfo(bought.Id, bought.Type));
        Item.Load(bought);
    }

    public override void OnShow() => Item.ShowItemFX();

    public void OnCloseClicked() => Complete();
}

/// <summary>A shield is up by the time that this is seen, so it does without the flourish.</summary>
public sealed class ShieldReceiptController : StoreReceiptController
{
    public override void OnShow() { }
}
