namespace Kelvarn.Content.Checks;

using Kelvarn.Content.Art;
using Kelvarn.Definitions;

/// <summary>Remembers what was read of a row, and so which of its fields nobody wants, and what it names.</summary>
/// <param name="place">The table, then the row, then the fields on the way.</param>
/// <param name="isWhole">It is a whole table. Some are kept as they are, so nobody looks into them.</param>
sealed class WatchedRow(string place, MsgPackValue value, bool isWhole = false) : IRowWatcher
{
    readonly HashSet<string> read = [];
    readonly List<string> unfit = [];
    readonly Dictionary<string, string> texts = [];
    readonly HashSet<string> names = [];
    readonly List<NamedArt> art = [];
    readonly List<NamedRow> rows = [];

    // Several readers may share a part.
    readonly Dictionary<object, WatchedRow> parts = new(ReferenceEqualityComparer.Instance);

    public string Place => place;

    public IEnumerable<string> Mistakes => unfit.Concat(Unknown).Concat(parts.Values.SelectMany(part => part.Mistakes));

    public IEnumerable<NamedArt> Art => art.Concat(parts.Values.SelectMany(part => part.Art));

    public IEnumerable<NamedRow> Rows => rows.Concat(parts.Values.SelectMany(part => part.Rows));

    /// <summary>The texts that name nothing, as far as their readers have said.</summary>
    public IEnumerable<(string Field, string Text)> Texts => texts
        .Where(text => !names.Contains(text.Key)).Select(text => (text.Key, text.Value))
        .Concat(parts.Values.SelectMany(part => part.Texts));

    IEnumerable<string> Unknown => (isWhole && read.Count == 0) || value.ToObject() is not MsgPackMap fields
        ? []
        : fields.Select(each => each.Key).Where(name => !read.Contains(name))
            .Select(name => $"{place}, {name}: the game knows no such field");

    public void Read(string field, MsgPackValue stored, bool fits)
    {
        read.Add(field);
        if (stored.ToObject() is string { Length: > 0 } text)
            texts[field] = text;
        if (!fits && stored.ToObject() is { } unfitting)
            unfit.Add($"{place}, {field}: {unfitting} is of the wrong type");
    }

    public void Refuse(string field, string word) => unfit.Add($"{place}, {field}: the game knows no \"{word}\"");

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

    public void NamesArt(string field, string name, ReadOnlySpan<AssetKind> kinds)
    {
        names.Add(field);
        foreach (var kind in name.Length > 0 ? kinds : [])
            art.Add(new NamedArt(kind, name, $"{place}, {field}"));
    }

    public void NamesRow(string field, string name, ReadOnlySpan<string> tables, bool isFamily)
    {
        names.Add(field);
        if (name.Length > 0)
            rows.Add(new NamedRow(name, field.Length > 0 ? $"{place}, {field}" : place, [.. tables], isFamily));
    }
}
