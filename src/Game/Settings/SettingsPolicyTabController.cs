namespace Kelvarn.Settings;

using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.UI;
using Lingrel;

/// <summary>Where the rules between the player and the makers can be read.</summary>
public sealed class SettingsPolicyTabController : HorizontalLayout
{
    public SettingsPolicyTabController()
    {
        Spacing = 12;
        AddChildren(
            new ActionButton(Tone.Grey)
            {
                Name = "Policy",
                Icon = "privacy",
                Grow = new(1, 0),
                Label = Phrase.Key("SETTINGS_PRIVACY"),
                Clicked = OnPolicyClicked,
            },
            new ActionButton(Tone.Grey)
            {
                Name = "Terms",
                Icon = "rules",
                Grow = new(1, 0),
                Label = Phrase.Key("SETTINGS_TERMS"),
                Clicked = OnTermsClicked,
            });
    }

    public void OnPolicyClicked() => Browser.Open(Localization.Get("SETTINGS_PRIVATE_POLICY_URL"));

    public void OnTermsClicked() => Browser.Open(Localization.Get("SETTINGS_TERMS_OF_SERVICE_URL"));
}

/// <summary>Whose work is in the game.</summary>
public sealed class SettingsCreditsTabController : VerticalLayout
{
    public SettingsCreditsTabController()
    {
        Spacing = 4;
        AddChildren(
            new SectionTitle(Phrase.Key("SETTINGS_CREDITS")) { Height = 28 },
            new Paragraph(Phrase.Key("SETTINGS_CREDITS_TEXT"), TextKind.Value) { IsQuiet = true });
    }
}
