namespace Kelvarn.Mail;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>
/// Keeps what the player will be told in step with what he has begun. It looks at everything anew whenever something about him has
/// changed, so that what goes faster is told earlier, and what was given up not at all.
/// </summary>
public sealed class NotificationScheduler
{
    /// <summary>What ends so soon has ended by itself when it is missed, and is told.</summary>
    const long Tolerance = 2_000;

    /// <summary>When the last attack was of whose end a player was told. Without his key it was noted for all on this machine.</summary>
    const string ToldAttack = "ToldAttack";

    readonly HashSet<int> scheduled = [];
    readonly HashSet<(long Request, long Backer)> backers = [];
    readonly Dictionary<string, int> eventMilestoneProgress = [];
    HashSet<long>? applicants;
    bool knowsBackers;
    long? playerKey;

    static PlayerSystem Player => PlayerSystem.Instance;

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

    /// <summary>How long before its end something is announced, in milliseconds; nothing for what is told when it has happened.</summary>
    public static long LeadOf(string key) => key switch
    {
        "shield_near_expiration" => 1_800_000,
        "special_offer_going_expire" => MinutesOf(GameConfigKey.special_offer_notification_time_minutes),
        "vip_going_expire" => MinutesOf(GameConfigKey.vip_notification_time_minutes),
        _ => 0,
    };

    public void Update()
    {
        ForgetFormerPlayer();
        if (!Player.PlayerTutorial.IsMainTutorialCompleted)
            return;
        // Several troops of a kind are told once, with the last of them.
        var wanted = new Dictionary<int, (int Id, string Key, long Time, object?[] Values)>();
        foreach (var one in List().Where(one => one.Time > Manager.ServerNowUtc))
            wanted[one.Id] = one;
        foreach (var (id, key, time, values) in wanted.Values)
        {
            if (Notifications.Scheduled.GetValueOrDefault(id)?.FireTime != time)
                Notifications.ScheduleNotification(id, key, time, keepIn: true, values);
        }
        foreach (var id in scheduled.Except(wanted.Keys).ToList())
        {
            scheduled.Remove(id);
            if (Notifications.Scheduled.GetValueOrDefault(id) is { } given && given.FireTime > Manager.ServerNowUtc + Tolerance)
                Notifications.UnScheduleNotification(id);
        }
        scheduled.UnionWith(wanted.Keys);
        if (Player.PlayerDailyMissions is { DailyMissionsCompletedNotificationShown: false } missions && missions.IsDailyMissionSetReadyToBeClaimed())
        {
            missions.DailyMissionsCompletedNotificationShown = true;
            Notifications.ScheduleNotification("all_daily_mission_complete");
        }
        UpdateGuild();
        TellMilestones();
        TellAttack();
    }

    /// <summary>The player reads another language now: what is still to come speaks it, too.</summary>
    public void Translate()
    {
        if (Notifications.Scheduled.Count == 0)
            return;
        foreach (var (id, key, time, values) in List().Where(one => Notifications.Scheduled.GetValueOrDefault(one.Id)?.FireTime == one.Time).ToList())
            Notifications.ScheduleNotification(id, key, time, keepIn: true, values);
    }

    /// <summary>Allies who help, and players who want to come in. Those who were there before are no news.</summary>
    public void UpdateGuild()
    {
        if (Player.PlayerAlliance.GetPlayerGuildData() is not { } guild)
            return;
        foreach (var request in guild.PlayerHelpRequests)
        {
            foreach (var backer in request.Value.Backers)
            {
                if (backers.Add((request.Key, backer)) && knowsBackers && guild.Members.GetValueOrDefault(backer) is { } member)
                    Notifications.ScheduleNotification("guild_help_received", new Marked(member.Title.ToString()));
            }
        }
        knowsBackers = true;
        if (Player.PlayerAlliance.GetPlayerMemberData()?.May(TuningGuildPermission.ManageApplications) != true)
            return;
        var news = guild.Applications.Keys.Count(applicant => applicants?.Contains(applicant) == false);
        (applicants ??= []).UnionWith(guild.Applications.Keys);
        if (news > 0)
            Notifications.ScheduleNotification("guild_application_received", news);
    }

    static (int Id, string Key, long Time, object?[] Values) Once(string key, long time, string about = "", params object?[] values) =>
        (NotificationsSystem.CreateNotificationId(about.Length > 0 ? [key, about] : [key]), key, time, values);

