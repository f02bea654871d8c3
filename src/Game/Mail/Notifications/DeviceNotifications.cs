namespace Kelvarn.Mail;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>
/// While the window is minimised, the player's desktop tells him what ends, and several of a kind at once. What is still to come
/// is kept on this machine meanwhile, for the case that the game ends before he is back.
/// </summary>
public sealed class DeviceNotifications : Component, IUpdated
{
    const string PlayerPrefNotificationKey = "LocalNotification", Owner = "LocalNotificationPlayer";
    const long Hour = 3_600_000;

    readonly List<Notification> reminders = [], given = [];
    readonly HashSet<(int Id, long Time)> tried = [];

    /// <summary>Until when the desktop has told what there was, by kind.</summary>
    readonly Dictionary<string, long> told = [];

    long left;
    int known;

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

    /// <summary>
    /// Takes up again what was to come when the game ended. Nothing that has taken place since, or that another player waited for.
    /// </summary>
    public static void LoadNotifications()
    {
        var preferences = Preferences.Current;
        var isHis = preferences.GetString(Owner) == PlayerKey;
        for (var i = 0; preferences.Has(KeyOf(i)); i++)
        {
            var notification = Notification.FromString(preferences.GetString(KeyOf(i)));
            preferences.Delete(KeyOf(i));
            if (notification is null)
                Log.Warning("[Notification] - Found an unparsable Notification");
            else if (isHis && notification.FireTime > Manager.ServerNowUtc && !Notifications.Scheduled.ContainsKey(notification.Id))
                Notifications.ScheduleNotification(notification);
        }
    }

    public void Update()
    {
        if (!Notifications.IsPlayerAway)
            return;
        if (known != Notifications.Changes)
            Give();
        var now = Manager.ServerNowUtc;
        while (given.Count > 0 && given[0].FireTime <= now)
        {
            var due = given[0];
            given.RemoveAt(0);
            if (tried.Add((due.Id, due.FireTime)) && Stage.Current.Window.Notify(due.DeviceMessage))
                told[due.NotificationKey] = due.FireTime;
        }
    }

    /// <summary>One in the place of several whose times lie close together: the last of them.</summary>
    public static IEnumerable<Notification> GroupNotifications(IEnumerable<Notification> notifications)
    {
        var tables = DefinitionSystem.Instance.Tables;
        var window = tables.GameConfig.Get<long>(GameConfigKey.notification_group_time_seconds) * 1000;
        foreach (var kind in notifications.GroupBy(one => one.NotificationKey))
        {
            if (tables.Notifications.Find(kind.Key) is not { } definition)
                continue;
            Notification? last = null;
            var count = 0;
            foreach (var next in kind.OrderBy(one => one.FireTime))
            {
                if (last is not null && (!definition.CanGroup || next.FireTime > last.FireTime + window))
                {
                    yield return last.UpdateGroupDeviceMessage(definition.LocalizationGroupKey, count);
                    count = 0;
                }
                (last, count) = (next, count + 1);
            }
            yield return last!.UpdateGroupDeviceMessage(definition.LocalizationGroupKey, count);
        }
    }

    protected override void ApplicationPaused()
    {
        // Nobody has come yet.
        if (PlayerSystem.Existing is null || Manager.LocalPlayer is null || StateSystem.Existing is { CurrentSceneState: SceneState.STARTUP })
            return;
        Notifications.IsPlayerAway = true;
        left = Manager.ServerNowUtc;
        tried.Clear();
        told.Clear();
        LoadOfflineNotifications();
        SaveNotifications();
        Give();
    }

    protected override void ApplicationResumed()
    {
        if (!Notifications.IsPlayerAway)
            return;
        Notifications.IsPlayerAway = false;
        given.Clear();
        reminders.Clear();
        for (var i = 0; Preferences.Current.Has(KeyOf(i)); i++)
            Preferences.Current.Delete(KeyOf(i));
        // What he has heard from his desktop, alone or as one of several, needn't be told again.
        foreach (var old in Notifications.Scheduled.Values
            .Where(one => one.FireTime >= left && told.TryGetValue(one.NotificationKey, out var last) && one.FireTime <= last).ToList())
            Notifications.UnScheduleNotification(old.Id);
    }

    static string PlayerKey => (Manager.LocalPlayer?.Key ?? 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>Nobody is woken by a letter. One that comes in the afternoon is told then.</summary>
    static long AtNoon(long time)
    {
        var received = DateTimeOffset.FromUnixTimeMilliseconds(time);
        var offset = Game.Current.Time.LocalTimeZone.GetUtcOffset(received);
        return Math.Max(time, new DateTimeOffset(received.ToOffset(offset).Date.AddHours(12), offset).ToUnixTimeMilliseconds());
    }

    static string KeyOf(int index) => PlayerPrefNotificationKey + index.ToString(CultureInfo.InvariantCulture);

    /// <summary>What the player only needs to hear while he is away.</summary>
    void LoadOfflineNotifications()
    {
        var (player, now) = (PlayerSystem.Instance, Manager.ServerNowUtc);
        reminders.Clear();
        if (player.PlayerTutorial.IsMainTutorialCompleted)
        {
            Remind("daily_mission_expire", player.PlayerDailyMissions.EndTime - 5 * Hour);
            Remind("daily_mission_reset", player.PlayerDailyMissions.NextStartTime);
            Remind("daily_login_reward_available", player.PlayerDailyReward.GetNextAvailableClaimTime());
            if (player.PlayerMails.TutorialMailLastRead && player.PlayerMails.NextTutorialMail is { } mail)
                Remind(mail.NotificationKey, AtNoon(player.PlayerMails.NextTutorialMailTime));
            foreach (var (ranking, time) in player.PlayerLeaderboards.GetLeaderboards())
            {
                if (DefinitionSystem.Instance.Tables.Leaderboards.Find(ranking) is { } definition)
                    Remind("leaderboard_reward_available", time, ranking, Phrase.Key(definition.LocalizationKey));
            }
        }
        Remind("inactive_player_48_hour", now + 48 * Hour);
        Remind("inactive_player_1_week", now + 189 * Hour);

        void Remind(string key, long time, string? about = null, params object?[] values)
        {
            if (time > now && NotificationsSystem.Make(NotificationsSystem.CreateNotificationId(about ?? key), key, time, false, values) is { } reminder)
                reminders.Add(reminder);
        }
    }

    void SaveNotifications()
    {
        Preferences.Current.SetString(Owner, PlayerKey);
        var index = 0;
        foreach (var kept in Notifications.Scheduled.Values.Where(one => one.KeepIn && one.FireTime >= left).OrderBy(one => one.FireTime))
            Preferences.Current.SetString(KeyOf(index++), kept.ToString());
    }

    /// <summary>Lists what the desktop shall tell, the next first.</summary>
    void Give()
    {
        known = Notifications.Changes;
        given.Clear();
        if (NotificationsSystem.IsLocalPushNotificationsEnabled())
        {
            given.AddRange(GroupNotifications(Notifications.Scheduled.Values.Concat(reminders))
                .Where(one => one.Type != NotificationType.Game && one.FireTime >= left && NotificationsSystem.IsWanted(one.NotificationKey))
                .OrderBy(one => one.FireTime));
        }
    }
}
