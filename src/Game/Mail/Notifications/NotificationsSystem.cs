namespace Kelvarn.Mail;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>
/// The notes that slide in while the player does something else. They wait while a screen is open. What is known to end later is
/// scheduled for that moment, and can be withdrawn or moved until then.
/// </summary>
public sealed class NotificationsSystem
{
    /// <summary>So many slide in before the oldest has to go, and so many of them may be thanks to allies.</summary>
    public const int MaxNotifications = 4;

    const string EnabledLocalPushNotifications = "EnabledLocalPushNotifications";
    const string HasRequestedPermissionForNotifications = "PermissionForNotifications";
    const string GuildHelpNotificationKey = "guild_help_received";

    readonly Dictionary<int, Notification> notificationQueue = [];
    readonly Queue<Notification> notificationDataQueue = [];
    int notificationCount;
    long countedUntil;

    public static NotificationsSystem Instance => Game.Current.GetOrCreate<NotificationsSystem>();

    /// <summary>How many ask that nothing slides in.</summary>
    public int PauseRequestCount { get; private set; }

    /// <summary>The window is minimised. Nothing slides in that he couldn't see.</summary>
    public bool IsPlayerAway { get; set; }

    /// <summary>What is still to come, by its id.</summary>
    public IReadOnlyDictionary<int, Notification> Scheduled => notificationQueue;

    /// <summary>Grows with each change of what is to come.</summary>
    public int Changes { get; private set; }

    public void Pause() => PauseRequestCount++;

    public void Resume() => PauseRequestCount = Math.Max(0, PauseRequestCount - 1);

    /// <summary>Whoever has asked for a pause.</summary>
    public void ForceResume() => PauseRequestCount = 0;

    /// <summary>Whether the device may tell the player something while he does something else.</summary>
    public static bool IsLocalPushNotificationsEnabled() => Preferences.Current.GetInt(EnabledLocalPushNotifications, 1) == 1;

    public static void EnableLocalPushNotifications(bool enable) =>
        Preferences.Current.SetInt(EnabledLocalPushNotifications, enable ? 1 : 0);

    /// <summary>Remembers that a player who has come far enough knows of them. A desktop doesn't ask for leave.</summary>
    public static void CheckNotificationServices()
    {
        var level = DefinitionSystem.Instance.Tables.GameConfig.Get<int>(GameConfigKey.player_level_for_notifications);
        if (PlayerSystem.Instance.PlayerPower.PlayerLevel >= level && Preferences.Current.GetInt(HasRequestedPermissionForNotifications) == 0)
            Preferences.Current.SetInt(HasRequestedPermissionForNotifications, 1);
    }

    /// <summary>The same words always have the same id, so that what is scheduled anew takes the place of what was.</summary>
    public static int CreateNotificationId(params IEnumerable<string> arguments)
    {
        var text = string.Join('_', arguments);
        int even = 5381, odd = 5381;
        unchecked
        {
            for (var i = 0; i < text.Length && text[i] != 0; i++)
            {
                if (i % 2 == 0)
                    even = (even * 33) ^ text[i];
                else
                    odd = (odd * 33) ^ text[i];
            }
            return even + odd * 1566083941;
        }
    }

    /// <summary>Tells the player something at once.</summary>
    /// <param name="notificationDefinitionKey">What, by the table of notifications.</param>
    /// <param name="arguments">What stands in for the places in its text.</param>
    public void ScheduleNotification(string notificationDefinitionKey, params object?[] arguments)
    {
        if (!IsWanted(notificationDefinitionKey)
            || Make(CreateNotificationId(notificationDefinitionKey), notificationDefinitionKey, Manager.ServerNowUtc, false, arguments) is not { } notification)
            return;
        // His desktop may tell it in place of the game.
        if (IsPlayerAway && notification.Type != NotificationType.Game)
            ScheduleNotification(notification);
        else
            notificationDataQueue.Enqueue(notification);
    }

