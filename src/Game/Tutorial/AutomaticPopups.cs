namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.News;
using Kelvarn.Profile;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>
/// Brings up by itself what the player should see or get, one thing after the other, the most urgent first. It is only asked while
/// nothing else wants his attention.
/// </summary>
public sealed class AutomaticPopups
{
    /// <summary>Seconds until missions are asked for again that haven't come.</summary>
    const double RefreshTime = 10;

    /// <summary>Whoever reaches it needs no adviser any more.</summary>
    const int GrownUpLevel = 20;

    const string BeforeMission = "Bookmark_Mission_Activate_Now";

    readonly AutomaticViews views = new();

    /// <summary>The names of those that have come up since the game began.</summary>
    readonly HashSet<string> offers = [];

    DueNews news = new();
    ShieldNews shield = new();
    double nextRefresh;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>The second level comes in the first lesson, which has its own words for it.</summary>
    static int FirstCelebratedLevel => TutorialSystem.AreOff ? 2 : 3;

    /// <summary>Whether one of the player's last levels is the one at which his adviser leaves him.</summary>
    public static bool HasGrownUp(int level, int newLevels) => level >= GrownUpLevel && level - newLevels < GrownUpLevel;

    /// <summary>Somebody else plays.</summary>
    public void Forget()
    {
        views.Clear();
        offers.Clear();
        (news, shield, nextRefresh) = (new DueNews(), new ShieldNews(), 0);
    }

    /// <summary>Something about the player has changed.</summary>
    public void Follow() => shield.Follow();

    public void ShowNext(GameContext context)
    {
        if (news.IsRunning || RequestSystem.Instance.IsAwaitingAnswer)
            return;
        CheckForPlayerEjected();
        CheckForPlayerLevelUp(context);
        NotificationsSystem.CheckNotificationServices();
        CheckForDailyRewards();
        CheckForMarketingRoutes();
        CheckForMarketingErrors();
        // Who needs no lessons looks after these himself.
        if (!TutorialSystem.AreOff)
        {
            CheckForUnlockedHeroes(context);
            CheckForUnlockedCampaign(context);
            CheckForAllCompletedConvoys();
            shield.Check(views);
            CheckForMarketingRewards();
            ShowSpecialOffers();
        }
        // What was just asked for goes before what waits: a hero is greeted before he sells anything.
        if (RequestSystem.Instance.IsAwaitingAnswer)
            return;
        news.Announce(views);
        views.ShowNext();
    }

    /// <summary>Asks for the missions of a new day as soon as that has begun.</summary>
    public void RefreshMissions()
    {
        var (missions, now) = (Player.PlayerDailyMissions, Stage.Current.Time.Now);
        if (missions.NextStartTime <= 0 || Manager.ServerNowUtc < missions.NextStartTime || now < nextRefresh)
            return;
        nextRefresh = now + RefreshTime;
        RequestSystem.Instance.RefreshDailyMissions(() =>
        {
            missions.AreNewUnseenMissions = true;
            missions.UpdateDailyMissions();
        });
    }

    /// <summary>The player's base has lost its place; he begins at another one.</summary>
    void CheckForPlayerEjected()
    {
        const string id = "player_ejected";
        if (Player.PlayerLocation is not { PlayerEvicted: true, EvictedData: { } eviction } || !views.TryTake(id))
            return;
        var what = eviction.EvictionType == "area" ? "AREA" : "TILE";
        views.Add(id, 0, () => PopupSystem.Instance.ShowStandardPopup(
            $"PLAYER_EJECTED_{what}_TITLE",
            $"PLAYER_EJECTED_{what}_BODY",
            dualAction: false,
            "PLAYER_EJECTED_ACTION",
            () =>
            {
                views.TryTake(id);
                RequestSystem.Instance.ClearPlayerEvictionData(
                    _ =>
                    {
                        views.Release(id);
                        StateSystem.Instance.ForceRestart();
                    },
                    _ => views.Rest(id));
            }));
    }

    /// <summary>Heroes come whose dog tags he has. They are celebrated once they are there.</summary>
    void CheckForUnlockedHeroes(GameContext context)
    {
        foreach (var hero in context.HeroesReadyToUnlock.Where(hero => views.TryTake(hero.Key)))
        {
            var tags = Player.PlayerInventory.GetItemCount(hero.BlueprintId);
            RequestSystem.Instance.UnlockHero(
                hero.Key,
                _ =>
                {
                    AnalyticsSystem.Existing?.HeroUnlocked(hero.Key, 1, hero.TierStart, tags);
                    views.Add(hero.Key, 5, () => PopupSystem.Instance.ShowCustomPopup(new HeroUnlockedPopupController(), hero));
                },
                _ => views.Rest(hero.Key));
        }
    }

    void CheckForPlayerLevelUp(GameContext context)
    {
        const string id = "player_levelup";
        var level = Player.PlayerPower.PlayerLevel;
        if (context.NewPlayerLevels < 1 || level < FirstCelebratedLevel || !views.TryTake(id))
            return;
        AnalyticsSystem.Existing?.PlayerLevelUp();
        if (HasGrownUp(level, context.NewPlayerLevels))
            SettingsSystem.Existing?.SetZidozeHUDVisibility(false);
        views.Add(id, 5, () =>
        {
            // What the lesson has told of is no news.
            var untold = Math.Min(context.NewPlayerLevels, Player.PlayerPower.PlayerLevel - FirstCelebratedLevel + 1);
            PopupSystem.Instance.ShowCustomPopup(new PlayerLevelUpPopupController(), untold);
            context.NewPlayerLevels = 0;
        });
    }

