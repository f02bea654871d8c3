/*
 * Maps a declared type to its wire type and to the code that reads and writes it, for
 * MessageSource to put into a message. Of chooses by type and calls itself for what lists and maps
 * hold, so an unfit item type is refused too.
 */
namespace Kelvarn.Generator;

using System;
using System.Linq;
using Microsoft.CodeAnalysis;

/// <summary>How values of one type travel in a message: what announces them, and the code that reads and writes one.</summary>
sealed class WireValue(string kind, string read, Func<string, string> write)
{
    public string Kind { get; } = "WireType." + kind;

    public string Read { get; } = read;

    public Func<string, string> Write { get; } = write;

    public static WireValue Of(ITypeSymbol type)
    {
        var name = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        switch (type)
        {
            case { SpecialType: SpecialType.System_SByte }:
                return Plain("Byte", "SByte");
            case { SpecialType: SpecialType.System_Int16 }:
                return Plain("Short", "Short");
            case { SpecialType: SpecialType.System_Int32 }:
                return Plain("Int", "Int");
            case { SpecialType: SpecialType.System_Int64 }:
                return Plain("Long", "Long");
            // Strings and byte arrays share the kind Bytes; only the declared type decides how
            // they are read.
            case var _ when IsText(type):
                return Plain("Bytes", "String");
            case IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Byte }:
                return Plain("Bytes", "Bytes");
            case { TypeKind: TypeKind.Enum }:
                // Enums travel as numbers, so the value of a member is part of the format and its
                // name isn't.
                return new("Int", $"({name})reader.Int()", value => $"writer.Int((int){value})");
            case INamedTypeSymbol { Name: "IReadOnlyList" } list:
                return Container("List", Of(list.TypeArguments[0]));
            // A map with keys other than strings falls through to the exception.
            case INamedTypeSymbol { Name: "IReadOnlyDictionary" } map when IsText(map.TypeArguments[0]):
                return Container("Map", Of(map.TypeArguments[1]));
            case { IsRecord: true } when type.GetAttributes().Any(mark => mark.AttributeClass?.Name == "MessageAttribute"):
                return new("Record", $"{name}.Read(ref reader)", value => $"{value}.Write(ref writer)");
            default:
                // A bool gets here only as an item of a list or map, since MessageSource deals
                // with bool fields before it asks; such containers are refused.
                throw new UnfitRecordException($"messages can't hold a {name}");
        }
    }

    static bool IsText(ITypeSymbol type) => type.SpecialType == SpecialType.System_String;

    static WireValue Plain(string kind, string method) =>
        new(kind, $"reader.{method}()", value => $"writer.{method}({value})");

    /// <summary>
    /// The item's kind goes along with its code: a list of int reads as "reader.List(WireType.Int,
    /// static (ref reader) =&gt; reader.Int())".
    /// </summary>
    static WireValue Container(string kind, WireValue item) =>
        new(
            kind,
            $"reader.{kind}({item.Kind}, static (ref reader) => {item.Read})",
            value => $"writer.{kind}({value}, {item.Kind}, static (ref writer, item) => {item.Write("item")})");
}
