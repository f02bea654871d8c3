namespace Kelvarn.News;

using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>Makes a pack of the store known.</summary>
public sealed class PackPromotionController : Content<PackMoreInfoContentPayload>
{
    readonly StorePackController pack;

    public PackPromotionController() => AddChildren(pack = new StorePackController { Inset = 0 });

    public override void Load(PackMoreInfoContentPayload payload) =>
        pack.Load(new StorePackPayload(payload.StoreMainPack, payload.MoreInfoClicked));
}
