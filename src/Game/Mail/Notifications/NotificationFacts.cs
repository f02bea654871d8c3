namespace Kelvarn.Mail;

using Kelvarn.Definitions;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Tutorial;

/// <summary>What notes speak of, as it stands now: one may have waited while the player saw to it himself.</summary>
public static class NotificationFacts
{
    /// <summary>Milliseconds in which the service tells the rest of what has just happened.</summary>
    const long News = 5_000;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Whether a note is still true, and he has still something to hear from it.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public static bool Hold(Notification note, long now)
    {
        var (shield, vip, missions) = (Player.PlayerShield, Player.PlayerVIP, Player.PlayerDailyMissions);
        return note.NotificationKey switch
        {
            // What is done waits in its place until he takes it.
            "building_upgrade_completed" or "building_construction_completed" or "hero_repair_complete" or "fog_scout_complete" =>
                Player.Activities.Any(activity => IsAbout(activity.Id)),
            "resource_convoy_complete" => Player.PlayerConvoys.Convoys.Keys.Any(IsAbout),
            "mining_building_full" or "all_mining_building_full" => NotificationScheduler.List().Any(one => one.Id == note.Id && one.Time <= now),
            "all_heroes_repair_complete" or "repair_after_fight" =>
                Player.PlayerHeroes is { DamagedHeroes.Count: 0, DamagedTravellers.Count: 0 },
            "base_under_attack" => Player.PlayerDefense.IsBaseUnderAttack || now - note.FireTime < News,
            "base_held" or "base_lost" => Player.PlayerMails.Reports.Unread.Any(report => report.TellsOfBase),
            "shield_expiration" => shield.ShieldExpirationTimestamp <= now && !ShieldNews.IsFirst,
            "shield_near_expiration" => IsNear(shield.ShieldExpirationTimestamp),
            "shield_penalty_expiration" => Math.Max(shield.PenaltyExpirationTimestamp, shield.ShieldExpirationTimestamp) <= now,
            "vip_going_expire" => IsNear(vip.ExpirationVIPTime),
            "special_offer_going_expire" => NotificationScheduler.FindOffer() is { } offer && IsNear(PlayerPurchaseLog.GetOfferEndTime(offer)),
            "all_daily_mission_complete" => missions.IsDailyMissionSetReadyToBeClaimed(),
            "daily_mission_reset" => missions.AreNewUnseenMissions || missions.NextStartTime <= now || now - note.FireTime < News,
            "event_starting" => FindContest() is { } begun && begun.IsEventActive(),
            "event_ending" => FindContest()?.GetEventStatus() == EventDefinition.EventStatus.Ended,
            "guild_application_received" => Player.PlayerAlliance.GetPlayerGuildData()?.Applications.Count > 0,
            _ => true,
        };

        bool IsAbout(string id) => note.Id == NotificationsSystem.CreateNotificationId([note.NotificationKey, id]);

        bool IsNear(double end) => now < end && end - NotificationScheduler.LeadOf(note.NotificationKey) <= now;

        EventDefinition? FindContest() =>
            DefinitionSystem.Instance.GetEventDefinitions().Values.FirstOrDefault(contest => IsAbout(contest.EventId));
    }
}
