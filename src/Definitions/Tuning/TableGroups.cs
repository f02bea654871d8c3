namespace Kelvarn.Definitions;

/// <summary>Rows that have something in common, each group in the order of the table.</summary>
/// <param name="lookup">The operation that the log names when a group is missing.</param>
/// <param name="wanted">What the log says it wanted, before the group's key.</param>
public sealed class TableGroups<TKey, T>(string lookup, string wanted = "definition, key") where TKey : notnull
{
    readonly OrderedDictionary<TKey, List<T>> groups = [];

    public IReadOnlyDictionary<TKey, List<T>> All => groups;

    /// <summary>The rows of a group, or a warning and none.</summary>
    public IReadOnlyList<T> Get(TKey key)
    {
        if (groups.TryGetValue(key, out var rows))
            return rows;
        Log.Warning($"[{lookup}]Could not get {wanted}={key}");
        return [];
    }

    /// <summary>The rows of a group, or nothing.</summary>
    public IReadOnlyList<T>? Find(TKey key) => groups.GetValueOrDefault(key);

    public void Add(TKey key, T row)
    {
        if (!groups.TryGetValue(key, out var rows))
            groups.Add(key, rows = []);
        rows.Add(row);
    }
}
