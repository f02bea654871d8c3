namespace Lingrel;

using System.Globalization;
using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Systems;

public enum LanguageDirection
{
    LeftToRight,
    RightToLeft,
}

/// <summary>Has something to do when the texts or the language change.</summary>
public interface ILocalize
{
    void OnLocalize();

    void OnLocalizeLanguageChanged() => OnLocalize();
}

/// <summary>
/// What every screen asks for its texts. They are markup; a value that is put into one stays as it is, whatever a player has
/// typed, unless it says that it is <see cref="Marked"/>.
/// </summary>
public sealed class Localization
{
    const char ProfaneCharacter = '*';

    readonly Event<bool> localize = new();

    /// <summary>The game's own; none before its first scene.</summary>
    public static Localization? Instance => Game.IsRunning ? Game.Current.Find<Localization>() : null;

    public LocalizationAsset? ManifestFile { get; init; }

    /// <summary>Texts that came with the program, for when a package is missing.</summary>
    public IReadOnlyList<LocalizationAsset> DefaultLanguageFiles { get; init; } = [];

    /// <summary>Codes that may be chosen; empty allows all.</summary>
    public IReadOnlyList<string> SupportedLanguages { get; init; } = [];

    public string FallbackLanguage { get; init; } = "en-US";

    public string SelectedLanguage
    {
        get;
        set
        {
            if (!IsLanguageSupported(value))
            {
                Log.Warning($"{value} is not a supported language.");
            }
            else if (field != value)
            {
                field = value;
                InvokeOnLocalizeLanguageChanged();
            }
        }
    } = "en-US";

    public LanguageDirection SelectedLanguageDirection => GetLanguageDirection(SelectedLanguage);

    /// <summary>Whether what the player reads first stands on the right.</summary>
    public static bool ReadsFromTheRight => Instance?.SelectedLanguageDirection == LanguageDirection.RightToLeft;

    public static LanguageDirection GetLanguageDirection(string code) =>
        code.StartsWith("ar", StringComparison.Ordinal) || code.StartsWith("iw", StringComparison.Ordinal)
            ? LanguageDirection.RightToLeft
            : LanguageDirection.LeftToRight;

    /// <summary>
    /// The text of a key in the chosen language, else in the fallback language, else the key in square brackets.
    /// </summary>
    public static string Get(string key) => Get(key, Instance?.SelectedLanguage ?? "");

    public static string Get(string key, string code)
    {
        if (Instance is not { } own)
            return $"[{key}]";
        var texts = LocalizationImporter.Current;
        var text = texts.Find(key, code);
        if (text is { Length: > 0 })
            return text;
        var fallback = texts.Find(key, own.FallbackLanguage);
        if (text is not null)
            Log.Warning(
                $"Could not find key {key} for current language {code}. Falling back to {own.FallbackLanguage} with {fallback}");
        return string.IsNullOrEmpty(fallback) ? $"[{key}]" : fallback;
    }

    /// <summary>The text with values in the places of {0}, {1} and so on.</summary>
    public static string GetFormat(string key, params ReadOnlySpan<object?> values)
    {
        var text = Get(key);
        if (values.IsEmpty)
            return text;
        var put = new object?[values.Length];
        for (var i = 0; i < put.Length; i++)
            put[i] = values[i] is string plain ? Markup.Plain(plain) : values[i];
        try
        {
            return string.Format(CultureInfo.CurrentCulture, text, put);
        }
        catch (FormatException)
        {
            Log.Warning($"[Localization] the text of {key} does not fit its {put.Length} values");
            return text;
        }
    }

    public static bool KeyExist(string key) =>
        Instance is { } own && LocalizationImporter.Current.Find(key, own.SelectedLanguage) is not null;

    public bool IsLanguageSupported(string code) => SupportedLanguages.Count == 0 || SupportedLanguages.Contains(code);

    public string GetClosestValidLanguage(string code) =>
        LocalizationImporter.Current.Manifest.ClosestTo(code) ?? FallbackLanguage;

    public static string GetLanguageCodeBySystemLanguage(string name) =>
        LocalizationImporter.Current.Manifest.CodeOfSystemName(name);

    /// <summary>What each language calls itself, by code.</summary>
    public Dictionary<string, string> LocalizedLanguageNames =>
        LocalizationImporter.Current.GetLanguages("MENU_LANGUAGE_THIS", SupportedLanguages);

    public Dictionary<string, string> EnglishLanguageNames =>
        LocalizationImporter.Current.GetLanguages("MENU_LANGUAGE_THIS_EN", SupportedLanguages);

    public static string LocalizedLanguageName => Get("MENU_LANGUAGE_THIS");

    public static string EnglishLanguageName => Get("LANGUAGE_EN");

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

    /// <summary>Puts stars in the place of words that nobody should have to read.</summary>
    public static string FilterBadWords(string text)
    {
        var shown = text.ToCharArray();
        foreach (var word in BadWords)
        {
            for (var at = Find(text, word, 0); at >= 0; at = Find(text, word, at + word.Length))
                shown.AsSpan(at, word.Length).Fill(ProfaneCharacter);
        }
        return new string(shown);
    }

    public static bool CheckForBadWord(string text) => BadWords.Any(word => Find(text, word, 0) >= 0);

    static IEnumerable<string> BadWords =>
        (DefinitionSystem.Existing?.GetBadWords() ?? []).Where(word => word.Length > 0);

    static int Find(string text, string word, int from) => text.IndexOf(word, from, StringComparison.OrdinalIgnoreCase);

    void Tell(Action<ILocalize> message, bool isOtherLanguage)
    {
        foreach (var root in Stage.Current.Roots.ToArray())
        {
            foreach (var part in root.FindAll<Element>(inactiveToo: true))
            {
                if (part is ILocalize listener)
                    message(listener);
            }
        }
        localize.Raise(isOtherLanguage);
    }
}

/// <summary>A value for a text that is markup itself: a coloured number, another text.</summary>
public readonly record struct Marked(string Markup)
{
    public override string ToString() => Markup;
}

/// <summary>
/// What a part shall say: a text as it stands, or a key, whose text it then follows through every change of language.
/// <c>new Label(Phrase.Key("CLOSE"))</c>
/// </summary>
public readonly record struct Phrase(string Text, bool IsKey = false, IReadOnlyList<object?>? Values = null)
{
    public bool IsEmpty => string.IsNullOrEmpty(Text);

    public static Phrase Key(string key, params object?[] values) => new(key, true, values);

    public static implicit operator Phrase(string text) => new(text);

    /// <summary>For the heads of screens. It stays in the language of now.</summary>
    public Phrase InCapitals => ToString().ToUpper(CultureInfo.CurrentCulture);

    /// <summary>As the player reads it now.</summary>
    public override string ToString() => IsKey ? Localization.GetFormat(Text, [.. Values ?? []]) : Text ?? "";
}
