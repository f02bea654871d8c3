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

    /// <summary>A language that a new list lacks is gone with the old one.</summary>
    protected override bool KeepsTexts => false;

    protected override void Write(LogLevel level, string speaker, string message) =>
        XKDebug.Write(level, LocalizationSystem.LocalizationSystemTag, message);
}
