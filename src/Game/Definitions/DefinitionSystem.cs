namespace Kelvarn.Systems;

using System.Text.Json;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Quorvel;

/// <summary>
/// The client's way to the tuning tables: it fetches their package, reads them away from the main thread while the loading screen
/// moves, and answers the look-ups. A subject keeps its look-ups in a part of this class.
/// </summary>
public sealed partial class DefinitionSystem : SystemComponent<DefinitionSystem>
{
    public const string PackageName = "tuning";

    bool isLoading;
    TablesAhead? ahead;

    /// <summary>The tables of the last load; empty ones before.</summary>
    public Tables Tables { get; private set; } = new();

    /// <summary>Which art there is, and what a start needs of it; nothing until it was fetched.</summary>
    public AssetGroupsManifest? AssetGroupsManifest { get; private set; }

    static IPackageStore Store => Game.Current.Get<IPackageStore>();

    public void LoadTuningPackage(ReqDel onLoad, ReqProgressDel? onProgress) =>
        Store.SyncPackageManifestAndAssets(PackageName, onLoad, onProgress);

    /// <summary>Brings the list of art up to date. When that fails, the one of before stays.</summary>
    public void FetchAssetGroupsManifest(ReqDel onComplete)
    {
        const string name = AssetGroupsManifest.DEFAULT_FILENAME;
        var store = Quorvel.App.Assets.Instance;
        store.SyncPackageManifestAndAssets(name, true, error =>
        {
            if (error != Error.NONE)
            {
                Log.Error($"[Definition System] - Error downloading Asset Groups Manifest: {error}");
                onComplete(error);
                return;
            }
            ThreadQueue.Instance.RunFuncAsync(Read, (isRead, manifest) =>
            {
                if (isRead)
                    AssetGroupsManifest = manifest;
                onComplete(isRead ? Error.NONE : Error.INVALID_DATA);
            });
        }, null);

        AssetGroupsManifest Read()
        {
            using var stream = store.ReadStream(name, name, true) ?? throw new FileNotFoundException(name);
            return JsonSerializer.Deserialize<AssetGroupsManifest>(stream) ?? throw new InvalidDataException(name);
        }
    }

    /// <summary>Reads the settings. When that fails, those of before stay.</summary>
    public void LoadGameConfig(ReqDel onLoad)
    {
        var result = Error.NONE;
        var config = Tables.GameConfig;
        var tuning = Reader();
        var worker = Worker();
        worker.AddTask("LoadGameConfig", () => result = TryLoadTuning(() => config = GameConfigDefinition.Read(tuning)));
        worker.Run((_, _, _, _) =>
        {
            Tables.GameConfig = config;
            onLoad(result);
        });
    }

    /// <summary>Begins with what lies here, while the service is still far away.</summary>
    public void ReadAhead() => ahead = new TablesAhead(Store);

    /// <summary>
    /// Reads all other tables and reports after each, once a frame. They are in use from the last report on, also those that
    /// others failed beside.
    /// </summary>
    public void LoadDefinitions(WorkerProgress onProgress)
    {
        var loaded = new Tables { GameConfig = Tables.GameConfig };
        var guild = Reader(GuildDefinitions.TuningGuildPackage);
        var tasks = loaded.LoadTasks(Reader()).Append(("Guild Definitions", () => loaded.Guild.Load(guild))).ToList();
        if (isLoading)
        {
            onProgress("", tasks.Count, tasks.Count, Error.REJECTED);
            return;
        }
        isLoading = true;
        var ready = new Lazy<Tables?>(ahead is { } early ? early.Take : () => null);
        ahead = null;
        var worker = Worker();
        foreach (var (task, load) in tasks)
        {
            worker.AddTask(task, () =>
            {
                if (ready.Value is null)
                    load();
            });
        }
        worker.Run((task, done, total, result) =>
        {
            if (done == total)
            {
                isLoading = false;
                loaded = ready.Value ?? loaded;
                loaded.GameConfig = Tables.GameConfig;
                Tables = loaded;
            }
            onProgress(task, done, total, result);
        });
    }

    /// <summary>Whether a loader got through.</summary>
    public static Error TryLoadTuning(Action loader)
    {
        try
        {
            loader();
            return Error.NONE;
        }
        catch (Exception error)
        {
            Log.Error("[DefinitionSystem] the settings can't be read", error);
            return Error.SCRIPT_EXCEPTION;
        }
    }

    static TuningReader Reader(string package = PackageName)
    {
        // The worker's thread drives no game, so it takes the store along.
        var store = Store;
        return new TuningReader(asset => store.ReadStream(package, asset, 0));
    }

    IWorkerBase Worker() => WorkerFactory.CreateWorker(WorkerFactory.WorkerType.Threaded, Object)!;
}
