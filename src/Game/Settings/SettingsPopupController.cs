namespace Kelvarn.Settings;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What can be set on this machine, over whatever the player is doing.</summary>
public sealed class SettingsPopupController : Popup
{
    readonly IReadOnlyList<Element> pages =
    [
        new SettingsMainTabController(), new SettingsNotificationsTabController(), new SettingsPolicyTabController(), new SettingsCreditsTabController(),
    ];

    public SettingsPopupController()
    {
        var tabs = new Tabs
        {
            Name = "Tabs",
            Names =
            [
                Phrase.Key("SETTINGS_TAB_GAME"), Phrase.Key("SETTINGS_TAB_NOTICES"), Phrase.Key("SETTINGS_TAB_RULES"), Phrase.Key("SETTINGS_TAB_THANKS"),
            ],
            Chosen = Show,
        };
        Children = [new Panel { Title = Phrase.Key("PLAYER_PROFILE_SETTINGS_TAB"), Close = OnClose, Children = [tabs, .. pages] }];
        tabs.Value = 0;
    }

    public void OnClose() => Complete();

    void Show(int chosen)
    {
        for (var i = 0; i < pages.Count; i++)
            pages[i].Active = i == chosen;
    }
}

/// <summary>Asks a new player which language he wants to be led in. He leaves it with its button.</summary>
public sealed class SelectLanguagePopupController : Popup
{
    public SelectLanguagePopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("SETTINGS_LANGUAGE"),
            Children = [new LanguageChoice(), new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = Ok }],
        },
    ];

    public override bool CanDismiss() => false;

    public void Ok() => Complete();
}
