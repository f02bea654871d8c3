namespace Kelvarn.Content;

using Kelvarn.Definitions;

/// <summary>
/// A field of the rows of a table. Fields within others are parted by "/"; "*" stands for every one. A path that begins with "/"
/// leads from the table itself, for those that have no rows. No path at all means the keys of the rows.
/// </summary>
readonly record struct FieldPath(string Table, string Field)
{
    /// <summary>What the field says, and where.</summary>
    public IEnumerable<(string Place, string Text)> Read(TuningReader tuning)
    {
        var (table, field) = this;
        var whole = tuning.Read(table);
        if (field.StartsWith('/'))
            return Texts(whole, field[1..].Split('/')).Select(text => ($"{table}, {field[1..]}", text));
        // Rows of a list are known by their places.
        var rows = whole.IsMap
            ? whole.EntriesOrNone
            : [.. whole.ItemsOrNone.Index().Select(row => row.Item.Named($"{row.Index + 1}"))];
        if (field.Length == 0)
            return rows.Select(row => ($"{table}, {row.Key}", row.Key));
        var way = field.Split('/');
        return from row in rows from text in Texts(row, way) select ($"{table}, {row.Key}, {field}", text);
    }

    static IEnumerable<string> Texts(Row row, ReadOnlyMemory<string> way)
    {
        if (way.Length == 0 && row.Value.ToObject() is string text)
            return text.Length > 0 ? [text] : [];
        // Parts of a list have no names to be parted by.
        if (way.Length == 0 || !row.IsMap)
            return row.ItemsOrNone.SelectMany(item => Texts(item, way));
        var field = way.Span[0];
        var fields = field == "*" ? row.Entries : row.Entries.Where(entry => entry.Key == field);
        return fields.SelectMany(entry => Texts(entry, way[1..]));
    }
}
