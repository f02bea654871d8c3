namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>A department of several shops, each about a currency. Some of their goods run out until new ones come.</summary>
public sealed class CurrencyDepartmentController : StoreItemsListController
{
    readonly ShopBar shops;
    StoreDepartment? shownDepartment;
    StoreSubDepartment? subDepartment;

    public CurrencyDepartmentController() : this(new ShopBar { Grow = new(1, 0) }) { }

    CurrencyDepartmentController(ShopBar shops) : base(shops, new Edges(0, 0, 8, 0))
    {
        this.shops = shops;
        shops.Chosen = NavigationButtonClicked;
    }

    protected override StoreSubDepartment? Shop => subDepartment;

    public override void Load(DepartmentPayload payload)
    {
        base.Load(payload);
        var department = payload.StoreDepartment;
        if (shownDepartment != department)
        {
            (shownDepartment, subDepartment) = (department, null);
            shops.Load(department.SubDepartments);
        }
        var shop = department.Find(payload.SubDepartmentId)
            ?? department.Find(StoreMainDefinition.CurrencyGoldDepartment)
            ?? department.SubDepartments.FirstOrDefault();
        if (shop is not null)
            shops.Choose(shop);
    }

    public void NavigationButtonClicked(StoreSubDepartment shop)
    {
        if (shop == subDepartment)
            return;
        subDepartment = shop;
        AnalyticsSystem.Existing?.StoreNavigation(StoreMainDefinition.CurrencyDepartment, shop.Id);
        ClearShelf();
        ShowGoods();
    }

    protected override void ShowGoods()
    {
        base.ShowGoods();
        shops.Refresh();
    }
}
