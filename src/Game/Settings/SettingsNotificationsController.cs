/*
 * Lists a master switch and one for each of three kinds of chat. A tap on a chat goes straight to
 * its setter in SettingsSystem; the master goes through SwitchAll, which also switches local push
 * notifications and then has ShowStates read the settings again.
 */
namespace Kelvarn.Settings;

using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The switches for what is said to the player, without those for what he has under way.</summary>
public sealed class SettingsNotificationsController : VerticalLayout
{
    readonly KelvToggle all;
    /// <summary>
    /// Pairs each toggle with the getter of its setting, so that ShowStates can treat them alike.
    /// </summary>
    readonly IReadOnlyList<(KelvToggle Toggle, Func<bool> Get)> chats;

    public SettingsNotificationsController()
    {
        Spacing = 4;
        chats =
        [
            (Make("ALLIANCE_CHAT", Settings.SetAllianceNotificationState), Settings.GetAllianceNotificationState),
            (Make("CITY_CHAT", Settings.SetCityNotificationState), Settings.GetCityNotificationState),
            (Make("PRIVATE_MESSAGES", Settings.SetPrivateNotificationState), Settings.GetPrivateNotificationState),
        ];
        AddChildren(all = Make("ALL", SwitchAll));
        AddChildren([.. chats.Select(chat => chat.Toggle)]);
        ShowStates();
    }

    static SettingsSystem Settings => SettingsSystem.Instance;

    static KelvToggle Make(string name, Action<bool> set) => new(Phrase.Key($"SETTINGS_NOTIFICATIONS_{name}")) { Switched = set };

    void SwitchAll(bool isOn)
    {
        Settings.SetAllNotificationState(isOn);
        NotificationsSystem.EnableLocalPushNotifications(isOn);
        ShowStates();
    }

    void ShowStates()
    {
        var isOn = Settings.GetAllNotificationState();
        all.Show(isOn);
        foreach (var (toggle, get) in chats)
        {
            // With the master off, a chat whose getter says true is shown as off and can't be
            // switched; once the master is on, the getter decides again.
            toggle.Show(isOn && get());
            toggle.IsInteractable = isOn;
        }
    }
}
