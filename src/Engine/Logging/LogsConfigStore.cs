/*
 * Stores the log configuration as one JSON string under a single preference key; with nothing
 * stored, loading passes null.
 */
namespace XKCore;

using Kelvarn.Engine;

/// <summary>Keeps the configuration of the studio library's log in the player's preferences.</summary>
public static class LogsConfigStore
{
    const string PreferenceKey = "LoggerConfig";

    public static void LoadData(this LogsConfig config) =>
        config.Load(Preferences.Current.Has(PreferenceKey) ? Preferences.Current.GetString(PreferenceKey) : null);

    public static void SaveToPreferences(this LogsConfig config) =>
        Preferences.Current.SetString(PreferenceKey, config.ToJson(indent: false));

    public static void ResetToDefaults(this LogsConfig config)
    {
        // Deleted before the load, which would otherwise read the old values back.
        Preferences.Current.Delete(PreferenceKey);
        config.LoadData();
    }
}
