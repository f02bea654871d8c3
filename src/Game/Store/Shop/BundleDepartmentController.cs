namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>The packs that the player can buy now.</summary>
public sealed class BundleDepartmentController : Content<DepartmentPayload>
{
    const float BannerHeight = 280;

    readonly StoreCarouselContentController carousel;
    readonly ScrollList<StoreMainPack> packs;
    readonly PacksOnOffer offers;
    DepartmentPayload? department;

    public BundleDepartmentController()
    {
        offers = Object.Add(new PacksOnOffer { Changed = active => packs!.Items = active });
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                carousel = new StoreCarouselContentController(),
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        packs = new ScrollList<StoreMainPack>(new InfinityVerticalScrollRect(
                            new GridLayout { Columns = 1, Cell = new(0, BannerHeight), Spacing = 10, Padding = new Edges(0, 10) }))
                        {
                            Rows = { { () => new StorePackItemController(), (banner, pack) => banner.Load(pack, () => department?.MoreInfoAction(pack)) } },
                            Empty = new EmptyNote("offers", Phrase.Key("STORE_PACKS_EMPTY")),
                        },
                    ],
                },
            ],
        });
    }

    public override void Load(DepartmentPayload payload)
    {
        department = payload;
        carousel.Load(payload.StoreDepartment.Carousel, payload.MoreInfoAction);
        offers.Follow(payload.StoreDepartment.SubDepartments is [var shop, ..] ? shop.Packs : null);
    }
}
