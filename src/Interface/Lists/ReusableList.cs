namespace Kelvarn.UI;

/// <summary>
/// Keeps a view for each of a changing set of things. Views of things that stay are only loaded anew.
/// </summary>
/// <param name="create">Makes the view of a new thing.</param>
/// <param name="destroy">Ends the view of one that has gone.</param>
public sealed class ReusableList<TKey, TItem>(Func<TKey, TItem> create, Action<TItem> destroy) where TKey : notnull
{
    /// <summary>The views that there are.</summary>
    public Dictionary<TKey, TItem> Items { get; set; } = [];

    public void UpdateList(HashSet<TKey> keys, Action<TKey, TItem> load)
    {
        foreach (var key in keys)
        {
            if (!Items.TryGetValue(key, out var item))
                Items.Add(key, item = create(key));
            load(key, item);
        }
        foreach (var key in Items.Keys.Where(key => !keys.Contains(key)).ToList())
        {
            destroy(Items[key]);
            Items.Remove(key);
        }
    }

    public void UpdateItem(TKey id, Action<TItem> update)
    {
        if (Items.TryGetValue(id, out var item))
            update(item);
    }

    public int Count() => Items.Count;
}
