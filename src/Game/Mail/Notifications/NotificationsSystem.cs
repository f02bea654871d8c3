namespace Kelvarn.Mail;

using Kelvarn.Engine;

/// <summary>The notes that slide in while the player does something else. They wait while a screen is open.</summary>
public sealed class NotificationsSystem
{
    public static NotificationsSystem Instance => Game.Current.GetOrCreate<NotificationsSystem>();

    const string EnabledLocalPushNotifications = "EnabledLocalPushNotifications";

    /// <summary>How many ask that nothing slides in.</summary>
    public int PauseRequestCount { get; private set; }

    public void Pause() => PauseRequestCount++;

    public void Resume() => PauseRequestCount = Math.Max(0, PauseRequestCount - 1);

    /// <summary>Whoever has asked for a pause.</summary>
    public void ForceResume() => PauseRequestCount = 0;

    /// <summary>Whether the device may tell the player something while he does something else.</summary>
    public static bool IsLocalPushNotificationsEnabled() => Preferences.Current.GetInt(EnabledLocalPushNotifications, 1) == 1;

    public static void EnableLocalPushNotifications(bool enable) =>
        Preferences.Current.SetInt(EnabledLocalPushNotifications, enable ? 1 : 0);

    /// <summary>Tells the player something at once.</summary>
    /// <param name="notificationDefinitionKey">What, by the table of notifications.</param>
    /// <param name="arguments">What stands in for the places in its text.</param>
    public void ScheduleNotification(string notificationDefinitionKey, params object[] arguments) =>
        Log.Warning($"[NotificationsSystem] can't show {notificationDefinitionKey} yet");
}