    /// <summary>Tells it when its time has come.</summary>
    /// <param name="keepIn">It is still to come when the game has ended meanwhile.</param>
    public void ScheduleNotification(int notificationId, string notificationKey, long fireTime, bool keepIn, params object?[] arguments)
    {
        if (Make(notificationId, notificationKey, fireTime, keepIn, arguments) is { } notification)
            ScheduleNotification(notification);
    }

    public void ScheduleNotification(Notification notification)
    {
        notificationQueue[notification.Id] = notification;
        Changes++;
    }

    /// <summary>As soon as he can read it.</summary>
    public void TellAgain(Notification notification) => notificationDataQueue.Enqueue(notification);

    public bool UnScheduleNotification(int id)
    {
        if (!notificationQueue.Remove(id))
            return false;
        Changes++;
        return true;
    }

    /// <summary>The next one that is due, and only once; nothing while the player is busy.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public Notification? TakeNext(long now)
    {
        if (IsPlayerAway)
            return null;
        if (IsAnyDue(now))
            TakeDue(now);
        if (now >= countedUntil)
            (notificationCount, countedUntil) = (0, now + DefinitionSystem.Instance.Tables.GameConfig.Get<int>(GameConfigKey.notification_delay) * 1000L);
        // A whole alliance helps within a minute. Whatever comes behind waits too.
        if (PauseRequestCount > 0 || notificationCount >= MaxNotifications)
            return null;
        while (notificationDataQueue.TryPeek(out var first) && !NotificationFacts.Hold(first, now))
            notificationDataQueue.Dequeue();
        if (!notificationDataQueue.TryDequeue(out var next))
            return null;
        if (next.NotificationKey == GuildHelpNotificationKey)
            notificationCount++;
        return next;
    }

    /// <summary>Asked in each frame, and mostly none is.</summary>
    bool IsAnyDue(long now)
    {
        foreach (var one in notificationQueue.Values)
        {
            if (one.FireTime <= now)
                return true;
        }
        return false;
    }

    void TakeDue(long now)
    {
        var due = notificationQueue.Values.Where(one => one.FireTime <= now).OrderBy(one => one.FireTime).ToList();
        foreach (var one in due)
            notificationQueue.Remove(one.Id);
        // So much comes at once only after he has been away. He hears of the latest, and sees the rest where it has happened.
        foreach (var one in due.Where(one => one.Type != NotificationType.Device && IsWanted(one.NotificationKey) && NotificationFacts.Hold(one, now))
            .TakeLast(MaxNotifications))
            notificationDataQueue.Enqueue(one);
    }

    /// <summary>What a tap on a note does besides taking it away.</summary>
    public static void TriggerNotificationAction(string action)
    {
        Log.Info($"triggering action {action}");
        if (action == "OpenChat")
            Destinations.Chat();
    }

    /// <summary>Another player has come: what the one before waited for is no business of his.</summary>
    public void Clear()
    {
        notificationQueue.Clear();
        notificationDataQueue.Clear();
        Changes++;
    }

    /// <summary>Whether the player has left this kind of note switched on.</summary>
    public static bool IsWanted(string key) => SettingsSystem.Existing is not { } settings
        || (settings.GetAllNotificationState() && key switch
        {
            "building_upgrade_completed" or "building_construction_completed" => settings.GetBuildingNotificationState(),
            "troop_training_complete" => settings.GetTroopNotificationState(),
            "event_starting" or "event_ending" or "event_milistone_reached" => settings.GetEventsNotificationState(),
            _ => true,
        });

    /// <summary>Nothing when the table doesn't know it.</summary>
    internal static Notification? Make(int id, string key, long fireTime, bool keepIn, params object?[] arguments) =>
        DefinitionSystem.Instance.GetNotificationDefinitionByKey(key) is { } definition
            ? new Notification(
                id,
                Localization.GetFormat(definition.LocalizationGameKey, arguments),
                Markup.Read(Localization.GetFormat(definition.LocalizationDeviceKey, arguments)),
                definition.Action,
                definition.Asset,
                fireTime,
                definition.Type,
                keepIn,
                key)
            : null;
}