    /// <summary>A new level has opened a campaign.</summary>
    void CheckForUnlockedCampaign(GameContext context)
    {
        const string id = "unlocked_campaign";
        var (campaigns, level) = (Player.PlayerCampaigns, Player.PlayerPower.PlayerLevel);
        if (context.NewPlayerLevels < 1 || campaigns.GetUnlockedCampaignMissions(level - context.NewPlayerLevels, level) is not { } opened)
            return;
        var mission = opened.CampaignMissionId;
        if (string.IsNullOrEmpty(opened.Bookmarks.GetValueOrDefault(BeforeMission))
            || campaigns.HasBookmarkBeenDisplayed(mission, BeforeMission) || !views.TryTake(id))
            return;
        views.Add(id, 6, () =>
        {
            Destinations.Missions(new MissionInfo(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, mission));
            campaigns.ShowCampaignMissionDialog(mission, BeforeMission, () => { });
        });
    }

    /// <summary>Whoever comes back is greeted with what he gets for it, once it is on its way to him.</summary>
    void CheckForDailyRewards()
    {
        const string id = "daily_reminder";
        var daily = Player.PlayerDailyReward;
        if (!daily.IsRewardAvailable() || !daily.CanShowReminder() || !views.TryTake(id))
            return;
        views.Add(id, 4, () =>
        {
            // If that fails it still waits for him.
            views.Rest(id);
            DailyLoginPopupController.Claim(() => Unasked.Open(
                () => PopupSystem.Instance.ShowCustomPopup(new DailyLoginPopupController { IsClaimed = true })));
        });
    }

    /// <summary>Squads that came back while he was away bring in together what they have. Later he takes them in as they come.</summary>
    void CheckForAllCompletedConvoys()
    {
        const string id = "claim_convoys";
        var convoys = Player.PlayerConvoys;
        if (convoys.TotalConvoys < 1 || !convoys.EnabledClaimAll || convoys.GetReturnedBattleConvoys().Count < convoys.TotalConvoys)
            convoys.EnabledClaimAll = false;
        else if (views.TryTake(id))
        {
            views.Add(id, 6, () =>
            {
                convoys.EnabledClaimAll = false;
                convoys.ClaimAllConvoys();
            });
        }
    }

    void CheckForMarketingRewards()
    {
        const string id = "marketing_reward";
        var vouchers = Player.PlayerMarketingVouchers;
        if (vouchers.GetClaimableVouchers().Count == 0 || !views.TryTake(id))
            return;
        // If that fails they are still his, and he is spared a request each moment.
        views.Rest(id);
        vouchers.Claim(open => views.Add(id, 11, open));
    }

    void CheckForMarketingErrors()
    {
        if (MarketingSystem.Existing is not { } marketing)
            return;
        foreach (var (reward, words) in marketing.MarketingErrors.Where(error => views.TryTake(error.Key)))
        {
            views.Add(reward, 12, () =>
            {
                marketing.MarketingErrors.Remove(reward);
                PopupSystem.Instance.ShowStandardPopup("MARKETING_REWARD_ERROR", words, dualAction: false, "GENERIC_OK_CAPS");
            });
        }
    }

    void CheckForMarketingRoutes()
    {
        if (MarketingSystem.Existing is not { } marketing)
            return;
        foreach (var kind in marketing.MarketingRoutes.Keys.Where(views.TryTake))
        {
            views.Add(kind, 13, () =>
            {
                if (marketing.MarketingRoutes.Remove(kind, out var words))
                    Follow(kind, words);
            });
        }
    }

    void Follow(string kind, IReadOnlyList<string> words)
    {
        var tables = DefinitionSystem.Instance.Tables;
        switch (kind)
        {
            case "store":
                FullscreenSystem.Instance?.ShowFullscreen(new StoreFullscreenController(), new StoreFullscreenPayload(words[0], words[1]));
                break;
            case "promotional_popup" when DefinitionSystem.Instance.GetActivePromotionalBannerDefinitions().Any(banner => banner.Key == words[0]):
                PromotionalPopupController.Open(words[0]);
                break;
            case "promotional_popup":
                PopupSystem.Instance.ShowStandardPopup("PROMOTION_EXPIRED_TITLE", "PROMOTION_EXPIRED_BODY", dualAction: false, "GENERIC_OK_CAPS");
                break;
            case "special_offer" when SpecialOffers.Find(words[0]) is { } offer:
                Show(offer);
                break;
            default:
                PopupSystem.Instance.ShowStandardPopup(
                    "SPECIAL_OFFER_EXPIRED_TITLE", "SPECIAL_OFFER_EXPIRED_BODY", dualAction: false, "GENERIC_OK_CAPS");
                break;
        }
    }

    /// <summary>Each is shown once.</summary>
    void ShowSpecialOffers()
    {
        const string id = "special_offer";
        if (!views.TryTake(id))
            return;
        if (SpecialOffers.TakeNew() is { } offer)
            views.Add(id, 6, () => Show(offer));
        else
            views.Release(id);
    }

    /// <summary>Whoever has just seen an offer needs no reminder of it, and whoever was reminded knows it.</summary>
    void Show(StoreMainPack offer)
    {
        SpecialOffers.MarkAsTold(offer);
        if (offers.Add(offer.Name))
            PopupSystem.Instance.ShowCustomPopup(new StoreSpecialOfferPopupController(), new StoreSpecialOfferPayload(offer, ActivePack: true));
    }
}
