namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The department of packs, with those that are there only for a while at its head.</summary>
public sealed class BundleDepartmentController : Content<DepartmentPayload>
{
    const string Packs = "pack_list";

    readonly StoreCarouselContentController carousel;
    readonly ContentDirector packs;

    public BundleDepartmentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            carousel = new StoreCarouselContentController(),
            new Holder
            {
                Grow = new(0, 1),
                Children = [packs = new ContentDirector { Definitions = [new(Packs, () => new PackListController())] }],
            },
        ],
    });

    public override void Load(DepartmentPayload payload)
    {
        carousel.Load(payload.StoreDepartment.Carousel, payload.MoreInfoAction);
        packs.LoadContent(Packs, new PackListPayload(payload.StoreDepartment, payload.MoreInfoAction));
    }
}
