namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>All that the player has, by kinds.</summary>
public sealed class InventoryFullscreenController : Fullscreen
{
    const string Items = "inventory", GuildBlocker = "guild_blocker";

    readonly ScreenFrame frame;
    readonly CategoryBar categories;
    readonly ContentDirector director;

    public InventoryFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "inventory",
            Close = Close,
            Tabs = categories = new CategoryBar { Chosen = Show },
            Children =
            [
                director = new ContentDirector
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
                },
            ],
        },
    ];

    public override void StartFullScreen() => categories.Load(
        [
            .. DefinitionSystem.Instance.GetSortedCategoryDefinitions()
                .Where(category => category.InventoryType == InventoryCategoryDefinition.MAIN_INVENTORY_TYPE),
        ],
        category => GameContextSystem.Existing?.CachedInventoryCategoryViewStatuses.GetValueOrDefault(category)?.Count > 0);

    void Show(InventoryCategoryDefinition category)
    {
        frame.Title = Phrase.Key(category.LocalizationKey);
        var isOpen = !category.GuildRestricted || PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();
        var (page, payload) = isOpen ? PageOf(category.CategoryId) : (GuildBlocker, null);
        director.LoadContent(page, payload);
    }

    static (string Page, string? Payload) PageOf(string category) => category switch
    {
        InventoryCategoryDefinition.PARTS_CATEGORY => ("parts", null),
        InventoryCategoryDefinition.DOGTAGS_CATEGORY => ("dogtags", null),
        InventoryCategoryDefinition.XP_CATEGORY => ("xp", category),
        InventoryCategoryDefinition.RESOURCES_CATEGORY => ("resources", category),
        _ => (Items, category),
    };
}
