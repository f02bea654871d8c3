/*
 * Adds the tables of announcements, banners and their looks to Tables, each with a function that
 * makes a definition from one row.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<AnnouncementDefinition> Announcements { get; } =
        new("announcements", "GetAnnouncementDefinitionByKey", row => new(row));

    /// <summary>
    /// AnnouncementDefinition.Template links to this table by the same name,
    /// "announcements_templates", so the two strings have to change together.
    /// </summary>
    public Table<AnnouncementTemplateDefinition> AnnouncementTemplates { get; } =
        new("announcements_templates", "GetAnnouncementTemplateDefinition", row => new(row));

    /// <summary>A name without a look is no fault: whoever asks has one of his own.</summary>
    public Table<HeaderTemplateDefinition> HeaderTemplates { get; } =
        new("headerTemplates", "GetHeaderTemplateDefinition", row => new(row));

    public Table<PromotionalBannerDefinition> PromotionalBanners { get; } =
        new("promo_banners", "GetPromotionalBannerDefinition", row => new(row));

    public Table<BannerPriorityDefinition> BannerPriorities { get; } =
        new("banner_priority", "GetBannerPriorityDefinition", row => new(row));
}
