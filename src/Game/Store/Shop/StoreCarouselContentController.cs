/*
 * Turns through the packs of a deal that are on offer. Load has PacksOnOffer follow the deal,
 * which calls LoadPacks when the packs differ; that makes new pages and hides the carousel when
 * there are none. The pager reports each turn to ShowDots.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The packs that turn at the head of a department.</summary>
public sealed class StoreCarouselContentController : Element
{
    public const float FullHeight = 396;

    readonly Pager pager;
    readonly PageDots dots;
    readonly PacksOnOffer offers;
    IReadOnlyList<StoreMainPack> activePacks = [];
    IReadOnlyList<StorePackItemController> pages = [];
    Action<StoreMainPack>? moreInfoAction;

    public StoreCarouselContentController()
    {
        Height = FullHeight;
        offers = Object.Add(new PacksOnOffer { Changed = LoadPacks });
        AddChildren(
            pager = new Pager { Place = Place.Fill, Turned = ShowDots },
            dots = new PageDots { Chosen = page => pager!.TurnTo(page) });
    }

    public void Load(StoreDeal deal, Action<StoreMainPack> moreInfo)
    {
        // Pages read this field when clicked, so a new action counts even when the packs are the
        // same and no pages are made.
        moreInfoAction = moreInfo;
        offers.Follow(deal);
    }

    /// <summary>Stays on the pack that was shown, while it is there.</summary>
    void LoadPacks(IReadOnlyList<StoreMainPack> packs)
    {
        Active = packs.Count > 0;
        // Read before activePacks is replaced, as the page number belongs to the old list. From A,
        // B, C with C shown to A, C the pager opens on page 1; if C is gone, the default index 0
        // opens the first.
        var shown = activePacks.ElementAtOrDefault(pager.Page);
        activePacks = packs;
        pages = [.. packs.Select(MakePage)];
        pager.Load(pages, packs.Index().FirstOrDefault(pack => pack.Item == shown).Index);
        ShowDots(pager.Page);
    }

    StorePackItemController MakePage(StoreMainPack pack)
    {
        var page = new StorePackItemController { HasDeliveries = true };
        page.Load(pack, () => moreInfoAction?.Invoke(pack));
        return page;
    }

    /// <summary>Beside the name of the pack.</summary>
    void ShowDots(int page)
    {
        dots.Show(page, pager.Count);
        dots.Width = pager.Count * PageDots.DotWidth;
        var isLeft = pages.ElementAtOrDefault(page)?.BeginsLeft != true;
        (dots.Place, dots.Position) = (isLeft ? Place.TopLeft : Place.TopRight, new(isLeft ? 10 : -10, -12));
    }
}
