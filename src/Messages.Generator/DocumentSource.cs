/*
 * Builds, as one string, the rest of a partial record that is kept as a map with text keys. For
 * sorts the constructor's parameters into keyed fields, fields that share the record's own map,
 * and one that takes the other keys; Reading and Writing turn each into a line of code, with
 * DocumentValue supplying what depends on the type. A marker with an argument makes Script add the
 * members that tie the record to its reply. A record that doesn't fit ends in an
 * UnfitRecordException, which RecordGenerator turns into an #error.
 */
namespace Kelvarn.Generator;

using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

/// <summary>Writes how a document is read from its map and written into one.</summary>
static class DocumentSource
{
    public static string For(INamedTypeSymbol record, AttributeData marker)
    {
        var fields = Field.Of(record);
        var others = fields.FirstOrDefault(field => field.Has("OtherKeysAttribute"));
        var shared = fields.Where(IsShared).ToList();
        var keyed = fields.Where(field => field != others && !IsShared(field)).ToList();
        // Keys are kept as quoted literals, ready to be put into the code. A field without a
        // KeyAttribute makes Mark throw here.
        var keys = keyed.ToDictionary(field => field, field => Source.Text(field.Mark<string>("KeyAttribute")));
        if (keys.Values.Distinct().Count() < keys.Count)
            throw new UnfitRecordException("a key stands twice");

        // The map header states the count before any entry, so this sum must match what WriteKeys
        // emits. Two plain fields and a nullable B give "2 + (B is null ? 0 : 1)"; a record
        // without fields gives "0".
        var count = string.Join(
            " + ",
            keyed.Where(field => field.IsNullable).Select(field => $"({field.Name} is null ? 0 : 1)")
                .Concat(others is null ? [] : [$"({others.Name}?.Count ?? 0)"])
                .Concat(shared.Select(field => $"{field.Name}.CountKeys()"))
                .Prepend(keyed.Count(field => !field.IsNullable).ToString()));
        var script = marker.ConstructorArguments.Length == 0
            ? ""
            : Script(record, Source.Text((string)marker.ConstructorArguments[0].Value!));
        return $$"""
            #nullable enable
            namespace {{record.ContainingNamespace.ToDisplayString()}};

            using Kelvarn;
            using Kelvarn.Documents;
            using MessagePack;

            partial record {{record.Name}} : IDocument<{{record.Name}}>
            {
                public static {{record.Name}} Read(DocumentMap map) => new(
            {{Source.Lines(8, fields.Select(field => Reading(field, keys)), ",")}});

                public void Write(ref MessagePackWriter writer)
                {
                    writer.WriteMapHeader(CountKeys());
                    WriteKeys(ref writer);
                }

                internal int CountKeys() => {{count}};

                internal void WriteKeys(ref MessagePackWriter writer)
                {
            {{Source.Lines(8, fields.Select(field => Writing(field, keys)))}}
                }
            {{script}}}

            """;
    }

    /// <summary>
    /// Such a field has no map of its own: it reads from the whole map, and the outer record calls
    /// its CountKeys and WriteKeys, so that only one header is written.
    /// </summary>
    static bool IsShared(Field field) => field.Has("SameMapAttribute");

    static string Reading(Field field, Dictionary<Field, string> keys)
    {
        if (IsShared(field))
            return $"{field.TypeName}.Read(map)";
        // Shared fields are gone by now, so only the field for other keys lacks an entry.
        // GetOthers receives its reader first, then the keys declared by the keyed fields.
        if (!keys.TryGetValue(field, out var key))
            return $"map.GetOthers({string.Join(", ", keys.Values.Prepend(Reader(DocumentValue.Entry(field.Type))))})";
        var read = Reader(DocumentValue.Of(field.Type));
        // Only a field with neither a default nor a nullable type is read without a fallback. An
        // int "page" with default 1 ends in "(int)(1)", a nullable one without a default in
        // "default".
        return field.IsRequired && !field.IsNullable
            ? $"map.Get({key}, {read})"
            : $"map.Get<{field.TypeName}>({key}, {read}, {field.Default})";
    }

    /// <summary>
    /// The expressions of DocumentValue speak of "value", so the parameter must bear that name.
    /// </summary>
    static string Reader(DocumentValue value) => $"static value => {value.Read}";

    static string Writing(Field field, Dictionary<Field, string> keys)
    {
        if (IsShared(field))
            return $"{field.Name}.WriteKeys(ref writer);";
        if (!keys.TryGetValue(field, out var key))
        {
            var writeItem = $"static (ref writer, item) => {DocumentValue.Entry(field.Type).Write("item")}";
            return $"if ({field.Name} is {{ }} {field.Variable}) writer.WriteEntries({field.Variable}, {writeItem});";
        }
        // A nullable field is written through its pattern variable, which is already unwrapped: an
        // int? becomes an int.
        var write = DocumentValue.Of(field.Type).Write(field.IsNullable ? field.Variable : field.Name);
        return field.IsNullable
            ? $"if ({field.Name} is {{ }} {field.Variable}) {{ writer.WriteString({key}u8); {write}; }}"
            : $"writer.WriteString({key}u8); {write};";
    }

    static string Script(INamedTypeSymbol record, string name)
    {
        var script = record.AllInterfaces.FirstOrDefault(face => face is { Name: "IScript", IsGenericType: true })
            ?? throw new UnfitRecordException("a script says what it answers, as an IScript<...>");
        var type = script.TypeArguments[0].ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        var reply = DocumentValue.Of(script.TypeArguments[0]);
        return $$"""

                static string IScript.Name => {{name}};

                string IScript.ScriptName => {{name}};

                {{type}} IScript<{{type}}>.ReadReply(MsgPackValue value) => {{reply.Read}};

                void IScript<{{type}}>.WriteReply(ref MessagePackWriter writer, {{type}} response) => {{reply.Write("response")}};

            """;
    }
}
