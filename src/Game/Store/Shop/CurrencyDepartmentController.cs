namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;
using Place = Kelvarn.Engine.Place;

/// <summary>A department of several shops, each about a currency. Some of their goods run out until new ones come.</summary>
public sealed class CurrencyDepartmentController : Content<DepartmentPayload>
{
    readonly StoreCarouselContentController carousel;
    readonly ShopBar shops;
    readonly RefreshOffer refresh;
    readonly StoreShelf shelf;
    StoreDepartment? storeDepartment;
    StoreSubDepartment? subDepartment;
    (long Previous, long Next) refreshTimes;
    bool isAsking;

    public CurrencyDepartmentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            carousel = new StoreCarouselContentController(),
            new ReadingLine
            {
                Height = 56,
                Padding = new Edges(0, 0, 8, 0),
                Children =
                [
                    new Image { Inset = 0, IsFree = true, Colour = Colour.Hex("252C31") },
                    shops = new ShopBar { Grow = new(1, 0), Chosen = NavigationButtonClicked },
                    refresh = new RefreshOffer { Clicked = RefreshSubdepartment },
                ],
            },
            new Holder { Grow = new(0, 1), Children = [shelf = new StoreShelf()] },
        ],
    });

    static PlayerSystem Player => PlayerSystem.Instance;

    int RefreshLevel => subDepartment is { } shop && Player.PlayerPurchaseLog.Find(shop) is { } log
        ? StoreTime.GetRefreshLevel(log.RefreshLevel, log.RefreshTimestamp, refreshTimes.Previous)
        : 0;

    public override void Load(DepartmentPayload payload)
    {
        if (storeDepartment != payload.StoreDepartment)
        {
            storeDepartment = payload.StoreDepartment;
            subDepartment = null;
            carousel.Load(storeDepartment.Carousel, payload.MoreInfoAction);
            shops.Load(storeDepartment.SubDepartments);
        }
        var shop = storeDepartment.Find(payload.SubDepartmentId)
            ?? storeDepartment.Find(StoreMainDefinition.CurrencyGoldDepartment)
            ?? storeDepartment.SubDepartments.FirstOrDefault();
        if (shop is not null)
            shops.Choose(shop);
    }

    public void NavigationButtonClicked(StoreSubDepartment shop)
    {
        if (shop == subDepartment)
            return;
        subDepartment = shop;
        AnalyticsSystem.Existing?.StoreNavigation(StoreMainDefinition.CurrencyDepartment, shop.Id);
        shelf.Clear();
        UpdateSubdepartmentRefreshData();
    }

    protected override void Created()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateSubdepartmentRefreshData());
        StartRoutine(Follow());
    }

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.For(0.5f);
            if (subDepartment is not { IsUnlimited: false })
                continue;
            if (refreshTimes.Next <= Manager.ServerNowUtc)
                UpdateSubdepartmentRefreshData();
            refresh.TimeLeft = refreshTimes.Next - Manager.ServerNowUtc;
        }
    }

    void UpdateSubdepartmentRefreshData()
    {
        if (storeDepartment is not { } department || subDepartment is not { } shop)
            return;
        refreshTimes = StoreTime.GetRefreshTimes(shop.RefreshTimes, Manager.ServerNowUtc);
        List<StoreOffer> offers =
        [
            .. shop.Bundles.Select(place => DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName) is { } bundle
                ? new StoreOffer(bundle, department, shop, place.IsUnlimited, IsSoldOut(shop, place))
                : null).OfType<StoreOffer>(),
        ];
        shelf.Items = offers;
        shops.Refresh();
        refresh.Active = !shop.IsUnlimited;
        refresh.TimeLeft = refreshTimes.Next - Manager.ServerNowUtc;
        refresh.Price = DefinitionSystem.Instance.Tables.GetRefreshPrice(department, shop, RefreshLevel);
        refresh.IsInteractable = !isAsking && offers.Exists(offer => offer.IsSoldOut);
    }

    bool IsSoldOut(StoreSubDepartment shop, StoreMainBundle place) =>
        !shop.IsUnlimited
        && place.AmountMax >= 1
        && Player.PlayerPurchaseLog.Find(shop)?.Bundles.GetValueOrDefault(place.BundleName) is { } bought
        && bought.PeriodAmount >= place.AmountMax
        && bought.LastPurchaseTimestamp > refreshTimes.Previous;

    void RefreshSubdepartment()
    {
        if (storeDepartment is not { } department || subDepartment is not { } shop)
            return;
        RefreshOffer.Confirm(department, shop, RefreshLevel, asking =>
        {
            isAsking = asking;
            if (IsAlive)
                UpdateSubdepartmentRefreshData();
        });
    }
}
