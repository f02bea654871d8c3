/*
 * Shows a flash sale as a picture above a description and a store button. The constructor builds
 * the layout empty; Load then fills the description and picture from the payload and keeps the
 * payload for the button. Update passes each tick to the description, which owns the timer.
 */
namespace Kelvarn.News;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="Close">Closes the popup in which the sale is made known.</param>
public sealed record SaleDescriptionBannerPayload(FlashSaleDefinition FlashSaleDefinition, Action? Close);

/// <summary>Makes known what costs less now, with the way to the store.</summary>
public sealed class SalePromotionController : Content<SaleDescriptionBannerPayload>, IUpdated
{
    readonly Photo goods;
    readonly SaleDescriptionBannerController description;
    SaleDescriptionBannerPayload? payload;

    public SalePromotionController()
    {
        var stage = new Holder
        {
            Grow = new(0, 1),
            Children =
            [
                new Image(Rays.Sand) { Inset = 0, Cut = new(10, 0), TakesPointer = false },
                goods = new Photo { Place = Place.Fill, Size = new(-120, -60) },
            ],
        };
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Spacing = 12,
            Children =
            [
                stage,
                description = new SaleDescriptionBannerController(),
                new ActionButton { Name = "Go", Icon = "store", Height = 68, Label = Phrase.Key("HUD_STORE").InCapitals, Clicked = OnButtonClicked },
            ],
        });
    }

    public override void Load(SaleDescriptionBannerPayload payload)
    {
        // Kept because the close action is needed only later, when the button is clicked.
        this.payload = payload;
        var sale = payload.FlashSaleDefinition;
        description.Load(sale);
        // The picture arrives through the show callback, so the description can be there before
        // it.
        goods.Load(AssetLoadMethod.AsyncLoad, (id, show) => SaleBannerAsset.GetSaleBannerSprite(sale.SaleIcon, id, show));
    }

    public void Update() => description.SetTimer();

    public void OnButtonClicked()
    {
        // Before Load, or with a null Close, nothing is closed and the store still opens.
        payload?.Close?.Invoke();
        StoreWays.Open(StoreMainDefinition.Supplies);
    }
}
