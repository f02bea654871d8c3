namespace Kelvarn.Definitions;

/// <summary>
/// A row of a tuning table as the package has it, or a part of one. Fields that are absent or nil, and numbers that don't fit,
/// read as the default; a flag that is no flag is an error.
/// </summary>
/// <param name="watcher">Hears what is read; nobody while the game runs.</param>
// A class, as the runtime has compiled lists and queries of classes already; for a structure it would do so at every start.
public sealed class Row(string key, MsgPackValue value, IRowWatcher? watcher = null)
{
    public string Key => key;

    public MsgPackValue Value => value;

    public bool IsMap => value.ToObject() is MsgPackMap;

    public MsgPackMap Fields => value.ToObject() as MsgPackMap ?? throw Unfit("map");

    /// <summary>What the row lists.</summary>
    public Row[] Items => value.ToObject() is MsgPackList ? ItemsOrNone : throw Unfit("list");

    /// <summary>What the row lists; none when it is no list.</summary>
    public Row[] ItemsOrNone
    {
        get
        {
            if (value.ToObject() is not MsgPackList list)
                return [];
            var items = new Row[list.ValueCount];
            for (var i = 0; i < items.Length; i++)
                items[i] = new Row(key, list[i], watcher?.Enter($"{i + 1}", list[i]));
            return items;
        }
    }

    /// <summary>The row's fields with their names.</summary>
    public Row[] Entries => IsMap ? EntriesOrNone : throw Unfit("map");

    /// <summary>The row's fields with their names; none when it is no map.</summary>
    public Row[] EntriesOrNone
    {
        get
        {
            if (value.ToObject() is not MsgPackMap map)
                return [];
            var entries = new Row[map.ValueCount];
            for (var i = 0; i < entries.Length; i++)
                entries[i] = Inner(map.At(i).Key, map.At(i).Value);
            return entries;
        }
    }

    /// <summary>The row's fields, which all have to be numbers.</summary>
    public Dictionary<string, float> Floats() => Entries.ToDictionary(entry => entry.Key, entry => entry.Value.AsFloat());

    public bool Has(string field) => Fields.ContainsKey(field);

    /// <summary>A field that has to be there, whatever it holds.</summary>
    public Row this[string field] => Fields.Find(field, out var inner)
        ? Inner(field, inner)
        : throw new KeyNotFoundException($"'{key}' has no field '{field}'.");

    /// <summary>A field, whatever it holds; an empty row when it is absent.</summary>
    public Row Find(string field) => Fields.Find(field, out var inner) ? Inner(field, inner) : new Row(field, default);

    /// <summary>The same under another key.</summary>
    public Row Named(string name) => new(name, value, watcher);

    /// <summary>The text, or the text form of another value.</summary>
    public string Text(string field)
    {
        if (!Fields.Find(field, out var text))
            return "";
        watcher?.Read(field, text, text.ToObject() is not (MsgPackMap or MsgPackList));
        return text.ToString();
    }

    /// <summary>One of a few words. The build makes sure that it is.</summary>
    public string OneOf(string field, IEnumerable<string> words)
    {
        var word = Text(field);
        if (watcher is not null && !words.Contains(word))
            watcher.Refuse(field, word);
        return word;
    }

    /// <summary>The texts that a field lists; none when it is no list.</summary>
    public string[] Texts(string field) => Array.ConvertAll(Find(field).ItemsOrNone, item => item.Value.ToString());

    /// <summary>The name of a picture, a model or a sound. The build makes sure that it is there as each of these kinds.</summary>
    public string Art(string field, params ReadOnlySpan<AssetKind> kinds)
    {
        var name = Text(field);
        watcher?.NamesArt(field, name, kinds);
        return name;
    }

    /// <summary>
    /// The key of a row in one of these tables. The build makes sure that it is there. Where names aren't keys, the field that holds
    /// them follows: "base_progression Plot_Id".
    /// </summary>
    public string Link(string field, params ReadOnlySpan<string> tables)
    {
        var name = Text(field);
        watcher?.NamesRow(field, name, tables);
        return name;
    }

    /// <summary>As <see cref="Link"/>, for the name that rows have in common whose keys end in numbers.</summary>
    public string Family(string field, string table)
    {
        var name = Text(field);
        watcher?.NamesRow(field, name, [table], isFamily: true);
        return name;
    }

    /// <summary>As <see cref="Link"/>, for a field that lists names.</summary>
    public string[] Links(string field, params ReadOnlySpan<string> tables)
    {
        var names = Texts(field);
        foreach (var name in names)
            watcher?.NamesRow(field, name, tables);
        return names;
    }

    /// <summary>As <see cref="Link"/>, for a row that is nothing but a name.</summary>
    public string ValueIn(params ReadOnlySpan<string> tables)
    {
        watcher?.NamesRow(key, value.ToString(), tables);
        return value.ToString();
    }

    /// <summary>The row's own key, which is that of a row in one of these tables, too.</summary>
    public string KeyIn(params ReadOnlySpan<string> tables)
    {
        watcher?.NamesRow("", key, tables);
        return key;
    }

    public int Int(string field, int absent = 0) =>
        Fields.Find(field, out var stored) && Tell(field, stored, stored.TryAsInt(out var number)) ? number : absent;

    public long Long(string field, long absent = 0) =>
        Fields.Find(field, out var stored) && Tell(field, stored, stored.TryAsInt64(out var number)) ? number : absent;

    public float Float(string field, float absent = 0) =>
        Fields.Find(field, out var stored) && Tell(field, stored, stored.TryAsFloat(out var number)) ? number : absent;

    public double Double(string field, double absent = 0) =>
        Fields.Find(field, out var stored) && Tell(field, stored, stored.TryAsDouble(out var number)) ? number : absent;

    public bool Flag(string field, bool absent = false) =>
        Fields.Find(field, out var flag) && Tell(field, flag, true) && flag.ToObject() is { } set ? (bool)set : absent;

    /// <summary>For flags that are written as words, in any case.</summary>
    public bool IsTrue(string field) => Text(field).Equals("true", StringComparison.OrdinalIgnoreCase);

    Row Inner(string field, MsgPackValue inner) => new(field, inner, watcher?.Enter(field, inner));

    bool Tell(string field, MsgPackValue stored, bool fits)
    {
        watcher?.Read(field, stored, fits);
        return fits;
    }

    InvalidDataException Unfit(string wanted) => new($"'{key}' is no {wanted}.");
}
