namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>A department that has goods on a shelf, and new ones from time to time or for whoever pays for them.</summary>
public abstract class GoodsDepartmentController : Content<DepartmentPayload>
{
    readonly StoreCarouselContentController carousel;
    readonly RefreshOffer refresh;
    readonly StoreShelf shelf;
    readonly SaleDescriptionBannerController sale;
    bool isAsking;

    /// <param name="head">Stands over the shelf, beside the time at which new goods come.</param>
    /// <param name="makeCell">A place on the shelf, where it isn't the usual one.</param>
    private protected GoodsDepartmentController(
        Element head, Edges padding = default, Func<GenericStoreItemController>? makeCell = null) => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            carousel = new StoreCarouselContentController(),
            new ReadingLine
            {
                Height = 56,
                Padding = padding,
                Children =
                [
                    new Image { Inset = 0, IsFree = true, Colour = Palette.Bar },
                    head,
                    refresh = new RefreshOffer { Clicked = RefreshGoods },
                ],
            },
            sale = new SaleDescriptionBannerController(),
            new Holder { Grow = new(0, 1), Children = [shelf = new StoreShelf(makeCell ?? (() => new GenericStoreItemController()))] },
        ],
    });

    protected StoreDepartment? Department { get; private set; }

    /// <summary>The shop whose goods are shown.</summary>
    protected abstract StoreSubDepartment? Shop { get; }

    /// <summary>How often the player has paid for new goods lately.</summary>
    protected abstract int RefreshLevel { get; }

    /// <summary>When new goods come by themselves; 0 while that isn't known.</summary>
    protected abstract long NextGoods { get; }

    public override void Load(DepartmentPayload payload)
    {
        Department = payload.StoreDepartment;
        carousel.Load(Department.Carousel, payload.MoreInfoAction);
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowGoods());
        Every(0.5f, Follow);
    }

    protected abstract IEnumerable<StoreOffer> ListGoods(StoreDepartment department, StoreSubDepartment shop);

    /// <summary>Whether it makes sense to pay for new goods.</summary>
    protected virtual bool CanRefresh(IReadOnlyList<StoreOffer> offers) => true;

    /// <summary>It is time for new goods.</summary>
    protected abstract void OnGoodsDue();

    protected void ClearShelf() => shelf.Clear();

    protected virtual void ShowGoods()
    {
        if (Department is not { } department || Shop is not { } shop)
            return;
        sale.Load(DefinitionSystem.Instance.Tables.FlashSales.Values.FirstOrDefault(each =>
            each.IsFlashSaleActive(Manager.ServerNowUtc) && each.Departments.Contains(department.Id)));
        List<StoreOffer> offers = [.. ListGoods(department, shop)];
        shelf.Items = offers;
        refresh.Active = !shop.IsUnlimited && NextGoods > 0;
        refresh.TimeLeft = NextGoods - Manager.ServerNowUtc;
        refresh.Price = DefinitionSystem.Instance.Tables.GetRefreshPrice(department, shop, RefreshLevel);
        refresh.IsInteractable = !isAsking && CanRefresh(offers);
    }

    void Follow()
    {
        sale.SetTimer();
        if (sale.IsOver)
            ShowGoods();
        if (Shop is not { IsUnlimited: false } || NextGoods == 0)
            return;
        refresh.TimeLeft = NextGoods - Manager.ServerNowUtc;
        if (NextGoods <= Manager.ServerNowUtc)
            OnGoodsDue();
    }

    void RefreshGoods()
    {
        if (Department is not { } department || Shop is not { } shop)
            return;
        RefreshOffer.Confirm(department, shop, RefreshLevel, asking =>
        {
            isAsking = asking;
            if (IsAlive)
                ShowGoods();
        });
    }
}
