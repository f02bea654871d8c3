namespace Kelvarn.Definitions;

/// <summary>Rows by something else than their key.</summary>
/// <param name="lookup">The operation that the log names when a key is missing.</param>
/// <param name="rowName">What the log calls a row.</param>
public sealed class TableIndex<TKey, T>(string lookup, string rowName = "definition") where TKey : notnull where T : class
{
    readonly OrderedDictionary<TKey, T> rows = [];

    public IReadOnlyDictionary<TKey, T> All => rows;

    /// <summary>The row, or a warning and nothing.</summary>
    public T? Get(TKey key)
    {
        if (!rows.TryGetValue(key, out var row))
            Log.Warning($"[{lookup}]Could not get {rowName}, key={key}");
        return row;
    }

    /// <summary>The row, or nothing.</summary>
    public T? Find(TKey key) => rows.GetValueOrDefault(key);

    /// <summary>Takes the place of a row before it.</summary>
    public void Set(TKey key, T row) => rows[key] = row;

    /// <summary>Keeps the row unless there is one that counts as much or more.</summary>
    public void KeepHighest(TKey key, T row, Func<T, int> count)
    {
        if (!rows.TryGetValue(key, out var before) || count(row) > count(before))
            rows[key] = row;
    }
}
