namespace Kelvarn.Content;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;
using Quorvel;

/// <summary>
/// Decides which language the game speaks, brings its texts onto this machine, and remembers the choice. Texts that came with the
/// program step in for packages that are missing.
/// </summary>
public sealed class LocalizationSystem : SystemComponent<LocalizationSystem>, ILocalize
{
    public const string PreferenceLanguageCodeKey = "Localization.CurrentLanguageCode";

    const string PackageName = "localization";
    const string AssetName = "master";

    readonly Localization localization;

    public LocalizationSystem(Localization localization) => this.localization = localization;

    /// <summary>With the texts that came with the program, a file for each language that the manifest there names.</summary>
    public static LocalizationSystem WithBuiltInTexts()
    {
        var manifest = BuiltIn(AssetName);
        var languages = new LanguageManifest();
        using (var stream = manifest.OpenStream())
            languages.Read(stream!, manifest.Separator);
        return new LocalizationSystem(new Localization
        {
            ManifestFile = manifest,
            SupportedLanguages = [.. languages.Codes],
            DefaultLanguageFiles = [.. languages.Codes.Select(code => BuiltIn(languages.SourceOf(code)!))],
        });

        static LocalizationAsset BuiltIn(string name) => new(name) { Text = Assets.Current.Find<string>($"Texts/{name}") ?? "" };
    }

    public static Localization Localization => Localization.Instance!;

    /// <summary>Texts were taken anew: another language, or other texts of the same.</summary>
    public Event<LocalizationSystem> OnLanguageChange { get; } = new();

    static IPackageStore? Store => Game.Current.Find<IPackageStore>();

    static LocalizationAsset Manifest => Packed(PackageName, AssetName);

    public static bool HasLanguagePackage(string code) => IsThere(PackageOf(code), SourceOf(code));

    public static void SyncMainPackage(ReqDel onLoad) => Sync(PackageName, onLoad);

    public static void SyncLanguagePackage(string code, ReqDel onLoad) => Sync(PackageOf(code), onLoad);

    public static void UpdateSelectedLanguage(string code) => Localization.SelectedLanguage = code;

    /// <summary>Changes to a language, with the texts that are on this machine.</summary>
    public void Speak(string code)
    {
        code = localization.GetClosestValidLanguage(code);
        Prepare(code);
        localization.SelectedLanguage = code;
    }

    /// <summary>Reads a language's texts from this machine, unless that was done.</summary>
    public void Prepare(string code)
    {
        if (!LocalizationImporter.Current.IsLanguageLoaded(code) && !TryLoadPackage(code) && BuiltInFile(code) is { } file)
            LocalizationImporter.Current.LoadLanguage(code, file);
    }

    /// <summary>
    /// Brings a language up to date and reads it. Told once: how many steps were done, of how many, and the result.
    /// </summary>
    public void LoadLanguagePackage(string code, Action<int, int, Error> onProgress) => SyncLanguagePackage(code, error =>
    {
        if (error != Error.NONE)
        {
            onProgress(0, 0, error);
            return;
        }
        var texts = Packed(PackageOf(code), SourceOf(code));
        LocalizationImporter.Current.LoadLanguageAsync(code, [texts], Object, (_, done, total, result) =>
        {
            if (done == total)
                onProgress(done, total, result);
        });
    });

    /// <summary>Reads the list of languages out of its package, then the chosen one.</summary>
    public void Initialize(int id, Action<int, int, int, Error> onProgress) =>
        LocalizationImporter.Current.LoadManifestAsync([Manifest], Object, (_, done, total, error) =>
        {
            if (done != total)
                return;
            if (error != Error.NONE)
                onProgress(id, done, done, error);
            else
                LoadSelected(id, done, onProgress);
        });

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
        var texts = LocalizationImporter.Current;
        if (!Try(() => texts.LoadManifest(Manifest)) && localization.ManifestFile is { } builtIn)
            texts.LoadManifest(builtIn);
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
        if (Localization.GetLanguageDirection(code) == LanguageDirection.LeftToRight)
            return culture;
        culture = (CultureInfo)culture.Clone();
        culture.NumberFormat = CultureInfo.InvariantCulture.NumberFormat;
        culture.DateTimeFormat.Calendar = new GregorianCalendar();
        return culture;
    }

    LocalizationAsset? BuiltInFile(string code) => localization.DefaultLanguageFiles.FirstOrDefault(
        file => LocalizationImporter.Current.Manifest.CodeOfSource(file.Name) == code);

    static bool TryLoadPackage(string code) =>
        HasLanguagePackage(code)
        && Try(() => LocalizationImporter.Current.LoadLanguage(code, Packed(PackageOf(code), SourceOf(code))))
        && LocalizationImporter.Current.IsLanguageLoaded(code);

    /// <summary>Reads from a package on this machine; one that is missing or broken is no reason to stay silent.</summary>
    static bool Try(Action read)
    {
        if (!IsThere(PackageName, AssetName))
            return false;
        try
        {
            read();
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"[LocalizationSystem]Error loading language from local package: {error.Message}");
            return false;
        }
    }

    void LoadSelected(int id, int step, Action<int, int, int, Error> onProgress)
    {
        var texts = LocalizationImporter.Current;
        var code = localization.SelectedLanguage;
        var source = texts.Manifest.SourceOf(code) ?? "";
        var package = $"{PackageName}_{source}";
        LocalizationAsset? asset = null;
        if (source.Length > 0 && IsThere(package, source))
        {
            asset = Packed(package, source);
        }
        else if (source.Length > 0)
        {
            Log.Warning(
                $"[LocalizationSystem]Asset package {package} not found; trying to fall back to built-in localization files");
            asset = BuiltInFile(code);
        }
        if (asset is null)
        {
            Finish(step, Error.NONE);
            return;
        }
        texts.LoadLanguageAsync(code, [asset], Object, (_, done, total, error) =>
        {
            if (done == total)
                Finish(done, error);
        });

        void Finish(int done, Error error)
        {
            if (error == Error.NONE)
                localization.InvokeOnLocalize();
            onProgress(id, done, done, error);
        }
    }

    static void Sync(string package, ReqDel onLoad)
    {
        if (Store is { } store)
            store.SyncPackageManifestAndAssets(package, onLoad, null);
        else
            onLoad(Error.INVALID_STATE);
    }

    static bool IsThere(string package, string asset)
    {
        using var stream = Store?.ReadStream(package, asset, 0);
        return stream is not null;
    }

    static string SourceOf(string code) => code.Replace("-", "");

    static string PackageOf(string code) => $"{PackageName}_{SourceOf(code)}";

    static LocalizationAsset Packed(string package, string asset) =>
        new(asset) { PackageName = package, SkipHeaderBytes = true };
}
