namespace Kelvarn.Definitions;

using System.Collections;
using System.Diagnostics.CodeAnalysis;

/// <summary>Whatever one step of the load fills.</summary>
public interface ITuningTable
{
    /// <summary>Reads its assets. When that fails half-way, it keeps what it has read.</summary>
    /// <param name="tables">The settings, and the tables before it in <see cref="Tables.InOrder"/>, are loaded already.</param>
    void Load(TuningReader tuning, Tables tables);
}

/// <summary>Rows by their key, in the order of the package.</summary>
/// <param name="asset">The asset of the tuning package that holds the rows.</param>
/// <param name="lookup">The operation that the log names when a key is missing.</param>
/// <param name="read">Makes a row.</param>
/// <param name="rowName">What the log calls a row.</param>
public class Table<T>(string asset, string lookup, Func<Row, T> read, string rowName = "definition")
    : ITuningTable, IReadOnlyDictionary<string, T> where T : class
{
    readonly OrderedDictionary<string, T> rows = [];

    public int Count => rows.Count;

    public IReadOnlyList<string> Keys => rows.Keys;

    public IReadOnlyList<T> Values => rows.Values;

    IEnumerable<string> IReadOnlyDictionary<string, T>.Keys => rows.Keys;

    IEnumerable<T> IReadOnlyDictionary<string, T>.Values => rows.Values;

    T IReadOnlyDictionary<string, T>.this[string key] => rows[key];

    /// <summary>The row, or a warning and nothing.</summary>
    public T? Get(string key) => Get(key, lookup);

    /// <summary>As <see cref="Get(string)"/>, for another operation over the same rows.</summary>
    public T? Get(string key, string lookup)
    {
        if (rows.TryGetValue(key, out var row))
            return row;
        Log.Warning($"[{lookup}]Could not get {rowName}, key={key}");
        return null;
    }

    /// <summary>The row, or nothing.</summary>
    public T? Find(string key) => rows.GetValueOrDefault(key);

    public bool ContainsKey(string key) => rows.ContainsKey(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out T value) => rows.TryGetValue(key, out value);

    public virtual void Load(TuningReader tuning, Tables tables)
    {
        foreach (var row in tuning.ReadRows(asset))
            Add(row.Key, read(row));
    }

    public IEnumerator<KeyValuePair<string, T>> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes a row in. Whoever keeps rows by something else too does so here.</summary>
    protected virtual void Add(string key, T row) => rows.Add(key, row);
}
