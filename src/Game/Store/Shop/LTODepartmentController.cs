namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;
using Place = Kelvarn.Engine.Place;

/// <summary>The rare goods. The service chooses a few for each player, and others the next day.</summary>
public sealed class LTODepartmentController : Content<DepartmentPayload>
{
    readonly StoreCarouselContentController carousel;
    readonly RefreshOffer refresh;
    readonly StoreShelf shelf;
    StoreDepartment? storeDepartment;
    long cachedRefreshTimestamp;
    bool isAsking;

    public LTODepartmentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            carousel = new StoreCarouselContentController(),
            new ReadingLine
            {
                Height = 56,
                Padding = new Edges(16, 0, 8, 0),
                Children =
                [
                    new Image { Inset = 0, IsFree = true, Colour = Colour.Hex("252C31") },
                    new Label(Phrase.Key("STORE_LIMITED_NOTE")) { Grow = new(1, 0) },
                    refresh = new RefreshOffer { Clicked = OnRefreshClicked },
                ],
            },
            new Holder { Grow = new(0, 1), Children = [shelf = new StoreShelf()] },
        ],
    });

    StoreSubDepartment? Shop => storeDepartment?.SubDepartments.FirstOrDefault();

    PlayerLimitedSubDepartment? Stock =>
        PlayerSystem.Instance.PlayerLimitedDepartmentStore.SubDepartments.GetValueOrDefault(Shop?.Id ?? "");

    public override void Load(DepartmentPayload payload)
    {
        storeDepartment = payload.StoreDepartment;
        carousel.Load(storeDepartment.Carousel, payload.MoreInfoAction);
        RequestSystem.Instance.RestockLimitedDepartment();
        RefreshDepartmentView();
    }

    public void OnRefreshClicked()
    {
        if (Shop is { } shop && Stock is { } stock)
            RefreshOffer.Confirm(storeDepartment!, shop, stock.RefreshLevel, asking =>
            {
                isAsking = asking;
                if (IsAlive)
                    RefreshDepartmentView();
            });
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => RefreshDepartmentView());
        StartRoutine(Follow());
    }

    /// <summary>When it is time, new goods are asked for once.</summary>
    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.For(1);
            if (cachedRefreshTimestamp == 0)
                continue;
            refresh.TimeLeft = cachedRefreshTimestamp - Manager.ServerNowUtc;
            if (Manager.ServerNowUtc < cachedRefreshTimestamp)
                continue;
            cachedRefreshTimestamp = 0;
            RequestSystem.Instance.RestockLimitedDepartment();
        }
    }

    void RefreshDepartmentView()
    {
        if (Shop is not { } shop || Stock is not { } stock)
            return;
        var tables = DefinitionSystem.Instance.Tables;
        cachedRefreshTimestamp = stock.RefreshTimestamp;
        refresh.TimeLeft = cachedRefreshTimestamp - Manager.ServerNowUtc;
        refresh.Price = tables.GetRefreshPrice(storeDepartment!, shop, stock.RefreshLevel);
        refresh.IsInteractable = !isAsking;
        shelf.Items =
        [
            .. stock.Bundles
                .Where(bundle => tables.StoreBundles.ContainsKey(bundle.BundleKey))
                .Select(bundle => new StoreOffer(
                    tables.StoreBundles.Find(bundle.BundleKey)!, storeDepartment!, shop, IsUnlimited: false, bundle.Amount < 1)),
        ];
    }
}
