namespace Lingrel;

using System.Globalization;
using Kelvarn;
using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>Which languages can be spoken and which one is, and who wants to know when that changes.</summary>
public abstract class LanguageSettings
{
    /// <summary>Stands for a text that no language has.</summary>
    public const string KeyNotFound = "[{0}]";

    readonly Event<bool> localize = new();

    /// <summary>The texts of all languages that were loaded.</summary>
    public abstract LocalizationImporter Texts { get; }

    public LocalizationAsset? ManifestFile { get; init; }

    /// <summary>Texts that came with the program, for when a package is missing.</summary>
    public IReadOnlyList<LocalizationAsset> DefaultLanguageFiles { get; init; } = [];

    /// <summary>Codes that may be chosen; empty allows all.</summary>
    public IReadOnlyList<string> SupportedLanguages { get; init; } = [];

    public string FallbackLanguage { get; init; } = "en-US";

    /// <summary>Its texts have to be loaded first.</summary>
    public string SelectedLanguage
    {
        get;
        set
        {
            if (!IsLanguageSupported(value))
            {
                Texts.Write(LogLevel.Warning, "", $"{value} is not a supported language.");
            }
            else if (field != value)
            {
                field = value;
                InvokeOnLocalizeLanguageChanged();
            }
        }
    } = "en-US";

    public LanguageDirection SelectedLanguageDirection => GetLanguageDirection(SelectedLanguage);

    public static LanguageDirection GetLanguageDirection(string code) =>
        code.StartsWith("ar", StringComparison.Ordinal) || code.StartsWith("iw", StringComparison.Ordinal)
            ? LanguageDirection.RightToLeft
            : LanguageDirection.LeftToRight;

    public bool IsLanguageSupported(string code) => SupportedLanguages.Count == 0 || SupportedLanguages.Contains(code);

    public string GetClosestValidLanguage(string code) => Texts.Manifest.ClosestTo(code) ?? FallbackLanguage;

    public string GetLanguageCodeBySystemLanguage(string name) => Texts.Manifest.CodeOfSystemName(name);

    /// <summary>What each language calls itself, by code.</summary>
    public Dictionary<string, string> LocalizedLanguageNames => Texts.GetLanguages("MENU_LANGUAGE_THIS", SupportedLanguages);

    public Dictionary<string, string> EnglishLanguageNames => Texts.GetLanguages("MENU_LANGUAGE_THIS_EN", SupportedLanguages);

    /// <summary>Texts on the screen, and whoever asked to hear of it, take their texts anew.</summary>
    public void InvokeOnLocalize() => Tell(static listener => listener.OnLocalize(), false);

    public void InvokeOnLocalizeLanguageChanged() => Tell(static listener => listener.OnLocalizeLanguageChanged(), true);

    /// <summary>
    /// For what is no part of the interface; parts on the stage are told without asking. Calls its OnLocalize at once.
    /// </summary>
    public void AddOnLocalizeEvent(ILocalize listener)
    {
        RemoveOnLocalizeEvent(listener);
        localize.Subscribe(listener, isOtherLanguage =>
        {
            if (isOtherLanguage)
                listener.OnLocalizeLanguageChanged();
            else
                listener.OnLocalize();
        });
        listener.OnLocalize();
    }

    public void RemoveOnLocalizeEvent(ILocalize listener) => localize.Unsubscribe(listener);

    /// <summary>Whether any of the words is in the text, written however.</summary>
    public static bool CheckForBadWord(string text, IEnumerable<string> words) => WordFilter.HasAny(text, words);

    internal string Find(string key, string code)
    {
        var text = Texts.Find(key, code);
        if (text is { Length: > 0 })
            return text;
        var fallback = Texts.Find(key, FallbackLanguage);
        if (text is not null)
        {
            Texts.Write(
                LogLevel.Warning,
                "",
                $"Could not find key {key} for current language {code}. Falling back to {FallbackLanguage} with {fallback}");
        }
        return string.IsNullOrEmpty(fallback) ? string.Format(KeyNotFound, key) : fallback;
    }

    internal string Fill(string key, params ReadOnlySpan<object?> values)
    {
        var text = Find(key, SelectedLanguage);
        if (values.IsEmpty)
            return text;
        var put = new object?[values.Length];
        var isArabic = ArabicTextAdapter.ContainsArabic(text);
        var hasArabic = isArabic;
        for (var i = 0; i < put.Length; i++)
        {
            put[i] = values[i] is string plain ? Markup.Plain(plain) : values[i];
            hasArabic |= put[i] is string value && ArabicTextAdapter.ContainsArabic(value);
        }
        // An Arabic name in a text that isn't, and a tag in brackets before a name.
        if (hasArabic && (!isArabic || text.Contains("[{", StringComparison.Ordinal)))
            put = [.. put.Select(value => value is string piece ? MixedLine.Mark(piece) : value)];
        try
        {
            return string.Format(CultureInfo.CurrentCulture, text, put);
        }
        catch (FormatException)
        {
            Texts.Write(LogLevel.Warning, "[Localization] ", $"the text of {key} does not fit its {put.Length} values");
            return text;
        }
    }

    void Tell(Action<ILocalize> message, bool isOtherLanguage)
    {
        // Among them is who knows how numbers are written in it.
        localize.Raise(isOtherLanguage);
        foreach (var root in Stage.Current.Roots.ToArray())
        {
            foreach (var part in root.FindAll<Element>(inactiveToo: true))
            {
                if (part is ILocalize listener)
                    message(listener);
            }
        }
    }
}
