/*
 * Builds the settings page as one scrolling column: sound and game, notifications, account, policy
 * and credits. The constructor keeps hold of two account rows that start without a value. Load
 * fills them with the player's name and key, and runs again at each PlayerChangedEvent once
 * Started has subscribed. The support letter takes its key and version from the same properties as
 * the rows.
 */
namespace Kelvarn.Settings;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>All that the player can set on this machine, and who he is for those who help him.</summary>
public sealed class SettingsController : Content
{
    /// <summary>
    /// Assigned in the midst of the tree that the constructor builds, and kept because Load writes
    /// their values later.
    /// </summary>
    readonly Row player, key;

    public SettingsController() => AddChildren(new Scroller
    {
        Inset = 0,
        Children =
        [
            new VerticalLayout
            {
                Padding = new Edges(16, 14, 16, 20),
                Spacing = 18,
                Children =
                [
                    new SettingsMainTabController(),
                    new Paragraph(Phrase.Key("SETTINGS_SHORTCUT"), TextKind.Caption) { IsQuiet = true },
                    new SettingsNotificationsTabController(),
                    new VerticalLayout
                    {
                        Spacing = 4,
                        Children =
                        [
                            new SectionTitle(Phrase.Key("SETTINGS_ACCOUNT")) { Height = 28 },
                            player = new Row { Icon = "account", Text = Phrase.Key("SETTINGS_ACCOUNT_NAME") },
                            key = new Row { Icon = "badge", Text = Phrase.Key("SETTINGS_ACCOUNT_ID") },
                            new Row { Icon = "version", Text = Phrase.Key("SETTINGS_VERSION"), Value = Version },
                            new ActionButton(Tone.Grey)
                            {
                                Name = "Support", Icon = "help_centre", Label = Phrase.Key("SETTINGS_SUPPORT"), Clicked = Support,
                            },
                        ],
                    },
                    new SettingsPolicyTabController(),
                    new SettingsCreditsTabController(),
                ],
            },
        ],
    });

    /// <summary>
    /// Two dashes stand here while there is no VersionSystem. The row takes this text once, when
    /// the page is built; Support reads it anew.
    /// </summary>
    static string Version => VersionSystem.Existing?.VersionData.version ?? "--";

    /// <summary>
    /// Gives "0" without a local player. The invariant culture keeps the number's form the same
    /// whatever the machine's language.
    /// </summary>
    static string PlayerKey => (Manager.LocalPlayer?.Key ?? 0).ToString(CultureInfo.InvariantCulture);

    public override void Load() => (player.Value, key.Value) = (PlayerSystem.ShownName, PlayerKey);

    /// <summary>
    /// Sends the player's Name, not the ShownName that the row has, and an empty text when there is
    /// no local player.
    /// </summary>
    public void Support() => EmailUtility.SendSupportEmail(Manager.LocalPlayer?.Name ?? "", PlayerKey, Version);

    protected override void Started() => PlayerSystem.Existing?.PlayerChangedEvent.Subscribe(this, _ => Load());
}
