/*
 * Loads tables of records from JSON assets and hands them out by key or as whole lists.
 * LoadAllDefinitions has the driver queue its tasks on one shared worker and then runs them.
 * LoadDefinition notes which kind a record class belongs to, and stores the parsed container once
 * the asset arrives. A lookup goes from the record class to its kind and from there to the
 * container, so it finds nothing until that load has called back. InitSystem has to come first, as
 * it makes the worker.
 */
namespace XKCore;

using System.Text.Json;
using Kelvarn;

public interface IDefinitionSystemDriver
{
    /// <summary>Adds a task to the system for each kind of definition, which has that loaded.</summary>
    void PrepareDefinitions(DefinitionSystem definitionSystem);

    /// <param name="callback">Gets whether the settings of this version could be loaded.</param>
    void LoadVersionConfigDefinition(Action<bool> callback);
}

/// <summary>Holds the game's tables, each a list of records that are found by their keys.</summary>
public sealed class DefinitionSystem : StudioSystem<DefinitionSystem, IDefinitionSystemDriver>
{
    public static readonly LogTag DefinitionSystemTag = new(nameof(DefinitionSystem));

    /// <summary>
    /// The key is a record, so two TuningDefinitionType objects with the same Name reach the same
    /// table.
    /// </summary>
    readonly Dictionary<TuningDefinitionType, TuningDefinitionContainer> tuningDefinitions = [];
    /// <summary>
    /// Filled when a load starts, not when it ends, so a class can have a kind here while its
    /// container is still missing.
    /// </summary>
    readonly Dictionary<Type, TuningDefinitionType> kinds = [];
    /// <summary>
    /// Null until InitSystem has run; adding or running tasks before that throws.
    /// </summary>
    IWorkerBase tuningWorker = null!;

    public static DefinitionSystem Instance =>
        Existing ?? throw new InvalidOperationException("DefinitionSystem object does not exist in the current scene.");

    public override void InitSystem()
    {
        base.InitSystem();
        tuningWorker = WorkerFactory.CreateWorker(Kelvarn.Engine.WorkerFactory.WorkerType.Routine, Object)!;
    }

    public void AddTask(string taskId, Action method) => tuningWorker.AddTask(taskId, method);

    /// <summary>Does the tasks, one a frame.</summary>
    public void RunTasks(WorkerProgress onProgress) => tuningWorker.Run(onProgress);

    public void LoadAllDefinitions(WorkerProgress onProgress)
    {
        // The tasks must be queued before the worker is run.
        Driver.PrepareDefinitions(this);
        RunTasks(onProgress);
    }

    public void LoadVersionConfig(Action<bool> callback) => Driver.LoadVersionConfigDefinition(callback);

    /// <summary>Loads a table, in the place of the one of before.</summary>
    /// <param name="callback">Gets whether there is one.</param>
    public void LoadDefinition<TDef, TList>(
        TuningDefinitionType tuningDefinitionType, string path, string assetName, Action<bool>? callback = null)
        where TDef : TuningDefinition
        where TList : TuningDefinitionList<TDef>
    {
        // A class has one kind at a time: loading it under a second kind redirects GetDefinition
        // and GetDefinitionList there, while the first table stays reachable through
        // GetTuningDefinitionContainer.
        kinds[typeof(TDef)] = tuningDefinitionType;
        AssetSystem.Instance!.LoadCMSAsset<byte[]>(path, assetName, file =>
        {
            var container = file is null ? null : Read<TDef, TList>(assetName, file);
            // A missing or unreadable file leaves an earlier table of this kind in use, and the
            // callback gets false.
            if (container is not null)
                tuningDefinitions[tuningDefinitionType] = container;
            callback?.Invoke(container is not null);
        });
    }

    public T? GetDefinition<T>(string defName) where T : TuningDefinition
    {
        // The dictionary holds the base class, hence the cast. Without a container two errors are
        // logged, one by FindContainer and one below.
        if (FindContainer(KindOf<T>())?.TuningDefDictionary.TryGetValue(defName, out var definition) == true)
            return definition as T;
        XKDebug.LogErrorFormat(DefinitionSystemTag, "Failed to find definition for '{0}'", defName);
        return null;
    }

    public IReadOnlyList<T>? GetDefinitionList<T>() where T : TuningDefinition
    {
        var kind = KindOf<T>();
        if (GetTuningDefinitionContainer<T>(kind) is { } container)
            return container.TuningDefList;
        XKDebug.LogErrorFormat(DefinitionSystemTag, "Failed to find definition for '{0}'", kind);
        return null;
    }

    public TuningDefinitionContainer<T>? GetTuningDefinitionContainer<T>(TuningDefinitionType type) where T : TuningDefinition =>
        FindContainer(type) as TuningDefinitionContainer<T>;

    /// <summary>
    /// A class that no load has named still gets a kind, since the dictionary would throw on a null
    /// key.
    /// </summary>
    TuningDefinitionType KindOf<T>() => kinds.GetValueOrDefault(typeof(T)) ?? new TuningDefinitionType("");

    TuningDefinitionContainer? FindContainer(TuningDefinitionType type)
    {
        if (!tuningDefinitions.TryGetValue(type, out var container))
            XKDebug.LogErrorFormat(DefinitionSystemTag, "Failed to find definition container for type '{0}'", type);
        return container;
    }

    static TuningDefinitionContainer<TDef>? Read<TDef, TList>(string name, byte[] file)
        where TDef : TuningDefinition
        where TList : TuningDefinitionList<TDef>
    {
        try
        {
            // A file holding just JSON null gives an empty table, which counts as loaded. The
            // container builds its dictionary right here, so a bad key is caught below as an
            // ArgumentException.
            return new TuningDefinitionContainer<TDef>(JsonSerializer.Deserialize<TList>(file)?.GetList() ?? []);
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException)
        {
            // Two records with the same key, too.
            XKDebug.LogErrorFormat(DefinitionSystemTag, "{0} is no table: {1}", name, fault.Message);
            return null;
        }
    }
}
