namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <param name="ActivePack">It can be bought now.</param>
public sealed record StoreSpecialOfferPayload(StoreMainPack StoreMainPack, bool ActivePack);

/// <summary>A pack that the player is offered alone, with all that is in it and how long he can have it.</summary>
public sealed class StoreSpecialOfferPopupController : Popup<StoreSpecialOfferPayload>
{
    readonly StorePackItemController pack;
    readonly Paragraph description;
    readonly Label timeText;
    readonly ReadingLine packExpirationTime;
    readonly ItemList<StoreItem> items;
    readonly PriceButton purchaseButton;
    bool couldBeBought;

    public StoreSpecialOfferPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("STORE_SPECIAL_OFFER"),
            Close = OnCloseClicked,
            Padding = 12,
            Spacing = 12,
            Children =
            [
                pack = new StorePackItemController { IsSpecialOffer = true, Height = 340 },
                description = new Paragraph(),
                packExpirationTime = new ReadingLine
                {
                    Height = 32,
                    Spacing = 8,
                    Children = [new Sign("timer", 26) { Colour = Palette.Amber }, timeText = new Label { Name = "OfferTime", Colour = Palette.Amber }],
                },
                new Scroller
                {
                    Children =
                    [
                        items = new ItemList<StoreItem>(new GridLayout { Columns = 4, Cell = new(0, 132), Spacing = 8 })
                        {
                            Rows = { { () => new RewardItemUI { HasName = true }, (tile, item) => tile.Load(item.ParseAsRecipeComponent()) } },
                        },
                    ],
                },
                purchaseButton = new PriceButton { Name = "BuyOffer", Height = 76, FontSize = 30, Clicked = BuyButtonClicked },
            ],
        },
    ];

    StorePacksDefinition? Definition => DefinitionSystem.Instance.Tables.StorePacks.Find(Data.StoreMainPack.Name);

    public override void StartPopup()
    {
        pack.Load(Data.StoreMainPack, OnMoreClicked);
        description.Phrase = Phrase.Key(Definition?.DescriptionLocalizationKey ?? "");
        items.Items = [.. Definition?.AllItems ?? []];
        purchaseButton.Price = Definition?.GetPrice();
        packExpirationTime.Active = Data.StoreMainPack.IsTimed;
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowState());
        ShowState();
        Every(0.5f, ShowState);
    }

    public void BuyButtonClicked()
    {
        if (Definition is { } definition)
            StoreWays.Buy(definition);
    }

    public void OnCloseClicked() => Complete();

    void OnMoreClicked()
    {
        Complete();
        SpecialOfferPopupController.Open(Data.StoreMainPack);
    }

    void ShowState()
    {
        timeText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(
            Math.Max(0, PlayerPurchaseLog.GetOfferEndTime(Data.StoreMainPack) - Manager.ServerNowUtc));
        var canBeBought = Data.ActivePack
            && StoreDeal.IsPackValid(Data.StoreMainPack, PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer());
        purchaseButton.IsInteractable = canBeBought;
        // He has it, or its time is over: there is nothing more to do here.
        if (couldBeBought && !canBeBought)
            Complete();
        couldBeBought = canBeBought;
    }
}
