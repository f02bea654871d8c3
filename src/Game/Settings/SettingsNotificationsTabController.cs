namespace Kelvarn.Settings;

using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player wants to be told about.</summary>
public sealed class SettingsNotificationsTabController : VerticalLayout
{
    readonly KelvToggle allNoticationsToggle;
    readonly IReadOnlyList<(KelvToggle Toggle, Func<bool> Get)> uniqueNotifcationToggles;

    public SettingsNotificationsTabController()
    {
        Spacing = 4;
        uniqueNotifcationToggles =
        [
            Make("SETTINGS_NOTIFICATIONS_CITY_CHAT", Settings.GetCityNotificationState, Settings.SetCityNotificationState),
            Make("SETTINGS_NOTIFICATIONS_ALLIANCE_CHAT", Settings.GetAllianceNotificationState, Settings.SetAllianceNotificationState),
            Make("SETTINGS_NOTIFICATIONS_PRIVATE_MESSAGES", Settings.GetPrivateNotificationState, Settings.SetPrivateNotificationState),
            Make("SETTINGS_NOTIFICATIONS_EVENTS", Settings.GetEventsNotificationState, Settings.SetEventsNotificationState),
            Make("SETTINGS_NOTIFICATIONS_TROOPS", Settings.GetTroopNotificationState, Settings.SetTroopNotificationState),
            Make("SETTINGS_NOTIFICATIONS_BUILDINGS", Settings.GetBuildingNotificationState, Settings.SetBuildingNotificationState),
        ];
        AddChildren(
            new SectionTitle(Phrase.Key("SETTINGS_NOTIFICATIONS")) { Height = 28 },
            allNoticationsToggle = new KelvToggle(Phrase.Key("SETTINGS_NOTIFICATIONS_ALL"))
            {
                Name = "AllNotifications",
                Switched = OnAllNotificationsChanged,
            });
        AddChildren([.. uniqueNotifcationToggles.Select(one => one.Toggle)]);
        allNoticationsToggle.Show(Settings.GetAllNotificationState());
        ShowUniqueNotifications();
    }

    static SettingsSystem Settings => SettingsSystem.Instance;

    public void OnAllNotificationsChanged(bool isOn)
    {
        Settings.SetAllNotificationState(isOn);
        NotificationsSystem.EnableLocalPushNotifications(isOn);
        ShowUniqueNotifications();
    }

    static (KelvToggle Toggle, Func<bool> Get) Make(string name, Func<bool> get, Action<bool> set) =>
        (new KelvToggle(Phrase.Key(name)) { Switched = set }, get);

    /// <summary>While nothing is told at all, each keeps what it was set to for later.</summary>
    void ShowUniqueNotifications()
    {
        var isOn = Settings.GetAllNotificationState();
        foreach (var (toggle, get) in uniqueNotifcationToggles)
        {
            toggle.Show(isOn && get());
            toggle.IsInteractable = isOn;
        }
    }
}
