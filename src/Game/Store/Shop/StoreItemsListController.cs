/*
 * Lists the goods of a department's first shop and marks those of which the player has bought his
 * share since the last refresh. ShowGoods works out the refresh times before the base shows
 * anything, because the refresh level, the time of the next goods and the check for sold out goods
 * all rest on them. When new goods are due it simply runs again, and older purchases no longer
 * count.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A shop whose goods run out, until new ones come or the player pays for them.</summary>
public class StoreItemsListController : GoodsDepartmentController
{
    /// <summary>
    /// Null when a derived shop brings its own head.
    /// </summary>
    readonly Label? departmentDescription;
    (long Previous, long Next) refreshTimes;

    public StoreItemsListController() : this(new Label { Grow = new(1, 0) }) { }

    private protected StoreItemsListController(Element head, Edges padding) : base(head, padding) { }

    StoreItemsListController(Label head) : this(head, new Edges(16, 0, 8, 0)) => departmentDescription = head;

    protected override StoreSubDepartment? Shop => Department?.SubDepartments.FirstOrDefault();

    /// <summary>
    /// The level in the log is weighed against the last refresh; without a shop or a log it is 0.
    /// </summary>
    protected override int RefreshLevel => Shop is { } shop && PlayerSystem.Instance.PlayerPurchaseLog.Find(shop) is { } log
        ? StoreTime.GetRefreshLevel(log.RefreshLevel, log.RefreshTimestamp, refreshTimes.Previous)
        : 0;

    protected override long NextGoods => refreshTimes.Next;

    public override void Load(DepartmentPayload payload)
    {
        base.Load(payload);
        departmentDescription?.Phrase = Phrase.Key(payload.StoreDepartment.LocalizationKey);
        ShowGoods();
    }

    protected override void ShowGoods()
    {
        // An unlimited shop, or none at all, has both times at 0.
        refreshTimes = Shop is { IsUnlimited: false } shop ? StoreTime.GetRefreshTimes(shop.RefreshTimes, Manager.ServerNowUtc) : default;
        base.ShowGoods();
    }

    /// <summary>
    /// Bundles that the tables don't know are left out.
    /// </summary>
    protected override IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop) =>
        from place in shop.Bundles
        let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName)
        where bundle is not null
        select new StoreOffer(bundle, department, shop, place.IsUnlimited, IsSoldOut(shop, place));

    /// <summary>Only what is sold out comes anew.</summary>
    protected override bool CanRefresh(IReadOnlyList<StoreOffer> offers) => offers.Any(offer => offer.IsSoldOut);

    protected override void OnGoodsDue() => ShowGoods();

    /// <summary>
    /// With an AmountMax of 3, the third purchase sells it out until a refresh falls at or after
    /// the last purchase. An AmountMax of 0 sets no limit.
    /// </summary>
    bool IsSoldOut(StoreSubDepartment shop, StoreMainBundle place) =>
        !shop.IsUnlimited
        && place.AmountMax >= 1
        && PlayerSystem.Instance.PlayerPurchaseLog.Find(shop)?.Bundles.GetValueOrDefault(place.BundleName) is { } bought
        && bought.PeriodAmount >= place.AmountMax
        && bought.LastPurchaseTimestamp > refreshTimes.Previous;
}
