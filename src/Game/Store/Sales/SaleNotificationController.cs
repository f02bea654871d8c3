namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>
/// Over the door of the store: how long the pack is still there that ends first, one of his own before all others. There
/// is nothing without one.
/// </summary>
public sealed class SaleNotificationController : Holder
{
    static readonly Plate amber = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 6 };

    readonly HorizontalLayout saleBanner;
    readonly Label saleBannerTime;
    long expirationDate;

    public SaleNotificationController()
    {
        Size = new(92, 22);
        AddChildren(saleBanner = new HorizontalLayout
        {
            Place = Place.Fill,
            Spacing = 4,
            Align = Anchor.Center,
            Active = false,
            Children =
            [
                new Image(amber) { Inset = 0, IsFree = true, TakesPointer = false },
                new Sign("timer", 16) { Colour = Palette.Ink },
                saleBannerTime = new Label("", TextKind.Caption) { Name = "SaleTime", Colour = Palette.Ink, TakesPointer = false },
            ],
        });
    }

    protected override void Created()
    {
        if (PlayerSystem.Existing is not { } player)
            return;
        player.PlayerChangedEvent.Subscribe(this, _ => UpdateSale());
        UpdateSale();
        StartRoutine(Follow());
    }

    void UpdateSale()
    {
        var packs = SpecialOffers.Find();
        if (packs.Count == 0)
        {
            packs = DefinitionSystem.Instance.Tables.StoreMain.Find(StoreMainDefinition.BundleDepartment)?.Carousel
                .CalculateActivePacks(PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer()) ?? [];
        }
        expirationDate = packs.Where(pack => pack.IsTimed).Select(PlayerPurchaseLog.GetOfferEndTime).DefaultIfEmpty().Min();
        ShowTime();
    }

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.For(1);
            if (saleBanner.Active && expirationDate <= Manager.ServerNowUtc)
                UpdateSale();
            else
                ShowTime();
        }
    }

    void ShowTime()
    {
        var left = expirationDate - Manager.ServerNowUtc;
        saleBanner.Active = left > 0;
        if (left > 0)
            saleBannerTime.Value = TimeUtility.TimeToDisplayStringConverter(left, false);
    }
}
