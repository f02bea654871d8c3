namespace Kelvarn.Definitions;

/// <summary>A country that an alliance can name as its home.</summary>
public sealed class CountryDefinition(Row row)
{
    const string LanguagePrefix = "LANGUAGE_NAME_";

    public string CountryKey { get; } = row.Key;
    public string CountryLocalizationKey { get; } = row.Text("Country_Localization_Key");
    public string CountryLanguageLocalizationKey { get; } = row.Text("Country_Language_Localization_Key");
    public string EmojiUnicode { get; } = row.Text("Emoji_Unicode");

    /// <summary>What its people speak, in two letters, such as "en".</summary>
    public string Language => CountryLanguageLocalizationKey.StartsWith(LanguagePrefix, StringComparison.Ordinal)
        ? CountryLanguageLocalizationKey[LanguagePrefix.Length..].ToLowerInvariant()
        : "en";
}

public sealed class CountryTable()
    : Table<CountryDefinition>("countries", "GetCountryDefinitionByKey", row => new(row), "country definition")
{
    /// <summary>By the keys of their names, not the names of a language.</summary>
    public IReadOnlyList<CountryDefinition> Sorted { get; private set; } = [];

    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        var sorted = Values.ToArray();
        Array.Sort(sorted, (one, other) => string.CompareOrdinal(one.CountryLocalizationKey, other.CountryLocalizationKey));
        Sorted = sorted;
    }
}
