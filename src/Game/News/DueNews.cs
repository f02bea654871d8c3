namespace Kelvarn.News;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Quorvel.App;
using AnnouncementType = Kelvarn.Definitions.AnnouncementDefinition.AnnouncementType;

/// <summary>Finds what the player shall hear of by itself. It names everything once, even while the service is still writing down that he saw it.</summary>
public sealed class DueNews
{
    /// <summary>Whoever still fights his first campaign has enough to read.</summary>
    const string FirstCampaign = "campaign_1";

    const string Promotion = "promotional_popup";

    readonly HashSet<string> named = [];
    AnnouncementMarqueeController? marquee;
    bool hasAnnounced;

    /// <summary>The news of what this version brings, which exist for some versions.</summary>
    public static string PostUpdateAnnouncement => VersionSystem.Instance.VersionData.version.Replace('.', '_') + "_post_update";

    /// <summary>A line of news crosses the screen. Whatever came up now would hide it.</summary>
    public bool IsRunning => marquee is { IsAlive: true };

    static PlayerSystem Player => PlayerSystem.Instance;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>Whether the event takes players like him.</summary>
    public static bool Concerns(EventDefinition contest) =>
        Player.PlayerPower.PlayerLevel is var level
        && level >= contest.PlayerLevelMin
        && (contest.PlayerLevelMax <= 0 || level <= contest.PlayerLevelMax)
        && (contest.IsSolo || Player.PlayerAlliance.IsPlayerMemberGuild());

    /// <summary>Puts what is new among the things that wait to be shown.</summary>
    public void Announce(AutomaticViews views)
    {
        if (!hasAnnounced && FindAnnouncement() is { } news)
        {
            hasAnnounced = true;
            views.Add(news.AnnouncementKey, news.Type == AnnouncementType.Popup ? 3 : 1, () => AnnouncementsFullscreenController.Open(news));
        }
        if (views.TryTake(Promotion))
        {
            if (FindPromotion() is { } promotion)
                views.Add(Promotion, 3, () => Show(promotion));
            else
                views.Release(Promotion);
        }
        foreach (var line in Tables.Announcements.Values.Where(line => line.Type == AnnouncementType.Marquee && IsDue(line)))
        {
            named.Add(NameOf(line));
            views.Add(line.AnnouncementKey, 100, () => marquee = AnnouncementMarqueeController.Show(line));
        }
    }

    static void Show(string promotion)
    {
        if (promotion == PromotionalPopupController.PLAYER_MISSIONS_KEY)
            RequestSystem.Instance.SetPromotionalPopupAsShownRequest();
        PromotionalPopupController.Open(promotion);
    }

    /// <summary>What this version brings comes before all other news.</summary>
    AnnouncementDefinition? FindAnnouncement()
    {
        var update = Tables.Announcements.Find(PostUpdateAnnouncement);
        if (update is not null && Player.PlayerAnnouncements.GetTimestampOfAnnouncement(update.AnnouncementKey) == -1)
            return update;
        var campaign = Tables.GameConfig.Get(GameConfigKey.announcement_campaign_requirement, absent: "");
        return Player.PlayerCampaigns.IsCampaignClaimed(campaign)
            ? Tables.Announcements.Values.FirstOrDefault(news => news.Type == AnnouncementType.Popup && IsDue(news))
            : null;
    }

    /// <summary>Once the service has noted that he saw it, its time decides when it comes again.</summary>
    static string NameOf(AnnouncementDefinition news) =>
        $"{news.AnnouncementKey} {Player.PlayerAnnouncements.GetTimestampOfAnnouncement(news.AnnouncementKey)}";

    bool IsDue(AnnouncementDefinition news) => !named.Contains(NameOf(news)) && Player.PlayerAnnouncements.CanShowAnnouncement(news);

    /// <returns>The missions of the day when he hasn't heard of them, or what has begun since he heard of it last.</returns>
    string? FindPromotion()
    {
        if (!Player.PlayerCampaigns.IsCampaignClaimed(FirstCampaign))
            return null;
        var now = Manager.ServerNowUtc;
        var missions = Player.PlayerDailyMissions;
        if (!missions.PromotionalPopupShown && now < missions.EndTime && named.Add($"missions {missions.StartTime}"))
            return PromotionalPopupController.PLAYER_MISSIONS_KEY;
        foreach (var (key, banner) in DefinitionSystem.Instance.GetActivePromotionalBannerDefinitions())
        {
            var start = banner.GetNextStartTimeMs(now);
            var isOpen = banner.Type switch
            {
                PromotionalBannerDefinition.EVENT_TYPE => Tables.Events.Find(banner.Id) is { } contest && contest.IsEventActive() && Concerns(contest),
                PromotionalBannerDefinition.SALE_TYPE => Tables.FlashSales.Find(banner.Id)?.IsFlashSaleActive(now) == true,
                _ => false,
            };
            if (isOpen && Player.PlayerPromoBanners.PromoBanners.GetValueOrDefault(key, -1) < start && named.Add($"{key} {start}"))
                return key;
        }
        return null;
    }
}
