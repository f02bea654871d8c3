namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Lingrel;
using Quorvel;

/// <summary>Asks its game nothing so far.</summary>
public interface ILocalizationSystemDriver;

public sealed class LocalizationSystemDriverDefault : ILocalizationSystemDriver;

/// <summary>
/// Decides which language is spoken first, loads its texts, and remembers the choice. Whoever selects another one later loads
/// that before.
/// </summary>
/// <param name="localization">Which languages there are, and the texts that came with the program.</param>
public sealed class LocalizationSystem(Localization localization)
    : StudioSystem<LocalizationSystem, ILocalizationSystemDriver>, ILocalize
{
    public static readonly LogTag LocalizationSystemTag = new("LocalizationSystem");

    const string PreferenceLanguageCodeKey = Kelvarn.Content.LocalizationSystem.PreferenceLanguageCodeKey;

    /// <summary>Older programs stored the language's name here.</summary>
    const string PreferenceKey = "Localization.CurrentLanguage";

    /// <summary>None before it is initialised.</summary>
    public static LocalizationSystem? Instance => Existing;

    public static Localization? Localization => Localization.Instance;

    /// <summary>Texts were taken anew: another language, or other texts of the same.</summary>
    public Event<LocalizationSystem> OnLanguageChange { get; } = new();

    LanguagePackages Packages => field ??= new LanguagePackages(localization, Object);

    public static void UpdateSelectedLanguage(string code) => Localization!.SelectedLanguage = code;

    /// <summary>Whether a language's texts are on this machine.</summary>
    public static bool HasLanguagePackage(string code) => LanguagePackages.HasLanguagePackage(code);

    /// <summary>Brings the list of languages up to date.</summary>
    public static void SyncMainPackage(ReqDel onLoad) => LanguagePackages.SyncMainPackage(onLoad);

    /// <summary>Brings a language's texts up to date.</summary>
    public static void SyncLanguagePackage(string code, ReqDel onLoad) =>
        LanguagePackages.SyncLanguagePackage(code, onLoad);

    public override void StartSystem()
    {
        Game.Current.Set(localization);
        if (localization.ManifestFile is { } manifest)
            localization.Texts.LoadManifest(manifest);
        else
            XKDebug.LogError(LocalizationSystemTag, "Could not find a Localization Settings file in Resources.");
        localization.SelectedLanguage = GetPreferredLanguageString();
        if (!LoadLanguageFromPackage(localization.SelectedLanguage))
            LoadDefaultLanguage();
        // Without it, a text that one language lacks would show its key.
        Packages.Prepare(localization.FallbackLanguage);
        localization.AddOnLocalizeEvent(this);
    }

    public void OnLocalize()
    {
        Preferences.Current.SetString(PreferenceLanguageCodeKey, localization.SelectedLanguage);
        OnLanguageChange.Raise(this);
    }

    /// <summary>What the player chose last, else what the device speaks.</summary>
    public string GetPreferredLanguageString()
    {
        var chosen = Preferences.Current.GetString(PreferenceLanguageCodeKey);
        if (chosen.Length == 0)
            chosen = localization.GetLanguageCodeBySystemLanguage(Preferences.Current.GetString(PreferenceKey));
        return chosen.Length > 0 ? chosen : localization.GetClosestValidLanguage(NativeLocale.GetLanguage());
    }

    /// <summary>Reads the list of languages and one of them from what the service delivered before.</summary>
    public bool LoadLanguageFromPackage(string code) =>
        HasLanguagePackage(code) && Packages.TryLoadManifest() && Packages.TryLoadLanguage(code);

    /// <summary>Reads all languages that came with the program.</summary>
    public void LoadDefaultLanguage()
    {
        foreach (var file in localization.DefaultLanguageFiles)
        {
            var code = localization.Texts.Manifest.CodeOfSource(file.Name);
            if (code.Length > 0)
            {
                localization.Texts.LoadLanguage(code, file);
                continue;
            }
            XKDebug.LogWarningFormat(
                LocalizationSystemTag, "Default language file {0} not associated with any known language code", file.Name);
        }
    }

    /// <inheritdoc cref="LanguagePackages.Prepare"/>
    public void Prepare(string code) => Packages.Prepare(code);

    /// <inheritdoc cref="LanguagePackages.LoadLanguagePackage"/>
    public void LoadLanguagePackage(string code, Action<int, int, Error> onProgress) =>
        Packages.LoadLanguagePackage(code, onProgress);

    /// <inheritdoc cref="LanguagePackages.Initialize"/>
    public void Initialize(int id, Action<int, int, int, Error> onProgress) => Packages.Initialize(id, onProgress);
}
