/*
 * Shows a row of doors above one content area, and each door loads its shop into that area. The
 * static table drives everything: the constructor makes a door and a content definition for each
 * entry, StartFullScreen gives the doors their names and clicks, and Open asks the director for a
 * shop by its key.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;

/// <summary>The shops that no department of the store is made as now, with the goods of those that are.</summary>
sealed class SampleShops : Fullscreen
{
    /// <summary>
    /// Shop is the key under which the director finds Make, so it must differ between entries.
    /// Department may repeat, as it does for supplies and gold.
    /// </summary>
    static readonly (string Name, string Department, string Shop, Func<Content> Make)[] shops =
    [
        ("STORE_DEPARTMENT_ALLIANCE", "guild_department", "c_guild_store_department", () => new StoreItemsListController()),
        ("STORE_DEPARTMENT_SUPPLIES", StoreMainDefinition.CurrencyDepartment, "e_gold_items_department", () => new StoreItemsListNoRefreshController()),
        ("ITEM_GOLD", StoreMainDefinition.CurrencyDepartment, StoreMainDefinition.CurrencyGoldDepartment, () => new GoldStoreListController()),
        ("CATEGORY_DOG_TAGS", StoreMainDefinition.LTOdepartment, "f_limited_department", () => new PartsStoreController()),
    ];

    readonly ContentDirector director;
    /// <summary>
    /// One door for each entry in the same order, since StartFullScreen pairs the two by position.
    /// </summary>
    readonly CategoryStoreItemController[] doors = [.. shops.Select(_ => new CategoryStoreItemController())];

    public SampleShops() => Children =
    [
        new ScreenFrame
        {
            Icon = "store",
            Close = Close,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new ReadingLine { Padding = 8, Spacing = 6, Children = [.. doors] },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                director = new ContentDirector { Definitions = [.. shops.Select(shop => new ContentDefinition(shop.Shop, shop.Make))] },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        foreach (var (door, shop) in doors.Zip(shops))
            door.Load(shop.Name, shop.Shop, (_, _) => Open(shop.Department, shop.Shop));
        // Without this the area below the doors would stay empty until the first click.
        Open(shops[0].Department, shops[0].Shop);
    }

    /// <summary>
    /// The department must exist in the store's table, as the result of Find is passed on
    /// unchecked.
    /// </summary>
    void Open(string department, string shop) => director.LoadContent(
        shop, new DepartmentPayload(DefinitionSystem.Instance.Tables.StoreMain.Find(department)!, shop, _ => { }));
}
