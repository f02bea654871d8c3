namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>
/// Over the door of the store: how long the pack is still there that ends first, one of his own before all others. There
/// is nothing without one.
/// </summary>
public sealed class SaleNotificationController : Holder
{
    static readonly Plate amber = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 6 };

    readonly Holder saleBanner;
    readonly Photo saleBannerImage;
    readonly Label saleBannerTime;
    long expirationDate;

    public SaleNotificationController()
    {
        Size = new(104, 22);
        AddChildren(saleBanner = new Holder
        {
            Place = Place.Fill,
            Active = false,
            Children =
            [
                new Image(amber) { Inset = 0, TakesPointer = false },
                // He looks over the edge.
                saleBannerImage = new Photo { Place = Place.BottomLeft, Position = new(4, 0), Size = new(36), TakesPointer = false },
                saleBannerTime = new Label("", TextKind.Caption)
                {
                    Name = "SaleTime", Inset = new(42, 0, 6, 0), Colour = Palette.Ink, Align = Anchor.Center, TakesPointer = false,
                },
            ],
        });
    }

    protected override void Created()
    {
        if (PlayerSystem.Existing is not { } player)
            return;
        player.PlayerChangedEvent.Subscribe(this, _ => UpdateSale());
        UpdateSale();
        Every(1, Follow);
    }

    void UpdateSale()
    {
        var packs = SpecialOffers.Find();
        if (packs.Count == 0)
        {
            packs = DefinitionSystem.Instance.Tables.StoreMain.Find(StoreMainDefinition.BundleDepartment)?.Carousel
                .CalculateActivePacks(PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer()) ?? [];
        }
        var first = packs.Where(pack => pack.IsTimed).MinBy(PlayerPurchaseLog.GetOfferEndTime);
        expirationDate = first is null ? 0 : PlayerPurchaseLog.GetOfferEndTime(first);
        if (first is not null)
            ShowHero(first);
        ShowTime();
    }

    void ShowHero(StoreMainPack pack)
    {
        var tables = DefinitionSystem.Instance.Tables;
        var look = DefinitionSystem.Instance.GetHeaderTemplateDefinition(tables.StorePacks.Find(pack.Name)?.TemplateKey ?? "");
        if (tables.Heroes.Find(look?.ShowcasedHero ?? "") is { } hero)
            saleBannerImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
    }

    void Follow()
    {
        if (saleBanner.Active && expirationDate <= Manager.ServerNowUtc)
            UpdateSale();
        else
            ShowTime();
    }

    void ShowTime()
    {
        var left = expirationDate - Manager.ServerNowUtc;
        saleBanner.Active = left > 0;
        if (left > 0)
            saleBannerTime.Value = TimeUtility.TimeToDisplayStringConverter(left, false);
    }
}
