namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The rare goods. The service chooses a few for each player, and others the next day.</summary>
public sealed class LTODepartmentController()
    : GoodsDepartmentController(new Label(Phrase.Key("STORE_LIMITED_NOTE")) { Grow = new(1, 0) }, new Edges(16, 0, 8, 0))
{
    /// <summary>Of these goods the next ones have been asked for.</summary>
    long askedFor;

    protected override StoreSubDepartment? Shop => Department?.SubDepartments.FirstOrDefault();

    protected override int RefreshLevel => Stock?.RefreshLevel ?? 0;

    protected override long NextGoods => Stock?.RefreshTimestamp ?? 0;

    PlayerLimitedSubDepartment? Stock => PlayerSystem.Instance.GetLimitedSubDepartmentStore(Shop?.Id ?? "");

    public override void Load(DepartmentPayload payload)
    {
        base.Load(payload);
        RequestSystem.Instance.RestockLimitedDepartment();
        ShowGoods();
    }

    protected override IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop) =>
        from place in Stock?.Bundles ?? []
        let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleKey)
        where bundle is not null
        let offer = new StoreOffer(bundle, department, shop, IsUnlimited: false, place.Amount < 1)
        select offer with { IsSoldOut = offer.IsSoldOut || PlayerSystem.Instance.PlayerVIP.IsNeedless(offer.Item) };

    protected override void OnGoodsDue()
    {
        if (askedFor == NextGoods)
            return;
        askedFor = NextGoods;
        RequestSystem.Instance.RestockLimitedDepartment();
    }
}
