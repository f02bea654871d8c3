namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>What the player has set on this machine.</summary>
public sealed class SettingsSystem : SystemComponent<SettingsSystem>
{
    const string Language = "SettingsLanguage";
    const string MusicVolume = "SettingsMusicVolume";
    const string FxVolume = "SettingsFxVolume";
    const string ZidozeHUDVisibility = "ZidozeHudVisibility";

    // In decibels. Music at its loudest still lets the effects through.
    public const float Quietest = -44;
    public const float LoudestMusic = -6;
    public const float LoudestEffects = 0;

    /// <summary>Another language, or the adviser has come or gone.</summary>
    public Event<SettingsSystem> SettingChangedEvent { get; } = new();

    /// <summary>Nothing when the tables don't know it.</summary>
    public LanguageDefinition? GetSelectedLanguage()
    {
        var languages = DefinitionSystem.Instance.Tables.Languages;
        return languages.Get(Preferences.Current.GetString(Language, languages.DefaultLanguage));
    }

    public void SetSelectedLanguage(LanguageDefinition language)
    {
        Preferences.Current.SetString(Language, language.LanguageKey);
        SettingChangedEvent.Raise(this);
    }

    /// <summary>Whether the adviser stands over the base and the map.</summary>
    public bool GetZidozeHUDVisibility() => Preferences.Current.GetInt(ZidozeHUDVisibility, 1) != 0;

    public void SetZidozeHUDVisibility(bool isOn)
    {
        Switch(ZidozeHUDVisibility, isOn);
        SettingChangedEvent.Raise(this);
    }

    /// <returns>Whether he stands there now.</returns>
    public bool ToggleZidozeHudVisibility()
    {
        SetZidozeHUDVisibility(!GetZidozeHUDVisibility());
        return GetZidozeHUDVisibility();
    }

    /// <summary>In decibels.</summary>
    public float GetMusicVolume() => Preferences.Current.GetFloat(MusicVolume, LoudestMusic);

    public void SetMusicVolume(float volume) =>
        Preferences.Current.SetFloat(MusicVolume, Math.Clamp(volume, Quietest, LoudestMusic));

    /// <summary>In decibels.</summary>
    public float GetFxVolume() => Preferences.Current.GetFloat(FxVolume, LoudestEffects);

    public void SetFxVolume(float volume) =>
        Preferences.Current.SetFloat(FxVolume, Math.Clamp(volume, Quietest, LoudestEffects));

    public bool GetAllNotificationState() => IsOn("SettingsAllNotificationState");

    public void SetAllNotificationState(bool state) => Switch("SettingsAllNotificationState", state);

    public bool GetAllianceNotificationState() => IsOn("SettingsAllianceNotificationState");

    public void SetAllianceNotificationState(bool state) => Switch("SettingsAllianceNotificationState", state);

    public bool GetCityNotificationState() => IsOn("SettingsCityNotificationState");

    public void SetCityNotificationState(bool state) => Switch("SettingsCityNotificationState", state);

    public bool GetPrivateNotificationState() => IsOn("SettingsPrivateNotificationState");

    public void SetPrivateNotificationState(bool state) => Switch("SettingsPrivateNotificationState", state);

    public bool GetEventsNotificationState() => IsOn("SettingsEventsNotificationState");

    public void SetEventsNotificationState(bool state) => Switch("SettingsEventsNotificationState", state);

    public bool GetTroopNotificationState() => IsOn("SettingsTroopNotificationState");

    public void SetTroopNotificationState(bool state) => Switch("SettingsTroopNotificationState", state);

    public bool GetBuildingNotificationState() => IsOn("SettingsBuildingNotificationState");

    public void SetBuildingNotificationState(bool state) => Switch("SettingsBuildingNotificationState", state);

    static bool IsOn(string key) => Preferences.Current.GetInt(key, 1) == 1;

    static void Switch(string key, bool isOn) => Preferences.Current.SetInt(key, isOn ? 1 : 0);
}
