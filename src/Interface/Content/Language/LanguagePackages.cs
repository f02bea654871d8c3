namespace Lingrel;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>
/// The texts as the service delivers them: a package with the list of languages, and one for each of them. Texts that came with
/// the program step in for packages that are missing, and for what one lacks that another version left here.
/// </summary>
/// <param name="owner">Reports on what is being read end with it.</param>
public sealed class LanguagePackages(LanguageSettings settings, SceneObject owner)
{
    public const string PackageName = "localization";
    public const string LanguagePackagePrefix = "localization_";
    public const string AssetName = "master";

    static IPackageStore? Store => Game.Current.Find<IPackageStore>();

    static LocalizationAsset Manifest => Packed(PackageName, AssetName);

    public static bool HasLanguagePackage(string code) => IsThere(PackageOf(code), SourceOf(code));

    public static void SyncMainPackage(ReqDel onLoad) => Sync(PackageName, onLoad);

    public static void SyncLanguagePackage(string code, ReqDel onLoad) => Sync(PackageOf(code), onLoad);

    /// <summary>Reads a language's texts from this machine, unless that was done.</summary>
    public void Prepare(string code)
    {
        if (!settings.Texts.IsLanguageLoaded(code) && !TryLoadLanguage(code) && BuiltInFile(code) is { } file)
            settings.Texts.LoadLanguage(code, file);
    }

    /// <summary>Reads the list of languages from its package. False when that isn't here, or is broken.</summary>
    public bool TryLoadManifest() => Try(() => settings.Texts.LoadManifest(Manifest));

    /// <summary>Reads a language from its package. False when that isn't here, or is broken.</summary>
    public bool TryLoadLanguage(string code) =>
        HasLanguagePackage(code)
        && Try(() => settings.Texts.LoadLanguage(code, WithBuiltIn(code, Packed(PackageOf(code), SourceOf(code)))))
        && settings.Texts.IsLanguageLoaded(code);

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
        var texts = WithBuiltIn(code, Packed(PackageOf(code), SourceOf(code)));
        settings.Texts.LoadLanguageAsync(code, texts, owner, (_, done, total, result) =>
        {
            if (done == total)
                onProgress(done, total, result);
        });
    });

    /// <summary>Reads the list of languages out of its package, then the chosen one.</summary>
    public void Initialize(int id, Action<int, int, int, Error> onProgress) =>
        settings.Texts.LoadManifestAsync([Manifest], owner, (_, done, total, error) =>
        {
            if (done != total)
                return;
            if (error != Error.NONE)
                onProgress(id, done, done, error);
            else
                LoadSelected(id, done, onProgress);
        });

    LocalizationAsset? BuiltInFile(string code) =>
        settings.DefaultLanguageFiles.FirstOrDefault(file => settings.Texts.Manifest.CodeOfSource(file.Name) == code);

    /// <summary>The later one replaces what the first one says.</summary>
    IReadOnlyList<LocalizationAsset> WithBuiltIn(string code, LocalizationAsset packed) =>
        BuiltInFile(code) is { } own ? [own, packed] : [packed];

    /// <summary>Reads from a package on this machine; one that is missing or broken is no reason to stay silent.</summary>
    bool Try(Action read)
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
            Write(LogLevel.Error, $"Error loading language from local package: {error.Message}");
            return false;
        }
    }

    void LoadSelected(int id, int step, Action<int, int, int, Error> onProgress)
    {
        var code = settings.SelectedLanguage;
        var source = settings.Texts.Manifest.SourceOf(code) ?? "";
        var package = LanguagePackagePrefix + source;
        IReadOnlyList<LocalizationAsset> assets = [];
        if (source.Length > 0 && IsThere(package, source))
        {
            assets = WithBuiltIn(code, Packed(package, source));
        }
        else if (source.Length > 0)
        {
            Write(LogLevel.Warning, $"Asset package {package} not found; trying to fall back to built-in localization files");
            assets = BuiltInFile(code) is { } own ? [own] : [];
        }
        if (assets.Count == 0)
        {
            Finish(step, Error.NONE);
            return;
        }
        settings.Texts.LoadLanguageAsync(code, assets, owner, (_, done, total, error) =>
        {
            if (done == total)
                Finish(done, error);
        });

        void Finish(int done, Error error)
        {
            if (error == Error.NONE)
            {
                // It came with the old list, too.
                Prepare(settings.FallbackLanguage);
                settings.InvokeOnLocalize();
            }
            onProgress(id, done, done, error);
        }
    }

    void Write(LogLevel level, string message) => settings.Texts.Write(level, "[LocalizationSystem]", message);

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

    static string PackageOf(string code) => LanguagePackagePrefix + SourceOf(code);

    static LocalizationAsset Packed(string package, string asset) =>
        new(asset) { PackageName = package, SkipHeaderBytes = true };
}
