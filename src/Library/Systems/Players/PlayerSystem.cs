/*
 * Spreads the player's properties over elements, each of which owns one root name, and passes on
 * the events of the player, groups and mailbox. The driver registers the elements in StartSystem;
 * that must come before any properties do, because those without an element are dropped. The first
 * full reading goes through FetchPlayerData, spread over tasks, and later changes through
 * OnPlayerUpdatedRaw at once. OnPlayerUpdated then rebuilds the ticker from the elements' timers
 * and raises PlayerUpdatedEvent. A timer that runs out takes the same way.
 */
namespace XKCore;

using Kelvarn;
using Quorvel;
using Quorvel.App;

public interface IPlayerSystemDriver
{
    /// <summary>Registers whoever reads the player's properties. Called once, at the start.</summary>
    void RegisterPlayerData(PlayerSystem.PlayerSystemInitializer initializer);
}

public sealed class PlayerSystemDriverDefault : IPlayerSystemDriver
{
    public void RegisterPlayerData(PlayerSystem.PlayerSystemInitializer initializer) =>
        XKDebug.Log(PlayerSystem.PlayerSystemTag, "RegisterPlayerData");
}

/// <summary>
/// Hands each property of the player to the element that reads it, whenever the service has changed some, and tells everybody.
/// </summary>
public sealed class PlayerSystem
    : StudioSystem<PlayerSystem, IPlayerSystemDriver>, IPlayerDelegate, ITickerHandler, IMailboxDelegate
{
    public static readonly LogTag PlayerSystemTag = new(nameof(PlayerSystem));

    /// <summary>
    /// Keys are equal when their roots are, so "troops/7" finds the element registered as "troops".
    /// The order of registration is also the order in which timers are gathered.
    /// </summary>
    readonly OrderedDictionary<PlayerDataPropertyKey, PlayerSystemElement> updatableElements = [];
    /// <summary>
    /// Leads from an element's class to its root, so that Get can find it without knowing the name.
    /// </summary>
    readonly Dictionary<Type, PlayerDataPropertyKey> keys = [];
    readonly Ticker ticker;

    /// <summary>
    /// The system is passed twice: as the handler that hears of finished timers, and as the
    /// component that owns the ticker.
    /// </summary>
    public PlayerSystem() => ticker = new Ticker(this, this);

    public readonly record struct Dispatch(string Type, object? Data);

    public readonly record struct GroupDispatch(string Group, string Type, object? Data);

    public static PlayerSystem Instance =>
        Existing ?? throw new InvalidOperationException("PlayerSystem does not exist in the current scene.");

    public Event<PlayerSystem> PlayerUpdatedEvent { get; } = new();

    /// <summary>Everything about the player starts over.</summary>
    public Event<PlayerSystem> PlayerResetEvent { get; } = new();

    public Event<Dispatch> PlayerDispatchedEvent { get; } = new();

    /// <summary>Carries the group's name.</summary>
    public Event<string> GroupUpdatedEvent { get; } = new();

    public Event<GroupDispatch> GroupDispatchedEvent { get; } = new();

    public override void StartSystem() => Driver.RegisterPlayerData(new PlayerSystemInitializer(this));

    public override void RegisterWithQuorvel(Action<Error> callback)
    {
        // The local player and mailbox may be null; then that registration is skipped and the
        // callback still reports success.
        Manager.LocalPlayer?.Register(this);
        Manager.LocalMailbox?.Register(this);
        callback(Error.NONE);
    }

    public override void UnregisterWithQuorvel()
    {
        Manager.LocalPlayer?.Unregister(this);
        Manager.LocalMailbox?.Unregister(this);
    }

    /// <param name="propertyKey">All properties with this root are its. No other element may read them.</param>
    public void RegisterNewElement<T>(T element, PlayerDataPropertyKey propertyKey) where T : PlayerSystemElement
    {
        // Add throws when the root is taken, even by another subkey: after "troops", "troops/7" is
        // refused. As it comes first, keys stays unchanged in that case.
        updatableElements.Add(propertyKey, element);
        // Get finds one element per class; a second one of the same class under another root would
        // take its place there.
        keys[typeof(T)] = propertyKey;
    }

    public T? Get<T>() where T : PlayerSystemElement
    {
        // Each key kept here was added to updatableElements first and nothing is removed from
        // either, so the indexer below can't miss.
        if (keys.TryGetValue(typeof(T), out var key))
            return updatableElements[key] as T;
        XKDebug.LogErrorFormat(PlayerSystemTag, "Failed to get player data for type {0}", typeof(T).FullName);
        return null;
    }

    /// <summary>Reads everything, one property a frame, and tells how far it is.</summary>
    public void FetchPlayerData(WorkerProgress onProgress)
    {
        var worker = WorkerFactory.CreateWorker(Kelvarn.Engine.WorkerFactory.WorkerType.Routine, Object)!;
        // Readings builds its whole list now, so the tasks keep the values of this moment even
        // though they run later. Without a local player only the two closing tasks remain.
        foreach (var (key, element, value) in Readings(Manager.LocalPlayer?.GetProperties() ?? []))
            worker.AddTask(key, () => element.UpdateAll(key, value));
        // These two come last: the ticker needs the timers of elements that have been read, and
        // listeners of the event expect both to be done.
        worker.AddTask("UpdateTickables", UpdateTickables);
        worker.AddTask("PlayerUpdate", () => PlayerUpdatedEvent.Raise(this));
        worker.Run(onProgress);
    }

    /// <summary>Looks anew at all that takes time.</summary>
    public void UpdateTickables() =>
        ticker.UpdateTicker(updatableElements.Values.SelectMany(element => element.GetTickableStates()));

    public void OnPlayerUpdated()
    {
        // The ticker is renewed first, so that listeners who look at timers don't meet the old
        // ones.
        UpdateTickables();
        PlayerUpdatedEvent.Raise(this);
    }

    /// <summary>
    /// Raises just the events of the elements concerned. PlayerUpdatedEvent is left to
    /// OnPlayerUpdated.
    /// </summary>
    public void OnPlayerUpdatedRaw(Dictionary<string, object> properties)
    {
        foreach (var (key, element, value) in Readings(properties))
        {
            try
            {
                element.UpdateAll(key, value);
            }
            catch (Exception fault)
            {
                // The others' data must not grow old over it.
                XKDebug.LogErrorFormat(PlayerSystemTag, "{0} can't be read: {1}", key.Value, fault);
            }
        }
    }

    public void OnPlayerReset() => PlayerResetEvent.Raise(this);

    public void OnPlayerDispatch(string type, object? data) => PlayerDispatchedEvent.Raise(new(type, data));

    public void OnGroupUpdated(string name) => GroupUpdatedEvent.Raise(name);

    public void OnGroupDispatch(string name, string type, object? data) => GroupDispatchedEvent.Raise(new(name, type, data));

    public void OnCompleteTickable(Kelvarn.Server.Tickable tickable)
    {
        // The general update goes first, so the tickable's own action runs after the ticker has
        // been rebuilt and listeners were told.
        OnPlayerUpdated();
        tickable.OnCompleted?.Invoke();
    }

    /// <summary>
    /// Mail counts as part of the player's state, so each change of it is announced like a change
    /// of the player.
    /// </summary>
    public void OnMailReceived(InfoMailHead head) => OnPlayerUpdated();

    public void OnMailRemoved(long mailKey) => OnPlayerUpdated();

    public void OnMailUpdated() => OnPlayerUpdated();

    /// <summary>The properties that anybody reads.</summary>
    List<(PlayerDataPropertyKey Key, PlayerSystemElement Element, object? Value)> Readings(Dictionary<string, object> properties)
    {
        List<(PlayerDataPropertyKey, PlayerSystemElement, object?)> readings = [];
        foreach (var (name, value) in properties)
        {
            // The reading carries the key made from the full name, not the registered one, so the
            // element can still see the subkey. With only "troops" registered, "troops/7" and
            // "gold" give one reading, whose SubKey is "7".
            var key = new PlayerDataPropertyKey(name);
            if (updatableElements.TryGetValue(key, out var element))
                readings.Add((key, element, value));
        }
        return readings;
    }

    /// <summary>What a driver may do while it registers its elements.</summary>
    public sealed class PlayerSystemInitializer(PlayerSystem system)
    {
        public void RegisterNewElement<T>(T element, PlayerDataPropertyKey propertyKey) where T : PlayerSystemElement =>
            system.RegisterNewElement(element, propertyKey);
    }
}
