namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>All that the player has, by kinds.</summary>
public sealed class InventoryFullscreenController : Fullscreen
{
    const string Items = "inventory", GuildBlocker = "guild_blocker", MoreInfo = "more_info";

    readonly ScreenFrame frame;
    readonly CategoryBar categories;
    readonly ContentDirector director, moreInfoContentController;
    readonly AnchoredInventorySaleController sale;

    public InventoryFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "inventory",
            Close = Close,
            Tabs = categories = new CategoryBar { Chosen = Show },
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Holder { Grow = new(0, 1), Children = [director = MakePages()] },
                        sale = new AnchoredInventorySaleController(),
                    ],
                },
                moreInfoContentController = new ContentDirector { Definitions = [new(MoreInfo, () => new PackMoreInfoContentController())] },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        categories.Load(
            [
                .. DefinitionSystem.Instance.GetSortedCategoryDefinitions()
                    .Where(category => category.InventoryType == InventoryCategoryDefinition.MAIN_INVENTORY_TYPE),
            ],
            category => GameContextSystem.Existing?.CachedInventoryCategoryViewStatuses.GetValueOrDefault(category)?.Count > 0);
        sale.Load(DefinitionSystem.Instance.Tables.InventoryTypes.Find(InventoryCategoryDefinition.MAIN_INVENTORY_TYPE)?.Packs, LoadMoreInfoView);
    }

    public override bool LeavePage()
    {
        if (moreInfoContentController.CurrentSelectionId.Length == 0)
            return false;
        moreInfoContentController.UnLoadContent();
        return true;
    }

    /// <param name="category">The kind of items to go on to.</param>
    public void Show(string category) => categories.Choose(category);

    void LoadMoreInfoView(StoreMainPack pack) => moreInfoContentController.LoadContent(
        MoreInfo, new PackMoreInfoContentPayload(pack, moreInfoContentController.UnLoadContent));

    void Show(InventoryCategoryDefinition category)
    {
        frame.Title = Phrase.Key(category.LocalizationKey);
        var (page, payload) = NewItems.IsOpen(category) ? PageOf(category.CategoryId) : (GuildBlocker, null);
        director.LoadContent(page, payload);
    }

    static ContentDirector MakePages() => new()
    {
        Definitions =
        [
            new(Items, () => new InventoryListContentController()),
            new("xp", () => new InventoryListContentController("XP_ASCENDING_SORT", "XP_DESCENDING_SORT")),
            new("resources", () => new InventoryListContentController(
                "RESOURCES_ALL_FILTER", "RESOURCES_OIL_FILTER", "RESOURCES_STEEL_FILTER", "RESOURCES_SILVER_FILTER")),
            new("parts", () => new InventoryPartsListContentController()),
            new("dogtags", () => new InventoryDogtagsListContentController()),
            new(GuildBlocker, () => new InventoryGuildBlockerContentController()),
        ],
    };

    static (string Page, string? Payload) PageOf(string category) => category switch
    {
        InventoryCategoryDefinition.PARTS_CATEGORY => ("parts", null),
        InventoryCategoryDefinition.DOGTAGS_CATEGORY => ("dogtags", null),
        InventoryCategoryDefinition.XP_CATEGORY => ("xp", category),
        InventoryCategoryDefinition.RESOURCES_CATEGORY => ("resources", category),
        _ => (Items, category),
    };
}
