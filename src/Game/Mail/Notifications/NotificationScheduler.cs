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
    bool wereMissionsComplete = true;
    long? playerKey;

    static PlayerSystem Player => PlayerSystem.Instance;

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

    public void Update()
    {
        ForgetFormerPlayer();
        var wanted = List().Where(one => one.Time > Manager.ServerNowUtc).ToDictionary(one => one.Id);
        foreach (var (id, key, time, values) in wanted.Values)
        {
            if (Notifications.Scheduled.GetValueOrDefault(id)?.FireTime != time)
                Notifications.ScheduleNotification(id, key, time, values);
        }
        foreach (var id in scheduled.Except(wanted.Keys).ToList())
        {
            scheduled.Remove(id);
            if (Notifications.Scheduled.GetValueOrDefault(id) is { } given && given.FireTime > Manager.ServerNowUtc + Tolerance)
                Notifications.UnScheduleNotification(id);
        }
        scheduled.UnionWith(wanted.Keys);
        var areComplete = Player.PlayerDailyMissions.IsDailyMissionSetReadyToBeClaimed();
        if (areComplete && !wereMissionsComplete)
            Notifications.ScheduleNotification("all_daily_mission_complete");
        wereMissionsComplete = areComplete;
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
                ActivityKind.Training => "troop_training_complete",
                ActivityKind.HeroRepair => "hero_repair_complete",
                ActivityKind.Scouting => "fog_scout_complete",
                ActivityKind.Convoy when Player.PlayerConvoys.Convoys.GetValueOrDefault(activity.Id)?.ConvoyPayload is ResourceGatherConvoyPayload =>
                    "resource_convoy_complete",
                _ => null,
            };
            if (key is not null)
                yield return Once(key, activity.Timer.FinalTime, activity.Id, Soften(activity.Title));
        }
        foreach (var building in Player.PlayerHomebase.PlayerBuildings)
        {
            if (Player.PlayerHomebase.GetResourceGenerationData(building.InstanceId) is { } yield && yield.Tuning.TryGetGenerationInfo(out var info))
                yield return Once(
                    "mining_building_full",
                    yield.Timestamp + (long)((info.Capacity - yield.Generated) * 3_600_000.0 / info.Rate),
                    building.InstanceId,
                    Soften(Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "")));
        }
        var (shield, vip) = (Player.PlayerShield, Player.PlayerVIP);
        yield return Once("shield_expiration", shield.ShieldExpirationTimestamp);
        yield return Once("shield_near_expiration", shield.ShieldExpirationTimestamp - NearExpiration);
        yield return Once("shield_penalty_expiration", shield.PenaltyExpirationTimestamp);
        yield return Once("vip_going_expire", vip.ExpirationVIPTime - NearExpiration);
    }

    void ForgetFormerPlayer()
    {
        if (playerKey == Manager.LocalPlayer?.Key)
            return;
        playerKey = Manager.LocalPlayer?.Key;
        Notifications.Clear();
        scheduled.Clear();
        backers.Clear();
        (applicants, knowsBackers, wereMissionsComplete) = (null, false, true);
    }
}
