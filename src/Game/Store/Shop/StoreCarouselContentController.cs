namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;
using Place = Kelvarn.Engine.Place;

/// <summary>The packs that turn at the head of a department.</summary>
public sealed class StoreCarouselContentController : Element
{
    public const float FullHeight = 396;

    readonly Pager pager;
    readonly PageDots dots;
    IReadOnlyList<StoreMainPack> activePacks = [];
    IReadOnlyList<StorePackItemController> pages = [];
    StoreDeal? currentDeal;
    Action<StoreMainPack>? moreInfoAction;

    public StoreCarouselContentController()
    {
        Height = FullHeight;
        AddChildren(
            pager = new Pager { Place = Place.Fill, Turned = ShowDots },
            dots = new PageDots { Chosen = page => pager!.TurnTo(page) });
    }

    public void Load(StoreDeal deal, Action<StoreMainPack> moreInfo)
    {
        (currentDeal, moreInfoAction) = (deal, moreInfo);
        LoadPacks();
    }

    /// <summary>Leaves the pages alone while the same packs are on offer, and else stays on the one that was shown.</summary>
    public void LoadPacks()
    {
        if (currentDeal is null)
            return;
        var packs = currentDeal.CalculateActivePacks(PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer());
        Active = packs.Count > 0;
        if (packs.SequenceEqual(activePacks))
            return;
        var shown = activePacks.ElementAtOrDefault(pager.Page);
        activePacks = packs;
        pages = [.. packs.Select(MakePage)];
        pager.Load(pages, packs.Index().FirstOrDefault(pack => pack.Item == shown).Index);
        ShowDots(pager.Page);
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => LoadPacks());
        StartRoutine(Follow());
    }

    /// <summary>Offers end by themselves.</summary>
    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.For(1);
            if (activePacks.Any(pack => pack.IsTimed && PlayerPurchaseLog.GetOfferEndTime(pack) <= Manager.ServerNowUtc))
                LoadPacks();
        }
    }

    StorePackItemController MakePage(StoreMainPack pack)
    {
        var page = new StorePackItemController();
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
