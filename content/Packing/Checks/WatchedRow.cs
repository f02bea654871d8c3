namespace Kelvarn.Content.Checks;

using Kelvarn.Definitions;

/// <summary>Remembers what was read of a row, and so which of its fields nobody wants.</summary>
/// <param name="place">The table, then the row, then the fields on the way.</param>
/// <param name="isWhole">It is a whole table. Some are kept as they are, so nobody looks into them.</param>
sealed class WatchedRow(string place, MsgPackValue value, bool isWhole = false) : IRowWatcher
{
    readonly HashSet<string> read = [];
    readonly List<string> unfit = [];

    // Several readers may share a part.
    readonly Dictionary<object, WatchedRow> parts = new(ReferenceEqualityComparer.Instance);

    public IEnumerable<string> Mistakes => unfit.Concat(Unknown).Concat(parts.Values.SelectMany(part => part.Mistakes));

    IEnumerable<string> Unknown => (isWhole && read.Count == 0) || value.ToObject() is not MsgPackMap fields
        ? []
        : fields.Select(each => each.Key).Where(name => !read.Contains(name))
            .Select(name => $"{place}, {name}: the game knows no such field");

    public void Read(string field, MsgPackValue stored, bool fits)
    {
        read.Add(field);
        if (!fits && stored.ToObject() is { } unfitting)
            unfit.Add($"{place}, {field}: {unfitting} is of the wrong type");
    }

    public IRowWatcher Enter(string field, MsgPackValue inner)
    {
        read.Add(field);
        if (inner.ToObject() is not (MsgPackMap or MsgPackList))
            return this;
        var content = inner.ToObject()!;
        if (!parts.TryGetValue(content, out var part))
            parts.Add(content, part = new WatchedRow($"{place}, {field}", inner));
        return part;
    }
}
