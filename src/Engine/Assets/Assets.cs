namespace Kelvarn.Engine;

using System.Collections.Concurrent;

/// <summary>
/// Where the game gets what it shows and plays. An asset has a path; whether a file of the program's own content lies there or a
/// template written in C# was registered for it, those who ask can't tell. Answers come in a later frame, on the game's thread.
/// </summary>
public sealed class Assets
{
    /// <summary>Beside the program; packed by the build.</summary>
    static readonly string builtIn = Path.Combine(AppContext.BaseDirectory, "content", "built-in.bundle");

    readonly Dictionary<string, Template> registered = new(StringComparer.OrdinalIgnoreCase);
    readonly ConcurrentDictionary<(Bundle, string), bool> missed = new();
    readonly Placeholder placeholder = new();
    readonly Lazy<Bundle?> content;

    public Assets() : this(builtIn) { }

    public Assets(string file) => content = new Lazy<Bundle?>(() => TryOpen(file, 0));

    public static Assets Current => Game.Current.GetOrCreate<Assets>();

    /// <summary>The names of all built-in assets.</summary>
    public IEnumerable<string> Names => [.. registered.Keys, .. content.Value?.Names ?? []];

    /// <summary>Stands where a picture is missing.</summary>
    public Sprite MissingPicture { get; } = new MissingPicture();

    public void Register(string path, Func<Component> make) =>
        registered[path] = new Template(path[(path.LastIndexOf('/') + 1)..], make);

    public bool IsRegistered(string path) => registered.ContainsKey(path);

    /// <summary>A built-in asset at once; nothing when it is missing or broken.</summary>
    public T? Find<T>(string path) where T : class =>
        FindRegistered<T>(path) ?? (content.Value is { } bundle ? TryGet<T>(bundle, path) : null);

    /// <summary>A built-in asset at once, or what stands for a missing one of its kind.</summary>
    public T Get<T>(string path) where T : class => Find<T>(path) ?? placeholder.For<T>();

    /// <summary>A built-in asset in a later frame; nothing when it is missing or broken.</summary>
    public void Load<T>(string path, Action<T?> answer) where T : class => Stage.Current.Work(
        FindRegistered<T>(path) is { } found ? () => found : () => content.Value is { } bundle ? TryGet<T>(bundle, path) : null,
        answer);

    /// <summary>Opens a bundle that begins at some place of a file; nothing when it can't be read.</summary>
    public void Open(string file, long start, Action<Bundle?> answer) => Stage.Current.Work(() => TryOpen(file, start), answer);

    /// <summary>One asset out of a bundle; nothing when it is missing, broken or of another kind.</summary>
    public void Load<T>(Bundle bundle, string name, Action<T?> answer) where T : class =>
        Stage.Current.Work(() => TryGet<T>(bundle, name), answer);

    T? FindRegistered<T>(string path) where T : class =>
        typeof(T) == typeof(Template) && registered.TryGetValue(path, out var template) ? (T)(object)template : null;

    T? TryGet<T>(Bundle bundle, string name) where T : class
    {
        try
        {
            if (bundle.Get<T>(name) is { } asset)
                return asset;
            Miss("does not exist");
        }
        catch (Exception error)
        {
            Miss($"is broken or no {typeof(T).Name}: {error.Message}");
        }
        return null;

        void Miss(string reason)
        {
            if (missed.TryAdd((bundle, name), true))
                Log.Warning($"[Assets] \"{name}\" in {bundle.Name} {reason}");
        }
    }

    static Bundle? TryOpen(string file, long start)
    {
        try
        {
            return Bundle.Open(file, start);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"[Assets] {error.Message}");
            return null;
        }
    }
}
