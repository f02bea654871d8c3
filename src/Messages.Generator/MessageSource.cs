/*
 * Builds, as one string, the rest of a partial record that travels as numbered fields. For checks
 * the numbers and defaults first, then fills a template: Declaration, Cases and Received make the
 * parts of Read, Writing makes Write, and Shown makes ToString. WireValue supplies the code for
 * each type except bool, which is handled here. Read and Write must agree on number and kind, so a
 * change to Cases usually needs one in Writing.
 */
namespace Kelvarn.Generator;

using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

/// <summary>Writes the half of a message that nobody wants to write by hand.</summary>
static class MessageSource
{
    public static string For(INamedTypeSymbol record, AttributeData marker)
    {
        var fields = Field.Of(record);
        var numbers = fields.Select(field => field.Mark<int>("FieldAttribute")).ToList();
        // Each number must exceed the one before, and the first must exceed 0. So 1, 3 passes,
        // while 1, 3, 3 fails at the last. Write emits fields in this order, and Read relies on 0
        // meaning that no field is left.
        if (numbers.Where((number, index) => number <= (index == 0 ? 0 : numbers[index - 1])).Any())
            throw new UnfitRecordException("the numbers of its fields must rise from 1");
        // Received takes null in a required field as missing, so a field that may rightly be null
        // has to have a default.
        if (fields.FirstOrDefault(field => field.IsRequired && field.IsNullable) is { } unclear)
            throw new UnfitRecordException($"{unclear.Name} can be absent, so it needs a default value");

        var name = record.Name;
        // Without an argument the record is only a part of other messages and gets no CommType. An
        // enum argument arrives here as its bare number, hence the cast in the template.
        var type = marker.ConstructorArguments.Length == 0 ? null : marker.ConstructorArguments[0].Value;
        return $$"""
            #nullable enable
            namespace {{record.ContainingNamespace.ToDisplayString()}};

            using Kelvarn;
            using Kelvarn.Wire;

            partial record {{name}} : {{(type is null ? "IRecord" : "IMessage")}}<{{name}}>
            {{{(type is null ? "" : $"""

                static global::Quorvel.CommType IMessage<{name}>.CommType => (global::Quorvel.CommType){type};

            """)}}
                public static {{name}} Read(ref MessageReader reader)
                {
            {{Source.Lines(8, fields.Select(Declaration))}}
                    var number = 0;
                    reader.Enter();
                    while (reader.Field(ref number) is not 0 and var found)
                    {
                        switch (found)
                        {
            {{Source.Lines(16, fields.SelectMany((field, index) => Cases(field, numbers[index])))}}
                            default: reader.Skip(found & 15); break;
                        }
                    }
                    reader.Leave();
                    return new({{string.Join(", ", fields.Select(Received))}});
                }

                public void Write(ref MessageWriter writer)
                {
                    var last = 0;
            {{Source.Lines(8, fields.Select((field, index) => Writing(field, numbers[index])))}}
                    writer.End();
                }

                public override string ToString() => new RecordText("{{name}}")
            {{Source.Lines(8, fields.Select(field => $".Add(\"{field.Name}\", {Shown(field)})"))}}
                    .ToString();
            }

            """;
    }

    /// <summary>
    /// A required field starts as null, even an int, so that Read can tell a field that never came
    /// from one that came as 0. Others start at their default and keep it when absent.
    /// </summary>
    static string Declaration(Field field) =>
        field.IsRequired
            ? $"{field.TypeName}? {field.Variable} = null;"
            : $"{field.TypeName} {field.Variable} = {field.Default};";

    /// <summary>
    /// A case label holds the number above the lowest four bits and the wire type within them:
    /// field 3 gives 3 &lt;&lt; 4, or 48, plus its kind. The default branch gets the kind back with
    /// "found &amp; 15" to skip an unknown field, and a known number with another kind lands there
    /// too.
    /// </summary>
    static IEnumerable<string> Cases(Field field, int number)
    {
        // The wire type itself carries a bool, so there are two labels and nothing more to read.
        if (field.Type.SpecialType == SpecialType.System_Boolean)
        {
            yield return $"case {number} << 4 | WireType.True: {field.Variable} = true; break;";
            yield return $"case {number} << 4 | WireType.False: {field.Variable} = false; break;";
            yield break;
        }
        var wire = WireValue.Of(field.Type);
        yield return $"case {number} << 4 | {wire.Kind}: {field.Variable} = {wire.Read}; break;";
    }

    static string Received(Field field) =>
        field.IsRequired ? $"{field.Variable} ?? throw MessageException.Missing(\"{field.Name}\")" : field.Variable;

    static string Writing(Field field, int number)
    {
        var value = field.IsNullable ? field.Variable : field.Name;
        // Annotations don't keep null out at run time, so a required reference is checked again
        // when written.
        if (field.IsRequired && field.Type.IsReferenceType)
            value = $"({value} ?? throw MessageException.Missing(\"{field.Name}\"))";
        string statements;
        if (field.Type.SpecialType == SpecialType.System_Boolean)
        {
            statements = $"writer.Field({number}, last, {value} ? WireType.True : WireType.False); last = {number};";
        }
        else
        {
            var wire = WireValue.Of(field.Type);
            statements = $"writer.Field({number}, last, {wire.Kind}); {wire.Write(value)}; last = {number};";
        }
        // "last" moves only inside the condition, so an absent field leaves it alone: with 1
        // written and 2 null, field 3 is announced with last = 1.
        return field.IsNullable ? $"if ({field.Name} is {{ }} {field.Variable}) {{ {statements} }}" : statements;
    }

    static string Shown(Field field)
    {
        // This comes before all other choices, so that a secret's value stays out of the text
        // whatever its type; a nullable one still shows whether it is null.
        if (field.Has("SecretAttribute"))
            return Label(field, "***");
        if (field.Type.TypeKind == TypeKind.Enum)
        {
            var name = $"NumberNames<{field.Type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)}>.Of";
            return field.IsNullable
                ? $"{field.Name} is {{ }} {field.Variable} ? {name}({field.Variable}) : null"
                : $"{name}({field.Name})";
        }
        return IsTooLong(field.Type, out var label) ? Label(field, label) : field.Name;
    }

    /// <summary>
    /// The label has a meaning only when the result is true; for other types it is just
    /// "&lt;map&gt;".
    /// </summary>
    static bool IsTooLong(ITypeSymbol type, out string label)
    {
        label = type is IArrayTypeSymbol ? "<bytes>" : type.Name == "IReadOnlyList" ? "<list>" : "<map>";
        return type is IArrayTypeSymbol or { Name: "IReadOnlyList" or "IReadOnlyDictionary" };
    }

    static string Label(Field field, string label) =>
        field.IsNullable ? $"{field.Name} is null ? null : \"{label}\"" : $"\"{label}\"";
}
