namespace Lingrel;

using Kelvarn;
using Kelvarn.Engine;
using Quorvel;

/// <summary>
/// The texts of all languages that were loaded. A language is read into a table of its own and takes the place of the old one
/// whole, on the game's thread, so that a look-up always finds one or the other.
/// </summary>
public class LocalizationImporter
{
    readonly Dictionary<string, Dictionary<string, string>> tables = [];
    readonly HashSet<string> loaded = [];
    readonly Dictionary<string, IReadOnlyList<LocalizationAsset>> sources = [];

    public static LocalizationImporter Current => Game.Current.GetOrCreate<LocalizationImporter>();

    public LanguageManifest Manifest { get; private set; } = new();

    public bool IsManifestLoaded { get; private set; }

    public bool IsLanguageLoaded(string code) => loaded.Contains(code);

    /// <summary>The text of a key in one language; none when that language lacks it.</summary>
    public string? Find(string key, string code) =>
        tables.TryGetValue(code, out var table) && table.TryGetValue(key, out var text) ? text : null;

    /// <summary>A key's texts by language, of all languages or of those named.</summary>
    public Dictionary<string, string> GetLanguages(string key, IReadOnlyList<string>? codes = null)
    {
        Dictionary<string, string> texts = [];
        foreach (var code in codes is { Count: > 0 } ? codes : tables.Keys.AsEnumerable())
        {
            if (Find(key, code) is { } text)
                texts[code] = text;
        }
        return texts;
    }

    /// <summary>The texts of each key that begins so, in whatever case, in all languages.</summary>
    public Dictionary<string, List<string>> GetLanguagesStartsWith(string key) =>
        Collect(each => each.StartsWith(key, StringComparison.OrdinalIgnoreCase));

    /// <summary>The texts of each key that has this in it, in whatever case, in all languages.</summary>
    public Dictionary<string, List<string>> GetLanguagesContains(string key) =>
        Collect(each => each.Contains(key, StringComparison.OrdinalIgnoreCase));

    /// <summary>The column of a language among those there are, from 0 on; 0 for one that isn't there.</summary>
    public int GetLanguageCodePosition(string code) => Math.Max(0, Manifest.Codes.ToList().IndexOf(code));

    /// <summary>Whether it is one line break and nothing else.</summary>
    public static bool IsLineBreak(string text) => text is "\r" or "\n" || (text.Length == 2 && text == Environment.NewLine);

    Dictionary<string, List<string>> Collect(Func<string, bool> isWanted) =>
        GetKeys().Where(isWanted).ToDictionary(key => key, key => GetLanguages(key).Values.ToList());

    public List<string> GetKeys() => [.. tables.Values.SelectMany(table => table.Keys).Distinct()];

    public void LoadManifest(params IReadOnlyList<LocalizationAsset> assets)
    {
        var manifest = new LanguageManifest();
        foreach (var asset in assets)
        {
            using var stream = asset.OpenStream()
                ?? throw new FileNotFoundException(
                    $"Unable to open localization asset \"{asset.PackageName}\"", asset.PackageName);
            manifest.Read(stream, asset.Separator);
        }
        Use(manifest);
    }

    public void LoadManifestAsync(IReadOnlyList<LocalizationAsset> assets, SceneObject owner, WorkerProgress progress)
    {
        var manifest = new LanguageManifest();
        Load("PopulateManifest", assets, owner, manifest.Read, () => Use(manifest), progress);
    }

    /// <summary>
    /// Reads a language here and now. What it was loaded with before stays where the sources have nothing else. True when one of
    /// them was there.
    /// </summary>
    public bool LoadLanguage(string code, params IReadOnlyList<LocalizationAsset> assets)
    {
        if (!CheckManifest())
            return false;
        sources[code] = assets;
        Dictionary<string, string> table = IsLanguageLoaded(code) ? new(tables[code]) : [];
        var found = false;
        foreach (var asset in assets)
        {
            using var stream = asset.OpenStream();
            if (stream is null)
                continue;
            ReadLanguage(table, stream, asset.Separator);
            found = true;
        }
        if (found)
            Use(code, table);
        return found;
    }

    public void LoadLanguageAsync(
        string code, IReadOnlyList<LocalizationAsset> assets, SceneObject owner, WorkerProgress progress)
    {
        if (!CheckManifest())
        {
            progress("", 1, 1, Error.INVALID_STATE);
            return;
        }
        sources[code] = assets;
        Dictionary<string, string> table = [];
        Load(
            "PopulateLanguageStrings",
            assets,
            owner,
            (stream, separator) => ReadLanguage(table, stream, separator),
            () => Use(code, table),
            progress);
    }

    /// <summary>Reads every language anew from where it came last.</summary>
    public void Refresh()
    {
        if (!CheckManifest())
            return;
        string[] codes = [.. loaded];
        loaded.Clear();
        foreach (var code in codes)
            LoadLanguage(code, sources[code]);
    }

    /// <summary>Whether the texts of before answer until new ones are in, when the list of languages is read anew.</summary>
    protected virtual bool KeepsTexts => true;

    /// <summary>Tells the log.</summary>
    protected internal virtual void Write(LogLevel level, string speaker, string message) => Log.Write(level, speaker + message);

    /// <summary>
    /// Opens the sources now and reads them on a worker; what was read is in use when the last report goes out.
    /// </summary>
    static void Load(
        string task,
        IReadOnlyList<LocalizationAsset> assets,
        SceneObject owner,
        Action<Stream, char> read,
        Action use,
        WorkerProgress progress)
    {
        var worker = WorkerFactory.CreateWorker(WorkerFactory.WorkerType.Threaded, owner)!;
        var result = Error.NOT_FOUND;
        foreach (var asset in assets)
        {
            if (asset.OpenStream() is not { } stream)
                continue;
            result = Error.NONE;
            worker.AddTask(task, () =>
            {
                using (stream)
                    read(stream, asset.Separator);
            });
        }
        if (result != Error.NONE)
        {
            progress("", 1, 1, result);
            return;
        }
        worker.Run((name, done, total, error) =>
        {
            result = result == Error.NONE ? error : result;
            if (done == total && result == Error.NONE)
                use();
            progress(name, done, total, done == total ? result : error);
        });
    }

    static void ReadLanguage(Dictionary<string, string> table, Stream stream, char separator)
    {
        var begun = false;
        foreach (var row in TextRows.Read(stream, separator))
        {
            if (row[0] == "END")
                return;
            if (row[0] == "BEGIN" && !begun)
                begun = true;
            else if (row[0].Length > 0 && !IsLineBreak(row[0]) && row.Length > 1)
                table[row[0]] = row[1].Trim();
        }
    }

    bool CheckManifest()
    {
        if (!IsManifestLoaded)
        {
            Write(
                LogLevel.Error, "[LocalizationImporter]", "LoadLanguage cannot be called when manifest has not been loaded");
        }
        return IsManifestLoaded;
    }

    void Use(LanguageManifest manifest)
    {
        Manifest = manifest;
        IsManifestLoaded = true;
        loaded.Clear();
        if (!KeepsTexts)
            tables.Clear();
    }

    void Use(string code, Dictionary<string, string> table)
    {
        tables[code] = table;
        loaded.Add(code);
    }
}
