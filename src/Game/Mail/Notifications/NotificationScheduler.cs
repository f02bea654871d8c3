namespace Kelvarn.Mail;

using System.Globalization;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>
/// Keeps what the player will be told in step with what he has begun. It looks at everything anew whenever something about him has
/// changed, so that what goes faster is told earlier, and what was given up not at all.
/// </summary>
public sealed class NotificationScheduler
{
    const long NearExpiration = 1_800_000;

    /// <summary>What ends so soon has ended by itself when it is missed, and is told.</summary>
    const long Tolerance = 2_000;

    readonly HashSet<int> scheduled = [];
    readonly HashSet<(long Request, long Backer)> backers = [];
    HashSet<long>? applicants;
    bool knowsBackers;
    long? playerKey;

    static PlayerSystem Player => PlayerSystem.Instance;

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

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

    /// <summary>Titles stand in capitals, which a sentence can't use.</summary>
    static Marked Soften(Phrase title)
    {
        var text = title.ToString();
        return new(text.Length > 0 ? text[..1] + text[1..].ToLower(CultureInfo.CurrentCulture) : text);
    }

    /// <summary>All that will end, as things stand now.</summary>
    static IEnumerable<(int Id, string Key, long Time, object?[] Values)> List()
    {
        foreach (var activity in Player.Activities.DistinctBy(activity => (activity.Kind, activity.Id)))
        {
            var key = activity.Kind switch
            {
                ActivityKind.Construction => activity.Level > 0 ? "building_upgrade_completed" : "building_construction_completed",
                ActivityKind.HeroRepair => "hero_repair_complete",
                ActivityKind.Scouting => "fog_scout_complete",
                ActivityKind.Convoy when Player.PlayerConvoys.Convoys.GetValueOrDefault(activity.Id)?.ConvoyPayload is ResourceGatherConvoyPayload =>
                    "resource_convoy_complete",
                _ => null,
            };
            if (key is not null)
                yield return Once(key, activity.Timer.FinalTime, activity.Id, Soften(activity.Title));
        }
        foreach (var queue in Player.PlayerTroopContracts.TroopContractQueues.Values)
        {
            foreach (var state in queue.QueuedContracts)
            {
                if (DefinitionSystem.Instance.GetTroopDefinition(queue.Contracts[state.Id].TroopName) is { } troop)
                    yield return Once("troop_training_complete", state.FinalTime, troop.LocalizedName, Soften(Phrase.Key(troop.LocalizedName)));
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
                    Soften(Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "")),
                    Soften(Phrase.Key(DefinitionSystem.Instance.GetInventoryItemDefinition(info.ResourceType)?.LocalizationKey ?? "")));
            }
        }
        yield return Once("all_mining_building_full", lastFull);
        yield return Once("all_heroes_repair_complete", Player.PlayerRepairQueue.LastHeroToRepair?.State.FinalTime ?? 0);
        yield return Once("daily_mission_reset", Player.PlayerDailyMissions.NextStartTime);
        var (shield, vip) = (Player.PlayerShield, Player.PlayerVIP);
        yield return Once("shield_expiration", shield.ShieldExpirationTimestamp);
        yield return Once("shield_near_expiration", shield.ShieldExpirationTimestamp - NearExpiration);
        yield return Once("shield_penalty_expiration", shield.PenaltyExpirationTimestamp);
        yield return Once("vip_going_expire", vip.ExpirationVIPTime - MinutesOf(GameConfigKey.vip_notification_time_minutes));
    }

    static long MinutesOf(GameConfigKey key) => DefinitionSystem.Instance.Tables.GameConfig.Get<int>(key) * 60_000L;

    void ForgetFormerPlayer()
    {
        if (playerKey == Manager.LocalPlayer?.Key)
            return;
        playerKey = Manager.LocalPlayer?.Key;
        Notifications.Clear();
        backers.Clear();
        (applicants, knowsBackers) = (null, false);
        DeviceNotifications.LoadNotifications();
        // What has changed since the game ended is put right like everything else.
        scheduled.Clear();
        scheduled.UnionWith(Notifications.Scheduled.Keys);
    }
}
