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

    public Event<SettingsSystem> SettingChangedEvent { get; } = new();

    /// <summary>Nothing when the tables don't know it.</summary>
    public LanguageDefinition? GetSelectedLanguage()
    {
        var languages = DefinitionSystem.Instance.Tables.Languages;
        return languages.Get(Preferences.Current.GetString(Language, languages.DefaultLanguage));
    }

    /// <summary>Whether the adviser stands over the base and the map.</summary>
    public bool GetZidozeHUDVisibility() => Preferences.Current.GetInt(ZidozeHUDVisibility, 1) != 0;

    public void SetZidozeHUDVisibility(bool isOn)
    {
        Preferences.Current.SetInt(ZidozeHUDVisibility, isOn ? 1 : 0);
        SettingChangedEvent.Raise(this);
    }

    /// <summary>In decibels.</summary>
    public float GetMusicVolume() => Preferences.Current.GetFloat(MusicVolume, -6);

    /// <summary>In decibels.</summary>
    public float GetFxVolume() => Preferences.Current.GetFloat(FxVolume, 0);
}
