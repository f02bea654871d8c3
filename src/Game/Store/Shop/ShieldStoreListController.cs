/*
 * Lists the shields that all shops of a department offer. Load keeps the payload, and ShowShields
 * builds the offers from it, then again on each player change. The items made by MakeItem send
 * their wishes back through the payload's actions.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GoToGoldDepartment">For a player who can't pay what he wants in this department.</param>
/// <param name="ShowConfirmation">Asks before a shield that lasts so many seconds takes the place of another one.</param>
public sealed record ShieldStoreListPayload(
    Action<StoreDepartment> GoToGoldDepartment, Action<Action, int> ShowConfirmation, StoreDepartment StoreDepartment);

/// <summary>The shields of a department.</summary>
public sealed class ShieldStoreListController : Content<ShieldStoreListPayload>
{
    readonly ScrollList<StoreOffer> infiniteScroll;
    ShieldStoreListPayload? payload;

    public ShieldStoreListController() => AddChildren(infiniteScroll = new ScrollList<StoreOffer>(
        new VerticalLayout { Spacing = 8, Padding = 12 })
    {
        // The offers are made anew each time, so the bundle's id tells which row belongs to which
        // shield.
        KeyOf = offer => offer.Bundle.Id,
        Rows = { { MakeItem, (item, offer) => item.Load(offer) } },
        Empty = new EmptyNote("shield", Phrase.Key("STORE_SHELF_EMPTY")),
    });

    public override void Load(ShieldStoreListPayload payload)
    {
        this.payload = payload;
        ShowShields();
    }

    public void GoToGoldDepartment(StoreDepartment department) => payload?.GoToGoldDepartment(department);

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowShields());

    /// <summary>
    /// The payload is read when an action is called, so items made earlier use the latest one. It
    /// can't be null then, as rows come only after a Load.
    /// </summary>
    ShieldStoreItem MakeItem() => new()
    {
        NotEnoughGoldAction = () => GoToGoldDepartment(payload!.StoreDepartment),
        ShowConfirmation = (go, value) => payload!.ShowConfirmation(go, value),
    };

    void ShowShields()
    {
        // The player may change before the first Load.
        if (payload is not { StoreDepartment: var department })
            return;
        // Shops and their bundles keep their order. A place whose bundle has no definition is left
        // out, and so is what is not a shield.
        infiniteScroll.Items =
        [
            .. from shop in department.SubDepartments
               from place in shop.Bundles
               let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName)
               where bundle is not null
               let offer = new StoreOffer(bundle, department, shop, place.IsUnlimited, IsSoldOut: false)
               where offer.IsShield
               select offer,
        ];
    }
}
