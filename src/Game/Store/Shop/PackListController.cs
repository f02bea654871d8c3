/*
 * Lists the packs of a department's first shop that are on offer now, a banner for each. Load
 * hands the shop's packs to PacksOnOffer, which looks again each second and on player changes, and
 * fills infiniteScroll only when the packs differ.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <param name="LoadDetails">Tells all about a pack.</param>
public sealed record PackListPayload(StoreDepartment Department, Action<StoreMainPack> LoadDetails);

/// <summary>The packs of a department that the player can buy now.</summary>
public sealed class PackListController : Content<PackListPayload>
{
    const float BannerHeight = 360;

    readonly ScrollList<StoreMainPack> infiniteScroll;
    readonly PacksOnOffer offers;
    Action<StoreMainPack>? loadDetailsAction;

    public PackListController()
    {
        // The lambda reads infiniteScroll when it is called, so it can be written before the field
        // is set.
        offers = Object.Add(new PacksOnOffer { Changed = active => infiniteScroll!.Items = active });
        AddChildren(infiniteScroll = new ScrollList<StoreMainPack>(
            new GridLayout { Columns = 1, Cell = new(0, BannerHeight), Spacing = 10, Padding = new Edges(0, 10) })
        {
            Rows = { { () => new StorePackItemController(), (banner, pack) => banner.Load(pack, () => loadDetailsAction?.Invoke(pack)) } },
            // Prices stand at both sides.
            WayBack = Place.Bottom,
            Empty = new EmptyNote("offers", Phrase.Key("STORE_PACKS_EMPTY")),
        });
    }

    public override void Load(PackListPayload payload)
    {
        loadDetailsAction = payload.LoadDetails;
        // A department without shops follows null, which counts as no packs.
        offers.Follow(payload.Department.SubDepartments is [var shop, ..] ? shop.Packs : null);
    }
}
