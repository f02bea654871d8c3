/*
 * Lists goods that never run out, so there is no refresh level and no time to wait for. Load notes
 * which shop is wanted, and Shop finds it again whenever it is asked for. Derived shops differ in
 * the cell they hand to the constructor, and the one for heroes also narrows the list.
 */
namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A shop that always has the same goods, as many as the player can pay.</summary>
public class StoreItemsListNoRefreshController : GoodsDepartmentController
{
    readonly Label departmentDescription;
    /// <summary>
    /// Empty when no particular shop was asked for.
    /// </summary>
    string shopId = "";

    public StoreItemsListNoRefreshController() : this(() => new StoreGoldCostItemController()) { }

    private protected StoreItemsListNoRefreshController(Func<GenericStoreItemController> makeCell) : this(new Label { Grow = new(1, 0) }, makeCell) { }

    StoreItemsListNoRefreshController(Label head, Func<GenericStoreItemController> makeCell)
        : base(head, new Edges(16, 0), makeCell) => departmentDescription = head;

    /// <summary>
    /// An empty or unknown id falls back to the first shop; a department without shops gives null.
    /// </summary>
    protected override StoreSubDepartment? Shop => Department?.Find(shopId) ?? Department?.SubDepartments.FirstOrDefault();

    protected override int RefreshLevel => 0;

    protected override long NextGoods => 0;

    public override void Load(DepartmentPayload payload)
    {
        // Set before the base loads, since Shop depends on it and would otherwise still give the
        // shop of the payload before.
        shopId = payload.SubDepartmentId;
        base.Load(payload);
        departmentDescription.Phrase = Phrase.Key(payload.StoreDepartment.LocalizationKey);
        ShowGoods();
    }

    /// <summary>
    /// Each offer is made unlimited and not sold out, whatever its place in the shop says. Bundles
    /// unknown to the tables are dropped.
    /// </summary>
    protected override IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop) =>
        from place in shop.Bundles
        let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName)
        where bundle is not null
        select new StoreOffer(bundle, department, shop, IsUnlimited: true, IsSoldOut: false);

    protected override void OnGoodsDue() { }
}

/// <summary>A shop that sells gold.</summary>
public sealed class GoldStoreListController() : StoreItemsListNoRefreshController(() => new GoldStoreItem());

/// <summary>A shop for heroes: their parts and dog tags, whatever else lies there.</summary>
public sealed class PartsStoreController() : StoreItemsListNoRefreshController(() => new StorePartItem())
{
    /// <summary>
    /// Keeps the order of the base's list and lets an offer through if its first content is a hero
    /// part or its item is a blueprint.
    /// </summary>
    protected override IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop) => base
        .ListGoods(department, shop)
        .Where(offer => offer.Thing?.Type == RecipeComponent.Key_type_hero_part || offer.Item?.IsBlueprint() == true);
}
