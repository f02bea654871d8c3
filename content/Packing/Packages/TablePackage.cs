namespace Kelvarn.Content;

using System.Text.Json;
using Kelvarn.Content.Rules;

/// <summary>
/// The game's numbers: each file below a folder becomes the asset of its name in one package. What lies in "tables" is the
/// package "tuning", what lies in "packages/inventory" the package "inventory".
/// <list type="bullet">
/// <item>A .json file becomes the same in MessagePack.</item>
/// <item>A .tsv file has a row for each key: the first column holds the keys, the others are the fields. A cell is a value as in
/// JSON (12, 0.5, true, ["a", "b"]), and everything else is the text itself; an empty cell leaves the field out.</item>
/// <item>Other files stay as they are.</item>
/// </list>
/// </summary>
public static class TablePackage
{
    static readonly JsonDocumentOptions json = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
        AllowDuplicateProperties = false,
    };

    /// <param name="folder">Its subfolders only keep order; a name may appear once in all of them.</param>
    public static Package Read(string name, string folder)
    {
        Dictionary<string, byte[]> assets = [];
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (!assets.TryAdd(Path.GetFileNameWithoutExtension(file), Convert(file)))
                throw new SourceException(file, 0, "there is a table of this name already");
        }
        return new Package(name, assets);
    }

    static byte[] Convert(string file) => Path.GetExtension(file) switch
    {
        ".json" => TableWriter.Write(Plain(Parse(file))),
        ".tsv" => TableWriter.Write(ReadRows(new Table(file))),
        _ => File.ReadAllBytes(file),
    };

    static JsonElement Parse(string file)
    {
        try
        {
            return JsonDocument.Parse(File.ReadAllBytes(file), json).RootElement;
        }
        catch (JsonException error)
        {
            throw new SourceException(file, (int)(error.LineNumber ?? 0) + 1, error.Message);
        }
    }

    static Rows ReadRows(Table table)
    {
        var rows = new Rows();
        foreach (var row in table.Rows)
        {
            var key = row[table.Columns[0]];
            var fields = new Rows();
            foreach (var column in table.Columns.Skip(1))
            {
                if (row.Find(column) is { } cell)
                    fields.Add(column, Cell(cell));
            }
            if (!rows.TryAdd(key, fields))
                throw row.Wrong($"there is a row \"{key}\" already");
        }
        return rows;
    }

    static object? Cell(string text)
    {
        try
        {
            return Plain(JsonDocument.Parse(text, json).RootElement);
        }
        catch (JsonException)
        {
            return text;
        }
    }

    static object? Plain(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object => Fields(value),
        JsonValueKind.Array => value.EnumerateArray().Select(Plain).ToArray(),
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.TryGetInt64(out var whole) ? whole : value.GetDouble(),
        JsonValueKind.Null => null,
        var kind => kind == JsonValueKind.True,
    };

    static Rows Fields(JsonElement value)
    {
        var fields = new Rows();
        foreach (var field in value.EnumerateObject())
            fields.Add(field.Name, Plain(field.Value));
        return fields;
    }
}
