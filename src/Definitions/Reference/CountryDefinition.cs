namespace Kelvarn.Definitions;

/// <summary>A country that an alliance can name as its home.</summary>
public sealed class CountryDefinition(Row row)
{
    public string CountryKey { get; } = row.Key;
    public string CountryLocalizationKey { get; } = row.Text("Country_Localization_Key");
    public string CountryLanguageLocalizationKey { get; } = row.Text("Country_Language_Localization_Key");
    public string EmojiUnicode { get; } = row.Text("Emoji_Unicode");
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
