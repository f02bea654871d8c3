namespace Kelvarn;

/// <summary>
/// One running game and everything that exists once in it. It belongs to the thread that drives it, so several games can run
/// side by side in one process; worker threads have none and get what they need as arguments.
/// </summary>
public sealed class Game(TimeProvider time)
{
    [ThreadStatic] static Game? current;

    readonly Dictionary<Type, object> systems = [];

    /// <summary>The game that this thread drives.</summary>
    public static Game Current =>
        current ?? throw new InvalidOperationException("This thread drives no game.");

    public static bool IsRunning => current is not null;

    /// <summary>The one clock of the game. Nothing asks the machine for the time.</summary>
    public TimeProvider Time { get; } = time;

    /// <summary>What is on its way outside this thread.</summary>
    public Errands Errands { get; } = new();

    /// <summary>Makes this the game of the calling thread until the result is disposed.</summary>
    public Entered Enter()
    {
        var previous = current;
        current = this;
        return new Entered(previous);
    }

    /// <summary>The system of this type; an error that names it when the current scene has none.</summary>
    public T Get<T>() where T : class =>
        Find<T>() ?? throw new InvalidOperationException($"{typeof(T).Name} does not exist in the current scene.");

    public T? Find<T>() where T : class => systems.TryGetValue(typeof(T), out var system) ? (T)system : null;

    /// <summary>For what lives as long as the game and needs no scene: made at the first use.</summary>
    public T GetOrCreate<T>() where T : class, new()
    {
        if (Find<T>() is { } system)
            return system;
        system = new T();
        Set(system);
        return system;
    }

    public void Set<T>(T system) where T : class => systems[typeof(T)] = system;

    /// <summary>Takes a system out, unless a newer one has replaced it already.</summary>
    public void Remove<T>(T system) where T : class
    {
        if (ReferenceEquals(Find<T>(), system))
            systems.Remove(typeof(T));
    }

    public readonly struct Entered(Game? previous) : IDisposable
    {
        public void Dispose() => current = previous;
    }
}
