namespace Kelvarn.UI;

using System.Collections;
using Kelvarn.Engine;

/// <summary>The kinds of rows that a list has: how one is made, how it is filled, and which items it is for.</summary>
public sealed class RowKinds<TItem> : IEnumerable<RowKinds<TItem>.Kind>
{
    readonly List<Kind> kinds = [];

    /// <param name="suits">Of several kinds, the first that suits an item shows it. One without this suits all.</param>
    public void Add<TRow>(Func<TRow> make, Action<TRow, TItem> fill, Func<TItem, bool>? suits = null) where TRow : Element =>
        kinds.Add(new($"{kinds.Count}", make, (row, item) => fill((TRow)row, item), suits ?? (static _ => true)));

    public Kind For(TItem item)
    {
        foreach (var kind in kinds)
        {
            if (kind.Suits(item))
                return kind;
        }
        throw new InvalidOperationException($"No kind of row suits {item}.");
    }

    public IEnumerator<Kind> GetEnumerator() => kinds.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public sealed class Kind(string name, Func<Element> make, Action<Element, TItem> fill, Func<TItem, bool> suits)
    {
        public string Name { get; } = name;

        public Func<Element> Make { get; } = make;

        public Action<Element, TItem> Fill { get; } = fill;

        public Func<TItem, bool> Suits { get; } = suits;
    }
}
