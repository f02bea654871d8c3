namespace XKCore;

using Kelvarn;
using Lingrel;

/// <summary>Has something to do when the texts or the language change.</summary>
public interface ILocalize : Lingrel.ILocalize;

/// <summary>The texts of a library's game: looked up as those of this game are, in tables of their own.</summary>
public sealed class Localization : Localization<Localization>
{
    public override Lingrel.LocalizationImporter Texts => LocalizationImporter.Current;

    public static List<string> GetKeys() => LocalizationImporter.Current.GetKeys();
}

public sealed class LocalizationImporter : Lingrel.LocalizationImporter
{
    public static new LocalizationImporter Current => Game.Current.GetOrCreate<LocalizationImporter>();

    /// <summary>The texts of all keys that begin so, in capitals or not.</summary>
    public Dictionary<string, List<string>> GetLanguagesStartsWith(string key) =>
        Where(each => each.StartsWith(key, StringComparison.OrdinalIgnoreCase));

    /// <summary>The texts of all keys in which this occurs, in capitals or not.</summary>
    public Dictionary<string, List<string>> GetLanguagesContains(string key) =>
        Where(each => each.Contains(key, StringComparison.OrdinalIgnoreCase));

    /// <summary>A language that a new list lacks is gone with the old one.</summary>
    protected override bool KeepsTexts => false;

    protected override void Write(LogLevel level, string speaker, string message) =>
        XKDebug.Write(level, LocalizationSystem.LocalizationSystemTag, message);

    Dictionary<string, List<string>> Where(Func<string, bool> fits) =>
        GetKeys().Where(fits).ToDictionary(key => key, key => GetLanguages(key).Values.ToList());
}
