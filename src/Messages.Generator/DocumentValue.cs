/*
 * Maps a declared type to two pieces of code, one that reads a value from a document and one that
 * writes it. DocumentSource puts them into the records it generates. Of picks them by type and,
 * for lists and maps, goes through Container and Entry back to Of, so containers nest to any depth
 * and an unfit type inside one is refused as well.
 */
namespace Kelvarn.Generator;

using System;
using System.Linq;
using Microsoft.CodeAnalysis;

/// <summary>The code that reads a value of one type from a document and writes it.</summary>
sealed class DocumentValue(string read, Func<string, string> write)
{
    /// <summary>
    /// An expression over a variable named "value", which the surrounding lambda or method must
    /// declare.
    /// </summary>
    public string Read { get; } = read;

    /// <summary>
    /// Takes the expression to be written and gives a statement without its semicolon; it expects a
    /// "writer" in scope.
    /// </summary>
    public Func<string, string> Write { get; } = write;

    public static DocumentValue Of(ITypeSymbol type)
    {
        var name = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        switch (type)
        {
            case { SpecialType: SpecialType.System_Boolean }:
                return Plain("Bool");
            case { SpecialType: SpecialType.System_Int32 }:
                return Plain("Int");
            case { SpecialType: SpecialType.System_Int64 }:
                return Plain("Long");
            case { SpecialType: SpecialType.System_Single }:
                return Plain("Float");
            case { SpecialType: SpecialType.System_Double }:
                return Plain("Double");
            case { SpecialType: SpecialType.System_String }:
                return Plain("String");
            case IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Byte }:
                return Plain("Bytes");
            // Enums are stored by member name, so renaming a member changes the documents.
            case { TypeKind: TypeKind.Enum }:
                return new($"value.Enum<{name}>()", value => $"writer.Write({value}.ToString())");
            case { Name: "MsgPackValue" }:
                return new("value", value => $"writer.WriteAny({value})");
            case { Name: "IReadOnlyList" }:
                return Container("List", type);
            case INamedTypeSymbol { Name: "IReadOnlyDictionary" } map:
                // Only long keys are told apart here; a key that is neither long nor string gets
                // past this choice and is refused by Entry.
                return Container(map.TypeArguments[0].SpecialType == SpecialType.System_Int64 ? "NumberedMap" : "Map", type);
            // A nested record needs the DocumentAttribute itself, as the code relies on the Read
            // and Write generated for it.
            case { IsRecord: true } when type.GetAttributes().Any(mark => mark.AttributeClass?.Name == "DocumentAttribute"):
                return new($"value.Document<{name}>()", value => $"{value}.Write(ref writer)");
            default:
                throw new UnfitRecordException($"documents can't hold a {name}");
        }
    }

    /// <summary>What a list or map holds.</summary>
    public static DocumentValue Entry(ITypeSymbol container) => container switch
    {
        INamedTypeSymbol { Name: "IReadOnlyList" } list => Of(list.TypeArguments[0]),
        INamedTypeSymbol { Name: "IReadOnlyDictionary" } map
            when map.TypeArguments[0].SpecialType is SpecialType.System_String or SpecialType.System_Int64 => Of(map.TypeArguments[1]),
        _ => throw new UnfitRecordException($"the keys of a {container} must be texts or long numbers"),
    };

    static DocumentValue Plain(string method) => new($"value.{method}()", value => $"writer.Write({value})");

    /// <summary>
    /// For a list of int, Read is "value.List&lt;int&gt;(static value =&gt; value.Int())", and the
    /// item writer inside WriteList is "writer.Write(item)".
    /// </summary>
    static DocumentValue Container(string kind, ITypeSymbol type)
    {
        var item = Entry(type);
        var itemType = ((INamedTypeSymbol)type).TypeArguments.Last().ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        return new(
            $"value.{kind}<{itemType}>(static value => {item.Read})",
            value => $"writer.Write{kind}({value}, static (ref writer, item) => {item.Write("item")})");
    }
}
