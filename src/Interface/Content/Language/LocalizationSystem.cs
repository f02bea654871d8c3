namespace Kelvarn.Content;

using System.Globalization;
using Kelvarn.Engine;
using Lingrel;
using Quorvel;

/// <summary>Decides which language the game speaks, brings its texts onto this machine, and remembers the choice.</summary>
public sealed class LocalizationSystem : SystemComponent<LocalizationSystem>, ILocalize
{
    public const string PreferenceLanguageCodeKey = "Localization.CurrentLanguageCode";

    readonly Localization localization;
    readonly LanguagePackages packages;

    public LocalizationSystem(Localization localization)
    {
        this.localization = localization;
        packages = new LanguagePackages(localization, Object);
    }

    public static LocalizationSystem WithBuiltInTexts() => new(Localization.WithBuiltInTexts());

    public static Localization Localization => Localization.Instance!;

    /// <summary>Texts were taken anew: another language, or other texts of the same.</summary>
    public Event<LocalizationSystem> OnLanguageChange { get; } = new();

    public static void SyncMainPackage(ReqDel onLoad) => LanguagePackages.SyncMainPackage(onLoad);

    public static void UpdateSelectedLanguage(string code) => Localization.SelectedLanguage = code;

    /// <summary>Changes to a language, with the texts that are on this machine.</summary>
    public void Speak(string code)
    {
        code = localization.GetClosestValidLanguage(code);
        Prepare(code);
        localization.SelectedLanguage = code;
    }

    /// <inheritdoc cref="LanguagePackages.Prepare"/>
    public void Prepare(string code) => packages.Prepare(code);

    /// <inheritdoc cref="LanguagePackages.LoadLanguagePackage"/>
    public void LoadLanguagePackage(string code, Action<int, int, Error> onProgress) =>
        packages.LoadLanguagePackage(code, onProgress);

    /// <inheritdoc cref="LanguagePackages.Initialize"/>
    public void Initialize(int id, Action<int, int, int, Error> onProgress) => packages.Initialize(id, onProgress);

    public void OnLocalize()
    {
        CultureInfo.CurrentCulture = CultureOf(localization.SelectedLanguage);
        Preferences.Current.SetString(PreferenceLanguageCodeKey, localization.SelectedLanguage);
        OnLanguageChange.Raise(this);
    }

    protected override void Created()
    {
        base.Created();
        Game.Current.Set(localization);
        if (!packages.TryLoadManifest() && localization.ManifestFile is { } builtIn)
            localization.Texts.LoadManifest(builtIn);
        var stored = Preferences.Current.GetString(PreferenceLanguageCodeKey);
        var code = stored.Length > 0 ? stored : localization.GetClosestValidLanguage(NativeLocale.GetLanguage());
        Prepare(code);
        // Without it, a text that one language lacks would show its key.
        Prepare(localization.FallbackLanguage);
        localization.SelectedLanguage = code;
        localization.AddOnLocalizeEvent(this);
    }

    /// <summary>
    /// Numbers and dates are written as in the language around them. Arabic texts here count with
    /// Latin digits and in the common calendar.
    /// </summary>
    static CultureInfo CultureOf(string code)
    {
        var culture = CultureInfo.GetCultureInfo(code);
        if (LanguageSettings.GetLanguageDirection(code) == LanguageDirection.LeftToRight)
            return culture;
        culture = (CultureInfo)culture.Clone();
        culture.NumberFormat = CultureInfo.InvariantCulture.NumberFormat;
        var dates = culture.DateTimeFormat;
        dates.Calendar = new GregorianCalendar();
        (dates.ShortDatePattern, dates.LongDatePattern, dates.ShortTimePattern) = ("dd/MM/yyyy", "d MMMM yyyy", "HH:mm");
        return culture;
    }
}
