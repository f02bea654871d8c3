namespace Kelvarn.Content;

using Kelvarn.Definitions;

/// <summary>A field of the rows of a table. Fields within others are parted by "/"; "*" stands for every one.</summary>
readonly record struct FieldPath(string Table, string Field)
{
    /// <summary>What the field says, and in which row.</summary>
    public IEnumerable<(string Row, string Text)> Read(TuningReader tuning)
    {
        var way = Field.Split('/');
        return from row in tuning.ReadRows(Table) from text in Texts(row, way) where text.Length > 0 select (row.Key, text);
    }

    static IEnumerable<string> Texts(Row row, ReadOnlyMemory<string> way)
    {
        if (way.Length == 0)
            return row.Value.ToObject() is string text ? [text] : row.ItemsOrNone.SelectMany(item => Texts(item, way));
        // Parts of a list have no names to be parted by.
        if (!row.IsMap)
            return row.ItemsOrNone.SelectMany(item => Texts(item, way));
        var field = way.Span[0];
        var fields = field == "*" ? row.Entries : row.Entries.Where(entry => entry.Key == field);
        return fields.SelectMany(entry => Texts(entry, way[1..]));
    }
}
