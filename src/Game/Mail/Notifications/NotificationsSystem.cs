namespace Kelvarn.Mail;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>
/// The notes that slide in while the player does something else. They wait while a screen is open. What is known to end later is
/// scheduled for that moment, and can be withdrawn or moved until then.
/// </summary>
public sealed class NotificationsSystem
{
    const string EnabledLocalPushNotifications = "EnabledLocalPushNotifications";

    readonly Dictionary<int, Notification> notificationQueue = [];
    readonly Queue<Notification> notificationDataQueue = [];

    public static NotificationsSystem Instance => Game.Current.GetOrCreate<NotificationsSystem>();

    /// <summary>How many ask that nothing slides in.</summary>
    public int PauseRequestCount { get; private set; }

    /// <summary>The window is minimised.</summary>
    public bool IsPlayerAway { get; set; }

    /// <summary>What is still to come, by its id.</summary>
    public IReadOnlyDictionary<int, Notification> Scheduled => notificationQueue;

    public void Pause() => PauseRequestCount++;

    public void Resume() => PauseRequestCount = Math.Max(0, PauseRequestCount - 1);

    /// <summary>Whoever has asked for a pause.</summary>
    public void ForceResume() => PauseRequestCount = 0;

    /// <summary>Whether the device may tell the player something while he does something else.</summary>
    public static bool IsLocalPushNotificationsEnabled() => Preferences.Current.GetInt(EnabledLocalPushNotifications, 1) == 1;

    public static void EnableLocalPushNotifications(bool enable) =>
        Preferences.Current.SetInt(EnabledLocalPushNotifications, enable ? 1 : 0);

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
        if (Make(0, notificationDefinitionKey, 0, arguments) is { } notification)
            notificationDataQueue.Enqueue(notification);
    }

    /// <summary>Tells it when its time has come.</summary>
    public void ScheduleNotification(int notificationId, string notificationKey, long fireTime, params object?[] arguments)
    {
        if (Make(notificationId, notificationKey, fireTime, arguments) is { } notification)
            notificationQueue[notificationId] = notification;
    }

    public bool UnScheduleNotification(int id) => notificationQueue.Remove(id);

    /// <summary>The next one that is due, and only once; nothing while the player is busy.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public Notification? TakeNext(long now)
    {
        foreach (var due in notificationQueue.Values.Where(one => one.FireTime <= now).OrderBy(one => one.FireTime).ToList())
        {
            notificationQueue.Remove(due.Id);
            if (!IsWanted(due.NotificationKey))
                continue;
            if (due.Type != NotificationType.Game && IsPlayerAway && IsLocalPushNotificationsEnabled())
                Log.Info($"[NotificationsSystem] {due.DeviceMessage}");
            if (due.Type != NotificationType.Device)
                notificationDataQueue.Enqueue(due);
        }
        return PauseRequestCount == 0 && notificationDataQueue.TryDequeue(out var next) ? next : null;
    }

    /// <summary>Another player has come: what the one before waited for is no business of his.</summary>
    public void Clear()
    {
        notificationQueue.Clear();
        notificationDataQueue.Clear();
    }

    /// <summary>Whether the player has left this kind of note switched on.</summary>
    static bool IsWanted(string key) => SettingsSystem.Existing is not { } settings
        || (settings.GetAllNotificationState() && key switch
        {
            "building_upgrade_completed" or "building_construction_completed" => settings.GetBuildingNotificationState(),
            "troop_training_complete" => settings.GetTroopNotificationState(),
            _ => true,
        });

    static Notification? Make(int id, string key, long fireTime, object?[] arguments) =>
        DefinitionSystem.Instance.GetNotificationDefinitionByKey(key) is { } definition
            ? new Notification(
                id,
                Localization.GetFormat(definition.LocalizationGameKey, arguments),
                Localization.GetFormat(definition.LocalizationDeviceKey, arguments),
                definition.Asset,
                fireTime,
                definition.Type,
                key)
            : null;
}