    /// <summary>All that will end, as things stand now.</summary>
    internal static IEnumerable<(int Id, string Key, long Time, object?[] Values)> List()
    {
        foreach (var activity in Player.Activities.DistinctBy(activity => (activity.Kind, activity.Id)))
        {
            var key = activity.Kind switch
            {
                ActivityKind.Construction => activity.Level > 0 ? "building_upgrade_completed" : "building_construction_completed",
                ActivityKind.HeroRepair => "hero_repair_complete",
                ActivityKind.Scouting => "fog_scout_complete",
                _ => null,
            };
            if (key is not null)
                yield return Once(key, activity.Timer.FinalTime, activity.Id, activity.Title);
        }
        foreach (var truck in Player.PlayerConvoys.Convoys.Values)
        {
            if (truck.ConvoyPayload is ResourceGatherConvoyPayload && truck.GetLastState() is { } home)
                yield return Once("resource_convoy_complete", home.FinalTime, truck.Id);
        }
        foreach (var queue in Player.PlayerTroopContracts.TroopContractQueues.Values)
        {
            foreach (var state in queue.QueuedContracts)
            {
                if (DefinitionSystem.Instance.GetTroopDefinition(queue.Contracts[state.Id].TroopName) is { } troop)
                    yield return Once("troop_training_complete", state.FinalTime, troop.LocalizedName, Phrase.Key(troop.LocalizedName));
            }
        }
        var lastFull = 0L;
        foreach (var building in Player.PlayerHomebase.PlayerBuildings)
        {
            if (Player.PlayerHomebase.GetResourceGenerationData(building.InstanceId) is { } yield && yield.Tuning.TryGetGenerationInfo(out var info))
            {
                var full = yield.Timestamp + (long)((info.Capacity - yield.Generated) * 3_600_000.0 / info.Rate);
                lastFull = Math.Max(lastFull, full);
                yield return Once(
                    "mining_building_full",
                    full,
                    building.InstanceId,
                    Phrase.Key(building.TuningBuilding?.LocalizationKey ?? ""),
                    Phrase.Key(DefinitionSystem.Instance.GetInventoryItemDefinition(info.ResourceType)?.LocalizationKey ?? ""));
            }
        }
        yield return Once("all_mining_building_full", lastFull);
        if (Player.PlayerHeroes is { DamagedHeroes.Count: 0, DamagedTravellers.Count: 0 })
            yield return Once("all_heroes_repair_complete", Player.PlayerRepairQueue.LastHeroToRepair?.State.FinalTime ?? 0);
        yield return Once("daily_mission_reset", Player.PlayerDailyMissions.NextStartTime);
        var (shield, vip) = (Player.PlayerShield, Player.PlayerVIP);
        yield return Once("shield_expiration", shield.ShieldExpirationTimestamp);
        yield return Once("shield_near_expiration", shield.ShieldExpirationTimestamp - LeadOf("shield_near_expiration"));
        yield return Once("shield_penalty_expiration", shield.PenaltyExpirationTimestamp);
        foreach (var contest in DefinitionSystem.Instance.GetEventDefinitions().Values.Where(IsHis))
        {
            if (!contest.IsEventActive())
                yield return Once("event_starting", (long)(contest.GetNextStartTimeSeconds() * 1000), contest.EventId, NameOf(contest));
            else if (contest.GetCurrentPoints() > 0)
                yield return Once("event_ending", (long)contest.GetCurrentEndTime(), contest.EventId, NameOf(contest));
        }
        if (FindOffer() is { } offer)
            yield return Once(
                "special_offer_going_expire",
                PlayerPurchaseLog.GetOfferEndTime(offer) - LeadOf("special_offer_going_expire"),
                values: Phrase.Key(DefinitionSystem.Instance.Tables.StorePacks.Find(offer.Name)?.NameLocalizationKey ?? ""));
        yield return Once("vip_going_expire", vip.ExpirationVIPTime - LeadOf("vip_going_expire"));
    }

    /// <summary>What is offered to him alone, of such offers the one that takes the highest level.</summary>
    internal static StoreMainPack? FindOffer() =>
        DefinitionSystem.Instance.Tables.StoreMain.Find(StoreMainDefinition.BundleDepartment)?.Carousel
            .CalculateActivePacks(Player.PlayerPurchaseLog.GetBuyer())
            .Where(pack => pack.Display.PopupInfo?.PlayerLevelTrigger > 0)
            .MaxBy(pack => pack.Display.PopupInfo!.PlayerLevelTrigger);

    static bool IsHis(EventDefinition contest) => contest.HasAllRequirements() && contest.IsValid(contest.EventId);

    static Phrase NameOf(EventDefinition contest) => Phrase.Key(contest.LocalizationKey);

    /// <summary>Milestones that are reached while he plays. Those from before are no news.</summary>
    void TellMilestones()
    {
        foreach (var contest in DefinitionSystem.Instance.GetEventDefinitions().Values.Where(IsHis))
        {
            var points = contest.GetCurrentPoints();
            var reached = contest.IsEventActive()
                ? DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(contest.EventId).Count(milestone => milestone.RequiredPoints <= points)
                : 0;
            if (eventMilestoneProgress.TryGetValue(contest.EventId, out var before) && reached > before)
                Notifications.ScheduleNotification("event_milistone_reached", NameOf(contest), reached);
            eventMilestoneProgress[contest.EventId] = reached;
        }
    }

    /// <summary>How the last attack on the base ended, whether he has been there or not. The reports tell the rest.</summary>
    void TellAttack()
    {
        var last = Player.PlayerMails.Reports.Unread.FirstOrDefault(report => report.TellsOfBase);
        var (preferences, own) = (Preferences.Current, $"{ToldAttack}_{playerKey}");
        if (last is null
            || long.TryParse(preferences.GetString(own, preferences.GetString(ToldAttack)), CultureInfo.InvariantCulture, out var told)
            && told >= last.Recieved)
            return;
        preferences.SetString(own, last.Recieved.ToString(CultureInfo.InvariantCulture));
        Notifications.ScheduleNotification(
            last.TuningKey == MailDefinition.PVPDefenseVictory ? "base_held" : "base_lost", $"{People.TitleOf(last.EnemyName)}");
    }

    static long MinutesOf(GameConfigKey key) => DefinitionSystem.Instance.Tables.GameConfig.Get<int>(key) * 60_000L;

    void ForgetFormerPlayer()
    {
        if (playerKey == Manager.LocalPlayer?.Key)
            return;
        playerKey = Manager.LocalPlayer?.Key;
        Notifications.Clear();
        backers.Clear();
        eventMilestoneProgress.Clear();
        (applicants, knowsBackers) = (null, false);
        DeviceNotifications.LoadNotifications();
        // What has changed since the game ended is put right like everything else.
        scheduled.Clear();
        scheduled.UnionWith(Notifications.Scheduled.Keys);
    }
}
