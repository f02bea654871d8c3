namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;

public sealed record SpecialOfferData(StoreMainPack Pack);

/// <summary>A pack that the player is offered alone, over the whole window.</summary>
public sealed class SpecialOfferPopupController : Fullscreen<SpecialOfferData>
{
    readonly PackDetailsController packDetails;

    public SpecialOfferPopupController() => Children =
    [
        new ScreenFrame
        {
            Icon = "offers",
            Title = Phrase.Key("STORE_SPECIAL_OFFER"),
            Close = OnCloseClicked,
            Children = [packDetails = new PackDetailsController { Place = Place.Fill }],
        },
    ];

    public static void Open(StoreMainPack pack) =>
        FullscreenSystem.Instance?.ShowFullscreen(new SpecialOfferPopupController(), new SpecialOfferData(pack));

    public override void StartFullScreen()
    {
        BankSystem.Existing?.OnPurchaseEvent.Subscribe(this, OnPurchase);
        Reload(Data);
    }

    public override void Reload(SpecialOfferData newData) => packDetails.Load(new PackDetailsPayload(newData.Pack));

    public void OnCloseClicked() => Close();

    /// <summary>He sees what he got, and there is no more to buy here.</summary>
    void OnPurchase(Purchase purchase)
    {
        if (purchase.Items.Count > 1)
            Close();
    }
}
