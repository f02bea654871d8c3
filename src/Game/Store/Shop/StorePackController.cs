namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <param name="LoadDetails">Tells all about the pack; without it there is no button for that.</param>
public sealed record StorePackPayload(StoreMainPack StoreMainPack, Action? LoadDetails = null);

/// <summary>The card of a pack: its banner, and below it what it is good for and how long it is there.</summary>
public sealed class StorePackController : Content<StorePackPayload>
{
    readonly StorePackItemController banner;
    readonly SaleMessageController saleMessage;
    readonly Paragraph packDescription;
    readonly Label packExpirationTime;
    readonly ReadingLine time;
    readonly bool tellsTime;
    StoreMainPack? storeMainPack;

    /// <param name="canBuy">The button that buys the pack stands on it; else the screen around it has one.</param>
    public StorePackController(bool canBuy = true)
    {
        // Beside its own button, the banner tells it.
        tellsTime = !canBuy;
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        banner = new StorePackItemController { Inset = 0, IsSpecialOffer = !canBuy },
                        saleMessage = new SaleMessageController { Place = Place.Top, Position = new(0, -8) },
                    ],
                },
                new ReadingLine
                {
                    Padding = new Edges(16, 10),
                    Spacing = 12,
                    Children =
                    [
                        packDescription = new Paragraph { Grow = new(1, 0) },
                        time = new ReadingLine
                        {
                            Height = 32,
                            Spacing = 8,
                            Children =
                            [
                                new Sign("timer", 26) { Colour = Palette.Amber },
                                packExpirationTime = new Label { Name = "OfferTime", Colour = Palette.Amber },
                            ],
                        },
                    ],
                },
            ],
        });
    }

    public override void Load(StorePackPayload payload)
    {
        storeMainPack = payload.StoreMainPack;
        banner.Load(storeMainPack, payload.LoadDetails);
        var definition = DefinitionSystem.Instance.Tables.StorePacks.Find(storeMainPack.Name);
        saleMessage.Load(definition?.Sale ?? "");
        packDescription.Phrase = Phrase.Key(definition?.DescriptionLocalizationKey ?? "");
        ShowTime();
    }

    protected override void Created() => Every(0.5f, ShowTime);

    void ShowTime()
    {
        time.Active = tellsTime && storeMainPack?.IsTimed == true;
        if (storeMainPack is { IsTimed: true } pack)
            packExpirationTime.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(
                Math.Max(0, PlayerPurchaseLog.GetOfferEndTime(pack) - Manager.ServerNowUtc));
    }
}
