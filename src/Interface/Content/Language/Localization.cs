namespace Lingrel;

using System.Globalization;
using Kelvarn;
using Kelvarn.Engine;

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
public abstract class Localization<T> : LanguageSettings where T : Localization<T>, new()
{
    /// <summary>None before there is a scene that speaks.</summary>
    public static T? Instance => Game.IsRunning ? Game.Current.Find<T>() : null;

    /// <summary>With the texts that came with the program, a file for each language that the manifest there names.</summary>
    public static T WithBuiltInTexts()
    {
        var manifest = BuiltIn("master");
        var languages = new LanguageManifest();
        using (var stream = manifest.OpenStream())
            languages.Read(stream!, manifest.Separator);
        return new T
        {
            ManifestFile = manifest,
            SupportedLanguages = [.. languages.Codes],
            DefaultLanguageFiles = [.. languages.Codes.Select(code => BuiltIn(languages.SourceOf(code)!))],
        };

        static LocalizationAsset BuiltIn(string name) => new(name) { Text = Assets.Current.Find<string>($"Texts/{name}") ?? "" };
    }

    /// <summary>Whether what the player reads first stands on the right.</summary>
    public static bool ReadsFromTheRight => Instance?.SelectedLanguageDirection == LanguageDirection.RightToLeft;

    /// <summary>Points from one number to the next behind words, the way one reads them.</summary>
    public static string Onward => ReadsFromTheRight ? "\u25C0" : "\u25B6";

    /// <summary>
    /// The text of a key in the chosen language, else in the fallback language, else the key in square brackets.
    /// </summary>
    public static string Get(string key) => Get(key, Instance?.SelectedLanguage ?? "");

    public static string Get(string key, string code) => Instance?.Find(key, code) ?? string.Format(KeyNotFound, key);

    /// <summary>The text with values in the places of {0}, {1} and so on.</summary>
    public static string GetFormat(string key, params ReadOnlySpan<object?> values) =>
        Instance?.Fill(key, values) ?? string.Format(KeyNotFound, key);

    public static bool KeyExist(string key) => Instance is { } own && own.Texts.Find(key, own.SelectedLanguage) is not null;

    public static string LocalizedLanguageName => Get("MENU_LANGUAGE_THIS");

    public static string EnglishLanguageName => Get("LANGUAGE_EN");
}

/// <summary>The game's own texts, and what its players must not write.</summary>
public sealed class Localization : Localization<Localization>
{
    const char ProfaneCharacter = '*';

    public override LocalizationImporter Texts => LocalizationImporter.Current;

    /// <summary>Puts stars in the place of words that nobody should have to read.</summary>
    public static string FilterBadWords(string text) => WordFilter.Cover(text, BadWords, ProfaneCharacter);

    public static bool CheckForBadWord(string text) => CheckForBadWord(text, BadWords);

    static IEnumerable<string> BadWords => Kelvarn.UI.Host.Current?.BadWords ?? [];
}

/// <summary>A value for a text that is markup itself: a coloured number, another text.</summary>
public readonly record struct Marked(string Markup)
{
    public override string ToString() => Markup;
}

/// <summary>A whole number for a text, written as the language of the moment does.</summary>
public readonly record struct WholeNumber(long Value)
{
    public override string ToString() => Value.ToString("N0", CultureInfo.CurrentCulture);
}

/// <summary>
/// What a part shall say: a text as it stands, or a key, whose text it then follows through every change of language.
/// <c>new Label(Phrase.Key("CLOSE"))</c>. A value in it that has a name in each language is a phrase, too.
/// </summary>
public readonly record struct Phrase(string Text, bool IsKey = false, IReadOnlyList<object?>? Values = null)
{
    public bool IsEmpty => string.IsNullOrEmpty(Text);

    /// <summary>For the heads of screens, and for what buttons do.</summary>
    public Phrase InCapitals => this with { IsInCapitals = true };

    internal bool IsInCapitals { get; private init; }

    public static Phrase Key(string key, params object?[] values) => new(key, true, values);

    public static implicit operator Phrase(string text) => new(text);

    /// <summary>As the player reads it now.</summary>
    public override string ToString()
    {
        var text = IsKey ? Localization.GetFormat(Text, [.. Values ?? []]) : Text ?? "";
        return IsInCapitals ? Markup.ToUpper(text) : text;
    }
}
