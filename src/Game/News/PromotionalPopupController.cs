namespace Kelvarn.News;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>What goes on in the game, page by page: events that run, come or are just over, sales, the missions of the day.</summary>
public sealed class PromotionalPopupController : Popup<string>
{
    public const string PLAYER_MISSIONS_KEY = "player_missions";
    const string PLAYER_MISSIONS_LOCALIZATION_KEY = "DAILY_MISSIONS_REMINDER_TITLE";
    const float PageHeight = 610;
    const long Minute = 60_000;

    /// <summary>How each page is filled, by what it is about.</summary>
    readonly OrderedDictionary<string, Action<PromotionalPopupItemController>> pages = [];
    readonly Panel panel;
    readonly Pager horizScroll;
    readonly PageDots dots;

    public PromotionalPopupController() => Children =
    [
        panel = new Panel
        {
            Close = Complete,
            Padding = 12,
            Spacing = 8,
            Children =
            [
                horizScroll = new Pager { Height = PageHeight, Turned = PageUpdated },
                dots = new PageDots { Chosen = page => horizScroll!.TurnTo(page) },
            ],
        },
    ];

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static long Now => Manager.ServerNowUtc;

    /// <param name="promotion">The event or the sale to begin with, or <see cref="PLAYER_MISSIONS_KEY"/>.</param>
    public static void Open(string promotion = "") => PopupSystem.Instance.ShowCustomPopup(new PromotionalPopupController(), promotion);

    public override void StartPopup()
    {
        foreach (var kind in Definitions.GetSortedBannerPriorityDefinitions())
            AddPages(kind.BannerName);
        List<PromotionalPopupItemController> items = [.. pages.Select(_ => new PromotionalPopupItemController())];
        horizScroll.Load(items, Math.Max(pages.IndexOf(Data ?? ""), 0));
        foreach (var (item, fill) in items.Zip(pages.Values))
            fill(item);
        PageUpdated(horizScroll.Page);
    }

    public void PageUpdated(int page)
    {
        dots.Show(page, pages.Count);
        if (page >= pages.Count)
            return;
        var about = pages.GetAt(page).Key;
        var title = about == PLAYER_MISSIONS_KEY
            ? PLAYER_MISSIONS_LOCALIZATION_KEY
            : Definitions.Tables.PromotionalBanners.Find(about)?.HeaderLocalizationKey;
        panel.Title = string.IsNullOrEmpty(title) ? " " : Phrase.Key(title);
    }

    void AddPages(string kind)
    {
        switch (kind)
        {
            case BannerPriorityDefinition.ACTIVE_EVENTS:
                AddEvents((_, contest) => contest.IsEventActive(), (page, contest, look) => page.LoadActiveEvents(contest, look, Complete));
                break;
            case BannerPriorityDefinition.UPCOMING_EVENTS:
                AddEvents(
                    (banner, _) => banner.Rounds.GetNextStart(Now) is var start && Now < start && start < Now + banner.PreparationTimeMin * Minute,
                    (page, contest, look) => page.LoadUpcomingEvents(contest, look, Complete));
                break;
            case BannerPriorityDefinition.ENDED_EVENTS:
                AddEvents(
                    (banner, _) => banner.GetCurrentEndTime(Now) is var end && end < Now && Now < end + banner.ExtraTimeMin * Minute,
                    (page, contest, look) => page.LoadEndedEvents(contest, look, Complete));
                break;
            case BannerPriorityDefinition.ACTIVE_SALES:
                foreach (var sale in Definitions.Tables.FlashSales.Values.Where(sale => sale.IsFlashSaleActive(Now)))
                    pages.TryAdd(sale.SaleKey, page => page.LoadActiveSales(sale, Complete));
                break;
            case BannerPriorityDefinition.DAILY_MISSIONS
                when Definitions.GetHeaderTemplateDefinition(PlayerSystem.Instance.PlayerDailyMissions.Template) is not null:
                pages.TryAdd(PLAYER_MISSIONS_KEY, page => page.LoadDailyMissionsReminder(Complete));
                break;
        }
    }

    void AddEvents(
        Func<PromotionalBannerDefinition, EventDefinition, bool> isDue,
        Action<PromotionalPopupItemController, EventDefinition, HeaderTemplateDefinition> load)
    {
        foreach (var banner in Definitions.Tables.PromotionalBanners.Values.Where(banner => banner.Type == PromotionalBannerDefinition.EVENT_TYPE))
        {
            if (Definitions.Tables.Events.Find(banner.Id) is { } contest
                && DueNews.Concerns(contest)
                && isDue(banner, contest)
                && Definitions.GetHeaderTemplateDefinition(contest.HeaderTemplate) is { } look)
                pages.TryAdd(contest.EventId, page => load(page, contest, look));
        }
    }
}
