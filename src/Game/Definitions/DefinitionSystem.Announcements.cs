/*
 * Serves announcements, their templates and promotional banners by passing each request to the
 * matching table in Tables. Full lists hand out the table object itself, not a copy, and single
 * lookups can return null. Only the active banners and the sorted priorities are built anew on
 * each call.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Quorvel.App;

/// <summary>News, banners and what they look like.</summary>
public sealed partial class DefinitionSystem
{
    public IReadOnlyDictionary<string, AnnouncementDefinition> GetAnnouncementDefinitions() => Tables.Announcements;

    public AnnouncementDefinition? GetAnnouncementDefinitionByKey(string key) => Tables.Announcements.Find(key);

    public AnnouncementTemplateDefinition? GetAnnouncementTemplateDefinition(string key) => Tables.AnnouncementTemplates.Find(key);

    public HeaderTemplateDefinition? GetHeaderTemplateDefinition(string key) => Tables.HeaderTemplates.Find(key);

    public IReadOnlyDictionary<string, PromotionalBannerDefinition> GetPromotionalBannerDefinitions() => Tables.PromotionalBanners;

    public PromotionalBannerDefinition? GetPromotionalBannerDefinition(string key) => Tables.PromotionalBanners.Get(key);

    /// <summary>
    /// The copy is filled at once against the server clock, so it doesn't change when a banner
    /// later starts or ends; call again for a fresh answer. Entries keep their keys and the table's
    /// order.
    /// </summary>
    public IReadOnlyDictionary<string, PromotionalBannerDefinition> GetActivePromotionalBannerDefinitions() =>
        new OrderedDictionary<string, PromotionalBannerDefinition>(
            Tables.PromotionalBanners.Where(banner => banner.Value.IsActive(Manager.ServerNowUtc)));

    public IReadOnlyDictionary<string, BannerPriorityDefinition> GetBannerPriorityDefinitions() => Tables.BannerPriorities;

    public BannerPriorityDefinition? GetBannerPriorityDefinition(string key) => Tables.BannerPriorities.Get(key);

    /// <summary>
    /// Lowest Priority comes first, and the sort is stable: priorities 2, 1, 2 come out as 1, then
    /// the two 2s in table order.
    /// </summary>
    public IReadOnlyList<BannerPriorityDefinition> GetSortedBannerPriorityDefinitions() =>
        [.. Tables.BannerPriorities.Values.OrderBy(banner => banner.Priority)];
}
