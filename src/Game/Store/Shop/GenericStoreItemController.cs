namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A thing on a shelf of the store, with its price. A shield that the player has already can be put up here.</summary>
public class GenericStoreItemController : Element
{
    public const float FullHeight = 234;

    static readonly Plate steel = new() { Top = Colour.Hex("5A6970"), Bottom = Colour.Hex("3A4549") };

    readonly Image stage;
    readonly RewardItemUI itemUI;
    readonly Label itemName;
    readonly Ribbon sale;
    readonly SaleMessageController saleMessage;
    readonly Sign odds;
    readonly PriceButton buyButton;
    readonly ActionButton soldOutButton;
    readonly ActionButton useButton;
    readonly Action? inspect;
    StoreOffer? offer;
    bool processingPurchase;

    public GenericStoreItemController()
    {
        Object.Add(new Image(Plates.Card));
        AddChildren(
            stage = new Image { Place = Place.FillTop, Position = new(0, -2), Size = new(-4, 148), Cut = new(10, 0), TakesPointer = false },
            new Image(Light.Halo) { Place = Place.Top, Position = new(0, -2), Size = new(180, 148), Colour = Colour.White.Fade(0.2f), TakesPointer = false },
            itemUI = new RewardItemUI { Place = Place.FillTop, Position = new(0, -3), Size = new(-6, 146), CountsOne = false, IsBare = true },
            itemName = new Label { Place = Place.FillTop, Position = new(0, -152), Size = new(-18, 28) },
            buyButton = AtFoot(new PriceButton(Tone.Grey), "Buy", Purchase),
            soldOutButton = AtFoot(new ActionButton(Tone.Grey), "SoldOut", null),
            useButton = AtFoot(new ActionButton(), "Use", Use),
            odds = new Sign("info", 26) { Place = Place.TopLeft, Position = new(12, -12), Colour = Palette.Quiet },
            saleMessage = new SaleMessageController { Place = Place.TopRight, Position = new(-3, -3) },
            sale = new Ribbon { Place = Place.TopRight, Position = new(-3, -3), Size = new(72, 32) });
        inspect = itemUI.Clicked;
        soldOutButton.Label = Phrase.Key("STORE_SOLD_OUT");
        soldOutButton.IsInteractable = false;
        useButton.Label = Phrase.Key("ACTIVATE");
    }

    /// <summary>What the thing stands before.</summary>
    protected Plate Ground { private get; init; } = steel;

    public virtual void Load(StoreOffer loaded)
    {
        if (loaded.Bundle != offer?.Bundle)
            processingPurchase = false;
        offer = loaded;
        Name = loaded.Bundle.Id;
        buyButton.Name = $"Buy_{Name}";
        if (loaded.Thing is { } thing)
        {
            itemUI.Load(thing);
            itemUI.Clicked = loaded.Odds is null ? inspect : Info;
            // Dog tags lie on their own colour everywhere.
            stage.Sprite = loaded.Item?.IsBlueprint() == true ? RewardLooks.GroundOf(thing.Id, thing.Type) : Ground;
            itemName.Phrase = Phrase.Key(RewardItemUI.GetDisplayInfo(thing.Id, thing.Type));
        }
        odds.Active = loaded.Odds is not null;
        (sale.Text, sale.BringsMore, sale.Active) = (loaded.Sale, loaded.BringsMore, !loaded.Sale.IsEmpty);
        saleMessage.Load(sale.Active ? "" : loaded.Bundle.Sale);
        buyButton.Price = loaded.Price;
        buyButton.IsInteractable = loaded.Price is not null;
        UpdateButtonState();
    }

    public void UpdateButtonState()
    {
        var owned = offer is { IsUsedAtOnce: true, Item: { } shield }
            ? PlayerSystem.Instance.PlayerInventory.GetItemCount(shield.ItemKey)
            : 0;
        useButton.Active = !processingPurchase && owned > 0;
        buyButton.Active = !useButton.Active && offer?.IsSoldOut == false;
        soldOutButton.Active = !useButton.Active && !buyButton.Active;
        if (useButton.Active)
            itemUI.SetCount(owned);
    }

    public void Purchase()
    {
        if (offer is { } wanted)
            Purchase(wanted);
    }

    /// <summary>Whoever buys a crate knows what may be in it.</summary>
    public void Info()
    {
        if (offer is { } shown)
            PopupSystem.Instance.ShowCustomPopup(new BundleInfoController { Bought = () => Purchase(shown) }, shown);
    }

    /// <param name="wanted">As he saw it: the shelf may have something else by now.</param>
    void Purchase(StoreOffer wanted)
    {
        if (wanted.Price is { } price && StoreWays.CanPay(price))
            Choose(wanted);
    }

    /// <summary>He wants it and can pay it. Of what never runs out he is asked how many.</summary>
    protected virtual void Choose(StoreOffer wanted)
    {
        if (wanted.IsUnlimited && !wanted.IsShield)
            AskHowMany(wanted);
        else
            BuyOne(wanted);
    }

    protected static void AskHowMany(StoreOffer wanted) =>
        PopupSystem.Instance.ShowCustomPopup(new StoreConfirmationPopupController(), wanted);

    /// <summary>A shield that would go up in place of another is asked for first.</summary>
    protected void BuyOne(StoreOffer wanted)
    {
        if (wanted.IsUsedAtOnce)
            ShieldActivation.Ask(wanted.Item!, () => Buy(wanted));
        else
            Buy(wanted);
    }

    public void Use()
    {
        if (offer?.Item is { } shield)
            ShieldActivation.Ask(shield, () => ShieldActivation.Activate(shield));
    }

    void Buy(StoreOffer wanted)
    {
        processingPurchase = true;
        wanted.BuyAndUse(Finish);
    }

    void Finish()
    {
        processingPurchase = false;
        if (IsAlive)
            UpdateButtonState();
    }

    static T AtFoot<T>(T button, string name, Action? clicked) where T : ActionButton
    {
        (button.Name, button.Clicked, button.FontSize) = (name, clicked, 22);
        (button.Place, button.Position, button.Size) = (Place.FillBottom, new(0, 7), new(-14, 46));
        return button;
    }
}
