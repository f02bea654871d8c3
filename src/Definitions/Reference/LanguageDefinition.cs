namespace Kelvarn.Definitions;

/// <summary>A language that the game is offered in.</summary>
public sealed record LanguageDefinition(string LanguageKey, string LanguageCode, string DisplayText, float ScrollSpeed);

public sealed class LanguageTable : ITuningTable
{
    readonly Dictionary<string, LanguageDefinition> byKey = [];

    /// <summary>The key of the language for players who haven't chosen one.</summary>
    public string DefaultLanguage { get; private set; } = "";

    public IReadOnlyList<LanguageDefinition> Sorted { get; private set; } = [];

    /// <summary>The language, or a warning and nothing.</summary>
    public LanguageDefinition? Get(string languageKey)
    {
        if (byKey.TryGetValue(languageKey, out var language))
            return language;
        Log.Warning($"[GetLanguageDefinition]Could not get language definition, key={languageKey}");
        return null;
    }

    public void Load(TuningReader tuning, Tables tables)
    {
        var table = tuning.Read("languages");
        DefaultLanguage = table.Text("default_language");
        var languages = new List<LanguageDefinition>();
        foreach (var row in table["languages"].ItemsOrNone.Where(row => row.IsMap))
        {
            var language = new LanguageDefinition(
                row.Text("language_key"), row.Text("language_code"), row.Text("display_text"), (float)row.Double("scroll_speed"));
            byKey[language.LanguageKey] = language;
            languages.Add(language);
        }
        languages.Sort((one, other) => string.CompareOrdinal(one.LanguageKey, other.LanguageKey));
        Sorted = languages;
    }
}
