namespace Kelvarn.Engine;

using System.Globalization;

/// <summary>Where the player lives and in which language, as his machine is set.</summary>
public static class NativeLocale
{
    const string DefaultLanguage = "en-US";
    const string DefaultCountryCode = "US";

    /// <summary>Such as "fr-CA"; "fr-" when the machine names no country.</summary>
    public static string GetLanguage() => LanguageOf(CultureInfo.CurrentUICulture.Name);

    /// <summary>Such as "CA".</summary>
    public static string GetCountryCode() => CountryOf(CultureInfo.CurrentUICulture.Name) ?? DefaultCountryCode;

    /// <param name="culture">"fr-CA", "zh-Hans-CN"; a machine without a language has none.</param>
    static string LanguageOf(string culture) =>
        culture.Length == 0 ? DefaultLanguage : $"{culture.Split('-')[0].ToLowerInvariant()}-{CountryOf(culture)}";

    static string? CountryOf(string culture) =>
        culture.Split('-').Skip(1).FirstOrDefault(part => part.Length == 2)?.ToUpperInvariant();
}
