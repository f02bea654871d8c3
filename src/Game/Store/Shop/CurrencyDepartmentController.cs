namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>A department of several shops, each about a currency. Some of their goods run out until new ones come.</summary>
public sealed class CurrencyDepartmentController : GoodsDepartmentController
{
    readonly ShopBar shops;
    StoreDepartment? shownDepartment;
    StoreSubDepartment? subDepartment;
    (long Previous, long Next) refreshTimes;

    public CurrencyDepartmentController() : this(new ShopBar { Grow = new(1, 0) }) { }

    CurrencyDepartmentController(ShopBar shops) : base(shops, new Edges(0, 0, 8, 0))
    {
        this.shops = shops;
        shops.Chosen = NavigationButtonClicked;
    }

    protected override StoreSubDepartment? Shop => subDepartment;

    protected override int RefreshLevel => subDepartment is { } shop && PlayerSystem.Instance.PlayerPurchaseLog.Find(shop) is { } log
        ? StoreTime.GetRefreshLevel(log.RefreshLevel, log.RefreshTimestamp, refreshTimes.Previous)
        : 0;

    protected override long NextGoods => refreshTimes.Next;

    public override void Load(DepartmentPayload payload)
    {
        base.Load(payload);
        var department = payload.StoreDepartment;
        if (shownDepartment != department)
        {
            (shownDepartment, subDepartment) = (department, null);
            shops.Load(department.SubDepartments);
        }
        var shop = department.Find(payload.SubDepartmentId)
            ?? department.Find(StoreMainDefinition.CurrencyGoldDepartment)
            ?? department.SubDepartments.FirstOrDefault();
        if (shop is not null)
            shops.Choose(shop);
    }

    public void NavigationButtonClicked(StoreSubDepartment shop)
    {
        if (shop == subDepartment)
            return;
        subDepartment = shop;
        AnalyticsSystem.Existing?.StoreNavigation(StoreMainDefinition.CurrencyDepartment, shop.Id);
        ClearShelf();
        ShowGoods();
    }

    protected override void ShowGoods()
    {
        refreshTimes = subDepartment is { IsUnlimited: false } shop ? StoreTime.GetRefreshTimes(shop.RefreshTimes, Manager.ServerNowUtc) : default;
        base.ShowGoods();
        shops.Refresh();
    }

    protected override IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop) =>
        from place in shop.Bundles
        let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName)
        where bundle is not null
        select new StoreOffer(bundle, department, shop, place.IsUnlimited, IsSoldOut(shop, place));

    /// <summary>Only what is sold out comes anew.</summary>
    protected override bool CanRefresh(IReadOnlyList<StoreOffer> offers) => offers.Any(offer => offer.IsSoldOut);

    protected override void OnGoodsDue() => ShowGoods();

    bool IsSoldOut(StoreSubDepartment shop, StoreMainBundle place) =>
        !shop.IsUnlimited
        && place.AmountMax >= 1
        && PlayerSystem.Instance.PlayerPurchaseLog.Find(shop)?.Bundles.GetValueOrDefault(place.BundleName) is { } bought
        && bought.PeriodAmount >= place.AmountMax
        && bought.LastPurchaseTimestamp > refreshTimes.Previous;
}
